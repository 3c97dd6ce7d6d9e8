/*
 * Puts together a chart of plain bars: the chart makes the series, the series makes the items, and
 * an item draws just the plain shape. The rest is inherited.
 */
#pragma once

#include "charts/families/bar/base_bar_chart.h"
#include "charts/types/assembly.h"

// Plain bars.
namespace rillex::charts {

class BarHorizontalSeriesItemTavro : public BaseBarSeriesItemTavro {
protected:
    void drawChartItem() override { drawPlainShape(); }
};

class BarHorizontalSeriesTavro : public BaseBarSeriesTavro {
public:
    BarHorizontalSeriesTavro();

protected:
    Ref<BaseSeriesItem> seriesItemInstance() const override { return make<BarHorizontalSeriesItemTavro>(); }
};

using BarHorizontalChartTavro = ChartOf<BarHorizontalSeriesTavro, BaseBarChartTavro>;

} // namespace rillex::charts
