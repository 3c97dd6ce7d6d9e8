#pragma once

#include "charts/highlight/base_highlight.h"

namespace rillex::charts {

// For pies over an object: the slice is pulled out, and keeps its colours.
class PieHighlight : public BaseHighlight {
protected:
    void show() override;
    void hide() override;
    void showStatic() override;

private:
    void emphasiseSlice(int row, Emphasis texts, Emphasis place, double seconds);
};

} // namespace rillex::charts
