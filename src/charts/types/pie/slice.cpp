#include "charts/types/pie/slice.h"

#include "charts/types/shapes/round_outlines.h"
#include "charts/view/core/base_chart_container.h"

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
            tagThinSlices();
        if (layout().calloutOption || layout().simpleOption)
            turnCalloutsApart();
    }
    resizeComplete();
}

// Large values would hide thin slices and their neighbours. Those that don't fit even when they are small stand around the circle.
void SliceSeries::tagThinSlices()
{
    if (layout().calloutOption || layout().simpleOption || layout().connectorOption) // the names stand there
        return tagValuesOfThinShapes(*this);
    if (!crampedValuesOf(*this).isEmpty()) {
        const int size = std::min(_voData->voThemes.fontSizeChartItemValues(), _voData->voThemes.fontSizeAxisLabels());
        calculateChartItemValuesFontSize(intRadius, intRadius, std::min(size, ChartConstants::smallestReadable), size);
        placeSlicesAgain();
        makeRoomAround();
    }
    const QHash<const BaseSeriesItem*, QRectF> outside = spotsOutside(crampedValuesOf(*this));
    const QRectF room = roomForTags();
    tagValuesOfThinShapes(*this, [&](const CrampedValue& value) {
        const QRectF spot = outside.value(value.item);
        return room.contains(digitsIn(spot)) ? Spots { spot } : Spots();
    });
}

void SliceSeries::placeSlicesAgain()
{
    for (const Ref<BaseSeriesItem>& slice : QList(arrItems))
        placeSlice(*slice, slice->startAngle(), slice->endAngle());
}

void SliceSeries::makeRoomAround()
{
    constexpr double smallest = 0.65;
    const auto* first = as<Slice>(arrItems.value(0).get());
    const QList<CrampedValue> values = crampedValuesOf(*this);
    if (!first || first->liesOnPicture() || values.isEmpty())
        return;
    const QRectF room = roomForTags();
    const auto fits = [&] { return std::ranges::all_of(spotsOutside(values), [&room](const QRectF& spot) { return room.contains(spot); }); };
    const int whole = intRadius;
    while (!fits() && intRadius > smallest * whole)
        --intRadius;
    if (!fits())
        intRadius = whole;
    if (intRadius < whole)
        placeSlicesAgain();
}

// Side by side along the rim, in the order of their slices and as close to them as that allows.
QHash<const BaseSeriesItem*, QRectF> SliceSeries::spotsOutside(QList<CrampedValue> values) const
{
    if (values.isEmpty())
        return {};
    const auto bisector = [](const CrampedValue& value) { return (value.item->startAngle() + value.item->endAngle()) / 2; };
    std::ranges::sort(values, {}, bisector);
    QList<double> own;
    std::ranges::transform(values, std::back_inserter(own), bisector);
    qsizetype first = 0; // behind the widest gap
    double widest = own.first() + intMaxAngle - own.last();
    for (qsizetype i = 1; i < own.size(); ++i) {
        if (own[i] - own[i - 1] > widest) {
            widest = own[i] - own[i - 1];
            first = i;
        }
    }
    std::ranges::rotate(values, values.begin() + first);
    std::ranges::rotate(own, own.begin() + first);
    for (qsizetype i = own.size() - first; i < own.size(); ++i)
        own[i] += intMaxAngle;

    // Each gives way to the one before it, clockwise or, with a step of -1, from the last one back.
    const auto apart = [&](QList<double> angles, int step) {
        for (qsizetype i = step > 0 ? 1 : angles.size() - 2; i >= 0 && i < angles.size(); i += step) {
            const double neighbour = angles[i - step], furthest = angles[i] + step * intSemiMaxAngle;
            const QRectF taken = spotOutside(neighbour, values[i - step].text.size());
            while ((furthest - angles[i]) * step > 0
                && ((angles[i] - neighbour) * step < 0 || spotOutside(angles[i], values[i].text.size()).intersects(taken)))
                angles[i] += step;
        }
        return angles;
    };
    const QList<double> onward = apart(own, 1), back = apart(own, -1);
    QList<double> between;
    std::ranges::transform(onward, back, std::back_inserter(between), [](double one, double other) { return (one + other) / 2; });
    between = apart(between, 1); // what two labels need differs around the circle

    QHash<const BaseSeriesItem*, QRectF> spots;
    for (qsizetype i = 0; i < between.size(); ++i)
        spots[values[i].item] = spotOutside(between[i], values[i].text.size());
    return spots;
}

QRectF SliceSeries::spotOutside(double angle, QSizeF size) const
{
    constexpr int gap = 2;
    const QPointF center = sliceArea().topLeft() + pntCenterChart;
    const auto isClear = [&](QPointF middle) {
        const QPointF way = middle - center;
        return std::hypot(std::max(0.0, std::abs(way.x()) - size.width() / 2), std::max(0.0, std::abs(way.y()) - size.height() / 2))
            >= intRadius + gap;
    };
    double distance = intRadius;
    while (!isClear(pointOnCircle(center, distance, angle)))
        ++distance;
    const QPointF middle = pointOnCircle(center, distance, angle);
    return { middle - QPointF(size.width(), size.height()) / 2, size };
}

// Above and below, a chart is as far from its box as from a legend.
QRectF SliceSeries::roomForTags() const
{
    const auto* box = ancestor<BaseChartContainer>();
    const double above = box ? mapTo(box, {}).y() : 0;
    const double margin = box ? std::max(0.0, std::min(above, box->height() - above - height())) : 0;
    return { 0, -margin, width(), height() + 2 * margin };
}

// The band of a ring holds them from rim to rim.
void SliceSeries::fitValuesAcross()
{
    const double widest = std::min(0.8, 0.9 * (1 - layout().drawOffset()));
    calculateChartItemValuesFontSize(toInteger(widest * intRadius), toInteger(0.2 * intRadius));
}

ItemData SliceSeries::withoutRepeatedColor(ItemData item) const
{
    item.color = _seriesColors.value(item.indexSeries, 0);
    return item;
}

} // namespace rillex::charts
