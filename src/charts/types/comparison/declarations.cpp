/*
 * Declares the comparison chart types under their names. Each class goes in as a template
 * argument, so its header has to be included here: a new type needs both its header and a call in
 * declareComparisonCharts().
 */
#include "charts/view/core/declarations.h"

#include "charts/types/comparison/clip_comparison_chart.h"
#include "charts/types/comparison/round_comparison_chart.h"
#include "charts/types/comparison/shape_comparison_chart.h"

namespace rillex::charts {

void declareComparisonCharts()
{
    using ChartDeclarations::declare;
    declare<PieMultipleComparisonChartTavro>(u"pieMultipleComparison"_s);
    declare<DoughnutMultipleComparisonChartTavro>(u"doughnutMultipleComparison"_s);
    declare<AppleComparisonChartTavro>(u"appleComparison"_s);
    declare<ObjectComparisonChartTavro>(u"objectComparison"_s);
    declare<ShapesComparisonChartTavro>(u"shapesComparison"_s);
    declare<FillObjectMultipleComparisonChartTavro>(u"fillObjectMultipleComparison"_s);
}

} // namespace rillex::charts
