#pragma once

#include "charts/families/line/base_line_chart.h"
#include "charts/types/assembly.h"
#include "charts/types/line/point_item.h"

// Straight lines, solid or dashed, which are drawn segment by segment. They have a dot on each point, or one arrow head at their tip.
namespace rillex::charts {

class LineSeriesItemTavro : public PointItem {
public:
    LineSeriesItemTavro() : PointItem(Texts::ByManager) {}

protected:
    virtual QLineF drawnSegment() const { return segment(); }
    virtual void drawPiece(Graphics& graphics, const QLineF& piece) const;

    void drawChartItem() override;
    void putInto(State state) override;
    void enter(double seconds, const TweenParameters& parameters) override;

private:
    DisplayObject* header() const { return boolHeader && _voData ? _voData->lineHeader.get() : nullptr; }
};

class DashLineSeriesItemTavro : public LineSeriesItemTavro {
protected:
    QLineF drawnSegment() const override; // it stops short of the dots
    void drawPiece(Graphics& graphics, const QLineF& piece) const override;
};

using LineSeriesTavro = SeriesOf<LineSeriesItemTavro, BaseLineSeriesTavro>;
using DashLineSeriesTavro = SeriesOf<DashLineSeriesItemTavro, BaseLineSeriesTavro>;
using LineChartTavro = ChartOf<LineSeriesTavro, BaseLineChartTavro>;
using DashLineChartTavro = ChartOf<DashLineSeriesTavro, BaseLineChartTavro>;

} // namespace rillex::charts
