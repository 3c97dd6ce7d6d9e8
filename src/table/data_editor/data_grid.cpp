/*
 * Fixes the look of the data editors' grid on construction: line colour, header room and one
 * scaled height for its rows.
 */
#include "table/data_editor/data_grid.h"

namespace rillex::table {

DataGrid::DataGrid(CellModel& table) : BaseGridTableEditor(table, { .hasBG = false, .selectable = false }, { .hasBG = false })
{
    _lineLooks = { 0xEDF2F5, 1 };
    _headerRoom = QSize(GridConstants::intRowHeaderWidth, GridConstants::intColumnHeaderHeight);
    _structureUndoable = Undoable::No;
    setFixedRowSize(scaled(rowHeight));
}

} // namespace rillex::table
