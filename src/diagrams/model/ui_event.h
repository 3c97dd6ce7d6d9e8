#pragma once

#include "runtime/event/data_event.h"

namespace rillex::diagrams {

// What diagrams announce with a payload, under the names of DiagramEventConstants.
class UIEvent : public DataEvent {
public:
    using DataEvent::DataEvent;

    Ref<Event> clone() const override;
    QString toString() const override { return describe(u"ComponentEvent"_s); }
};

} // namespace rillex::diagrams
