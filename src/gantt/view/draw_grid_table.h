#pragma once

#include "gantt/view/chart_content.h"

namespace rillex::gantt {

// The lines behind the bars.
class DrawGridTable : public ChartContent {
private:
    void fillWindow() override;
};

} // namespace rillex::gantt
