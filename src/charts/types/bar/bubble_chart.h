#pragma once

#include "charts/types/assembly.h"
#include "charts/types/bar/bar_vertical_chart.h"

// A circle at the height of each value, in place of a column: one that grows with the value, or a dot. Neither shows placeholders.
namespace rillex::charts {

// It enters by its radius. Any other entrance falls on the circle alone.
class CircleSeriesItem : public BaseColumnSeriesItemTavro {
public:
    void hideItem() override;
    double numAnimationPosition() const override { return intRadius; }
    void setNumAnimationPosition(double radius) override;
    double itemInitPos() const override { return 0; }
    Sprite* chartHighlightGraphics(const QImage& pattern) override;

protected:
    virtual int radiusOfValue() const = 0;
    virtual QPointF centerInLayer() const = 0; // it grows from the layer's origin

    void updateDrawArea() override;
    void drawChartItem() override;
    void resizeLayout() override;

private:
    QPointF _center; // at rest
};

class BubbleSeriesItemTavro : public CircleSeriesItem {
public:
    CalloutPlace getHighlightCalloutPosition(int width = 450, int height = 124) const override;

protected:
    int radiusOfValue() const override;
    QPointF centerInLayer() const override { return QPoint(intRadius, intRadius); }
};

class ScatterSeriesItemTavro : public CircleSeriesItem {
protected:
    int radiusOfValue() const override { return scaled(7); }
    QPointF centerInLayer() const override { return {}; }
};

using BubbleSeriesTavro = SeriesOf<BubbleSeriesItemTavro, BarVerticalSeriesTavro>;

class ScatterSeriesTavro : public BarVerticalSeriesTavro {
public:
    ScatterSeriesTavro() { numReduce = 0.65; }

protected:
    Ref<BaseSeriesItem> seriesItemInstance() const override { return make<ScatterSeriesItemTavro>(); }
};

using BubbleChartTavro = WithoutPlaceholders<ChartOf<BubbleSeriesTavro, BaseColumnChartTavro>>;
using ScatterChartTavro = WithoutPlaceholders<ChartOf<ScatterSeriesTavro, BaseColumnChartTavro>>;

} // namespace rillex::charts
