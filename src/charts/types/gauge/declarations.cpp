/*
 * Ties the four gauge chart classes to the names that stand for them: a divided half ring, two
 * needle dials and a vessel with a level.
 */
#include "charts/view/core/declarations.h"

#include "charts/types/gauge/dial_chart.h"
#include "charts/types/gauge/gauge_chart.h"
#include "charts/types/gauge/linear_gauge_chart.h"

namespace rillex::charts {

void declareGaugeCharts()
{
    using ChartDeclarations::declare;
    declare<GaugeChartTavro>(u"gauge"_s);
    declare<GaugeRadialChartTavro>(u"gaugeRadial"_s);
    declare<GaugeComparisonChartTavro>(u"gaugeComparison"_s);
    declare<GaugeLinearChartTavro>(u"gaugeLinear"_s);
}

} // namespace rillex::charts
