#pragma once

#include "runtime/event/event_dispatcher.h"
#include "runtime/time/ease.h"

namespace rillex {

struct Keyframe {
    double time = 0; // milliseconds from the start
    double value = 0;
    Ease ease {}; // of the segment that ends here; linear when there is none
};

// The way of one property through its keyframes. After the last one its value stays.
struct MotionPath {
    QString property;
    QList<Keyframe> keyframes;
};

// Moves properties of a target along keyframes, with an ease for the run as a whole. It lives on while it plays.
class Motion : public EventDispatcher {
public:
    Weak<Object> target;
    QList<MotionPath> paths;
    double duration = 0; // milliseconds
    Ease ease {};        // linear when there is none

    void play();
    void stop(); // leaves everything where it is, and reports nothing
    bool isPlaying() const;

    inline static const QString End = u"effectEnd"_s; // a run came to its end

private:
    void moveTo(double milliseconds);
};

} // namespace rillex
