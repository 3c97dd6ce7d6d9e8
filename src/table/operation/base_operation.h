#pragma once

#include "grid/model/cell_model.h"
#include "table/operation/undoable_step.h"

namespace rillex::table {

// One thing that a person does to a table.
//
//     const auto operation = make<TextChangeOperation>(row, column, u"=A1+7"_s);
//     operation->setCellModel(table);
//     operation->setFnStoreOperation({ this, &GridTable::storeOperation });
//     operation->setFnCallback({ this, &GridTable::opTextChangeCompleteHandler });
//     operation->doOperation();
class BaseOperation : public UndoableStep {
public:
    void setCellModel(CellModel* table) { _table = table; }

protected:
    explicit BaseOperation(int row = -1, int column = -1) : UndoableStep(row, column) {}

    virtual bool change(CellModel& table, ModifiedCells* modified) = 0; // false when there is nothing to do

private:
    XmlSnapshot takeSnapshot() override;
    bool apply(ModifiedCells* modified) override;

    Weak<CellModel> _table;
};

} // namespace rillex::table
