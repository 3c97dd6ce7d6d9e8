/*
 * Works out boxes of one common height for the slices of a pie, in a column to its left or right.
 * Slices are grouped into quadrants by their middle angle, the fullest quadrant sets the height,
 * and each quadrant then fills its half of a column by itself. The boxes return in the order of
 * the values, in the coordinates of the series, so the left column has a negative x.
 */
#include "charts/families/pie/identity_boxes.h"

#include "charts/placement/spots.h"
#include "charts/utils/charts_util.h"

#include <numeric>

namespace rillex::charts {

namespace {

constexpr int highestRow = 50;

enum Quadrant { LowerRight, LowerLeft, UpperLeft, UpperRight };

struct Member {
    qsizetype slice;
    double anchorY;
};

// Angles grow clockwise from the right, as y points down. 360 counts as upper right, but 0 as
// lower right.
Quadrant quadrantOf(int angle)
{
    if (angle >= 270 && angle <= 360)
        return UpperRight;
    if (angle >= 0 && angle < 180)
        return angle < 90 ? LowerRight : LowerLeft;
    return UpperLeft;
}

std::array<QList<Member>, 4> groupByQuadrant(const QList<double>& values, int startAngle, int radius, QPointF center)
{
    const double total = std::accumulate(values.cbegin(), values.cend(), 0.0);
    std::array<QList<Member>, 4> groups;
    double begin = startAngle;
    int wholeBefore = 0;
    for (qsizetype i = 0; i < values.size(); ++i) {
        // Values that add up to 0 get spans of 0 instead of a division by zero, and so all land in
        // one quadrant.
        const double span = total > 0 ? values[i] / total * 360 : 0;
        const QPointF anchor = ChartsUtil::getDrawCirclePoint(0, center, toInteger(begin + span / 2), toInteger(1.2 * radius), 0);
        groups[quadrantOf(ChartsUtil::getPerfectAngel(toInteger(startAngle + wholeBefore + span / 2)))].append({ i, anchor.y() });
        begin += span;
        wholeBefore = toInteger(wholeBefore + span);
    }
    return groups;
}

// Upward or downward, of the members from the middle to the edge. Few follow their slices, and more are stacked at the edge.
QList<double> distancesFromMiddle(const QList<Member>& group, bool isUpper, int height, double edge)
{
    QList<double> own;
    for (const Member& member : group)
        own.append(group.size() > intItemLimit ? edge : isUpper ? -member.anchorY : member.anchorY);
    return placesInColumn(own, height, edge);
}

} // namespace

// The series is taken to lie in the middle of the chart. With widths of 400 and 600 the side room
// is 100 and the margin 10: boxes are 90 wide, from -100 to -10 and from 410 to 500.
IdentityColumns::IdentityColumns(QSizeF series, QSizeF chart)
{
    const double sideRoom = (chart.width() - series.width()) / 2;
    const double endRoom = (chart.height() - series.height()) / 2;
    const int margin = toInteger(0.1 * sideRoom);
    width = toInteger(sideRoom - margin);
    leftX = -(width + margin);
    rightX = toInteger(series.width() + margin);
    top = toInteger(-endRoom);
    bottom = toInteger(series.height() + endRoom);
}

IdentityData IdentityColumns::left(double y, int height) const
{
    return { ChartConstants::positionLeft, QRectF(leftX, y, width, height) };
}

IdentityData IdentityColumns::right(double y, int height) const
{
    return { ChartConstants::positionRight, QRectF(rightX, y, width, height) };
}

QList<IdentityData> identityBoxesOf(const QList<double>& values, int startAngle, int radius, QSizeF series, QSizeF chart)
{
    const IdentityColumns columns(series, chart);
    const auto groups = groupByQuadrant(values, startAngle, radius, { series.width() / 2, series.height() / 2 });

    // The fullest quadrant must fit its half of the height.
    int height = highestRow;
    // On a chart 400 high, five members give 400 / 2 / 5 = 40, while three would give 66 and stay
    // at the limit of 50.
    for (const QList<Member>& group : groups) {
        if (!group.isEmpty())
            height = std::min(height, toInteger(chart.height() / 2 / group.size()));
    }

    QList<IdentityData> boxes(values.size());
    for (const Quadrant quadrant : { LowerRight, LowerLeft, UpperLeft, UpperRight }) {
        QList<Member> group = groups[quadrant];
        const bool isUpper = quadrant == UpperLeft || quadrant == UpperRight;
        const bool isRight = quadrant == UpperRight || quadrant == LowerRight;
        // Clockwise, the lower left and upper right quadrants run from the edge to the middle, but
        // distancesFromMiddle() takes its members from the middle outwards.
        if (isUpper == isRight) // the members go clockwise
            std::ranges::reverse(group);
        const QList<double> distances = distancesFromMiddle(group, isUpper, height, isUpper ? -columns.top : columns.bottom);
        for (qsizetype i = 0; i < group.size(); ++i) {
            // An upper box ends at its distance, a lower one begins there: 30 with a height of 50
            // gives a top of -80 or of 30.
            const double y = isUpper ? -distances[i] - height : distances[i];
            boxes[group[i].slice] = isRight ? columns.right(y, height) : columns.left(y, height);
        }
    }
    return boxes;
}

} // namespace rillex::charts
