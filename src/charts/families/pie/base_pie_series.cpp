#include "charts/families/pie/base_pie_series.h"

#include "charts/families/pie/round_layout_manager.h"
#include "charts/placement/spots.h"

namespace rillex::charts {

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

void BasePieSeriesTavro::turnCalloutsApart()
{
    QList<BasePieSeriesItemTavro*> slices;
    QList<double> own;
    for (int row = 0; row < seriesItemsCount(); ++row) {
        if (BasePieSeriesItemTavro* slice = sliceAt(row); slice && slice->callout()) {
            slices.append(slice);
            own.append(slice->bisector());
        }
    }
    const auto spotAt = [&slices](qsizetype callout, double angle) {
        constexpr int gap = 3;
        const BasePieSeriesItemTavro& slice = *slices[callout];
        return RoundLayoutManager::calloutSpot(slice, toInteger(angle)).translated(slice.x(), slice.y()).adjusted(0, 0, gap, gap);
    };
    const QList<double> apart = anglesApart(own, spotAt);
    for (qsizetype i = 0; i < slices.size(); ++i) {
        if (const int angle = toInteger(apart[i]) % intMaxAngle; angle != toInteger(own[i]) % intMaxAngle)
            slices[i]->turnCallout(angle);
    }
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
