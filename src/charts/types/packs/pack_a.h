#pragma once

#include "charts/types/layers/stacked_venn_chart.h"
#include "charts/types/packs/pack_bases.h"
#include "charts/types/pie/half_pie_chart.h"

// Slices turn into place, funnels slide in from both sides, pyramids rise from their middle, and circles are framed and tilted.
namespace rillex::charts::animationAPack {

struct Turn {
    int sweep = 360;      // of the whole chart
    double seconds = 0.9; // that a slice of all of it takes
    double pivotY = 0.5;  // a share of the slice's box
};

// Its timing goes by its angles alone, also while the chart's animation is off.
Moves turning(Slice& slice, int chartStartAngle, const Turn& turn);

template <std::derived_from<Slice> Shape>
class Turning : public Choreographed<Shape> {
public:
    Turning() { this->_spansItem = true; }

protected:
    Moves moves(const Pace&) override
    {
        return turning(*this, this->layout().startAngle, std::same_as<Shape, HalfPieSlice> ? Turn { 180, 1.8, 1 } : Turn());
    }
};

using PieChartTavro = ChartOf<SeriesOf<Turning<Slice>, SliceSeries>>;
using HalfPieChartTavro = ChartOf<SeriesOf<Turning<HalfPieSlice>, HalfPieSeries>>;
using DoughnutChartTavro = ChartOf<SeriesOf<Turning<PackRingSlice>, RingSeries>, PackRingChart>;

class FunnelSeriesItemTavro : public PackFunnelLayer {
protected:
    Moves moves(const Pace& pace) override;
};

using FunnelChartTavro = ChartOf<SeriesOf<FunnelSeriesItemTavro, FunnelSeries>>;

class PyramidSeriesItemTavro : public PackPyramidLayer {
protected:
    QPointF startPoint(QSizeF series) const override { return { x() + width() / 2, y() + series.height() / 2 }; }
};

using PyramidChartTavro = ChartOf<SeriesOf<PyramidSeriesItemTavro, PyramidSeries>>;

// It is never hidden. Its entrance tilts it at once, and so it stays.
class StackedVennSeriesItemTavro : public charts::StackedVennSeriesItemTavro {
public:
    StackedVennSeriesItemTavro() { _valueTop = 10 * intPad2; }
    void playItemAnimation(double seconds, const TweenParameters& parameters) override;

protected:
    void drawChartItem() override;
    Lead lead() const override { return leadBy(KindIn::Children); }
    Moves moves(const Pace&) override { return {}; }

private:
    void setItemRotation(int degrees); // about its foot
};

using StackedVennChartTavro = ChartOf<SeriesOf<StackedVennSeriesItemTavro, VennSeries>>;

} // namespace rillex::charts::animationAPack
