#pragma once

#include "charts/animation/tween_parameters.h"

namespace rillex::charts {

// One tween of an entrance, from the moment that its target is put into its start state.
struct AnimationStage {
    Weak<Object> target {};
    TweenParameters parameters {};
    double duration = 0;
    bool isAwaited = true; // the item's entrance isn't complete without it
    bool isOver = false;
    Callback<> end {}; // once it plays

    void play(Object& owner, const Callback<>& ended); // the stage must stay where it is for as long as its owner lives
    void settle();                                     // puts the target in place; what is left of the stage takes no time
};

} // namespace rillex::charts
