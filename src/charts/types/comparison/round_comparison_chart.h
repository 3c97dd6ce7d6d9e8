/*
 * Shows a share of the maximum as an angle, in a pie or a ring. Both kinds use the same drawing
 * code, and the ring differs only in the hole share it returns. The faint background and the
 * coloured part are separate sprites, so the entrance can redraw one without the other.
 */
#pragma once

#include "charts/types/comparison/comparison_parts.h"

// A small pie or ring for each value: faint as a whole, and in colour for its share of the maximum.
namespace rillex::charts {

class PieMultipleComparisonSeriesItemTavro : public ComparisonItem {
public:
    DisplayObject* chartGraphics() const override { return spChartItem; }
    DisplayObject* chartBackground() const override { return spBackgroundShape; }
    // Takes the full angle whatever the clock says, so the stripes cover the final sector.
    Sprite* chartHighlightGraphics(const QImage& pattern) override { return drawStripes(outlineOver(fullAngle()), pattern); }
    void addMcChartItem() override {}

protected:
    virtual double holeShare() const { return 0; } // of the radius

    void createChildren() override;
    void drawChartItem() override;
    void showEntrance() override;

private:
    // A share of 0.25 gives 90 degrees; fractions of a degree are cut.
    int fullAngle() const { return toInteger(share() * 360); }
    QPainterPath outlineOver(int angle) const;
    void paint(Sprite& layer, const QPainterPath& outline, const SolidPaint& line, const SolidPaint& fill) const;

    // Added as the lowest child, so that it lies behind the coloured part.
    Ref<Sprite> spBackgroundShape;
};

class DoughnutMultipleComparisonSeriesItemTavro : public PieMultipleComparisonSeriesItemTavro {
protected:
    // The layout's offset counts only when above 0; otherwise the hole is half the radius.
    double holeShare() const override { return layout().drawOffset() > 0 ? layout().drawOffset() : 0.5; }
};

using PieMultipleComparisonSeriesTavro = SeriesOf<PieMultipleComparisonSeriesItemTavro, SquareCellSeries>;
using PieMultipleComparisonChartTavro = ChartOf<PieMultipleComparisonSeriesTavro, BaseRealObjectColumnChartTavro>;

using DoughnutMultipleComparisonSeriesTavro = SeriesOf<DoughnutMultipleComparisonSeriesItemTavro, SquareCellSeries>;
using DoughnutMultipleComparisonChartTavro = ChartOf<DoughnutMultipleComparisonSeriesTavro, BaseRealObjectColumnChartTavro>;

} // namespace rillex::charts
