#pragma once

#include "runtime/xml/xml.h"

#include <QRectF>

namespace rillex::infographics {

// The values of a page's XML. All numbers are finite.

double numberOf(const Xml& node, const QString& attribute, double missing = 0);
QSizeF sizeOf(const Xml& control);
QSizeF actualSizeOf(const Xml& control); // that its artwork was designed for
double ratio(double value, double whole); // 1 where the whole is 0

std::optional<QRectF> rectangleIn(const QString& text);

Xml formatOf(const Xml& text); // its content is the text itself
bool isThemeText(const QString& name); // "title", "subTitle" or "body"

// The paths of an artwork that take colours are named "path1" to "path3".
inline constexpr int colorablePaths = 3;
XmlList pathsOf(const Xml& artwork);
XmlList pathsNumbered(const Xml& artwork, int number);
Xml solidFillOf(const Xml& path);

} // namespace rillex::infographics
