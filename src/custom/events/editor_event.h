#pragma once

#include "runtime/event/event.h"

namespace rillex::custom {

// What controls, screens and views announce: a type, and a payload of any kind.
//
//     dispatch<EditorEvent>(EditorEventConstants::BUTTON_CLICK, record({ { u"selected"_s, isSelected() } }));
class EditorEvent : public Event {
public:
    explicit EditorEvent(const QString& type, const Value& data = {}, Bubbles bubbles = Bubbles::No, Cancelable cancelable = Cancelable::No);

    Value data;

    Ref<Event> clone() const override; // shares the payload
    QString toString() const;
};

} // namespace rillex::custom
