#pragma once

#include "runtime/event/event.h"

namespace rillex {

// An event with a payload of any kind, that its listeners share. Several areas have their own name for it; a listener that
// takes a DataEvent hears them all.
class DataEvent : public Event {
public:
    explicit DataEvent(const QString& type, const Value& data = {}, Bubbles bubbles = Bubbles::No, Cancelable cancelable = Cancelable::No);

    Value data;

    Ref<Event> clone() const override;
    virtual QString toString() const; // without the payload, which may be secret

protected:
    QString describe(const QString& name) const;
};

} // namespace rillex
