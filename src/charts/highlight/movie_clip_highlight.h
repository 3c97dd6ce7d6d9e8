#pragma once

#include "charts/highlight/base_highlight.h"

namespace rillex::charts {

// For artwork that is filled up to its value: the parts that have the row's colour take the highlight's.
class MovieClipHighlight : public BaseHighlight {
protected:
    void show() override;
    void hide() override;
    void showStatic() override;

private:
    void emphasiseRow(int row, Emphasis texts, Emphasis clips, double seconds);
};

} // namespace rillex::charts
