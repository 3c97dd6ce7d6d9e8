/*
 * Stores an event's type and flags, and makes an unsent copy from these alone.
 */
#include "runtime/event/event.h"

namespace rillex {

Event::Event(const QString& type, Bubbles bubbles, Cancelable cancelable) : _type(type), _bubbles(bubbles), _cancelable(cancelable) {}

Ref<Event> Event::clone() const
{
    return make<Event>(_type, _bubbles, _cancelable);
}

} // namespace rillex
