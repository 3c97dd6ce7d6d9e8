/*
 * Connects the system's input method with the text field that has the stage's focus. The field is
 * looked up afresh through editedField() on every call, so nothing is kept here that could go
 * stale. followFocus() and followCaret() tell the input method that what it knows is out of date;
 * its questions then reach answer(), and what it composes reaches compose(), which reports the
 * caret again at its end.
 */
#include "runtime/display/text_editor.h"
#include "runtime/display/text_field.h"
#include "runtime/host/window.h"

#include <QGuiApplication>
#include <QInputMethod>
#include <QInputMethodEvent>

namespace rillex {

static Ref<TextField> editedField(const Stage& stage)
{
    auto* field = as<TextField>(stage.focus());
    return field && field->isEditable() ? field : nullptr;
}

void Window::followFocus()
{
    QInputMethod* method = QGuiApplication::inputMethod();
    method->update(Qt::ImQueryAll);
    method->setVisible(editedField(*_stage)); // the keyboard of a phone
}

void Window::followCaret()
{
    if (editedField(*_stage))
        QGuiApplication::inputMethod()->update(Qt::ImQueryInput);
}

void Window::answer(QInputMethodQueryEvent& query) const
{
    const Ref<TextField> field = editedField(*_stage);
    const Qt::InputMethodQueries queries = query.queries();
    // On as well for a focus that takes typing without being a field: compose() can open a field
    // there.
    if (queries & Qt::ImEnabled)
        query.setValue(Qt::ImEnabled, field || (_stage->focus() && _stage->focus()->takesTyping()));
    if (!field)
        return;

    const TextEditor& editor = field->editor();
    const QRectF caret = field->worldMatrix().mapRect(editor.caretBox());
    // The caret goes back from stage pixels to the window's units, the reverse of toStage(): at a
    // ratio of 2, a top left of (300, 100) becomes (150, 50).
    const std::pair<Qt::InputMethodQuery, QVariant> answers[] = {
        { Qt::ImHints, int(editor.hints()) },
        { Qt::ImCursorRectangle, QRectF(caret.topLeft() / devicePixelRatio(), caret.size() / devicePixelRatio()) },
        { Qt::ImSurroundingText, editor.surroundingText() },
        { Qt::ImCursorPosition, editor.caret() },
        { Qt::ImAnchorPosition, editor.anchor() },
        { Qt::ImCurrentSelection, editor.surroundingText().mid(editor.selectionBegin(), editor.selectionEnd() - editor.selectionBegin()) },
        { Qt::ImMaximumTextLength, field->maxLength() > 0 ? QVariant(field->maxLength()) : QVariant() },
    };
    for (const auto& [question, answer] : answers) {
        if (queries & question)
            query.setValue(question, answer);
    }
}

void Window::compose(const QInputMethodEvent& event)
{
    if (TextEditor::isEcho(event.commitString()))
        return; // people may be in another cell by now
    const bool composes = !event.preeditString().isEmpty() || !event.commitString().isEmpty();
    if (composes && !editedField(*_stage))
        _stage->keyDown(Qt::Key_Multi_key, {}); // a field may open for it
    // Looked up again, because the key above may have moved the focus into a new field.
    const Ref<TextField> field = editedField(*_stage);
    if (!field) {
        if (!event.preeditString().isEmpty())
            QGuiApplication::inputMethod()->reset(); // or the next field would get the word
        return;
    }
    TextEditor& editor = field->editor();
    if (!event.commitString().isEmpty() || event.replacementLength() > 0)
        editor.commit(event.commitString(), event.replacementStart(), event.replacementLength());

    // Without a Cursor attribute the caret stands behind the composed text.
    qsizetype caret = event.preeditString().size();
    for (const QInputMethodEvent::Attribute& attribute : event.attributes()) {
        if (attribute.type == QInputMethodEvent::Cursor)
            caret = attribute.start;
    }
    // An empty text goes to the editor only while it is composing, to clear what stood there.
    if (editor.isComposing() || !event.preeditString().isEmpty())
        editor.compose(event.preeditString(), caret);
    followCaret();
}

} // namespace rillex
