/*
 * Passes each change of a highlight on to the table's model, under its range, and records no
 * modified cells.
 */
#include "table/operation/highlight_operations.h"

#include "grid/features/table_highlights_model.h"

namespace rillex::table {

bool AddHighlightOperation::change(CellModel& table, ModifiedCells*)
{
    // False where the model gives no node for the range.
    return bool(table.highlights().resolveHighlightNode(_range));
}

bool DeleteHighlightOperation::change(CellModel& table, ModifiedCells*)
{
    table.highlights().deleteHighlightNode(_range);
    return true;
}

bool HighlightPropertyChangeOperation::change(CellModel& table, ModifiedCells*)
{
    table.highlights().setHighlightProperty(_range, _property, _value);
    return true;
}

} // namespace rillex::table
