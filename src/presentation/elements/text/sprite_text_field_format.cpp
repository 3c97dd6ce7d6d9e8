/*
 * Works out the look of the text, its font, size, colors, letter case and highlights, from the
 * node and the theme. readText passes the format from getUpdatedTextFormatFromData to
 * setDefaultTextFormat, which ends in showText. At rest that fills the field, measures the anchors
 * for the border and then applies the highlights; the anchors come first because they are found by
 * the markers, which the highlights replace. With the focus it stops after filling the field.
 */
#include "presentation/document/data_helper.h"
#include "presentation/elements/text/sprite_text_field.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/jq_model.h"
#include "presentation/slide/slide_utils.h"
#include "presentation/themes/theme_utils.h"

namespace rillex::presentation {

using namespace Constants;

// What borders add to the boxes of characters, to get from the field into the box and a little beyond the text
static constexpr double firstLineExtra = 75;
static constexpr double highlightShift = 15;
static constexpr double highlightExtra = 10;
static constexpr double characterShift = 24;

static TextFormat styled(const QString& style)
{
    const QString name = style.toLower();
    // Both flags are set for any name, so a style such as "regular" gives false for both.
    return { .bold = name == u"bold" || name == u"bolditalic", .italic = name == u"italic" || name == u"bolditalic" };
}

double SpriteTextField::scaleRatio()
{
    // A scale below 1 counts as 1, so it never makes the font smaller.
    return std::max(1.0, JQModel::instance().main().applicationScaleRatio());
}

// The one that people and themes gave it. Where there is less room it is shown smaller, and keeps this size.
double SpriteTextField::ownFontSize() const
{
    const int size = _data.integer(STR_ATTRIBUTE_FONT_SIZE);
    // A size of 0 or less means the theme's. The limit applies before the scale: 3000 is cut to
    // 2000, and at a scale of 1.5 becomes 3000.
    return std::min(size > 0 ? size : ThemeUtils::getThemeDefaultTextSize(_type), largestFontSize) * scaleRatio();
}

TextFormat SpriteTextField::getUpdatedTextFormatFromData() const
{
    const QString align = _data.attribute(STR_ATTRIBUTE_TEXT_ALIGN);
    // Built on the field's present format, so what is not set below carries over, such as the
    // family when uniCode is on.
    TextFormat format = _field->defaultFormat().with(styled(ThemeUtils::fontOf(_data, STR_ATTRIBUTE_FONT_STYLE)));
    if (!uniCode)
        format.family = ThemeUtils::fontOf(_data);
    format.align = align.isEmpty() ? TextAlign::Center : textAlign(align);
    // The full size, even if the text was shown smaller before; whoever sets this format has to
    // fit the text again.
    format.size = ownFontSize();
    format.letterSpacing = _data.integer(STR_ATTRIBUTE_LETTER_SPACING);
    format.leading = _data.integer(STR_ATTRIBUTE_LEADING);
    format.color = toColor(colorText(isTitle() ? STR_ATTRIBUTE_FONT_COLOR : STR_ATTRIBUTE_ALT_FONT_COLOR));
    return format;
}

QString SpriteTextField::colorText(const QString& attribute) const
{
    return ThemeUtils::colorOf(_data, attribute, slide() ? SlideUtils::groundOfDesign(*slide()) : QString());
}

QString SpriteTextField::highlightColorText() const
{
    return colorText(isTitle() ? STR_ATTRIBUTE_FONT_HIGHLIGHT_COLOR : STR_ATTRIBUTE_ALT_FONT_HIGHLIGHT_COLOR);
}

quint32 SpriteTextField::hightLightColor() const
{
    return toColor(highlightColorText());
}

void SpriteTextField::setDefaultTextFormat(const TextFormat& format)
{
    _field->setDefaultFormat(format);
    // The highlights are derived from the default format, and the anchors from the letters as they
    // are laid out, so both are made anew.
    showText();
}

void SpriteTextField::applyTextFormat(const TextFormat& format)
{
    setDefaultTextFormat(format);
    resize();
}

// Letter by letter, so that a place in the field is the same place in the stored text.
QString SpriteTextField::inShownForm(const QString& text) const
{
    QString shown = text;
    // A "\r\n" shrinks to one character, so places agree only for a text whose line ends are
    // single, as editedText gives it.
    shown.replace(u"\r\n"_s, u"\n"_s).replace(u'\r', u'\n');
    // Changed one QChar at a time, because QString::toUpper can lengthen a text: it makes "SS" of
    // "ß".
    if (_data.attribute(STR_ATTRIBUTE_TEXTCASE) == STR_TEXTCASE_UPPER)
        std::ranges::transform(shown, shown.begin(), [](QChar letter) { return letter.toUpper(); });
    return shown;
}

// While it is edited, the text keeps its markers, whatever else draws the box.
void SpriteTextField::showText()
{
    if (_isFocused)
        return _field->setText(inShownForm(editedText()));
    // The prompt stands in only at rest, and without the change of case; with the focus, an empty
    // text leaves the field empty.
    _field->setText(_text.isEmpty() ? _prompt : inShownForm(_text));
    measureAnchors();
    applyHighLightDisplay();
}

void SpriteTextField::applyHighLightDisplay()
{
    if (!allowHighLight || _field->text().isEmpty())
        return;
    const TextFormat& plain = defaultTextFormat();
    TextFormat highlight = DataHelper::instance().getHighLightTextFormat(plain, hightLightColor());
    const QString style = ThemeUtils::fontOf(_data, STR_ATTRIBUTE_HIGHLIGHT_FONT_STYLE);
    const bool hasOwnFont = !_data.attribute(STR_ATTRIBUTE_FONT_FAMILY).isEmpty();
    // With a font of the node's own, even an empty style counts, and takes off the bold or italic
    // that the helper's format may have.
    if (hasOwnFont || !style.isEmpty())
        highlight = highlight.with(styled(style));
    if (const QString family = _data.attribute(STR_ATTRIBUTE_FONT_HIGHLIGHT_FAMILY); !family.isEmpty())
        highlight.family = family;
    // Drawing writes to the node here: the highlight's size follows the text's own size, not the
    // smaller one it may be shown at. An equal value is not written again.
    if (_data.integer(STR_ATTRIBUTE_HIGHLIGHT_FONT_SIZE) != ownFontSize())
        _data.setAttribute(STR_ATTRIBUTE_HIGHLIGHT_FONT_SIZE, ownFontSize());
    _field->setMarkedText(_field->text(), marker, highlight);
}

// --- For the border

// On the text with its markers.
void SpriteTextField::measureAnchors()
{
    const auto between = [this](qsizetype from, qsizetype to, double shift, double extra) {
        const QRectF first = _field->characterBox(from);
        const QRectF last = _field->characterBox(to);
        // The width runs from left edge to left edge, so the character at the end adds nothing of
        // its own beyond the extra. If either has no box, the result is all 0.
        return first.isNull() || last.isNull() ? QRectF() : QRectF(first.x() + shift, first.y(), last.x() - first.x() + extra, first.height());
    };
    const QString& text = _field->text();
    _rectTxtBound = between(0, text.section(u'\n', 0, 0).size() - 1, 0, firstLineExtra);

    const qsizetype opening = text.indexOf(marker);
    const qsizetype begin = opening + marker.size();
    // The highlight ends at the next marker or at the end of its line. In "one !!two!!" the
    // opening is 4, the beginning 6 and the length 3, so the box reaches to place 9, where the
    // closing marker starts.
    const qsizetype length = text.mid(begin).section(u'\n', 0, 0).section(marker, 0, 0).size();
    _rectHighlightTxtBound = opening < 0 ? QRectF() : between(begin, begin + length, highlightShift, highlightExtra);
}

int SpriteTextField::getTextXForCharAt(int index) const
{
    const QRectF box = _field->characterBox(index);
    return box.isNull() ? 0 : toInteger(box.left() + characterShift);
}

int SpriteTextField::getTextWidthForSubString(int start, int count) const
{
    const QRectF first = _field->characterBox(start);
    // A count that goes past the text stops at its last character: start 1 and count 9 in "abcdef"
    // end at place 5.
    const QRectF last = _field->characterBox(std::min(qsizetype(start) + count, _field->text().size() - 1));
    // The same shift as in getTextXForCharAt, so that x and this width add up to the right edge of
    // the last character.
    return first.isNull() || last.isNull() ? 0 : toInteger(last.right() - (first.left() + characterShift));
}

} // namespace rillex::presentation
