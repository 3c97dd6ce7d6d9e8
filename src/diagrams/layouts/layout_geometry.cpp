/*
 * Reads bounded numbers and does the arithmetic for aligning, measuring and turning elements. The
 * turning functions build on the others: they rotate an element and then move its origin, so that
 * the chosen pivot stays where it was.
 */
#include "diagrams/layouts/layout_geometry.h"

#include "diagrams/elements/control.h"

#include <QtMath>

namespace rillex::diagrams {

double measureOf(const Xml& element, const QString& attribute, double missing)
{
    constexpr double farthest = 1e6;
    return std::clamp(element.number(attribute, missing), -farthest, farthest);
}

double shareBefore(const QString& alignment)
{
    if (alignment == u"right" || alignment == u"bottom")
        return 1;
    return alignment == u"center" || alignment == u"middle" ? 0.5 : 0;
}

// The free room may be negative: a width of 140 centred in 100 starts at -20 and hangs over
// equally on both sides.
QRectF alignedIn(const QRectF& box, QSizeF size, const QString& hAlign, const QString& vAlign)
{
    const QSizeF free = box.size() - size;
    return { box.topLeft() + QPointF(free.width() * shareBefore(hAlign), free.height() * shareBefore(vAlign)), size };
}

// As y grows downwards, a point straight above gives -90 from atan2 and comes out as 270.
double angleBetweenTwoPoints(QPointF from, QPointF to)
{
    const double angle = qRadiansToDegrees(std::atan2(to.y() - from.y(), to.x() - from.x()));
    if (std::abs(angle) < 1e-9) // rounding must not make a whole turn of none
        return 0;
    return angle < 0 ? angle + 360 : angle;
}

QPointF getPointAfterRotation(double angle, QPointF point, QPointF centre)
{
    return centre + QTransform().rotate(angle).map(point - centre);
}

QSizeF shownSize(const Control& element)
{
    return { element.width() * element.scaleX(), element.height() * element.scaleY() };
}

QRectF shownBox(const Control& element)
{
    return { QPointF(element.x(), element.y()), shownSize(element) };
}

void moveTo(Control& element, QPointF position)
{
    element.move(position.x(), position.y());
}

void resize(Control& element, QSizeF size, QSizeF scale)
{
    element.setWidth(size.width());
    element.setHeight(size.height());
    element.setScaleX(scale.width());
    element.setScaleY(scale.height());
}

// Rotation acts about the element's origin, so the origin has to move to hold the pivot still. At
// (10, 10) with pivot (50, 20), a turn of 180 puts it at (110, 50). The position must be the
// upright one; a second call on a turned element would shift it again.
void turnAbout(Control& element, double angle, QPointF pivot)
{
    if (angle <= 0)
        return;
    const QPointF origin(element.x(), element.y());
    element.setRotation(angle);
    moveTo(element, getPointAfterRotation(angle, origin, origin + pivot));
}

void turnAboutCentre(Control& element, double angle)
{
    turnAbout(element, angle, QRectF({}, shownSize(element)).center());
}

} // namespace rillex::diagrams
