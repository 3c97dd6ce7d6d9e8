/*
 * Draws a column's plain shape with the item's alpha, after the base class has done its own
 * drawing.
 */
#include "charts/types/bar/bar_vertical_chart.h"

namespace rillex::charts {

void BarVerticalSeriesItemTavro::drawChartItem()
{
    BaseColumnSeriesItemTavro::drawChartItem();
    drawPlainShape(shapeAlpha());
}

BarVerticalSeriesTavro::BarVerticalSeriesTavro()
{
    percentageItemSize = 0.6;
    maxPercentageItemSize = 0.78;
}

} // namespace rillex::charts
