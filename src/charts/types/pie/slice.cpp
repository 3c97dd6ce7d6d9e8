#include "charts/types/pie/slice.h"

#include "charts/types/shapes/round_outlines.h"
#include "charts/types/shapes/value_tags.h"

namespace rillex::charts {

void Slice::setEndAngle(double angle)
{
    BasePieSeriesItemTavro::setEndAngle(angle);
    if (spChartItem)
        drawChartItem();
}

QPainterPath Slice::outline() const
{
    return sectorOutline(centerPoint(), outerRadius(), _numStartAngle, _numEndAngle);
}

void Slice::drawChartItem()
{
    intStepDown = stepPerRow();
    spChartItem->graphics().redraw([this](Graphics& graphics) {
        if (isValidValue() && isValidCircleValue())
            paintShape(graphics, outline(), look());
        if (_spansItem) { // by a diagonal: a rectangle would keep the pointer from the slices below
            graphics.beginFill(0, 0);
            graphics.moveTo(0, 0);
            graphics.lineTo(width(), height());
            graphics.endFill();
        }
    });
}

void Slice::zoom(double scale, QPointF corner)
{
    placeArtwork(*spChartItem, corner, scale);
}

void SliceSeries::resize()
{
    BasePieSeriesTavro::resize();
    if (isValidSize() && hasValidItems()) {
        placeItems();
        if (layout().valueInset || layout().valueInCallout)
            tagValuesOfThinShapes(*this);
        if (layout().calloutOption || layout().simpleOption)
            turnCalloutsApart();
    }
    resizeComplete();
}

void SliceSeries::fitValuesAcross()
{
    calculateChartItemValuesFontSize(toInteger(0.8 * intRadius), toInteger(0.2 * intRadius));
}

ItemData SliceSeries::withoutRepeatedColor(ItemData item) const
{
    item.color = _seriesColors.value(item.indexSeries, 0);
    return item;
}

} // namespace rillex::charts
