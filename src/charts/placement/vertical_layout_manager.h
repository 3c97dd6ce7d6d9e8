#pragma once

#include "charts/placement/rect_layout_manager.h"

namespace rillex::charts {

// For columns, points of lines and pictures: "bottom" is the base and "top" the value. Elements keep the sizes that the item gave them.
class VerticalLayoutManager : public RectLayoutManager {
protected:
    void placeElements() override;
    double xAlongRun(int distance, int) const override { return distance; }

private:
    void placeBeside(Row row, Run& run) const;
    void placeInCenter(Row row) const;
    void placeInsetAlong(Column column, int& reservedRoom, double& upperEdge) const;
    void placeAbove(Column column, double& upperEdge) const;
    void placeBelow(Column column) const;
    void placeInMiddle(Column column) const;
};

} // namespace rillex::charts
