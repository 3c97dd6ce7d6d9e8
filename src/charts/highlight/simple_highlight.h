#pragma once

#include "charts/highlight/base_highlight.h"

namespace rillex::charts {

// For charts of icons and objects: all other rows fade.
class SimpleHighlight : public BaseHighlight {
protected:
    void show() override;
    void hide() override;
    void showStatic() override;

private:
    QList<int> rowsUpTo(int step) const;
};

} // namespace rillex::charts
