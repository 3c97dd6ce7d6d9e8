#include "charts/types/line/line_negative_chart.h"

namespace rillex::charts {

// As a second chart it has the axis of the first one's layout.
void AcrossZeroSeries::drawGridArea()
{
    setGridMaxLimitValue(2 * _voData->maxRange);
    BaseLineSeriesTavro::drawGridArea();
    moveAxisLine(toStage(QPointF(0, intPlotTop + intAvailH / 2.0)));
}

int AcrossZeroSeries::positionOf(double value) const
{
    const int distance = wholePixels(std::abs(value) * _numItemMultiplyFactor);
    return toInteger(intAvailH / 2.0 + (value < 0 ? distance : -distance));
}

void AcrossZeroSeries::fitValuesInto(double height)
{
    calculateChartItemValuesFontSize(widthForValue(), toInteger(std::min(1.5 * ChartConstants::intDefaultItemValueLabelH, 0.4 * height)));
}

void AcrossZeroSeries::setPlot(int top, int bottom)
{
    const double reach = std::max(std::abs(_numMinSeriesValue), _numMaxSeriesValue);
    intPlotTop = top;
    intAvailH = std::max(bottom - top, 0);
    setNumItemMultiplyFactor(reach > 0 ? intAvailH / (2 * reach) : 0);
    _voData->hasNegativeValue = true; // or there is room for it
    _voData->maxRange = reach;
}

void LineNegativeSeriesTavro::positionAxisLabel()
{
    placeLabelBelow();
    textLabel->setY(textLabel->rotation() == 0 ? 0 : labelBand());
}

void LineNegativeSeriesTavro::fitValues()
{
    fitValuesInto(height() - labelBand() - mirroredBand());
}

void LineNegativeSeriesTavro::measurePlot()
{
    constexpr int belowLabel = 8;
    setPlot(labelBand() + belowLabel + valueBand(), toInteger(height()) - std::max(mirroredBand() - belowLabel, valueBand()));
}

// Below the plot there is as much room as the names take above it. Upright names would leave nothing to the line.
int LineNegativeSeriesTavro::mirroredBand() const
{
    return layout().axisLabelRotation ? 0 : labelBand();
}

void AreaNegativeSeriesTavro::measurePlot()
{
    setPlot(std::max(intItemValueLabelH, valueBand()), toInteger(height()) - labelBand() - valueBand());
}

} // namespace rillex::charts
