/*
 * Turns a flat column or bar into up to three paths that look like a box, and paints them. The
 * corners are worked out once, across the box and back from its tip, and a helper turns them to
 * the axis and mirrors them where needed. The body is the whole outline, and the end and side
 * faces lie on top of it as shades.
 */
#include "charts/types/bar/box_3d.h"

#include "charts/types/shapes/painting.h"

namespace rillex::charts {

Box3D Box3D::of(const QRectF& shape, Qt::Orientation axis, const Texture3D& view, int largestDepth)
{
    static const QList<double> offsetRatios { 0.25, 0.2, 0.15, 0.1, 0.15, 0.2, 0.25 };
    const bool isUpright = axis == Qt::Vertical;
    const int texture = view.texture.toInt();
    const double thickness = isUpright ? shape.width() : shape.height();
    const double length = isUpright ? shape.height() : shape.width();
    // An empty box for a negative texture or a shape without length. A texture of 0 passes:
    // QList::value() gives 0 for the index -1, so the box has no offset.
    if (texture < 0 || length <= 0)
        return {};

    // Textures count from 1. With a thickness of 40, the first gives an offset of 10 and the
    // fourth one of 4.
    const double offset = toInteger(thickness * offsetRatios.value(texture - 1));
    const double depth = std::min(largestDepth, toInteger(length * 0.1));
    // Its corners are given across the box and back from its tip. Those of the second half of the rows are mirrored.
    const auto face = [&](std::initializer_list<QPointF> corners) {
        QPolygonF polygon;
        for (const QPointF corner : corners) {
            // With a thickness of 40, a mirrored corner at 10 lands at 30.
            const double across = view.isLeftAlign || view.isMiddleValue ? corner.x() : thickness - corner.x();
            polygon << (isUpright ? shape.topLeft() + QPointF(across, corner.y()) : shape.topRight() + QPointF(-corner.y(), across));
        }
        QPainterPath path;
        path.addPolygon(polygon);
        path.closeSubpath();
        return path;
    };

    const double front = thickness - offset;
    // A bar without depth or offset becomes a plain rectangle with no shaded faces. A column has
    // no such case: at a depth of 0 its end face is flat.
    if (!isUpright && (depth <= 0 || offset <= 0))
        return { face({ { 0, 0 }, { thickness, 0 }, { thickness, length }, { 0, length } }) };
    // Seen from the front, so the end narrows by the offset on both sides: from 4 to 36 for a
    // thickness of 40 and an offset of 4.
    if (view.isMiddleValue) {
        return { face({ { 0, depth }, { offset, 0 }, { front, 0 }, { thickness, depth }, { thickness, length }, { 0, length } }),
            face({ { 0, depth }, { offset, 0 }, { front, 0 }, { thickness, depth } }) };
    }
    return { face({ { offset, 0 }, { thickness, 0 }, { thickness, length - depth }, { front, length }, { 0, length }, { 0, depth } }),
        face({ { 0, depth }, { offset, 0 }, { thickness, 0 }, { front, depth } }),
        face({ { thickness, 0 }, { front, depth }, { front, length }, { thickness, length - depth } }) };
}

void Box3D::draw(Graphics& graphics, quint32 color) const
{
    graphics.clear();
    // The body has to come first, since the other two faces only tint it.
    paintShape(graphics, body, { color });
    paintShape(graphics, endFace, { .alpha = 0.2 });
    paintShape(graphics, sideFace, { .alpha = 0.3 });
}

} // namespace rillex::charts
