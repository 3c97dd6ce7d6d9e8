/*
 * Carries a property's name with its old and new value, under one fixed type that listeners
 * register for. The values are whatever the sender passes; nothing here compares them, so an event
 * with two equal values is possible.
 */
#pragma once

#include "runtime/event/event.h"

namespace rillex {

// A named property of the event's target has been set.
class PropertyChangeEvent : public Event {
public:
    inline static const QString Update = u"propertyChange"_s;

    PropertyChangeEvent(
        const QString& property, const Value& oldValue, const Value& newValue, Bubbles bubbles = Bubbles::No, Cancelable cancelable = Cancelable::No)
        : Event(Update, bubbles, cancelable), propertyName(property), oldValue(oldValue), newValue(newValue)
    {
    }

    QString propertyName;
    Value oldValue;
    Value newValue;

    Ref<Event> clone() const override
    {
        // The type isn't passed, since the constructor sets Update itself.
        return make<PropertyChangeEvent>(
            propertyName, oldValue, newValue, bubbles() ? Bubbles::Yes : Bubbles::No, isCancelable() ? Cancelable::Yes : Cancelable::No);
    }
};

} // namespace rillex
