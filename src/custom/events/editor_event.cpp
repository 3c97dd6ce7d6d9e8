#include "custom/events/editor_event.h"

namespace rillex::custom {

EditorEvent::EditorEvent(const QString& type, const Value& data, Bubbles bubbles, Cancelable cancelable)
    : Event(type, bubbles, cancelable), data(data)
{
}

Ref<Event> EditorEvent::clone() const
{
    return make<EditorEvent>(type(), data, bubbles() ? Bubbles::Yes : Bubbles::No, isCancelable() ? Cancelable::Yes : Cancelable::No);
}

QString EditorEvent::toString() const
{
    return u"[ComponentEvent type=\"%1\" bubbles=%2 cancelable=%3]"_s.arg(type(), Value(bubbles()).toText(), Value(isCancelable()).toText());
}

} // namespace rillex::custom
