/*
 * Runs a walk as a chain of callbacks: playStep() fades out the old callout, calloutHidden()
 * empties it and has the derived class leave the step, stepLeft() has it show the current one,
 * stepShown() fades the callout in, and endStep() reports and may go on by itself. setUp() has to
 * come first, as it counts the steps and provides the callout; without a callout, playStep() just
 * ends the walk. Steps and stops raise _orders, by which endStep() notices that a listener has
 * given a new order.
 */
#include "table/playback/step_walk.h"

#include "custom/events/editor_event.h"
#include "presentation/slide/slide.h"
#include "presentation/slide/slide_element_event_constants.h"
#include "presentation/slide/slide_run.h"
#include "runtime/time/tween.h"

namespace rillex::table {

using namespace presentation::SlideElementEventConstants;

namespace {

constexpr double fadeSeconds = 0.3;
constexpr double autoPlayHoldSeconds = 1;

} // namespace

StepWalk::StepWalk(Sprite& view) : _view(&view) {}

void StepWalk::playAnimation(bool autoPlay)
{
    // Listeners are told along the way and may drop the walk's owner, so this reference keeps the
    // walk until the method is done.
    const Ref<StepWalk> alive = this;
    if (!setUp())
        return;
    _autoPlay = autoPlay;
    // With 4 steps, a backward walk starts at index 3, a forward one at the plain view.
    _index = animateFromLast ? _count - 1 : -1;
    playStep();
}

void StepWalk::gotoAnimateNext()
{
    animateFromLast = false;
    advance();
}

void StepWalk::gotoAnimatePrevious()
{
    animateFromLast = true;
    advance();
}

Value StepWalk::highlightData() const
{
    return record({ { u"autoPlay"_s, _autoPlay }, { u"index"_s, _index }, { u"boolAnimateFromLast"_s, animateFromLast } });
}

void StepWalk::gotoHighlight(const Value& place)
{
    const Ref<StepWalk> alive = this;
    if (place.isNone())
        return;
    animateFromLast = place[u"boolAnimateFromLast"_s].toFlag();
    if (!setUp())
        return;
    // Both ends are valid places: -1 is the plain view, and _count is past the last step, where
    // stepLeft() ends the walk. With 3 steps, an index of 7 becomes 3.
    _index = std::clamp(place[u"index"_s].toInteger(), -1, _count);
    _autoPlay = place[u"autoPlay"_s].toFlag();
    playStep();
}

// A callout that was to stay for a moment stays.
void StepWalk::endAutoPlay()
{
    const bool isHeld = _isPlaying && _callout && _callout->isVisible() && _callout->alpha() == 1;
    if (!std::exchange(_autoPlay, false) || !isHeld)
        return;
    stopTweens(callout());
    // During the hold, advance() has already moved the index on, so it is taken back: a forward
    // walk that still shows step 2 has 3 here and returns to 2.
    _index += animateFromLast ? 1 : -1;
    _isPlaying = false;
    _isStepCompleted = true;
}

void StepWalk::stopAnimation(Reset reset, bool completed)
{
    ++_orders;
    _isCompleted = completed;
    _isStepCompleted = true;
    _isPlaying = false;
    if (reset == Reset::Yes) {
        _index = -1;
        _count = 0;
        _autoPlay = false;
    }
    if (_callout) {
        stopTweens(callout());
        _callout->setVisible(false);
    }
    // The movement has to stop before the view is put back, or it would carry on from there.
    stopMoving();
    comeToRest();
}

void StepWalk::setCalloutStyle(const custom::VOCalloutSlideshow& style)
{
    _calloutStyle = style;
    if (_callout)
        _callout->setVoStyle(style);
}

void StepWalk::removeCallout()
{
    stopAnimation();
    if (const Ref<CalloutBox> box = std::exchange(_callout, {}).lock())
        box->removeFromParent();
}

double StepWalk::duration(double seconds) const
{
    // A speed below 1 counts as 1; at a speed of 3, a fade of 0.3 seconds takes 0.1.
    return boolAnimation ? seconds / std::max(animationSpeed, 1) : 0;
}

bool StepWalk::setUp()
{
    stopAnimation();
    _count = _view ? prepare() : 0;
    if (_count == 0) {
        endWalk();
        return false;
    }
    const Ref<CalloutBox> box = _callout ? _callout.lock() : createCallout();
    _callout = _view->addChild(box);
    box->setVoStyle(_calloutStyle);
    box->setVisible(false);
    return true;
}

// --- A step

void StepWalk::advance(double delay)
{
    // Forward may go one past the last step, which ends the walk; backward stays at -1 however
    // often it is called.
    _index = animateFromLast ? std::max(_index - 1, -1) : std::min(_index + 1, _count);
    playStep(delay);
}

void StepWalk::playStep(double delay)
{
    const Ref<StepWalk> alive = this;
    ++_orders;
    stopMoving();
    if (!_callout)
        return endWalk();
    if (_count > 0) { // also on the way out of the last step
        _isPlaying = true;
        _isCompleted = _isCompleted && !hasStep();
        _isStepCompleted = false;
    }
    stopTweens(callout());
    if (_callout->isVisible() && _callout->alpha() == 1)
        tween(callout(), duration(fadeSeconds), { { u"alpha"_s, 0 } }, { .delay = delay, .onComplete = { this, &StepWalk::calloutHidden } });
    else
        calloutHidden();
}

void StepWalk::calloutHidden()
{
    _callout->setVisible(false);
    _callout->setDirection({});
    _callout->clearContent();
    leaveStep({ this, &StepWalk::stepLeft });
}

void StepWalk::stepLeft()
{
    // hasStep() also holds for -1, so the plain view is shown like a step, and an index of _count
    // leads to the end.
    if (hasStep() && _callout)
        showStep(_index, { this, &StepWalk::stepShown });
    else
        endWalk();
}

void StepWalk::stepShown()
{
    if (!_callout || !_callout->isValidLabel())
        return endStep();
    _callout->setAlpha(0);
    _callout->setVisible(true);
    tween(callout(), duration(fadeSeconds), { { u"alpha"_s, 1 } }, { .onComplete = { this, &StepWalk::endStep } });
}

void StepWalk::endStep()
{
    const Ref<Sprite> view = _view.lock(); // a listener may drop it
    if (const auto* slide = view ? view->ancestor<presentation::Slide>() : nullptr) // a linked one hears of no endAutoPlay()
        _autoPlay = _autoPlay && presentation::SlideRun::isAutoPlaying(*slide, true);
    // Backward, auto play rests at the plain view. Forward, it goes on even after the last step,
    // so that the walk gets to its end and reports it.
    const bool goesOn = _autoPlay && !(animateFromLast && _index == -1);
    const int order = _orders;
    _isPlaying = goesOn;
    _isStepCompleted = !goesOn;
    tell(EVENT_ANIMATION_SEQUENCE_COMPLETE);
    // A listener may have asked for a step or a stop during tell(); advancing as well would
    // override it.
    if (goesOn && order == _orders)
        advance(autoPlayHoldSeconds);
}

void StepWalk::endWalk()
{
    // The index and the count are kept, so that gotoAnimatePrevious() can step back into the walk
    // from its end.
    stopAnimation(Reset::No);
    tell(EVENT_ALL_ANIMATION_COMPLETE);
}

void StepWalk::tell(const QString& type)
{
    if (const Ref<Sprite> view = _view.lock())
        view->dispatch<custom::EditorEvent>(type, Value(), Bubbles::Yes);
}

} // namespace rillex::table
