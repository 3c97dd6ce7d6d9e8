#pragma once

#include "charts/families/bar/base_column_chart.h"
#include "charts/types/stack/waterfall.h"

// Blocks that cascade down from the top of the plot.
namespace rillex::charts {

// It enters from 0 to 1: out of the plot's top edge, sliding down while it grows.
class WaterfallSeriesItemTavro : public BaseColumnSeriesItemTavro {
public:
    WaterfallSeriesItemTavro() { _numAnimationPosition = 1; }

    double numAnimationPosition() const override { return _numAnimationPosition; }
    void setNumAnimationPosition(double part) override;
    double itemInitPos() const override { return 0; }
    void updateValueFormat() override;
    Sprite* chartHighlightGraphics(const QImage& pattern) override;
    CalloutPlace getHighlightCalloutPosition(int width = 450, int height = 124) const override;

protected:
    QRectF shapeArea() const override;
    double travelOf(const DisplayObject&) const override { return 0; }
    void drawChartItem() override { drawPlainShape(); }
    void resizeLayout() override;

private:
    bool holdsValue() const { return _boolValueInset && intSeriesItemSize >= textValue->height(); }
};

class WaterfallSeriesTavro : public CascadeSeries<BaseColumnSeriesTavro> {
protected:
    Ref<BaseSeriesItem> seriesItemInstance() const override { return make<WaterfallSeriesItemTavro>(); }
    void setElementSize() override;
    void fitValueFont() override;
};

using WaterfallChartTavro = CascadeChart<BaseColumnChartTavro, WaterfallSeriesTavro>;

} // namespace rillex::charts
