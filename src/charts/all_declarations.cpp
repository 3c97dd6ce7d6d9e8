/*
 * Calls the declaring functions of the chart folders one after another on the first call of
 * declareCharts(), and does nothing on later calls.
 */
#include "charts/view/core/declarations.h"

namespace rillex::charts {

// Each of these lies in the declarations.cpp of its folder.
void declareChartParts();
void declareIconCharts();
void declarePictureCharts();
void declareClipCharts();
void declareComparisonCharts();
void declareHighlights();
void declarePieCharts();
void declarePercentageCharts();
void declareGaugeCharts();
void declareLayerCharts();
void declarePackCharts();
void declareBarCharts();
void declareStackCharts();
void declareLineCharts();

void declareCharts()
{
    static bool isDone = false;
    // The flag is set before the work starts, so a call from inside one of the functions below
    // would return at once instead of starting over.
    if (std::exchange(isDone, true))
        return;
    declareChartParts();
    declareIconCharts();
    declarePictureCharts();
    declareClipCharts();
    declareComparisonCharts();
    declareHighlights();
    declarePieCharts();
    declarePercentageCharts();
    declareGaugeCharts();
    declareLayerCharts();
    declarePackCharts();
    declareBarCharts();
    declareStackCharts();
    declareLineCharts();
}

} // namespace rillex::charts
