/*
 * Puts together a chart of bars that run from right to left: the chart makes the series, and the
 * series makes the items. An item remembers the length it was last given, and each new length
 * moves and redraws it.
 */
#pragma once

#include "charts/families/bar/base_bar_inverse_chart.h"
#include "charts/types/assembly.h"

// Plain bars from right to left.
namespace rillex::charts {

// It enters by its length.
class BarHorizontalInverseSeriesItemTavro : public BaseBarInverseSeriesItemTavro {
public:
    // Set on construction, so it holds before the first drawing.
    BarHorizontalInverseSeriesItemTavro() { _isInverseType = true; }

    double numAnimationPosition() const override { return _numAnimationPosition; }
    void setNumAnimationPosition(double length) override;

protected:
    void drawChartItem() override { drawPlainShape(); }
};

class BarHorizontalInverseSeriesTavro : public BaseBarInverseSeriesTavro {
public:
    BarHorizontalInverseSeriesTavro();

protected:
    Ref<BaseSeriesItem> seriesItemInstance() const override { return make<BarHorizontalInverseSeriesItemTavro>(); }
};

using BarHorizontalInverseChartTavro = ChartOf<BarHorizontalInverseSeriesTavro, BaseBarInverseChartTavro>;

} // namespace rillex::charts
