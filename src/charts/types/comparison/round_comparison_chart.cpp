#include "charts/types/comparison/round_comparison_chart.h"

namespace rillex::charts {

void PieMultipleComparisonSeriesItemTavro::createChildren()
{
    ComparisonItem::createChildren();
    spBackgroundShape = addChildAt(make<Sprite>(), 0);
}

QPainterPath PieMultipleComparisonSeriesItemTavro::outlineOver(int angle) const
{
    const int radius = toInteger(width() / 2), hole = toInteger(radius * holeShare());
    if (!isValidValue() || angle <= 0)
        return {};
    QPainterPath outline;
    const QPointF center = rectViewDimensions.center();
    const int start = layout().startAngle;
    outline.moveTo(ChartsUtil::getDrawCirclePoint(0, center, start, hole, 0));
    for (int degree = 0; degree <= angle; ++degree)
        outline.lineTo(ChartsUtil::getDrawCirclePoint(0, center, start + degree, radius, 0));
    for (int degree = angle; degree >= 0; --degree)
        outline.lineTo(ChartsUtil::getDrawCirclePoint(0, center, start + degree, hole, 0));
    return outline;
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
    const int angle = std::min(toInteger(fullAngle() * _clock.part()), 360);
    paint(*spChartItem, outlineOver(angle), { _color }, { _color, blnOuterLine ? 0.0 : 1.0 });
}

} // namespace rillex::charts
