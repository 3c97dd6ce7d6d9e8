// The steps of a playback: how they begin and end, and which follows which.
#include "diagrams/playback/diagram_all_at_once_animation.h"

#include "diagrams/catalogue/animations.h"
#include "diagrams/catalogue/menus.h"
#include "diagrams/catalogue/styles.h"
#include "diagrams/data/items.h"
#include "diagrams/loading/diagram_assets_loader.h"
#include "diagrams/model/diagram_data_model.h"
#include "diagrams/playback/highlights.h"

namespace rillex::diagrams {

namespace {

// highlightData() writes a place under these keys and gotoHighlight() reads it by them, so both
// must keep to the same names.
const QString nodeIndexKey = u"nodeIndex"_s;
const QString sequenceIndexKey = u"sequenceIndex"_s;
const QString highlightDataKey = u"highlightData"_s;

} // namespace

DiagramAllAtOnceAnimation::DiagramAllAtOnceAnimation(const PlaybackSettings& settings)
    : DiagramAnimation(settings), _description(DiagramUtils::getXmlLoadedDiagramAnimation(settings.data))
{
    // The steps of the clip stand in one attribute with commas between them: "0,20,45" has two
    // commas and makes three nodes, and an empty attribute makes one. mostNodes caps the count.
    if (isOnlySWF())
        _nodeLength = std::min(mostNodes, int(entranceMovies().value(0).elements().value(0).attribute(u"start"_s).count(u',')) + 1);
}

XmlList DiagramAllAtOnceAnimation::entranceMovies() const
{
    return entrance().child(u"swfmotion"_s).elements(isOneAtTime() ? u"oneAtTimemotion"_s : u"allAtOncemotion"_s);
}

// The steps of one clip take the place of nodes.
bool DiagramAllAtOnceAnimation::isOnlySWF() const
{
    const XmlList items = metadata().elements();
    const bool isOneClip = items.size() == 1 && items.first().attribute(PROP_TYPE) == STR_SWF;
    return isOneAtTime() && (isOneClip || setting(PROP_DIAGRAM_CATEGORY) == STR_CATEGORY_COVER_PAGES);
}

// --- The start

void DiagramAllAtOnceAnimation::startDiagramAnimation()
{
    resetAllValues();
    const bool isFromLast = _settings.boolAnimateFromLast;
    if (isFromLast && isOnlySWF() && _nodeLength > 1)
        return enterSingleClipFromBehind();

    beginStep(StepDirection::On);
    const bool skipsHighlights = isFromLast && highlightLength() > 0;
    _isIntroAnimation = !skipsHighlights;
    // -1 means past the last highlight. From there gotoAnimatePrevious() shows the last highlight,
    // and gotoAnimateNext() begins again.
    if (skipsHighlights)
        _sequenceCount = -1;
    // With the count at the last node, hasNodesLeft() is false, so the entrance below brings in
    // all items in one round.
    if (isFromLast && isOneAtTime())
        _nodeCount = lastNode();
    if (hasNodesLeft() || walksAlongConnectors())
        showNextNode();
    else
        showEntrance();
}

// All its steps are there at once, and the last one is taken back.
void DiagramAllAtOnceAnimation::enterSingleClipFromBehind()
{
    _nodeCount = lastNode();
    playRound(entrance(), Move::Enter,
        [this](const Xml& motions) {
            playMovies(entranceMovies());
            moveItems(playedItems(), motions, Move::Enter);
            // This runs inside the round that has just loaded. The round is given up first,
            // because gotoAnimatePrevious() would otherwise take it for a running step and try to
            // finish it.
            _step.abandon();
            _sequenceCount = -1;
            gotoAnimatePrevious();
        },
        {});
}

void DiagramAllAtOnceAnimation::resetAllValues()
{
    // -1 stands for no node yet, as showNextNode() counts up before it shows one. For the
    // highlights, 0 means that none has been shown.
    _nodeCount = -1;
    _sequenceCount = _higlightCount = 0;
    _hasTrailed = false;
}

// --- A step and its rounds

void DiagramAllAtOnceAnimation::beginStep(StepDirection direction)
{
    stopClips();
    _direction = direction;
    _isAnimationPlaying = true;
    // Callers set _isIntroAnimation or _boolNoBackAnimation after this call, since it clears them,
    // and closeStep() reads them at the end.
    _isAnimationCompleted = _isSequenceAnimationCompleted = _isIntroAnimation = _boolNoBackAnimation = false;
}

void DiagramAllAtOnceAnimation::playRound(const Xml& part, Move move, const Moves& moves, const Callback<>& then)
{
    const QString path = motionPathOf(part, nodesEnter(_settings.data, _settings.isAnimateElement));
    const QString mode = move == Move::Enter || move == Move::Highlight ? u"ShowAnimation"_s : u"HideAnimation"_s;
    _step.begin(then);
    // The wait is set up before the load starts, so the round already counts on it. The motions
    // are looked up by path only once the load has called back.
    const Callback<> loaded
        = _step.await({ .then = { this, [path, moves] { moves(DiagramDataModel::instance().arrLoadedAnimation.value(path)); } } });
    if (path.isEmpty())
        loaded();
    else
        DiagramAssetsLoader::instance().initLoadAnimation(path, mode, _settings.assets, loaded);
    _step.close();
}

void DiagramAllAtOnceAnimation::playEmptyRound()
{
    // Even a step that moves nothing ends by way of _step, so that its end events come the same
    // way as those of any other step.
    _step.begin({ this, &DiagramAllAtOnceAnimation::endAllAnimationComplete });
    _step.close();
}

void DiagramAllAtOnceAnimation::endAllAnimationComplete()
{
    const QStringList events = closeStep();
    // While finishRunningStep() hurries the step, the events are only put aside for it, and
    // neither waiting calls nor a jump go on from here.
    if (_untold) {
        _untold = events;
        return;
    }
    tell(events);
    // Waiting calls go in the order they came, until one of them starts a step. The rest then wait
    // for the end of that one, and a jump goes on only when no step has begun.
    while (!_step.isRunning() && !_waitingCalls.isEmpty())
        _waitingCalls.takeFirst()();
    if (!_step.isRunning())
        continueJump();
}

// Answers the events that tell it.
QStringList DiagramAllAtOnceAnimation::closeStep()
{
    QStringList events;
    _isSequenceAnimationCompleted = true;
    // A step back is possible unless the limit is reached. In a playback one node at a time, that
    // is so with only node 0 in.
    _isBackwardAnimation = !reachesBackwardLimit();
    if (!_isBackwardAnimation) {
        _isAnimationPlaying = false;
        if (_settings.currentView == u"presentationView")
            events.append(EVENT_BACKWARD_ANIMATION_COMPLETE);
    }
    if (endsPlayback()) {
        // Marks the end for the next call: on begins again, and back returns to the last
        // highlight. The finishing events replace the sequence events below.
        _sequenceCount = -1;
        _isAnimationCompleted = true;
        _isAnimationPlaying = false;
        return events << EVENT_ANIMATION_FINISHED << EVENT_ALL_ANIMATION_COMPLETE;
    }
    if (_isIntroAnimation && DiagramUtils::isUniqueStyle(_settings.data))
        events.append(EVENT_INTRO_ANIMATION_COMPLETE);
    if (_settings.boolAutoPlay || _sequenceCount != -1)
        events.append(EVENT_ANIMATION_SEQUENCE_COMPLETE);
    return events << EVENT_ANIMATION_ONE_AT_TIME_COMPLETE;
}

// This and the next are settled when a step begins, so they can be asked while it runs.
bool DiagramAllAtOnceAnimation::endsPlayback() const
{
    // With two highlights, the playback doesn't end at the second but at its hide, for which
    // gotoAnimateNext() sets _sequenceCount to -1. Without highlights it ends as soon as the last
    // node is in.
    return (highlightLength() == 0 || _sequenceCount == -1) && !_isClickableHighlightPlaying && !hasNodesLeft();
}

bool DiagramAllAtOnceAnimation::reachesBackwardLimit() const
{
    if (isOneAtTime())
        return _nodeCount <= 0;
    return _boolNoBackAnimation || _isIntroAnimation || (highlightLength() == 0 && !_isClickableHighlightPlaying);
}

void DiagramAllAtOnceAnimation::tell(const QStringList& events)
{
    // A listener may let go of the last other reference, so this one keeps the object until all
    // events are told.
    const Ref<DiagramAllAtOnceAnimation> alive = this;
    for (const QString& type : events)
        dispatch(type);
}

// --- Calls during a step

bool DiagramAllAtOnceAnimation::takesStepWhileRunning() const
{
    const bool leadsOut = endsPlayback() || (_direction == StepDirection::Back && reachesBackwardLimit());
    return !leadsOut && !_spotlight && _waitingCalls.isEmpty();
}

// False where the call must not go on: it waits for its turn, or the step has used up what was left in its direction.
bool DiagramAllAtOnceAnimation::finishRunningStep(const Callback<>& call, StepDirection direction)
{
    if (!_step.isRunning())
        return true;
    const auto hasStep = [this, direction] { return direction == StepDirection::On ? !_isAnimationCompleted : _isBackwardAnimation; };
    _jump.reset();
    // An empty list, unlike nullopt, makes endAllAnimationComplete() leave its events here instead
    // of telling them during the hurry.
    _untold = QStringList();
    _step.hurry();
    QStringList events = *std::exchange(_untold, std::nullopt);
    if (_step.isRunning()) {
        // The check is repeated when the turn comes, because the step still running decides
        // whether there is anything left in that direction.
        _waitingCalls.append({ this, [call, hasStep] {
                                  if (hasStep())
                                      call();
                              } });
        return false;
    }

    const bool goesOn = hasStep();
    // The step that follows tells these two at its own end. Others, such as the end of the intro,
    // are still told now.
    if (goesOn)
        events.removeIf(
            [](const QString& type) { return type == EVENT_ANIMATION_SEQUENCE_COMPLETE || type == EVENT_ANIMATION_ONE_AT_TIME_COMPLETE; });
    tell(events);
    // A listener may have started a step of its own meanwhile, and then the call gives way to it.
    return goesOn && !_step.isRunning();
}

// --- On and back

bool DiagramAllAtOnceAnimation::stepsInBubble(StepDirection direction)
{
    if (!_spotlight || !_spotlight->hasStep(direction))
        return false;
    _step.begin({ this, &DiagramAllAtOnceAnimation::endAllAnimationComplete });
    _spotlight->step(direction, _step.await({}));
    _step.close();
    return true;
}

void DiagramAllAtOnceAnimation::gotoAnimateNext()
{
    const Ref<DiagramAllAtOnceAnimation> alive = this;
    if (!finishRunningStep({ this, &DiagramAllAtOnceAnimation::gotoAnimateNext }, StepDirection::On))
        return;
    // Played one at a time, the nodes enter anew from the first. Otherwise they stay, and it goes
    // on with the first highlight.
    if (_sequenceCount == -1)
        resetAllValues();
    beginStep(StepDirection::On);
    if (stepsInBubble(StepDirection::On))
        return;

    if (hasNodesLeft()) {
        _isIntroAnimation = true;
        return showNextNode();
    }
    if (_higlightCount == 0 && !_isClickableHighlightPlaying)
        return showAnimation(stepHighlightFrom(_sequenceCount, StepDirection::On));
    // With step highlights 0 and 2 and a highlightLength() of 2, the first call shows 0, the next
    // hides 0 and shows 2, and the third finds none, sets both counts to -1 and only hides 2,
    // which ends the playback.
    const std::optional<int> following = _higlightCount < highlightLength() ? stepHighlightFrom(_sequenceCount + 1, StepDirection::On) : std::nullopt;
    if (!following)
        _sequenceCount = _higlightCount = -1;
    hideAnimation(following);
}

void DiagramAllAtOnceAnimation::gotoAnimatePrevious()
{
    const Ref<DiagramAllAtOnceAnimation> alive = this;
    if (!finishRunningStep({ this, &DiagramAllAtOnceAnimation::gotoAnimatePrevious }, StepDirection::Back))
        return;
    beginStep(StepDirection::Back);
    if (_sequenceCount == -1) {
        _sequenceCount = _higlightCount = 0;
        if (highlightLength() > 0)
            return showAnimation(stepHighlightsOf(metadata()).last());
    }
    if (stepsInBubble(StepDirection::Back))
        return;

    // No highlight is up, so the last node goes. With only node 0 in, nothing moves, and the empty
    // round just tells that the limit is reached.
    if (_higlightCount == 0 && !_isClickableHighlightPlaying) {
        _boolNoBackAnimation = true;
        _isIntroAnimation = isOneAtTime() && _nodeCount > 0;
        return _isIntroAnimation ? hideLastNode() : playEmptyRound();
    }
    const std::optional<int> following = stepHighlightFrom(_sequenceCount - 1, StepDirection::Back);
    if (!following) {
        // The first highlight goes without a follower. The counts return to 0, so that the next
        // step on shows it again.
        _boolNoBackAnimation = true;
        _sequenceCount = _higlightCount = 0;
    }
    hideAnimation(following);
}

// --- Skips and jumps

void DiagramAllAtOnceAnimation::skipToSequence(int index)
{
    const Ref<DiagramAllAtOnceAnimation> alive = this;
    if (!highlightStep(index))
        return;
    const Callback<> again(this, [this, index] { skipToSequence(index); });
    // A highlight needs all nodes in. Each pass brings in one node, hurries it to its end and
    // calls again; where it can't be hurried, the next pass waits.
    if (!_step.isRunning() && hasNodesLeft())
        gotoAnimateNext();
    if (_step.isRunning()) {
        finishRunningStep({}, StepDirection::On);
        return _step.isRunning() ? _waitingCalls.append(again) : again();
    }

    // Read before beginStep(), which clears it.
    const bool wasCompleted = _isAnimationCompleted;
    beginStep(StepDirection::On);
    _isClickableHighlightPlaying = true;
    showAnimation(index);
    // After a completed playback, the next step on should find no further highlight, only hide
    // this one and lead out again.
    if (wasCompleted)
        _higlightCount = highlightLength();
}

Value DiagramAllAtOnceAnimation::highlightData() const
{
    return record({ { nodeIndexKey, _nodeCount - 1 }, { sequenceIndexKey, _sequenceCount },
        { highlightDataKey, _spotlight ? _spotlight->highlightData() : Value() } });
}

void DiagramAllAtOnceAnimation::gotoHighlight(const Value& place)
{
    if (_step.isRunning() || place[sequenceIndexKey].isNone())
        return;
    // The stored index is one less than _nodeCount, so 1 is added back: a count of 2 is stored as
    // 1 and read as 2. With four nodes, an index of 9 is cut to 2 and gives 3, the last node.
    _jump = { .node = std::min(place[nodeIndexKey].toInteger(), lastNode() - 1) + 1,
        .highlight = place[sequenceIndexKey].toInteger(),
        .placeInBubble = place[highlightDataKey] };
    continueJump();
}

// Node by node, each in a step of its own, and then to the highlight.
void DiagramAllAtOnceAnimation::continueJump()
{
    if (!_jump)
        return;
    // The end of each step calls this again until the node is reached. No step runs at this point,
    // so gotoAnimateNext() doesn't drop the jump.
    if (isOneAtTime() && _nodeCount < _jump->node)
        return gotoAnimateNext();
    // Taken out first, or the end of the step started below would jump once more.
    const Jump jump = *std::exchange(_jump, std::nullopt);
    const std::optional<int> highlight = stepHighlightFrom(jump.highlight, StepDirection::On);
    // 0 is also the value of _sequenceCount while nodes enter. It counts as a highlight only if
    // there is a step highlight 0; otherwise the nodes were all there was to restore.
    if (hasNodesLeft() || !highlight || (isOneAtTime() && jump.highlight == 0 && *highlight != 0))
        return;
    beginStep(StepDirection::On);
    if (jump.highlight >= 0)
        return showAnimation(highlight, jump.placeInBubble);
    // A negative highlight stands for a playback that was at its end, so it is brought there
    // without showing one.
    _sequenceCount = _higlightCount = -1;
    playEmptyRound();
}

} // namespace rillex::diagrams
