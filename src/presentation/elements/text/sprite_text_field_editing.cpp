/*
 * Turns typing into stored text and hands it to the host's editor. With the focus, the field shows
 * the "!!" markers; each change is carried over into the stored form and kept in _displayText,
 * until leaving the field, updateText or a new highlight calls commit. That tells the editor only
 * of a text that differs from the node's, and draws anew through setData. A click depends on the
 * order of events: pressed notes the place before the focus brings the markers back, and clicked
 * selects it afterwards.
 */
#include "presentation/elements/text/sprite_text_field.h"
#include "presentation/elements/text/text_border.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/jq_events_constants.h"
#include "presentation/model/jq_model.h"
#include "presentation/model/ui_event.h"
#include "presentation/slide/slide.h"
#include "runtime/display/stage.h"
#include "runtime/display/text_editor.h"

namespace rillex::presentation {

static HostEditor* hostEditor()
{
    return JQModel::instance().main().editorInstance();
}

// Documents end their lines with a carriage return; fields, with a line feed.
static QString withStoredLineEnds(QString text)
{
    // The pair goes first, or "\r\n" would end up as two carriage returns.
    return text.replace(u"\r\n"_s, u"\r"_s).replace(u'\n', u'\r');
}

void SpriteTextField::listenForEdits()
{
    _field->addEventListener(PointerEvent::Down, { this, &SpriteTextField::pressed });
    _field->addEventListener(PointerEvent::Click, { this, &SpriteTextField::clicked });
    _field->addEventListener(FocusEvent::In, { this, &SpriteTextField::focusIn });
    _field->addEventListener(FocusEvent::Out, { this, &SpriteTextField::focusOut });
    _field->addEventListener(FocusEvent::PointerChange, { this, &SpriteTextField::keepFocusOnHandle });
    _field->addEventListener(TextInputEvent::Input, { this, &SpriteTextField::textInputHandler });
    _field->addEventListener(Event::Change, { this, &SpriteTextField::textChangeHandler });
    _field->addEventListener(KeyEvent::Up, { this, &SpriteTextField::keyReleased });
    addEventListener(PointerEvent::Up, { this, &SpriteTextField::tellSelection });
    addEventListener(KeyEvent::Up, { this, &SpriteTextField::tellSelection });
}

void SpriteTextField::setEditable(bool editable)
{
    // This leaves the field's own editability alone, which setData takes from whether there is an
    // editor.
    _editable = editable;
    if (_handle)
        _handle->setVisible(editable);
}

QString SpriteTextField::editedText() const
{
    return withStoredLineEnds(_displayText.value_or(_text));
}

// --- Entering and leaving

void SpriteTextField::setFocus()
{
    if (!hostEditor() || !stage() || !slide())
        return;
    // Set before the focus moves, so that what the focus sets off finds it.
    slide()->selectedTextFieldType = _type;
    stage()->setFocus(_field);
}

void SpriteTextField::forceFocusIn()
{
    _field->setText(inShownForm(_data.text()));
}

void SpriteTextField::focusIn()
{
    _isFocused = true;
    // Editing starts from the node's text, not from one that setText put on show.
    _text = _data.text();
    setEditable(true);
    showText();
}

// The markers that come back with the focus push the letters aside.
void SpriteTextField::pressed(PointerEvent& event)
{
    _pressedPlace.reset(); // its release may have been elsewhere
    if (_isFocused || !_field->isEditable())
        return;
    _field->editor().press(event);
    // The caret was counted without markers. In "one !!two!!", shown as "one two", place 5 between
    // "t" and "w" becomes 7.
    _pressedPlace = placeAmongMarkers(_field->caret(), editedText(), marker);
}

void SpriteTextField::clicked()
{
    const auto place = std::exchange(_pressedPlace, {});
    // A range that was selected by dragging is left alone.
    if (place && _field->selectionBegin() == _field->selectionEnd())
        _field->select(*place, *place);
}

void SpriteTextField::keepFocusOnHandle(FocusEvent& event)
{
    if (_handle && event.relatedObject.get() == _handle.get())
        event.preventDefault(); // leaving would hide it
}

void SpriteTextField::focusOut()
{
    const Ref<SpriteTextField> alive = this;
    // Lowered before the text is committed, so that setData draws it at rest and doesn't bring the
    // markers back.
    _isFocused = false;
    setEditable(false);
    updateText();
}

void SpriteTextField::updateText()
{
    commit(_displayText.value_or(_text));
}

void SpriteTextField::commit(QString text)
{
    const Ref<SpriteTextField> alive = this;
    const bool hasMovedOtherText = _displayText.has_value();
    // Reset before the drawing, since readText would prefer it to the node. The line above has to
    // ask first whether anything was typed.
    _displayText.reset();
    if (hostEditor() && slide() && text != _data.text())
        hostEditor()->changeCurrentSlideText(text, _type, slide()->id());
    // The text is read from _data again, so the new one shows only if the node holds it by now.
    setData(_data);
    if (hasMovedOtherText && slide())
        slide()->layoutTextFields();
}

// --- Typing

void SpriteTextField::textInputHandler()
{
    _inputBegin = _field->selectionBegin();
}

// The field may show capitals where the stored text has none, so only the range that was replaced is taken from it. That range ends
// at the caret, and begins where the input went, or else where the texts begin to differ.
void SpriteTextField::textChangeHandler()
{
    _textChangeCalled = true;
    // Line ends are single characters here, so the shown form has the same length, and a place
    // means the same in both.
    QString stored = editedText();
    const QString before = inShownForm(stored);
    const QString after = _field->text();
    const qsizetype caret = _field->caret();
    const qsizetype commonEnd = std::mismatch(before.rbegin(), before.rend(), after.rbegin(), after.rend()).first - before.rbegin();
    const qsizetype commonStart = std::ranges::mismatch(before, after).in1 - before.begin();
    // What follows the caret was not typed, so the common end may reach no further back than the
    // caret. For an "a" typed at place 1 of "aa", the common end is 2 but only 1 is kept.
    const qsizetype kept = std::min(commonEnd, after.size() - caret);
    // The last two limits keep the range from overlapping the kept end in either text, so no
    // length gets negative. The input's own start matters where shown letters agree by chance: if
    // "ab", shown as "AB", is replaced by "A", the whole of it is replaced and not just the "b".
    const qsizetype begin = std::min({ commonStart, std::exchange(_inputBegin, {}).value_or(caret), before.size() - kept, after.size() - kept });
    stored.replace(begin, before.size() - kept - begin, withStoredLineEnds(after.sliced(begin, after.size() - kept - begin)));
    _displayText = _text = stored;

    // A "c" typed into "AB" gives "AcB"; it is stored as "acb" and shown as "ACB". The length is
    // the same, so the caret goes back to its place.
    if (const QString shown = inShownForm(stored); shown != after) {
        _field->setText(shown);
        _field->select(caret, caret);
    }
    // The border's anchors are measured only at rest, so it stays hidden until the next drawing.
    if (_textBorder)
        _textBorder->setVisible(false);
    resizeTextFieldOnTextEditHandler();
}

void SpriteTextField::keyReleased(KeyEvent& event)
{
    // The flag is cleared at each release, whatever the key. A Backspace that changed nothing
    // still has the box fitted.
    if (!std::exchange(_textChangeCalled, false) && event.key == Qt::Key_Backspace)
        resizeTextFieldOnTextEditHandler();
}

// --- Highlights

void SpriteTextField::tellSelection()
{
    dispatch<UIEvent>(JQEventsConstants::EVENT_SHOW_HIGHLIGHT_TEXT, _field->selectionEnd() - _field->selectionBegin(), Bubbles::Yes);
}

void SpriteTextField::markSelectedTextAsHighlight()
{
    QString text = editedText();
    if (text.isEmpty() || _field->selectionBegin() == _field->selectionEnd())
        return;
    const bool hidesMarkers = _field->text().size() != text.size();
    const auto storedPlace = [&](qsizetype place) { return hidesMarkers ? placeAmongMarkers(place, text, marker) : place; };
    const qsizetype begin = storedPlace(_field->selectionBegin());
    // Found from the last selected letter, so that the end stays right behind it even if a marker
    // follows.
    const qsizetype end = storedPlace(_field->selectionEnd() - 1) + 1;
    // The end goes in first, since the opening marker would move it by two. Places 4 to 7 of "one
    // two" give "one !!two!!".
    commit(text.insert(end, marker).insert(begin, marker));
}

} // namespace rillex::presentation
