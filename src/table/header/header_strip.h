#pragma once

#include "runtime/display/shape.h"
#include "table/header/header_cell.h"

namespace rillex::table {

// The header cells along the left of a grid, or along its top. It changes nothing: its owner hears what its cells send.
class HeaderStrip : public custom::CustomSprite {
public:
    HeaderStrip(CellModel& table, Line line, const HeaderSetup& setup);

    void layOut(const QRectF& box, const QList<int>& sizes, int border); // a cell for each size; the last one ends with the box
    void setSelectedIndex(int index); // -1 for none
    HeaderCell* getCellInstance(int index) const { return _cells.value(index); }

private:
    void setTotalCells(int count);
    QRectF span(double start, double length) const; // along the strip, at its whole breadth
    void drawLines(int border);

    const Ref<CellModel> _table;
    const Line _line;
    const HeaderSetup _setup;
    const Ref<Shape> _lines;
    QList<Ref<HeaderCell>> _cells;
};

} // namespace rillex::table
