#pragma once

#include "runtime/event/event_dispatcher.h"
#include "runtime/time/timer.h"

namespace rillex::presentation {

class TextBorderSprite;

// Brings in one stroke of a border, as its record says, and tells Event::Complete. It tells "onAnimationStart" when a tween begins.
class TextBorderAnimationUtility : public EventDispatcher {
public:
    void animate(TextBorderSprite& stroke, double groupWidth, bool animated = true);

private:
    void playClip(TextBorderSprite& stroke);
    void complete();

    Timer _delay;
};

} // namespace rillex::presentation
