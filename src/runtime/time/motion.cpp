/*
 * Plays keyframe paths as one tween on the motion itself, whose eased part of the way becomes a
 * time in milliseconds. At each step, every path with keyframes is read at that time and written
 * to the target, as long as the target still exists.
 */
#include "runtime/time/motion.h"

#include "runtime/time/tween.h"

namespace rillex {

// Needs at least one keyframe, and all sorted by time. With 10 at 0 ms and 30 at 200 ms, a time of
// 50 gives a part of 0.25 and, without an ease, 15.
static double valueAt(const QList<Keyframe>& keyframes, double time)
{
    const auto next = std::find_if(keyframes.cbegin(), keyframes.cend(), [time](const Keyframe& keyframe) { return keyframe.time > time; });
    if (next == keyframes.cbegin())
        return next->value;
    const Keyframe& last = *std::prev(next);
    if (next == keyframes.cend())
        return last.value;
    const double part = (time - last.time) / (next->time - last.time);
    return last.value + (next->value - last.value) * (next->ease ? next->ease(part) : part);
}

void Motion::play()
{
    // The tween holds the motion, which so lives on until the end.
    const Ref<Motion> self = this;
    const Callback<double> step = [self](double part) { self->moveTo(part * self->duration); };
    const Callback<> report = [self] { self->dispatch(End); };
    // Linear is named here because a tween without an ease would run with quad-out.
    tweenSteps(this, u"play"_s, duration / 1000, step, { .ease = ease ? ease : ease::linear, .onComplete = report });
}

void Motion::stop()
{
    stopTweens(this);
}

bool Motion::isPlaying() const
{
    return isTweening(this);
}

void Motion::moveTo(double milliseconds)
{
    for (const MotionPath& path : QList(paths)) { // a setter may set up the next run
        if (const Ref<Object> moved = target.lock(); moved && !path.keyframes.isEmpty())
            moved->setProperty(path.property, valueAt(path.keyframes, milliseconds));
    }
}

} // namespace rillex
