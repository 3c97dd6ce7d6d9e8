#pragma once

#include "runtime/event/data_event.h"

namespace rillex::custom {

// What controls, screens and views announce: a type, and a payload of any kind.
//
//     dispatch<EditorEvent>(EditorEventConstants::BUTTON_CLICK, record({ { u"selected"_s, isSelected() } }));
class EditorEvent : public DataEvent {
public:
    using DataEvent::DataEvent;

    Ref<Event> clone() const override;
};

} // namespace rillex::custom
