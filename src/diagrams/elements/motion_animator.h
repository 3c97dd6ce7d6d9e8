#pragma once

#include "diagrams/elements/control.h"
#include "runtime/display/motion_player.h"

namespace rillex::diagrams {

// Plays a motion on an element at the diagrams' speed, and tells EVENT_END_MOTION_ANIMATION. Without animation the element
// takes the motion's last state at once.
class MotionAnimator : public EventDispatcher {
public:
    MotionAnimator(const Xml& motion, DisplayObject* target, Animated animated);

    void play(); // it lives on until the end
    void stop() { _animator->stop(); } // neither tells an end
    void finish() { _animator->finish(); }

    // A copy of the motion, as short as the model's speed makes it.
    static Xml adjusted(const Xml& motion, Animated animated);

private:
    Ref<MotionPlayer> _animator;
};

} // namespace rillex::diagrams
