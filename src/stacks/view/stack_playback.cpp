// How a stack plays.
#include "stacks/view/stack.h"

namespace rillex::stacks {

using namespace StackEventConstant;

static const QString sequenceIndex = u"sequenceIndex"_s;

void Stack::setAnimationSpeed(double factor)
{
    _animationSpeed = factor;
    if (_loader)
        _loader->animationSpeed = factor;
}

void Stack::playAnimation(bool autoPlay)
{
    _boolAutoPlay = autoPlay;
    _isStarted = _playsWhenReady = true;
    isAnimationCompleted = isSequenceAnimationCompleted = false;
    // A failed design ends at once and a ready one starts; one still being filled is hidden until
    // becomeReady() or filledForJump() starts it.
    if (_hasFailed)
        endUnplayed();
    else if (_isReady)
        startPlayback();
    else if (_loader)
        _loader->setVisible(false);
}

void Stack::startPlayback()
{
    // Cleared before addStack(), which would otherwise hide the new loader or wait for a jump. The
    // new loader's becomeReady() then does not start the playback a second time.
    _playsWhenReady = _isGoToSequence = false;
    _isAnimationPlaying = true;
    _isPrevAnimation = animateFromLast;
    _sequenceValue = 0;
    _awaitedHighlight.reset();
    clearSelection();
    addStack();
    if (!_loader)
        return;
    _index = animateFromLast ? std::max(_loader->itemCount() - 1, 0) : 0;
    _loader->startFrame(_index);
}

void Stack::endUnplayed()
{
    _playsWhenReady = _isAnimationPlaying = isBackwardAnimation = false;
    isAnimationCompleted = isSequenceAnimationCompleted = true;
    announce(EVENT_ALL_ANIMATION_COMPLETE);
}

void Stack::stopAnimation()
{
    if (!_isStarted)
        return;
    dispatch(EVENT_EDITABLE);
    _isStarted = _playsWhenReady = _isAnimationPlaying = _isReady = _isGoToSequence = isSequenceAnimationCompleted = false;
    _sequenceValue = 0;
    _awaitedHighlight.reset();
    clearSelection();
    addStack();
}

// --- Steps

bool Stack::takesSteps() const
{
    return _loader && _isReady && (_isStarted || _isGoToSequence);
}

void Stack::gotoAnimateNext()
{
    if (!takesSteps() || _index + 1 >= _loader->itemCount())
        return;
    _isAnimationPlaying = true;
    isSequenceAnimationCompleted = false;
    // The index moves before the step starts, since stepEnded() reads it and may be called during
    // the step; the Ref keeps the loader alive if a listener replaces it.
    Ref(_loader)->startFrame(++_index);
}

void Stack::gotoAnimatePrevious()
{
    if (!takesSteps() || _index <= 0)
        return;
    _isAnimationPlaying = true;
    isAnimationCompleted = isSequenceAnimationCompleted = false;
    // At index 3, item 3 is played back and the index is already 2 when the step ends.
    Ref(_loader)->playPrevFrame(_index--);
}

Value Stack::highlightData() const
{
    // The place before the current item, so that gotoHighlight() with this answer plays the
    // current one again: index 2 gives 1, and 1 leads back to 2.
    return record({ { sequenceIndex, _index - 1 } });
}

void Stack::gotoHighlight(const Value& request)
{
    const int before = std::max(request[sequenceIndex].toInteger(), -1);
    _awaitedHighlight.reset();
    // While a step runs the request waits, and a newer one takes its place; announce() tries it
    // again when the sequence is told complete.
    if (!isSequenceAnimationCompleted) {
        _awaitedHighlight = before;
    } else if (takesSteps() && before < _loader->itemCount() - 1) {
        _index = before;
        isAnimationCompleted = false;
        gotoAnimateNext();
    }
}

void Stack::announce(const QString& type)
{
    dispatch(type, Bubbles::Yes, Cancelable::Yes);
    if (type == EVENT_ANIMATION_SEQUENCE_COMPLETE && _awaitedHighlight)
        gotoHighlight(record({ { sequenceIndex, *_awaitedHighlight } }));
}

// Whoever hears one of these may order the next step at once.
void Stack::stepEnded()
{
    if (_isGoToSequence)
        return;
    const Ref<Stack> alive = this;
    // Taken before the events, because a listener may move _index. In a stack of 4, index 0 tells
    // the backward end, the sequence and the single step; index 3 tells the end of all, and under
    // _boolAutoPlay the sequence too.
    const bool isLast = _index >= _loader->itemCount() - 1;
    isSequenceAnimationCompleted = true;
    isBackwardAnimation = _index > 0;
    if (_index == 0) {
        _isAnimationPlaying = false;
        announce(EVENT_BACKWARD_ANIMATION_COMPLETE);
    }
    if (isLast) {
        isAnimationCompleted = true;
        _isAnimationPlaying = false;
        announce(EVENT_ALL_ANIMATION_COMPLETE);
    }
    // A playback begun at its last item tells the sequence complete once, even though that step
    // counts as the last.
    if (std::exchange(_isPrevAnimation, false))
        announce(EVENT_ANIMATION_SEQUENCE_COMPLETE);
    if (_boolAutoPlay || !isLast)
        announce(EVENT_ANIMATION_SEQUENCE_COMPLETE);
    if (!isLast)
        announce(EVENT_ANIMATION_ONE_AT_TIME_COMPLETE);
}

} // namespace rillex::stacks
