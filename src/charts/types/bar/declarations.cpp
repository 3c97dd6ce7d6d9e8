#include "charts/view/core/declarations.h"

#include "charts/types/bar/bar_horizontal_chart.h"
#include "charts/types/bar/bar_horizontal_inverse_chart.h"
#include "charts/types/bar/bar_vertical_chart.h"

namespace rillex::charts {

void declareBarCharts()
{
    using ChartDeclarations::declare;
    declare<BarVerticalChartTavro>(u"barVertical"_s);
    declare<BarHorizontalChartTavro>(u"barHorizontal"_s);
    declare<BarHorizontalInverseChartTavro>(u"barHorizontalInverse"_s);
}

} // namespace rillex::charts
