/*
 * Moves labels apart, from lists of possible spots, around a circle or down a column. With lists,
 * one label after another takes the least bad of its own spots against all that is placed so far;
 * at the end only labels of one row may still exchange places. Around a circle the labels are
 * pushed onward and back in steps of one degree and get the mean of both. A column takes one pass
 * down and a second one that respects its end. Nothing is kept between calls.
 */
#include "charts/placement/spots.h"

#include <algorithm>
#include <numeric>

namespace rillex::charts {

namespace {

constexpr double fullTurn = 360;

double commonArea(const QRectF& a, const QRectF& b)
{
    const QRectF common = a & b;
    return common.width() * common.height();
}

// Where two of the others lie on each other, what they cover of the spot counts twice.
double coveredArea(const QRectF& spot, const QList<QRectF>& others)
{
    return std::accumulate(others.cbegin(), others.cend(), 0.0, [&spot](double sum, const QRectF& other) { return sum + commonArea(spot, other); });
}

int crossingsOf(const QRectF& spot, const QList<QLineF>& lines)
{
    return int(std::ranges::count_if(lines, [&spot](const QLineF& line) { return crosses(line, spot); }));
}

// Drawbacks are compared in turn: the covered area, then whether it is a last resort, then the
// crossed lines. So a free spot that crosses 3 lines beats one that covers an area of 1 and
// crosses none. Of equal spots the earlier is kept, and the search ends at the first without any
// drawback. A label without spots gets an empty rectangle.
QRectF bestSpot(const Label& label, const QList<QRectF>& taken, const QList<QLineF>& lines)
{
    using Drawback = std::tuple<double, bool, int>;
    qsizetype best = 0;
    std::optional<Drawback> least;
    for (qsizetype i = 0; i < label.spots.size() && least != Drawback(); ++i) {
        const Drawback drawback(coveredArea(label.spots[i], taken), i >= label.lastResorts, crossingsOf(label.spots[i], lines));
        if (!least || drawback < *least) {
            least = drawback;
            best = i;
        }
    }
    return label.spots.value(best);
}

// Labels of a row that have passed each other change places.
void putInOrder(QList<QRectF>& chosen, const QList<Label>& labels)
{
    QMap<int, QList<qsizetype>> rows;
    for (qsizetype i = 0; i < labels.size(); ++i) {
        if (labels[i].row)
            rows[*labels[i].row].append(i);
    }
    for (const QList<qsizetype>& row : std::as_const(rows)) {
        QList<QPointF> places;
        std::ranges::transform(row, std::back_inserter(places), [&chosen](qsizetype label) { return chosen[label].center(); });
        // Only the centers change hands, so each label keeps its size: the first of the row gets
        // the uppermost center, the next one the center below.
        std::ranges::stable_sort(places, {}, &QPointF::y);
        for (qsizetype i = 0; i < row.size(); ++i)
            chosen[row[i]].moveCenter(places[i]);
    }
}

} // namespace

double commonArea(const QList<QRectF>& spots)
{
    double area = 0;
    // Each is compared only with those before it, so that a pair counts once.
    for (qsizetype i = 0; i < spots.size(); ++i)
        area += coveredArea(spots[i], spots.first(i));
    return area;
}

// One that passes a rectangle crosses one of its diagonals.
bool crosses(const QLineF& line, const QRectF& spot)
{
    const auto meets = [&line](QPointF from, QPointF to) { return line.intersects({ from, to }, nullptr) == QLineF::BoundedIntersection; };
    return spot.contains(line.p1()) || spot.contains(line.p2()) || meets(spot.topLeft(), spot.bottomRight())
        || meets(spot.topRight(), spot.bottomLeft());
}

QList<QRectF> spotsApart(const QList<Label>& labels, const QList<QRectF>& taken, const QList<QLineF>& lines)
{
    struct Turn {
        qsizetype label;
        bool hasToMove;
        double crowding;
    };
    QList<Turn> turns;
    for (qsizetype i = 0; i < labels.size(); ++i) {
        const QRectF best = labels[i].spots.value(0);
        double crowding = coveredArea(best, taken);
        for (qsizetype other = 0; other < labels.size(); ++other)
            crowding += other != i ? commonArea(best, labels[other].spots.value(0)) : 0;
        turns.append({ i, labels[i].spots.size() > 1 && (crowding > 0 || crossingsOf(best, lines) > 0), crowding });
    }
    // Labels that can stay, or have no second spot, come first, and the others must go round them.
    // Those follow from the most crowded on: of three in a line where neighbours share an area of
    // 10, the middle one has 20 against 10 and chooses first.
    std::ranges::stable_sort(turns, {}, [](const Turn& turn) { return std::pair(turn.hasToMove, -turn.crowding); });

    QList<QRectF> chosen(labels.size()), occupied = taken;
    for (const Turn& turn : std::as_const(turns)) {
        chosen[turn.label] = bestSpot(labels[turn.label], occupied, lines);
        occupied.append(chosen[turn.label]);
    }
    putInOrder(chosen, labels);
    return chosen;
}

QList<LabelOnCircle> walkAround(const QList<double>& angles)
{
    QList<LabelOnCircle> walk;
    for (qsizetype i = 0; i < angles.size(); ++i)
        walk.append({ i, angles[i] });
    std::ranges::stable_sort(walk, {}, &LabelOnCircle::angle);
    // Angles of 10, 20 and 200 have gaps of 170, 10 and 180 before them, so the walk begins at 200
    // and goes on with 370 and 380.
    const auto gapBefore = [&walk](qsizetype i) { return i > 0 ? walk[i].angle - walk[i - 1].angle : walk[0].angle + fullTurn - walk.last().angle; };
    qsizetype first = 0;
    for (qsizetype i = 1; i < walk.size(); ++i)
        first = gapBefore(i) > gapBefore(first) ? i : first;
    for (qsizetype i = 0; i < first; ++i)
        walk[i].angle += fullTurn;
    std::ranges::rotate(walk, walk.begin() + first);
    return walk;
}

// All give way to both sides alike, as far as half a turn, so that they stay near their own angles.
static QList<double> spreadAround(QList<double> angles, const std::function<bool(qsizetype, double, double)>& isInWay)
{
    bool hasMoved = true;
    // A round without a move ends the loop, and so does the limit of 180 rounds, even if some are
    // still in the way.
    for (int turned = 0; std::exchange(hasMoved, false) && turned < fullTurn / 2; ++turned) {
        for (qsizetype i = 0; i < angles.size(); ++i) {
            const qsizetype before = i > 0 ? i - 1 : angles.size() - 1;
            if (isInWay(i, angles[before] - (i > 0 ? 0 : fullTurn), angles[i])) {
                --angles[before];
                ++angles[i];
                hasMoved = true;
            }
        }
    }
    return angles;
}

// Two labels at 90 that need 20 degrees come to 90 and 110 onward, to 70 and 90 back, and so to 80
// and 100. The result has the order of the input, and "spotAt" has to accept angles beyond a full
// turn.
QList<double> anglesApart(const QList<double>& own, const std::function<QRectF(qsizetype, double)>& spotAt)
{
    const QList<LabelOnCircle> walk = walkAround(own);
    const qsizetype count = walk.size();
    const auto labelAt = [&](qsizetype i) { return walk[(i + count) % count].label; };
    // Each gives way to the one before it, clockwise or, with a step of -1, from the last one back.
    const auto apart = [&](QList<double> angles, int step) {
        for (qsizetype i = step > 0 ? 1 : count - 2; i >= 0 && i < count; i += step) {
            // The limit of half a turn ends the loop below even where no angle is free.
            const double neighbour = angles[i - step], furthest = angles[i] + step * fullTurn / 2;
            const QRectF taken = spotAt(labelAt(i - step), neighbour);
            while ((furthest - angles[i]) * step > 0 && ((angles[i] - neighbour) * step < 0 || spotAt(labelAt(i), angles[i]).intersects(taken)))
                angles[i] += step;
        }
        return angles;
    };
    QList<double> wanted;
    std::ranges::transform(walk, std::back_inserter(wanted), &LabelOnCircle::angle);
    const QList<double> onward = apart(wanted, 1), back = apart(wanted, -1);
    QList<double> between(count);
    std::ranges::transform(onward, back, between.begin(), [](double one, double other) { return (one + other) / 2; });
    QList<double> along = apart(between, 1); // what two labels need differs around the circle

    const auto isInWay = [&](qsizetype i, double before, double angle) {
        return angle < before || spotAt(labelAt(i), angle).intersects(spotAt(labelAt(i - 1), before));
    };
    // So far the last label has not been compared with the first, which it may have reached across
    // the gap. If so, the spreading starts afresh from the means.
    if (count > 1 && isInWay(0, along.last() - fullTurn, along.first()))
        along = spreadAround(between, isInWay);

    QList<double> angles(count);
    for (qsizetype i = 0; i < count; ++i)
        angles[walk[i].label] = along[i];
    return angles;
}

// The places have to come in ascending order. With a height of 10 and an end of 50, places at 30,
// 32 and 45 become 30, 40 and 50 on the way down, then 20, 30 and 40 to keep the end.
QList<double> placesInColumn(const QList<double>& own, double height, double end)
{
    QList<double> places = own;
    for (qsizetype i = 1; i < places.size(); ++i)
        places[i] = std::max(places[i], places[i - 1] + height);
    if (places == own)
        return own;
    for (qsizetype i = 0; i < places.size(); ++i)
        places[i] = std::min(places[i], end - (places.size() - i) * height);
    return places;
}

QRectF digitsIn(const QRectF& text)
{
    constexpr double across = 2, down = 0.25;
    return text.adjusted(across, down * text.height(), -across, -down * text.height());
}

static Spots spotsAt(const QRectF& spot, QSizeF step, const QPoint& first, const QPoint& last)
{
    Spots spots;
    for (int y = first.y(); y <= last.y(); ++y) {
        for (int x = first.x(); x <= last.x(); ++x)
            spots.append(spot.translated(x * step.width(), y * step.height()));
    }
    // Spots equally far away stay in the order of the grid, upper before lower and left before
    // right.
    std::ranges::stable_sort(spots, {}, [&spot](const QRectF& other) {
        const QPointF way = other.topLeft() - spot.topLeft();
        return QPointF::dotProduct(way, way);
    });
    return spots;
}

Spots spotsAround(const QRectF& spot, QSizeF step, QSize reach)
{
    return spotsAt(spot, step, { -reach.width(), -reach.height() }, { reach.width(), reach.height() });
}

Spots spotsWithin(const QRectF& room, const QRectF& spot, QSizeF step)
{
    constexpr double rounding = 0.001;
    // The small addition keeps 2.9999 steps from being cut to 2. For a spot that sticks out of the
    // room the result is below 0, so the grid begins further in. No step may be 0, since it
    // divides.
    const auto stepsTo = [](double distance, double length) { return int(std::floor(distance / length + rounding)); };
    return spotsAt(spot, step, { -stepsTo(spot.left() - room.left(), step.width()), -stepsTo(spot.top() - room.top(), step.height()) },
        { stepsTo(room.right() - spot.right(), step.width()), stepsTo(room.bottom() - spot.bottom(), step.height()) });
}

} // namespace rillex::charts
