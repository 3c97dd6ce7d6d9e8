#include "charts/view/series/base_single_series.h"

#include <numeric>

namespace rillex::charts {

void BaseSingleSeries::updateData()
{
    BaseSeries::updateData();
    _dataValues = firstValues();
    _numTotalSeriesValue = std::reduce(_dataValues.cbegin(), _dataValues.cend());
}

void BaseSingleSeries::showPartsOfWhole()
{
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

} // namespace rillex::charts
