/*
 * Lays the items of each node into at most three bands across the main axis, in two passes. Orders
 * are read and given boxes first, since holder sizes, gaps and positions are all looked up in
 * them. The first pass clears the bands and run lengths, places items relative to their node and
 * measures them. The second shifts them into their lanes, then closes up the runs beside the pivot
 * from the lengths gathered before, so it depends on a finished first pass.
 */
#include "diagrams/layouts/linear/banded_layout.h"

#include "diagrams/data/item_order.h"
#include "diagrams/data/items.h"

namespace rillex::diagrams {

// Boxes

BandedLayout::Order BandedLayout::readOrder(const QString& text, const QString& pivotWord)
{
    // The words are matched as parts of a field, and the first matching entry wins. Without a
    // match the index stays -1, and then no runs are gathered beside a pivot.
    Order order;
    for (const QStringList& fields : DiagramUtils::itemOrderEntries(text)) {
        const int index = int(order.entries.size());
        if (order.pivot < 0 && !fields.filter(pivotWord).isEmpty())
            order.pivot = index;
        if (order.distributeIndex < 0 && !fields.filter(STR_DISTRIBUTE).isEmpty())
            order.distributeIndex = index;
        order.entries.append({ .fields = fields, .index = index });
    }
    return order;
}

// Overlapping nodes move together until their shapes, which are about square, touch.
double BandedLayout::cutBands(int count)
{
    // An area 300 across with three bands gives a depth of 100; four overlapping nodes are then
    // laid over 100 * 4 * 0.9 = 360, provided the area is longer than 100. The count must not be
    // zero.
    const double depth = _nodeArea.cross / count;
    if (_isOverlapping && _nodeCount > 1 && _nodeArea.main > depth)
        overlapNodesOver(depth * _nodeCount * 0.9);
    return depth;
}

// An order may name more entries than a node has items: the count then starts again.
double BandedLayout::startBeside(int index, int pivot) const
{
    // With 4 items and the pivot at 1, entries 2 and 3 start at 0 and 1, and entry 4 is back at 0.
    // Before a pivot the count restarts one entry sooner: with 3 items, entries 0 to 3 give 0, 1,
    // 0, 1.
    const int last = _settings.noOfItems - 1;
    if (index > pivot)
        return index > last ? index - last - 1 : index - pivot - 1;
    return index >= last ? index - last : index;
}

void BandedLayout::addGaps(Entry& entry, int pivot) const
{
    // The gap comes from the full size, so this may run only once per entry. A box of 100 by 40 at
    // 0, 0 gets gaps of 5 and 2 and ends as 95 by 38 at 2.5, 1, still centred in its old place.
    // The pivot keeps its whole length.
    entry.gap = entry.size * 0.05;
    if (entry.index == pivot)
        entry.gap.main = 0;
    else
        entry.position.main += _numOverlap * (_axes.isHorizontal() ? -0.25 : 0.75);
    entry.position = { entry.position.main + entry.gap.main / 2, entry.position.cross + entry.gap.cross / 2 };
    entry.size = { entry.size.main - entry.gap.main, entry.size.cross - entry.gap.cross };
}

std::optional<BandedLayout::Entry> BandedLayout::getNodeItemWidthAndHeight(const QString& id, int node) const
{
    const QList<Entry>& entries = orderOf(node).entries;
    const auto found = std::ranges::find(entries, id, &Entry::id);
    return found == entries.cend() ? std::nullopt : std::optional(gradedFor(*found, node));
}

// Works on a copy, because the stored entry is shared by every second node while the share differs
// by node.
BandedLayout::Entry BandedLayout::gradedFor(Entry entry, int node) const
{
    const double share = gradedShareOf(node);
    for (AxisPair* pair : { &entry.position, &entry.size, &entry.gap })
        *pair = *pair * share;
    return entry;
}

QSizeF BandedLayout::holderBoxOf(const Xml& item) const
{
    // Node numbers in the data start at 1, here at 0. An item that the order doesn't name gets an
    // empty box.
    const std::optional<Entry> entry = getNodeItemWidthAndHeight(item.attribute(PROP_NODE_ITEM_ID), nodeOf(item) - 1);
    return _axes.size(entry ? entry->size : AxisPair());
}

double BandedLayout::pairGapOf(const LayoutItem& mainHolder) const
{
    // The holder's id must be in the order of its node, as the optional is not checked.
    return getNodeItemWidthAndHeight(mainHolder.nodeItemId, mainHolder.node)->gap.cross;
}

BandedLayout::Node BandedLayout::getXMLNodeItems(const Node& items) const
{
    // Drops items without an entry, so that placeInNode can take theirs unchecked. Captions stay,
    // as they need none.
    Node served = DiagramLayoutBase::getXMLNodeItems(items);
    served.removeIf([&](const LayoutItem& item) { return item.role != Role::Caption && !getNodeItemWidthAndHeight(item.nodeItemId, item.node); });
    return served;
}

// The first pass

void BandedLayout::placeAllItems(const QList<Node>& nodes)
{
    std::ranges::fill(_bands, Band());
    _runsBefore.clear();
    _runsAfter.clear();
    for (int node = 0; node < nodes.size(); ++node) {
        for (const LayoutItem& item : nodes[node])
            placeItem(item, -1);
        // The two runs lie in different bands, so the longer one decides; a node without a run
        // counts as 0.
        noteListHeight(node, std::max(_runsBefore.value(node), _runsAfter.value(node)));
    }
}

void BandedLayout::placeInNode(const LayoutItem& item)
{
    const Entry entry = *getNodeItemWidthAndHeight(item.nodeItemId, item.node);
    Control& element = *item.element;
    const double length = item.role == Role::ItemClip ? itemClipLengthOf(item) : _axes.extentOf(element).main;

    if (item.role == Role::Text) {
        const bool isCentred = _axes.isHorizontal() || _isOverlapping || centresTextInBox();
        const double start = isCentred ? textStartIn(item.node, entry.size.main, length) : areaStartOf(item.node);
        _axes.move(element, { start + entry.position.main, entry.position.cross });
        measure(item, entry, _axes.textExtentOf(item.text()));
        return;
    }

    // A holder gets its stagger here, a text only in alignText.
    const double start = holderStartIn(item.node, entry.size.main, length) + entry.position.main;
    _axes.move(element, { start, entry.position.cross + firstStaggerOf(item.node) });
    if (!standsInNode(item) || item.isAdditionalHolder)
        return;
    // A clip's height runs along the main axis either way: in a row because it is turned, in a
    // column because height is the main direction there.
    const AxisPair extent = item.role == Role::ItemClip ? AxisPair { element.height(), element.width() } : AxisPair { length, depthOf(item) };
    _maxAreaDrawn = std::max(_maxAreaDrawn, start + extent.main);
    measure(item, entry, extent);
}

void BandedLayout::addToRun(const LayoutItem& item, const Entry& entry, double length)
{
    const Order& order = orderOf(item.node);
    // Writing to the hash creates the node's key, and positionDistributeAlignment takes that key
    // as the sign that there is a run. Two holders of 40 and 60 with gaps of 5 add up to 110.
    if (order.pivot >= 0 && entry.index != order.pivot && entry.index != order.distributeIndex)
        (entry.index < order.pivot ? _runsBefore : _runsAfter)[item.node] += length + (item.role == Role::ItemClip ? 0 : entry.gap.main);
}

double BandedLayout::depthOfBands() const
{
    double depth = 0;
    for (const Band& band : _bands)
        depth += band.depth + band.gap;
    return depth;
}

// The second pass

// Of several entries with one id, the first has its items.
BandedLayout::Node BandedLayout::itemsOf(const Entry& entry, const Node& items) const
{
    Node own;
    for (const LayoutItem& item : items) {
        if (item.nodeItemId == entry.id() && std::ranges::find(orderOf(item.node).entries, entry.id(), &Entry::id)->index == entry.index)
            own.append(item);
    }
    return own;
}

void BandedLayout::alignHolder(Walk& walk, const LayoutItem& item, double cross) const
{
    _axes.move(*item.element, { alignedMain(walk.lane, *item.element, _axes.extentOf(*item.element).main), cross });
    walk.last = item;
}

void BandedLayout::alignText(Walk& walk, const LayoutItem& item, double bandStart, double inset) const
{
    const Lane& lane = walk.lane;
    TextElement& text = item.text();
    // Several branches add to the position left by the first pass, so a second call without a new
    // first pass would shift the text twice.
    double main = _axes.positionOf(text).main;
    if (_isGraded)
        main = lane.start;
    else if (isList())
        main = lane.start - _axes.alignmentOf(text).main * (lane.length - text.height());
    else if (_nodeCount > 1)
        main += lane.start + bandCentring();
    else
        main += _axes.isHorizontal() ? bandCentring() : lane.start;

    walk.last = item;
    // Kept without the inset, so that a connector joins the text's place in its band and not the
    // inset box.
    walk.unalignedCross = bandStart + staggerOf(lane.node).value_or(0);
    _axes.move(text, { main, *walk.unalignedCross + inset });
}

void BandedLayout::alignItemClip(const Walk& walk, const LayoutItem& item, double cross) const
{
    // The clip is not noted as the last item, so a following connector joins the holder or text
    // before it.
    const double turn = _axes.isHorizontal() ? (item.element->width() + item.movieSize().height()) / 2 : 0;
    _axes.move(*item.element, { alignedMain(walk.lane, *item.element, itemClipLengthOf(item)) + turn, cross });
}

// A connector joins what stands before it.
void BandedLayout::joinConnector(Walk& walk, const LayoutItem& item, double bandStart, double bandDepth)
{
    alignConnector(walk.lane, item, bandStart + bandDepth / 2);
    if (!walk.last)
        return;
    const Control& last = *walk.last->element;
    walk.hasConnector = true;
    _arrPlaceHolder[walk.lane.node]
        = walk.last->role == Role::Holder ? shownBox(last) : nodeBoxOfText(*walk.last, walk.unalignedCross.value_or(last.x()), bandDepth);
}

// A lone node may take more of its area than captions reckon with.
void BandedLayout::keepCaptionBelowLoneNode(const Node& items) const
{
    if (_nodeCount > 1)
        return;
    double bottom = 0;
    for (const LayoutItem& item : items) {
        if (item.isHolder())
            bottom = std::max(bottom, shownBox(*item.element).bottom());
        else if (item.isText() && item.role == Role::Text)
            bottom = std::max(bottom, item.element->y() + item.text().numTxtFldY() + item.text().getTextHeight());
    }
    // Needs its own loop, since a caption may precede the holders in the list. Captions only move
    // down: with a bottom of 200 and padding of 10, one at 190 goes to 210 and one at 250 stays.
    for (const LayoutItem& item : items) {
        if (item.isText() && item.role == Role::Caption)
            item.element->setY(std::max(item.element->y(), bottom + _textPadding));
    }
}

// The items on each side of the pivot close up, and are centred on their node as one run.
void BandedLayout::positionDistributeAlignment(const Lane& lane, const Node& items) const
{
    const Order& order = orderOf(lane.node);
    if (_runsBefore.contains(lane.node))
        placeRun(lane, items, 0, order.pivot, _runsBefore[lane.node]);
    if (_runsAfter.contains(lane.node))
        placeRun(lane, items, order.pivot + 1, int(order.entries.size()), _runsAfter[lane.node]);
}

double BandedLayout::runStartOf(const Lane& lane, double length) const
{
    // A lone node in a column is centred in its own height: 500 against an area of 400 shifts the
    // run by 50.
    const double ofLoneNode = _axes.isVertical() && _nodeCount == 1 ? (_oneNodeHeight - _nodeArea.main) / 2 : 0;
    if (isList())
        return lane.start + ofLoneNode;
    if (_isGraded)
        return lane.start + (lane.length - length) / 2 + ofLoneNode;
    return lane.start + areaStartOf(lane.node) + (_nodeArea.main - length) / 2 + runShift() + ofLoneNode;
}

void BandedLayout::placeRun(const Lane& lane, const Node& items, int first, int end, double length) const
{
    const Order& order = orderOf(lane.node);
    double start = runStartOf(lane, length);
    for (int index = first; index < end; ++index) {
        if (index == order.distributeIndex)
            continue;
        const Entry entry = gradedFor(order.entries[index], lane.node);
        // The run's length holds one gap per item, half of it at each end. From 0, items of 40 and
        // 60 with gaps of 5 start at 2.5 and 47.5 and end at 107.5, within 110.
        if (index == first)
            start += entry.gap.main / 2;
        for (const LayoutItem& item : itemsOf(entry, items)) {
            if (item.element && item.role != Role::Connector && item.role != Role::Caption)
                start += placeInRun(item, entry, start) + entry.gap.main;
        }
    }
}

// Answers the length that it takes.
double BandedLayout::placeInRun(const LayoutItem& item, const Entry& entry, double start) const
{
    if (item.role != Role::Text) {
        _axes.setMain(*item.element, start);
        return _axes.extentOf(*item.element).main;
    }
    const double letters = _axes.textExtentOf(item.text()).main;
    // Moves the box back by the space before its letters, so that the letters begin at the start.
    // Centred letters of 40 in a box of 100 put the box 30 earlier.
    const double share = item.type == STR_NUMBER ? numberAlignmentOf(item).main : -_axes.alignmentOf(item.text()).main;
    _axes.setMain(*item.element, start + share * (entry.size.main - letters));
    // The letters' length, not the box's, lets the next item close up to what is seen.
    return letters;
}

} // namespace rillex::diagrams
