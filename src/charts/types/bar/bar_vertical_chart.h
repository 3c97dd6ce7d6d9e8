#pragma once

#include "charts/families/bar/base_column_chart.h"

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

class BarVerticalChartTavro : public BaseColumnChartTavro {
protected:
    Ref<BaseSeries> chartItemInstance() const override { return make<BarVerticalSeriesTavro>(); }
};

} // namespace rillex::charts
