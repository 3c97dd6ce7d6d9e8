#pragma once

#include "custom/events/editor_event.h"

namespace rillex::custom {

// What a SpriteScroller tells. All but the first carry its positions after the change, "h" and "v".
struct SpriteScrollerEventConstants {
    inline static const QString SCROLL_BEGIN = u"scrollBeginEvent"_s;
    inline static const QString SCROLL = u"scrollChangeEvent"_s;
    inline static const QString SCROLL_COMPLETE = u"scrollCompleteEvent"_s; // it rests; also after a mere tap
    inline static const QString SCROLL_COMPLETE_MANUAL = u"manualScrollCompleteEvent"_s; // a call of its owner moved it
};

class SpriteScrollEvent : public EditorEvent {
public:
    using EditorEvent::EditorEvent;

    Ref<Event> clone() const override
    {
        return make<SpriteScrollEvent>(type(), data, bubbles() ? Bubbles::Yes : Bubbles::No, isCancelable() ? Cancelable::Yes : Cancelable::No);
    }
};

} // namespace rillex::custom
