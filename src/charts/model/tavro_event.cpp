/*
 * Clones an event as a TavroEvent again, with its type, data and flags.
 */
#include "charts/model/tavro_event.h"

namespace rillex::charts {

Ref<Event> TavroEvent::clone() const
{
    return make<TavroEvent>(type(), data, bubbles() ? Bubbles::Yes : Bubbles::No, isCancelable() ? Cancelable::Yes : Cancelable::No);
}

} // namespace rillex::charts
