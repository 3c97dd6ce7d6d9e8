#include "charts/types/clip/fill_scale_chart.h"

namespace rillex::charts {

namespace {

constexpr int firstEntranceFrame = 2;

} // namespace

// Stretching can't be undone, so each layout takes a fresh clip.
template <Qt::Orientation axis>
void FillScaleItem<axis>::updateDrawArea()
{
    BandItem<axis>::updateDrawArea();
    this->removeMcChartItem();
    if (this->isValidValue())
        this->addMcChartItem();
    _fill = this->mcChartItem ? ClipFill(*this->mcChartItem, this->_voData->voMcAssetsProperties, this->rectViewDimensions.size(), axis) : ClipFill();
}

// The shape layer shows nothing: it tells highlights and editors where the fill is.
template <Qt::Orientation axis>
void FillScaleItem<axis>::drawChartItem()
{
    const QRectF shape = this->shapeArea();
    _fill.setLength(std::max(axis == Qt::Vertical ? shape.height() : shape.width(), 0.0));
    this->spChartItem->setClipRect(shape.normalized());
}

template <Qt::Orientation axis>
double FillScaleItem<axis>::entranceLength() const
{
    const bool plays = endFrame() > firstEntranceFrame && this->numMaxTweenDuration() > 0;
    return this->_clock.delay + (plays ? EntranceClock::secondsOf(firstEntranceFrame, endFrame()) : 0);
}

template <Qt::Orientation axis>
void FillScaleItem<axis>::showEntrance()
{
    if (endFrame() >= firstEntranceFrame)
        this->mcChartItem->goToAndStop(this->_clock.frameOf(this->_clock.delay, firstEntranceFrame, endFrame()));
}

template class FillScaleItem<Qt::Vertical>;
template class FillScaleItem<Qt::Horizontal>;

} // namespace rillex::charts
