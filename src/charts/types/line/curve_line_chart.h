#pragma once

#include "charts/families/line/base_line_chart.h"
#include "charts/types/assembly.h"
#include "charts/types/line/point_item.h"

// Smooth lines, drawn by a pen of even speed. They have no dots but, with a header, one at their end.
namespace rillex::charts {

class CurveLineSeriesItemTavro : public PointItem {
public:
    CurveLineSeriesItemTavro() : PointItem(Texts::ByItself) {}

    int pointCount() const { return _pointCount; }
    void setPointCount(int count); // of its samples that are drawn

protected:
    QString pointClipName() const override { return boolHeader ? u"mcDotAnim"_s : QString(); }
    void updateDrawArea() override;
    void drawChartItem() override;
    void putInto(State state) override;
    void enter(double seconds, const TweenParameters& parameters) override;

private:
    static constexpr int sampleCount = 100;

    void sample();
    void showHeader();

    QList<QPointF> arrLinePoints; // none in the last row
    int _pointCount = sampleCount;
};

using CurveLineSeriesTavro = SeriesOf<CurveLineSeriesItemTavro, BaseLineSeriesTavro>;
using CurveLineChartTavro = ChartOf<CurveLineSeriesTavro, BaseLineChartTavro>;

} // namespace rillex::charts
