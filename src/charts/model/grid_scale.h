#pragma once

#include <QString>

#include <optional>

namespace rillex::charts {

class VOChartData;

// The numbers along a grid's value axis: each line reads what an item that ends on it is worth.
class GridScale {
public:
    GridScale(const VOChartData& data, Qt::Orientation axis, int lineCount, std::optional<double> limit = {});

    bool isEmpty() const { return !(_range > 0); } // all values are 0, so the lines stand for nothing
    QString textAt(int step) const;                // from the base, which is 0; negative steps lie below it

private:
    double valueAt(int step) const;

    const VOChartData& _data;
    double _range;
    int _lineCount;
    bool _isCut;
};

} // namespace rillex::charts
