#include "charts/animation/animation_stage.h"

namespace rillex::charts {

void AnimationStage::play(Object& owner, const Callback<>& ended)
{
    TweenParameters played = parameters;
    played.onComplete = { &owner, [this, ended] {
        isOver = true;
        ended();
    } };
    played.play(target.get(), duration);
}

void AnimationStage::settle()
{
    if (!isOver)
        parameters.arrive(target.get());
    parameters.ends.clear();
    parameters.delay = duration = 0;
}

} // namespace rillex::charts
