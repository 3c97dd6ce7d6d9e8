/*
 * Moves a bar's position as its length grows, so that 60 of a width of 200 puts it at 140, then
 * redraws it.
 */
#include "charts/types/bar/bar_horizontal_inverse_chart.h"

namespace rillex::charts {

void BarHorizontalInverseSeriesItemTavro::setNumAnimationPosition(double length)
{
    _numAnimationPosition = length;
    intSeriesItemPosition = toInteger(width() - length);
    drawChartItem();
}

BarHorizontalInverseSeriesTavro::BarHorizontalInverseSeriesTavro()
{
    percentageItemSize = 0.66;
    maxPercentageItemSize = 0.94;
}

} // namespace rillex::charts
