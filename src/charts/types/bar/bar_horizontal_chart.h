#pragma once

#include "charts/families/bar/base_bar_chart.h"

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

class BarHorizontalChartTavro : public BaseBarChartTavro {
protected:
    Ref<BaseSeries> chartItemInstance() const override { return make<BarHorizontalSeriesTavro>(); }
};

} // namespace rillex::charts
