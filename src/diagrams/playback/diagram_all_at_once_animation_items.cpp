// What a step does to the items: nodes enter behind their connectors and leave, highlights come and go.
#include "diagrams/data/items.h"
#include "diagrams/elements/swf_loader.h"
#include "diagrams/model/diagram_data_model.h"
#include "diagrams/playback/diagram_all_at_once_animation.h"
#include "diagrams/playback/highlights.h"
#include "runtime/time/timer.h"

namespace rillex::diagrams {

static bool isConnector(const Xml& item)
{
    return item.attribute(PROP_TYPE) == STR_SWF;
}

void DiagramAllAtOnceAnimation::moveItems(const XmlList& items, const Xml& motions, Move move)
{
    for (const Xml& item : items) {
        // Clips play their own segments, so they get the move but not the motions.
        if (isClipType(item.attribute(PROP_TYPE)))
            moveClip(item, move);
        else
            moveItem(item, motions, move);
    }
}

// --- Nodes

void DiagramAllAtOnceAnimation::showEntrance()
{
    // All connectors come in with the other items here, so continueEntrance() must not play the
    // trailing ones again.
    _hasTrailed = true;
    playRound(entrance(), Move::Enter,
        [this](const Xml& motions) {
            playMovies(entranceMovies());
            moveItems(playedItems(), motions, Move::Enter);
        },
        { this, &DiagramAllAtOnceAnimation::continueEntrance });
}

void DiagramAllAtOnceAnimation::showNextNode()
{
    // Counted before the round, because its moves run only after loading and ask for the items of
    // this node.
    ++_nodeCount;
    playRound(entrance(), Move::Enter,
        [this](const Xml& motions) {
            if (isOneAtTime()) {
                for (const Xml& item : playedItemsOf(_nodeCount)) {
                    for (const Xml& number : XmlList { item } + item.elements())
                        showNumberAnimation(number);
                }
            }
            // Along a row the movies start once, with the first node; one at a time they are
            // called for each node.
            if (isOneAtTime() || _nodeCount == 0)
                playMovies(entranceMovies());
            showNode(motions);
        },
        { this, &DiagramAllAtOnceAnimation::continueEntrance });
}

// A hub comes first, then the connectors that lead to the node, then its items. In a grid, and at the front edge, the
// connectors come with the items.
void DiagramAllAtOnceAnimation::showNode(const Xml& motions)
{
    const bool isGrid = !setting(PROP_DIAGRAM_LAYOUT).isEmpty();
    const bool isFirstOfRow = _nodeCount == 0 && setting(PROP_DIAGRAM_TYPE) != STR_CIRCULAR;
    const bool connectorsLead = hasConnectors() && !isGrid && !isFirstOfRow;

    XmlList items = playedItemsOf(_nodeCount);
    // Connectors are taken out here and come back below, either beside the items or ahead of them.
    items.removeIf(isConnector);
    if (!connectorsLead)
        return enterNode(items + (isGrid ? connectorsOf(_nodeCount) : connectorsInto(_nodeCount)), motions);

    const auto isHub = [this](const Xml& item) { return _nodeCount == 0 && hasHub() && item.flag(PROP_IS_COMMON); };
    XmlList hub = items;
    // The two lists part the items between them: hub keeps only the common ones, and items loses
    // just those. This must be done before enter copies items.
    hub.removeIf(std::not_fn(isHub));
    items.removeIf(isHub);
    const Callback<> enter(this, [this, items, motions] { enterNode(items, motions); });
    // Read from the end: the hub's move calls lead, the connectors call enter, and then the items
    // come in. Without a hub, lead starts at once.
    const Callback<> lead(this, [this, enter] { playConnectors(connectorsInto(_nodeCount), enter); });
    if (hub.isEmpty())
        return lead();
    // Only the first hub item carries the chain on, so the connectors start once however many
    // there are. It is taken out of the list before the rest move.
    moveItem(hub.takeFirst(), motions, Move::Enter, lead);
    moveItems(hub, motions, Move::Enter);
}

// Along a row, the next node sets out while this one is still coming in.
void DiagramAllAtOnceAnimation::enterNode(const XmlList& items, const Xml& motions)
{
    constexpr double lead = 150; // milliseconds

    moveItems(items, motions, Move::Enter);
    if (!walksAlongConnectors() || _nodeCount >= lastNode())
        return;
    // Counts on and calls showNode(), which comes back here, until the last node is in. All of it
    // belongs to the same round.
    const Callback<> goOn(this, [this, motions] {
        ++_nodeCount;
        showNode(motions);
    });
    // At double speed the next node sets out after 75 milliseconds. The wait is part of the step,
    // so the step doesn't end between two nodes.
    callLater(lead / DiagramDataModel::instance().speed(), _step.await({ .finish = [] {}, .then = goOn }));
}

// "then" follows the first of them.
void DiagramAllAtOnceAnimation::playConnectors(const XmlList& connectors, const Callback<>& then)
{
    // The others start alongside with nothing to follow, so that "then" is handed over only once.
    // Without connectors, value(0) is an empty item, and "then" still goes along with it.
    for (const Xml& connector : connectors.mid(1))
        playSegment(connector, Segment::Entrance, [] {});
    playSegment(connectors.value(0), Segment::Entrance, then);
}

void DiagramAllAtOnceAnimation::continueEntrance()
{
    // One at a time, the step ends here while nodes are left: trailing connectors and loops wait
    // for the last one.
    if (hasNodesLeft())
        return endAllAnimationComplete();
    // The flag is set even if nothing trails. When the connectors have played, the round begun
    // here returns to this method, finds the flag set and goes on to the loops.
    if (const XmlList trailing = trailingConnectors(); !std::exchange(_hasTrailed, true) && !trailing.isEmpty()) {
        _step.begin({ this, &DiagramAllAtOnceAnimation::continueEntrance });
        playConnectors(trailing, [] {});
        return _step.close();
    }
    for (const Xml& connector : shownConnectors())
        playSegment(connector, Segment::Loop);
    endAllAnimationComplete();
}

// With it go the connectors that came with it.
void DiagramAllAtOnceAnimation::hideLastNode()
{
    // Items and connectors are collected under the old number, before the count goes down.
    const int node = _nodeCount;
    XmlList items = playedItemsOf(node);
    if (hasConnectors()) {
        // A ring is closed by its last node, so without that node none of its connectors stay. In
        // a flow, node 2 takes along the connectors of node 1, which lead to it.
        const bool isRingOpened = node == lastNode() && setting(PROP_DIAGRAM_SUB_TYPE) == STR_RING;
        items += isRingOpened ? shownConnectors() : connectorsInto(node);
    }
    if (isFreeType(setting(PROP_DIAGRAM_TYPE)))
        rewindMovies(entranceMovies(), isOnlySWF() ? Animated::No : Animated::Yes);
    // Lowered before the round ends, because closeStep() judges by it whether a further step back
    // is possible.
    --_nodeCount;
    // When the last node enters again, its trailing connectors must play again too.
    _hasTrailed = false;
    playRound(entrance(), Move::Leave, [this, items](const Xml& motions) { moveItems(items, motions, Move::Leave); },
        { this, &DiagramAllAtOnceAnimation::endAllAnimationComplete });
}

// --- Connectors

bool DiagramAllAtOnceAnimation::hasConnectors() const
{
    return _settings.isAnimateElement && !isFreeType(setting(PROP_DIAGRAM_TYPE));
}

// All nodes of a row enter in one step, each behind its connector.
bool DiagramAllAtOnceAnimation::walksAlongConnectors() const
{
    return !isOneAtTime() && nodesEnter(_settings.data, _settings.isAnimateElement) == NodesEnter::InTurn;
}

bool DiagramAllAtOnceAnimation::hasHub() const
{
    return setting(PROP_DIAGRAM_SUB_TYPE) == STR_HUB || setting(PROP_DIAGRAM_SUB_TYPE) == STR_FLARE;
}

bool DiagramAllAtOnceAnimation::hasEdge(const QString& side) const
{
    // The setting names one side, or "true" for both.
    const QString edges = setting(PROP_ANIMATE_ELEMENT_EDGES);
    return edges == side || edges == u"true";
}

// Where a diagram names edges, they are the connector of the first node, and all but the first of the last node.
XmlList DiagramAllAtOnceAnimation::connectorsOf(int node) const
{
    const XmlList connectors = hasConnectors() ? thoseWith(playedItemsOf(node), PROP_TYPE, STR_SWF) : XmlList();
    if (setting(PROP_ANIMATE_ELEMENT_EDGES).isEmpty())
        return connectors;
    if (node == 0 && !hasEdge(STR_FRONT))
        return {};
    // For example, with only the front edge named and two connectors at each of three nodes, nodes
    // 0 and 1 keep both, and node 2 keeps just its first.
    return node == lastNode() && !hasEdge(STR_BACK) ? connectors.mid(0, 1) : connectors;
}

XmlList DiagramAllAtOnceAnimation::shownConnectors() const
{
    XmlList connectors;
    for (int node = 0; node < _nodeLength; ++node)
        connectors += connectorsOf(node);
    return connectors;
}

// Those of a flow lead away from their node, and a ring leads to none.
XmlList DiagramAllAtOnceAnimation::connectorsInto(int node) const
{
    const QString subType = setting(PROP_DIAGRAM_SUB_TYPE);
    const bool isOpenFront = node == 0 && setting(PROP_DIAGRAM_TYPE) != STR_CIRCULAR && !hasEdge(STR_FRONT);
    if (subType == STR_RING || isOpenFront || (subType == STR_FLOW && node == 0))
        return {};
    // In a flow, the way into node 2 is the connectors of node 1. Node 0 has been answered above,
    // so the index can't become negative.
    const XmlList connectors = connectorsOf(subType == STR_FLOW ? node - 1 : node);
    return setting(PROP_ANIMATE_ELEMENT_EDGES).isEmpty() ? connectors : connectors.mid(0, 1);
}

XmlList DiagramAllAtOnceAnimation::trailingConnectors() const
{
    // The first connector of the last node has led into it, so only those after it trail.
    if (hasEdge(STR_BACK) && setting(PROP_DIAGRAM_LAYOUT).isEmpty())
        return connectorsOf(lastNode()).mid(1);
    return setting(PROP_DIAGRAM_SUB_TYPE) == STR_FLOW ? connectorsOf(lastNode()) : XmlList();
}

// A highlight fades the clips away, but for those that are its node's alone. Movies follow the description instead.
void DiagramAllAtOnceAnimation::moveClip(const Xml& item, Move move)
{
    SWFLoader* clip = clipOf(item);
    // nodeOf() counts from 1 and connectorsOf() from 0. A connector that the edges leave out is
    // not touched by any move.
    if (!clip || (isConnector(item) && !connectorsOf(nodeOf(item) - 1).contains(item)))
        return;
    // At a hub or in a grid, a connector belongs to one node. Elsewhere it stands between nodes
    // and fades with the rest.
    const bool isNodesOwn = !isConnector(item) || hasHub() || !setting(PROP_DIAGRAM_LAYOUT).isEmpty();
    if (move == Move::Enter)
        playSegment(item, Segment::Entrance);
    else if (move != Move::Leave && isNodesOwn && nodeOf(item) - 1 == _highlighted)
        showAtRest(*clip);
    else if (move == Move::Unhighlight)
        clip->showSWF();
    else if (clip->isVisible())
        clip->hideSWF();
}

// --- Highlights

std::optional<int> DiagramAllAtOnceAnimation::stepHighlightFrom(int index, StepDirection direction) const
{
    QList<int> indices = stepHighlightsOf(metadata());
    // With step highlights 0, 2 and 5, index 3 gives 5 on and 2 back, and index 6 gives none on.
    // An index that is itself in the list is taken.
    indices.removeIf([&](int each) { return direction == StepDirection::On ? each < index : each > index; });
    if (indices.isEmpty())
        return {};
    return direction == StepDirection::On ? indices.first() : indices.last();
}

void DiagramAllAtOnceAnimation::showAnimation(std::optional<int> index, const Value& placeInBubble)
{
    if (!index)
        return playEmptyRound();
    const QList<int> steps = stepHighlightsOf(metadata());
    // _highlighted keeps its value when _sequenceCount goes to -1 or 0, so hideAnimation() still
    // knows which one to take away.
    _sequenceCount = _highlighted = *index;
    // Counts the step highlights up to this one: of 0, 2 and 5, index 2 gives 2. A skip may show
    // index 1, which is not among them, and gives 1. The list must be in ascending order for this.
    _higlightCount = int(std::upper_bound(steps.cbegin(), steps.cend(), *index) - steps.cbegin());
    playRound(highlightStep(_highlighted), Move::Highlight,
        [this, placeInBubble](const Xml& motions) {
            addHighlightSlide(highlightOf(metadata(), _highlighted), _direction, placeInBubble);
            moveHighlight(motions, Move::Highlight);
        },
        { this, &DiagramAllAtOnceAnimation::endAllAnimationComplete });
}

void DiagramAllAtOnceAnimation::hideAnimation(std::optional<int> following)
{
    // Cleared before the round, as endsPlayback() stays false while it is set, and the last hide
    // could not end the playback.
    _isClickableHighlightPlaying = false;
    playRound(highlightStep(_highlighted), Move::Unhighlight,
        [this](const Xml& motions) {
            hideSlideHighlightAnimation();
            // The next highlight is shown in a second round after this one, within the same step,
            // so the end is told once for both.
            moveHighlight(motions, Move::Unhighlight);
        },
        { this, [this, following] { following ? showAnimation(following) : endAllAnimationComplete(); } });
}

void DiagramAllAtOnceAnimation::moveHighlight(const Xml& motions, Move move)
{
    // Without a description of the step nothing moves, and the round still comes to its end.
    const Xml step = highlightStep(_highlighted);
    if (!step)
        return;
    playMovies(step.elements(u"swfmotion"_s), move == Move::Highlight ? Span::Show : Span::Hide);
    playTimedImages(step, move);
    moveItems(playedItems(), motions, move);
    // The moves above concern all items, as the others step back too; the tint is just for the
    // highlighted node.
    for (const Xml& item : playedItemsOf(_highlighted))
        tintItem(item, step, move == Move::Highlight ? Tint::Show : Tint::Hide);
}

} // namespace rillex::diagrams
