/*
 * Turns a path and a line style into an outline in device pixels. The width is first worked out
 * from the matrix and held at 1 or more. Where the matrix distorts the pen, the path is widened in
 * its own space and then mapped; otherwise it is mapped first and widened in pixels, with upright
 * and level pieces shifted onto the pixel grid in between if the line asks for it. Tolerance and
 * reach start from the same width, so they fit the outline.
 */
#include "runtime/paint/stroke.h"

#include "runtime/paint/scales.h"
#include "runtime/paint/widen.h"

namespace rillex {

// Whether circles stay circles.
static bool isEven(const QTransform& matrix, const Scales& scales)
{
    // The 1 is added because a relative comparison is useless near zero. The second test is the
    // dot product of the two mapped axes, which is zero while they stay at right angles.
    return qFuzzyCompare(1 + scales.horizontal, 1 + scales.vertical) && qFuzzyIsNull(matrix.m11() * matrix.m21() + matrix.m12() * matrix.m22());
}

static double deviceWidth(const LineStyle& line, const Scales& scales)
{
    // Under scales of 2 and 3, a normal line of width 4 becomes 12 pixels wide, or 8 with pixel
    // snapping.
    switch (line.scaling) {
    case LineStyle::Scaling::Normal:
        return line.width * (line.pixelSnapping ? scales.smaller() : scales.larger());
    case LineStyle::Scaling::Horizontal:
        return line.width * scales.horizontal;
    case LineStyle::Scaling::Vertical:
        return line.width * scales.vertical;
    case LineStyle::Scaling::None:
        break;
    }
    return line.width;
}

namespace {

// A point that a path runs through.
struct Anchor {
    int element;
    bool isUpright = false; // a piece that begins or ends here
    bool isLevel = false;
};

} // namespace

static std::vector<Anchor> anchorsOf(const QPainterPath& path)
{
    std::vector<Anchor> anchors;
    size_t first = 0;
    // Where a contour comes back to its start, both ends are one point.
    const auto endContour = [&] {
        if (first == anchors.size())
            return;
        // Both ends get the same flags, so snapping moves them alike and the contour stays closed.
        Anchor& start = anchors[first];
        Anchor& end = anchors.back();
        if (QPointF(path.elementAt(start.element)) == QPointF(path.elementAt(end.element))) {
            start.isUpright = end.isUpright = start.isUpright || end.isUpright;
            start.isLevel = end.isLevel = start.isLevel || end.isLevel;
        }
        first = anchors.size();
    };

    for (int i = 0; i < path.elementCount(); ++i) {
        const QPainterPath::Element element = path.elementAt(i);
        if (element.isMoveTo())
            endContour();
        // A curve is stored as two control points and its end; the anchor is the end.
        if (element.isCurveTo())
            i += 2;
        Anchor anchor { i };
        if (element.isLineTo()) {
            constexpr double straight = 0.01;
            Anchor& before = anchors.back();
            const QPointF way = QPointF(element) - QPointF(path.elementAt(before.element));
            anchor.isUpright = std::abs(way.x()) < straight;
            anchor.isLevel = std::abs(way.y()) < straight;
            before.isUpright |= anchor.isUpright;
            before.isLevel |= anchor.isLevel;
        }
        anchors.push_back(anchor);
    }
    endContour();
    return anchors;
}

// Moves upright and level pieces to where a line of this many pixels has sharp edges.
static QPainterPath snapped(const QPainterPath& path, int width)
{
    const double middle = width % 2 ? 0.5 : 0;
    // For a width of 3 the middle is 0.5, so a place of 10.2 moves by 0.3 to 10.5. For a width of
    // 2 a place of 10.6 moves by 0.4 to 11.
    const auto distance = [middle](double place) { return std::floor(place - middle + 0.5) + middle - place; };

    QPainterPath result = path;
    for (const Anchor& anchor : anchorsOf(path)) {
        const QPointF place = path.elementAt(anchor.element);
        const QPointF way(anchor.isUpright ? distance(place.x()) : 0, anchor.isLevel ? distance(place.y()) : 0);
        // Reads from the old path and writes to the copy, so no shift is added on top of another.
        const auto move = [&](int element) {
            const QPointF moved = QPointF(path.elementAt(element)) + way;
            result.setElementPositionAt(element, moved.x(), moved.y());
        };
        move(anchor.element);
        // Curves that end or begin here keep their direction.
        if (path.elementAt(anchor.element).type == QPainterPath::CurveToDataElement)
            move(anchor.element - 1);
        if (anchor.element + 1 < path.elementCount() && path.elementAt(anchor.element + 1).isCurveTo())
            move(anchor.element + 1);
    }
    return result;
}

static double toleranceOf(double width)
{
    // A width of 4 gives 0.1 / 2, which is 0.05 pixels.
    return 0.1 / (1 + width / 4); // the outside of a bend is longer than the path
}

double strokeTolerance(const LineStyle& line, const QTransform& toDevice)
{
    return toleranceOf(std::max(deviceWidth(line, Scales(toDevice)), 1.0));
}

QPainterPath strokeOutline(const QPainterPath& path, const LineStyle& line, const QTransform& toDevice)
{
    const Scales scales(toDevice);
    double width = std::max(deviceWidth(line, scales), 1.0);
    const double tolerance = toleranceOf(width);
    // Through an uneven matrix the pen is uneven, too; only sharp lines keep one width.
    const bool penIsUneven = line.scaling == LineStyle::Scaling::Normal && !line.pixelSnapping && !isEven(toDevice, scales);
    // The line's own width is used here, since the matrix scales it afterwards. It magnifies
    // errors too, so the tolerance is divided by the larger scale.
    if (penIsUneven && width > 1 && toDevice.isInvertible())
        return toDevice.map(widened(path, line.width, line, tolerance / scales.larger()));

    const QPainterPath placed = toDevice.map(path);
    if (!line.pixelSnapping)
        return widened(placed, width, line, tolerance);
    // The width was at least 1 before, so it can't round to 0. Snapping needs it whole to tell odd
    // from even.
    width = std::round(width);
    return widened(snapped(placed, int(width)), width, line, tolerance);
}

double strokeReach(const LineStyle& line, const QTransform& toDevice)
{
    const double width = std::max(deviceWidth(line, Scales(toDevice)), 1.0);
    const double corner = line.joints == LineStyle::Joints::Miter ? std::max(line.miterLimit, 1.5) : 1.5;
    // The factor 1.5 has room for the corners of square caps, at about 1.42 half widths. A width
    // of 4 with a miter limit of 3 reaches 6 pixels. Snapping shifts points by up to half a pixel
    // along each axis, hence the extra one.
    return width / 2 * corner + (line.pixelSnapping ? 1 : 0);
}

} // namespace rillex
