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
    outline.addEllipse(center(), intRadius, intRadius);
    return drawStripes(outline, pattern, Stripes::AlsoOnOutline);
}

void CircleSeriesItem::updateDrawArea()
{
    BaseColumnSeriesItemTavro::updateDrawArea();
    intRadius = radiusFor(_numValue, toInteger(width()));
    if (spChartItem)
        spChartItem->move(center().x() - centerInLayer().x(), center().y() - centerInLayer().y());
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
    alignElements({ QPointF(0, center().y() - intRadius), QPointF(width(), height() + roomBelow) });
}

std::array<QRectF, 2> CircleSeriesItem::piecesAroundBreak(int gap) const
{
    auto pieces = BaseColumnSeriesItemTavro::piecesAroundBreak(gap);
    pieces[0].setTop(-intRadius);
    return pieces;
}

int BubbleSeriesItemTavro::radiusFor(double value, int thickness) const
{
    const int largest = thickness / 2;
    const int smallest = toInteger(largest * 0.2);
    const double maximum = _voData->maxValue();
    return maximum > 0 ? toInteger((largest - smallest) / maximum * value + smallest) : 0;
}

CalloutPlace BubbleSeriesItemTavro::getHighlightCalloutPosition(int calloutWidth, int calloutHeight) const
{
    const double level = textValue ? textValue->rectBounds().center().y() : intSeriesItemPosition;
    return calloutBeside({ 0, std::trunc(level), width(), 0 }, { calloutWidth, calloutHeight });
}

void CircleSeries::setElementSize()
{
    BarVerticalSeriesTavro::setElementSize();
    if (_voData->isCombinationChart)
        return;
    const int thickness = std::min(intItemW, intItemH); // no circle is higher than the plot
    intItemX += (intItemW - thickness) * placesInGroup() / 2;
    intItemW = thickness;
    const auto* item = as<CircleSeriesItem>(arrItems.first().get());
    // How much of the circle is beyond an end of the range, from which its centre is that part away.
    const auto beyond
        = [&](double value, double part) { return part < 1 ? std::max((item->radiusFor(value, intItemW) - part * intItemH) / (1 - part), 0.0) : 0; };
    const double largest = _voData->origMaxValue, smallest = _voData->origMinValue;
    const int above = toInteger(std::ceil(beyond(largest, 1 - _voData->partOfRange(largest))));
    intItemY += above;
    intItemH -= above;
    const int below = toInteger(std::ceil(beyond(smallest, _voData->partOfRange(smallest))));
    intItemH -= below;
    for (const Ref<BaseSeriesItem>& circle : arrItems)
        as<CircleSeriesItem>(circle.get())->roomBelow = below;
}

} // namespace rillex::charts
