#include "charts/placement/spots.h"

#include <algorithm>
#include <numeric>

namespace rillex::charts {

namespace {

double commonArea(const QRectF& a, const QRectF& b)
{
    const QRectF common = a & b;
    return common.width() * common.height();
}

double coveredArea(const QRectF& spot, const QList<QRectF>& others)
{
    return std::accumulate(others.cbegin(), others.cend(), 0.0, [&spot](double sum, const QRectF& other) { return sum + commonArea(spot, other); });
}

// A line that passes a rectangle crosses one of its diagonals.
bool crosses(const QLineF& line, const QRectF& spot)
{
    const auto meets = [&line](QPointF from, QPointF to) { return line.intersects({ from, to }, nullptr) == QLineF::BoundedIntersection; };
    return spot.contains(line.p1()) || spot.contains(line.p2()) || meets(spot.topLeft(), spot.bottomRight())
        || meets(spot.topRight(), spot.bottomLeft());
}

int crossingsOf(const QRectF& spot, const QList<QLineF>& lines)
{
    return int(std::ranges::count_if(lines, [&spot](const QLineF& line) { return crosses(line, spot); }));
}

qsizetype bestSpot(const Spots& spots, qsizetype lastResort, const QList<QRectF>& taken, const QList<QLineF>& lines)
{
    using Drawback = std::tuple<double, bool, int>;
    qsizetype best = 0;
    std::optional<Drawback> least;
    for (qsizetype i = 0; i < spots.size() && least != Drawback(); ++i) {
        const Drawback drawback(coveredArea(spots[i], taken), i >= lastResort, crossingsOf(spots[i], lines));
        if (!least || drawback < *least) {
            least = drawback;
            best = i;
        }
    }
    return best;
}

} // namespace

QList<qsizetype> spotsApart(const QList<Spots>& labels, const QList<QLineF>& lines, const QList<qsizetype>& lastResorts)
{
    struct Label {
        qsizetype place;
        bool hasToMove;
        double crowding;
    };
    QList<Label> inOrder;
    for (qsizetype i = 0; i < labels.size(); ++i) {
        double crowding = 0;
        for (qsizetype other = 0; other < labels.size(); ++other)
            crowding += other != i ? commonArea(labels[i].value(0), labels[other].value(0)) : 0;
        const bool hasToMove = labels[i].size() > 1 && (crowding > 0 || crossingsOf(labels[i].value(0), lines) > 0);
        inOrder.append({ i, hasToMove, crowding });
    }
    std::ranges::stable_sort(inOrder, {}, [](const Label& label) { return std::pair(label.hasToMove, -label.crowding); });

    QList<qsizetype> chosen(labels.size(), 0);
    QList<QRectF> taken;
    for (const Label& label : std::as_const(inOrder)) {
        chosen[label.place] = bestSpot(labels[label.place], lastResorts.value(label.place, labels[label.place].size()), taken, lines);
        taken.append(labels[label.place].value(chosen[label.place]));
    }
    return chosen;
}

QRectF digitsIn(const QRectF& text)
{
    constexpr double across = 2, down = 0.25;
    return text.adjusted(across, down * text.height(), -across, -down * text.height());
}

Spots spotsAround(const QRectF& spot, QSizeF step, QSize reach)
{
    Spots spots;
    for (int y = -reach.height(); y <= reach.height(); ++y) {
        for (int x = -reach.width(); x <= reach.width(); ++x)
            spots.append(spot.translated(x * step.width(), y * step.height()));
    }
    std::ranges::stable_sort(spots, {}, [&spot](const QRectF& other) {
        const QPointF way = other.topLeft() - spot.topLeft();
        return QPointF::dotProduct(way, way);
    });
    return spots;
}

} // namespace rillex::charts
