#pragma once

#include "charts/animation/animation_stage.h"

namespace rillex::charts {

class VOChartData;

enum class GridEntrance {
    Full, // "axisLine", "gridLine" and "gridValue" each drive their group, and "grid" those that have no node of their own
    Line, // of the line family: "grid" alone, and no item waits for it
};

// Puts the axis lines, grid lines and grid values of a chart into their start state, and answers what brings each of them back.
std::vector<AnimationStage> prepareGridEntrance(const VOChartData& data, GridEntrance kind);

} // namespace rillex::charts
