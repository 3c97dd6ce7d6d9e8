/*
 * Edits the text of a field: caret and selection, typing, undo, the clipboard and input methods.
 * Typed text passes insert(), which filters it and asks listeners, then replace(), which records
 * it for undo, then put(), which changes the content and tells of it; undo() and redo() go
 * straight to put(). Text under composition stays out of the content until it is committed and is
 * merged in by withComposition(), so positions in the shown text and in the content differ and are
 * converted by shownIndex() and textIndex().
 */
#include "runtime/display/text_editor.h"

#include "runtime/display/clipboard.h"
#include "runtime/display/stage.h"
#include "runtime/display/text_field.h"
#include "runtime/event/data_event.h"
#include "runtime/time/clock.h"

#include <QGuiApplication>
#include <QInputMethod>

namespace rillex {

static constexpr quint32 selectionColor = 0x2f7de1;
static constexpr double selectionAlpha = 0.35;
static constexpr double blinkMilliseconds = 530;
static constexpr double textSizePerCaretWidth = 18;
static constexpr double selectedBreakWidth = 4; // how a selected line break shows
static constexpr qsizetype mostEdits = 500;

TextEditor::TextEditor(TextField& field) : _field(field), _anchor(field.text().size()), _caret(_anchor) {}

// --- Selection

void TextEditor::select(qsizetype anchor, qsizetype caret)
{
    const qsizetype size = _field.text().size();
    // Either end may come first: the anchor is where the selection began, the caret where it goes
    // on. Clamping lets callers pass positions they have only computed.
    _anchor = std::clamp<qsizetype>(anchor, 0, size);
    _caret = std::clamp<qsizetype>(caret, 0, size);
    _column.reset();
    bringIntoView();
    showCaret();
}

void TextEditor::selectAll()
{
    select(0, _field.text().size());
}

// How far a view must scroll to show a stretch, from its beginning when all of it has no room.
static double wayIntoView(double begin, double end, double viewSize)
{
    if (begin < 0)
        return begin;
    // In a view of 100, a stretch from 90 to 110 needs 10. One from 30 to 150 would need 50, but
    // gets 30, which puts its beginning at the edge.
    return std::clamp(end - viewSize, 0.0, begin);
}

void TextEditor::bringIntoView()
{
    const QRectF caret = caretBox().translated(-TextField::margin, -TextField::margin);
    // Sideways only the caret's left edge counts, while downwards its whole height must be in
    // view.
    const double right = wayIntoView(caret.left(), caret.left(), _field.width() - 2 * TextField::margin);
    const double down = wayIntoView(caret.top(), caret.bottom(), _field.height() - 2 * TextField::margin);
    _field.scrollTo(_field.scrollX() + right, _field.scrollY() + down);
}

// Lets the caret stand for a while before it blinks.
void TextEditor::showCaret()
{
    if (_awake)
        _field.contentWillChange();
    // A field that is awake but can't be edited has a selection and no caret.
    _caretShown = _awake && _field.isEditable();
    if (!_caretShown) {
        _blink.stop();
        return;
    }
    // Started again with each move, so the caret stands for a full interval after it.
    _blink.start(blinkMilliseconds, { &_field, [this] { blink(); } }, Timer::endless);
    QGuiApplication::inputMethod()->update(Qt::ImEnabled | Qt::ImQueryInput);
}

void TextEditor::blink()
{
    _field.contentWillChange();
    _caretShown = !_caretShown;
}

void TextEditor::wake(FocusCause cause)
{
    // Set before contentChanged(), because the layout depends on it.
    _awake = true;
    _field.contentChanged(); // a very long text is laid out as a whole from now on
    if (cause == FocusCause::Tab)
        selectAll();
    else if (cause == FocusCause::Program)
        bringIntoView();
    showCaret(); // the pointer has yet to say where it goes
}

void TextEditor::sleep()
{
    // Comes first, while the editor is awake: a word that is inserted here shows the caret and
    // starts the timer again, which the lines below then end.
    endComposing();
    _awake = false;
    _caretShown = false;
    _blink.stop();
    _field.contentWillChange();
    _field.contentChanged();
}

// --- Editing

// Rules such as "a-z0-9" or "^ ,": a caret turns from what is allowed to what is not and back, a backslash takes the next
// character as it stands. Rules that begin with a caret allow everything else.
static bool allows(const QString& rules, QChar character)
{
    bool allowing = true;
    // The last rule that fits a character decides. "a-z^q" allows q by its range and then takes it
    // back; "^ ," begins with everything allowed and refuses the space and the comma.
    bool allowed = rules.isEmpty() || rules.startsWith(u'^');
    for (qsizetype i = 0; i < rules.size(); ++i) {
        if (rules.at(i) == u'^') {
            allowing = !allowing;
            continue;
        }
        // Steps over a backslash and answers the character behind it. A backslash at the very end
        // stands for itself.
        const auto take = [&] { return rules.at(rules.at(i) == u'\\' && i + 1 < rules.size() ? ++i : i); };
        const QChar first = take();
        // A range must rise: "0-9" is one, while "9-0" means the three characters themselves.
        const bool isRange = i + 2 < rules.size() && rules.at(i + 1) == u'-' && rules.at(i + 2) > first;
        if (isRange)
            i += 2;
        const QChar last = isRange ? take() : first;
        if (character >= first && character <= last)
            allowed = allowing;
    }
    return allowed;
}

// What of a text may be typed here, were there room for any length.
QString TextEditor::allowed(const QString& text) const
{
    QString lines = text;
    // The pair goes first; otherwise it would become two breaks.
    lines.replace(u"\r\n"_s, u"\n"_s).replace(u'\r', u'\n').replace(u'\v', u'\n');
    lines.replace(QChar::ParagraphSeparator, u'\n').replace(QChar::LineSeparator, u'\n');
    if (!_field.isMultiline()) {
        // Breaks at the end are cut off, so a copied line doesn't bring a space along: "a\nb\n"
        // becomes "a b".
        while (lines.endsWith(u'\n'))
            lines.chop(1);
        lines.replace(u'\n', u' ');
    }
    QString accepted;
    for (const QChar character : std::as_const(lines)) {
        const bool isControl = character.category() == QChar::Other_Control && character != u'\n' && character != u'\t';
        if (!isControl && allows(_field.allowedCharacters(), character))
            accepted += character;
    }
    return accepted;
}

QString TextEditor::acceptable(const QString& text) const
{
    QString accepted = allowed(text);
    if (_field.maxLength() > 0) {
        const auto isCounted = [this](QChar character) { return !_field.uncountedCharacters().contains(character); };
        const QString kept = QString(_field.text()).remove(selectionBegin(), selectionEnd() - selectionBegin());
        // What is selected will be replaced and leaves its room: with a limit of 10 and 8
        // characters, 3 of them selected, 5 more fit. A limit of 0 or less is none.
        qsizetype room = _field.maxLength() - std::ranges::count_if(kept, isCounted);
        const auto fits = [&](QChar character) { return !isCounted(character) || --room >= 0; };
        // Cut at the first character without room; what follows goes too, even characters that
        // don't count.
        accepted.truncate(std::ranges::find_if_not(accepted, fits) - accepted.begin());
        // The cut may have split a surrogate pair, and half a pair is no character.
        if (!accepted.isEmpty() && accepted.back().isHighSurrogate())
            accepted.chop(1);
    }
    return accepted;
}

void TextEditor::insert(const QString& text)
{
    const Ref<TextField> alive = &_field;
    const QString typed = _field.isEditable() ? acceptable(text) : QString();
    if (typed.isEmpty() || _field.dispatch<TextInputEvent>(typed).defaultPrevented)
        return;
    // Checked again from what was announced, against the text, selection and limits as they are
    // now.
    const QString stillAccepted = _field.isEditable() ? acceptable(typed) : QString(); // a listener may have changed the field
    if (!stillAccepted.isEmpty())
        replace(selectionBegin(), selectionEnd(), stillAccepted);
}

void TextEditor::replace(qsizetype begin, qsizetype end, const QString& text)
{
    // Nothing would change, so there is neither an event nor an entry for undo.
    if (begin == end && text.isEmpty())
        return;
    const FormattedText& content = _field._content;
    // New text takes the format at its beginning. The selection is kept as it was before the edit,
    // for undo() to restore.
    const Edit edit { begin, content.part(begin, end), FormattedText::of(text, content.formatFor(begin)), { _anchor, _caret } };
    // Recorded before put(), whose Change event may make a listener call undo().
    remember(edit);
    const qsizetype caret = begin + text.size();
    put(begin, end, edit.inserted, { caret, caret });
}

// The one way into the content for replace(), undo() and redo(); it leaves the list of edits
// alone.
void TextEditor::put(qsizetype begin, qsizetype end, const FormattedText& piece, Span selection)
{
    const Ref<TextField> alive = &_field;
    if (!_field.isPassword())
        _beforeEdit = { _field.text(), _anchor, _caret };
    _field.contentWillChange();
    _field._content.replace(begin, end, piece);
    _field.contentChanged();
    // Only now, as positions are clamped to the new text. The event comes last, when text, layout
    // and selection agree.
    select(selection.begin, selection.end);
    _field.dispatch(Event::Change, Bubbles::Yes);
}

// Words that are typed, and runs of characters that are deleted, are undone as one.
void TextEditor::remember(const Edit& edit)
{
    // The first _done edits are in the text, those after them were undone. A new edit makes these
    // impossible to redo.
    _edits.resize(_done);
    Edit* last = _edits.isEmpty() ? nullptr : &_edits.last();
    const bool types = edit.removed.text.isEmpty() && edit.inserted.text.size() == 1;
    const bool deletes = edit.inserted.text.isEmpty();
    // A single character directly behind the last insertion joins it, unless it begins a new word:
    // typing "ab cd" gives "ab " and "cd". Pasted text of more characters begins an entry of its
    // own.
    if (last && types && last->removed.text.isEmpty() && edit.position == last->position + last->inserted.text.size()
        && !(last->inserted.text.back().isSpace() && !edit.inserted.text.front().isSpace())) {
        last->inserted.replace(last->inserted.text.size(), last->inserted.text.size(), edit.inserted);
    } else if (last && deletes && last->inserted.text.isEmpty() && edit.position == last->position) {
        // Deleting forwards stays at one position, so the removed characters follow those before.
        last->removed.replace(last->removed.text.size(), last->removed.text.size(), edit.removed);
    } else if (last && deletes && last->inserted.text.isEmpty() && edit.position + edit.removed.text.size() == last->position) {
        // Deleting backwards goes in front: from "abc" first "c" at 2 goes, then "b" at 1, and 1 +
        // 1 is 2, so the entry becomes "bc" at 1.
        last->removed.replace(0, 0, edit.removed);
        last->position = edit.position;
    } else {
        if (_edits.size() == mostEdits)
            _edits.removeFirst();
        _edits.append(edit);
    }
    _done = _edits.size();
}

void TextEditor::undo()
{
    if (_done == 0 || !_field.isEditable())
        return;
    // A copy, and counted down first: listeners of Change may edit again and alter the list.
    const Edit edit = _edits.at(--_done);
    put(edit.position, edit.position + edit.inserted.text.size(), edit.removed, edit.selection);
}

void TextEditor::redo()
{
    if (_done == _edits.size() || !_field.isEditable())
        return;
    // Copied for the same reason as in undo(). The edit is applied forwards, with the caret behind
    // what it inserts.
    const Edit edit = _edits.at(_done++);
    const qsizetype caret = edit.position + edit.inserted.text.size();
    put(edit.position, edit.position + edit.removed.text.size(), edit.inserted, { caret, caret });
}

// The caret stays where it was, or at the end.
void TextEditor::textReplaced(qsizetype formerSize)
{
    // The recorded positions belong to the former text.
    _edits.clear();
    _done = 0;
    // Emptied before the reset, so an input method that calls back finds nothing composed.
    if (!std::exchange(_composed, {}).isEmpty())
        QGuiApplication::inputMethod()->reset();
    const qsizetype size = _field.text().size();
    // A caret at 5 of 5 goes to 8 when the new text has 8 characters; one at 3 goes to 2 when it
    // has 2.
    _caret = _caret == formerSize ? size : std::min(_caret, size);
    _anchor = _caret;
}

void TextEditor::copy()
{
    if (hasSelection() && !_field.isPassword())
        setClipboardText(_field.text().sliced(selectionBegin(), selectionEnd() - selectionBegin()));
}

void TextEditor::cut()
{
    copy();
    // Tested here too: copy() leaves a password alone, and cutting it would lose the text without
    // a copy. Without a selection replace() does nothing.
    if (_field.isEditable() && !_field.isPassword())
        replace(selectionBegin(), selectionEnd(), {});
}

void TextEditor::paste()
{
    const Ref<TextField> alive = &_field;
    const QString text = clipboardText();
    // Measured before inserting, which uses up the room: with room for 3, "hello" leaves a surplus
    // of 2. Characters that the rules refuse don't count as surplus.
    const qsizetype surplus = _field.isEditable() ? allowed(text).size() - acceptable(text).size() : 0;
    insert(text);
    if (surplus > 0)
        _field.dispatch<DataEvent>(TextField::PasteCut, surplus, Bubbles::Yes);
}

// --- Input methods

static QString keptWord; // by endComposing(), until something else is composed
// Shared by the editors, so the late echo of a word is known in whichever field it arrives.
static double keptAt = 0;

bool TextEditor::isEcho(const QString& committed)
{
    constexpr double longestEcho = 1000; // later, people mean it
    return !committed.isEmpty() && committed == keptWord && Clock::now() - keptAt < longestEcho;
}

void TextEditor::compose(const QString& text, qsizetype caretWithin)
{
    if (!text.isEmpty())
        keptWord.clear();
    // Repeating the same state does nothing, so commit() and endComposing() can clear a
    // composition without checking for one.
    if (!_field.isEditable() || (text == _composed && caretWithin == _caretInComposed))
        return;
    const Ref<TextField> alive = &_field;
    // Composed text takes the place of the selection, which goes as an edit of its own.
    if (!text.isEmpty() && hasSelection())
        replace(selectionBegin(), selectionEnd(), {});
    _field.contentWillChange();
    _composed = text;
    _caretInComposed = std::clamp<qsizetype>(caretWithin, 0, text.size());
    _field.contentChanged();
    bringIntoView();
    showCaret();
}

void TextEditor::commit(const QString& text, qsizetype replaceFrom, qsizetype replaceLength)
{
    const Ref<TextField> alive = &_field;
    // Cleared first, so the positions below are those of the content.
    compose({}, 0);
    if (replaceLength > 0) {
        // Counted from the caret: with the caret at 5, -3 and 3 select from 2 to 5.
        select(_caret + replaceFrom, _caret + replaceFrom + replaceLength);
        // insert() ignores empty text, so a pure deletion is done here; other text replaces the
        // selection in insert().
        if (text.isEmpty())
            replace(selectionBegin(), selectionEnd(), {});
    }
    insert(text);
}

// Most input methods hand the word over when they are asked to, some only when they are reset, and some just forget it.
void TextEditor::endComposing()
{
    if (!isComposing())
        return;
    const Ref<TextField> alive = &_field;
    const QString word = _composed;
    // The input method may answer by calling commit(). Comparing the text afterwards tells whether
    // it did, so the word is neither lost nor entered twice.
    const QString before = _field.text();
    QGuiApplication::inputMethod()->commit();
    if (isComposing())
        QGuiApplication::inputMethod()->reset();
    compose({}, 0);
    if (_field.text() == before) // it is left to us
        insert(word);
    // Kept even if the word has arrived, for isEcho() to recognise a second delivery that comes
    // late.
    keptWord = word;
    keptAt = Clock::now();
}

QString TextEditor::surroundingText() const
{
    return _field.isPassword() ? QString() : _field.text();
}

Qt::InputMethodHints TextEditor::hints() const
{
    Qt::InputMethodHints hints = _field.isMultiline() ? Qt::ImhMultiLine : Qt::ImhNone;
    if (_field.isPassword())
        hints |= Qt::ImhHiddenText | Qt::ImhSensitiveData | Qt::ImhNoPredictiveText | Qt::ImhNoAutoUppercase;
    const QString& allowed = _field.allowedCharacters();
    // Rules such as "0-9", which refuse the letter a and take a digit, ask for a keypad of
    // numbers.
    if (!allowed.isEmpty() && !allows(allowed, u'a') && !allows(allowed, u'A') && allows(allowed, u'1'))
        hints |= Qt::ImhFormattedNumbersOnly;
    return hints;
}

FormattedText TextEditor::withComposition(const FormattedText& content) const
{
    if (!isComposing())
        return content;
    FormattedText shown = content;
    // Underlined, in the format that typing at the caret would have. The content itself stays as
    // it is.
    const TextFormat format = content.formatFor(_caret).with({ .underline = true });
    shown.replace(_caret, _caret, FormattedText::of(_composed, format));
    return shown;
}

qsizetype TextEditor::shownIndex(qsizetype index) const
{
    // With the caret at 3 and two characters composed, 2 stays 2 and 3 becomes 5: the caret's own
    // position lies behind the composition.
    return index < _caret ? index : index + _composed.size();
}

qsizetype TextEditor::textIndex(qsizetype shownIndex) const
{
    // The way back: positions inside the composition all mean the caret. With the same numbers 4
    // and 5 give 3, and 6 gives 4.
    return shownIndex <= _caret ? shownIndex : std::max(_caret, shownIndex - _composed.size());
}

// --- Looks

QRectF TextEditor::caretBox() const
{
    const TextLayout& layout = _field.layout();
    // A prompt is laid out in place of the text, so the caret stands at its beginning.
    const qsizetype index = _field.showsPrompt() ? 0 : _caret + (isComposing() ? _caretInComposed : 0);
    const TextLine& line = layout.lines().at(layout.lineOf(index));
    const double size = _field._content.formatFor(_caret).size.value_or(0);
    // The caret grows with the text, from 1 upwards: size 12 gives 1, size 40 gives 2.
    const QRectF box(
        layout.caretX(index), line.y, std::max(1.0, std::round(size / textSizePerCaretWidth)), line.metrics.ascent + line.metrics.descent);
    return box.translated(_field.textOrigin());
}

const Drawing& TextEditor::caretMark() const
{
    // Built anew by each call; the reference shows the latest one only.
    _caretMark = {};
    if (_caretShown && !hasSelection()) {
        QRectF box = caretBox();
        // At a fraction of a pixel, so thin a bar would blur.
        box.moveLeft(std::round(box.left()));
        QPainterPath path;
        path.addRect(box);
        const quint32 color = _field._content.formatFor(_caret).color.value_or(0);
        _caretMark = Drawing::of({ Figure::fill(path, SolidPaint { color }) });
    }
    return _caretMark;
}

const Drawing& TextEditor::highlight() const
{
    _highlight = {};
    if (!_awake || !hasSelection())
        return _highlight;
    const TextLayout& layout = _field.layout();
    QPainterPath path;
    for (const TextLine& line : layout.lines()) {
        if (line.end <= selectionBegin() || line.begin >= selectionEnd())
            continue;
        if (line.hasRightToLeft) { // its selected characters need not stand side by side
            const qsizetype end = std::min(line.end, selectionEnd());
            // nextCaret() steps over characters that belong together; at + 1 keeps the loop going
            // should it answer the same place.
            for (qsizetype at = std::max(line.begin, selectionBegin()); at < end; at = std::max(layout.nextCaret(at), at + 1)) {
                const QRectF box = layout.characterBox(at);
                path.addRect(box.x(), line.y, box.width(), line.metrics.height);
            }
            continue;
        }
        const double left = layout.caretX(std::max(line.begin, selectionBegin()));
        const bool goesOn = selectionEnd() >= line.end;
        // A line from 0 to 5 with 2 to 9 selected is marked from 2 to its right edge and 4 beyond,
        // for the break. If the selection ends at 5, the mark ends at the edge.
        const double lineRight = line.metrics.x + line.metrics.width + (selectionEnd() > line.end ? selectedBreakWidth : 0);
        path.addRect(QRectF(left, line.y, (goesOn ? lineRight : layout.caretX(selectionEnd())) - left, line.metrics.height));
    }
    // The boxes were in the layout's coordinates and move to the field's here.
    _highlight = Drawing::of({ Figure::fill(path.translated(_field.textOrigin()), SolidPaint { selectionColor, selectionAlpha }) });
    return _highlight;
}

} // namespace rillex
