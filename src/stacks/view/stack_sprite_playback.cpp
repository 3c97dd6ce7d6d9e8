// Playing is the stack's affair; these are the answers without one.
#include "stacks/view/stack_sprite.h"

#include "presentation/model/jq_model.h"

namespace rillex::stacks {

static constexpr int previewPause = 2000; // milliseconds between two items

void StackSprite::playAnimation(bool autoPlay)
{
    if (const Ref<Stack> stack = _stack) {
        stack->setData(ownDrawingData());
        stack->playAnimation(autoPlay);
    } else if (_node) { // it could not be drawn, and the slide's run waits for it
        dispatch(StackEventConstant::EVENT_ALL_ANIMATION_COMPLETE, Bubbles::Yes, Cancelable::Yes);
    }
}

void StackSprite::stopAnimation()
{
    _pause.stop();
    if (const Ref<Stack> stack = _stack) {
        _awaitsCompletion = true;
        stack->stopAnimation();
    }
}

void StackSprite::setBoolAnimation(bool animated)
{
    if (_stack)
        _stack->boolAnimation = animated;
}

void StackSprite::setAnimateFromLast(bool fromLast)
{
    if (_stack)
        _stack->animateFromLast = fromLast;
}

void StackSprite::setAnimationSpeed(double factor)
{
    if (_stack)
        _stack->setAnimationSpeed(factor);
}

// Whoever asks during the pause has the next item at once.
void StackSprite::gotoAnimateNext()
{
    const Callback<> step(this, [this] {
        if (const Ref<Stack> stack = _stack)
            stack->gotoAnimateNext();
    });
    if (presentation::JQModel::instance().isPreviewPlaying && !_pause.isRunning())
        return _pause.start(previewPause, { this, [this, step] {
                                               if (presentation::JQModel::instance().isPreviewPlaying)
                                                   step();
                                               else // a bubble around it still waits for auto-play
                                                   dispatch(StackEventConstant::EVENT_ANIMATION_SEQUENCE_COMPLETE, Bubbles::Yes, Cancelable::Yes);
                                           } });
    _pause.stop();
    step();
}

void StackSprite::gotoAnimatePrevious()
{
    _pause.stop();
    if (const Ref<Stack> stack = _stack)
        stack->gotoAnimatePrevious();
}

Value StackSprite::highlightData() const
{
    return _stack ? _stack->highlightData() : Value(make<Record>());
}

void StackSprite::gotoHighlight(const Value& place)
{
    if (const Ref<Stack> stack = _stack)
        stack->gotoHighlight(place);
}

} // namespace rillex::stacks
