/*
 * Draws the segments of a lying stack, with one series class for both absolute and percentage
 * charts. The series' placeItems gives each item its length and its begin, and the item shifts the
 * plain bar's area by that begin. The two chart types differ only in the StackScale they hand to
 * the series.
 */
#pragma once

#include "charts/families/bar/base_bar_chart.h"
#include "charts/types/stack/stack.h"

// Stacked bars.
namespace rillex::charts {

// Its position is the length of its segment, and its size where that begins.
class StackedBarHorizontalSeriesItemTavro : public BaseBarSeriesItemTavro {
protected:
    QRectF shapeArea() const override { return BaseBarSeriesItemTavro::shapeArea().translated(intSeriesItemSize, 0); }
    double travelOf(const DisplayObject&) const override { return 0; }
    void drawChartItem() override { drawPlainShape(); }
    // Elements go by the bar's area without the shift, not by the segment.
    void resizeLayout() override { alignElements(BaseBarSeriesItemTavro::shapeArea()); }
};

class StackedBarHorizontalSeriesTavro : public StackSeries<BaseBarSeriesTavro> {
public:
    explicit StackedBarHorizontalSeriesTavro(StackScale scale);

protected:
    Ref<BaseSeriesItem> seriesItemInstance() const override { return make<StackedBarHorizontalSeriesItemTavro>(); }
    void setElementSize() override;
    // Nothing is left to do, as setElementSize already calculates the font size.
    void fitValueFont() override {}
    void placeItems() override;

private:
    void placeLabelInRow();
};

using StackedBarHorizontalChartTavro = StackChart<BaseBarChartTavro, StackedBarHorizontalSeriesTavro, StackScale::OfChart>;
using StackedPercentageBarHorizontalChartTavro = StackChart<BaseBarChartTavro, StackedBarHorizontalSeriesTavro, StackScale::OfRow>;

} // namespace rillex::charts
