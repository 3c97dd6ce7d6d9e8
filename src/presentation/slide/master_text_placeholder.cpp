/*
 * Shows one text of a master slide's band in an editable field and makes its own box as large as
 * the text. Styles, shrinking and cutting all set the text anew from shownText() and then measure
 * it, so a cut never loses the full text. The band must align the text after each of these, as its
 * width changes.
 */
#include "presentation/slide/master_text_placeholder.h"

#include "presentation/model/document_constants.h"
#include "presentation/slide/slide.h"
#include "presentation/themes/theme_utils.h"
#include "presentation/themes/vx_core_utils.h"
#include "runtime/display/fitted_text.h"
#include "runtime/time/clock.h"

#include <QLocale>

namespace rillex::presentation {

using namespace Constants;

static constexpr int spareWidth = 8;

static int fontSizeOf(const QString& type)
{
    static const QHash<QString, int> sizes {
        { MasterTextPlaceholder::TEXT_TYPE_DATE, 16 },
        { MasterTextPlaceholder::TEXT_TYPE_SLIDE_NUMBER, 16 },
        { u"general"_s, 16 },
        { STR_NODE_TITLE_TEXT, 22 },
    };
    // A type that isn't in the table gets 24.
    return sizes.value(type, 24);
}

Ref<TextField> MasterTextPlaceholder::createTextFeild(double width, double height)
{
    const auto field = make<TextField>();
    field->setWidth(width);
    field->setHeight(height);
    field->setWraps(true);
    field->setMultiline(true);
    field->setAutoSize(AutoSize::Left);
    return field;
}

Slide* MasterTextPlaceholder::showingSlide(const DisplayObject& inBand)
{
    Slide* slide = inBand.ancestor<Slide>();
    // A master slide is owned by the slide that shows it, and that one has the number and colours
    // wanted here.
    return slide && slide->mode() == Slide::MODE_MASTER ? as<Slide>(slide->owner()) : slide;
}

void MasterTextPlaceholder::createChildren()
{
    CustomSprite::createChildren();
    // setData() calls this before the text is shown, so a later call must not make a second field.
    if (_textField)
        return;
    _textField = addChild(createTextFeild(width(), height()));
    _textField->move(paddingLeft, paddingTop);
    _textField->setEditable(true);
    _textField->setTakesTab(false);
    _textField->setMaxLength(maxChar);
    _textField->setWraps(multiline);
    _textField->setMultiline(multiline);
}

void MasterTextPlaceholder::setData(const Xml& text)
{
    _data = text;
    type = text.attribute(u"type"_s);
    hAlign = text.attribute(u"halign"_s);
    createChildren();
    applyTextStyles(0x000000);
}

void MasterTextPlaceholder::applyTextStyles(quint32 color)
{
    if (!_textField)
        return;
    const Xml source = ThemeUtils::getCurrentDocThemeData().child(STR_NODE_TEXT_PROPERTIES).child(STR_NODE_SUB_TITLE_TEXT);
    const QString style = source.attribute(STR_ATTRIBUTE_FONT_STYLE);
    _textField->setDefaultFormat({
        .family = VXCoreUtils::getFont(source.attribute(STR_ATTRIBUTE_FONT_FAMILY)).name,
        .size = usualSize(),
        .color = color,
        .bold = style == u"bold" || style == u"boldItalic",
        .italic = style == u"italic" || style == u"boldItalic",
        .align = TextAlign::Center,
    });
    // The format must be in place before the text is measured, and the box follows from the
    // measure.
    _textField->setText(shownText());
    takeSizeOfText();
    applyLayout();
}

double MasterTextPlaceholder::usualSize() const
{
    const Slide* slide = ancestor<Slide>();
    // A type of size 16 on a slide whose growth is 1.5 gets 24.
    return fontSizeOf(type) * (slide ? slide->growth() : 1);
}

void MasterTextPlaceholder::shrinkTo(double part)
{
    // The part is taken of the usual size, not of the present one, so repeated calls don't
    // multiply: 0.75 of 16 is 12, whatever was tried before.
    _textField->setDefaultFormat({ .size = part * usualSize() });
    _textField->setText(shownText());
    takeSizeOfText();
}

void MasterTextPlaceholder::cutTo(double width)
{
    _textField->setWraps(true);
    // The padding and spare width come off here because takeSizeOfText() adds them again. Without
    // padding, a limit of 240 leaves 232 for the field. Wrapping is on only while the text is
    // fitted to the height of one line.
    _textField->setWidth(width - paddingLeft - spareWidth);
    showFitted(*_textField, shownText(), _textField->lineMetrics(0).height, *_textField->defaultFormat().size);
    _textField->setWraps(multiline);
    takeSizeOfText();
}

void MasterTextPlaceholder::takeSizeOfText()
{
    setSize(_textField->textWidth() + paddingLeft + spareWidth, _textField->textHeight() + 2 * TextField::margin);
    _textField->setWidth(width());
}

QString MasterTextPlaceholder::shownText() const
{
    // The C locale gives English names of days and months on every system.
    if (type == TEXT_TYPE_DATE)
        return QLocale::c().toString(Clock::today().date(), u"ddd MMM d yyyy"_s);
    if (type != TEXT_TYPE_SLIDE_NUMBER)
        return _data.attribute(u"text"_s);
    const Slide* slide = showingSlide(*this);
    // Indices start at 0, so the first slide shows 1. Without a slide the text is empty, and the
    // band then ignores it when it looks for texts that meet.
    return slide ? QString::number(slide->index() + 1) : QString();
}

void MasterTextPlaceholder::applyLayout()
{
    const QPoint place(_data.integer(STR_ATTRIBUTE_X), _data.integer(STR_ATTRIBUTE_Y));
    // Both coordinates must be above 0; a place such as 40, 0 is ignored.
    if (place.x() > 0 && place.y() > 0)
        move(place.x(), place.y());
}

} // namespace rillex::presentation
