/*
 * Draws, measures and hit-tests by passing the question on to the current drawing of its Graphics;
 * nothing is cached here, so a changed drawing counts from the next call.
 */
#include "runtime/display/shape.h"

#include "runtime/paint/paint_list.h"

namespace rillex {

bool Shape::coversItself(QPointF point) const
{
    return _graphics.drawing()->contains(point);
}

QRectF Shape::ownBounds() const
{
    return _graphics.drawing()->bounds;
}

void Shape::paintItself(PaintList& list, const QTransform& toDevice, const ColorTransform& colors, const QRect& clip) const
{
    list.add(*_graphics.drawing(), toDevice, colors, clip);
}

QPainterPath Shape::ownOutline() const
{
    return _graphics.drawing()->outline();
}

} // namespace rillex
