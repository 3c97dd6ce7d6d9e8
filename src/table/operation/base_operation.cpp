/*
 * Runs a change on a table only while the table and its XML grid still exist.
 */
#include "table/operation/base_operation.h"

#include "grid/model/table_edit.h"

namespace rillex::table {

XmlSnapshot BaseOperation::takeSnapshot()
{
    return _table && _table->xmlGrid() ? _table->takeSnapshot() : XmlSnapshot();
}

bool BaseOperation::apply(ModifiedCells* modified)
{
    const Ref<CellModel> table = _table.lock();
    if (!table || !table->xmlGrid())
        return false;
    // Declared after table, so it ends before that reference is released.
    const TableEdit edit(table, modified);
    return change(*table, modified);
}

} // namespace rillex::table
