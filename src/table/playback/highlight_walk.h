#pragma once

#include "grid/features/vo_highlight_cell.h"
#include "runtime/display/shape.h"
#include "table/playback/step_walk.h"

namespace rillex::table {

class GridTable;

// The walk through a table's highlights: all but the range is veiled, and the cells zoom in on it.
class HighlightWalk : public StepWalk {
public:
    static constexpr double numAnimationScale = 1.5;

    explicit HighlightWalk(GridTable& grid);

    void leave(); // stops, and takes away all that walking has brought

protected:
    int prepare() override;
    Ref<CalloutBox> createCallout() override;
    void showStep(int index, const Callback<>& shown) override;
    void leaveStep(const Callback<>& left) override;
    void stopMoving() override;
    void comeToRest() override;

private:
    QRectF boxOf(const grid::VOHighlightCell& highlight) const; // in the grid
    void veilAllBut(const QRectF& range);
    void pointAt(const QRectF& range);

    GridTable& _grid; // its owner
    const Ref<Shape> _veil = make<Shape>();
    XmlList _highlights;
};

} // namespace rillex::table
