#pragma once

#include "charts/animation/choreographed.h"
#include "charts/types/assembly.h"
#include "charts/types/pie/slice.h"

// The rows share the upper half of a ring. The chart's animation has no say in how they enter.
namespace rillex::charts {

class GaugeSeriesItemTavro : public Choreographed<FullSlice> {
public:
    GaugeSeriesItemTavro() { _lineWidth = 3; }

protected:
    QPainterPath outline() const override { return band(blnOuterLine ? 2 : 0); }
    void drawGraphic(Graphics& graphics) const override { graphics.addPath(band(0)); }
    void resizeValueLabel() override;
    Lead lead() const override { return Lead::ItemAlone; }
    Moves moves(const Pace&) override;

private:
    QPainterPath band(int gap) const;
};

class GaugeSeriesTavro : public SeriesOf<GaugeSeriesItemTavro, SliceSeries> {
protected:
    ItemData itemDataAt(int row) const override { return withoutRepeatedColor(SliceSeries::itemDataAt(row)); }
    Stacking itemStacking() const override { return Stacking::Behind; }
    void calculateLayoutData() override {}
    void placeItems() override;
};

using GaugeChartTavro = ChartOf<GaugeSeriesTavro>;

} // namespace rillex::charts
