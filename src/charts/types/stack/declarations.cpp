/*
 * Declares the stacked and waterfall chart classes under their type names. The declarations don't
 * build on each other, so their order carries no meaning here.
 */
#include "charts/view/core/declarations.h"

#include "charts/types/stack/bar_waterfall_chart.h"
#include "charts/types/stack/stacked_bar_horizontal_chart.h"
#include "charts/types/stack/stacked_bar_vertical_chart.h"
#include "charts/types/stack/waterfall_chart.h"

namespace rillex::charts {

void declareStackCharts()
{
    using ChartDeclarations::declare;
    declare<StackedBarVerticalChartTavro>(u"stackedBarVertical"_s);
    declare<StackedBarHorizontalChartTavro>(u"stackedBarHorizontal"_s);
    // The percentage charts use the same series classes as the two above and differ only in
    // StackScale::OfRow, which scales by each row's own total.
    declare<StackedPercentageBarVerticalChartTavro>(u"stackedPercentageBarVertical"_s);
    declare<StackedPercentageBarHorizontalChartTavro>(u"stackedPercentageBarHorizontal"_s);
    declare<WaterfallChartTavro>(u"waterfall"_s);
    declare<BarWaterfallChartTavro>(u"barWaterfall"_s);
}

} // namespace rillex::charts
