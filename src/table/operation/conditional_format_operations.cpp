/*
 * Adds conditional formats to a table, or deletes them over a range, through its model.
 */
#include "table/operation/conditional_format_operations.h"

#include "grid/features/table_conditional_format_model.h"

namespace rillex::table {

bool ConditionalFormatOperation::change(CellModel& table, ModifiedCells* modified)
{
    // The model gets a copy, so the operation's own node stays out of the table.
    return _format.isElement() && table.conditionalFormats().resolveConditionalFormatNode(_format.copy(), modified);
}

bool DeleteConditionalFormatOperation::change(CellModel& table, ModifiedCells* modified)
{
    table.conditionalFormats().deleteConditionalFormatOfCellRange(_range, modified);
    return true;
}

} // namespace rillex::table
