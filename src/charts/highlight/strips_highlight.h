#pragma once

#include "charts/highlight/base_highlight.h"

namespace rillex::charts {

// For all types that have no mode of their own: the row turns pale and gets stripes.
class StripsHighlight : public BaseHighlight {
protected:
    void show() override;
    void hide() override;
};

} // namespace rillex::charts
