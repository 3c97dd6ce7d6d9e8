#pragma once

#include "runtime/display/interactive_object.h"
#include "runtime/paint/drawing.h"
#include "runtime/text/formatted_text.h"
#include "runtime/time/timer.h"

namespace rillex {

class TextField;

// What people do in a text field: caret and selection, typing, undo, and what an input method composes.
class TextEditor {
public:
    explicit TextEditor(TextField& field);

    // The selection lies between the anchor, where it began, and the caret.
    qsizetype anchor() const { return _anchor; }
    qsizetype caret() const { return _caret; }
    qsizetype selectionBegin() const { return std::min(_anchor, _caret); }
    qsizetype selectionEnd() const { return std::max(_anchor, _caret); }
    bool hasSelection() const { return _anchor != _caret; }
    void select(qsizetype anchor, qsizetype caret);
    void selectAll();

    // Types or pastes, within the limits of the field.
    void insert(const QString& text);
    void copy(); // never a password
    void cut();
    void paste();
    void undo();
    void redo();
    struct State {
        QString text;
        qsizetype anchor = 0;
        qsizetype caret = 0;
    };
    const State& beforeEdit() const { return _beforeEdit; } // the latest; also once the program has rewritten the text

    // For input methods. What they compose shows underlined at the caret and joins the text when it is committed; a
    // commit may replace text, counted from the caret.
    void compose(const QString& text, qsizetype caretWithin);
    void commit(const QString& text, qsizetype replaceFrom = 0, qsizetype replaceLength = 0);
    void endComposing(); // keeps what was being composed
    static bool isEcho(const QString& committed); // some input methods hand over a second time what endComposing() has kept
    bool isComposing() const { return !_composed.isEmpty(); }
    QRectF caretBox() const;         // in the field's coordinates
    QString surroundingText() const; // nothing of a password
    Qt::InputMethodHints hints() const;

    // For the field
    void wake(FocusCause cause); // the keyboard talks to the field
    void sleep();
    bool isAwake() const { return _awake; }
    void press(const PointerEvent& event);
    void dragTo(QPointF point);
    void handleKey(const KeyEvent& event);
    void textReplaced(qsizetype formerSize); // by the program
    void showCaret();

    FormattedText withComposition(const FormattedText& content) const;
    qsizetype shownIndex(qsizetype index) const; // with what is being composed
    qsizetype textIndex(qsizetype shownIndex) const;
    const Drawing& highlight() const;
    const Drawing& caretMark() const;

private:
    struct Span {
        qsizetype begin = 0;
        qsizetype end = 0;
    };
    struct Edit {
        qsizetype position = 0;
        FormattedText removed;
        FormattedText inserted;
        Span selection; // before it: anchor and caret
    };
    enum class Unit { Character, Word, Line };

    // Editing
    void replace(qsizetype begin, qsizetype end, const QString& text);
    void remember(const Edit& edit);
    void put(qsizetype begin, qsizetype end, const FormattedText& piece, Span selection);
    QString allowed(const QString& text) const;
    QString acceptable(const QString& text) const;

    // Where the caret can go
    qsizetype previousCharacter() const;
    qsizetype nextCharacter() const;
    qsizetype previousWord() const;
    qsizetype nextWord() const;
    bool runsToTheLeft() const; // the text at the caret
    qsizetype characterBeside(Qt::ArrowType side) const;
    qsizetype characterOnTheLeft() const { return characterBeside(Qt::LeftArrow); }
    qsizetype characterOnTheRight() const { return characterBeside(Qt::RightArrow); }
    qsizetype wordOnTheLeft() const { return runsToTheLeft() ? nextWord() : previousWord(); }
    qsizetype wordOnTheRight() const { return runsToTheLeft() ? previousWord() : nextWord(); }
    qsizetype lineStart() const;
    qsizetype lineEnd() const;
    qsizetype textStart() const { return 0; }
    qsizetype textEnd() const;
    qsizetype caretAt(QPointF point) const; // in the field's coordinates
    Span unitAt(QPointF point) const;

    void deleteTo(qsizetype target);
    void moveTo(qsizetype target, bool extends);
    void moveByLines(int lines, bool extends);

    void bringIntoView();
    void blink();

    TextField& _field;
    qsizetype _anchor;
    qsizetype _caret;
    std::optional<double> _column; // where the caret wants to be while it moves from line to line

    QList<Edit> _edits;
    qsizetype _done = 0; // edits that are not undone
    State _beforeEdit;

    QString _composed;
    qsizetype _caretInComposed = 0;

    Unit _pressedUnit = Unit::Character;
    Span _pressed; // what the press selected

    bool _awake = false;
    bool _caretShown = false;
    Timer _blink;
    mutable Drawing _highlight; // the painter reads them after they are handed out
    mutable Drawing _caretMark;
};

} // namespace rillex
