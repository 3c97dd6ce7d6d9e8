/*
 * Copies an event as a UIEvent with the same type, payload and flags.
 */
#include "diagrams/model/ui_event.h"

namespace rillex::diagrams {

Ref<Event> UIEvent::clone() const
{
    return make<UIEvent>(type(), data, bubbles() ? Bubbles::Yes : Bubbles::No, isCancelable() ? Cancelable::Yes : Cancelable::No);
}

} // namespace rillex::diagrams
