#pragma once

#include "grid/model/cell_model.h"
#include "runtime/object/callback.h"

namespace rillex::table {

using namespace grid;

// One thing that a person does to a table, and one step to undo. It runs once. A step that changed the table keeps all of
// it from before and after, so undoing hands the old table back instead of working backwards.
//
//     const auto operation = make<TextChangeOperation>(row, column, u"=A1+7"_s);
//     operation->setCellModel(table);
//     operation->setFnStoreOperation({ this, &GridTable::storeOperation });
//     operation->setFnCallback({ this, &GridTable::opTextChangeCompleteHandler });
//     operation->doOperation();
class BaseOperation : public Object {
public:
    void setCellModel(CellModel* table) { _table = table; }
    void setFnChangeSlide(const Callback<const QString&>& show) { _fnChangeSlide = show; } // brings the slide into view
    void setFnStoreOperation(const Callback<BaseOperation&>& store) { _fnStoreOperation = store; } // only a step that changed something
    // In any case the last thing of a run. The row and the column are -1 where the operation has none.
    void setFnCallback(const Callback<ModifiedCells&, int, int>& done) { _fnCallback = done; }
    // Undoing and redoing give it the slide and the grid to put in the place of the slide's own.
    void setFnUndoRedoUpdate(const Callback<const QString&, const Xml&>& update) { _fnUndoRedoUpdate = update; }

    const QString& slideID() const { return _slideID; }
    void setSlideID(const QString& id) { _slideID = id; }
    bool isUndoable() const { return _isUndoable; }
    void setUndoable(bool undoable) { _isUndoable = undoable; }

    Ref<ModifiedCells> doOperation(Ref<ModifiedCells> modified = {});
    void undo() { handBack(_before); }
    void redo() { handBack(_after); }

protected:
    explicit BaseOperation(int row = -1, int column = -1) : _row(row), _column(column) {}

    // False when there is nothing to do: that makes no step, whatever else happened to the table on the way.
    virtual bool change(CellModel& table, ModifiedCells* modified) = 0;

    const int _row;
    const int _column;

private:
    bool run(CellModel& table, ModifiedCells* modified);
    void handBack(const XmlSnapshot& grid);

    Weak<CellModel> _table;
    Callback<const QString&> _fnChangeSlide;
    Callback<BaseOperation&> _fnStoreOperation;
    Callback<ModifiedCells&, int, int> _fnCallback;
    Callback<const QString&, const Xml&> _fnUndoRedoUpdate;
    QString _slideID;
    bool _isUndoable = true;

    XmlSnapshot _before;
    XmlSnapshot _after;
};

} // namespace rillex::table
