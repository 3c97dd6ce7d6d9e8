#include "charts/families/pie/base_pie_series.h"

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
        calculateChartItemValuesFontSize(toInteger(0.6 * intRadius), toInteger(0.2 * intRadius), 8, 32);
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

void BasePieSeriesTavro::placeSlice(BaseSeriesItem& slice, double startAngle, double endAngle)
{
    slice.setVoData(_voData);
    slice.setTotalMaxSeriesValues(_numMaxSeriesValue, _numTotalSeriesValue);
    slice.setCircleValues(pntCenterChart, intRadius, startAngle, endAngle, endAngle - startAngle);
    slice.place(sliceArea(), Force::Yes);
}

} // namespace rillex::charts
