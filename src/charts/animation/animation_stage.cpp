#include "charts/animation/animation_stage.h"

#include "runtime/time/timer.h"

namespace rillex::charts {

void AnimationStage::play(Object& owner, const Callback<>& ended)
{
    end = { &owner, [this, ended] {
               if (!std::exchange(isOver, true))
                   ended();
           } };
    TweenParameters played = parameters;
    played.onComplete = end;
    played.play(target.get(), duration);
}

void AnimationStage::settle()
{
    if (!isOver) {
        parameters.arrive(target.get());
        if (end)
            callLater(0, end); // a tween notices that its target is gone only when its delay is over
    }
    parameters.ends.clear();
    parameters.delay = duration = 0;
}

} // namespace rillex::charts
