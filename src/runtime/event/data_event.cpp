/*
 * Builds an event around a Value, copies it with its type, payload and flags, and describes it
 * without the payload.
 */
#include "runtime/event/data_event.h"

namespace rillex {

DataEvent::DataEvent(const QString& type, const Value& data, Bubbles bubbles, Cancelable cancelable) : Event(type, bubbles, cancelable), data(data) {}

Ref<Event> DataEvent::clone() const
{
    return make<DataEvent>(type(), data, bubbles() ? Bubbles::Yes : Bubbles::No, isCancelable() ? Cancelable::Yes : Cancelable::No);
}

QString DataEvent::toString() const
{
    return describe(u"ComponentEvent"_s);
}

QString DataEvent::describe(const QString& name) const
{
    // One call of arg fills all four places at once, so a "%3" within the type stays as it is.
    return u"[%1 type=\"%2\" bubbles=%3 cancelable=%4]"_s.arg(name, type(), Value(bubbles()).toText(), Value(isCancelable()).toText());
}

} // namespace rillex
