#pragma once

#include "diagrams/playback/playback_settings.h"
#include "diagrams/playback/playback_step.h"
#include "diagrams/playback/spotlight.h"

namespace rillex::diagrams {

class SWFLoader;

// One playback of a drawn diagram: where it stands, and how each kind of item moves. What it starts, its step waits for,
// unless a comment says otherwise. The order of things is DiagramAllAtOnceAnimation's affair.
class DiagramAnimation : public EventDispatcher {
public:
    explicit DiagramAnimation(const PlaybackSettings& settings);
    ~DiagramAnimation() override;

    int nodeLength() const { return _nodeLength; }
    int nodeCount() const { return _nodeCount; } // the node that entered last, from 0; -1 where all enter together
    int sequenceCount() const { return _sequenceCount; } // the highlight that is shown or comes next; -1 at the end
    int higlightCount() const { return _higlightCount; } // the step highlights so far; -1 once the last is passed
    int highlightLength() const;

    bool isAnimationPlaying() const { return _isAnimationPlaying; }
    bool isAnimationCompleted() const { return _isAnimationCompleted; }
    bool isSequenceAnimationCompleted() const { return _isSequenceAnimationCompleted; } // no step is running
    bool isBackwardAnimation() const { return _isBackwardAnimation; } // there is a step to go back
    bool isClickableHighlightPlaying() const { return _isClickableHighlightPlaying; } // until a step hides it
    bool isHighlightAnimationPlaying() const { return _spotlight && _spotlight->isPlaying(); }

    void removeHighlightSlide();
    void stopMotionAnimator(); // all that moves comes to its end, and the running step is never told

protected:
    enum class Move { Enter, Leave, Highlight, Unhighlight };
    enum class Segment { Entrance, Loop };
    enum class Span { Show, Hide };

    Xml metadata() const;
    QString setting(const QString& attribute) const { return _settings.data.attribute(attribute); }
    bool isOneAtTime() const;
    XmlList playedItems() const;
    XmlList playedItemsOf(int node) const; // from 0

    // Texts and shapes, with what they hold
    void moveItem(const Xml& item, const Xml& motions, Move move, const Callback<>& then = {});
    void showNumberAnimation(const Xml& item);
    void tintItem(const Xml& item, const Xml& step, Tint tint); // not waited for
    void playTimedImages(const Xml& step, Move move);

    // Connectors and item clips; only a segment with something to follow is waited for
    SWFLoader* clipOf(const Xml& item) const;
    void playSegment(const Xml& item, Segment segment, const Callback<>& then = {});
    void showAtRest(SWFLoader& clip);
    void stopClips();

    // Movies, by the entries of the description
    void playMovies(const XmlList& entries, Span which = Span::Show);
    void rewindMovies(const XmlList& entries, Animated animated); // not waited for

    // The bubble of a caption that links a slide
    void addHighlightSlide(const Xml& highlight, StepDirection direction, const Value& place);
    void hideSlideHighlightAnimation();

    const PlaybackSettings _settings;
    PlaybackStep _step;
    Ref<Spotlight> _spotlight;

    int _nodeLength;
    int _nodeCount = -1;
    int _sequenceCount = 0;
    int _higlightCount = 0;
    int _highlighted = -1; // the highlight that was shown last

    bool _isAnimationPlaying = true;
    bool _isAnimationCompleted = false;
    bool _isSequenceAnimationCompleted = false;
    bool _isBackwardAnimation = false;
    bool _isClickableHighlightPlaying = false;
    bool _isIntroAnimation = false; // the step brings nodes or takes one away

private:
    Animated animated() const { return _settings.boolAnimation ? Animated::Yes : Animated::No; }
    Xml motionOf(const Xml& item, const Xml& motions, Move move) const;
    Xml stillMotionOf(const Xml& item, Move move) const;
    bool moveElement(Control& element, const Xml& motion, Move move, const Callback<>& then);
    void playOwnEntrance(Control& element);
    void restyle(const Xml& item, const Highlight& highlight);

    void runClip(SWFLoader& clip, int from, int to, const std::optional<Callback<>>& then);
    SWFLoader* placedMovieOf(const Xml& entry);
    int frameOfNode(const QString& frames) const;

    Spotlight::Bubble bubbleOf(const Xml& highlight, const presentation::Slide& slide) const;
};

} // namespace rillex::diagrams
