// A node's main holder and its additional one share a box: side by side, overlapping, or with the second on a corner.

#include "diagrams/data/items.h"
#include "diagrams/elements/fxg_shape.h"
#include "diagrams/layouts/linear/diagram_layout_base.h"

namespace rillex::diagrams {

// A corner's name carries both sides, and isOnLeft and isOnTop each read one. The bottom right is
// neither, so isOnCorner has to name it itself.
static bool isOnLeft(const QString& kind)
{
    return kind == STR_OVERLAP_LEFT_TOP || kind == STR_OVERLAP_LEFT_BOTTOM;
}

static bool isOnTop(const QString& kind)
{
    return kind == STR_OVERLAP_LEFT_TOP || kind == STR_OVERLAP_RIGHT_TOP;
}

static bool isOnCorner(const QString& kind)
{
    return isOnLeft(kind) || isOnTop(kind) || kind == STR_OVERLAP_RIGHT_BOTTOM;
}

static constexpr double badgeBeyondHolder = 0.2; // of its height

// The badge juts out by 0.4 of its width and 0.2 of its height, whichever corner it takes. With a
// holder from x = 0 to 100 and a badge 30 wide, it starts at -12 or at 82, 12 outside either way.
static void putOnCorner(Control& badge, const QRectF& holder, const QString& kind)
{
    const QSizeF size = shownSize(badge);
    badge.move(isOnLeft(kind) ? holder.left() - 0.4 * size.width() : holder.right() - 0.6 * size.width(),
        isOnTop(kind) ? holder.top() - badgeBeyondHolder * size.height() : holder.bottom() - (1 - badgeBeyondHolder) * size.height());
}

// Bitmaps and grids don't share their box.
static QSizeF unsharedBoxOf(const Control& holder)
{
    const FXGShape* shape = as<FXGShape>(&holder);
    return shape ? QSizeF(shape->placeHolderWidth, shape->placeHolderHeight) : shownSize(holder);
}

bool DiagramLayoutBase::isPaired(const Xml& item) const
{
    return _settings.isAdditionalHolder && item.attribute(PROP_NODE_ITEM_ID) == _settings.additionalItemID && !isCustomImage(item);
}

// On a corner and side by side the two shares add up to 1. Overlapping ones add up to 1.2, and
// arrangePair lays the surplus of one over the other.
double DiagramLayoutBase::pairShareOf(const Xml& item) const
{
    const QString& kind = _settings.additionalHolderType;
    if (isOnCorner(kind))
        return item.flag(PROP_ADDITIONAL_HOLDER) ? 0.3 : 0.7;
    return kind == STR_DIVIDED ? 0.5 : kind == STR_OVERLAP ? 0.6 : 1;
}

// The main holder first.
DiagramLayoutBase::Node DiagramLayoutBase::pairOf(const Node& items) const
{
    Node pair = items;
    pair.removeIf([&](const LayoutItem& item) { return !item.isHolder() || !isPaired(item.xml); });
    std::stable_partition(pair.begin(), pair.end(), [](const LayoutItem& item) { return !item.isAdditionalHolder; });
    return pair;
}

void DiagramLayoutBase::measurePairs(const QList<Node>& nodes)
{
    // Cleared before the check, so that no measures of an earlier layout remain once pairs are
    // switched off.
    _pairs.clear();
    if (!_settings.isAdditionalHolder)
        return;
    for (const Node& items : nodes) {
        for (const LayoutItem& holder : pairOf(items)) {
            const AxisPair extent = _axes.extentOf(*holder.element);
            Pair& pair = _pairs[holder.node];
            pair.depth = std::max(pair.depth, extent.cross);
            pair.summedLength += extent.main;
        }
    }
}

// Both holders of a pair count with the depth of the deeper one, which measurePairs must have
// noted before.
double DiagramLayoutBase::depthOf(const LayoutItem& holder) const
{
    return isPaired(holder.xml) ? _pairs.value(holder.node).depth : _axes.extentOf(*holder.element).cross;
}

void DiagramLayoutBase::positionAdditionalItem(const QList<Node>& nodes)
{
    double greatestDepth = 0;
    // Taken over the pairs of all nodes, so that arrangePair can line them up with each other.
    for (const Pair& pair : std::as_const(_pairs))
        greatestDepth = std::max(greatestDepth, pair.depth);

    for (const Node& items : nodes) {
        const Node pair = pairOf(items);
        if (pair.isEmpty())
            continue;
        arrangePair(pair, greatestDepth);
        QRectF both;
        for (const LayoutItem& holder : pair) {
            // An empty box would stretch the union to wherever it happens to lie.
            if (const QRectF box = shownBox(*holder.element); !box.isEmpty())
                both |= box;
        }
        _arrPlaceHolder[pair.first().node] = both;
    }
}

// Both start from where the passes have left the main holder: at the start of its slot, in the middle of its area.
void DiagramLayoutBase::arrangePair(const Node& pair, double greatestDepth) const
{
    const QString& kind = _settings.additionalHolderType;
    Control& mainHolder = *pair.first().element;
    // Read once, before anything moves: the shifts below count from here for both holders, also
    // after the main one has gone.
    const AxisPair start = _axes.positionOf(mainHolder);
    const auto crossOf = [&](const Control& holder) {
        const double depth = _axes.extentOf(holder).cross;
        if (_axes.isVertical() || _settings.isAnimateElement)
            return start.cross + (greatestDepth - depth) / 2;
        // Centres each holder in its pair's depth, with the pair on the common ground. For a
        // greatest depth of 100, a pair of 80 and a holder of 60, that is 100 - 70 = 30: the
        // holder takes 30 to 90, the pair 20 to 100.
        return start.cross + greatestDepth - (depthOf(pair.first()) + depth) / 2;
    };

    if (isOnCorner(kind)) {
        const double gap = pairGapOf(pair.first());
        const double beyond = pair.size() > 1 ? badgeBeyondHolder * shownSize(*pair[1].element).height() : 0;
        // A badge on top pushes the main holder down by the gap, one at the bottom lifts it. With
        // a gap of 10 and a badge 100 high, 20 hang over, and the lift is max(5, 10) = 10.
        const double roomForBadge = isOnTop(kind) ? gap : -std::max(gap / 2, beyond - gap); // the text below stays free
        _axes.move(mainHolder, { start.main, crossOf(mainHolder) + (_axes.isHorizontal() ? roomForBadge : 0) });
        // The badge goes by the main holder's box, so that one has to be moved first.
        for (const LayoutItem& badge : pair.sliced(1))
            putOnCorner(*badge.element, shownBox(mainHolder), kind);
        return;
    }

    double mainShift = 0;
    double additionalShift = 0;
    if (pair.size() > 1) {
        const double first = _axes.of(unsharedBoxOf(mainHolder)).main;
        const double second = _axes.of(unsharedBoxOf(*pair[1].element)).main;
        // For two boxes of 100, overlapping holders start at -20 and 20. At 0.6 of their boxes
        // they cover -20 to 40 and 20 to 80, centred on 30 like the main holder alone. Divided
        // ones of 50 start at -25 and 25, plus dividedPairShift().
        mainShift = kind == STR_OVERLAP ? 0.1 * first - 0.3 * second : dividedPairShift() - 0.25 * second;
        additionalShift = mainShift + 0.5 * first - (kind == STR_OVERLAP ? 0.1 * second : 0);
    }
    for (const LayoutItem& holder : pair)
        _axes.move(*holder.element, { start.main + (holder.element == &mainHolder ? mainShift : additionalShift), crossOf(*holder.element) });
}

} // namespace rillex::diagrams
