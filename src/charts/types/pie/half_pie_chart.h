#pragma once

#include "charts/types/assembly.h"
#include "charts/types/pie/slice.h"

// Slices that share half a turn. They lie in a band over the middle half of the series, or over more where that is wide, with the centre
// on its lower edge.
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
    QRectF sliceArea() const override;
    int roomAboveCenter() const override { return toInteger(0.75 * rectViewDimensions.height()); }
};

using HalfPieSeriesItemTavro = Growing<HalfPieSlice>;
using HalfPieSeriesTavro = SeriesOf<HalfPieSeriesItemTavro, HalfPieSeries>;
using HalfPieChartTavro = ChartOf<HalfPieSeriesTavro>;

} // namespace rillex::charts
