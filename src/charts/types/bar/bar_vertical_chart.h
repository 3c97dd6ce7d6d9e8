/*
 * Columns without a shape or track of their own: an item, the series that makes it and the chart
 * around both. Other column series here build on that series and replace its item.
 */
#pragma once

#include "charts/families/bar/base_column_chart.h"
#include "charts/types/assembly.h"

// Plain columns.
namespace rillex::charts {

class BarVerticalSeriesItemTavro : public BaseColumnSeriesItemTavro {
protected:
    void drawChartItem() override;
};

class BarVerticalSeriesTavro : public BaseColumnSeriesTavro {
public:
    BarVerticalSeriesTavro();

protected:
    Ref<BaseSeriesItem> seriesItemInstance() const override { return make<BarVerticalSeriesItemTavro>(); }
};

using BarVerticalChartTavro = ChartOf<BarVerticalSeriesTavro, BaseColumnChartTavro>;

} // namespace rillex::charts
