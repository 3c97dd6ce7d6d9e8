/*
 * Works out the arrow of a callout and searches a place for its bubble. footOf() picks the edge
 * and the spot where the arrow leaves the bubble, and both Balloon::arrow() and clearestPlace()
 * build on it. clearestPlace() tries places around the wanted one and prices each in pixels: the
 * distance moved, a slanted arrow, a target other than the first, and what costOfSights() adds for
 * sights that are covered or crowded. The lowest price wins, and nothing is kept between calls.
 */
#include "charts/highlight/balloon.h"

#include <algorithm>
#include <array>

namespace rillex::charts {

namespace {

constexpr double arrowBase = 22;

bool isAtSide(Qt::Edge edge)
{
    return edge == Qt::LeftEdge || edge == Qt::RightEdge;
}

// How far a point lies outside of that edge.
double distanceBeyond(Qt::Edge edge, const QRectF& bubble, QPointF point)
{
    switch (edge) {
    case Qt::LeftEdge:
        return bubble.left() - point.x();
    case Qt::RightEdge:
        return point.x() - bubble.right();
    case Qt::TopEdge:
        return bubble.top() - point.y();
    case Qt::BottomEdge:
        return point.y() - bubble.bottom();
    }
    return 0;
}

// From which an arrow reaches the tip without much of a slant.
bool isFacing(Qt::Edge edge, const QRectF& bubble, QPointF tip)
{
    // With an inset of 24 and a base of 22, the base comes no closer to a corner than 24 - 11 = 13
    // pixels, so a tip farther in still lies over it.
    constexpr double corner = Balloon::arrowInset - arrowBase / 2;
    const bool isBetweenCorners = isAtSide(edge) ? tip.y() >= bubble.top() + corner && tip.y() <= bubble.bottom() - corner
                                                 : tip.x() >= bubble.left() + corner && tip.x() <= bubble.right() - corner;
    return isBetweenCorners && distanceBeyond(edge, bubble, tip) > 0;
}

struct Foot {
    Qt::Edge edge;
    bool isSlanted;
    QPointF middle;
};

Foot footOf(const QRectF& bubble, QPointF tip)
{
    constexpr Qt::Edge edges[] { Qt::LeftEdge, Qt::RightEdge, Qt::BottomEdge, Qt::TopEdge };
    const auto* facing = std::ranges::find_if(edges, [&](Qt::Edge edge) { return isFacing(edge, bubble, tip); });
    // A tip off a corner or inside the bubble faces no edge. The edge it lies farthest beyond is
    // taken then; for a tip inside, where the distances are negative, that is the nearest one.
    const bool isSlanted = facing == std::end(edges);
    const Qt::Edge edge = isSlanted ? std::ranges::max(edges, {}, [&](Qt::Edge one) { return distanceBeyond(one, bubble, tip); }) : *facing;

    const auto along = [](double place, double begin, double end) {
        // A side shorter than 48 pixels has no room for two insets, so the foot goes to its
        // middle; std::clamp needs a lower bound that is not above the upper one.
        const double inset = std::min(Balloon::arrowInset, (end - begin) / 2);
        return std::clamp(place, begin + inset, end - inset);
    };
    if (isAtSide(edge))
        return { edge, isSlanted, { edge == Qt::LeftEdge ? bubble.left() : bubble.right(), along(tip.y(), bubble.top(), bubble.bottom()) } };
    return { edge, isSlanted, { along(tip.x(), bubble.left(), bubble.right()), edge == Qt::TopEdge ? bubble.top() : bubble.bottom() } };
}

QLineF endingBeforeSight(const QLineF& way, const QList<QRectF>& sights)
{
    for (const QRectF& sight : sights) {
        if (!sight.contains(way.p2()))
            continue;
        for (const QLineF& side : { QLineF(sight.topLeft(), sight.topRight()), QLineF(sight.topLeft(), sight.bottomLeft()),
                 QLineF(sight.bottomLeft(), sight.bottomRight()), QLineF(sight.topRight(), sight.bottomRight()) }) {
            if (QPointF end; side.intersects(way, &end) == QLineF::BoundedIntersection)
                return { way.p1(), end };
        }
    }
    return way;
}

// What speaks against a place, in pixels that a bubble would rather move
constexpr double hiddenSight = 5000, crowdedSight = 20, slant = 300, otherTarget = 150;

bool isUnder(const QPolygonF& arrow, const QRectF& sight)
{
    constexpr double slack = 1; // it ends at what it points at
    const QRectF core = sight.adjusted(slack, slack, -slack, -slack);
    if (arrow.isEmpty() || !arrow.boundingRect().intersects(core))
        return false;
    const QPointF foot = (arrow.first() + arrow.last()) / 2;
    return std::ranges::any_of(std::array { arrow.first(), foot, arrow.last() }, [&](QPointF from) { return crosses({ from, arrow[1] }, core); });
}

QRectF movedInto(const QRectF& room, const QRectF& box)
{
    // The left and top edges win if the box is too large: 120 wide at x 10, in a room from 0 to
    // 100, gives min(10, -20) = -20, then max(-20, 0) = 0.
    return { { std::max(std::min(box.x(), room.right() - box.width()), room.left()),
                 std::max(std::min(box.y(), room.bottom() - box.height()), room.top()) },
        box.size() };
}

QPointF nearestOn(const QLineF& line, QPointF point)
{
    const QPointF way = line.p2() - line.p1();
    const double length = QPointF::dotProduct(way, way);
    // A target that is a point has no length to divide by.
    return length > 0 ? line.pointAt(std::clamp(QPointF::dotProduct(point - line.p1(), way) / length, 0.0, 1.0)) : line.p1();
}

} // namespace

QPolygonF Balloon::arrow() const
{
    if (!tip)
        return {};
    const Foot foot = footOf(bubble.adjusted(1, 1, -1, -1), *tip); // no seam shows
    const QPointF half = isAtSide(foot.edge) ? QPointF(0, arrowBase / 2) : QPointF(arrowBase / 2, 0);
    // isUnder() relies on this order: the tip is at index 1, between the two ends of the base.
    return QPolygonF({ foot.middle - half, *tip, foot.middle + half });
}

double costOfSights(const Balloon& balloon, const QList<QRectF>& sights)
{
    constexpr double gap = 5;
    const QRectF surroundings = balloon.bubble.adjusted(-gap, -gap, gap, gap);
    const QPolygonF arrow = balloon.arrow();
    double cost = 0;
    for (const QRectF& sight : sights) {
        if (balloon.bubble.intersects(sight) || isUnder(arrow, sight))
            cost += hiddenSight;
        else if (surroundings.intersects(sight))
            cost += crowdedSight;
    }
    return cost;
}

ClearPlace clearestPlace(const QRectF& bubble, const QList<QLineF>& targets, const QRectF& room, const QList<QRectF>& sights)
{
    constexpr int step = 12;
    const QRectF own = movedInto(room, bubble);
    // This stays the answer, at infinite cost, if no place suits a target.
    ClearPlace clearest { { own, targets.isEmpty() ? std::nullopt : std::optional(targets.first().p1()) }, std::numeric_limits<double>::infinity() };
    const auto consider = [&](const Balloon& balloon, double cost) {
        if (cost < clearest.cost)
            cost += costOfSights(balloon, sights);
        if (cost < clearest.cost)
            clearest = { balloon, cost };
    };
    for (const QRectF& place : spotsWithin(room, own, { step, step })) {
        const double moved = QLineF(own.topLeft(), place.topLeft()).length();
        // The move alone costs as much as the best place so far. Stopping here needs the places to
        // come nearest first: with a best cost of 20, one that is 24 pixels off ends the search.
        if (moved >= clearest.cost)
            break;
        if (targets.isEmpty())
            consider({ place, {} }, moved);
        for (const QLineF& target : targets) {
            const QPointF aim = nearestOn(target, place.center());
            const Foot foot = footOf(place, aim);
            const QLineF way(foot.middle, aim), arrow = target.isNull() ? endingBeforeSight(way, sights) : way;
            // The bubble must leave its target free and keep more than 9 pixels for the arrow. At
            // 24 pixels from its own place, a straight arrow to a second target costs 24 + 150 =
            // 174, and a slanted one of 40 pixels to the first costs 24 + 300 + 40 = 364.
            if (arrow.length() > Balloon::arrowLength - 1 && !crosses(target, place))
                consider(
                    { place, arrow.p2() }, moved + (foot.isSlanted ? slant + arrow.length() : 0) + (target == targets.first() ? 0 : otherTarget));
        }
    }
    return clearest;
}

} // namespace rillex::charts
