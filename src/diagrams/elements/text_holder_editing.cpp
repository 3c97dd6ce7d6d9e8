/*
 * Lets a text be edited in place, from the click or keyboard focus that begins it to the loss of
 * focus that ends it. startEdit puts the text with its markers into the field and sets isTextEdit,
 * textTyped keeps strEditText in step with the typing, and endEdit either reports a change or
 * restores the normal display. Numbers are not typed in place: a double click asks for their
 * editor instead.
 */
#include "diagrams/data/texts.h"
#include "diagrams/elements/text_holder.h"
#include "diagrams/model/words.h"
#include "runtime/display/stage.h"

namespace rillex::diagrams {

bool TextHolder::mayBeEdited() const
{
    return editable && _field && !isNumber() && !data().flag(PROP_IS_MASK);
}

void TextHolder::updateEditability()
{
    if (_field)
        _field->setSelectable(mayBeEdited());
    setTakesTab(mayBeEdited());
    if (_field && !isTextEdit && textFormat().text().isEmpty()) { // its prompt comes and goes
        setText();
        setTextStyle(_hAlign);
    }
}

void TextHolder::keyboardArrived(FocusCause)
{
    setFocus();
}

void TextHolder::setFocus()
{
    const auto* selected = selectedElement ? as<TextHolder>(selectedElement()) : nullptr;
    if (!_field || !stage() || !selected || selected->isNumber())
        return;
    const Ref<TextHolder> alive = this;
    startEdit();
    dispatch(EVENT_UPDATE_TRANSFORM_BOUNDS);
}

void TextHolder::startEdit()
{
    if (!mayBeEdited() || !_field->stage())
        return;
    const Ref<TextHolder> alive = this;
    const QString text = data().flag(PROP_ALL_CAPS) ? DiagramUtils::inCapitals(strEditText) : strEditText;
    const bool isRewritten = _field->text() != text; // the markers come back
    const bool hasSelection = _field->selectionBegin() != _field->selectionEnd();
    // The selection is read before setText replaces what it refers to. Its end is found from the
    // last chosen character plus one, so that it stays beside that character and does not slip
    // behind a following marker.
    const qsizetype begin = placeAmongMarkers(_field->selectionBegin(), text, marker);
    const qsizetype end = hasSelection ? placeAmongMarkers(_field->selectionEnd() - 1, text, marker) + 1 : begin;
    _field->setText(text);
    _field->setEditable(true);
    isTextEdit = true;
    keepToLetters();
    stage()->setFocus(_field);
    if (strEditText == STR_DEFAULT_TEXT || strEditText == prompt())
        _field->select(0, _field->text().size());
    else if (isRewritten)
        _field->select(begin, end);
    askEditor(EVENT_ON_TEXT_EDIT);
}

// Words that were chosen by dragging past the edge
void TextHolder::releasedOutside()
{
    if (_field && !isTextEdit && _field->selectionBegin() != _field->selectionEnd())
        startEdit();
}

void TextHolder::textTyped()
{
    strEditText = data().flag(PROP_ALL_CAPS) ? DiagramUtils::getUpdatedTextOnCaps(*_field, strEditText) : _field->text();
    // Once the field fills the box, it is left as it is, together with its scroll position.
    if (_field->height() >= height())
        return;
    DiagramUtils::getFontSize(*_field, width(), height());
    setTextScale();
    _field->scrollTo(0, 0); // it has grown to what the caret had scrolled to
}

void TextHolder::endEdit()
{
    if (!isTextEdit)
        return;
    const QString stored = data().attribute(PROP_TEXT);
    if (strEditText.isEmpty() && stored.isEmpty()) {
        setText(); // its prompt; as long as isTextEdit is true, the other texts make room for it
        setTextScale();
    }
    isTextEdit = false;
    _field->setEditable(false);
    keepToLetters();
    // A prompt left standing in an empty item is no change and must not be reported. After a real
    // change nothing more is touched here, since listeners may already have redrawn the text.
    if (strEditText != stored && !(stored.isEmpty() && strEditText == prompt())) {
        dispatch(EVENT_UPDATE_DIAGRAM_TEXT);
        return;
    }
    _field->scrollTo(0, 0);
    setTextStyle(_hAlign);
    setTextScale();
}

void TextHolder::doubleClicked(Event& event)
{
    if (!editable || !isNumber())
        return;
    event.preventDefault();
    askEditor(EVENT_NUMBER_EDIT);
}

} // namespace rillex::diagrams
