#pragma once

#include "runtime/time/tween.h"

namespace rillex::charts {

// The time of an item's own entrance. Whatever enters asks how far it has come, so a hundred icons need one tween. While the item is
// hidden nothing has begun, and at rest everything has arrived.
class EntranceClock {
public:
    // Of the chart's "item" entry, as they come out for this item
    double delay = 0;
    double duration = 0;
    Ease ease = ease::linear;

    void rewind();
    void run(double seconds, const Callback<>& tick, const Callback<>& ended); // without time it ends inside the call
    void settle(); // everything has arrived; a run under way ends a moment later

    bool isOver() const { return _isOver; }
    bool hasReached(double moment) const { return _time >= moment; }
    double partOf(double start, double seconds, const Ease& easing = ease::linear) const; // 0 before, 1 afterwards
    double part() const { return partOf(delay, duration, ease); }

    // For a clip that plays at its own speed
    int frameOf(double start, int first, int last) const;
    static double secondsOf(int first, int last);

private:
    struct Run : Object {};
    static constexpr double atRest = std::numeric_limits<double>::infinity();

    Ref<Run> _run;
    double _time = atRest;
    bool _isOver = true;
};

} // namespace rillex::charts
