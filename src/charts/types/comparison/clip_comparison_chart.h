#pragma once

#include "charts/types/comparison/comparison_parts.h"

// One clip for each value, which either fills or grows with it.
namespace rillex::charts {

// The clip covers the cell, with its origin in the middle. Its first frame is empty and its last full; "reverse" turns that round. It
// enters by playing up to its value, also in a chart without animation.
class AppleComparisonSeriesItemTavro : public ComparisonItem {
protected:
    void drawChartItem() override;
    void showEntrance() override;
    double entranceLength() const override { return mcChartItem ? EntranceClock::secondsOf(frameOf(0), frameOf(_numValue)) : 0; }

private:
    int frameOf(double value) const;
};

// The clip stands on the middle of the cell's foot, and is as large as its share of the maximum.
class ObjectComparisonSeriesItemTavro : public ComparisonItem {
protected:
    void drawChartItem() override;
    void resizeLayout() override;
    void prepareEntrance() override;
    void showEntrance() override;

private:
    QSizeF _scale { 0, 0 };
};

using AppleComparisonSeriesTavro = SeriesOf<AppleComparisonSeriesItemTavro, BaseRealObjectColumnSeriesTavro>;
using AppleComparisonChartTavro = ChartOf<AppleComparisonSeriesTavro, BaseRealObjectColumnChartTavro>;

using ObjectComparisonSeriesTavro = SeriesOf<ObjectComparisonSeriesItemTavro, BaseRealObjectColumnSeriesTavro>;
using ObjectComparisonChartTavro = ChartOf<ObjectComparisonSeriesTavro, BaseRealObjectColumnChartTavro>;

} // namespace rillex::charts
