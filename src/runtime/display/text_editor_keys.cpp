// Where the caret goes, by the pointer and by keys.

#include "runtime/display/pointer_input.h"
#include "runtime/display/stage.h"
#include "runtime/display/text_editor.h"
#include "runtime/display/text_field.h"

#include <QTextBoundaryFinder>

namespace rillex {

// --- Places in the text

static qsizetype boundary(QTextBoundaryFinder::BoundaryType type, const QString& text, qsizetype index, qsizetype (QTextBoundaryFinder::*step)())
{
    // The finder starts at index and takes the one step it is given, so the same code serves
    // characters and words in both directions.
    QTextBoundaryFinder finder(type, text);
    finder.setPosition(index);
    const qsizetype found = (finder.*step)();
    // The finder answers -1 when no boundary lies that way, as at either end of the text. The
    // index then stays as it was, and callers get a valid place without checking.
    return found < 0 ? index : found;
}

// Steps by grapheme, not by QChar, so a surrogate pair or a letter with combining marks is passed
// as one. With "e" and a combining accent, the caret goes from 2 to 0 and never stands between
// them.
qsizetype TextEditor::previousCharacter() const
{
    return boundary(QTextBoundaryFinder::Grapheme, _field.text(), _caret, &QTextBoundaryFinder::toPreviousBoundary);
}

qsizetype TextEditor::nextCharacter() const
{
    return boundary(QTextBoundaryFinder::Grapheme, _field.text(), _caret, &QTextBoundaryFinder::toNextBoundary);
}

// Words begin where white space ends. The words of a password are nobody's business.
qsizetype TextEditor::previousWord() const
{
    const QString& text = _field.text();
    // A password starts at 0, so neither loop runs and Ctrl+Backspace reaches back to the start of
    // the text. Elsewhere white space is skipped first, then the word: in "one two  " the caret
    // goes from 9 over the spaces to 7 and over the word to 4.
    qsizetype index = _field.isPassword() ? 0 : _caret;
    while (index > 0 && text.at(index - 1).isSpace())
        --index;
    while (index > 0 && !text.at(index - 1).isSpace())
        --index;
    return index;
}

qsizetype TextEditor::nextWord() const
{
    const QString& text = _field.text();
    // The mirror of previousWord(), but the word comes first and the white space after it: in "one
    // two" the caret goes from 1 to 3 and then to 4, where the next word begins. A password goes
    // straight to its end.
    qsizetype index = _field.isPassword() ? text.size() : _caret;
    while (index < text.size() && !text.at(index).isSpace())
        ++index;
    while (index < text.size() && text.at(index).isSpace())
        ++index;
    return index;
}

bool TextEditor::runsToTheLeft() const
{
    const TextLayout& layout = _field.layout();
    return layout.lines().at(layout.lineOf(_caret)).rightToLeft;
}

// What the eye sees counts, also where Arabic stands in English text.
qsizetype TextEditor::characterBeside(Qt::ArrowType side) const
{
    const TextLayout& layout = _field.layout();
    const TextLine& line = layout.lines().at(layout.lineOf(_caret));
    // Right is forward in a left-to-right line and backward in a right-to-left one; Left is the
    // opposite.
    const bool isForward = (side == Qt::RightArrow) != line.rightToLeft;
    if (!line.hasRightToLeft)
        return isForward ? nextCharacter() : previousCharacter();
    // The layout has no answer where the caret would leave the line. Forward it then goes to the
    // line's end, where the next line begins; backward to one place before the line's begin, but
    // not below 0 on the first line.
    const qsizetype beyond = isForward ? line.end : std::max<qsizetype>(0, line.begin - 1);
    return layout.caretBeside(_caret, side).value_or(beyond);
}

qsizetype TextEditor::lineStart() const
{
    const TextLayout& layout = _field.layout();
    return layout.lines().at(layout.lineOf(_caret)).begin;
}

qsizetype TextEditor::lineEnd() const
{
    const TextLayout& layout = _field.layout();
    const int line = layout.lineOf(_caret);
    const qsizetype end = layout.lines().at(line).end;
    // In "ab\ncd" the first line ends at 3, which already belongs to the second line, so End goes
    // to 2. The last line has no break behind it and keeps its end, 5.
    return line + 1 < layout.lines().size() ? end - 1 : end; // before the break
}

qsizetype TextEditor::textEnd() const
{
    return _field.text().size();
}

qsizetype TextEditor::caretAt(QPointF point) const
{
    // With no text the layout may hold the prompt, and a place in the prompt is no place in the
    // text.
    if (_field.text().isEmpty())
        return 0;
    const TextLayout& layout = _field.layout();
    const QPointF inside = point - _field.textOrigin();
    const int line = layout.lineAt(inside.y());
    const qsizetype index = layout.caretAt(inside);
    const qsizetype end = layout.lines().at(line).end;
    const bool isBelow = index == end && line + 1 < layout.lines().size(); // behind the break the next line begins
    // The layout counts what is being composed as well, so the index has to be turned back into
    // one of the field's own text.
    return textIndex(isBelow ? end - 1 : index);
}

// The character's place, the word or the whole line there, as the press has chosen.
TextEditor::Span TextEditor::unitAt(QPointF point) const
{
    const QString& text = _field.text();
    const qsizetype caret = caretAt(point);
    if (_pressedUnit == Unit::Character)
        return { caret, caret };
    // A password is taken whole, so that a double press does not show where its words lie. An
    // empty text has to leave here too, because the last index below would be -1.
    if (_field.isPassword() || text.isEmpty())
        return { 0, text.size() };
    if (_pressedUnit == Unit::Line) {
        const qsizetype end = text.indexOf(u'\n', caret);
        // The break belongs to its line: in "ab\ncd\nef" a caret at 4 gives 3 to 6. At caret 0 the
        // search backward must not run, since Qt takes a start of -1 as the last character.
        return { caret > 0 ? text.lastIndexOf(u'\n', caret - 1) + 1 : 0, end < 0 ? text.size() : end + 1 };
    }
    const qsizetype under = _field.characterAt(point);
    const qsizetype index = std::min(under >= 0 ? under : caret, text.size() - 1);
    // The end is found first and the beginning by stepping back from it. Stepping back from the
    // index would give the word before when the index stands at a word's beginning: in "one two",
    // index 4 leads to 7 and then back to 4.
    const qsizetype end = boundary(QTextBoundaryFinder::Word, text, index, &QTextBoundaryFinder::toNextBoundary);
    return { boundary(QTextBoundaryFinder::Word, text, end, &QTextBoundaryFinder::toPreviousBoundary), end };
}

// --- The pointer

void TextEditor::press(const PointerEvent& event)
{
    // Holds a reference to the field until the press is done, since the steps below go on using
    // it.
    const Ref<TextField> alive = &_field;
    // Comes before the point is looked up: what was being composed joins the text, and places
    // found earlier would no longer fit.
    endComposing();
    // A field that is on no stage counts a single press. Three presses or more choose the line.
    const int presses = _field.stage() ? _field.stage()->pointer().pressCount() : 1;
    _pressedUnit = presses == 1 ? Unit::Character : presses == 2 ? Unit::Word : Unit::Line;
    const QPointF point = _field.fromStage(event.stagePosition);
    if (presses == 1 && event.modifiers.testFlag(Qt::ShiftModifier)) {
        // An empty span at the anchor makes this press, and the drags after it, extend the
        // selection from where it began.
        _pressed = { _anchor, _anchor };
        dragTo(point);
        return;
    }
    _pressed = unitAt(point);
    select(_pressed.begin, _pressed.end);
}

void TextEditor::dragTo(QPointF point)
{
    const Span unit = unitAt(point);
    // What the press selected stays selected whichever way the pointer goes, because the anchor
    // moves to its far side. After a double press on a word at 4 to 7, dragging to a word at 0 to
    // 3 selects from 7 to 0, and dragging to one at 8 to 13 selects from 4 to 13.
    if (unit.begin < _pressed.begin)
        select(_pressed.end, unit.begin);
    else
        select(_pressed.begin, unit.end);
}

// --- Keys

void TextEditor::handleKey(const KeyEvent& event)
{
    constexpr Qt::KeyboardModifiers none = Qt::NoModifier;
    constexpr Qt::KeyboardModifiers control = Qt::ControlModifier;
    constexpr Qt::KeyboardModifiers shift = Qt::ShiftModifier;
    static constexpr struct {
        int key;
        Qt::KeyboardModifiers modifiers;
        void (TextEditor::*run)();
    } commands[] = {
        { Qt::Key_A, control, &TextEditor::selectAll },
        { Qt::Key_C, control, &TextEditor::copy },
        { Qt::Key_Insert, control, &TextEditor::copy },
        { Qt::Key_X, control, &TextEditor::cut },
        { Qt::Key_Delete, shift, &TextEditor::cut },
        { Qt::Key_V, control, &TextEditor::paste },
        { Qt::Key_Insert, shift, &TextEditor::paste },
        { Qt::Key_Z, control, &TextEditor::undo },
        { Qt::Key_Z, control | shift, &TextEditor::redo },
        { Qt::Key_Y, control, &TextEditor::redo },
    };
    static constexpr struct {
        int key;
        Qt::KeyboardModifiers modifiers;
        qsizetype (TextEditor::*target)() const;
    } deletions[] = {
        { Qt::Key_Backspace, none, &TextEditor::previousCharacter },
        { Qt::Key_Backspace, shift, &TextEditor::previousCharacter },
        { Qt::Key_Backspace, control, &TextEditor::previousWord },
        { Qt::Key_Delete, none, &TextEditor::nextCharacter },
        { Qt::Key_Delete, control, &TextEditor::nextWord },
    }, moves[] = {
        { Qt::Key_Left, none, &TextEditor::characterOnTheLeft },
        { Qt::Key_Left, control, &TextEditor::wordOnTheLeft },
        { Qt::Key_Right, none, &TextEditor::characterOnTheRight },
        { Qt::Key_Right, control, &TextEditor::wordOnTheRight },
        { Qt::Key_Home, none, &TextEditor::lineStart },
        { Qt::Key_Home, control, &TextEditor::textStart },
        { Qt::Key_End, none, &TextEditor::lineEnd },
        { Qt::Key_End, control, &TextEditor::textEnd },
    };

    // The tables compare modifiers exactly, so the mark of the numeric keypad must go first, or
    // its arrows would match nothing.
    const Qt::KeyboardModifiers modifiers = event.modifiers & ~Qt::KeyboardModifiers(Qt::KeypadModifier);
    for (const auto& command : commands) {
        if (command.key == event.key && command.modifiers == modifiers)
            return (this->*command.run)();
    }
    for (const auto& deletion : deletions) {
        if (deletion.key == event.key && deletion.modifiers == modifiers)
            return deleteTo((this->*deletion.target)());
    }
    const bool extends = modifiers.testFlag(Qt::ShiftModifier);
    // A plain arrow only gives up the selection and puts the caret at the side it points to: Left
    // goes to the beginning in left-to-right text and to the end in right-to-left text. This has
    // to precede the table, which would move one character on from the caret.
    if (hasSelection() && modifiers == none && (event.key == Qt::Key_Left || event.key == Qt::Key_Right))
        return moveTo((event.key == Qt::Key_Left) != runsToTheLeft() ? selectionBegin() : selectionEnd(), false);
    for (const auto& move : moves) {
        // Shift is left out of the comparison, so a single row serves both moving and extending.
        if (move.key == event.key && move.modifiers == (modifiers & ~shift))
            return moveTo((this->*move.target)(), extends);
    }
    if (modifiers == none || modifiers == shift) {
        // A page is one line less than fits, so that a line stays in view: a height of 100 with
        // lines of 18 holds 5 and moves by 4. The inner limit prevents a division by zero, the
        // outer one a page of no lines.
        const int page = std::max(1, int(_field.height() / std::max(1.0, _field.lineMetrics(0).height)) - 1);
        switch (event.key) {
        case Qt::Key_Up:
            return moveByLines(-1, extends);
        case Qt::Key_Down:
            return moveByLines(1, extends);
        case Qt::Key_PageUp:
            return moveByLines(-page, extends);
        case Qt::Key_PageDown:
            return moveByLines(page, extends);
        case Qt::Key_Return:
        case Qt::Key_Enter:
            return _field.isMultiline() ? insert(u"\n"_s) : void();
        }
    }
    // The right Alt key, which types further characters, can arrive as Ctrl and Alt together.
    const bool isShortcut = modifiers.testFlag(Qt::MetaModifier) || (modifiers.testFlag(Qt::ControlModifier) && !modifiers.testFlag(Qt::AltModifier));
    // Keys such as Escape can bring a control character as their text, which must not be typed.
    if (!isShortcut && !event.text.isEmpty() && event.text.front().category() != QChar::Other_Control)
        insert(event.text);
}

void TextEditor::deleteTo(qsizetype target)
{
    if (!_field.isEditable())
        return;
    // A selection is deleted instead of the stretch to the target, so Backspace and Delete do the
    // same then.
    if (hasSelection())
        replace(selectionBegin(), selectionEnd(), {});
    else
        replace(std::min(_caret, target), std::max(_caret, target), {});
}

void TextEditor::moveTo(qsizetype target, bool extends)
{
    select(extends ? _anchor : target, target);
}

void TextEditor::moveByLines(int lines, bool extends)
{
    const TextLayout& layout = _field.layout();
    const int current = layout.lineOf(_caret);
    // A page beyond either end stops at the first or last line. If the caret is on that line
    // already, it stays where it is.
    const int line = std::clamp(current + lines, 0, int(layout.lines().size()) - 1);
    if (line == current)
        return;
    const double column = _column.value_or(layout.caretX(_caret));
    // Aims at the middle of the line, so that rounding cannot find a neighbouring line.
    const double middle = layout.lines().at(line).y + layout.lines().at(line).metrics.height / 2;
    moveTo(caretAt(_field.textOrigin() + QPointF(column, middle)), extends);
    // Set after the move, so that it holds whatever the change of selection does to it. The column
    // from the first step is kept, and a short line on the way does not draw the caret aside for
    // good.
    _column = column;
}

} // namespace rillex
