/*
 * Registers the column, bar and circle charts, each under the name by which it is declared. The
 * names are plain strings, so the compiler notices neither a misspelt one nor a chart that was
 * left out.
 */
#include "charts/view/core/declarations.h"

#include "charts/types/bar/bar_3d_chart.h"
#include "charts/types/bar/bar_horizontal_chart.h"
#include "charts/types/bar/bar_horizontal_inverse_chart.h"
#include "charts/types/bar/bar_vertical_chart.h"
#include "charts/types/bar/bar_vertical_negative_chart.h"
#include "charts/types/bar/bubble_chart.h"
#include "charts/types/bar/filler_chart.h"
#include "charts/types/bar/slider_horizontal_chart.h"
#include "charts/types/bar/slider_vertical_chart.h"

namespace rillex::charts {

// Every declaration needs the complete chart type, hence the headers above. The strings act as
// keys: changing one changes the name the chart is declared under, even if its class stays the
// same.
void declareBarCharts()
{
    using ChartDeclarations::declare;
    declare<BarVerticalChartTavro>(u"barVertical"_s);
    declare<BarHorizontalChartTavro>(u"barHorizontal"_s);
    declare<BarHorizontalInverseChartTavro>(u"barHorizontalInverse"_s);
    declare<BarVerticalNegativeChartTavro>(u"barVerticalNegative"_s);
    declare<Bar3DVerticalChartTavro>(u"bar3DVertical"_s);
    declare<Bar3DHorizontalChartTavro>(u"bar3DHorizontal"_s);
    declare<FillerVerticalChartTavro>(u"fillerVertical"_s);
    declare<FillerHorizontalChartTavro>(u"fillerHorizontal"_s);
    declare<SliderVerticalChartTavro>(u"sliderVertical"_s);
    declare<SliderHorizontalChartTavro>(u"sliderHorizontal"_s);
    declare<BubbleChartTavro>(u"bubble"_s);
    declare<ScatterChartTavro>(u"scatter"_s);
}

} // namespace rillex::charts
