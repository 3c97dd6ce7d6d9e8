/*
 * Builds and paints a slider from a base point, an axis and a length: a rounded slot up to the
 * value and a knob at its end. Track and value use the same slot path, so they line up.
 */
#include "charts/types/bar/slider.h"

#include "charts/types/shapes/painting.h"

namespace rillex::charts {

namespace {

constexpr double faint = 0.1;

} // namespace

QPointF Slider::pointAt(double length) const
{
    // Upwards is a negative y on the stage.
    return base + (axis == Qt::Vertical ? QPointF(0, -length) : QPointF(length, 0));
}

QPainterPath Slider::slotTo(double length) const
{
    const double half = slotThickness / 2.0;
    const QPointF across = axis == Qt::Vertical ? QPointF(half, 0) : QPointF(0, half);
    QPainterPath path;
    // A length of zero or less gives an empty path. An upright slot ends above its base, so its
    // rectangle has a negative height until normalized() turns it over.
    if (length > 0)
        path.addRoundedRect(QRectF(base - across, pointAt(length) + across).normalized(), half, half);
    return path;
}

QPainterPath Slider::knobAt(double length, double roundRadius) const
{
    const QPointF center = pointAt(length);
    // A radius of 10 makes an upright slider's knob 12 wide and 20 high.
    const QPointF half = (axis == Qt::Vertical ? QPointF(0.6, 1) : QPointF(1, 0.6)) * knobRadius;
    QPainterPath path;
    if (hasRoundKnob)
        path.addEllipse(center, roundRadius, roundRadius);
    else
        path.addRoundedRect(QRectF(center - half, center + half), 0.3 * knobRadius, 0.3 * knobRadius);
    return path;
}

void Slider::drawTrack(Graphics& graphics, double length, quint32 color) const
{
    paintShape(graphics, slotTo(length), { .color = color, .alpha = faint });
}

void Slider::drawValue(Graphics& graphics, double length, quint32 color, quint32 trackColor) const
{
    graphics.clear();
    paintShape(graphics, slotTo(length), { color });
    // The faint ring goes under the smaller solid knob.
    if (hasRoundKnob)
        paintShape(graphics, knobAt(length, knobRadius), { .color = trackColor, .alpha = faint });
    paintShape(graphics, knobAt(length, innerRadius), { color });
}

} // namespace rillex::charts
