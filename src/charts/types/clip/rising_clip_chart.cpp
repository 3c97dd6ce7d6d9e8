/*
 * Lets a clip rise or slide into an item's area, which serves as its mask, until as much of it
 * shows as the value asks for. Each drawing places the clip anew from its designed size.
 */
#include "charts/types/clip/rising_clip_chart.h"

#include "charts/types/picture/drawing.h"

namespace rillex::charts {

template <Qt::Orientation axis>
void RisingClipItem<axis>::createChildren()
{
    BandItem<axis>::createChildren();
    this->addMcChartItem();
    if (this->mcChartItem)
        this->mcChartItem->setMask(this->spChartItem);
}

template <Qt::Orientation axis>
void RisingClipItem<axis>::drawChartItem()
{
    BandItem<axis>::drawChartItem();
    if (!this->mcChartItem)
        return;
    // The shape is the mask, not the visible bar: it covers the whole area, or nothing for an
    // invalid value, which hides the clip.
    fillRectangle(*this->spChartItem, this->isValidValue() ? this->rectViewDimensions : QRectF());
    if (const QSizeF designed = this->mcChartItem->bounds().size(); !designed.isEmpty())
        placeClip(*this->mcChartItem, designed);
}

template <Qt::Orientation axis>
void RisingClipItem<axis>::placeClip(Clip& clip, QSizeF designed)
{
    const QRectF& area = this->rectViewDimensions;
    const QRectF shape = this->shapeArea();
    if (axis == Qt::Vertical) {
        clip.setScaleY(std::max(shape.height() / designed.height(), 1.0));
        // A clip 200 high for a value 50 high keeps its scale and sinks by 150, so only its top
        // shows. At 300 it is stretched by 1.5 and doesn't sink.
        clip.move(area.center().x(), area.bottom() + std::max(designed.height() - shape.height(), 0.0));
    } else {
        clip.setScaleX(std::max(shape.width() / designed.width(), 1.0));
        clip.move(area.left() - std::max(designed.width() - shape.width(), 0.0), area.center().y());
    }
}

void BarVerticalMaskSeriesItemTavro::placeClip(Clip& clip, QSizeF designed)
{
    clip.setScale(std::min(rectViewDimensions.width() / designed.width(), rectViewDimensions.height() / designed.height()));
    clip.move(rectViewDimensions.center().x(), std::max(intSeriesItemPosition, 0));
}

// The members are defined in this source file, so both axes have to be instantiated here.
template class RisingClipItem<Qt::Vertical>;
template class RisingClipItem<Qt::Horizontal>;

} // namespace rillex::charts
