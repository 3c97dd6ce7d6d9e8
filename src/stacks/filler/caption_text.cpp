/*
 * Measures the laid-out text field of a caption to fit, mark, strike out or continue its text. The
 * results hold for the size the field has at that moment, so the font size has to be settled
 * before a line is drawn or a follower is placed.
 */
#include "stacks/filler/caption_text.h"

#include "runtime/display/fitted_text.h"
#include "runtime/display/graphics.h"
#include "runtime/display/text_field.h"
#include "runtime/text/fitting_size.h"
#include "stacks/model/stack_constants.h"

namespace rillex::stacks {

int getFontSizeFitToHeight(TextField& field, QSizeF box, Fit fit)
{
    constexpr int smallest = 4;
    constexpr int largest = 400;
    // Each try sets the size on the field itself and measures it. A box 60 high takes text up to
    // 50 high; the width counts only for Fit::Box.
    const auto fits = [&](double size) {
        field.setFormat({ .size = size });
        return field.textHeight() <= box.height() - captionPadding && (fit == Fit::Height || field.textWidth() <= box.width());
    };

    return int(sizeOfWholeWords(field, fittingSize(std::clamp(toInteger(*field.defaultFormat().size), smallest, largest), smallest, fits)));
}

void applyHighLightDisplay(TextField& field, const QString& text, quint32 highlightColor)
{
    field.setMarkedText(text, u"!!"_s, { .color = highlightColor });
}

void drawStrikeThrew(const TextField& field, int begin, int end, quint32 color, Graphics& surface)
{
    surface.clear();
    const int first = field.lineOf(begin);
    const int last = field.lineOf(end);
    // The surface is cleared before this, so an empty range also takes away an earlier line.
    if (begin == end || first < 0 || last < 0)
        return;

    surface.setLine(std::max(1.0, field.lineMetrics(first).ascent / 14), color); // as thick as the letters' strokes
    for (int line = first; line <= last; ++line) {
        const LineMetrics metrics = field.lineMetrics(line);
        const double y = std::trunc(std::trunc(metrics.ascent * 0.66 + TextField::margin + field.y()) + line * metrics.height);
        const double left = TextField::margin + metrics.x;
        surface.moveTo(field.x() + (line == first ? field.characterBox(begin).x() : left), y);
        surface.lineTo(field.x() + (line == last ? field.characterBox(end).x() : left + metrics.width), y);
    }
}

void placeBehind(TextField& follower, const TextField& text)
{
    const QRectF last = text.characterBox(text.text().size() - 1);
    // The follower brings a margin of its own, so that of the text is taken off.
    const QPointF behind
        = QPointF(text.x(), text.y()) + (text.text().isEmpty() ? QPointF() : last.topRight() - QPointF(TextField::margin, TextField::margin));
    // Behind a text that ends at 150 of 200, a follower 60 wide goes to the next line, moved left
    // by its leading blank.
    const double blank = follower.text().startsWith(u' ') ? follower.characterBox(0).width() : 0; // no line begins with it
    if (behind.x() + follower.textWidth() <= text.width())
        follower.move(behind.x(), behind.y());
    else
        follower.move(-blank, behind.y() + text.lineMetrics(text.lineCount() - 1).height);
}

QStringList carouselWordsOf(const Xml& entry)
{
    // Splitting an empty string would give one empty word instead of none.
    const QString words = entry.attribute(PROP_CAROSEL_TEXT);
    return words.isEmpty() ? QStringList() : words.split(u',');
}

QString numberLabel(const QString& prefix, int number)
{
    return (number == 10 && prefix == u"0" ? QString() : prefix) + QString::number(number);
}

} // namespace rillex::stacks
