/*
 * Draws the segments of an upright stack, with one series class for both absolute and percentage
 * charts. The series' placeItems gives each item two edges, and the item draws what lies between
 * them. The two chart types differ only in the StackScale they hand to the series.
 */
#pragma once

#include "charts/types/bar/bar_vertical_chart.h"
#include "charts/types/stack/stack.h"

// Stacked columns.
namespace rillex::charts {

// Its position is the top of its segment, and its size the bottom.
class StackedBarVerticalSeriesItemTavro : public BaseColumnSeriesItemTavro {
public:
    // This is the segment's own lower edge, not the base of the whole stack.
    double itemInitPos() const override { return intSeriesItemSize; }

protected:
    // A top of 70 and a bottom of 100 give a segment 30 high.
    QRectF shapeArea() const override { return QRectF(0, intSeriesItemPosition, width(), intSeriesItemSize - intSeriesItemPosition); }
    double travelOf(const DisplayObject&) const override { return 0; }
    void drawChartItem() override { drawPlainShape(); }
    void resizeLayout() override { alignElements(BaseColumnSeriesItemTavro::shapeArea()); }
};

class StackedBarVerticalSeriesTavro : public StackSeries<BaseColumnSeriesTavro> {
public:
    explicit StackedBarVerticalSeriesTavro(StackScale scale);

protected:
    Ref<BaseSeriesItem> seriesItemInstance() const override { return make<StackedBarVerticalSeriesItemTavro>(); }
    void setElementSize() override;
    void fitValueFont() override {}
    void placeItems() override;
    // It depends on intItemW, so setElementSize sets that before it asks for this size.
    int intPlaceHolderSize() const override { return toInteger(0.6 * intItemW); }
};

using StackedBarVerticalChartTavro = StackChart<BaseColumnChartTavro, StackedBarVerticalSeriesTavro, StackScale::OfChart>;
using StackedPercentageBarVerticalChartTavro = StackChart<BaseColumnChartTavro, StackedBarVerticalSeriesTavro, StackScale::OfRow>;

} // namespace rillex::charts
