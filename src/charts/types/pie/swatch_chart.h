/*
 * Shows each row as a band around a common centre, with its value as the angle it sweeps. The
 * animation drives the end angle itself: it starts at itemInitPos(), and each new position goes
 * through setEndAngle(), which redraws the band. The two series differ in how they place the bands
 * and where values go that don't fit.
 */
#pragma once

#include "charts/animation/choreographed.h"
#include "charts/types/assembly.h"
#include "charts/types/pie/slice.h"

// A band for each row around one centre, the first innermost. The chart's maximum is a full turn, or half of one.
namespace rillex::charts {

// The manager sweeps it open from its start angle.
class SwatchBand : public Choreographed<FullSlice> {
public:
    SwatchBand() { _lineWidth = 3; }

    double itemInitPos() const override { return _numStartAngle; }
    double numAnimationPosition() const override { return _numEndAngle; }
    void setNumAnimationPosition(double angle) override { setEndAngle(angle); }
    CalloutPlace getHighlightCalloutPosition(int width, int height) const override;

protected:
    Lead lead() const override { return Lead::Manager; }
    QPainterPath outline() const override;
    // The offset is the band's thickness as a share of its own radius: a radius of 150 and a third
    // give 100, where the band of radius 100 ends.
    double innerRadius() const { return intRadius * (1 - _numInnerRadiusOffset); }
    QLineF startEdge() const; // outward
};

class SwatchSeriesItemTavro : public SwatchBand {
public:
    QSize getCalloutSize() const override;

protected:
    void resizeLayout() override;
};

class SwatchSeriesTavro : public SeriesOf<SwatchSeriesItemTavro, SliceSeries> {
protected:
    Stacking itemStacking() const override { return Stacking::Behind; }
    void placeItems() override;
    // Replaces the pie's way, so the circle neither shrinks nor gets values around its rim.
    void tagThinSlices() override { tagValuesOfThinShapes(*this); }
};

using SwatchChartTavro = ChartOf<SwatchSeriesTavro>;

class SemiSwatchSeriesItemTavro : public SwatchBand {
protected:
    void resizeValueLabel() override;
};

class SemiSwatchSeriesTavro : public SeriesOf<SemiSwatchSeriesItemTavro, SliceSeries> {
protected:
    int roomAboveCenter() const override { return opensUpward() ? toInteger(0.75 * rectViewDimensions.height()) : SliceSeries::roomAboveCenter(); }
    Stacking itemStacking() const override { return Stacking::Behind; }
    void placeItems() override;
    void tagThinSlices() override;

private:
    // Half a turn from 180 degrees passes over the top and ends at the right.
    bool opensUpward() const { return intStartAngle == 180; }
};

using SemiSwatchChartTavro = ChartOf<SemiSwatchSeriesTavro>;

} // namespace rillex::charts
