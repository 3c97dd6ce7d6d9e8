/*
 * Holds the values of a chart whose rows form one series, gives each item its share of data, and
 * works out the room for texts beside the shapes. updateData() must run first, as the other
 * methods read the values it stores.
 */
#include "charts/view/series/base_single_series.h"

#include "charts/view/core/base_chart_container.h"

#include <numeric>

namespace rillex::charts {

void BaseSingleSeries::updateData()
{
    BaseSeries::updateData();
    _dataValues = firstValues();
    // The start value is 0, so a series without values has a total of 0.
    _numTotalSeriesValue = std::reduce(_dataValues.cbegin(), _dataValues.cend());
}

void BaseSingleSeries::showPartsOfWhole()
{
    // Converts in place, so a second call would convert the results again. _numTotalSeriesValue
    // stays the sum of the values before conversion.
    for (double& value : _dataValues)
        value = _voData->partOfWhole(value);
}

ItemData BaseSingleSeries::itemDataAt(int position) const
{
    return { .indexSeries = position,
        .value = _dataValues.value(position),
        .color = ChartsUtil::cyclic(_seriesColors, position, 0xffffffu),
        .iconPath = iconPathOf(position) };
}

void BaseSingleSeries::resize()
{
    BaseSeries::resize();
    if (_voData && _voData->voStyles)
        rectLabelDimensions = _voData->voStyles->rectChartViewArea();
    rectViewDimensions = { 0, 0, unscaledWidth, unscaledHeight };
    drawBG();
}

// Above and below, a chart is as far from its box as from a legend. On the side without one, it has the room to the edge.
QRectF BaseSingleSeries::roomForTags() const
{
    const auto* box = ancestor<BaseChartContainer>();
    if (!box)
        return { 0, 0, width(), height() };
    const QPointF corner = mapTo(box, {});
    // The smaller gap counts for both sides. A series of 400 by 200 at (60, 50) in a box 320 high
    // has 50 above and 70 below, so the margin is 50. With the left side free the result is { -60,
    // -50, 460, 300 }.
    const double margin = std::max(0.0, std::min(corner.y(), box->height() - corner.y() - height()));
    const bool isFreeOnLeft = layout().legendPosition == ChartConstants::positionRight && _voData->comparisonChart.isEmpty();
    const double left = isFreeOnLeft ? std::max(0.0, corner.x()) : 0;
    return { -left, -margin, left + width(), height() + 2 * margin };
}

} // namespace rillex::charts
