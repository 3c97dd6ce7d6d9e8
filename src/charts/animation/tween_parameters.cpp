/*
 * Keeps the end values of a tween by property name and either plays towards them or jumps there.
 * Both ways read the same list, so an entrance that is cut short ends in the same state as one
 * that ran through.
 */
#include "charts/animation/tween_parameters.h"

namespace rillex::charts {

void TweenParameters::setEnd(const QString& property, double value)
{
    // Removing the old entry first keeps one end for each property, so the latest call wins.
    ends.removeIf([&](const auto& end) { return end.first == property; });
    ends.append({ property, value });
}

std::optional<double> TweenParameters::end(const QString& property) const
{
    for (const auto& [name, value] : ends) {
        if (name == property)
            return value;
    }
    return {};
}

void TweenParameters::play(Object* target, double seconds) const
{
    if (!target)
        return onComplete();
    tween(target, seconds, ends,
        { .delay = delay, .ease = ease, .onStart = onStart, .onUpdate = onUpdate, .onComplete = onComplete, .onLost = onComplete });
}

void TweenParameters::arrive(Object* target) const
{
    if (!target)
        return;
    for (const auto& [name, value] : ends) {
        // The tween is stopped first, or its next step would overwrite the end value. Only
        // properties listed in ends are touched.
        stopTweens(target, name);
        target->setProperty(name, value);
    }
}

} // namespace rillex::charts
