/*
 * Works out the numbers of a value axis step by step, from a range that the constructor settles
 * once. above() has three ways, for a limit cut, an upright axis and an inverse one, and they
 * share rounded().
 */
#include "charts/parts/grid_scale.h"

#include "charts/model/vo/vo_chart_data.h"
#include "charts/utils/number_format_helper.h"

namespace rillex::charts {

// An explicit limit replaces the range and turns the limit cut off.
GridScale::GridScale(const VOChartData& data, Qt::Orientation axis, int lineCount, bool isInverse, std::optional<double> limit)
    : _range(limit.value_or(axis == Qt::Vertical ? data.maxRange : data.maxValue())),
      _maximum(data.maxValue()),
      _belowCut(data.limitCut && !limit ? std::optional(data.seriesSecondMaxValue) : std::nullopt),
      _lineCount(std::max(1, lineCount)),
      _hasDecimals(data.isFloatingValueChart || _belowCut.value_or(_range) <= lineCount),
      _isInverse(isInverse),
      _cutsStep(axis == Qt::Vertical && !_hasDecimals)
{
}

double GridScale::above(int index, int count) const
{
    // With a cut at 90 and a count of 4 the steps read 30, 60, 90 and then the maximum. A count of
    // 1 returns the maximum before the division by 0.
    if (const int step = _isInverse ? count - index : index + 1; _belowCut)
        return step == count ? _maximum : rounded(*_belowCut * step / (count - 1));
    if (!_isInverse)
        return rounded(_range * (index + 1) / _lineCount);
    if (index == 0)
        return _range;
    // Cutting the step first keeps the distances equal: 103 on 5 lines goes down by 20, to 83, 63
    // and 43.
    return rounded(_range - (_cutsStep ? std::trunc(_range / _lineCount) * index : _range * index / _lineCount));
}

double GridScale::below(int index) const
{
    return -rounded(_range * (index + 1) / _lineCount);
}

double GridScale::rounded(double value) const
{
    return _hasDecimals ? roundHalfUp(value * 1000) / 1000 : std::trunc(value);
}

QString GridScale::getDummyValue(double value)
{
    // The sign is set aside so that -1500 rounds as 1500 does and reads "-2K".
    const double magnitude = std::abs(value);
    const auto [letter, divider] = NumberFormatHelper::denominationOf(magnitude);
    return (value < 0 ? u"-"_s : QString()) + toText(letter.isEmpty() ? magnitude : roundHalfUp(magnitude / divider)) + letter;
}

} // namespace rillex::charts
