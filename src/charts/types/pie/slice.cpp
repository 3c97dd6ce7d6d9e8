/*
 * Paints wedges and arranges what surrounds them. resize() places the slices first, then draws an
 * outline if all figures are 0, tags values that don't fit and moves callouts apart; the later
 * steps read the angles and the radius that placing has left. Tagging may shrink the radius, after
 * which the slices are placed once more at their old angles. resizeComplete() runs even when there
 * was nothing to place.
 */
#include "charts/types/pie/slice.h"

#include "charts/types/shapes/round_outlines.h"

namespace rillex::charts {

void Slice::setEndAngle(double angle)
{
    BasePieSeriesItemTavro::setEndAngle(angle);
    // Angles may be set before the shape exists; the first drawing then picks them up.
    if (spChartItem)
        drawChartItem();
}

QPainterPath Slice::outline() const
{
    return sectorOutline(centerPoint(), outerRadius(), _numStartAngle, _numEndAngle);
}

void Slice::drawChartItem()
{
    // Must come before the drawing, because outline() reads the step through outerRadius(): with a
    // radius of 200 and a step of 10, the slice with index 3 reaches out to 170.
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
        showEmptyWhole();
        if (layout().valueInset || layout().valueInCallout)
            tagThinSlices();
        if (layout().calloutOption || layout().simpleOption)
            moveCalloutsApart();
    }
    resizeComplete();
}

// Where all figures are 0, an outline tells that there is a chart.
void SliceSeries::showEmptyWhole()
{
    // The old outline goes on each resize, so it disappears once the data has a figure above 0.
    if (_emptyWhole)
        _emptyWhole->removeFromParent();
    const auto* first = as<Slice>(arrItems.value(0).get());
    if (_numTotalSeriesValue > 0 || _sweep == 0 || !first || first->liesOnPicture())
        return;
    _emptyWhole = addChildAt(make<Shape>(), 0);
    // The centre counts from the corner of the slice area, while the outline is a child of the
    // series, so the two are added.
    const QPointF center = sliceArea().topLeft() + pntCenterChart;
    const QPainterPath outline
        = _sweep == intMaxAngle ? dashedCircle(center, intRadius) : sectorOutline(center, intRadius, intStartAngle, intStartAngle + _sweep);
    paintShape(_emptyWhole->graphics(), outline, { _voTheme->gridColor, 1 });
}

// Large values would hide thin slices and their neighbours. Those that don't fit even when they are small stand around the circle.
void SliceSeries::tagThinSlices()
{
    if (layout().calloutOption || layout().simpleOption || layout().connectorOption) // the names stand there
        return tagValuesOfThinShapes(*this);
    // Smaller text is tried before a smaller pie. The slices are placed again in between, so that
    // makeRoomAround() measures the texts at their new size.
    if (!crampedValuesOf(*this).isEmpty()) {
        // The lower limit is capped too, so that it can't exceed the upper one when the theme's
        // own sizes are below the readable minimum.
        const int size = std::min(_voData->voThemes.fontSizeChartItemValues(), _voData->voThemes.fontSizeAxisLabels());
        calculateChartItemValuesFontSize(intRadius, intRadius, std::min(size, ChartConstants::smallestReadable), size);
        placeSlicesAgain();
        makeRoomAround();
    }
    const QHash<const BaseSeriesItem*, QRectF> outside = spotsOutside(crampedValuesOf(*this));
    const QRectF room = roomForTags();
    tagValuesOfThinShapes(*this, [&](const CrampedValue& value) {
        const QRectF spot = outside.value(value.item);
        // A value without a spot in the room gets an empty list. The test takes the digits alone,
        // which is less strict than the whole spot that makeRoomAround() asks for.
        return room.contains(digitsIn(spot)) ? Spots { spot } : Spots();
    });
}

void SliceSeries::placeSlicesAgain()
{
    // The loop runs over a copy, so a change to arrItems during placing can't upset it.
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
    // fits() measures with the current intRadius, so each pass tries a circle one pixel smaller.
    // From 200 it goes down to 130 at the lowest.
    while (!fits() && intRadius > smallest * whole)
        --intRadius;
    // If even the smallest circle leaves no room, shrinking gains nothing and the full radius
    // returns.
    if (!fits())
        intRadius = whole;
    if (intRadius < whole)
        placeSlicesAgain();
}

// Along the rim, as close to their slices as all of them allow.
QHash<const BaseSeriesItem*, QRectF> SliceSeries::spotsOutside(const QList<CrampedValue>& values) const
{
    QList<double> own;
    std::ranges::transform(
        values, std::back_inserter(own), [](const CrampedValue& value) { return (value.item->startAngle() + value.item->endAngle()) / 2; });
    // Spot and angle share the index of their value, so anglesApart must return the angles in the
    // order of values.
    const auto spotAt = [&](qsizetype value, double angle) { return spotOutside(angle, values[value].text.size()); };
    const QList<double> angles = anglesApart(own, spotAt);
    QHash<const BaseSeriesItem*, QRectF> spots;
    for (qsizetype i = 0; i < values.size(); ++i)
        spots[values[i].item] = spotAt(i, angles[i]);
    return spots;
}

QRectF SliceSeries::spotOutside(double angle, QSizeF size) const
{
    constexpr int gap = 2;
    const QPointF center = sliceArea().topLeft() + pntCenterChart;
    // Measures from the centre to the nearest point of the box, not to its middle. A box 40 wide
    // whose middle lies 122 straight to the right is 102 away, just enough for a radius of 100 and
    // the gap of 2.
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

// The band of a ring holds them from rim to rim.
void SliceSeries::fitValuesAcross()
{
    // An offset of 0.5 allows 0.9 * 0.5 = 0.45 of the radius, so 90 of 200. Without a hole the cap
    // of 0.8 applies, which gives 160.
    const double widest = std::min(0.8, 0.9 * (1 - layout().drawOffset()));
    calculateChartItemValuesFontSize(toInteger(widest * intRadius), toInteger(0.2 * intRadius));
}

ItemData SliceSeries::withoutRepeatedColor(ItemData item) const
{
    // Rows past the end of the list get 0 instead of starting the colours over.
    item.color = _seriesColors.value(item.indexSeries, 0);
    return item;
}

} // namespace rillex::charts
