/*
 * Lays out all nodes by one item order, in which a pivot entry spans the node and the entries
 * before and after it lie side by side in bands of their own. processLayout finds the pivot,
 * decides on two or three bands and cuts the boxes. placeNodes has the items measured into _bands,
 * and alignNode then steps from band to band, using the depth and gap found there. A gap above 0
 * is also its sign that a band was measured.
 */
#include "diagrams/layouts/linear/diagram_distribute_layout.h"

#include "diagrams/data/items.h"

namespace rillex::diagrams {

void DiagramDistributeLayout::processLayout(const Xml& metadata)
{
    BandedLayout::processLayout(metadata);
    Order order = readOrder(_settings.diagramNodeOrder, STR_DISTRIBUTE);
    // Without a marked entry the first one becomes the pivot. It is the distributed entry as well.
    const int pivot = order.pivot = order.distributeIndex = std::max(order.pivot, 0);
    const int countAfter = int(order.entries.size()) - pivot - 1;
    // A pivot at either end has nothing on one side, so two bands are enough.
    _bandCount = pivot == 0 || countAfter == 0 ? 2 : 3;
    const double depth = cutBands(_bandCount);

    for (Entry& entry : order.entries) {
        // Adds two conditions as 0 or 1. With the pivot at 2, entries 0 and 1 get band 0, the
        // pivot 1 and the later ones 2; with the pivot at 0 it gets band 0 and the others 1.
        entry.band = (pivot > 0 && entry.index >= pivot) + (entry.index > pivot);
        if (entry.index == pivot) {
            entry.size = { _nodeArea.main + (_axes.isHorizontal() ? _numOverlap : 0), depth };
            entry.position.cross = depth * (countAfter == 0 ? 1 : pivot);
        } else {
            // No more parts than there are texts: three entries with two texts on get half the
            // length each.
            const int parts = std::min(entry.index < pivot ? pivot : countAfter, _settings.noOfTextItems);
            entry.size = { divided(_nodeArea.main - _numOverlap, parts), depth };
            entry.position = { entry.size.main * startBeside(entry.index, pivot), entry.index < pivot ? 0 : depth * (pivot + 1) };
        }
        addGaps(entry, pivot);
    }
    // Odd and even nodes share the order here, so a lookup by node finds the same entries.
    _orders[0] = _orders[1] = order;
}

void DiagramDistributeLayout::widenTexts(const QList<Node>& nodes)
{
    const Entry& pivot = _orders[0].entries[_orders[0].pivot];
    double deepest = 0;
    for (const Node& items : nodes) {
        for (const LayoutItem& item : items) {
            if (item.nodeItemId == pivot.id() && item.isHolder() && !item.isAdditionalHolder && !item.isCustomImage)
                deepest = std::max(deepest, _axes.extentOf(*item.element).cross);
        }
    }

    // What the pivot's holders leave goes to the outer bands: 20 to a single one, 10 each to two.
    // The band count is at least 2, so this doesn't divide by zero.
    const double spare = (pivot.size.cross - deepest) / (_bandCount - 1);
    for (const Node& items : nodes) {
        for (const LayoutItem& item : items) {
            const std::optional<Entry> entry = item.isText() ? getNodeItemWidthAndHeight(item.nodeItemId, item.node) : std::nullopt;
            if (entry && entry->index != pivot.index)
                setTextDepth(item, entry->size.cross + spare);
        }
    }
}

double DiagramDistributeLayout::placeNodes(const QList<Node>& nodes)
{
    placeAllItems(nodes);
    return depthOfBands();
}

void DiagramDistributeLayout::measure(const LayoutItem& item, const Entry& entry, AxisPair extent)
{
    Band& band = _bands[entry.band];
    // The depth is the greatest so far, but the gap is that of the last item measured.
    band = { std::max(band.depth, extent.cross), entry.gap.cross };
    if (item.role != Role::ItemClip)
        noteListHeight(item.node, extent.main);
    addToRun(item, entry, item.role == Role::ItemClip && _axes.isVertical() ? item.movieSize().height() : extent.main);
}

void DiagramDistributeLayout::alignNode(const Lane& lane, const Node& items)
{
    Walk walk { lane };
    int band = 0;
    double start = lane.crossStart;
    double depth = 0;
    for (const Entry& ungraded : orderOf(lane.node).entries) {
        const Entry entry = gradedFor(ungraded, lane.node);
        // Still uses the depth of the band being left: from 0, a depth of 40 and a gap of 10 lead
        // to 50. Entries of the same band don't move the start, so they stay level.
        if (entry.band > band && depth > 0) {
            start += depth + entry.gap.cross;
            ++band;
        }
        if (_bands[entry.band].gap > 0) // something was measured there
            depth = _bands[entry.band].depth;

        walk.unalignedCross.reset();
        for (const LayoutItem& item : itemsOf(entry, items)) {
            if (!item.element)
                continue;
            const double intoGap = item.role == Role::ItemClip ? entry.gap.cross : 0; // on both sides
            alignItem(walk, item, start - intoGap, depth);
            // Takes off the gap before the clip and the one behind it. From 50, with a gap of 10
            // and a depth of 20, the clip starts at 40 and start becomes 30; the next band then
            // begins at 30 + 20 + 10 = 60, right where the clip ends.
            start -= 2 * intoGap;
        }
    }
    positionDistributeAlignment(lane, items);
    keepCaptionBelowLoneNode(items);
}

void DiagramDistributeLayout::alignItem(Walk& walk, const LayoutItem& item, double bandStart, double bandDepth)
{
    if (item.role == Role::Holder) {
        alignHolder(walk, item, bandStart + staggeredHolderInset(item, bandDepth, holderInset(item, bandDepth)));
        _arrPlaceHolder[item.node] = shownBox(*item.element);
    } else if (item.role == Role::Text) {
        alignText(walk, item, bandStart, textInset(item, bandDepth));
    } else if (item.role == Role::Connector) {
        joinConnector(walk, item, bandStart, bandDepth);
    } else if (item.role == Role::Caption) {
        alignCaption(walk.lane, item.text());
    } else {
        // Centred in a column's band, at the band's start in a row. A stagger takes the place of
        // either.
        const double inset = _axes.isVertical() ? (bandDepth - item.element->width()) / 2 : 0;
        alignItemClip(walk, item, bandStart + staggerOf(item.node).value_or(inset));
        if (_axes.isVertical() && !isList()) // here they take no part in the centring
            item.element->setY(item.element->y() - bandCentring());
    }
}

} // namespace rillex::diagrams
