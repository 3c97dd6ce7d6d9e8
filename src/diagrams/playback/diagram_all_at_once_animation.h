#pragma once

#include "diagrams/playback/diagram_animation.h"

namespace rillex::diagrams {

// Plays a diagram in steps, in spite of its name also one node at a time: first the nodes, then each step highlight, and
// then the hide of the last one. It tells the end of each step by the playback events of DiagramEventConstants, never
// inside the call that has started it.
//
// A call during a step first brings that to its end. What can't be hurried, as a slide in a bubble, the call waits for.
class DiagramAllAtOnceAnimation : public DiagramAnimation {
public:
    explicit DiagramAllAtOnceAnimation(const PlaybackSettings& settings);

    void startDiagramAnimation();
    void gotoAnimateNext(); // at the end it begins again
    void gotoAnimatePrevious();
    void skipToSequence(int index); // shows that highlight, and leaves up one that is shown

    Value highlightData() const; // { nodeIndex, sequenceIndex, highlightData }
    void gotoHighlight(const Value& place); // only between steps

    bool hasNodesLeft() const { return isOneAtTime() && _nodeCount < lastNode(); }
    bool takesStepWhileRunning() const; // not where the running one leads out of the diagram, or must be waited for

private:
    struct Jump {
        int node = 0;
        int highlight = 0;
        Value placeInBubble {};
    };
    using Moves = std::function<void(const Xml& motions)>;

    int lastNode() const { return _nodeLength - 1; }
    Xml entrance() const { return _description.child(u"AnimationMotion"_s); }
    Xml highlightStep(int index) const { return _description.child(u"AnimationSequence"_s).elements().value(index); }
    XmlList entranceMovies() const;
    bool isOnlySWF() const;

    // Steps
    void beginStep(StepDirection direction);
    void playRound(const Xml& part, Move move, const Moves& moves, const Callback<>& then);
    void playEmptyRound();
    void endAllAnimationComplete();
    QStringList closeStep();
    bool endsPlayback() const;
    bool reachesBackwardLimit() const;
    void tell(const QStringList& events);
    bool finishRunningStep(const Callback<>& call, StepDirection direction);
    bool stepsInBubble(StepDirection direction);
    void resetAllValues();
    void enterSingleClipFromBehind();
    void continueJump();

    // Nodes
    void showEntrance();
    void showNextNode();
    void hideLastNode();
    void moveItems(const XmlList& items, const Xml& motions, Move move);
    void showNode(const Xml& motions);
    void enterNode(const XmlList& items, const Xml& motions);
    void playConnectors(const XmlList& connectors, const Callback<>& then);
    void continueEntrance();

    // Connectors
    bool hasConnectors() const;
    bool walksAlongConnectors() const;
    bool hasHub() const;
    bool hasEdge(const QString& side) const;
    XmlList shownConnectors() const;
    XmlList connectorsOf(int node) const;
    XmlList connectorsInto(int node) const;
    XmlList trailingConnectors() const;
    void moveClip(const Xml& item, Move move);

    // Highlights
    std::optional<int> stepHighlightFrom(int index, StepDirection direction) const;
    void showAnimation(std::optional<int> index, const Value& placeInBubble = {});
    void hideAnimation(std::optional<int> following);
    void moveHighlight(const Xml& motions, Move move);

    const Xml _description;
    StepDirection _direction = StepDirection::On;
    bool _boolNoBackAnimation = false; // the step leaves the first highlight backward
    bool _hasTrailed = false; // the connectors behind the last node have played
    std::optional<QStringList> _untold; // while a step is hurried: the events that the next one tells in its place
    QList<Callback<>> _waitingCalls;
    std::optional<Jump> _jump;
};

} // namespace rillex::diagrams
