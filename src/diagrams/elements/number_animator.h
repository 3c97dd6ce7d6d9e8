#pragma once

#include "runtime/display/clip.h"
#include "runtime/time/timer.h"

namespace rillex::diagrams {

// Brings the clip of one character to the frame on which it rests. It ends with its owner.
class NumberAnimator : public EventDispatcher {
public:
    NumberAnimator(Clip* clip, int endFrame) : _clip(clip), _endFrame(endFrame) {}

    // Through a strip of digits: each tick moves on by the loop value, and it goes round once less than that.
    struct Roll {
        double startDelay = 0; // milliseconds
        double tickDelay = 0;
        int ticks = 0;
        double loopValue = 0;
    };

    void startAnimation(); // plays from the first frame
    void startAnimationCounter(const Roll& roll);
    void stop();

    inline static const QString End = u"endNumberAnimation"_s;
    inline static const QString LoopComplete = u"onLoopComplete"_s;

private:
    void rollOn();
    void end();

    Ref<Clip> _clip;
    int _endFrame;
    Roll _roll;
    double _frame = 0;
    int _loops = 0;
    Timer _timer;
};

} // namespace rillex::diagrams
