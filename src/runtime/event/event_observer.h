#pragma once

#include "runtime/event/event_dispatcher.h"

namespace rillex {

// For tools: hears events of all types, at their target and at each dispatcher that they bubble to, before the listeners there.
// There is one observer at a time; it ends with its owner.
using EventObserver = Callback<EventDispatcher&, Event&>;
void observeEvents(const EventObserver& observer);

} // namespace rillex
