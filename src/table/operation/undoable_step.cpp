/*
 * Runs a change between two snapshots of the node, stores an undoable step if they differ, and
 * hands one of them back to undo or redo it.
 */
#include "table/operation/undoable_step.h"

namespace rillex::table {

Ref<ModifiedCells> UndoableStep::doOperation(Ref<ModifiedCells> modified)
{
    const Ref<UndoableStep> alive(this);
    if (!modified)
        modified = make<ModifiedCells>();
    _fnChangeSlide(_slideID);
    if (run(modified) && _isUndoable)
        _fnStoreOperation(*this);
    _fnCallback(*modified, _row, _column);
    return modified;
}

// Whether the node is another one now.
bool UndoableStep::run(ModifiedCells* modified)
{
    _before = takeSnapshot();
    if (!apply(modified))
        return false;
    _after = takeSnapshot();
    return !_after.isEmpty() && _after != _before;
}

void UndoableStep::handBack(const XmlSnapshot& node)
{
    // The snapshot passed in is a member, so it lasts only as long as the step, which a hook may
    // let go of.
    const Ref<UndoableStep> alive(this);
    _isUndoable = false;
    if (node.isEmpty())
        return;
    _fnChangeSlide(_slideID);
    _fnUndoRedoUpdate(_slideID, parseXml(node.toString()));
}

} // namespace rillex::table
