#pragma once

#include "diagrams/component/diagram_edit_control.h"
#include "runtime/object/join.h"
#include "runtime/time/timer.h"

namespace rillex::diagrams {

class DiagramAllAtOnceAnimation;

// What a presentation does with a diagram: it starts its playback, steps through it, and hears of each step's end. The
// playback's events go on from here; all but EVENT_ANIMATION_FINISHED bubble.
class DiagramAnimationBase : public DiagramEditControl {
public:
    ~DiagramAnimationBase() override;

    void playAnimation(bool autoPlay = false); // during a drawing it plays once that is complete
    void gotoAnimateNext();
    void gotoAnimatePrevious();
    void skipToSequence(int index); // the highlight of a node, from 0
    void gotoHighlight(const Value& position); // one that highlightData() has answered; it jumps there once no step runs
    bool playHighlightAtPoint(QPointF point); // in the diagram's coordinates; false where nothing takes the click

    bool boolAutoPlay = false;
    bool isStopAnimation = false; // it was played, and has not been stopped since

    bool isAnimationPlaying() const override;
    bool isAnimationCompleted() const;
    bool isSequenceAnimationCompleted() const;
    bool isBackwardAnimation() const;
    bool hasSequenceAnimation() const;
    bool takesStepWhileRunning() const;
    bool isClickableHighlightSupported() const; // it is a movie with hit areas
    bool isAllAnimationXMLLoaded() const { return _isAllAnimationXMLLoaded; }
    Value highlightData() const;
    DiagramAllAtOnceAnimation* playback() const { return dgAnimation; } // null before the first start of this drawing

protected:
    DiagramAnimationBase();

    // For the drawing
    void removeAnimationEvents(); // at its start: the playback is dropped
    void resumePlayback(); // all is in its place, and Event::Complete follows: it plays where that was asked for
    void loadIntroAnimation(); // after Event::Complete

    // For the edits
    void loadSequenceAnimationXMl(); // from the first node on
    bool stopPlayback(); // false where nothing was played: the drawing is still as it was

private:
    void startBackgroundSWFAnimation();
    void startDiagramAnimation();
    void playbackTold(Event& event);
    std::optional<int> highlightAt(QPointF point) const;

    Assets animationAssets() const;
    void loadMotions(const Xml& part);
    void addHighlightSlide(Xml highlight);

    Ref<DiagramAllAtOnceAnimation> dgAnimation;
    Ref<Object> _start; // owns the wait for the background's movie
    Timer _pause; // before auto-play's next step
    Value _savedPosition;
    Join _preloaded;
    bool _hasAllMotions = false;
    bool _isAllAnimationXMLLoaded = false;
};

} // namespace rillex::diagrams
