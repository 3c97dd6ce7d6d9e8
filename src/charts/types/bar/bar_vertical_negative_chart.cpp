#include "charts/types/bar/bar_vertical_negative_chart.h"

namespace rillex::charts {

using namespace ChartConstants;

void BarVerticalNegativeSeriesTavro::setElementSize()
{
    BarVerticalSeriesTavro::setElementSize();
    intValueH = std::max(30, toInteger(intItemW * 0.42));
    reserveEnds();
    const double range = negativeDepth() + _numMaxSeriesValue;
    _scale = range > 0 ? std::max(intItemH, 0) / range : 0;
    intZeroLineY = wholePixels(_scale * _numMaxSeriesValue);
    if (_numOrgMinSeriesValue < 0 && _numOrgMaxSeriesValue >= 0)
        makeRoomAtZero();
    _voData->hasNegativeValue = _numMinSeriesValue < 0;
    _voData->maxRange = range;
    if (_voData->limitCut) // these columns show no break
        setGridMaxLimitValue(range);
}

// For the placeholders, else the values, on each side of the zero line that has columns.
void BarVerticalNegativeSeriesTavro::reserveEnds()
{
    const bool isForPlaceholders = _showPlaceHolders && !layout().graphicPlaceholderInset;
    const bool isForValues = _showValue && !layout().valueInset;
    const int band = isForPlaceholders ? intPlaceholderH + intTextVPad : isForValues ? intValueH + intTextVPad : 0;
    const bool hangs = _numOrgMinSeriesValue < 0;
    const bool rises = _numOrgMaxSeriesValue > 0 || (_numOrgMaxSeriesValue == 0 && (hangs || !isForPlaceholders));
    intItemY = rises ? band : 0;
    intItemH = toInteger(height()) - labelBand() - intItemY - (hangs || !rises ? band : 0);
}

// Where one side is too shallow for what stands at its columns, the plot gets shorter. The scale stays.
void BarVerticalNegativeSeriesTavro::makeRoomAtZero()
{
    const VOChartLayout& places = layout();
    const int valueBand = intValueH + intTextVPad, placeholderBand = intPlaceholderH + intTextVPad;
    const int room = (_showValue && (!places.strValueVPosition.isEmpty() || places.valueOuterTop) ? valueBand : 0)
        + (_showPlaceHolders && (!places.strPlaceHolderVPosition.isEmpty() || places.graphicPlaceholderOuterTop) ? placeholderBand : 0);
    const bool isShallowBelow = toInteger(negativeDepth() * _scale * 0.75) <= room;
    if (!isShallowBelow && toInteger(_numMaxSeriesValue * _scale * 0.75) > room)
        return;

    const bool isValueAtEnd = places.strValueVPosition == positionTop;
    if (_showValue && !isValueAtEnd) {
        intItemY += 1 + valueBand;
        intItemH -= 1 + valueBand;
    } else if (_showPlaceHolders && !isValueAtEnd) {
        intItemY += isShallowBelow ? 0 : placeholderBand;
        intItemH -= 1 + placeholderBand;
    } else {
        intItemY += isShallowBelow ? 0 : 1;
        intItemH -= 1;
    }
}

void BarVerticalNegativeSeriesTavro::drawGridArea()
{
    BarVerticalSeriesTavro::drawGridArea();
    moveAxisLine({ baseChartDrawGlobleMove().x(), toStage(QPoint(0, intItemY + intZeroLineY)).y() });
}

void BarVerticalNegativeSeriesTavro::fitValueFont()
{
    calculateChartItemValuesFontSize(intItemW - intPad2, intValueH - intPad2, 4, 60);
}

void BarVerticalNegativeSeriesTavro::placeItems()
{
    setNumItemMultiplyFactor(_scale);
    for (const Ref<BaseSeriesItem>& item : QList(arrItems)) {
        auto& column = dynamic_cast<BarVerticalNegativeSeriesItemTavro&>(*item);
        const int size = wholePixels(std::abs(column.numValue()) * _scale);
        column.zeroLineY = intZeroLineY;
        column.hadNegativeSeries = _voData->hasNegativeValue;
        column.setSeriesItemSize(size);
        const int top = !column.hadNegativeSeries ? intItemH - size : column.numValue() > 0 ? intZeroLineY - size : intZeroLineY;
        placeItemAt(column, top, _scale);
        intItemX += intItemW;
    }
}

} // namespace rillex::charts
