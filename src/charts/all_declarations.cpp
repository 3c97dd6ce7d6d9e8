#include "charts/view/core/declarations.h"

namespace rillex::charts {

// Each of these lies in the declarations.cpp of its folder.

void declareCharts()
{
    static bool isDone = false;
    if (std::exchange(isDone, true))
        return;
}

} // namespace rillex::charts
