#include "table/operation/base_operation.h"

#include "grid/model/table_edit.h"

namespace rillex::table {

Ref<ModifiedCells> BaseOperation::doOperation(Ref<ModifiedCells> modified)
{
    const Ref<BaseOperation> alive(this);
    if (!modified)
        modified = make<ModifiedCells>();
    _fnChangeSlide(_slideID);
    const Ref<CellModel> table = _table.lock();
    if (table && table->xmlGrid() && run(*table, modified) && _isUndoable)
        _fnStoreOperation(*this);
    _fnCallback(*modified, _row, _column);
    return modified;
}

// Whether the table is another one now.
bool BaseOperation::run(CellModel& table, ModifiedCells* modified)
{
    _before = table.takeSnapshot();
    TableEdit edit(&table, modified);
    const bool hasWorked = change(table, modified);
    edit.close();
    if (hasWorked)
        _after = table.takeSnapshot();
    return hasWorked && _after != _before;
}

void BaseOperation::handBack(const XmlSnapshot& grid)
{
    const Ref<BaseOperation> alive(this);
    _isUndoable = false;
    if (grid.isEmpty())
        return;
    _fnChangeSlide(_slideID);
    _fnUndoRedoUpdate(_slideID, parseXml(grid.toString()));
}

} // namespace rillex::table
