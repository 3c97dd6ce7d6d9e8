/*
 * Registers the chart types of the two animation packs, each under a type name and the name of its
 * pack. Five type names occur in both packs, so the pack has to go with the name to tell their
 * classes apart.
 */
#include "charts/view/core/declarations.h"

#include "charts/types/packs/pack_a.h"
#include "charts/types/packs/pack_b.h"

namespace rillex::charts {

void declarePackCharts()
{
    using ChartDeclarations::declare;
    const QString a = u"animationAPack"_s, b = u"animationBPack"_s;
    declare<animationAPack::PieChartTavro>(u"pie"_s, a);
    declare<animationAPack::HalfPieChartTavro>(u"halfPie"_s, a);
    declare<animationAPack::DoughnutChartTavro>(u"doughnut"_s, a);
    declare<animationAPack::FunnelChartTavro>(u"funnel"_s, a);
    declare<animationAPack::PyramidChartTavro>(u"pyramid"_s, a);
    declare<animationAPack::StackedVennChartTavro>(u"stackedVenn"_s, a);
    // The classes have the same names as above and differ by namespace, so a line with the wrong
    // pack string would still compile and register the other entrance.
    declare<animationBPack::PieChartTavro>(u"pie"_s, b);
    declare<animationBPack::HalfPieChartTavro>(u"halfPie"_s, b);
    declare<animationBPack::DoughnutChartTavro>(u"doughnut"_s, b);
    declare<animationBPack::FunnelChartTavro>(u"funnel"_s, b);
    declare<animationBPack::PyramidChartTavro>(u"pyramid"_s, b);
    declare<animationBPack::RealObjectPieChartTavro>(u"realObjectPie"_s, b);
    declare<animationBPack::RealObjectOverlayPieChartTavro>(u"realObjectOverlayPie"_s, b);
}

} // namespace rillex::charts
