/*
 * Shows one text in a box, through a text field that exists only from createChildren() to
 * removeAllItems(). Until then the setters just store their values, and createChildren() applies
 * them. Later changes of text or format go to the field first, and resize() then wraps, aligns and
 * clips it. A number can also be counted up: value() and setValue() work on what the field shows,
 * while the stored text remains the form in which the count ends.
 */
#include "charts/view/controls/text_field_sprite.h"

#include "charts/model/chart_model.h"
#include "charts/utils/number_format_helper.h"
#include "runtime/object/properties.h"

namespace rillex::charts {

using namespace ChartConstants;

namespace {

// All behind the point counts, letters too: "$1.5K" is counted up with two.
int decimalsOf(const QString& text)
{
    const QString behind = text.section(u'.', 1);
    // Without a point there is nothing behind it, and the count is 0.
    return behind == u" " ? 0 : std::min(int(behind.size()), 2);
}

double factorOf(const QString& denomination)
{
    return denomination == u"%" ? 100 : NumberFormatHelper::dividerOf(denomination);
}

double offsetIn(double room, double size, const QString& align)
{
    // With "auto", a text too long for its room starts at the edge, so that its beginning stays
    // readable: 60 in 40 starts at 0, but 40 in 60 at 10.
    if (align == positionLeft || align == positionTop || (align == u"auto" && room < size))
        return 0;
    if (align == positionRight)
        return std::trunc(room - size);
    return align == positionBottom ? room - size : (room - size) / 2;
}

} // namespace

Ref<TextFieldSprite> ChartsUtil::createSpriteTextField(const QString& text, int size, const QString& fontFamily, quint32 color, const QString& align)
{
    const auto sprite = make<TextFieldSprite>();
    sprite->setAlign(align);
    sprite->setTextFormat(size, color, fontFamily, {}, Relayout::No);
    sprite->setText(text);
    return sprite;
}

TextFieldSprite::TextFieldSprite() : _fontSize(scaled(14))
{
    setName(STR_CHART_TXT_UNIT);
    setAcceptsDoubleClick(true);
}

void TextFieldSprite::createChildren()
{
    // A second call would add another field on top of the first.
    if (_field)
        return;
    _field = addChild(make<TextField>());
    _field->setName(STR_CHART_TXT_UNIT);
    _field->setSelectable(false);
    // The pointer goes to the sprite's own hit area until setEdit() lets the field take it.
    _field->setAcceptsPointer(false);
    _field->setAutoSize(AutoSize::Left);
    _field->setRotation(_isUpright ? -90 : 0);
    updateTextDisplay();
    if (_metadata)
        addEventListener(PointerEvent::RollOver, { this, &TextFieldSprite::rolledOver });
}

void TextFieldSprite::setText(const QString& text)
{
    _text = text;
    updateTextDisplay();
}

void TextFieldSprite::setPrompt(const QString& prompt)
{
    _prompt = prompt;
    updateTextDisplay();
}

const QString& TextFieldSprite::shownText() const
{
    return _text.isEmpty() && ChartModel::instance().editorInstance ? _prompt : _text;
}

void TextFieldSprite::setItemValue(const QString& value)
{
    _itemValue = value;
    if (_metadata)
        _metadata->currentValue = value;
}

void TextFieldSprite::updateTextDisplay()
{
    if (!_field)
        return;
    updateTextFormat(Relayout::No);
    // Taken from the stored text and not from the field, so a count keeps its decimals from start
    // to end.
    _decimals = decimalsOf(_text);
    if (!_selected) { // else it would lose what is typed, and store "$1.5K" as the value
        showInField(shownText());
        if (_metadata)
            _metadata->currentValue = shownText();
    }
    resize();
}

void TextFieldSprite::showInField(const QString& text)
{
    if (_field->text() != text)
        _field->setText(text);
}

double TextFieldSprite::value() const
{
    return _field ? valueIn(_field->text()) : 0;
}

double TextFieldSprite::valueIn(const QString& text) const
{
    const double factor = factorOf(valueDenominationSuffix);
    // getCoreValue() multiplies by the denomination and this divides again, which leaves the
    // number in front of the letter: "$1.5K" gives 1500 and then 1.5.
    const double number = ChartsUtil::numberOrZero(getCoreValue(text)) / factor;
    if (_decimals == 0)
        return std::trunc(number);
    return factor == 1 ? number : roundHalfUp(number * 100) / 100;
}

void TextFieldSprite::setValue(double value)
{
    if (!_field || !std::isfinite(value))
        return;
    // Without decimals a count shows the next whole number: 0.2 reads "1", and -0.3 reads "0".
    const QString number = _decimals > 0 ? QString::number(value, 'f', _decimals) : toText(std::ceil(value) + 0.0); // never "-0"
    const bool hasArrived = value == valueIn(shownText()); // it ends as it rests: "$1.5K", not "$1.50K"
    showInField(hasArrived ? shownText() : prefix + number + valueDenominationSuffix + percentageSuffix + suffix);
    // The field's width follows its text, so it must be placed anew, but the box is unchanged and
    // needs no resize().
    alignField();
}

QString TextFieldSprite::getCoreValue(const QString& text) const
{
    // Prefix and suffixes are cut by length, without a look at the characters, so the text must
    // carry exactly those that are set. With "$" and "K", "$1.5K" becomes "1.5" and then "1500".
    QString number = text.mid(prefix.size());
    number.chop(valueDenominationSuffix.size() + percentageSuffix.size() + suffix.size());
    return toText(toNumber(number.remove(u',')) * factorOf(valueDenominationSuffix));
}

void TextFieldSprite::setTextFormat(int size, quint32 color, const QString& family, FontStyle style, Relayout relayout, int begin, int end)
{
    _fontSize = size;
    _fontColor = color;
    _fontFamily = family;
    _styleFont = style;
    updateTextFormat(relayout, begin, end);
}

void TextFieldSprite::updateTextFormat(Relayout relayout, int begin, int end)
{
    if (!_field)
        return;
    _format.family = _fontFamily;
    _format.color = _fontColor;
    // This also brings back the full size after getFontSize() has shrunk the text.
    _format.size = std::max(_fontSize, 1);
    _format.align = textAlign(_hAlign);
    _format.bold = _styleFont.bold || _format.bold.value_or(false);
    _format.italic = _styleFont.italic || _format.italic.value_or(false);
    shadowIfWhite(*_field, _fontColor);
    applyFormat(begin, end);
    if (relayout == Relayout::Yes)
        resize();
}

// Every layout formats its texts several times, mostly as they are.
void TextFieldSprite::applyFormat(int begin, int end)
{
    const bool isPartial = begin >= 0;
    const TextFormat format = _field->defaultFormat().with(_format);
    // A format for a part leaves the text mixed while the default format may already equal the new
    // one. The next call for the whole text therefore goes through once even when the two are
    // equal. The exchange stands first so that the flag is updated on each call.
    if (!std::exchange(_isFormatMixed, isPartial) && !isPartial && format == _field->defaultFormat())
        return;
    _field->setDefaultFormat(format);
    _field->setFormat(format, begin, end);
}

TextFormat TextFieldSprite::textFormats() const
{
    return _field ? _field->format() : TextFormat();
}

void TextFieldSprite::setTextFormats(const TextFormat& format)
{
    if (!_field)
        return;
    // Family, colour, size and alignment last only until the next updateTextFormat(), which writes
    // them from the members again. Bold and italic, once on, survive it.
    _format = _format.with(format);
    applyFormat();
    showInField(shownText());
    resize();
}

void TextFieldSprite::setAlign(const QString& align)
{
    _hAlign = align;
    updateTextFormat();
}

void TextFieldSprite::setVAlign(const QString& align)
{
    _vAlign = align;
    alignField();
}

void TextFieldSprite::setWordWrap(bool wraps)
{
    if (std::exchange(_wordWrap, wraps) != wraps)
        resize();
}

void TextFieldSprite::setMultiLine(bool multiLine)
{
    if (std::exchange(_multiLine, multiLine) != multiLine)
        resize();
}

void TextFieldSprite::setUpright(bool upright)
{
    if (std::exchange(_isUpright, upright) == upright)
        return;
    if (_field)
        _field->setRotation(upright ? -90 : 0);
    resize();
}

void TextFieldSprite::resize()
{
    CustomSprite::resize();
    if (_field && isValidSize()) {
        // Wrapping and width come before the alignment, because they decide the height that
        // alignField() reads.
        _field->setWraps(_wordWrap);
        _field->setMultiline(_multiLine);
        if (_wordWrap)
            _field->setWidth(unscaledWidth);
        alignField();
    }
    // Set even when the size is not valid: the clip is then empty, and nothing of the text shows.
    setClipRect(QRectF(0, 0, std::max(unscaledWidth, 0.0), std::max(unscaledHeight, 0.0)));
    drawHitArea();
}

void TextFieldSprite::alignField()
{
    if (!_field)
        return;
    const QSizeF lying(roundHalfUp(_field->width()), roundHalfUp(_field->height())), extent = _isUpright ? lying.transposed() : lying;
    const QPointF corner(offsetIn(unscaledWidth, extent.width(), _hAlign), offsetIn(unscaledHeight, extent.height(), _vAlign));
    // An upright field is turned about its origin and runs upward from there, so the origin
    // belongs at the bottom of the text. Centred in a box of 40 by 100, a text 60 long and 20 high
    // has its corner at (10, 20), and the field goes to (10, 80).
    _field->move(corner.x(), corner.y() + (_isUpright ? extent.height() : 0));
}

int TextFieldSprite::textWidth() const
{
    return _field ? toInteger(_isUpright ? _field->textHeight() : _field->textWidth()) : 0;
}

int TextFieldSprite::textHeight() const
{
    return _field ? toInteger(_isUpright ? _field->textWidth() : _field->textHeight()) : 0;
}

int TextFieldSprite::numLines() const
{
    return _field ? _field->lineCount() : 0;
}

QPointF TextFieldSprite::globelPosition() const
{
    return _field && parent() ? _field->toStage({}) : toStage({});
}

void TextFieldSprite::removeAllItems()
{
    removeEventListenersOf(this);
    CustomSprite::removeAllItems();
    // Later calls find no field and return early instead of touching a released one.
    _field = nullptr;
}

const PropertyTable& TextFieldSprite::properties() const
{
    static const PropertyTable table(CustomSprite::properties(), { accessor<&TextFieldSprite::value, &TextFieldSprite::setValue>(u"value"_s) });
    return table;
}

} // namespace rillex::charts
