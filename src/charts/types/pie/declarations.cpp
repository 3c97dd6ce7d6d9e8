/*
 * Declares eight chart types, from pies and doughnuts to swatches, each under its own name. The
 * class is a template argument, so a further type needs its header included above as well as a
 * line in the function.
 */
#include "charts/view/core/declarations.h"

#include "charts/types/pie/doughnut_chart.h"
#include "charts/types/pie/half_pie_chart.h"
#include "charts/types/pie/object_pie_chart.h"
#include "charts/types/pie/pie_chart.h"
#include "charts/types/pie/swatch_chart.h"

namespace rillex::charts {

void declarePieCharts()
{
    using ChartDeclarations::declare;
    declare<PieChartTavro>(u"pie"_s);
    declare<PieComparisonChartTavro>(u"pieComparison"_s);
    declare<HalfPieChartTavro>(u"halfPie"_s);
    declare<DoughnutChartTavro>(u"doughnut"_s);
    declare<RealObjectPieChartTavro>(u"realObjectPie"_s);
    declare<RealObjectOverlayPieChartTavro>(u"realObjectOverlayPie"_s);
    declare<SwatchChartTavro>(u"swatch"_s);
    declare<SemiSwatchChartTavro>(u"semiSwatch"_s);
}

} // namespace rillex::charts
