#pragma once

#include "runtime/xml/xml.h"

#include <QSizeF>
#include <QStringList>

namespace rillex {
class Graphics;
class TextField;
}

// What is done to the text field of a caption.
namespace rillex::stacks {

inline constexpr double captionPadding = 10; // of its box's height stays free

// The largest size up to its own at which the field's text fits, between 4 and 400, and breaks no word. The field is left at some size.
enum class Fit { Height, Box };
int getFontSizeFitToHeight(TextField& field, QSizeF box, Fit fit);

// Shows the text in the field's default format, without its "!!", and what stood between them in the colour.
void applyHighLightDisplay(TextField& field, const QString& text, quint32 highlightColor);

// From one character up to another, which is not struck itself; in the coordinates of the field's parent.
void drawStrikeThrew(const TextField& field, int begin, int end, quint32 color, Graphics& surface);

// On the last line of the text, or at the start of the next one where it doesn't fit there.
void placeBehind(TextField& follower, const TextField& text);

QStringList carouselWordsOf(const Xml& entry);
QString numberLabel(const QString& prefix, int number); // "0" gives 01 to 09, and 10

} // namespace rillex::stacks
