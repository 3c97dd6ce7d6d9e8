#pragma once

#include "runtime/event/data_event.h"

namespace rillex::suite {

// How requests and the suite's parts report, under the names of JWEventConstants.
using UIEvent = DataEvent;

} // namespace rillex::suite
