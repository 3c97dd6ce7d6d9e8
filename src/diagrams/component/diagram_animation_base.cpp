#include "diagrams/component/diagram_animation_base.h"

#include "diagrams/model/words.h"

namespace rillex::diagrams {

// So far a diagram only stands: its run ends as it begins.
void DiagramAnimationBase::playAnimation(bool autoPlay)
{
    boolAutoPlay = autoPlay;
    _isPlayDue = !isDrawn();
    if (!_isPlayDue)
        callLater(0, { this, [this] { dispatch(EVENT_ALL_ANIMATION_COMPLETE, Bubbles::Yes, Cancelable::Yes); } });
}

void DiagramAnimationBase::gotoAnimateNext() {}
void DiagramAnimationBase::gotoAnimatePrevious() {}
void DiagramAnimationBase::skipToSequence(int) {}
void DiagramAnimationBase::gotoHighlight(const Value&) {}
bool DiagramAnimationBase::playHighlightAtPoint(QPointF) { return false; }
bool DiagramAnimationBase::isAnimationCompleted() const { return !_isPlayDue; }
bool DiagramAnimationBase::isSequenceAnimationCompleted() const { return !_isPlayDue; }
bool DiagramAnimationBase::isBackwardAnimation() const { return false; }
bool DiagramAnimationBase::hasSequenceAnimation() const { return false; }
bool DiagramAnimationBase::isClickableHighlightSupported() const { return false; }
bool DiagramAnimationBase::isAllAnimationXMLLoaded() const { return false; }
Value DiagramAnimationBase::highlightData() const { return {}; }
void DiagramAnimationBase::removeAnimationEvents() {}
void DiagramAnimationBase::loadIntroAnimation() {}
void DiagramAnimationBase::loadSequenceAnimationXMl() {}

void DiagramAnimationBase::resumePlayback()
{
    if (_isPlayDue)
        playAnimation(boolAutoPlay);
}

bool DiagramAnimationBase::stopPlayback()
{
    _isPlayDue = false;
    return std::exchange(isStopAnimation, false);
}

} // namespace rillex::diagrams
