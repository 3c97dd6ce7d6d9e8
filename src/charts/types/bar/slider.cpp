#include "charts/types/bar/slider.h"

namespace rillex::charts {

namespace {

constexpr double faint = 0.1;

void fill(Graphics& graphics, const QPainterPath& path, quint32 color, double alpha = 1)
{
    if (path.isEmpty())
        return;
    graphics.beginFill(color, alpha);
    graphics.addPath(path);
    graphics.endFill();
}

} // namespace

QPointF Slider::pointAt(double length) const
{
    return base + (axis == Qt::Vertical ? QPointF(0, -length) : QPointF(length, 0));
}

QPainterPath Slider::slotTo(double length) const
{
    const double half = slotThickness / 2.0;
    const QPointF across = axis == Qt::Vertical ? QPointF(half, 0) : QPointF(0, half);
    QPainterPath path;
    if (length > 0)
        path.addRoundedRect(QRectF(base - across, pointAt(length) + across).normalized(), half, half);
    return path;
}

QPainterPath Slider::knobAt(double length, double roundRadius) const
{
    const QPointF center = pointAt(length);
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
    fill(graphics, slotTo(length), color, faint);
}

void Slider::drawValue(Graphics& graphics, double length, quint32 color, quint32 trackColor) const
{
    graphics.clear();
    fill(graphics, slotTo(length), color);
    if (hasRoundKnob)
        fill(graphics, knobAt(length, knobRadius), trackColor, faint);
    fill(graphics, knobAt(length, innerRadius), color);
}

} // namespace rillex::charts
