/*
 * Counts an edit as open on its table; close() empties _table first, so the destructor can't end
 * it twice.
 */
#include "grid/model/table_edit.h"

namespace rillex::grid {

TableEdit::TableEdit(CellModel* table, ModifiedCells* modified) : _table(table), _modified(modified)
{
    if (_table)
        ++_table->_openEdits;
}

void TableEdit::close()
{
    if (const Ref<CellModel> table = std::exchange(_table, {}))
        table->endEdit(_modified);
}

} // namespace rillex::grid
