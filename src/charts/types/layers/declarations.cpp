/*
 * Pairs the funnel, pyramid and stacked Venn chart classes with the type names they are declared
 * under.
 */
#include "charts/view/core/declarations.h"

#include "charts/types/layers/funnel_chart.h"
#include "charts/types/layers/stacked_venn_chart.h"

namespace rillex::charts {

void declareLayerCharts()
{
    using ChartDeclarations::declare;
    declare<FunnelChartTavro>(u"funnel"_s);
    declare<PyramidChartTavro>(u"pyramid"_s);
    declare<StackedVennChartTavro>(u"stackedVenn"_s);
}

} // namespace rillex::charts
