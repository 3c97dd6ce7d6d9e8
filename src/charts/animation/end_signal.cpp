/*
 * Sends an event when an animation ends, and begin() first ends the one before, so that no end
 * goes untold.
 */
#include "charts/animation/end_signal.h"

#include "charts/model/tavro_event.h"

namespace rillex::charts {

Callback<> EndSignal::begin(EventDispatcher& sender, const QString& event)
{
    std::exchange(_end, {})();
    _animation.begin({ &sender, [&sender, event] { sender.dispatch<TavroEvent>(event); } });
    _end = _animation.part();
    _animation.close();
    return _end;
}

} // namespace rillex::charts
