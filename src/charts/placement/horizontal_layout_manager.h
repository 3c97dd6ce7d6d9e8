#pragma once

#include "charts/placement/rect_layout_manager.h"

namespace rillex::charts {

// For bars. "left" is the bar's base and "right" its tip, also where the frame is inverse and the bar grows to the left. The boxes
// of the texts are fitted to them first.
class HorizontalLayoutManager : public RectLayoutManager {
protected:
    void prepareElements() override;
    void placeElements() override;
    double xAlongRun(int distance, int width) const override;

private:
    void placeBeyondTip(Row row, Run& run) const;
    void placeBeforeBase(Row row) const;
    void placeInCenter(Row row) const;
    void placeInsetAcross(Column column, double& upperEdge) const;
    void placeAbove(Column column, double& upperEdge) const;
    void placeBelow(Column column) const;
    void placeInMiddle(Column column) const;
    void placeAcross(const Slot& slot, double y, Ground ground, const QString& align) const;
};

} // namespace rillex::charts
