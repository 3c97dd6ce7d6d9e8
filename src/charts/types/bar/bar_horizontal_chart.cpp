/*
 * Gives plain bars a size of 0.66 that may reach 0.94.
 */
#include "charts/types/bar/bar_horizontal_chart.h"

namespace rillex::charts {

BarHorizontalSeriesTavro::BarHorizontalSeriesTavro()
{
    percentageItemSize = 0.66;
    maxPercentageItemSize = 0.94;
}

} // namespace rillex::charts
