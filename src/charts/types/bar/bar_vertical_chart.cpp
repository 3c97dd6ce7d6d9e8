#include "charts/types/bar/bar_vertical_chart.h"

namespace rillex::charts {

// Combined with a second chart, both show through each other.
void BarVerticalSeriesItemTavro::drawChartItem()
{
    BaseColumnSeriesItemTavro::drawChartItem();
    const bool isCombined = _voData && (_voData->hasCombinationChart || _voData->isCombinationChart);
    drawPlainShape(isCombined ? 0.5 : 1);
}

BarVerticalSeriesTavro::BarVerticalSeriesTavro()
{
    percentageItemSize = 0.6;
    maxPercentageItemSize = 0.78;
}

} // namespace rillex::charts
