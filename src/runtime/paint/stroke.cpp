#include "runtime/paint/stroke.h"

#include "runtime/paint/scales.h"
#include "runtime/paint/widen.h"

namespace rillex {

// Whether circles stay circles.
static bool isEven(const QTransform& matrix, const Scales& scales)
{
    return qFuzzyCompare(1 + scales.horizontal, 1 + scales.vertical) && qFuzzyIsNull(matrix.m11() * matrix.m21() + matrix.m12() * matrix.m22());
}

static double deviceWidth(const LineStyle& line, const Scales& scales)
{
    switch (line.scaling) {
    case LineStyle::Scaling::Normal:
        return line.width * scales.larger();
    case LineStyle::Scaling::Horizontal:
        return line.width * scales.horizontal;
    case LineStyle::Scaling::Vertical:
        return line.width * scales.vertical;
    case LineStyle::Scaling::None:
        break;
    }
    return line.width;
}

// Moves upright and level pieces to where a line of this many pixels has sharp edges.
static QPainterPath snapped(const QPainterPath& path, int width)
{
    struct Anchor {
        int element;
        bool snapX = false;
        bool snapY = false;
    };
    const auto snap = [middle = width % 2 ? 0.5 : 0.0](double value) { return std::floor(value - middle + 0.5) + middle; };
    constexpr double straight = 0.01;

    QPainterPath result = path;
    const auto settle = [&](std::vector<Anchor>& contour) {
        if (contour.empty())
            return;
        Anchor& first = contour.front();
        Anchor& last = contour.back();
        if (QPointF(path.elementAt(first.element)) == QPointF(path.elementAt(last.element))) {
            first.snapX = last.snapX = first.snapX || last.snapX;
            first.snapY = last.snapY = first.snapY || last.snapY;
        }
        for (const Anchor& anchor : contour) {
            const QPointF place = path.elementAt(anchor.element);
            const QPointF shift(anchor.snapX ? snap(place.x()) - place.x() : 0, anchor.snapY ? snap(place.y()) - place.y() : 0);
            const auto move = [&](int element) {
                const QPointF moved = QPointF(path.elementAt(element)) + shift;
                result.setElementPositionAt(element, moved.x(), moved.y());
            };
            move(anchor.element);
            // Curves that begin or end here keep their direction.
            if (path.elementAt(anchor.element).type == QPainterPath::CurveToDataElement)
                move(anchor.element - 1);
            if (anchor.element + 1 < path.elementCount() && path.elementAt(anchor.element + 1).isCurveTo())
                move(anchor.element + 1);
        }
        contour.clear();
    };

    std::vector<Anchor> contour;
    for (int i = 0; i < path.elementCount(); ++i) {
        const QPainterPath::Element element = path.elementAt(i);
        if (element.isMoveTo())
            settle(contour);
        if (element.isCurveTo())
            i += 2;
        Anchor anchor { i };
        if (element.isLineTo()) {
            Anchor& before = contour.back();
            const QPointF way = QPointF(element) - QPointF(path.elementAt(before.element));
            anchor.snapX = std::abs(way.x()) < straight;
            anchor.snapY = std::abs(way.y()) < straight;
            before.snapX |= anchor.snapX;
            before.snapY |= anchor.snapY;
        }
        contour.push_back(anchor);
    }
    settle(contour);
    return result;
}

QPainterPath strokeOutline(const QPainterPath& path, const LineStyle& line, const QTransform& toDevice)
{
    const Scales scales(toDevice);
    double width = std::max(deviceWidth(line, scales), 1.0);
    const double tolerance = 0.1 / (1 + width / 4); // of a pixel; the outside of a bend is longer than the path
    if (line.scaling == LineStyle::Scaling::Normal && !isEven(toDevice, scales) && width > 1 && toDevice.isInvertible())
        return toDevice.map(widened(path, line.width, line, tolerance / scales.larger()));

    const QPainterPath placed = toDevice.map(path);
    if (!line.pixelSnapping)
        return widened(placed, width, line, tolerance);
    width = std::round(width);
    return widened(snapped(placed, int(width)), width, line, tolerance);
}

double strokeReach(const LineStyle& line, const QTransform& toDevice)
{
    const double width = std::max(deviceWidth(line, Scales(toDevice)), 1.0);
    const double corner = line.joints == LineStyle::Joints::Miter ? std::max(line.miterLimit, 1.5) : 1.5;
    return width / 2 * corner + (line.pixelSnapping ? 1 : 0);
}

} // namespace rillex
