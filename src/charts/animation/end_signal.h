#pragma once

#include "runtime/event/event_dispatcher.h"
#include "runtime/object/join.h"

namespace rillex::charts {

// Tells the end of each of a part's animations by an event, once: when it completes or is lost, or at the latest before the next begins.
class EndSignal {
public:
    Callback<> begin(EventDispatcher& sender, const QString& event); // the answer is for "onComplete" and "onLost"

private:
    Join _animation;
    Callback<> _end;
};

} // namespace rillex::charts
