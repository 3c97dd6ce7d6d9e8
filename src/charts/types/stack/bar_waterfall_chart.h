#pragma once

#include "charts/families/bar/base_bar_chart.h"
#include "charts/types/stack/waterfall.h"
#include "runtime/object/join.h"

// Blocks that cascade to the right, the first row lowest.
namespace rillex::charts {

// It has an entrance of its own, whatever the chart's animation says: row after row, each block grows from where it begins.
class BarWaterfallSeriesItemTavro : public BaseBarSeriesItemTavro {
public:
    BarWaterfallSeriesItemTavro() { _autoSizeValueLabel = ChartConstants::positionCenter; }

    int intDrawWidth() const override { return intSeriesItemPosition + intSeriesItemSize; }
    void hideItem() override;
    void playAnimation() override;
    void settleEntrance() override;

protected:
    void createChildren() override;
    QRectF shapeArea() const override { return { double(intSeriesItemPosition), 0, intSeriesItemSize * _grown, height() }; }
    void resizeValueLabel() override;
    void drawChartItem() override;
    void resizeLayout() override {}

private:
    void grow(double part);
    void showTexts(double part);

    double _grown = 1;
    bool _isSettled = true;
    Join _entrance;
};

class BarWaterfallSeriesTavro : public CascadeSeries<BaseBarSeriesTavro> {
protected:
    Ref<BaseSeriesItem> seriesItemInstance() const override { return make<BarWaterfallSeriesItemTavro>(); }
    ItemData itemDataAt(int position) const override { return unwrappedItemDataAt(position); }
    void setElementSize() override;
    void fitValueFont() override;
};

using BarWaterfallChartTavro = CascadeChart<BaseBarChartTavro, BarWaterfallSeriesTavro>;

} // namespace rillex::charts
