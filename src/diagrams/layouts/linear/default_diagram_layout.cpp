/*
 * Places the items of a node one behind another across the diagram, in slots whose depth all nodes
 * share. In the first pass placeNodes gives every item a provisional place and keeps in
 * _slotDepths the greatest depth measured for a slot. In the second, alignNode walks the items
 * again, takes those depths by counting slots anew, and sets the final places lane by lane. So the
 * second pass needs a finished first one, and both must agree through opensSlot on which items
 * count.
 */
#include "diagrams/layouts/linear/default_diagram_layout.h"

#include "diagrams/data/items.h"

namespace rillex::diagrams {

static bool isDrawnAcross(const Xml& itemClip)
{
    return itemClip.attribute(PROP_ITEM_SWF_TYPE) == STR_HORIZONTAL;
}

// The movie's own height is the depth of a clip drawn across; for other clips it is the element's
// width, whichever way the diagram runs.
static double itemClipDepthOf(const LayoutItem& item)
{
    return isDrawnAcross(item.xml) ? item.movieSize().height() : item.element->width();
}

// Sizes

// A graded node's texts reach into the gaps beside it.
QSizeF DefaultDiagramLayout::textBoxOf(const Xml& item) const
{
    if (!_isGraded)
        return _axes.size(_textHolder);
    // Built from the holder's size, not from _textHolder. The 0.8 is added after the scaling, so a
    // small node's text reaches as far into the gaps as a large one's. alignText moves the text
    // back by 0.4, half of it, which keeps the excess equal on both sides.
    return _axes.size(_placeHolder) * gradedShareOf(nodeOf(item) - 1) + QSizeF(0.8, 0.8) * _numAscDesGap;
}

bool DefaultDiagramLayout::turnsItemClip(const Xml& item) const
{
    return isDrawnAcross(item) != _axes.isHorizontal();
}

// Shares among the texts what the deepest node leaves free. With one holder of 100, a deepest node
// of 70 and two texts, each text becomes 15 deeper. All nodes get the same amount, so a shallow
// node doesn't get deeper texts than its neighbours.
void DefaultDiagramLayout::widenTexts(const QList<Node>& nodes)
{
    static const QStringList counted = { STR_SHAPE, STR_ICONHOLDER, STR_IMAGEHOLDER, STR_TEXTHOLDER };
    double deepest = 0;
    for (const Node& items : nodes) {
        double depth = 0;
        for (const LayoutItem& item : items) {
            if (!item.element || item.isAdditionalHolder || item.isCustomImage)
                continue;
            if (item.role == Role::ItemClip)
                depth += itemClipDepthOf(item);
            else if (counted.contains(item.type))
                depth += _axes.extentOf(*item.element).cross;
        }
        // Rounded to hundredths, so that tiny differences in the sums don't reach the text depths.
        deepest = std::max(deepest, roundHalfUp(depth * 100) / 100);
    }

    double spare = divided(_placeHolder.cross * _settings.noOfPlaceHolderItems - deepest, _settings.noOfTextItems);
    if (_axes.isVertical() && _settings.isImagePlaceHolder)
        spare /= 2;
    for (const Node& items : nodes) {
        for (const LayoutItem& item : items) {
            if (item.role == Role::Text && item.element)
                setTextDepth(item, _textHolder.cross + spare);
        }
    }
}

double DefaultDiagramLayout::itemGap() const
{
    // _gap is the sum of all gaps in a node: 30 with four items gives 10 between two of them. A
    // single item has no gap, and the test also keeps the divisor from being zero.
    return _settings.noOfItems > 1 ? _gap / (_settings.noOfItems - 1) : 0;
}

// The first pass

bool DefaultDiagramLayout::opensSlot(const LayoutItem& item)
{
    return standsInNode(item) && item.role != Role::Connector && !item.isAdditionalHolder;
}

double DefaultDiagramLayout::placeNodes(const QList<Node>& nodes)
{
    // measure can only raise a depth, so values left from an earlier run would keep their slots
    // too deep.
    _slotDepths.clear();
    _anchorIndex = anchorIndexIn(nodes);
    int slot = -1;
    for (const Node& items : nodes) {
        _nodeStart = 0;
        // Declared outside the loop because its last value is needed below. Items that come before
        // the first slot are placed with -1.
        slot = -1;
        for (const LayoutItem& item : items)
            placeItem(item, opensSlot(item) ? ++slot : slot);
    }
    // The whole depth is the gaps plus the slots: 40, 10 and 20 with a _gap of 30 give 100.
    // Without nodes the slot stays -1 and just _gap is returned.
    double depth = _gap;
    for (; slot >= 0; --slot) // those of the last node
        depth += _slotDepths.value(slot);
    return depth;
}

// The slot that stands before the connector, in the first node that has one.
int DefaultDiagramLayout::anchorIndexIn(const QList<Node>& nodes) const
{
    int index = -1;
    // value() gives an empty node when there is no such index, so a diagram with too few nodes
    // ends at -1.
    for (const LayoutItem& item : nodes.value(_settings.isAnimateElementEdges ? 0 : 1)) {
        if (item.role == Role::Connector)
            return index;
        if (opensSlot(item) && !item.xml.flag(PROP_IS_COMMON))
            ++index;
    }
    // No slot in alignNode has this index, as it counts from 0 there; the connectors then start
    // from the lane's own edge.
    return -1;
}

void DefaultDiagramLayout::placeInNode(const LayoutItem& item)
{
    if (item.role == Role::Holder) {
        placeHolder(item);
    } else if (item.role == Role::Text) {
        // The letters decide how much room a text takes, not its box, which may be much deeper.
        // The box still decides where it starts along the node.
        const AxisPair letters = _axes.textExtentOf(item.text());
        _axes.move(*item.element, { textStartIn(item.node, _nodeArea.main, _axes.extentOf(*item.element).main), _nodeStart });
        _nodeStart += letters.cross + itemGap();
        measure(item, letters.cross, letters.main);
    } else {
        const double areaStart = (_nodeArea.main + _connectorRoom.main) * positionOf(item.node); // an overlap doesn't move it
        // A turned clip in a column has its movie's width along the column, so that is the length
        // to centre.
        const bool liesAlong = _axes.isVertical() && turnsItemClip(item.xml);
        const double length = liesAlong ? item.movieSize().width() : itemClipLengthOf(item);
        _axes.move(*item.element, { areaStart + (_nodeArea.main - length) / 2, _nodeStart });
        // No gap is added behind a clip, because it reaches into the gaps beside it; alignItemClip
        // takes them off in the second pass.
        _nodeStart += itemClipDepthOf(item);
        measure(item, itemClipDepthOf(item), 0);
    }
}

void DefaultDiagramLayout::placeHolder(const LayoutItem& item)
{
    const double length = _axes.extentOf(*item.element).main;
    const AxisPair position { holderStartIn(item.node, _nodeArea.main, length), _nodeStart + firstStaggerOf(item.node) };
    _axes.move(*item.element, position);
    // In a row an additional holder leaves _nodeStart as it is, and the next item starts from the
    // same depth.
    if (!item.isAdditionalHolder || _axes.isVertical())
        _nodeStart = position.cross + depthOf(item) + itemGap();
    if (!opensSlot(item))
        return;

    measure(item, depthOf(item), length);
    const QString& kind = _settings.additionalHolderType;
    // Divided and overlapping pairs add up node by node, less the overlap. Otherwise the farthest
    // end of a holder counts.
    if (_settings.isAdditionalHolder && (kind == STR_DIVIDED || kind == STR_OVERLAP))
        _maxAreaDrawn += pairLengthOf(item.node) - _numOverlap;
    else
        _maxAreaDrawn = std::max(_maxAreaDrawn, position.main + length);
}

void DefaultDiagramLayout::measure(const LayoutItem& item, double depth, double listHeight)
{
    double& slotDepth = _slotDepths[item.element->nodeOrder];
    slotDepth = std::max(slotDepth, depth);
    noteListHeight(item.node, listHeight);
}

QPointF DefaultDiagramLayout::imagePosition() const
{
    if (_axes.isVertical() && _imageAt == ImageAt::MainEnd)
        return { 0, _settings.graphicHeight - imagePlaceHolderHeight() };
    return DiagramLayoutBase::imagePosition();
}

// The second pass

// A column beside a picture is placed within the whole height, of which its box may be a share.
double DefaultDiagramLayout::firstLaneStart() const
{
    const double start = DiagramLayoutBase::firstLaneStart();
    if (_axes.isHorizontal() || !_settings.isImagePlaceHolder || _imageAt == ImageAt::MainStart)
        return start;
    const double free = _settings.graphicHeight - _band.main;
    // With a height of 500 and a band of 300, 200 are free. A picture of 80 at the end with a gap
    // of 10 moves the column on by 110; a picture at the side moves it by 100, to the middle.
    return start + (_imageAt == ImageAt::MainEnd ? free - imagePlaceHolderHeight() - _imagePlaceholderGap : free / 2);
}

double DefaultDiagramLayout::laneCrossStart(double depth) const
{
    const bool isBelowImage = _axes.isHorizontal() && _imageAt == ImageAt::CrossStart;
    return DiagramLayoutBase::laneCrossStart(depth) + (isBelowImage ? _imagePlaceholderGap : 0);
}

void DefaultDiagramLayout::alignNode(const Lane& lane, const Node& items)
{
    int index = -1;
    Slot slot { lane.crossStart, 0 };
    double anchorStart = lane.crossStart;
    double bottom = 0; // of what stands in the node so far
    QHash<QString, double> slotDepthById;

    for (const LayoutItem& item : items) {
        if (opensSlot(item))
            slot.depth = slotDepthById[item.nodeItemId] = _slotDepths.value(++index);
        // Tested after the slot was counted, so that a missing element doesn't give later items
        // the depth of a wrong slot.
        if (!item.element)
            continue;
        const bool isAnchor = opensSlot(item) && index == _anchorIndex;
        if (isAnchor)
            anchorStart = slot.start;

        double advance = opensSlot(item) ? slot.depth + itemGap() : 0;
        if (item.role == Role::Holder) {
            alignHolder(lane, item, slot);
            bottom = std::max(bottom, shownBox(*item.element).bottom());
            if (isAnchor)
                _arrPlaceHolder[lane.node] = shownBox(*item.element);
        } else if (item.role == Role::Text) {
            alignText(lane, item, slot);
            bottom = std::max(bottom, item.element->y() + item.text().getTextHeight());
            if (isAnchor)
                _arrPlaceHolder[lane.node] = nodeBoxOfText(item, slot.start + staggerOf(lane.node).value_or(0), slot.depth);
        } else if (item.role == Role::ItemClip) {
            advance = alignItemClip(lane, item, slot);
        } else if (item.role == Role::Connector) {
            // Half a slot behind the anchor's start: 40 and a depth of 60 give 70. In a row the
            // depth is that of the slot with the connector's own id, if one came before it.
            alignConnector(lane, item, anchorStart + (_axes.isHorizontal() ? slotDepthById.value(item.nodeItemId, slot.depth) : slot.depth) / 2);
        } else {
            alignOwnCaption(lane, item.text(), _axes.isHorizontal() ? slot.start : bottom + _textPadding);
            advance = 0;
        }
        slot.start += advance;
    }
}

void DefaultDiagramLayout::alignHolder(const Lane& lane, const LayoutItem& item, Slot slot) const
{
    const double main = alignedMain(lane, *item.element, _axes.extentOf(*item.element).main) + listCentring();
    _axes.move(*item.element, { main, slot.start + staggeredHolderInset(item, slot.depth, holderInset(item, slot.depth)) });
}

void DefaultDiagramLayout::alignText(const Lane& lane, const LayoutItem& item, Slot slot) const
{
    TextElement& text = item.text();
    double main = _axes.positionOf(text).main + lane.start;
    if (_isGraded)
        main = lane.start - 0.4 * _numAscDesGap;
    else if (isList())
        main = lane.start - _axes.alignmentOf(text).main * (text.height() - lane.length);
    else if (_axes.isHorizontal() && _nodeCount == 1 && !_settings.isImagePlaceHolder)
        main -= lane.start;
    _axes.move(text, { main + bandCentring(), slot.start + staggerOf(lane.node).value_or(0) + textInset(item, slot.depth) });
}

// Answers how far the next slot lies. A clip that runs from item to item reaches into the gaps on both sides.
double DefaultDiagramLayout::alignItemClip(const Lane& lane, const LayoutItem& item, Slot slot) const
{
    Control& clip = *item.element;
    const QSizeF movie = item.movieSize();
    const bool isTurned = turnsItemClip(item.xml);
    const double length = _axes.isVertical() && isTurned ? movie.width() : itemClipLengthOf(item);
    double main = alignedMain(lane, clip, length) + listCentring();

    if (isDrawnAcross(item.xml)) {
        // Both cases centre the clip, a turned one being placed by its far edge: in a slot of 60 a
        // movie of 20 gets 40 if turned, otherwise 20.
        _axes.move(clip, { main, slot.start + (slot.depth + (isTurned ? movie.height() : -movie.height())) / 2 });
        return slot.depth + itemGap();
    }
    if (isTurned)
        main += (clip.width() + movie.height()) / 2;
    const double inset = (slot.depth - clip.width()) / (_axes.isVertical() || _settings.isAnimateElement ? 2 : 1);
    // The clip starts one gap early, and the next slot follows without a gap. From 50, with a gap
    // of 10, a depth of 30 and no inset, an unturned clip starts at 40 and the next slot at 70.
    _axes.move(clip, { main, slot.start + staggerOf(lane.node).value_or(inset) - itemGap() });
    return (isTurned ? clip.width() : slot.depth) - itemGap();
}

void DefaultDiagramLayout::alignOwnCaption(const Lane& lane, TextElement& caption, double nodeBottom) const
{
    // Must come first, since the TOP case below divides by the node count less one.
    if (_nodeCount == 1) {
        caption.setY(nodeBottom);
    } else if (!isList()) {
        alignCaption(lane, caption);
    } else if (caption.getTextVAlign() == TOP) {
        caption.setY(lane.start + lane.length + (_nodeCount > 3 ? 3 : 2) * 0.1 * _band.main / (_nodeCount - 1));
    } else {
        // Held at 0, so that a tall caption doesn't start above the graphic.
        caption.setY(std::max(lane.start - caption.height() / (_nodeCount == 2 ? 2 : 1), 0.0));
    }
}

} // namespace rillex::diagrams
