/*
 * Registers the chart types that are built on clips, each under the key by which it is declared.
 * The templates need the complete types, so a new chart takes both an include and a line in the
 * function below.
 */
#include "charts/view/core/declarations.h"

#include "charts/types/clip/clip_bar_chart.h"
#include "charts/types/clip/fill_scale_chart.h"
#include "charts/types/clip/rising_clip_chart.h"
#include "charts/types/clip/value_frame_chart.h"

namespace rillex::charts {

void declareClipCharts()
{
    using ChartDeclarations::declare;
    declare<BarScaleVerticalChartTavro>(u"barScaleVertical"_s);
    declare<BarScaleHorizontalChartTavro>(u"barScaleHorizontal"_s);
    declare<BarVerticalMaskChartTavro>(u"barVerticalMask"_s);
    declare<BarVerticalFillScaleChartTavro>(u"barVerticalFillScale"_s);
    declare<BarHorizontalFillScaleChartTavro>(u"barHorizontalFillScale"_s);
    // Shares its item class with the vertical fill scale chart; only the series and chart around
    // it differ.
    declare<GaugeLinearComparisonChartTavro>(u"gaugeLinearComparison"_s);
    declare<BarVerticalMovieClipChartTavro>(u"barVerticalMovieClip"_s);
    declare<RealObjectVerticalBarChartTavro>(u"realObjectVerticalBar"_s);
    declare<SilverCoinVerticalChartTavro>(u"silverCoinVertical"_s);
    declare<MultiShapeComparisonChartTavro>(u"multiShapeComparison"_s);
    declare<BarHorizontalMovieClipChartTavro>(u"barHorizontalMovieClip"_s);
}

} // namespace rillex::charts
