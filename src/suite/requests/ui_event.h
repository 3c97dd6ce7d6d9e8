#pragma once

#include "runtime/event/data_event.h"
#include "runtime/event/event_dispatcher.h"

namespace rillex::suite {

// How requests and the suite's parts report, under the names of JWEventConstants.
using UIEvent = DataEvent;

Value dataOf(const Event& event); // none for a plain event

// Hears the first of the events, in the place of whatever its owner heard of the source before.
void listenOnce(EventDispatcher& source, const QStringList& types, const EventListener& listener);

} // namespace rillex::suite
