/*
 * Draws one column that rises from the zero line or hangs below it, and places its icon and its
 * value beside or within it. The series hands over the zero line, whether the data has negative
 * values, and the column's length, which has no sign: the side comes from the sign of the value.
 * Each text has one method for each side that returns a spot, and a caller that moves the text
 * there and gives it the outer colour if the column couldn't hold it. The icon goes first, then
 * the value. Both read the same pad, which the value may set to zero for good.
 */
#include "charts/types/bar/bar_vertical_negative_chart.h"

namespace rillex::charts {

using namespace ChartConstants;
using Item = BarVerticalNegativeSeriesItemTavro;

namespace {

constexpr int belowAxis = 2; // a column that hangs begins beneath the line

} // namespace

// The entrance runs through the same field that holds the column's length at rest, so whatever
// measures during it sees the column as long as it is at that moment.
void Item::setNumAnimationPosition(double size)
{
    intSeriesItemSize = toInteger(size);
    drawChartItem();
}

QRectF Item::shapeArea() const
{
    // Without negative values the column stands on the item's lower edge: a height of 200 and a
    // size of 50 give a top of 150. With a zero line at 120, the same size gives 70 to 120 for a
    // rising column and 122 to 172 for a hanging one.
    const double top = !hadNegativeSeries ? height() - intSeriesItemSize : _numValue < 0 ? zeroLineY + belowAxis : zeroLineY - intSeriesItemSize;
    return { 0, top, width(), double(intSeriesItemSize) };
}

double Item::travelOf(const DisplayObject& element) const
{
    // How far the element is from its place at the zero line. With a line at 120 and a pad of 5, a
    // rising element 20 high at 40 gets 55, which puts its lower edge at 115. A hanging one at 180
    // gets -55, which puts its upper edge at 125.
    return _numValue < 0 ? zeroLineY + intPad - element.y() : zeroLineY - (element.height() + intPad + element.y());
}

void Item::resizeLayout()
{
    if (!isValidSize())
        return;
    // This order matters: the value's step may drop intPad, so the icon is placed with the pad as
    // it was before. Another pass places the icon with the pad that the value has left.
    resizePlaceHolderColumnBased();
    resizeValueColumnBased();
}

// --- Placeholder

// An icon that its column can't hold keeps the colour for outside.
void Item::changePlaceholderIcon(const QString& path)
{
    BaseSeriesItem::changePlaceholderIcon(path);
    resizePlaceHolderColumnBased();
}

void Item::resizePlaceHolderColumnBased()
{
    if (!_placeholder)
        return;
    const Spot spot = _numValue < 0 ? placeholderOfHanging() : placeholderOfRising();
    // The spot's y is cut to whole pixels, while x may keep a fraction.
    _placeholder->move((width() - _placeholder->width()) / 2, std::trunc(spot.y));
    if (spot.isPushedOut)
        changePlaceholderFormat(STR_OUTER);
}

Item::Spot Item::placeholderOfRising() const
{
    const QString& position = layout().strPlaceHolderVPosition;
    // Spots are upper edges. With a top of 100, an icon of 24, a value of 20 and a gap of 5, the
    // icon stands above the column at 71, and above the value too at 46.
    const double top = intSeriesItemPosition, size = intSeriesItemSize, own = intPlaceholderH, gap = intPad;
    const double value = textValue ? textValue->height() : 0;
    const double valueAtBase = !_boolValueInset && layout().strValueVPosition == positionBottom ? value : 0;
    const Spot above { top - gap - own, true };
    const Spot aboveValue { above.y - value - gap, true };

    if (_boolPlaceholderInset && position == positionTop)
        return value > size ? aboveValue : Spot { above.y };
    // An icon of 24 with a gap of 5 needs a column of 29. One of 28 sends it above.
    if (_boolPlaceholderInset && position == positionBottom && size < own + gap)
        return above;
    if (!_boolPlaceholderInset && position == positionTop)
        return size < valueAtBase ? aboveValue : size < gap + own ? above : Spot { top + gap };
    if (!_boolPlaceholderInset && position == positionMiddle) {
        // Would the centred icon run into a value at the column's foot? In a column of 50, an icon
        // of 24 leaves 13 below itself, too little for a value of 20, so it goes above. In one of
        // 70 it leaves 23 and stays.
        const bool meetsValue = valueAtBase > 0 && size > valueAtBase && std::trunc((size - own) / 2) < valueAtBase;
        return size < valueAtBase ? aboveValue : meetsValue ? above : Spot { top + (size - own) / 2 };
    }
    return { top + size - gap - own };
}

Item::Spot Item::placeholderOfHanging() const
{
    const QString& position = layout().strPlaceHolderVPosition;
    const double top = intSeriesItemPosition, size = intSeriesItemSize, own = intPlaceholderH, gap = intPad;
    const double value = textValue ? textValue->height() : 0;
    const double below = top + size + gap;

    // A value higher than the column is taken to stand below it, so the icon goes below both. With
    // a top of 120, a size of 10, a value of 20 and a gap of 5, that is 160 instead of 135.
    if (position == positionTop)
        return value > size ? Spot { below + value + gap, true } : Spot { below };
    if (_boolPlaceholderInset && position == positionMiddle) {
        const double valueAtBase = _boolValueInset && layout().strValueVPosition == positionBottom ? value : 0;
        if (size < valueAtBase)
            return { top + gap + value + gap + own, true };
        const bool meetsValue = size > valueAtBase && std::trunc((size + own) / 2) < valueAtBase;
        return meetsValue ? Spot { top + gap + own, true } : Spot { top + (size - own) / 2 };
    }
    if (_boolPlaceholderInset && position == positionBottom)
        return size < own + gap ? Spot { below, true } : Spot { top + gap };
    return { below + own };
}

bool Item::hasPlaceholderInsetAt(const QString& position) const
{
    // The layout's position counts only while placeholders are shown, so a value doesn't make room
    // for an icon that isn't there.
    return _showPlaceHolders && _boolPlaceholderInset && layout().strPlaceHolderVPosition == position;
}

// --- Value

void Item::resizeValueColumnBased()
{
    // Without a value the pad goes as well. The icon has already been placed with it; travelOf()
    // and the next pass work with zero.
    if (!textValue) {
        intPad = 0;
        return;
    }
    textValue->allowNegativeValue = true;
    const Spot spot = _numValue < 0 ? valueOfHanging() : valueOfRising();
    // The lowest y at which the value's lower edge still meets the column's foot. A column of 10
    // with its top at 100 keeps a value of 20 at 90 or higher, so that it doesn't cross the zero
    // line.
    const double lowest = intSeriesItemPosition + intSeriesItemSize - intItemValueH;
    const bool staysAboveZero = _numValue >= 0 && layout().strValueVPosition != positionBottom;
    textValue->setY(std::trunc(staysAboveZero ? std::min(spot.y, lowest) : spot.y));
    textValue->showBgShape = _boolValueInset && !spot.isPushedOut;
    // Must follow setY(), because it shifts the text from where it stands. A second call without a
    // new setY() would shift it twice.
    standUprightValueClear(spot.isPushedOut || !_boolValueInset);
    if (spot.isPushedOut)
        changeValueTextFormat(STR_OUTER);
}

// One that lies has the air of its line between itself and the column.
void Item::standUprightValueClear(bool isBeyondEnd)
{
    const bool standsClear = isBeyondEnd && chart() && chart()->areValuesUpright();
    // The text is aligned to the side that faces the column, then moved away from it by intPad2:
    // down below a hanging column, up above a rising one.
    textValue->setVAlign(!standsClear ? positionMiddle : _numValue < 0 ? positionTop : positionBottom);
    if (standsClear)
        textValue->setY(textValue->y() + (_numValue < 0 ? intPad2 : -intPad2));
}

Item::Spot Item::valueOfRising()
{
    const QString& position = layout().strValueVPosition;
    const bool isAtEnd = position == positionTop;
    const bool sharesRoom
        = !_boolValueInset ? _showPlaceHolders : hasPlaceholderInsetAt(positionBottom) || (isAtEnd && hasPlaceholderInsetAt(positionMiddle));
    // Before the pad is copied into gap below, so that this pass already measures without it. A
    // value alone at the column's end then needs no more than its own height.
    if (isAtEnd && !sharesRoom)
        intPad = 0;
    const double top = intSeriesItemPosition, size = intSeriesItemSize, own = intItemValueH, gap = intPad;
    const double placeholder = sharesRoom ? intPlaceholderH : 0;
    const Spot above { top - gap - own, true };
    const Spot abovePlaceholder { above.y - placeholder - gap, true };

    // A column too short for the icon has pushed it out, so the value must clear it too. With a
    // top of 100, a value of 20, an icon of 24 and a gap of 5, it goes to 46 instead of 75.
    if (isAtEnd && !_boolValueInset)
        return size < placeholder + gap ? abovePlaceholder : Spot { above.y };
    if (!_boolValueInset)
        return { top + size - own };
    // Both and two gaps must fit: 24 + 20 + 10 = 54. A column of 40 still holds the icon, so the
    // value goes just beyond the end, at 100 - 10 - 24 = 66. Below 24 it has to clear the icon as
    // well.
    if (isAtEnd && size < placeholder + own + 2 * gap)
        return size < placeholder ? abovePlaceholder : Spot { top - 2 * gap - std::max<double>(placeholder, own), true };
    if (isAtEnd)
        return { top + 2 * gap };
    if (position == positionMiddle) {
        const bool meetsPlaceholder = sharesRoom && size > placeholder && std::trunc((size - own) / 2) < placeholder;
        return size < placeholder ? abovePlaceholder : meetsPlaceholder ? above : Spot { top + (size - own) / 2 };
    }
    if (position == positionBottom)
        return size < own + gap ? above : Spot { top + size - gap - own };
    return { top + size - own };
}

Item::Spot Item::valueOfHanging()
{
    const QString& position = layout().strValueVPosition;
    const bool isAtEnd = position == positionTop;
    const bool liesOnPlaceholder = hasPlaceholderInsetAt(positionBottom) || layout().strPlaceHolderVPosition == positionMiddle;
    if (!_showPlaceHolders || (isAtEnd && _boolValueInset && !liesOnPlaceholder))
        intPad = 0;
    // Measured from where the shape begins, beneath the line: a position of 120 and a size of 50
    // give 122 and an end of 172.
    const double top = intSeriesItemPosition + belowAxis, end = top + intSeriesItemSize, own = intItemValueH, gap = intPad;
    // A column longer than its item counts as having no room, so a value inset at its end or its
    // base goes beyond it.
    const double size = height() < intSeriesItemSize ? 0 : intSeriesItemSize;
    const double placeholder = _showPlaceHolders ? intPlaceholderH : 0;
    const Spot belowPlaceholder { end + placeholder + 2 * gap, true };

    if (isAtEnd && !_boolValueInset)
        return size < placeholder + gap ? belowPlaceholder : Spot { end + gap };
    if (!_boolValueInset)
        return { end + own };
    if (isAtEnd && size < placeholder + gap)
        return { belowPlaceholder.y + own, true };
    // With an icon of 24, a value of 20 and a gap of 5, a column of 54 or more holds the value.
    // One of 60 that ends at 182 puts it at 152, two gaps short of the end.
    if (isAtEnd)
        return size < placeholder + own + 2 * gap ? belowPlaceholder : Spot { end - own - 2 * gap };
    if (position == positionMiddle) {
        const double reach = hasPlaceholderInsetAt(positionBottom) ? std::trunc((size + own) / 2) : 0;
        if (size < placeholder)
            return { top + own + placeholder + 2 * gap, true };
        return size > placeholder && reach < placeholder ? Spot { top + gap + own, true } : Spot { top + (intSeriesItemSize - own) / 2 };
    }
    if (position == positionBottom)
        return size < own ? Spot { end + gap + own, true } : Spot { top + gap };
    return { end + own };
}

} // namespace rillex::charts
