#pragma once

#include "grid/model/modified_cells.h"
#include "runtime/object/callback.h"
#include "runtime/xml/xml_snapshot.h"

namespace rillex::table {

using namespace grid;

// One thing that a person does to an element's node, and one step to undo. It runs once. A step that changed the node keeps all
// of it from before and after, so undoing hands the old node back instead of working backwards.
class UndoableStep : public Object {
public:
    using Completion = Callback<ModifiedCells&, int /*row*/, int /*column*/>; // -1 where the step has none
    using SlideHook = Callback<const QString& /*slideId*/>;
    using UndoRedoHook = Callback<const QString& /*slideId*/, const Xml& /*node*/>;

    void setFnChangeSlide(const SlideHook& show) { _fnChangeSlide = show; } // brings the slide into view
    void setFnStoreOperation(const Callback<UndoableStep&>& store) { _fnStoreOperation = store; } // only a step that changed something
    void setFnCallback(const Completion& done) { _fnCallback = done; } // in any case the last thing of a run
    void setFnUndoRedoUpdate(const UndoRedoHook& update) { _fnUndoRedoUpdate = update; } // puts the node in the place of the slide's own

    const QString& slideID() const { return _slideID; }
    void setSlideID(const QString& id) { _slideID = id; }
    const QString& elementKind() const { return _elementKind; } // the name of the slide's node that it changes
    void setElementKind(const QString& kind) { _elementKind = kind; }
    bool isUndoable() const { return _isUndoable; }
    void setUndoable(bool undoable) { _isUndoable = undoable; }

    Ref<ModifiedCells> doOperation(Ref<ModifiedCells> modified = {});
    void undo() { handBack(_before); }
    void redo() { handBack(_after); }

protected:
    explicit UndoableStep(int row = -1, int column = -1) : _row(row), _column(column) {}

    virtual XmlSnapshot takeSnapshot() = 0; // empty without a node
    // False when there is nothing to do: that makes no step, whatever else happened to the node on the way.
    virtual bool apply(ModifiedCells* modified) = 0;

    const int _row;
    const int _column;

private:
    bool run(ModifiedCells* modified);
    void handBack(const XmlSnapshot& node);

    SlideHook _fnChangeSlide;
    Callback<UndoableStep&> _fnStoreOperation;
    Completion _fnCallback;
    UndoRedoHook _fnUndoRedoUpdate;
    QString _slideID;
    QString _elementKind;
    bool _isUndoable = true;
    XmlSnapshot _before;
    XmlSnapshot _after;
};

} // namespace rillex::table
