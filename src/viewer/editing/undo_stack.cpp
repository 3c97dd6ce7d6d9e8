/*
 * Keeps the edits in one list, in which _done separates those that undo() takes back from those
 * that redo() repeats.
 */
#include "viewer/editing/undo_stack.h"

#include "runtime/object/attempt.h"

namespace rillex::viewer {

void UndoStack::add(const Step& done)
{
    if (_isRunning)
        return;
    if (_saved > _done)
        _saved = -1;
    // With three steps of which two are undone, this keeps one and makes _done 2.
    _steps.resize(_done++);
    _steps.append(done);
}

bool UndoStack::undo()
{
    if (_done == 0)
        return false;
    run(_steps[--_done].undo);
    return true;
}

bool UndoStack::redo()
{
    if (_done == _steps.size())
        return false;
    run(_steps[_done++].redo);
    return true;
}

void UndoStack::run(const std::function<void()>& step)
{
    _isRunning = true;
    attempt(u"undo or redo"_s, step);
    _isRunning = false;
}

} // namespace rillex::viewer
