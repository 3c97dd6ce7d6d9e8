/*
 * Draws a circle where a column would end, and makes the plot give up enough height that circles
 * near its ends fit. The series settles the thickness and the room from the radii its first item
 * reports. Each item then works out its own radius, moves its layer so that the circle is centred
 * on the value, and draws. The radius is one field for both the entrance and the state at rest,
 * and outline, mark and layout read it as it stands.
 */
#include "charts/types/bar/bubble_chart.h"

#include "charts/animation/animation_manager.h"

namespace rillex::charts {

namespace {

constexpr int gapAboveName = 4;

} // namespace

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
    // The radius comes before the move below, because a bubble's centre in its layer depends on
    // it. With a width of 60, a position of 80 and a radius of 12, the layer goes to (18, 68) and
    // the centre is back at (30, 80).
    intRadius = radiusFor(_numValue, toInteger(width()));
    // Near the foot the circle shrinks: at a height of 100, a position of 95 and a scaled gap of
    // 4, its radius is at most 9.
    if (_voData->isCombinationChart)
        intRadius = std::min(intRadius, toInteger(height()) - intSeriesItemPosition + scaled(gapAboveName));
    if (spChartItem)
        spChartItem->move(center().x() - centerInLayer().x(), center().y() - centerInLayer().y());
}

void CircleSeriesItem::drawChartItem()
{
    if (!spChartItem)
        return;
    Graphics& graphics = spChartItem->graphics();
    // Cleared before the checks, so an invalid value leaves no old circle behind.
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
    // The circle reaches a radius above its centre, so the upper piece begins that far above the
    // item.
    pieces[0].setTop(-intRadius);
    return pieces;
}

int BubbleSeriesItemTavro::radiusFor(double value, int thickness) const
{
    // The smallest radius is a fifth of the largest, so that a value of 0 still shows. A thickness
    // of 60 gives 6 to 30; with a maximum of 100, a value of 50 gets 18. Without a positive
    // maximum the radius is 0 and nothing is drawn.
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

int CircleSeries::roomBeyond(double value, double part) const
{
    const int radius = as<CircleSeriesItem>(arrItems.first().get())->radiusFor(value, intItemW);
    // Dividing by 1 - part allows for the plot shrinking by the room itself. With a radius of 18,
    // a height of 100 and a part of 0.1, 8 are missing and the room is 9: the 91 left still give
    // 9.1 inside. It needs at least one item.
    return part < 1 ? std::max(toInteger(std::ceil((radius - part * intItemH) / (1 - part))), 0) : 0;
}

int CircleSeries::roomAbovePlot() const
{
    int room = 0;
    for (const double value : _dataValues)
        room = std::max(room, roomBeyond(value, 1 - _voData->partOfRange(value)) - intTopPad);
    return room;
}

void CircleSeries::setElementSize()
{
    BarVerticalSeriesTavro::setElementSize();
    if (_voData->isCombinationChart)
        return;
    const int thickness = std::min(intItemW, intItemH); // no circle is higher than the plot
    // Keeps the group centred: narrowing one place from 80 to 60 moves it by 10.
    intItemX += (intItemW - thickness) * placesInGroup() / 2;
    intItemW = thickness;
    const double largest = _voData->origMaxValue, smallest = _voData->origMinValue;
    const int above = roomBeyond(largest, 1 - _voData->partOfRange(largest));
    intItemY += above;
    intItemH -= above;
    // Measured on the height that the room above has left, so the order of the two counts.
    const int below = roomBeyond(smallest, _voData->partOfRange(smallest));
    intItemH -= below;
    for (const Ref<BaseSeriesItem>& circle : arrItems)
        as<CircleSeriesItem>(circle.get())->roomBelow = below;
}

} // namespace rillex::charts
