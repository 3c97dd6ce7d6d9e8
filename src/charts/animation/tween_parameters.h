#pragma once

#include "runtime/time/tween.h"

namespace rillex::charts {

// What one tween of an entrance is given: when it starts, how it eases, where it ends and whom it tells.
struct TweenParameters {
    Ease ease = ease::linear;
    double delay = 0;
    TweenEnds ends {};
    Callback<> onStart {};
    Callback<> onUpdate {};
    Callback<> onComplete {};

    void setEnd(const QString& property, double value);
    std::optional<double> end(const QString& property) const;

    // "onComplete" is called once in any case: at once without a target, and a moment later when the tween is stopped or lost.
    void play(Object* target, double seconds) const;
    // Puts the target where the tween would end, whether that runs or not.
    void arrive(Object* target) const;
};

} // namespace rillex::charts
