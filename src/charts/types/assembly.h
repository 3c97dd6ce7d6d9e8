#pragma once

#include "charts/view/core/base_chart.h"
#include "charts/view/series/base_single_series.h"

// For a type whose series or view differs from its family's only in what it is made of:
//
//     using PieSeriesTavro = SeriesOf<PieSeriesItemTavro, SliceSeries>;
//     using PieChartTavro = ChartOf<PieSeriesTavro>;
namespace rillex::charts {

template <std::derived_from<BaseSeriesItem> Item, std::derived_from<BaseSeries> Family>
class SeriesOf : public Family {
protected:
    Ref<BaseSeriesItem> seriesItemInstance() const override { return make<Item>(); }
};

template <std::derived_from<BaseSeries> Series, std::derived_from<BaseChart> Family = BaseChart>
class ChartOf : public Family {
protected:
    Ref<BaseSeries> chartItemInstance() const override { return make<Series>(); }
};

template <std::derived_from<BaseChart> Chart>
class WithoutPlaceholders : public Chart {
protected:
    void updateStyles() override
    {
        Chart::updateStyles();
        if (this->_voData->voStyles)
            this->_voData->voStyles->voLayout.showPlaceHolder = false;
    }
};

} // namespace rillex::charts
