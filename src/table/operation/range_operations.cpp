/*
 * Runs one cell change over a range, and says whether it changed at least one cell.
 */
#include "table/operation/range_operations.h"

namespace rillex::table {

bool RangeOperation::change(CellModel& table, ModifiedCells* modified)
{
    bool isChanged = false;
    // The change stands before the "||", or the first success would keep it from the remaining
    // cells.
    for (const Xml& cell : table.cellsInRange(_range))
        isChanged = _change(table, cell, modified) || isChanged;
    return isChanged;
}

} // namespace rillex::table
