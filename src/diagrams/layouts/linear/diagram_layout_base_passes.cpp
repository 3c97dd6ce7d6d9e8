// The frame of the two passes, and the steps that are the same in all linear layouts.

#include "diagrams/data/item_order.h"
#include "diagrams/data/items.h"
#include "diagrams/layouts/linear/diagram_layout_base.h"

#include <numeric>

namespace rillex::diagrams {

template <typename Predicate>
static void removeFirst(QList<LayoutItem>& items, Predicate matches)
{
    if (const auto found = std::find_if(items.cbegin(), items.cend(), matches); found != items.cend())
        items.erase(found);
}

// The first pass, placeNodes, puts the items into their nodes and yields the depth they need; the
// second, positionLinearDiagram, aligns them within the band. Pairs are arranged after both,
// because they start from the main holder's place, and holders are finished last. The measures of
// the previous run are dropped at the start, since list heights only ever grow while items are
// placed.
void DiagramLayoutBase::positionNodeItems(const Xml& metadata, const ElementMap& elements)
{
    const QList<Node> allItems = itemsByNode(metadata, elements, _nodeCount);
    QList<Node> nodes;
    for (const Node& items : allItems)
        nodes.append(getXMLNodeItems(items));

    _maxAreaDrawn = 0;
    _listHeights.clear();
    _arrPlaceHolder.clear();
    // Before placeNodes, as depthOf reads these measures for paired holders.
    measurePairs(nodes);
    // The first pass counts with the full gap; the step is cut only when the depth of the nodes is
    // known.
    _step = _diagonalGap;
    const double nodeDepth = placeNodes(nodes);
    const int steps = _isDiagonal ? _nodeCount - 1 : 1;
    // With a band 300 deep, nodes of 240, a gap of 30 and four diagonal nodes, three steps share
    // 60: the step becomes 20 and the depth 300. Nodes deeper than the band give a step of 0. A
    // single diagonal node has no steps and skips the division.
    if (steps > 0) // long texts leave less room for them
        _step = std::min(std::max((_band.cross - nodeDepth) / steps, 0.0), _diagonalGap);
    const double depth = nodeDepth + _step * steps;
    if (_settings.diagramType == STR_LINEAR && _hasAxis)
        positionLinearDiagram(nodes, depth);
    if (_settings.isAdditionalHolder)
        positionAdditionalItem(nodes);

    for (const Node& items : std::as_const(nodes)) {
        for (const LayoutItem& item : items)
            finishHolder(item, elements);
    }
    // Gets the items as they were before getXMLNodeItems, including those that it leaves out.
    if (_settings.isAnimateElement)
        updateAnimateElement(allItems);
}

// Does the first pass for one item only, with no alignment in the band. An item that
// getXMLNodeItems leaves out is not touched.
void DiagramLayoutBase::positionPlaceHolder(const Xml& item, const ElementMap& elements, int nodeOrder)
{
    const Node served = getXMLNodeItems({ LayoutItem(item, elements) });
    if (served.isEmpty())
        return;
    placeItem(served.first(), nodeOrder);
    finishHolder(served.first(), elements);
}

// Only a holder that has its final place can be turned about its centre.
void DiagramLayoutBase::finishHolder(const LayoutItem& item, const ElementMap& elements)
{
    if (!item.isHolder())
        return;
    positionShapeChildren(item.xml, *item.element, elements);
    turnAboutCentre(*item.element, measureOf(item.xml, u"rotation"_s));
}

// In the item order, without what it doesn't name; captions need no entry.
DiagramLayoutBase::Node DiagramLayoutBase::getXMLNodeItems(const Node& items) const
{
    Node rest = items;
    rest.removeIf([](const LayoutItem& item) { return item.type == PROP_CUSTOM_SHAPE || isSwitchedOff(item.xml); });
    // Without an item order, the items keep the order in which they came.
    if (_orderedIds.isEmpty())
        return rest;

    Node ordered;
    ordered.reserve(rest.size());
    // For the order B, A and the items A, B, C and a caption D, the result is B, A, D: C is
    // dropped, and the caption comes last. Items that share an id stay together in their former
    // order.
    for (const QString& id : _orderedIds)
        std::copy_if(rest.cbegin(), rest.cend(), std::back_inserter(ordered), [&](const LayoutItem& item) { return item.nodeItemId == id; });
    std::copy_if(rest.cbegin(), rest.cend(), std::back_inserter(ordered),
        [&](const LayoutItem& item) { return item.role == Role::Caption && !_orderedIds.contains(item.nodeItemId); });
    return ordered;
}

// The arrangement

double DiagramLayoutBase::bandCentring() const
{
    return _isOverlapping || _isGraded || _settings.isAnimateElement ? 0 : (_band.main - _nodeArea.main * _nodeCount) / 2;
}

// The nodes before the first and after the last have a step too: the connectors at the edges lead there.
std::optional<double> DiagramLayoutBase::staggerOf(int node) const
{
    if (climbs())
        return _step * (_axes.isHorizontal() ? _nodeCount - 1 - node : node);
    return _settings.diagramAlignment == STR_ALTERNATIVE && node % 2 != 0 ? std::optional(_step) : std::nullopt;
}

// A diagram that is both diagonal and alternating alternates when it runs across, and climbs when it runs down.
bool DiagramLayoutBase::climbs() const
{
    return _isDiagonal && (_axes.isVertical() || _settings.diagramAlignment != STR_ALTERNATIVE);
}

// The first pass

void DiagramLayoutBase::placeItem(const LayoutItem& item, int nodeOrder)
{
    if (!item.element)
        return;
    if (item.role == Role::Caption) {
        positionHighlightTextField(item);
        return;
    }
    const bool isClip = item.role == Role::Connector || item.role == Role::ItemClip;
    item.element->nodeOrder = nodeOrder;
    item.element->setVisible(isClip ? isClipShown(item) : isShown(item));
    if (placeFreely(item) || placeBehindNodes(item))
        return;
    if (item.role == Role::Connector) { // it leads into its node
        // The place is the end of the area before. With areas of 100 and room for connectors of
        // 20, the one of node 2 stands at 120 + 100 = 220, and that of node 0 at -20, ahead of the
        // row. In a reversed diagram it follows its own node's area instead.
        const int before = _settings.isDiagramReverse ? positionOf(item.node) : item.node - 1;
        _axes.move(*item.element, { (_nodeArea.main + _connectorRoom.main) * before + _nodeArea.main, 0 });
        return;
    }
    if (item.role == Role::ItemClip && turnsItemClip(item.xml))
        item.element->setRotation(90);
    placeInNode(item);
}

// While the animation plays, both kinds of clips are hidden; otherwise item clips are shown. A
// connector then needs a diagram other than a plain linear one, and the one of node 0 also depends
// on the setting for the edges.
bool DiagramLayoutBase::isClipShown(const LayoutItem& item) const
{
    if (_settings.isAnimationPlaying || item.role == Role::ItemClip)
        return !_settings.isAnimationPlaying;
    if (_settings.diagramType == STR_LINEAR && !_settings.isAnimateElement)
        return false;
    return item.node > 0 || (_settings.animateElementEdge != STR_BACK && _settings.animateElementEdge != u"false");
}

QPointF DiagramLayoutBase::freeOrigin() const
{
    return QPointF(_settings.width - _settings.diagramWidth, _settings.height - _settings.diagramHeight) / 2;
}

// By the item's own box, where the diagram has no row of nodes.
bool DiagramLayoutBase::placeFreely(const LayoutItem& item) const
{
    const bool isClip = item.role == Role::Connector || item.role == Role::ItemClip;
    const bool isCentred = isFreeType(_settings.diagramType) && (isClip || centresFreeItems());
    // An item that isn't centred still goes by its own box when there is no axis, but without
    // freeOrigin().
    if (!isCentred && _hasAxis)
        return false;

    QRectF box(measureOf(item.xml, PROP_X), measureOf(item.xml, PROP_Y), measureOf(item.xml, PROP_W), measureOf(item.xml, PROP_H));
    if (isClip) {
        if (isCentred)
            moveTo(*item.element, freeOrigin() + QPointF(std::trunc(box.x()), std::trunc(box.y())));
        // Counts as placed even where it wasn't moved, so that placeItem doesn't go on to put it
        // into a node.
        return true;
    }
    // Without a width to align in, a holder of 80 would be centred 40 to the left of its x. It
    // takes the corner of its box then.
    if (item.role == Role::Holder && (isCentred || box.width() > 0)) {
        const QString asked = isCentred ? item.xml.attribute(PROP_CALLOUT_ALIGN) : QString();
        const QString& corner = asked == LEFT || asked == RIGHT ? asked : CENTER;
        box = alignedIn(box, shownSize(*item.element), corner, corner);
    }
    moveTo(*item.element, box.topLeft() + (isCentred ? freeOrigin() : QPointF()));
    return true;
}

bool DiagramLayoutBase::placeBehindNodes(const LayoutItem& item) const
{
    if (item.isCustomImage && _settings.isImagePlaceHolder) {
        moveTo(*item.element, imagePosition());
        return true;
    }
    if (item.type != STR_CUSTOMHOLDER)
        return false;
    // Centred on the whole band, beyond the offset that a picture takes up, and not on one node.
    moveTo(*item.element, alignedIn({ _axes.point(imageOffset()), _axes.size(_band) }, shownSize(*item.element), CENTER, CENTER).topLeft());
    return true;
}

QPointF DiagramLayoutBase::imagePosition() const
{
    return _axes.point({ _imageAt == ImageAt::MainEnd ? _band.main + _imagePlaceholderGap : 0,
        _imageAt == ImageAt::CrossEnd ? _band.cross + _imagePlaceholderGap : 0 });
}

double DiagramLayoutBase::holderStartIn(int node, double boxLength, double length) const
{
    return areaStartOf(node) + (_isOverlapping ? 0 : (boxLength - length) / 2);
}

double DiagramLayoutBase::textStartIn(int node, double boxLength, double length) const
{
    const bool followsOverlap = _isOverlapping && _axes.isHorizontal() && _nodeCount > 1;
    // In a box of 120 with an overlap of 20, a text of 60 starts (120 - 20 - 60) / 2 = 20 into its
    // area. Where it follows the overlap, it starts 10 in, whatever its length.
    return areaStartOf(node) + (followsOverlap ? _numOverlap : boxLength - _numOverlap - length) / 2;
}

// Across, a climbing node takes the step of the one before it, which is one step deeper: with four
// nodes and the uncut gap of 30, node 3 gets 30 here and 0 from staggerOf.
double DiagramLayoutBase::firstStaggerOf(int node) const
{
    return staggerOf(climbs() && _axes.isHorizontal() ? node - 1 : node).value_or(0);
}

void DiagramLayoutBase::noteListHeight(int node, double height)
{
    if (isList())
        _listHeights[node] = std::max(_listHeights.value(node), height);
}

double DiagramLayoutBase::itemClipLengthOf(const LayoutItem& item) const
{
    return _axes.isHorizontal() ? item.element->width() : item.movieSize().height();
}

// The second pass

void DiagramLayoutBase::positionLinearDiagram(const QList<Node>& nodes, double depth)
{
    // Outside animation, a tenth of the band is spread over the gaps between the lists: 50 of 500,
    // so 10 for each of five gaps.
    const double listGap = _connectorRoom.main + (_settings.isAnimateElement ? 0 : divided(0.1 * _band.main, _nodeCount - 1));
    Lane lane { .node = 0, .start = firstLaneStart(), .length = 0, .crossStart = laneCrossStart(depth) };
    for (int position = 0; position < _nodeCount; ++position) {
        // Lanes are laid out by position, while heights and items are looked up by node; in a
        // reversed diagram the two differ.
        lane.node = positionOf(position);
        lane.length = isList() ? _listHeights.value(lane.node) : _isGraded ? _nodeArea.main * gradedShareOf(lane.node) : 0;
        // A copy, because the items taken out here are still needed in nodes when the holders are
        // finished.
        Node items = nodes[lane.node];
        removeFirst(items, [](const LayoutItem& item) { return item.xml.flag(PROP_IS_COMMON); });
        items.removeIf(std::not_fn(standsInNode));
        alignNode(lane, items);
        // In the other rows the start stays the same for all nodes: the first pass has already set
        // them apart, and alignedMain adds its positions.
        if (isList() || _isGraded)
            lane.start += lane.length + (_isGraded ? _numAscDesGap : listGap);
    }
}

double DiagramLayoutBase::firstLaneStart() const
{
    // A picture at the start moves everything by its offset. Graded rows also leave a gap there,
    // where alignConnector puts the first connector. Lists of 300 in all in a band of 500 start at
    // 100 - 50 = 50 when not animated.
    const double start = imageOffset().main;
    if (_isGraded)
        return start + _numAscDesGap;
    if (isList()) {
        const double rows = std::accumulate(_listHeights.cbegin(), _listHeights.cend(), 0.0);
        return start + (_band.main - rows) / 2 - (_settings.isAnimateElement ? _connectorRoom.main : 0.1 * _band.main);
    }
    const double centring = _isOverlapping && _axes.isHorizontal() ? (_band.main - _maxAreaDrawn) / 2 : 0;
    return start + centring + (_settings.isAnimateElementEdges ? _connectorRoom.main : 0);
}

// The items stand in the middle, or close to a picture at their side.
double DiagramLayoutBase::laneCrossStart(double depth) const
{
    // Negative when the content is deeper than the band. The limits at 0 then keep its start in
    // place, so that a depth of 340 in 300 overflows at the far side only.
    const double free = _band.cross - depth;
    if (_settings.isImagePlaceHolder && _imageAt == ImageAt::CrossStart)
        return imageOffset().cross;
    if (_settings.isImagePlaceHolder && _imageAt == ImageAt::CrossEnd)
        return std::max(free - (_axes.isHorizontal() ? _imagePlaceholderGap : 0), 0.0);
    return std::max(free / 2, 0.0);
}

// placeBehindNodes sets such items against the whole band, so no lane may shift them.
bool DiagramLayoutBase::standsInNode(const LayoutItem& item)
{
    return !item.isCustomImage && item.type != STR_CUSTOMHOLDER;
}

// In lists and graded rows, the lane alone decides and the place from the first pass is dropped.
double DiagramLayoutBase::alignedMain(const Lane& lane, const Control& element, double length) const
{
    if (isList() || _isGraded)
        return lane.start + (lane.length - length) / 2;
    return _axes.positionOf(element).main + lane.start + bandCentring();
}

// In a plain row, holders stand on the ground.
double DiagramLayoutBase::holderInset(const LayoutItem& item, double slotDepth) const
{
    // arrangePair adds the inset of paired holders itself; one given here would count twice.
    if (isPaired(item.xml))
        return 0;
    const bool isCentred = _axes.isVertical() || _settings.isAnimateElement || _settings.isCustomShape;
    // A holder of 60 in a slot of 100 gets 20 when centred, and 40 when it stands on the ground.
    return (slotDepth - _axes.extentOf(*item.element).cross) / (isCentred ? 2 : 1);
}

double DiagramLayoutBase::staggeredHolderInset(const LayoutItem& item, double slotDepth, double unstaggered) const
{
    const std::optional<double> stagger = staggerOf(item.node);
    // A stagger replaces the usual inset. For a holder of 60 in a slot of 100, a climbing node
    // with a stagger of 40 gives 40 + 20 = 60; an alternating one with 20 gives just 20.
    return stagger ? *stagger + (climbs() ? (slotDepth - _axes.extentOf(*item.element).cross) / 2 : 0) : unstaggered;
}

// A text's box is deeper than its slot, and moves back until the letters lie in it. A number starts at its box's edge.
double DiagramLayoutBase::textInset(const LayoutItem& item, double slotDepth) const
{
    const TextElement& text = item.text();
    // A box of 60 in a slot of 40, aligned to the middle, gets 0.5 * -20 = -10.
    if (item.type != STR_NUMBER)
        return _axes.alignmentOf(text).cross * (slotDepth - _axes.extentOf(text).cross);
    const double share = _axes.isVertical() && _settings.isAnimateElement ? 0.5 : numberAlignmentOf(item).cross;
    return share * (slotDepth - _axes.textExtentOf(text).cross);
}

// Numbers name a vertical alignment only: along x it counts a quarter turned.
AxisPair DiagramLayoutBase::numberAlignmentOf(const LayoutItem& item) const
{
    const QString own = item.xml.attribute(PROP_TEXT_VALIGN);
    const QString& order = _settings.diagramNodeOrder;
    // A node order replaces the item's own alignment along x only, by its third field; along y the
    // item's own value holds in either case.
    const QString ordered = order.isEmpty() ? own : DiagramUtils::getItemOrder(order, item.nodeItemId).value(2);
    return _axes.of(QPointF(shareBefore(DiagramUtils::getTextAlign({}, ordered).hAlign), shareBefore(own)));
}

QRectF DiagramLayoutBase::nodeBoxOfText(const LayoutItem& item, double unalignedCross, double slotDepth) const
{
    QRectF box = shownBox(*item.element);
    // Across, the box keeps the top of the text and gets the slot's depth. Down the page it keeps
    // its size and goes back to where it was before the text was aligned.
    if (_axes.isHorizontal())
        box.setHeight(slotDepth);
    else
        box.moveLeft(unalignedCross);
    return box;
}

// Lists and graded rows have lanes of unequal length, so the place from the first pass doesn't fit
// there. With a gap of 10, a graded lane from 200 to 280 has its connector at 190, or at 280 when
// reversed.
void DiagramLayoutBase::alignConnector(const Lane& lane, const LayoutItem& item, double crossCentre) const
{
    double main = _axes.positionOf(*item.element).main + lane.start + bandCentring();
    if (isList())
        main = lane.start - _connectorRoom.main;
    else if (_isGraded && _settings.isDiagramReverse)
        main = lane.start + lane.length;
    else if (_isGraded)
        main = lane.start - _numAscDesGap;
    _axes.move(*item.element, { main, crossCentre - _axes.of(item.movieSize()).cross / 2 });
}

} // namespace rillex::diagrams
