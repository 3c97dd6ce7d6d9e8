/*
 * Lays out nodes that take turns between two item orders, in three bands across the diagram.
 * processLayout reads both orders and cuts a box for each entry, by rules that depend on the
 * order's kind. placeNodes then has the items measured: what a node stacks up is gathered in
 * _fillings, and a band becomes as deep as its deepest node needs. alignNode walks the entries in
 * their order, carrying along how far they have reached, and reads the bands and _fillings, so it
 * must run after placeNodes.
 */
#include "diagrams/layouts/linear/diagram_alternative_layout.h"

#include "diagrams/data/item_order.h"
#include "diagrams/data/items.h"

#include <numeric>

namespace rillex::diagrams {

// With the middle entry at 1, a distributed entry at 1 gives SideBySide and one at 3 gives Split.
// The negative index is sorted out first, so an order without either mark is Stacked and not
// SideBySide.
DiagramAlternativeLayout::Kind DiagramAlternativeLayout::kindOf(const Order& order)
{
    if (order.distributeIndex < 0)
        return Kind::Stacked;
    return order.distributeIndex == order.pivot ? Kind::SideBySide : Kind::Split;
}

// Without texts, a single entry doesn't count.
int DiagramAlternativeLayout::counted(int entries) const
{
    return entries == 1 && _settings.noOfTextItems == 0 ? 0 : entries;
}

int DiagramAlternativeLayout::countOfBand(const Order& order, int band) const
{
    // Without a middle entry there are no outer bands to count, and the callers then don't share
    // out any depth.
    if (order.pivot < 0)
        return 0;
    return counted(band == Before ? order.pivot : int(order.entries.size()) - order.pivot - 1);
}

int DiagramAlternativeLayout::placeInBand(const Order& order, const Entry& entry)
{
    // With the middle entry at 1, index 0 is place 1 before it and index 3 is place 2 after it.
    // With a pivot of -1 all entries lie in After, and index 0 still gets place 1.
    return entry.band == Before ? entry.index + 1 : entry.index - order.pivot;
}

// Boxes

void DiagramAlternativeLayout::processLayout(const Xml& metadata)
{
    BandedLayout::processLayout(metadata);
    const double depth = cutBands(3);
    for (const int node : { 0, 1 }) {
        Order& order = _orders[node] = readOrder(DiagramUtils::orderOfNode(_settings.diagramNodeOrder, node + 1), STR_ITEM_ALTERNATIVE);
        for (const Entry& entry : std::as_const(order.entries)) {
            if (!entry.fields.filter(STR_DISTRIBUTE).isEmpty())
                order.distributeIndex = entry.index; // here the last one counts
        }
        // The kind depends on distributeIndex, so the boxes can be cut only when all entries have
        // been looked at.
        cutBoxes(order, depth);
    }
}

void DiagramAlternativeLayout::cutBoxes(Order& order, double depth) const
{
    double cross = 0;
    for (Entry& entry : order.entries) {
        entry.band = entry.index < order.pivot ? Before : entry.index == order.pivot ? Middle : After;
        entry.size = { _nodeArea.main - _numOverlap, depth };
        entry.position = { 0, cross }; // the entries before a distributed one stay level with the last
        if (entry.band == Middle) {
            // The middle item takes the whole length of the node, and in a row the overlap too,
            // while the outer ones start from a length that is shorter by the overlap.
            entry.size.main = _nodeArea.main + (_axes.isHorizontal() ? _numOverlap : 0);
            entry.position.cross = _axes.isHorizontal() ? depth : 0;
        } else if (kindOf(order) == Kind::SideBySide) {
            cutSideBySide(order, entry, depth);
        } else if (kindOf(order) == Kind::Split) {
            cutSplit(order, entry, depth);
        } else {
            cutStacked(order, entry, depth);
        }
        cross = entry.position.cross;
        addGaps(entry, order.pivot);
    }
}

void DiagramAlternativeLayout::cutSideBySide(const Order& order, Entry& entry, double depth) const
{
    // A single text keeps the full length. With several, the entries of a band share it: 120 for
    // two entries gives 60 each.
    if (_settings.noOfTextItems > 1)
        entry.size.main = divided(entry.size.main, countOfBand(order, entry.band));
    entry.position = { entry.size.main * startBeside(entry.index, order.pivot), entry.band == After ? 2 * depth : 0 };
}

void DiagramAlternativeLayout::cutSplit(const Order& order, Entry& entry, double depth) const
{
    const int distributed = order.distributeIndex;
    // The distributed entry cuts the order in two. It belongs to the later part itself when it
    // stands behind the middle one; the others go by their index.
    const bool isLater = entry.index == distributed ? order.pivot >= 0 && entry.band == After : entry.index > distributed;
    // Of five entries with the distributed one at 3, the later part counts one and the earlier
    // part three, the middle entry included if it lies there.
    const int count = counted(isLater ? int(order.entries.size()) - distributed - 1 : distributed);
    entry.size.cross = divided(depth, count);
    if (entry.index == distributed) {
        entry.size.main = _nodeArea.main + (_axes.isHorizontal() ? _numOverlap : 0);
        entry.position.cross = isLater ? 2 * entry.size.cross : 0;
        // Leaves before the length is divided, which is how the distributed entry comes to span
        // its band.
        return;
    }

    const bool hasOneText = _settings.noOfTextItems == 1;
    if (isLater || countOfBand(order, Before) > 0)
        entry.size.main = divided(entry.size.main, hasOneText ? count - 1 : count);
    if (isLater || !hasOneText)
        entry.position.main = entry.size.main * startBeside(entry.index, distributed);
    if (isLater)
        entry.position.cross = 2 * depth + entry.size.cross;
}

void DiagramAlternativeLayout::cutStacked(const Order& order, Entry& entry, double depth) const
{
    entry.position.cross = order.pivot >= 0 && entry.band == After ? 2 * depth : 0;
    const bool marksTexts = _settings.primarySecondaryType == u"true";
    if (marksTexts && _settings.noOfTextItems < 2) // only one of them is on
        return;
    // Entries in one band share its depth: 60 for three gives 20 each. Where primary and secondary
    // texts are marked, the number of texts that are on is the divisor instead.
    if (const int count = countOfBand(order, entry.band); count >= 2)
        entry.size.cross /= marksTexts ? _settings.noOfTextItems : count;
    if (placeInBand(order, entry) >= 2)
        entry.position.cross += entry.size.cross;
}

// Each outer band gets half of what the middle item leaves.
void DiagramAlternativeLayout::widenTexts(const QList<Node>& nodes)
{
    // Both orders are measured by the middle entry of the first. Without one its first entry
    // stands in, so that order mustn't be empty.
    const Entry& middle = _orders[0].entries[std::max(_orders[0].pivot, 0)];
    double deepest = 0;
    QHash<QString, int> firstNodeOfId;
    for (const Node& items : nodes) {
        for (const LayoutItem& item : items) {
            // Keeps the first node in which an id occurs. The box is later read for that node, so
            // a text gets the same depth wherever it appears.
            firstNodeOfId[item.nodeItemId] = firstNodeOfId.value(item.nodeItemId, item.node);
            if (item.nodeItemId == middle.id() && (item.isText() || item.isHolder()) && standsInNode(item) && !item.isAdditionalHolder)
                deepest = std::max(deepest, _axes.extentOf(*item.element).cross);
        }
    }

    // A middle box of 60 whose deepest item takes 40 leaves 10 for either side.
    const double spare = (middle.size.cross - deepest) / 2;
    for (const Node& items : nodes) {
        for (const LayoutItem& item : items) {
            if (!item.isText() || item.nodeItemId == middle.id() || !getNodeItemWidthAndHeight(item.nodeItemId, 0))
                continue;
            const int node = firstNodeOfId[item.nodeItemId];
            const std::optional<Entry> entry = getNodeItemWidthAndHeight(item.nodeItemId, node);
            if (!entry)
                continue;
            // Stacked entries have to share the spare depth; entries side by side can each have
            // all of it. With a spare of 10 and two sharers a text of 30 becomes 35.
            int sharers = kindOf(orderOf(node)) == Kind::Stacked ? countOfBand(orderOf(node), entry->band) : 1;
            if (sharers > 1 && _settings.noOfTextItems == 1)
                --sharers;
            setTextDepth(item, entry->size.cross + divided(spare, sharers));
        }
    }
}

// The first pass

double DiagramAlternativeLayout::placeNodes(const QList<Node>& nodes)
{
    // Stack depths are added up in measure, so a second run without this would count the items
    // twice.
    _fillings.clear();
    placeAllItems(nodes);
    for (int node = 0; node < _nodeCount; ++node) {
        for (const int index : { Before, Middle, After }) {
            const Filling& filling = _fillings[node][index];
            Band& band = _bands[index];
            if (filling.stack)
                band = { std::max(band.depth, filling.stack->depth), filling.stack->gap };
            // The parts around a distributed entry lie behind each other, so their depths add up:
            // 10 before it, 25 of its own and none after it need 35. For a stacked node all three
            // are 0 and the band stays as it is.
            band.depth = std::max(band.depth, std::reduce(std::begin(filling.aroundDistributed), std::end(filling.aroundDistributed)));
        }
    }
    return depthOfBands();
}

// Stacked items add up per node, and placeNodes compares the sums later. Items side by side need
// only the deepest of them, so the greater depth is kept at once.
void DiagramAlternativeLayout::measure(const LayoutItem& item, const Entry& entry, AxisPair extent)
{
    const Order& order = orderOf(item.node);
    const Kind kind = kindOf(order);
    const bool isClip = item.role == Role::ItemClip;
    Filling& filling = _fillings[item.node][entry.band];
    if (!isClip && (kind == Kind::Stacked || entry.index == order.distributeIndex))
        noteListHeight(item.node, extent.main);
    if (kind == Kind::Stacked) {
        const Band stack = filling.stack.value_or(Band());
        // A clip adds its depth but no gap, as it may run into the gaps.
        filling.stack = { stack.depth + extent.cross, stack.gap + (isClip ? 0 : entry.gap.cross) };
        return;
    }

    addToRun(item, entry, extent.main);
    Band& band = _bands[entry.band];
    const bool sharesBand = kind == Kind::Split && entry.band != Middle;
    // The clamp turns any distance into one of three places: with the distributed entry at 2,
    // index 0 goes to place 0, index 2 to place 1 and index 4 to place 2.
    double& depth = sharesBand ? filling.aroundDistributed[1 + std::clamp(entry.index - order.distributeIndex, -1, 1)] : band.depth;
    depth = std::max(depth, extent.cross);
    if (!isClip && !(sharesBand && item.role == Role::Text && _axes.isHorizontal()))
        band.gap = entry.gap.cross;
}

// The second pass

void DiagramAlternativeLayout::alignNode(const Lane& lane, const Node& items)
{
    const Order& order = orderOf(lane.node);
    Walk walk { lane };
    double reached = 0;
    for (const Entry& ungraded : order.entries) {
        const Node own = itemsOf(ungraded, items);
        // In a stack an entry without items still goes through entryStartOf, so its gap can count
        // for those behind it.
        if (own.isEmpty() && kindOf(order) != Kind::Stacked)
            continue;
        const Entry entry = gradedFor(ungraded, lane.node);
        reached = entryStartOf(lane, entry, reached);
        walk.unalignedCross.reset();
        for (const LayoutItem& item : own) {
            if (item.element)
                reached += alignItem(walk, item, entry, reached);
        }
    }
    positionDistributeAlignment(lane, items);
    keepCaptionBelowLoneNode(items);
}

// With its band, or behind what the entries before it have reached.
double DiagramAlternativeLayout::entryStartOf(const Lane& lane, const Entry& entry, double reached) const
{
    const Order& order = orderOf(lane.node);
    const Kind kind = kindOf(order);
    const double following = reached + entry.gap.cross;
    const int count = countOfBand(order, entry.band);
    const int place = placeInBand(order, entry);
    const bool isStackedOn = kind == Kind::Stacked && place >= 2 && (count >= 2 || _settings.noOfTextItems >= 2);

    // Goes by the band and not by what was reached, so a node with a short stack doesn't pull its
    // middle item forward.
    if (entry.band == Middle)
        return lane.crossStart + _bands[Before].depth + entry.gap.cross;
    if (entry.band == After) {
        const auto isPlain = [&](const Entry& each) { return each.index != order.pivot && each.index != order.distributeIndex; };
        // The range includes the entry itself, so a plain one behind the distributed entry follows
        // it even if it is the first plain one.
        const bool followsPlain = kind == Kind::Split && std::any_of(order.entries.cbegin(), order.entries.cbegin() + entry.index + 1, isPlain);
        // With the lane at 0, a first band of 40, a middle one of 60 and gaps of 10, the last band
        // starts at 120.
        const double bandStart = lane.crossStart + _bands[Before].depth + _bands[Before].gap + _bands[Middle].depth + _bands[Middle].gap;
        return isStackedOn || followsPlain ? following : bandStart;
    }

    if (kind == Kind::Split && entry.index == order.distributeIndex)
        return reached == 0 ? lane.crossStart + entry.gap.cross : following;
    // For SideBySide measure leaves this depth at 0, and the entry starts at the lane's edge.
    if (kind != Kind::Stacked)
        return lane.crossStart - _fillings.value(lane.node)[Before].aroundDistributed[1];
    if (isStackedOn)
        return count > 2 && place == 2 && _settings.noOfTextItems <= 1 ? reached : following;
    return lane.crossStart - (count >= 2 ? _bands[Before].gap : 0);
}

// What this node's stack leaves of the band.
double DiagramAlternativeLayout::slackOf(int node, const Entry& entry) const
{
    const std::optional<Band> stack = _fillings.value(node)[entry.band].stack;
    // A band of 80 in which this node stacks 50 leaves 30. A node that stacked nothing there gets
    // 0, not the whole band.
    return stack ? _bands[entry.band].depth - stack->depth : 0;
}

// A clip lies across its node, in a row by being turned.
static double depthAsPlaced(const LayoutItem& item, const Axes& axes)
{
    return item.role == LayoutItem::Role::ItemClip ? item.element->width() : axes.extentOf(*item.element).cross;
}

// Of a holder or a clip in an outer band: it may move on toward the middle one.
double DiagramAlternativeLayout::outerInset(const LayoutItem& item, const Entry& entry) const
{
    const Order& order = orderOf(item.node);
    // Before the middle band the items are pushed against it: a holder of 40 in a band of 60 moves
    // by 20. Behind it they touch it already.
    if (kindOf(order) == Kind::SideBySide)
        return entry.band == Before ? _bands[Before].depth - depthAsPlaced(item, _axes) : 0;
    // The first entry of the last band stays where it is, next to the middle one.
    const bool mayMove = entry.band == Before || placeInBand(order, entry) > 1;
    const bool wantsTo = item.role == Role::ItemClip || entry.fields.size() == 1 || entry.fields.value(2) == BOTTOM;
    return mayMove && wantsTo ? slackOf(item.node, entry) : 0;
}

// Answers how far the next item lies behind it.
double DiagramAlternativeLayout::alignItem(Walk& walk, const LayoutItem& item, const Entry& entry, double start)
{
    const double bandDepth = _bands[entry.band].depth;
    const double depth = depthAsPlaced(item, _axes);
    // Just the items of outer bands that aren't side by side push the next one on. In the others
    // all entries start from the band itself.
    const bool isFollowed = entry.band != Middle && kindOf(orderOf(item.node)) != Kind::SideBySide;

    if (item.role == Role::Text)
        return alignOwnText(walk, item, entry, start);
    if (item.role == Role::Holder) {
        const double inset = entry.band == Middle ? holderInset(item, bandDepth) : outerInset(item, entry);
        alignHolder(walk, item, start + staggeredHolderInset(item, bandDepth, inset));
        // Holders that come after the connector leave the recorded box alone.
        if (!walk.hasConnector)
            _arrPlaceHolder[item.node] = shownBox(*item.element);
        return isFollowed ? depth : 0;
    }
    if (item.role == Role::ItemClip) {
        const double inMiddle = (bandDepth - depth) / (_axes.isVertical() || _settings.isAnimateElement ? 2 : 1);
        // A stagger replaces the inset, it isn't added to it.
        alignItemClip(walk, item, start + staggerOf(item.node).value_or(entry.band == Middle ? inMiddle : outerInset(item, entry)));
        return isFollowed ? depth : 0;
    }
    if (item.role == Role::Connector) {
        joinConnector(walk, item, start, bandDepth);
    } else if (_axes.isVertical() && _settings.isListCategory && !_isGraded) {
        putCaptionBeside({ item.node, walk.lane.start, 0, 0 }, item.text());
    } else {
        alignCaption(walk.lane, item.text());
    }
    return 0;
}

double DiagramAlternativeLayout::alignOwnText(Walk& walk, const LayoutItem& item, const Entry& entry, double start) const
{
    const Kind kind = kindOf(orderOf(item.node));
    const double bandDepth = _bands[entry.band].depth;
    // A number lies over its entry and takes no room, and texts side by side are aligned in the
    // depth of the whole band.
    if (item.type == STR_NUMBER || kind != Kind::Stacked) {
        alignText(walk, item, start, textInset(item, bandDepth));
        return item.type != STR_NUMBER && kind == Kind::Split && entry.band == Before ? bandDepth : 0;
    }

    // In a stack the next entry follows the letters, not the text's box, which may be deeper.
    const double letters = _axes.textExtentOf(item.text()).cross;
    const double slack = slackOf(item.node, entry);
    const bool startsAtEdge = _axes.alignmentOf(item.text()).cross == 0;
    // A text at the edge stays at its start. Any other moves on by the slack, so that a short
    // stack ends level with the deepest one.
    alignText(walk, item, start, startsAtEdge ? 0 : textInset(item, letters) + slack);
    return letters - (startsAtEdge && _settings.primarySecondaryType != u"true" ? slack : 0);
}

} // namespace rillex::diagrams
