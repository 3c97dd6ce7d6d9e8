/*
 * Copies an event into a new one with the same type, payload and flags.
 */
#include "custom/events/editor_event.h"

namespace rillex::custom {

Ref<Event> EditorEvent::clone() const
{
    return make<EditorEvent>(type(), data, bubbles() ? Bubbles::Yes : Bubbles::No, isCancelable() ? Cancelable::Yes : Cancelable::No);
}

} // namespace rillex::custom
