/*
 * Registers the chart types that show a percentage, each under one type name and without a pack,
 * so declare() falls back on its default for that argument.
 */
#include "charts/view/core/declarations.h"

#include "charts/types/percentage/object_frame_chart.h"
#include "charts/types/percentage/object_sector_chart.h"
#include "charts/types/percentage/percentage_pie_chart.h"

namespace rillex::charts {

void declarePercentageCharts()
{
    using ChartDeclarations::declare;
    declare<PiePercentageChartTavro>(u"piePercentage"_s);
    declare<PiePercentagePatternChartTavro>(u"piePercentagePattern"_s);
    declare<DoughnutPercentageChartTavro>(u"doughnutPercentage"_s);
    declare<RealObjectPercentagePieChartTavro>(u"realObjectPercentagePie"_s);
    declare<RealObjectSinglePieChartTavro>(u"realObjectSinglePie"_s);
    declare<RealSingleObjectChartTavro>(u"realSingleObject"_s);
    // These two share their series base, chart and drawing code, and differ in what look()
    // returns.
    declare<RealObjectPercentage3DPieChartTavro>(u"realObjectPercentage3DPie"_s);
    declare<RealViewPercentage3DPieChartTavro>(u"realViewPercentage3DPie"_s);
}

} // namespace rillex::charts
