#pragma once

#include "grid/model/cell_model.h"

namespace rillex::grid {

// A change of a table, of whatever size. While edits are open the model only notes what is written; when the last one
// closes, the formulas that read it are evaluated, each once and after what it reads, and then the conditional formats
// over all of it, each once.
class TableEdit {
public:
    TableEdit(CellModel* table, ModifiedCells* modified);
    ~TableEdit() { close(); }
    TableEdit(const TableEdit&) = delete;
    TableEdit& operator=(const TableEdit&) = delete;

    void close();

private:
    Ref<CellModel> _table;
    Ref<ModifiedCells> _modified;
};

} // namespace rillex::grid
