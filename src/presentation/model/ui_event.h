#pragma once

#include "runtime/event/data_event.h"

namespace rillex::presentation {

// What the engine announces with a payload, under the names of JQEventsConstants.
class UIEvent : public DataEvent {
public:
    using DataEvent::DataEvent;

    Ref<Event> clone() const override;
    QString toString() const override { return describe(u"com.tavro.orvane.events.UIEvent"_s); }
};

} // namespace rillex::presentation
