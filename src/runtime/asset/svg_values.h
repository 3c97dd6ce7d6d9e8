#pragma once

#include "runtime/xml/xml.h"

#include <QColor>
#include <QTransform>

// How SVG writes its values.
namespace rillex::svg {

QList<double> numbers(const QString& text); // "10-5,.5.5" holds four
// It may carry a unit; a per cent is a part of the whole. What is no number, or one beyond reason, is missing.
double length(const QString& text, double missing = 0, double whole = 1);
QColor color(const QString& text); // invalid when it is none
QTransform transform(const QString& text);
QString reference(const QString& text); // the id in "url(#id)" or "#id"
// Fits an element's viewBox into a size, as its preserveAspectRatio asks.
QTransform viewBoxMatrix(const Xml& element, QSizeF size);

using Properties = QHash<QString, QString>;

// The rules of a picture's style elements, as far as they select by one class, id or element name.
class StyleSheet {
public:
    QStringList add(const QString& text); // answers the selectors that it doesn't know
    Properties propertiesOf(const Xml& element) const; // its attributes, then the rules, then its style

private:
    QHash<QString, Properties> _rules;
};

} // namespace rillex::svg
