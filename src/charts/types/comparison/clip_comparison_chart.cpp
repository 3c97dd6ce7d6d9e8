/*
 * Draws one clip per value in two ways: the first item picks a frame, the second a scale. In both,
 * drawChartItem() works out the final geometry and then calls showEntrance(), which applies as
 * much of it as the clock allows. A redraw therefore keeps the entrance where it stands.
 */
#include "charts/types/comparison/clip_comparison_chart.h"

#include "charts/types/own_entrance.h"

namespace rillex::charts {

// --- A clip that fills

// The least value above 0 shows already.
int AppleComparisonSeriesItemTavro::frameOf(double value) const
{
    // The steps above the first frame share the maximum evenly. With 101 frames and a maximum of
    // 200, each step is worth 2: a value of 1 gives frame 2, and 200 gives 101.
    const int last = mcChartItem->totalFrames();
    const int frame = std::clamp(toInteger(std::ceil(ratioOf(value, ratioOf(_voData->maxValue(), last - 1)))) + 1, 1, last);
    return _reverseAnimation ? last + 1 - frame : frame;
}

void AppleComparisonSeriesItemTavro::drawChartItem()
{
    ComparisonItem::drawChartItem();
    if (!mcChartItem || !_voData)
        return;
    // Without a valid value the empty cell brings the scale down to 0, which hides the clip.
    const QRectF cell = isValidValue() ? rectViewDimensions : QRectF();
    // Measured on the first frame, so that the scale doesn't depend on the frame last shown.
    mcChartItem->goToAndStop(1);
    const QSizeF designed = mcChartItem->bounds().size();
    mcChartItem->move(std::trunc(cell.center().x()), std::trunc(cell.center().y()));
    mcChartItem->setScaleX(ratioOf(cell.width(), designed.width()));
    mcChartItem->setScaleY(ratioOf(cell.height(), designed.height()));
    showEntrance();
}

void AppleComparisonSeriesItemTavro::showEntrance()
{
    if (mcChartItem)
        mcChartItem->goToAndStop(_clock.frameOf(0, frameOf(0), frameOf(_numValue)));
}

// --- A clip that grows

void ObjectComparisonSeriesItemTavro::drawChartItem()
{
    constexpr double leastShare = 0.05; // that can still be seen
    ComparisonItem::drawChartItem();
    if (!mcChartItem)
        return;
    const QRectF& cell = rectViewDimensions;
    const QSizeF designed = mcChartItem->bounds().size();
    numFixedPercentageX = ratioOf(cell.width(), designed.width());
    numFixedPercentageY = ratioOf(cell.height(), designed.height());
    // A value of 1 out of 100 is drawn at 0.05 of full size, while 0 and negative values get no
    // size.
    _scale = QSizeF(numFixedPercentageX, numFixedPercentageY) * (_numValue > 0 ? std::max(share(), leastShare) : 0);
    mcChartItem->move(std::trunc(cell.center().x()), cell.bottom());
    showEntrance();
}

void ObjectComparisonSeriesItemTavro::resizeLayout()
{
    // Goes by the final scale and not the one of the moment, so the texts don't move with the
    // growing clip.
    QRectF shape = rectViewDimensions;
    if (mcChartItem)
        shape.setTop(shape.bottom() - std::trunc(mcChartItem->bounds().height() * _scale.height()));
    alignElements(shape);
}

void ObjectComparisonSeriesItemTavro::prepareEntrance()
{
    if (asksForOwnEntrance(*_voData))
        prepareOwnEntrance();
    else
        AnimationManager::prepare(*this, { .chartGraphic = true });
}

void ObjectComparisonSeriesItemTavro::showEntrance()
{
    if (!mcChartItem)
        return;
    mcChartItem->setScaleX(_scale.width() * _clock.part());
    mcChartItem->setScaleY(_scale.height() * _clock.part());
}

} // namespace rillex::charts
