#include "charts/types/bar/bubble_chart.h"

#include "charts/animation/animation_manager.h"

namespace rillex::charts {

void CircleSeriesItem::hideItem()
{
    BaseSeriesItem::hideItem();
    AnimationManager::hide(*this, { .chartGraphic = true });
}

void CircleSeriesItem::setNumAnimationPosition(double radius)
{
    intRadius = toInteger(radius);
    drawChartItem();
}

Sprite* CircleSeriesItem::chartHighlightGraphics(const QImage& pattern)
{
    QPainterPath outline;
    outline.addEllipse(_center, intRadius, intRadius);
    return drawStripes(outline, pattern, Stripes::AlsoOnOutline);
}

// The circle stays within the plot.
void CircleSeriesItem::updateDrawArea()
{
    BaseColumnSeriesItemTavro::updateDrawArea();
    intRadius = radiusOfValue();
    _center = { width() / 2, intSeriesItemPosition < intRadius ? intRadius : std::min<double>(intSeriesItemPosition, height() - intRadius) };
    if (spChartItem)
        spChartItem->move(_center.x() - centerInLayer().x(), _center.y() - centerInLayer().y());
}

void CircleSeriesItem::drawChartItem()
{
    if (!spChartItem)
        return;
    Graphics& graphics = spChartItem->graphics();
    graphics.clear();
    if (!isValidValue() || intRadius <= 0)
        return;
    if (blnOuterLine)
        graphics.setLine(3, _color);
    graphics.beginFill(_color, blnOuterLine ? 0 : shapeAlpha());
    graphics.drawCircle(centerInLayer().x(), centerInLayer().y(), intRadius);
    graphics.endFill();
}

void CircleSeriesItem::resizeLayout()
{
    alignElements({ QPointF(0, _center.y() - intRadius), QPointF(width(), height()) });
}

int BubbleSeriesItemTavro::radiusOfValue() const
{
    const int largest = toInteger(width() / 2);
    const int smallest = toInteger(largest * 0.2);
    return _numMaxSeriesValue > 0 ? toInteger((largest - smallest) / _numMaxSeriesValue * _numValue + smallest) : 0;
}

CalloutPlace BubbleSeriesItemTavro::getHighlightCalloutPosition(int calloutWidth, int calloutHeight) const
{
    const double level = textValue ? textValue->rectBounds().center().y() : intSeriesItemPosition;
    return calloutBeside({ 0, std::trunc(level), width(), 0 }, { calloutWidth, calloutHeight });
}

} // namespace rillex::charts
