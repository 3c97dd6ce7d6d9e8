/*
 * Plays a clip straight to its rest frame or steps through it on a timer. Both ways lead to end,
 * which dispatches End, while stop halts either without it.
 */
#include "diagrams/elements/number_animator.h"

namespace rillex::diagrams {

void NumberAnimator::startAnimation()
{
    _clip->setVisible(true);
    _clip->goToAndStop(1);
    _clip->playTo(_endFrame, { .onArrival = { this, &NumberAnimator::end } });
}

void NumberAnimator::startAnimationCounter(const Roll& roll)
{
    _roll = roll;
    _clip->goToAndStop(1);
    _timer.start(roll.startDelay, { this, [this] {
                                       _clip->setVisible(true);
                                       _timer.start(_roll.tickDelay, { this, &NumberAnimator::rollOn }, Timer::endless);
                                   } });
}

void NumberAnimator::stop()
{
    _timer.stop();
    _clip->stop();
}

void NumberAnimator::rollOn()
{
    // The sum keeps its fraction between ticks: a loop value of 2.5 gives 2.5, 5, 7.5.
    _frame += _roll.loopValue;
    _clip->goToAndStop(toInteger(_frame));
    if (_clip->currentFrame() == _clip->totalFrames()) {
        _frame = 0;
        _clip->goToAndStop(1);
        ++_loops;
        dispatch(LoopComplete);
    }
    // With a fractional loop value the loops never match, and the tick limit ends the roll.
    if ((_loops == _roll.loopValue - 1 && _clip->currentFrame() >= _endFrame) || _timer.count() >= _roll.ticks)
        end();
}

void NumberAnimator::end()
{
    _timer.stop();
    _clip->goToAndStop(_endFrame);
    dispatch(End);
}

} // namespace rillex::diagrams
