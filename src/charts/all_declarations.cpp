#include "charts/view/core/declarations.h"

namespace rillex::charts {

// Each of these lies in the declarations.cpp of its folder.
void declareChartParts();
void declareHighlights();
void declareBarCharts();

void declareCharts()
{
    static bool isDone = false;
    if (std::exchange(isDone, true))
        return;
    declareChartParts();
    declareHighlights();
    declareBarCharts();
}

} // namespace rillex::charts
