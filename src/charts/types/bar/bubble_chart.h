#pragma once

#include "charts/types/assembly.h"
#include "charts/types/bar/bar_vertical_chart.h"

// A circle at the height of each value, in place of a column: one that grows with the value, or a dot. Neither shows placeholders.
namespace rillex::charts {

// Its centre is where the value ends. It enters by its radius. Any other entrance falls on the circle alone.
class CircleSeriesItem : public BaseColumnSeriesItemTavro {
public:
    virtual int radiusFor(double value, int thickness) const = 0; // in an item that thick
    int roomBelow = 0; // for the smallest circle, above the name

    void hideItem() override;
    double numAnimationPosition() const override { return intRadius; }
    void setNumAnimationPosition(double radius) override;
    double itemInitPos() const override { return 0; }
    Sprite* chartHighlightGraphics(const QImage& pattern) override;
    QRectF mark() const override { return { center() - QPointF(intRadius, intRadius) / 2, QSizeF(intRadius, intRadius) }; }

protected:
    virtual QPointF centerInLayer() const = 0; // it grows from the layer's origin

    void updateDrawArea() override;
    void drawChartItem() override;
    void resizeLayout() override;
    std::array<QRectF, 2> piecesAroundBreak(int gap) const override;

private:
    QPointF center() const { return { width() / 2, double(intSeriesItemPosition) }; } // at rest
};

class BubbleSeriesItemTavro : public CircleSeriesItem {
public:
    int radiusFor(double value, int thickness) const override;
    CalloutPlace getHighlightCalloutPosition(int width = 450, int height = 124) const override;

protected:
    QPointF centerInLayer() const override { return QPoint(intRadius, intRadius); }
};

class ScatterSeriesItemTavro : public CircleSeriesItem {
public:
    int radiusFor(double, int) const override { return scaled(7); }

protected:
    QPointF centerInLayer() const override { return {}; }
};

// The plot leaves the circles of the largest and the smallest value room above and below it. Over columns it is theirs: there both charts
// leave the room above, and small circles shrink above their names.
class CircleSeries : public BarVerticalSeriesTavro {
public:
    int roomAbovePlot() const override;

protected:
    void setElementSize() override;

private:
    // What a value's circle lacks beyond an end of the range, from which its centre is that part away.
    int roomBeyond(double value, double part) const;
};

using BubbleSeriesTavro = SeriesOf<BubbleSeriesItemTavro, CircleSeries>;

class ScatterSeriesTavro : public CircleSeries {
public:
    ScatterSeriesTavro() { numReduce = 0.65; }

protected:
    Ref<BaseSeriesItem> seriesItemInstance() const override { return make<ScatterSeriesItemTavro>(); }
};

using BubbleChartTavro = WithoutPlaceholders<ChartOf<BubbleSeriesTavro, BaseColumnChartTavro>>;
using ScatterChartTavro = WithoutPlaceholders<ChartOf<ScatterSeriesTavro, BaseColumnChartTavro>>;

} // namespace rillex::charts
