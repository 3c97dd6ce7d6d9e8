#pragma once

#include "charts/highlight/point_highlight.h"

namespace rillex::charts {

// For lines and areas: a step for each highlighted row's point.
class LineHighlight : public PointHighlight {
protected:
    void show() override;
    void hide() override;
    void showStatic() override;
};

} // namespace rillex::charts
