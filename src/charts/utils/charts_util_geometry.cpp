/*
 * Does the arithmetic for placing and sizing things on a chart, without any state. Some functions
 * fit a size or a grid of square cells into an area, others turn angles into points and back, and
 * the callout functions set a box beside a point according to the angle range it falls in. Here y
 * grows downward, which makes the angles run clockwise.
 */
#include "charts/utils/charts_util.h"

#include <QtMath>

namespace rillex::charts::ChartsUtil {

namespace {

// Tries the grids that have "lines" rows, or as many columns. Of two with equal cells the upright one wins.
void tryGrids(IconGrid& best, QSizeF area, int count, int lines)
{
    // Rounded up, so the last line may stay partly empty: 7 cells in 5 rows need 6 / 5 + 1 = 2
    // columns.
    const int along = (count - 1) / lines + 1;
    const int sides[] { toInteger(area.width() / along), toInteger(area.height() / along), toInteger(area.width() / lines),
        toInteger(area.height() / lines) };
    for (const int side : sides) {
        if (area.width() >= double(side) * along && area.height() >= double(side) * lines && side > best.size)
            best = { lines, along, side };
    }
    // Equal cells also replace a grid from an earlier call. For 100 cells in 200 by 100, 5 rows of
    // 20 give cells of 10, and the later 10 by 10 takes over with the same 10.
    for (const int side : sides) {
        if (area.width() >= double(side) * lines && area.height() >= double(side) * along && side >= best.size)
            best = { along, lines, side };
    }
}

// How much of its width and of its height a callout's box lies before the point.
std::optional<QPointF> calloutShift(const CalloutAngle& row)
{
    static const struct {
        int from;
        int to;
        QPointF shift;
    } sectors[] {
        { 0, 20, { 0, 0.5 } },
        { 20, 80, { 0, 0 } },
        { 80, 100, { 0.5, 0 } },
        { 100, 160, { 1, 0 } },
        { 160, 200, { 1, 0.5 } },
        { 200, 260, { 1, 1 } },
        { 260, 280, { 0.5, 1 } },
        { 260, 270, { 0.5, 1 } },
        { 270, 280, { 0.5, 1 } },
        { 280, 340, { 0, 1 } },
        { 340, 360, { 0, 0.5 } },
    };
    // A row must have the very bounds of a sector. One that merely lies inside it gives no shift,
    // and the caller then leaves its position as it was.
    for (const auto& sector : sectors) {
        if (sector.from == row.minAng && sector.to == row.maxAng)
            return sector.shift;
    }
    return {};
}

} // namespace

QSizeF calculateAspectRatio(double width, double height, double maxWidth, double maxHeight)
{
    const QSizeF size(width, height);
    if ((width < maxWidth && height < maxHeight) || size.isEmpty())
        return size;
    // 400 by 200 in a box of 100 by 100 becomes 100 by 50. Sizes without an area have returned
    // above, since they have no ratio to keep.
    return size.scaled(std::max(maxWidth, 0.0), std::max(maxHeight, 0.0), Qt::KeepAspectRatio);
}

IconGrid findFixedRowAndColumn(const QRectF& area, int count)
{
    IconGrid best;
    for (const int lines : { 1, 5, 10 }) {
        if (count >= lines)
            tryGrids(best, area.size(), count, lines);
    }
    return best;
}

void roundRectangleValues(QRectF& rectangle)
{
    // Each value is cut on its own, so the far edge can move by nearly 2: from 1.9 with a width of
    // 1.9 it ends at 3.8 before and at 2 after.
    rectangle = QRectF(
        toInteger(rectangle.x()), toInteger(rectangle.y()), std::max(toInteger(rectangle.width()), 0), std::max(toInteger(rectangle.height()), 0));
}

double getStepdownPercentage(int size, int count, double fraction, double factor)
{
    return count > 0 ? toInteger(size - size * fraction) * factor / count : 0;
}

// Both x come first, then both y; passing the points one after the other gives a wrong distance
// without an error.
double distanceTwoPoints(double x1, double x2, double y1, double y2)
{
    return std::hypot(x1 - x2, y1 - y2);
}

double getAngleFromTwoPoints(QPointF from, QPointF to)
{
    // atan2 gives -180 to 180, so the result runs from -90 to 270 and is not wrapped: right is 90,
    // left is 270, halfway between up and left is -45.
    return qRadiansToDegrees(std::atan2(to.y() - from.y(), to.x() - from.x())) + 90;
}

int getPerfectAngel(int angle)
{
    return angle > 360 ? angle - 360 : angle;
}

QPointF getDrawCirclePoint(int step, QPointF center, int angle, int radius, int stepDown)
{
    const double radians = qDegreesToRadians(double(angle));
    // A radius of 100 with a step down of 15 puts step 2 at 70. Once the steps exceed the radius,
    // the point crosses to the other side of the centre.
    return center + QPointF(std::cos(radians), std::sin(radians)) * (radius - stepDown * step);
}

CalloutPlace getCalloutMesurement(const QList<CalloutAngle>& rows, int angle, int x, int y, int width, int height)
{
    CalloutPlace place;
    for (const CalloutAngle& row : rows) {
        if (angle < row.minAng || angle > row.maxAng)
            continue;
        // Both bounds count, so where a row of 0 to 20 is followed by one of 20 to 80, the angle
        // 20 matches both and the later row wins.
        place = { place.x, place.y, row.alignSide, row.pointerSide, row.calloutVPos };
        if (const auto shift = calloutShift(row)) {
            place.x = x - shift->x() * width;
            place.y = y - shift->y() * height;
        }
    }
    return place;
}

CalloutPlace getPointCalloutMesurement(const QList<CalloutAngle>& rows, int angle, int x, int y, int width, int height)
{
    using namespace ChartConstants;
    const bool isLeft = angle >= 90 && angle < 270;
    CalloutPlace place { double(isLeft ? x - width : x), y - height / 2.0, isLeft ? LEFT : RIGHT, LEFT };
    for (const CalloutAngle& row : rows) {
        // The upper bound is left out here, so rows that meet do not both match. Without a match
        // the arrow stays on the left.
        if (angle >= row.minAng && angle < row.maxAng)
            place.pointerSide = row.pointerSide;
    }
    return place;
}

} // namespace rillex::charts::ChartsUtil
