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
        size_t outcome; // tells what it led to
    };

    // What had been undone can't be redone any more, unless it has just been done again. Nothing is added while a step runs.
    void add(const Step& done);
    bool undo(); // false when there is nothing to
    bool redo();

    // Somebody still types what the last step holds: it is undone, and comes again when the typing ends.
    void reopenLast();
    void typingEnded() { _isLastOpen = false; }

    qsizetype done() const { return _done; }
    bool isSaved() const { return _saved == _done + (_isLastOpen ? 1 : 0); }
    void markSaved() { _saved = _done; }

private:
    void run(const std::function<void()>& step);

    QList<Step> _steps;
    qsizetype _done = 0;
    qsizetype _saved = 0; // -1 once no way leads there
    bool _isRunning = false;
    bool _isLastOpen = false;
};

} // namespace rillex::viewer
