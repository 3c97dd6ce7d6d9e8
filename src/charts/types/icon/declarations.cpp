/*
 * Ties the eight icon chart classes to the names that stand for them.
 */
#include "charts/view/core/declarations.h"

#include "charts/types/icon/icon_bar_chart.h"
#include "charts/types/icon/icon_field_chart.h"
#include "charts/types/icon/icon_grid_chart.h"
#include "charts/types/icon/icon_percentage_bar_chart.h"
#include "charts/types/icon/map_fill_chart.h"

namespace rillex::charts {

void declareIconCharts()
{
    using ChartDeclarations::declare;
    // These two share the template IconBarItem and differ in its axis: columns stack their icons
    // upwards from the base, and bars line them up from the left.
    declare<BarVerticalIconChartTavro>(u"barVerticalIcon"_s);
    declare<BarHorizontalIconChartTavro>(u"barHorizontalIcon"_s);
    declare<BarVerticalIconPercentageChartTavro>(u"barVerticalIconPercentage"_s);
    declare<BarHorizontalIconPercentageChartTavro>(u"barHorizontalIconPercentage"_s);
    declare<IconPercentageChartTavro>(u"iconPercentage"_s);
    declare<SingleIconFillChartTavro>(u"singleIconFill"_s);
    declare<IconFillChartTavro>(u"iconFill"_s);
    declare<MapFillChartTavro>(u"mapFill"_s);
}

} // namespace rillex::charts
