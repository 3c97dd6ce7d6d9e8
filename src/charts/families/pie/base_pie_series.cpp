/*
 * Fits the pie's circle into the view, shares the sweep out among the slices, and moves callouts
 * apart where they cover each other. The order matters: updateData() sets the start angle and
 * resize() the radius and centre, placeSlices() needs all three, and moveCalloutsApart() starts
 * from the bisectors that placing has set. calloutsApart() only tries stands out; a slice moves
 * its callout once it is given the chosen one.
 */
#include "charts/families/pie/base_pie_series.h"

#include "charts/families/pie/round_layout_manager.h"
#include "charts/placement/spots.h"

namespace rillex::charts {

namespace {

// Adding the slice's own offset puts all boxes into the same coordinates, so those of different
// slices can be compared.
QRectF calloutSpot(const BasePieSeriesItemTavro* slice, const CalloutStand& stand)
{
    return RoundLayoutManager::calloutSpot(*slice, stand).translated(slice->x(), slice->y());
}

} // namespace

void BasePieSeriesTavro::updateData()
{
    BaseSingleSeries::updateData();
    intStartAngle = layout().startAngle;
}

void BasePieSeriesTavro::resize()
{
    BaseSingleSeries::resize();
    if (!isValidSize() || !hasValidItems())
        return;
    // The centre moves down where a type has more room above it than half the height. In a view of
    // 400 by 300 with room for 250, the radius is 200 and the centre (200, 200), so the rim still
    // touches the top.
    const QPoint half(toInteger(rectViewDimensions.width() / 2), toInteger(rectViewDimensions.height() / 2));
    intRadius = std::min(half.x(), roomAboveCenter());
    pntCenterChart = QPoint(half.x(), std::max(half.y(), intRadius));
    if (layout().showLabel)
        calculateAlternateAxisLabelsFontSize(layout().calloutW, layout().calloutH, 4);
    if (layout().showValue())
        calculateChartItemValuesFontSize(toInteger(0.6 * intRadius), toInteger(0.2 * intRadius), ChartConstants::smallestReadable, 32);
}

void BasePieSeriesTavro::calculateLayoutData()
{
    if (!layout().connectorOption)
        return;
    const QList<IdentityData> boxes = identityBoxesOf(_dataValues, intStartAngle, intRadius, rectViewDimensions.size(), rectLabelDimensions.size());
    for (int row = 0; row < boxes.size(); ++row) {
        if (BasePieSeriesItemTavro* slice = sliceAt(row))
            slice->identityData = boxes[row];
    }
}

void BasePieSeriesTavro::placeSlices(int sweep)
{
    _sweep = sweep;
    if (!isValidSize())
        return;
    calculateLayoutData();
    // Both bounds come from the running sum, so rounding doesn't add up and neighbours meet
    // exactly. Values 1, 1 and 2 in a sweep of 360 from 0 give 0, 90, 180 and 360. Without a
    // total, all stay at the start angle.
    const auto angleAt = [&](double sum) { return intStartAngle + (_numTotalSeriesValue > 0 ? sum / _numTotalSeriesValue * sweep : 0); };
    double sum = 0;
    for (const Ref<BaseSeriesItem>& slice : QList(arrItems)) {
        const double start = angleAt(sum);
        sum += slice->numValue();
        placeSlice(*slice, start, angleAt(sum));
    }
}

// Where a circle around the pie has no room for all, they stand on an oval that is higher; where that has none, their boxes get lower.
void BasePieSeriesTavro::moveCalloutsApart()
{
    QList<BasePieSeriesItemTavro*> slices;
    for (int row = 0; row < seriesItemsCount(); ++row) {
        if (BasePieSeriesItemTavro* slice = sliceAt(row); slice && slice->callout())
            slices.append(slice);
    }
    double common = 0;
    QList<CalloutStand> best = calloutsApart(slices, common);
    if (common > 0 && layout().calloutOption) {
        for (BasePieSeriesItemTavro* slice : slices)
            slice->moveCallout(CalloutStand { .angle = slice->bisector(), .isPacked = true });
        best = calloutsApart(slices, common);
        for (const int turn : { 5, -5, 10, -10 }) { // from a little aside, a crowd that got stuck often finds room for all
            if (common == 0)
                break;
            // A turned try counts only if nothing is covered any more; otherwise best stays the
            // unturned one, though common has been overwritten.
            if (const QList<CalloutStand> turned = calloutsApart(slices, common, turn); common == 0)
                best = turned;
        }
        for (CalloutStand& stand : best)
            stand.isPacked = true;
    }
    for (qsizetype i = 0; i < slices.size(); ++i) {
        if (best[i] != CalloutStand { slices[i]->bisector() % intMaxAngle })
            slices[i]->moveCallout(best[i]);
    }
}

QList<CalloutStand> BasePieSeriesTavro::calloutsApart(const QList<BasePieSeriesItemTavro*>& slices, double& common, int turn) const
{
    constexpr double step = 0.1, highest = 2.5;
    const double above = (rectLabelDimensions.height() - rectViewDimensions.height()) / 2;
    const QRectF room = rectViewDimensions.adjusted(0, -above, 0, above);
    QList<CalloutStand> best;
    common = std::numeric_limits<double>::max();
    // The circle, at height 1, skips the check for room, so there are stands to return even if
    // nothing fits. Only a smaller covered area replaces the best, so of equal ones the lowest
    // oval wins.
    for (double height = 1; common > 0 && height <= highest; height += step) {
        const QList<CalloutStand> stands = calloutsOnOval(slices, height, turn);
        QList<QRectF> spots;
        std::ranges::transform(slices, stands, std::back_inserter(spots), calloutSpot);
        const auto leavesRoom = [&room](const QRectF& spot) { return spot.top() < room.top() || spot.bottom() > room.bottom(); };
        if (height > 1 && std::ranges::any_of(spots, leavesRoom))
            break;
        if (const double area = commonArea(spots); area < common) {
            common = area;
            best = stands;
        }
    }
    return best;
}

QList<CalloutStand> BasePieSeriesTavro::calloutsOnOval(const QList<BasePieSeriesItemTavro*>& slices, double height, int turn)
{
    QList<double> own;
    std::ranges::transform(slices, std::back_inserter(own), [turn](const BasePieSeriesItemTavro* slice) { return slice->bisector() + turn; });
    const auto spotAt = [&](qsizetype callout, double angle) {
        // The boxes are tested a little larger at the right and bottom, so that neighbours which
        // just touch here keep a gap.
        constexpr int gap = 3;
        return calloutSpot(slices[callout], { toInteger(angle), height }).adjusted(0, 0, gap, gap);
    };
    QList<CalloutStand> stands;
    for (const double angle : anglesApart(own, spotAt))
        stands.append({ toInteger(angle) % intMaxAngle, height });
    return stands;
}

void BasePieSeriesTavro::placeSlice(BaseSeriesItem& slice, double startAngle, double endAngle)
{
    // An empty stand is forgotten without a layout. The layout follows in place(), so the data and
    // the circle must be set before that.
    if (auto* round = as<BasePieSeriesItemTavro>(&slice))
        round->moveCallout({});
    slice.setVoData(_voData);
    slice.setTotalMaxSeriesValues(_numMaxSeriesValue, _numTotalSeriesValue);
    slice.setCircleValues(pntCenterChart, intRadius, startAngle, endAngle, endAngle - startAngle);
    slice.place(sliceArea(), Force::Yes);
}

} // namespace rillex::charts
