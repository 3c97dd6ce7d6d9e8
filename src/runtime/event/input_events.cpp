/*
 * Builds the events of pointer, keyboard, focus and text input, and copies them for another
 * dispatch. Each clone goes through the constructor and so carries content only: target, phase and
 * the stopped or prevented state start afresh.
 */
#include "runtime/event/input_events.h"

namespace rillex {

PointerEvent::PointerEvent(const QString& type, QPointF stagePosition, Bubbles bubbles, Cancelable cancelable)
    : Event(type, bubbles, cancelable), stagePosition(stagePosition)
{
}

Ref<Event> PointerEvent::clone() const
{
    auto copy = make<PointerEvent>(type(), stagePosition, bubbles() ? Bubbles::Yes : Bubbles::No, isCancelable() ? Cancelable::Yes : Cancelable::No);
    // The constructor doesn't take these fields, so a new one has to be copied here as well. A
    // request for an update isn't carried over.
    copy->localPosition = localPosition;
    copy->delta = delta;
    copy->buttonDown = buttonDown;
    copy->modifiers = modifiers;
    copy->relatedObject = relatedObject;
    return copy;
}

KeyEvent::KeyEvent(const QString& type, int key, const QString& text, Qt::KeyboardModifiers modifiers)
    : Event(type, Bubbles::Yes, Cancelable::Yes), key(key), text(text), modifiers(modifiers)
{
}

Ref<Event> KeyEvent::clone() const
{
    // The flags needn't be passed on, as the constructor makes every key event bubbling and
    // cancelable.
    return make<KeyEvent>(type(), key, text, modifiers);
}

FocusEvent::FocusEvent(const QString& type, Object* related, Cancelable cancelable) : Event(type, Bubbles::Yes, cancelable), relatedObject(related) {}

Ref<Event> FocusEvent::clone() const
{
    return make<FocusEvent>(type(), relatedObject.get(), isCancelable() ? Cancelable::Yes : Cancelable::No);
}

TextInputEvent::TextInputEvent(const QString& text) : Event(Input, Bubbles::Yes, Cancelable::Yes), text(text) {}

Ref<Event> TextInputEvent::clone() const
{
    return make<TextInputEvent>(text);
}

} // namespace rillex
