#pragma once

#include "runtime/event/input_events.h"
#include "runtime/object/callback.h"
#include "runtime/time/timer.h"

#include <array>

namespace rillex {
class Stage;
}

namespace rillex::custom {

// Follows one touch from the press to the release: when it has moved far enough to be a drag, how far it drags, and how
// fast it lets go. All distances are in stage pixels, velocities in stage pixels per millisecond.
class TouchScrollHelper : public Object {
public:
    // What a drag tells, in this order. A mere tap tells only of its release.
    Callback<> scrollBeginFunction;
    Callback<QPointF> dragFunction; // how far the pointer is from where the drag began
    Callback<> mouseUpFunction;
    Callback<QPointF> throwFunction; // the velocity; 0 when the finger had come to rest

    bool canScrollHorizontally = true; // whether movement in this direction makes a drag
    bool canScrollVertically = true;
    double scrollSlop = 0;    // what a finger may move before that counts as a drag
    double maxScrollRate = 0; // the most steps of a drag in a second; 0: one for every move

    // A touch that goes down while the last scroll still runs drags from its first move on.
    void startScrollWatch(const PointerEvent& press, Stage* stage);
    void stopScrollWatch();
    void endTouchScroll(); // the owner: its scroll has come to rest
    bool isScrolling() const { return _isScrolling; } // from the begin of a drag until endTouchScroll()

private:
    struct Sample {
        QPointF offset;
        double time = 0;
    };
    static constexpr int EVENT_HISTORY_LENGTH = 5;

    void mouseMoveHandler(PointerEvent& event);
    void mouseUpHandler(Event& event);
    void dragTimerHandler();
    void beginDrag(QPointF stagePosition);
    void drag(QPointF offset, double time);
    bool catchUp(); // makes the step that waits; false when there is none

    void addMouseEventHistory(QPointF stagePosition, double time);
    int sampleCount() const { return std::min(mouseEventLength, EVENT_HISTORY_LENGTH); }
    const Sample& sample(int index) const; // 0 is the oldest that is left
    QPointF throwVelocity() const;
    QPointF calculateThrowVelocity() const;
    QPointF calculateFinalDragVelocity() const;

    bool _isScrolling = false;
    Weak<Stage> _stage; // while the touch lasts
    double startTime = 0;
    QPointF mouseDownedPoint;
    QPointF scrollGestureAnchorPoint;

    Timer dragTimer; // runs while steps must wait
    std::optional<Sample> mostRecentDrag; // the step that waits: from the anchor, at the clock's time

    std::array<Sample, EVENT_HISTORY_LENGTH> mouseEventHistory; // a ring: from the press, since the press
    int mouseEventLength = 0; // all samples since the press
};

} // namespace rillex::custom
