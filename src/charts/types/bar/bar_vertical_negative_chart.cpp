#include "charts/types/bar/bar_vertical_negative_chart.h"

namespace rillex::charts {

using namespace ChartConstants;

void BarVerticalNegativeSeriesTavro::setElementSize()
{
    BarVerticalSeriesTavro::setElementSize();
    const bool hasBothSides = _numOrgMinSeriesValue < 0 && _numOrgMaxSeriesValue > 0;
    if (_showPlaceHolders || hasBothSides)
        intValueH = std::min(intValueH, heightOfEach());
    reserveEnds();
    makeRoomForPushedOut();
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

int BarVerticalNegativeSeriesTavro::intPlaceHolderSize() const
{
    const int size = BarVerticalSeriesTavro::intPlaceHolderSize();
    return _showValue ? std::min(size, heightOfEach()) : size;
}

// Of an icon and of a value: above and below the zero line, both may stand beyond the columns.
int BarVerticalNegativeSeriesTavro::heightOfEach() const
{
    return std::max(scaled(24), toInteger(height() * 0.14));
}

// As high in every row, so that all rows have one zero line. In a chart with pictures a row's own icon may be smaller.
int BarVerticalNegativeSeriesTavro::placeholderBand() const
{
    return framedPlaceholderSize().height() + intTextVPad;
}

// For the placeholders, else the values.
int BarVerticalNegativeSeriesTavro::endBand() const
{
    const bool isForPlaceholders = _showPlaceHolders && !layout().graphicPlaceholderInset;
    const bool isForValues = _showValue && !layout().valueInset;
    return isForPlaceholders ? placeholderBand() : isForValues ? intValueH + intTextVPad : 0;
}

// On each side of the zero line that has columns.
void BarVerticalNegativeSeriesTavro::reserveEnds()
{
    const bool isForPlaceholders = _showPlaceHolders && !layout().graphicPlaceholderInset;
    const int band = endBand();
    const bool hangs = _numOrgMinSeriesValue < 0;
    const bool rises = _numOrgMaxSeriesValue > 0 || (_numOrgMaxSeriesValue == 0 && (hangs || !isForPlaceholders));
    intItemY = rises ? band : 0;
    intItemH = toInteger(height()) - labelBand() - intItemY - (hangs || !rises ? band : 0);
}

// What a short column can't hold stands beyond its end, which may be near the end of the plot. Each pass measures on the scale that
// the one before it has left. The columns keep half of the plot.
void BarVerticalNegativeSeriesTavro::makeRoomForPushedOut()
{
    constexpr int passes = 3;
    const double range = negativeDepth() + _numMaxSeriesValue;
    double above = 0, below = 0;
    for (int pass = 0; pass < passes && range > 0; ++pass) {
        const double scale = std::max(intItemH - above - below, 0.0) / range;
        above = below = 0;
        for (const QList<double>& row : std::as_const(_voData->seriesValues)) {
            for (const double value : row) {
                const double size = std::abs(value) * scale, reach = (value < 0 ? negativeDepth() : _numMaxSeriesValue) * scale;
                double& missing = value < 0 ? below : above;
                missing = std::max(missing, size + beyondEndOf(size) - reach - endBand());
            }
        }
        const double share = std::min(1.0, intItemH / 2.0 / std::max(above + below, 1.0));
        above *= share;
        below *= share;
    }
    intItemY += toInteger(above);
    intItemH -= toInteger(above) + toInteger(below);
}

double BarVerticalNegativeSeriesTavro::beyondEndOf(double columnSize) const
{
    const bool pushesPlaceholder = _showPlaceHolders && (!layout().graphicPlaceholderInset || columnSize < placeholderBand());
    const bool pushesValue = _showValue && (!layout().valueInset || columnSize < intValueH + 2 * intTextVPad);
    return (pushesPlaceholder ? placeholderBand() : 0) + (pushesValue ? intValueH + intTextVPad : 0);
}

// Where one side is too shallow for what stands at its columns, the plot gets shorter. The scale stays.
void BarVerticalNegativeSeriesTavro::makeRoomAtZero()
{
    const VOChartLayout& places = layout();
    const int valueBand = intValueH + intTextVPad;
    const int room = (_showValue && (!places.strValueVPosition.isEmpty() || places.valueOuterTop) ? valueBand : 0)
        + (_showPlaceHolders && (!places.strPlaceHolderVPosition.isEmpty() || places.graphicPlaceholderOuterTop) ? placeholderBand() : 0);
    const bool isShallowBelow = toInteger(negativeDepth() * _scale * 0.75) <= room;
    if (!isShallowBelow && toInteger(_numMaxSeriesValue * _scale * 0.75) > room)
        return;

    const bool isValueAtEnd = places.strValueVPosition == positionTop;
    if (_showValue && !isValueAtEnd) {
        intItemY += 1 + valueBand;
        intItemH -= 1 + valueBand;
    } else if (_showPlaceHolders && !isValueAtEnd) {
        intItemY += isShallowBelow ? 0 : placeholderBand();
        intItemH -= 1 + placeholderBand();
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
    intValueW -= intPad2;
    intValueH -= intPad2;
    BarVerticalSeriesTavro::fitValueFont();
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
