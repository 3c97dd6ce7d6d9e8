/*
 * Ties six names to the line and area chart classes, so that a chart is declared under a name such
 * as "areaNegative" with its class as the template argument.
 */
#include "charts/view/core/declarations.h"

#include "charts/types/line/area_chart.h"
#include "charts/types/line/curve_line_chart.h"
#include "charts/types/line/line_chart.h"
#include "charts/types/line/line_negative_chart.h"

namespace rillex::charts {

void declareLineCharts()
{
    using ChartDeclarations::declare;
    declare<LineChartTavro>(u"line"_s);
    declare<DashLineChartTavro>(u"dashLine"_s);
    declare<CurveLineChartTavro>(u"curveLine"_s);
    declare<AreaChartTavro>(u"area"_s);
    declare<LineNegativeChartTavro>(u"lineNegative"_s);
    declare<AreaNegativeChartTavro>(u"areaNegative"_s);
}

} // namespace rillex::charts
