#pragma once

#include <QString>

#include <optional>

namespace rillex::charts {

class VOChartData;

// The numbers along a grid's value axis. Large ones are rounded to their letter, and where the range has at least one unit for each
// step, they are cut to whole numbers.
class GridScale {
public:
    GridScale(const VOChartData& data, Qt::Orientation axis, int lineCount, bool isInverse, std::optional<double> limit = {});

    double above(int index, int count) const; // from 0 for the first step; the base has no number
    double below(int index) const;

    static QString getDummyValue(double value); // 1500 reads "2K"

private:
    double rounded(double value) const;

    double _range;
    double _maximum;
    std::optional<double> _belowCut; // the largest value below a limit cut
    int _lineCount;
    bool _hasDecimals;
    bool _isInverse;
    bool _cutsStep;
};

} // namespace rillex::charts
