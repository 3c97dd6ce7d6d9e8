/*
 * Renders an object into a bitmap and draws that bitmap through a mesh of triangles into a
 * quadrilateral. DistortObject keeps the content, its last snapshot and the corners, so that it
 * can redraw by itself. When painting finds the snapshot too coarse, a timer takes a finer one
 * afterwards, and setTransform() runs again with the stored corners. Painting smaller keeps the
 * finer snapshot.
 */
#include "diagrams/elements/distortion.h"

#include "runtime/display/renderer.h"
#include "runtime/paint/image_memory.h"
#include "runtime/paint/scales.h"
#include "runtime/xml/author_log.h"

namespace rillex::diagrams {

double bearableResolution(QSizeF size, double wanted)
{
    constexpr double longestSide = 4096;
    // At least one pixel per unit is asked for, but the longest side stays within 4096 pixels: a
    // size of 2000 by 500 with 4 wanted gets 4096 / 2000 = 2.048.
    return std::min(std::isfinite(wanted) ? std::max(wanted, 1.0) : 1, longestSide / std::max({ size.width(), size.height(), 1.0 }));
}

QImage snapshotOf(DisplayObject& object, QSizeF size, double pixelsPerUnit)
{
    const QSize pixels = (size * pixelsPerUnit).toSize();
    QImage snapshot = newHeldImage(pixels, QImage::Format_ARGB32_Premultiplied);
    if (snapshot.isNull() && !pixels.isEmpty())
        logFaultInSight(u"There is no room for one more shape of this size"_s);
    snapshot.fill(0);
    drawInto(snapshot, object, QTransform::fromScale(pixelsPerUnit, pixelsPerUnit));
    return snapshot;
}

void DistortImage::setTransform(Graphics& graphics, const QImage& bitmap, double pixelsPerUnit, const Quad& corners) const
{
    if (size.isEmpty() || bitmap.isNull())
        return;
    const auto triangle = [&](const std::array<QPoint, 3>& gridPoints) {
        MeshTriangle result;
        for (size_t i = 0; i < gridPoints.size(); ++i) {
            // With two inner lines there are three cells across, so grid column 1 lies at 1/3. The
            // target point is found on the left and right edges first and then between them, so
            // neighbouring triangles meet at the same points.
            const double across = gridPoints[i].x() / (hPrecision + 1.0);
            const double down = gridPoints[i].y() / (vPrecision + 1.0);
            const QPointF left = corners[0] + (corners[3] - corners[0]) * down;
            const QPointF right = corners[1] + (corners[2] - corners[1]) * down;
            result.from[i] = { across * size.width(), down * size.height() };
            result.to[i] = left + (right - left) * across;
        }
        return result;
    };
    const auto mesh = std::make_shared<QList<MeshTriangle>>();
    for (int i = 0; i <= hPrecision; ++i) {
        for (int j = 0; j <= vPrecision; ++j)
            *mesh << triangle({ QPoint(i, j), { i, j + 1 }, { i + 1, j } }) << triangle({ QPoint(i + 1, j + 1), { i + 1, j }, { i, j + 1 } });
    }

    const QTransform toUnits = QTransform::fromScale(1 / pixelsPerUnit, 1 / pixelsPerUnit);
    graphics.beginFill(ImagePaint { .image = bitmap, .matrix = toUnits, .repeat = false, .smooth = true, .mesh = mesh });
    graphics.moveTo(corners.back().x(), corners.back().y());
    for (const QPointF corner : corners)
        graphics.lineTo(corner.x(), corner.y());
    graphics.endFill();
}

DistortObject::DistortObject(DisplayObject* content, QSizeF leastSize) : _content(content)
{
    constexpr double firstResolution = 2; // the size at which it will be shown is not known yet
    const QRectF extent = content->matrix().mapRect(content->bounds());
    // The snapshot starts at the origin, so it must reach the content's right and bottom edges,
    // not merely span its width and height.
    _size = leastSize.expandedTo({ extent.right(), extent.bottom() });
    takeSnapshot(bearableResolution(_size, firstResolution));
}

bool DistortObject::takeSnapshot(double pixelsPerUnit)
{
    const auto holder = make<Sprite>(); // so that the content's own place and filters count
    holder->addChild(_content);
    const QImage texture = snapshotOf(*holder, _size, pixelsPerUnit);
    // Releases the content from the temporary holder, which goes when this method returns.
    holder->removeChildren();
    if (texture.isNull())
        return false;
    _pixelsPerUnit = pixelsPerUnit;
    _texture = texture;
    return true;
}

void DistortObject::setTransform(const Quad& corners)
{
    _corners = corners;
    graphics().clear();
    DistortImage { _size }.setTransform(graphics(), _texture, _pixelsPerUnit, corners);
}

void DistortObject::paintItself(PaintList& list, const QTransform& toDevice, const ColorTransform& colors, const QRect& clip) const
{
    Sprite::paintItself(list, toDevice, colors, clip);
    // Rounding up means that scales of 2.1 and 2.9 both ask for 3, where the size allows it, and
    // share one snapshot.
    const double needed = bearableResolution(_size, std::ceil(Scales(toDevice).larger()));
    if (needed <= _pixelsPerUnit)
        return;
    auto* self = const_cast<DistortObject*>(this); // nothing may change while it is painted, so that comes afterwards
    _refinement.start(0, { self, [self, needed] {
                              if (self->takeSnapshot(needed))
                                  self->setTransform(self->_corners);
                          } });
}

} // namespace rillex::diagrams
