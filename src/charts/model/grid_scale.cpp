/*
 * Turns a line's number into the text beside it: its share of the range, or what the chart data
 * gives for that share under a cut limit, cleared of noise and then formatted.
 */
#include "charts/model/grid_scale.h"

#include "charts/model/vo/vo_chart_data.h"
#include "charts/utils/number_format_helper.h"

namespace rillex::charts {

GridScale::GridScale(const VOChartData& data, Qt::Orientation axis, int lineCount, std::optional<double> limit)
    : _data(data),
      _range(limit.value_or(axis == Qt::Vertical ? data.maxRange : data.maxValue())),
      _lineCount(std::max(1, lineCount)),
      _isCut(data.limitCut && !limit)
{
}

// A limit that was handed in switches the cut off as well, so the lines then divide it evenly.
double GridScale::valueAt(int step) const
{
    const double part = double(step) / _lineCount;
    return withoutNoise(_isCut ? _data.valueUnderLimitCut(part) : _range * step / _lineCount);
}

// Written as the items' values are, with more decimals only where two can't tell the lines apart.
QString GridScale::textAt(int step) const
{
    const double value = valueAt(step), first = valueAt(1);
    if (first >= 0.1)
        return NumberFormatHelper::abbreviated(value);
    // Keeps two significant digits of the first line: 0.025 gives a precision of 1000, so three
    // decimals.
    const double precision = std::pow(10, 1 - std::floor(std::log10(first)));
    return toText(roundHalfUp(value * precision) / precision);
}

} // namespace rillex::charts
