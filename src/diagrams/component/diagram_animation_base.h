#pragma once

#include "diagrams/component/diagram_edit_control.h"

namespace rillex::diagrams {

// What a presentation does with a diagram: it starts its playback, steps through it, and hears of each step's end.
class DiagramAnimationBase : public DiagramEditControl {
public:
    void playAnimation(bool autoPlay = false); // during a drawing it plays once that is complete
    void gotoAnimateNext();
    void gotoAnimatePrevious();
    void skipToSequence(int index); // the highlight of a node, from 0
    void gotoHighlight(const Value& position); // one that highlightData() has answered
    bool playHighlightAtPoint(QPointF point); // in the diagram's coordinates; false where nothing takes the click

    bool boolAutoPlay = false;
    bool isStopAnimation = false; // it was played, and has not been stopped since

    bool isAnimationCompleted() const;
    bool isSequenceAnimationCompleted() const;
    bool isBackwardAnimation() const;
    bool hasSequenceAnimation() const;
    bool isClickableHighlightSupported() const;
    bool isAllAnimationXMLLoaded() const;
    Value highlightData() const;

protected:
    // For the drawing
    void removeAnimationEvents(); // at its start: the playback is dropped
    void resumePlayback(); // all is in its place, and Event::Complete follows: it plays where that was asked for
    void loadIntroAnimation(); // after Event::Complete

    // For the edits
    void loadSequenceAnimationXMl(); // from the first node on
    bool stopPlayback(); // false where nothing was played: the drawing is still as it was

private:
    bool _isPlayDue = false;
};

} // namespace rillex::diagrams
