#pragma once

#include "charts/families/line/base_line_chart.h"
#include "charts/types/line/point_item.h"

// The band below a line, filled. It rises from its base in a wave from left to right.
namespace rillex::charts {

class AreaSeriesItemTavro : public PointItem {
public:
    explicit AreaSeriesItemTavro(Texts texts = Texts::ByManager) : PointItem(texts) {}

    void shiftValue(QPointF way) override;
    CalloutPlace getHighlightCalloutPosition(int width = 450, int height = 124) const override;

protected:
    virtual double baseLine() const { return height(); }
    virtual void drawArea(const QPainterPath& outline);
    bool coversOthers() const; // which must show through
    QPainterPath shapeOutline() const; // of its piece of the area, as far as that has risen; none in the last row
    double riseOf(int row, int position) const; // the seconds until that point has arrived

    int calloutLift() const override { return std::max(45, PointItem::calloutLift()); }
    void updateProperties(Relayout relayout = Relayout::No) override;
    Sprite* pointLayer() const override { return spAnimContainer; }
    double pointScale() const override { return appScaleFactor; }
    void drawChartItem() override;
    void resizeValueLabel() override;
    void resizeLayout() override;
    void putInto(State state) override;
    void enter(double seconds, const TweenParameters& parameters) override;

private:
    bool isOnArea(const QRectF& text) const;
    QLineF topEdge() const;
    double delayOf(int row) const { return (row + _index) * 0.25 * unitOfTime(); }
    void raise(const QString& edge, double& risen, int row, int position, TweenOptions options);

    double _leftRisen = 1, _rightRisen = 1; // its left and right edge, as parts of their heights
};

class AreaSeriesTavro : public BaseLineSeriesTavro {
public:
    AreaSeriesTavro();

protected:
    Ref<BaseSeriesItem> seriesItemInstance() const override { return make<AreaSeriesItemTavro>(); }
};

// All its rows enter together.
class AreaChartTavro : public BaseLineChartTavro {
public:
    AreaChartTavro() { blnMultiLineAnimation = false; }

protected:
    Ref<BaseSeries> chartItemInstance() const override { return make<AreaSeriesTavro>(); }
};

} // namespace rillex::charts
