#pragma once

#include "charts/types/assembly.h"
#include "charts/types/pie/slice.h"

// Slices that share half a turn. They lie in a band over the middle half of the series, with the centre on its lower edge.
namespace rillex::charts {

// The box beside the half pie for each value, counted from the band's corner.
QList<IdentityData> halfPieBoxesOf(const QList<double>& values, int startAngle, int radius, QSizeF series, QSizeF chart);

class HalfPieSlice : public FullSlice {
public:
    HalfPieSlice() { _chartStartAngle = 180; }
};

class HalfPieSeries : public SliceSeries {
protected:
    Stacking itemStacking() const override { return Stacking::Behind; }
    void placeItems() override;
    void calculateLayoutData() override;
    QRectF sliceArea() const override { return { 0, std::trunc(height() / 4), width(), height() / 2 }; }
};

using HalfPieSeriesItemTavro = Growing<HalfPieSlice>;
using HalfPieSeriesTavro = SeriesOf<HalfPieSeriesItemTavro, HalfPieSeries>;
using HalfPieChartTavro = ChartOf<HalfPieSeriesTavro>;

} // namespace rillex::charts
