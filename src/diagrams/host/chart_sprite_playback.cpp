// Playing is the graphic's affair; these are the answers without one.
#include "diagrams/host/chart_sprite.h"

#include "presentation/slide/slide_element_event_constants.h"

namespace rillex::diagrams {

void ChartSprite::playAnimation(bool autoPlay)
{
    // Playing can send events whose listeners clear this sprite. The local Ref keeps the graphic
    // until its call returns, and the other calls that start, stop or step do the same. With
    // neither graphic nor node, nothing is sent.
    if (const Ref<HostedGraphic> graphic = _graphic)
        graphic->playAnimation(autoPlay);
    else if (_data) // its node could not be drawn, and the slide's run waits for it
        dispatch(presentation::SlideElementEventConstants::EVENT_ALL_ANIMATION_COMPLETE, Bubbles::Yes, Cancelable::Yes);
}

void ChartSprite::stopAnimation()
{
    if (const Ref<HostedGraphic> graphic = _graphic)
        graphic->stopAnimation();
}

void ChartSprite::setBoolAnimation(bool animated)
{
    // Kept here as well as passed on, so that the getter answers without a graphic.
    _boolAnimation = animated;
    if (_graphic)
        _graphic->setBoolAnimation(animated);
}

void ChartSprite::setAnimateFromLast(bool fromLast)
{
    _animateFromLast = fromLast;
    if (_graphic)
        _graphic->setAnimateFromLast(fromLast);
}

void ChartSprite::setAnimationSpeed(double factor)
{
    // Not kept by the sprite: a factor set before there is a graphic is lost.
    if (_graphic)
        _graphic->setAnimationSpeed(factor);
}

bool ChartSprite::isAnimationPlaying() const
{
    // Without a graphic the sprite counts as playing and as completed at once, so neither answer
    // may be taken as the opposite of the other.
    return !_graphic || _graphic->isAnimationPlaying();
}

bool ChartSprite::isAnimationCompleted() const
{
    return !_graphic || _graphic->isAnimationCompleted();
}

bool ChartSprite::isSequenceAnimationCompleted() const
{
    // True without a graphic, which fits hasSequenceAnimation() being false then: there are no
    // steps left to wait for.
    return !_graphic || _graphic->isSequenceAnimationCompleted();
}

bool ChartSprite::hasSequenceAnimation() const
{
    return _graphic && _graphic->hasSequenceAnimation();
}

bool ChartSprite::takesStepWhileRunning() const
{
    return _graphic && _graphic->takesStepWhileRunning();
}

void ChartSprite::gotoAnimateNext()
{
    if (const Ref<HostedGraphic> graphic = _graphic)
        graphic->gotoAnimateNext();
}

bool ChartSprite::isBackwardAnimation() const
{
    return _graphic && _graphic->isBackwardAnimation();
}

void ChartSprite::setIsBackwardAnimation(bool backward)
{
    // As with the speed, a direction set without a graphic is dropped, and isBackwardAnimation()
    // goes on answering false.
    if (_graphic)
        _graphic->setIsBackwardAnimation(backward);
}

void ChartSprite::gotoAnimatePrevious()
{
    if (const Ref<HostedGraphic> graphic = _graphic)
        graphic->gotoAnimatePrevious();
}

Value ChartSprite::highlightData() const
{
    // The empty Value stands for having no highlight to tell of.
    return _graphic ? _graphic->highlightData() : Value();
}

void ChartSprite::gotoHighlight(const Value& place)
{
    if (const Ref<HostedGraphic> graphic = _graphic)
        graphic->gotoHighlight(place);
}

bool ChartSprite::playHighlightAtPoint(QPointF stagePoint)
{
    const Ref<HostedGraphic> graphic = _graphic;
    // False without a graphic, so the caller can see that the point started nothing.
    return graphic && graphic->playHighlightAtPoint(stagePoint);
}

} // namespace rillex::diagrams
