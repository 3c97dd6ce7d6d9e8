/*
 * Lays out the items of a row for charts whose values run along one axis, upright or lying.
 * resize() first finds how thick the group is, lets the type split it into item, text and
 * placeholder boxes, and derives from those the scale, the icons, the grid area and the value
 * font. placeItems() then hands every item its box and the position where its value ends. intItemX
 * and intItemY are a cursor that placeItem() moves on, so setElementSize() has to set them anew in
 * each pass.
 */
#include "charts/families/bar/base_band_series.h"

#include "charts/view/core/base_chart.h"
#include "runtime/text/fitting_size.h"

namespace rillex::charts {

namespace {

constexpr int mostSlimRows = 7;

} // namespace

// The more rows there are beyond seven, the more of its series a group takes.
void BaseBandSeries::createItems()
{
    // With sizes of 0.6 and at most 0.9, 10 allowed series and 8 present, the divisor is 3 and the
    // size becomes 0.7; with 10 present it reaches 0.9. The lower bound of 1 covers more series
    // than allowed.
    if (isValidData() && _voData->intSeriesLength > mostSlimRows)
        percentageItemSize += (maxPercentageItemSize - percentageItemSize) / std::max(1, _voData->maxAllowedSeries - _voData->intSeriesLength + 1);
    BaseMultiSeries::createItems();
}

void BaseBandSeries::setResizeGridValue(int size)
{
    updateGridEmptySpace(isUpright() ? 0 : size, isUpright() ? size : 0);
}

void BaseBandSeries::resize()
{
    BaseMultiSeries::resize();
    if (isValidSize() && hasValidItems()) {
        intTextHPad = intTextVPad = scaled(4);
        // The steps build on each other: setElementSize() divides intSeriesSize, and the scale and
        // the icons need the item box that it leaves.
        measureGroup();
        setElementSize();
        setNumItemMultiplyFactor(factorOfRange());
        setBarIcon();
        drawGridArea();
        fitValueFont();
        placeItems();
    }
    drawBG();
    resizeComplete();
}

void BaseBandSeries::measureGroup()
{
    // The gap percentage gives part of the free space back to the group: 0.6 with a gap of 0.25
    // makes 0.7, so 100 pixels yield a group of 70.
    const double share = percentageItemSize + (1 - percentageItemSize) * layout().gapPercentage();
    intSeriesSize = toInteger((isUpright() ? width() : height()) * share);
    if (_boolLimitItemSize)
        intSeriesSize = std::min(intSeriesSize, intMaxSeriesItemSize);
}

void BaseBandSeries::setBarIcon()
{
    const int thickness = itemThickness();
    // The count is rounded up so that no icon exceeds intMaxIconSize. With a least set of 2 and
    // sizes from 10 to 30, a thickness of 15 takes one icon of 15, 40 takes two of 20, and 70
    // takes three of 23.
    const int count = thickness < intMinIconSet * intMinIconSize ? 1 : std::max(intMinIconSet, (thickness + intMaxIconSize - 1) / intMaxIconSize);
    _voData->objBarIcon.iconSet = count;
    _voData->objBarIcon.iconSize = thickness / count;
}

// Along the values it is the items' range, and across them the whole plot.
void BaseBandSeries::drawGridArea()
{
    const QPointF plot = baseChartDrawGlobleMove();
    const QPointF items = toStage(QPointF(intItemX, intItemY));
    if (isUpright())
        drawChartGridArea(QRectF(plot.x(), items.y(), baseChartDrawSize().width(), intItemH));
    else
        drawChartGridArea(QRectF(items.x(), plot.y(), intItemW, baseChartDrawSize().height()));
}

void BaseBandSeries::fitValueFont()
{
    // A lone value that is not inset may spread over the whole width of the row; otherwise it has
    // to keep to its value box.
    const int slot = hasSeveralValues() || layout().valueInset ? intValueW : toInteger(width());
    const int smallest = isUpright() ? sizeOverColumn(slot) : chart()->valueSizeWithin(thicknessForValue());
    calculateChartItemValuesFontSize(intValueW, intValueH, smallest, _family.largestValueFont);
}

// Neighbours that lie side by side must not run into each other.
int BaseBandSeries::smallestValue() const
{
    constexpr int smallest = 8;
    const int room = hasSeveralValues() ? intItemW : toInteger(width());
    return chart()->uprightValueSize(room) > 0 ? smallest : ChartConstants::smallestReadable;
}

// A long value over a slim column is as large as the distance to its neighbours allows.
int BaseBandSeries::sizeOverColumn(int slot) const
{
    constexpr int wellRead = 16;
    constexpr double mostOfSlot = 0.8;
    // A slot of 50 pixels lets the text be 40 wide. The search runs from 16 down to
    // smallestValue().
    return toInteger(
        fittingSize(wellRead, smallestValue(), [&](double size) { return chart()->valueExtent(toInteger(size)).width() <= mostOfSlot * slot; }));
}

// A lone value beside its item may use the gaps around it.
int BaseBandSeries::thicknessForValue() const
{
    // With an intTextVPad of 4, an item 20 thick offers 28.
    return itemThickness() + (hasSeveralValues() || layout().valueInset ? 0 : 2 * intTextVPad);
}

double BaseBandSeries::factorOfRange() const
{
    // A largest value of 200 over a range of 400 gives 2 pixels for each unit. Without a positive
    // maximum the factor is 0, and items fall back to their least length.
    return _numMaxSeriesValue > 0 ? itemRange() / _numMaxSeriesValue : 0;
}

// Under a limit cut what lies above the second largest value has a break.
void BaseBandSeries::placeItems()
{
    const bool cuts = _voData->limitCut;
    const double largestUncut = _voData->seriesSecondMaxValue;
    double factor = factorOfRange();
    // Walks over a copy of the list, so a change to arrItems while an item is placed does not
    // disturb the loop.
    for (const Ref<BaseSeriesItem>& item : QList(arrItems)) {
        const bool isCut = cuts && item->numValue() > largestUncut;
        // Uncut items share only the part of the range below the break. If 50 is the second
        // largest value and takes 0.6 of 300 pixels, the factor is 3.6 and a value of 25 becomes
        // 90 long.
        if (cuts && !isCut)
            factor = itemRange() * _voData->partOfRange(largestUncut) / largestUncut;
        placeItem(*item, wholePixels(isCut ? itemRange() * _voData->partOfRange(item->numValue()) : item->numValue() * factor), factor);
        if (isCut) {
            item->limitCutterSize = toInteger(isUpright() ? width() : height());
            item->setLimitCutter(true);
        }
    }
}

void BaseBandSeries::placeItem(BaseSeriesItem& item, int length, double factor)
{
    length = std::max(length, _family.leastLength);
    // A length of 90 in a range of 300 gives the position 90 when the type counts from the origin,
    // else 210.
    placeItemAt(item, _family.endsFromOrigin ? length : itemRange() - length, factor);
    (isUpright() ? intItemX : intItemY) += itemThickness();
}

void BaseBandSeries::placeItemAt(BaseSeriesItem& item, int position, double factor)
{
    item.setVoData(_voData);
    item.setTotalMaxSeriesValues(_numMaxSeriesValue, _numTotalSeriesValue);
    item.setSeriesItemPosition(position);
    item.setPlaceholderProperty({ intPlaceholderW, intPlaceholderH });
    item.setNumItemMultiplyFactor(factor);
    item.place(QRectF(intItemX, intItemY, intItemW, intItemH), Force::Yes);
}

QSize BaseBandSeries::framedPlaceholderSize() const
{
    const QSize frame(_voData->placeholderFrameData.integer(u"viewWidth"_s), _voData->placeholderFrameData.integer(u"viewHeight"_s));
    // An empty frame is turned away here, which also keeps the divisions below from meeting a
    // zero.
    if (!_voData->isImageFrame() || frame.isEmpty())
        return { intPlaceHolderSize(), intPlaceHolderSize() };
    // The frame keeps its proportions and is fitted to the item's thickness: 40 by 80 on a column
    // 20 wide becomes 20 by 40.
    const int across = isUpright() ? frame.width() : frame.height();
    return { frame.width() * itemThickness() / across, frame.height() * itemThickness() / across };
}

void BaseBandSeries::sizePlaceholderOfIcon()
{
    if (_voData->isImageFrame() && _voData->seriesPlaceholdersType.value(_index) == ChartConstants::STR_ICON)
        intPlaceholderW = intPlaceholderH = intPlaceHolderSize();
}

} // namespace rillex::charts
