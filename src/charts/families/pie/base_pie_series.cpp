#include "charts/families/pie/base_pie_series.h"

#include "charts/families/pie/round_layout_manager.h"
#include "charts/placement/spots.h"

namespace rillex::charts {

namespace {

constexpr int calloutTurn = 3; // degrees from one spot to the next
constexpr int furthestTurn = 120;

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
    const QPoint half(toInteger(rectViewDimensions.width() / 2), toInteger(rectViewDimensions.height() / 2));
    pntCenterChart = half;
    intRadius = std::min(half.x(), half.y());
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
    const auto angleAt = [&](double sum) { return intStartAngle + (_numTotalSeriesValue > 0 ? sum / _numTotalSeriesValue * sweep : 0); };
    double sum = 0;
    for (const Ref<BaseSeriesItem>& slice : QList(arrItems)) {
        const double start = angleAt(sum);
        sum += slice->numValue();
        placeSlice(*slice, start, angleAt(sum));
    }
}

// A second pass follows once they are in the order of their slices again.
void BasePieSeriesTavro::turnCalloutsApart()
{
    QList<BasePieSeriesItemTavro*> slices;
    QList<double> bisectors;
    for (int row = 0; row < seriesItemsCount(); ++row) {
        if (BasePieSeriesItemTavro* slice = sliceAt(row); slice && slice->callout()) {
            slices.append(slice);
            bisectors.append(slice->bisector());
        }
    }
    QList<BasePieSeriesItemTavro*> inOrder;
    QList<int> own;
    for (const auto& [slice, angle] : walkAround(bisectors)) {
        inOrder.append(slices[slice]);
        own.append(toInteger(angle));
    }
    QList<int> apart = calloutAnglesApart(inOrder, own);
    std::ranges::sort(apart);
    apart = calloutAnglesApart(inOrder, apart);
    for (qsizetype i = 0; i < apart.size(); ++i) {
        if (apart[i] != own[i])
            inOrder[i]->turnCallout(apart[i]);
    }
}

QList<int> BasePieSeriesTavro::calloutAnglesApart(const QList<BasePieSeriesItemTavro*>& slices, const QList<int>& wanted) const
{
    const QSizeF spare = rectLabelDimensions.size() - rectViewDimensions.size();
    const QRectF chart = rectViewDimensions.adjusted(-spare.width() / 2, -spare.height() / 2, spare.width() / 2, spare.height() / 2);
    QList<QList<int>> angles;
    QList<Label> labels;
    for (qsizetype i = 0; i < slices.size(); ++i) {
        const auto spotAt
            = [slice = slices[i]](int angle) { return RoundLayoutManager::calloutSpot(*slice, angle).translated(slice->x(), slice->y()); };
        angles.append(QList { wanted[i] });
        labels.append({ { spotAt(wanted[i]) } });
        for (int turn = calloutTurn; turn <= furthestTurn; turn += calloutTurn) {
            for (const int angle : { wanted[i] + turn, wanted[i] - turn }) {
                if (const QRectF spot = spotAt(angle); chart.contains(spot)) {
                    angles.last().append(angle);
                    labels.last().spots.append(spot);
                }
            }
        }
    }
    const QList<QRectF> chosen = spotsApart(labels);
    QList<int> apart;
    for (qsizetype i = 0; i < chosen.size(); ++i)
        apart.append(angles[i][labels[i].spots.indexOf(chosen[i])]);
    return apart;
}

void BasePieSeriesTavro::placeSlice(BaseSeriesItem& slice, double startAngle, double endAngle)
{
    if (auto* round = as<BasePieSeriesItemTavro>(&slice))
        round->turnCallout({});
    slice.setVoData(_voData);
    slice.setTotalMaxSeriesValues(_numMaxSeriesValue, _numTotalSeriesValue);
    slice.setCircleValues(pntCenterChart, intRadius, startAngle, endAngle, endAngle - startAngle);
    slice.place(sliceArea(), Force::Yes);
}

} // namespace rillex::charts
