/*
 * Builds figures from paths and works out their bounds, whether they contain a point and what area
 * they cover. Figure::fill() and Figure::stroke() set the bounds once, Drawing::of() joins them,
 * and the contains() functions use them to turn down far points before any path is tested. A
 * stroke is tested against the outline that strokeOutline() makes.
 */
#include "runtime/paint/drawing.h"

#include "runtime/paint/stroke.h"

namespace rillex {

QTransform GradientPaint::fit(const QRectF& box, double radians)
{
    // Each call acts before the earlier ones, so a point is rotated, then scaled, then moved.
    // Without rotation and for a box 200 wide, the square's right edge at 819.2 lands 100 right of
    // the middle.
    return QTransform().translate(box.center().x(), box.center().y()).scale(box.width() / square, box.height() / square).rotateRadians(radians);
}

// The same picture, not an equal one: nobody compares pixels.
bool ImagePaint::operator==(const ImagePaint& other) const
{
    return image.cacheKey() == other.image.cacheKey() && matrix == other.matrix && repeat == other.repeat && smooth == other.smooth
        && mesh == other.mesh;
}

bool isUprightRectangle(const QPainterPath& path)
{
    const QRectF box = path.boundingRect();
    const int corners = path.elementCount();
    if (corners < 4 || corners > 5 || box.isEmpty())
        return false;
    for (int i = 0; i < corners; ++i) {
        const QPainterPath::Element corner = path.elementAt(i);
        const QPainterPath::Element next = path.elementAt((i + 1) % 4);
        const bool onCorner = (corner.x == box.left() || corner.x == box.right()) && (corner.y == box.top() || corner.y == box.bottom());
        // Exactly one coordinate may change from corner to corner, which rules out diagonals and
        // repeated points.
        const bool alongSide = (corner.x == next.x) != (corner.y == next.y);
        if (!onCorner || !alongSide || (i > 0 && !corner.isLineTo()))
            return false;
    }
    return corners == 4 || QPointF(path.elementAt(0)) == QPointF(path.elementAt(4));
}

Figure Figure::fill(const QPainterPath& path, const Paint& paint)
{
    return { .path = path, .paint = paint, .bounds = path.boundingRect(), .isAxisAlignedRectangle = isUprightRectangle(path) };
}

Figure Figure::stroke(const QPainterPath& path, const LineStyle& line)
{
    const QRectF box = path.boundingRect();
    // A hairline counts as one unit wide.
    const double half = std::max(line.width, 1.0) / 2;
    // Mitres and square caps can reach further than half the width, but not those of a rectangle.
    const bool hasCorners = line.joints == LineStyle::Joints::Miter || line.caps == LineStyle::Caps::Square;
    const QRectF bounds = hasCorners && !isUprightRectangle(path) ? strokeOutline(path, line).boundingRect() : box.adjusted(-half, -half, half, half);
    return { .path = path, .paint = line.paint, .line = line, .bounds = bounds };
}

bool Figure::contains(QPointF point) const
{
    if (!bounds.contains(point))
        return false;
    return line ? strokeOutline(path, *line).contains(point) : path.contains(point);
}

Drawing Drawing::of(const QList<Figure>& figures)
{
    Drawing drawing { figures, {} };
    for (const Figure& figure : figures)
        drawing.bounds |= figure.bounds;
    return drawing;
}

bool Drawing::contains(QPointF point) const
{
    return bounds.contains(point) && std::any_of(figures.cbegin(), figures.cend(), [point](const Figure& figure) { return figure.contains(point); });
}

QPainterPath Drawing::outline() const
{
    QPainterPath outline;
    QRectF covered;
    for (const Figure& figure : figures) {
        if (figure.line)
            continue;
        // Overlapping fills need united(), since under the default odd-even rule a doubly covered
        // area would become a hole. Boxes that don't meet take the cheaper addPath().
        if (covered.isNull())
            outline = figure.path;
        else if (covered.intersects(figure.bounds))
            outline = outline.united(figure.path);
        else
            outline.addPath(figure.path);
        covered |= figure.bounds;
    }
    return outline;
}

} // namespace rillex
