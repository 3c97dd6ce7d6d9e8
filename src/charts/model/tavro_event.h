#pragma once

#include "runtime/event/data_event.h"

namespace rillex::charts {

// What charts announce, under the names of ChartEventConstants: TavroEvent(type, data, bubbles, cancelable).
class TavroEvent : public DataEvent {
public:
    using DataEvent::DataEvent;

    Ref<Event> clone() const override;
    QString toString() const override { return describe(u"ComponentEvent"_s); }
};

} // namespace rillex::charts
