/*
 * Builds the second pack's chart types by giving slices and layers their entrance moves and
 * handing them to the series and chart templates. Zooming holds the two-phase move that the slices
 * share, as poses over a part that runs from 0 to 1; the classes derived from it change the pace,
 * the pivot or the list of moves. Funnels define their moves themselves, while pyramids only name
 * the point that they grow from.
 */
#pragma once

#include "charts/types/packs/pack_bases.h"
#include "charts/types/pie/half_pie_chart.h"
#include "charts/types/pie/object_pie_chart.h"

// Slices fade in too large, shrink too far and grow back. Funnels fall and settle, and pyramids come out of a corner.
namespace rillex::charts::animationBPack {

template <std::derived_from<Slice> Shape>
class Zooming : public Choreographed<Shape> {
protected:
    // The base class depends on Shape, so its members are found only through this-> in the code
    // below.
    Moves moves(const Pace& pace) override { return zooming(pace); }

    // Each of the two phases takes the pace's time. Where it is smallest, a point at that share of its height stays in place.
    Moves zooming(const Pace& pace, double pivotY = 0.5)
    {
        constexpr double largest = 1.4, smallest = 0.6;
        // Each offset makes up for a scale about the top left corner. In a box of 100 by 100, a
        // scale of 1.4 goes with -20 and keeps the middle in place; 0.6 goes with 20 across, and
        // with 20 down for a pivot of 0.5 or 40 for a pivot of 1.
        const QPointF large(std::trunc(-0.2 * this->width()), std::trunc(-0.2 * this->height()));
        const QPointF small(0.2 * this->width(), 0.4 * pivotY * this->height());
        const auto shrink = [=, this](double part) {
            // An ease may carry the part outside 0 to 1; the opacity is held in range, while the
            // zoom follows.
            this->fade(std::clamp(part, 0.0, 1.0));
            this->zoom(std::lerp(largest, smallest, part), large + (small - large) * part);
        };
        // It starts from the scale and offset at which shrink ends, so there is no jump between
        // the phases.
        const auto growBack = [=, this](double part) { this->zoom(std::lerp(smallest, 1, part), small * (1 - part)); };
        return { { shrink, pace.seconds, pace.delay, pace.ease }, { growBack, pace.seconds, pace.delay + pace.seconds, pace.ease } };
    }
};

class PieSeriesItemTavro : public Zooming<Slice> {
public:
    PieSeriesItemTavro() { _spansItem = true; }

protected:
    Moves moves(const Pace& pace) override { return zooming({ pace.seconds, pace.delay, ease::quadOut }); }
};

using PieChartTavro = ChartOf<SeriesOf<PieSeriesItemTavro, SliceSeries>>;

class HalfPieSeriesItemTavro : public Zooming<HalfPieSlice> {
public:
    HalfPieSeriesItemTavro() { _spansItem = true; }

protected:
    Moves moves(const Pace&) override;
};

using HalfPieChartTavro = ChartOf<SeriesOf<HalfPieSeriesItemTavro, HalfPieSeries>>;

// Unlike the pie, it keeps the ease that the pace brings.
class DoughnutSeriesItemTavro : public Zooming<PackRingSlice> {
public:
    DoughnutSeriesItemTavro() { _spansItem = true; }
};

using DoughnutChartTavro = ChartOf<SeriesOf<DoughnutSeriesItemTavro, RingSeries>, PackRingChart>;

class RealObjectPieSeriesItemTavro : public Zooming<ObjectSlice> {
public:
    RealObjectPieSeriesItemTavro() { _startGap = 2; }
};

using RealObjectPieChartTavro = ChartOf<SeriesOf<RealObjectPieSeriesItemTavro, SliceSeries>>;

class RealObjectOverlayPieSeriesItemTavro : public Zooming<OverlaySlice> {
protected:
    Moves moves(const Pace& pace) override { return zooming(pace) << revealingObject(); }
};

using RealObjectOverlayPieChartTavro = ChartOf<SeriesOf<RealObjectOverlayPieSeriesItemTavro, SliceSeries>, OverlayChart>;

class FunnelSeriesItemTavro : public PackFunnelLayer {
protected:
    Moves moves(const Pace& pace) override;
};

using FunnelChartTavro = ChartOf<SeriesOf<FunnelSeriesItemTavro, FunnelSeries>>;

class PyramidSeriesItemTavro : public PackPyramidLayer {
protected:
    // The same corner for every layer, at the bottom right of the series.
    QPointF startPoint(QSizeF series) const override { return { series.width(), series.height() }; }
};

using PyramidChartTavro = ChartOf<SeriesOf<PyramidSeriesItemTavro, PyramidSeries>>;

} // namespace rillex::charts::animationBPack
