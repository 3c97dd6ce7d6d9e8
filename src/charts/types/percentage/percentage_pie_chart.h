#pragma once

#include "charts/animation/choreographed.h"
#include "charts/types/assembly.h"
#include "charts/types/pie/slice.h"

// One percentage as its share of a full turn, over a ground that shows the whole.
namespace rillex::charts {

class PercentageSeries : public SliceSeries {
protected:
    void updateData() override;
    Stacking itemStacking() const override { return Stacking::Behind; }
    void placeItems() override;
};

// A sector in a dashed circle. The ground grows first; then the sector sweeps, and the legend counts along.
class PiePercentageSeriesItemTavro : public Choreographed<FullSlice> {
protected:
    void createChildren() override;
    void drawChartItem() override;
    ShapeLook look() const override { return { _color }; }
    virtual void drawGround(Graphics& graphics) const; // around (0, 0)
    void drawDashes(Graphics& graphics, int radius) const;

    bool countsLegend() const override { return true; }
    Moves moves(const Pace& pace) override;
    Moves groundThenSweep(double groundSeconds, const Ease& groundEase, const Ease& sweepEase);

private:
    Ref<Sprite> spBackShape;
};

using PiePercentageSeriesTavro = SeriesOf<PiePercentageSeriesItemTavro, PercentageSeries>;
using PiePercentageChartTavro = ChartOf<PiePercentageSeriesTavro>;

class DoughnutPercentageSeriesItemTavro : public PiePercentageSeriesItemTavro {
protected:
    QPainterPath outline() const override;
    void drawGround(Graphics& graphics) const override;

private:
    int innerRadius() const { return toInteger(intRadius * _doughnutOffset); }
};

using DoughnutPercentageSeriesTavro = SeriesOf<DoughnutPercentageSeriesItemTavro, PercentageSeries>;
using DoughnutPercentageChartTavro = ChartOf<DoughnutPercentageSeriesTavro>;

// A disc in the row's colour, and on it the sector in stripes.
class PiePercentagePatternSeriesItemTavro : public PiePercentageSeriesItemTavro {
protected:
    void createChildren() override;
    void drawChartItem() override;
    ShapeLook look() const override;
    void drawGround(Graphics& graphics) const override;
    Moves moves(const Pace& pace) override;

private:
    Ref<Sprite> spShapeBackground; // the stripes
};

using PiePercentagePatternSeriesTavro = SeriesOf<PiePercentagePatternSeriesItemTavro, PercentageSeries>;
using PiePercentagePatternChartTavro = ChartOf<PiePercentagePatternSeriesTavro>;

} // namespace rillex::charts
