/*
 * Holds one time for an entrance, and works out parts and frames from it on demand. rewind() puts
 * the time before everything, run() moves it on with a linear tween, and settle() puts it at the
 * end.
 */
#include "charts/types/picture/entrance_clock.h"

#include "runtime/object/numbers.h"
#include "runtime/time/beats.h"

namespace rillex::charts {

void EntranceClock::rewind()
{
    _run = nullptr;
    _time = -atRest;
    _isOver = false;
}

void EntranceClock::run(double seconds, const Callback<>& tick, const Callback<>& ended)
{
    seconds = _time == atRest || !std::isfinite(seconds) ? 0 : std::max(seconds, 0.0);
    const Ref<Run> run = _run = make<Run>();
    const Callback<double> step(run, [this, seconds, tick](double part) {
        // The time never runs backwards, so a late step can't undo settle().
        _time = std::max(_time, part * seconds);
        tick();
    });
    const Callback<> finish(run, [this, tick, ended] {
        // Set before the calls, so that the last tick draws the final state and ended() finds the
        // clock over.
        _time = atRest;
        _isOver = true;
        tick();
        ended();
    });
    tweenSteps(run, u"time"_s, seconds, step, { .ease = ease::linear, .onComplete = finish, .onLost = finish });
}

void EntranceClock::settle()
{
    _time = atRest;
    if (_run)
        stopTweens(_run);
}

double EntranceClock::partOf(double start, double seconds, const Ease& easing) const
{
    // Tested first, so a length of 0 never reaches the division.
    if (_time >= start + seconds)
        return 1;
    return _time <= start ? 0 : easing((_time - start) / seconds);
}

int EntranceClock::frameOf(double start, int first, int last) const
{
    // From 10 to 40, half the way gives 25; it works downwards too.
    return first + toInteger((last - first) * partOf(start, secondsOf(first, last)));
}

double EntranceClock::secondsOf(int first, int last)
{
    return std::abs(last - first) / Beats::perSecond;
}

} // namespace rillex::charts
