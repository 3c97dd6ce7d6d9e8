/*
 * Recomputes the chart sizes that follow the application's scale and writes them into the shared
 * variables.
 */
#include "charts/model/chart_constants.h"

#include "runtime/object/numbers.h"

namespace rillex::charts::ChartConstants {

void updateScaleFactor(double factor)
{
    // The bases are multiplied, not the current sizes, so calls do not add up: after 1.5 and then
    // 2, intButtonSize is 80, not 120.
    static const std::pair<int*, int> bases[] {
        { &int1, 1 },
        { &int2, 2 },
        { &int4, 4 },
        { &int5, 5 },
        { &int8, 8 },
        { &int10, 10 },
        { &intButtonSize, 40 },
        { &fontSizeButton, 14 },
        { &intMaxLegendItemH, 30 },
        { &fontSizeChartDefault, 12 },
        { &intLineChartThickness, 3 },
        { &intSingleSeriesPadding, 5 },
        { &intMaxSeriesItemSize, 150 },
        { &intDefaultItemValueLabelW, 50 },
        { &intDefaultItemValueLabelH, 20 },
        { &intDefaultValueLabelTextPad, 4 },
        { &intDefaultPlaceHolderSize, 25 },
    };
    for (const auto& [size, base] : bases)
        *size = toInteger(base * factor);
}

} // namespace rillex::charts::ChartConstants
