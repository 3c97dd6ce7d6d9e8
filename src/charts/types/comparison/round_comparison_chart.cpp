/*
 * Draws each value as a sector or ring over a faint full circle. drawChartItem() paints the circle
 * and hands over to showEntrance(), which repaints only the coloured layer for the clock's current
 * part.
 */
#include "charts/types/comparison/round_comparison_chart.h"

#include "charts/types/shapes/round_outlines.h"

namespace rillex::charts {

void PieMultipleComparisonSeriesItemTavro::createChildren()
{
    ComparisonItem::createChildren();
    spBackgroundShape = addChildAt(make<Sprite>(), 0);
}

// A width of 101 gives a radius of 50, and a hole share of 0.5 a hole of 25. An invalid value
// sweeps no angle, for the faint circle too.
QPainterPath PieMultipleComparisonSeriesItemTavro::outlineOver(int angle) const
{
    const int radius = toInteger(width() / 2), hole = toInteger(radius * holeShare());
    const QPointF center = rectViewDimensions.center();
    const int start = layout().startAngle, end = isValidValue() ? start + angle : start;
    return hole > 0 ? ringOutline(center, hole, radius, start, end) : sectorOutline(center, radius, start, end);
}

void PieMultipleComparisonSeriesItemTavro::paint(Sprite& layer, const QPainterPath& outline, const SolidPaint& line, const SolidPaint& fill) const
{
    layer.graphics().redraw([&](Graphics& graphics) {
        if (blnOuterLine)
            graphics.setLine(5, line.color, line.alpha);
        graphics.beginFill(fill);
        graphics.addPath(outline);
        graphics.endFill();
    });
}

void PieMultipleComparisonSeriesItemTavro::drawChartItem()
{
    if (!_voThemes)
        return;
    const SolidPaint faint { _voThemes->fontColorLegends, 0.1 };
    paint(*spBackgroundShape, outlineOver(360), faint, faint);
    showEntrance();
}

void PieMultipleComparisonSeriesItemTavro::showEntrance()
{
    const int angle = toInteger(fullAngle() * _clock.part());
    // With an outer line the fill is fully transparent, so only the outline shows the colour.
    paint(*spChartItem, outlineOver(angle), { _color }, { _color, blnOuterLine ? 0.0 : 1.0 });
}

} // namespace rillex::charts
