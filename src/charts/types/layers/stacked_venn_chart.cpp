/*
 * Draws each row as an ellipse filling its own box and stacks the boxes so that smaller values lie
 * over larger ones. Resizing settles the child order first, then leaves the placing to the base.
 */
#include "charts/types/layers/stacked_venn_chart.h"

#include "charts/animation/poses.h"

namespace rillex::charts {

QPainterPath StackedVennSeriesItemTavro::outline(int) const
{
    QPainterPath circle;
    circle.addEllipse(0, 0, width(), height());
    return circle;
}

QRect StackedVennSeriesItemTavro::valueBox() const
{
    const QSize size = QSize(intDefaultValueLabelW, intDefaultItemLabelH).expandedTo(valueSize());
    return { QPoint(toInteger((width() - size.width()) / 2), _valueTop), size };
}

void VennSeries::resize()
{
    // The sort works on a copy, so arrItems keeps the order of the rows. Equal values keep their
    // row order too.
    QList<Ref<BaseSeriesItem>> circles = arrItems;
    std::ranges::stable_sort(circles, std::greater(), &BaseSeriesItem::numValue);
    for (BaseSeriesItem* circle : circles)
        setChildIndex(circle, childCount() - 1);
    LayerSeries::resize();
}

QPainterPath VennSeries::silhouette() const
{
    const double diameter = std::min(rectViewDimensions.width(), rectViewDimensions.height());
    QPainterPath circle;
    // In a view of 400 by 300 the circle is 300 wide, starts at x 50 and touches the bottom.
    circle.addEllipse((rectViewDimensions.width() - diameter) / 2, rectViewDimensions.height() - diameter, diameter, diameter);
    return circle;
}

// A value would hide the smallest circles. It stands beside them all, and those of larger ones close to their own.
Spots VennSeries::spotsBeside(const CrampedValue& value) const
{
    constexpr double smallest = 1.5; // in heights of the value
    // A value 20 high moves beside circles less than 30 high.
    return value.item->height() < smallest * value.text.height() ? LayerSeries::spotsBeside(value) : Spots();
}

Moves StackedVennSeriesItemTavro::moves(const Pace& pace)
{
    return { { arriving(this, { x() + width() / 2, y() + height() }, 0), pace.seconds, pace.delay, pace.ease } };
}

} // namespace rillex::charts
