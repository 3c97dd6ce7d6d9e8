/*
 * Gives pages and loaders an event that carries data, and that keeps its type, data and both flags
 * when cloned.
 */
#pragma once

#include "runtime/event/data_event.h"

namespace rillex::infographics {

class UIEvent : public DataEvent {
public:
    using DataEvent::DataEvent;

    Ref<Event> clone() const override
    {
        return make<UIEvent>(type(), data, bubbles() ? Bubbles::Yes : Bubbles::No, isCancelable() ? Cancelable::Yes : Cancelable::No);
    }

    QString toString() const override { return describe(u"InfoGraphicsEvent"_s); }
};

} // namespace rillex::infographics
