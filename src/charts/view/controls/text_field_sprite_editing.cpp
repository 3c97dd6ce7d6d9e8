/*
 * Lets a text be picked and retyped in place. Rolling over it arms the press, and the press calls
 * beginEditing(), which swaps the formatted text for the raw item value and hands the sprite to
 * ChartSelector. setSelected() opens the host's editor, and when the selection ends it closes the
 * typing: a changed value goes to the chart through commit(), an unchanged one gives way to the
 * formatted text. typedText() and readValue() work out what was typed, and the metadata's
 * currentValue is what it is compared with.
 */
#include "charts/model/chart_model.h"
#include "charts/utils/number_format_helper.h"
#include "charts/view/controls/text_field_sprite.h"
#include "charts/view/core/tavro_chart.h"
#include "charts/view/editing/chart_selector.h"
#include "runtime/display/stage.h"
#include "runtime/object/written_number.h"
#include "runtime/text/fitting_size.h"

#include <QRegularExpression>

namespace rillex::charts {

namespace {

constexpr int longestText = 150;
constexpr int smallestTypedSize = 7;

// What the letter behind a number multiplies it by: 1000 for "K". One that begins a word counts for nothing: "MW".
double factorBehind(const QString& suffix)
{
    // Small "m" and "b" are not taken for millions or billions. "M€" counts as "M", since the sign
    // is no letter; without a match the capture is empty and the factor 1.
    static const QRegularExpression letter(uR"(^\s*([kKMB])(?!\p{L}))"_s);
    return NumberFormatHelper::dividerOf(letter.match(suffix).captured(1).toUpper());
}

// The box of a short name is narrow, and a longer one would be tiny in it. It gets the width of the column in whose middle it stands.
// In a legend a name stands at the left, beside its dot.
void widenToColumn(TextFieldSprite& text)
{
    const double column = text.parent() ? text.parent()->width() : 0;
    // Compares doubled centres, so the text may be off by 1: at x 80 with width 40 in a column of
    // 200 it is in the middle, and it ends up at x 0 with width 200.
    const bool isInMiddle = std::abs(2 * text.x() + text.width() - column) <= 2;
    if (text.rotation() != 0 || text.align() == ChartConstants::positionLeft || !text.textField()->wraps() || !isInMiddle || column <= text.width())
        return;
    const double middle = text.x() + text.width() / 2;
    text.setSize(column, text.height());
    text.setX(middle - column / 2);
}

} // namespace

void TextFieldSprite::metadata(const QString& generalName, int chartIndex, int itemIndex, bool isAdditionalValue, bool highlightOption)
{
    if (generalName.isEmpty()) {
        _metadata = nullptr;
        return;
    }
    if (!_metadata)
        _metadata = make<TextMetadata>();
    _metadata->generalName = generalName;
    _metadata->chartIndex = chartIndex;
    _metadata->itemIndex = itemIndex;
    _metadata->isAdditionalValue = isAdditionalValue;
    _metadata->highlightOption = highlightOption;
    if (!_itemValue.isEmpty())
        _metadata->currentValue = _itemValue;
}

void TextFieldSprite::setAppBaseName(bool enabled, const ChartMetadata& chart)
{
    if (!enabled || !_metadata || _metadata->chartIndex == -1 || _metadata->itemIndex == -1)
        return;
    const QString key = u"%1_text%2_%3_%4"_s.arg(chart.chartName, _metadata->generalName).arg(_metadata->chartIndex).arg(_metadata->itemIndex);
    ChartModel::instance().addToOnBoardingCache(key, this);
}

void TextFieldSprite::setEdit(bool edit)
{
    _edit = edit;
    // Switching off clears only the flag; the field keeps the settings made below.
    if (!edit || !_field)
        return;
    _field->setAcceptsPointer(true);
    _field->setEditable(true);
    _field->setTakesTab(false); // only a press selects it, and only what is selected is stored
    _field->setMaxLength(longestText);
}

bool TextFieldSprite::isValue() const
{
    return _metadata && _metadata->generalName == ChartConstants::STR_VALUE;
}

QString TextFieldSprite::typedText() const
{
    const QString& text = _field->text();
    // Expects a field: valuesUpdate() checks for one before it asks.
    if (!isValue() || text == _metadata->currentValue) // at rest it shows the value in its format
        return text;
    if (text.isEmpty())
        return u"0"_s; // as which it would be read
    const bool isAsShown = text == _text && !readWrittenNumber(text).isWhole(); // "1.99K" may stand for 1999, and "100%" for 250 icons
    const double value = isAsShown ? notANumber : readValue(text);
    if (!std::isfinite(value))
        return _metadata->currentValue;
    return toText(allowNegativeValue ? value : std::max(value, 0.0));
}

// "$1.5K l" is 1500, as the chart itself writes it. NaN where the text says no value, or several.
double TextFieldSprite::readValue(QString text) const
{
    static const QRegularExpression furtherNumber(uR"((?<!m|\p{L}\p{L})\d|\d\d)"_s); // the digit in "m3" or "CO2" is none
    // What the chart's own text has behind number and denomination: "l" for "$1.5K l" with the
    // denomination "K". It may be typed or left out.
    const QString unit = readWrittenNumber(_text.mid(prefix.size())).suffix.mid(valueDenominationSuffix.size()).trimmed();
    if (text.startsWith(prefix))
        text.remove(0, prefix.size());
    text = text.trimmed();
    const bool hasUnit = !unit.isEmpty() && text.endsWith(unit);
    text.chop(hasUnit ? unit.size() : 0);

    const WrittenNumber written = readWrittenNumber(text);
    // A second number behind the first makes the entry ambiguous, as in "3 or 4".
    if (written.number.isEmpty() || written.suffix.contains(furtherNumber))
        return notANumber;
    const double factor = factorBehind(written.suffix);
    // With the unit "M€", "1.2M" lacks the full unit, but its letter means the same as the unit's
    // and must not multiply. With the unit "l", "2K l" loses the "l" first, and the "K" then makes
    // it 2000.
    if (factor == 1 || (!hasUnit && factor == factorBehind(unit))) // "1.2M" is 1.2 where the unit is "M" or "M€"
        return toNumber(written.number);
    return withoutNoise(toNumber(written.number) * factor);
}

void TextFieldSprite::setSelected(bool selected)
{
    // The flag changes before anything else: a repeated call ends here, and updateTextDisplay(),
    // reached through endEditing(), restores the resting text only once it is false.
    if (std::exchange(_selected, selected) == selected)
        return;
    setEdit(selected);
    if (!_showsAtRest)
        setVisible(selected);
    if (!selected)
        return endEditing();
    openSelectorCallout();
    ChartModel::instance().selectedObject = _metadata;
}

void TextFieldSprite::setShowsAtRest(bool shows)
{
    _showsAtRest = shows;
    setVisible(shows || _selected);
}

bool TextFieldSprite::valuesUpdate() const
{
    return _field && _metadata && typedText() != _metadata->currentValue;
}

void TextFieldSprite::finishUpdate()
{
    if (!valuesUpdate())
        return closeSelectorCallout();
    _edit = false;
    commit();
}

void TextFieldSprite::setSelection()
{
    if (_field && stage())
        stage()->setFocus(_field);
}

int TextFieldSprite::getFontSize()
{
    if (!_field)
        return 0;
    // A limit that was not set is taken from the box at the first call, with 1 to spare, and then
    // kept for later calls.
    if (_maxSize.width() == 0)
        _maxSize.setWidth(unscaledWidth + 1);
    if (_maxSize.height() == 0)
        _maxSize.setHeight(unscaledHeight + 1);
    const auto fits = [this] { return textWidth() <= _maxSize.width() && textHeight() <= _maxSize.height(); };
    // Each try really formats the field, as only then can the text be measured.
    const auto fitsAt = [&](double size) {
        _format.size = size;
        applyFormat();
        return fits();
    };
    if (!fits())
        fitsAt(fittingSize(*_format.size, smallestTypedSize, fitsAt));
    return int(*_format.size);
}

std::optional<QRectF> TextFieldSprite::watchedIn(const DisplayObject& space)
{
    // The field becomes editable as soon as it is watched, before the press.
    if (!_edit)
        setEdit(true);
    return _field ? _field->boundsIn(&space) : QRectF();
}

std::optional<QRectF> TextFieldSprite::selectedIn(const DisplayObject& space)
{
    if (_field)
        setSelected(true);
    return _field ? std::optional(_field->boundsIn(&space)) : std::nullopt;
}

void TextFieldSprite::deselect(const Selectable*)
{
    setSelected(false);
}

void TextFieldSprite::rolledOver()
{
    // The press is listened for only while the pointer is over the text; rolledOut() takes both
    // listeners off again.
    addEventListener(PointerEvent::Down, { this, &TextFieldSprite::beginEditing });
    addEventListener(PointerEvent::RollOut, { this, &TextFieldSprite::rolledOut });
    ChartSelector::instance().setWatchingItem(this);
}

void TextFieldSprite::rolledOut()
{
    removeEventListener(PointerEvent::Down, { this, &TextFieldSprite::beginEditing });
    removeEventListener(PointerEvent::RollOut, { this, &TextFieldSprite::rolledOut });
    ChartSelector::instance().setWatchingItem(nullptr);
}

bool TextFieldSprite::mayBeTyped() const
{
    const bool showsDatum = _field && _metadata && !_metadata->generalName.isEmpty() && !_field->shownText().isEmpty();
    return showsDatum && (isVisible() || !_showsAtRest);
}

void TextFieldSprite::beginEditing()
{
    // Further presses inside a selected text must not put the item value back over what has been
    // typed.
    if (_selected || !_field || !_metadata)
        return;
    showInField(_itemValue);
    // Field and currentValue start out equal, so valuesUpdate() stays false until something else
    // is typed.
    _metadata->currentValue = _itemValue;
    // Comes before getFontSize(), which may take its width limit from the box.
    widenToColumn(*this);
    getFontSize();
    alignField();
    _field->addEventListener(Event::Change, { this, &TextFieldSprite::typed });
    _field->addEventListener(FocusEvent::Out, { this, &TextFieldSprite::focusLost });
    ChartModel::instance().selectedObject = _metadata;
    ChartSelector::instance().selectedTxtFld = this;
    ChartSelector::instance().setSelectedItem(this);
    setSelection();
}

void TextFieldSprite::typed()
{
    getFontSize();
    alignField();
    ChartSelector::instance().updateSelectorSize();
}

void TextFieldSprite::focusLost()
{
    // Text that says no number reads as NaN, which is not below 0, and stays as it was typed.
    if (_field && isValue() && !allowNegativeValue && readValue(_field->text()) < 0)
        showInField(u"0"_s);
}

void TextFieldSprite::endEditing()
{
    if (!_field)
        return;
    // Called directly, because the listeners go next, before the focus is taken away. A "-5" is
    // thus already "0" when the values are compared.
    focusLost();
    _field->removeEventListenersOf(this);
    if (_field->hasFocus())
        stage()->setFocus(nullptr);
    // A changed value leaves the display to the chart's update; only an unchanged text gets its
    // format and full font size back here.
    if (valuesUpdate())
        return commit();
    updateTextDisplay();
    closeSelectorCallout();
}

void TextFieldSprite::commit()
{
    auto* chart = ancestor<TavroChart>();
    if (!chart)
        return;
    const Ref<TextMetadata> metadata = _metadata; // the host may build the chart anew inside the call
    // With this, valuesUpdate() turns false, so the same entry is not stored twice when
    // finishUpdate() is followed by the end of the selection.
    metadata->currentValue = typedText();
    chart->updateTextValue(*metadata);
}

void TextFieldSprite::openSelectorCallout()
{
    auto* chart = ancestor<TavroChart>();
    if (!chart || !_metadata || !_field)
        return;
    _metadata->rect = cornersOnStage();
    _metadata->textReference = this;
    chart->nivraEditor(_metadata);
}

void TextFieldSprite::closeSelectorCallout()
{
    if (auto* chart = ancestor<TavroChart>())
        chart->nivraEditor(nullptr);
}

QRectF TextFieldSprite::cornersOnStage() const
{
    const bool isTurned = rotation() != 0;
    // In an upright field, x runs up the stage and y to the right. For a text 60 long and 20 high,
    // the upper left corner is therefore (60, 0) in the field and the lower right one (0, 20);
    // textWidth() and textHeight() are already swapped.
    const QPointF first = isTurned ? parent()->toStage({ x(), y() - unscaledWidth }) : _field->toStage(QPointF(_isUpright ? textHeight() : 0, 0));
    const QPointF second = isTurned ? parent()->toStage({ _field->x() + textWidth(), y() })
                                    : _field->toStage(_isUpright ? QPointF(0, textWidth()) : QPointF(textWidth(), textHeight()));
    return { first.x(), first.y(), second.x(), second.y() };
}

} // namespace rillex::charts
