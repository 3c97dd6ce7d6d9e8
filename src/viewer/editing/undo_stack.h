#pragma once

#include <QList>

#include <functional>

namespace rillex::viewer {

// The edits of a document, all kinds in one row, and the place in it that has been saved.
class UndoStack {
public:
    struct Step {
        std::function<void()> undo;
        std::function<void()> redo;
    };

    void add(const Step& done); // what had been undone can't be redone any more; nothing is added while a step runs
    bool undo(); // false when there is nothing to
    bool redo();

    bool isSaved() const { return _saved == _done; }
    void markSaved() { _saved = _done; }

private:
    void run(const std::function<void()>& step);

    QList<Step> _steps;
    qsizetype _done = 0;
    qsizetype _saved = 0; // -1 once no way leads there
    bool _isRunning = false;
};

} // namespace rillex::viewer
