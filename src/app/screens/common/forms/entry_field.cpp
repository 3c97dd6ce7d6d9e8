/*
 * Keeps the prompt in the same place as the typed text and switches content, format and masking as
 * focus comes and goes. Whether the prompt is showing is judged by comparing the text with
 * _promptMail, so a text equal to it counts as nothing entered.
 */
#include "app/screens/common/forms/entry_field.h"

#include "custom/utils/editor_util.h"

namespace rillex::app {

using custom::EditorUtil;

EntryField::EntryField(const custom::VOComponentStyle& typing, const custom::VOComponentStyle& prompt) : _voTextEditor(typing), _voPrompt(prompt)
{
    setEditable(true);
    EditorUtil::applyTextFormat(this, _voTextEditor);
    addEventListener(FocusEvent::In, { this, &EntryField::focusInHandler });
    addEventListener(FocusEvent::Out, { this, &EntryField::focusOutHandler });
}

void EntryField::setPromptMail(const QString& prompt)
{
    // Asked before _promptMail changes: afterwards the old prompt in the field would pass for
    // entered text.
    const bool isEmpty = enteredText().isEmpty();
    _promptMail = prompt;
    if (isEmpty)
        showPromptMail();
}

void EntryField::setMasked(bool masked)
{
    _masked = masked;
    // The prompt must stay readable, so dots wait until it is gone.
    setPassword(masked && !showsPromptMail());
}

QString EntryField::enteredText() const
{
    return showsPromptMail() ? QString() : text();
}

void EntryField::clear()
{
    setText({});
    // With the focus here the field stays empty for typing, and focusOutHandler() brings the
    // prompt back.
    if (!hasFocus())
        showPromptMail();
}

void EntryField::showPromptMail()
{
    setPassword(false);
    setText(_promptMail);
    EditorUtil::applyTextFormat(this, _voPrompt);
}

void EntryField::focusInHandler(Event& event)
{
    event.stopPropagation();
    if (!enteredText().isEmpty())
        return;
    setText({});
    EditorUtil::applyTextFormat(this, _voTextEditor);
    setPassword(_masked);
}

void EntryField::focusOutHandler(Event& event)
{
    event.stopPropagation();
    if (text().isEmpty())
        showPromptMail();
}

} // namespace rillex::app
