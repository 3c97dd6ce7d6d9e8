#pragma once

#include "charts/types/assembly.h"
#include "charts/types/line/area_chart.h"

// A line or an area around a zero line in the middle of the plot. Neither has a grid or placeholders, and all rows enter together.
namespace rillex::charts {

// Its value stands beyond its point, as seen from the zero line. Its dot can be picked.
template <std::derived_from<PointItem> Item>
class AcrossZeroItem : public Item {
public:
    AcrossZeroItem() : Item(PointItem::Texts::ByItself) {}

    void resize() override;
    void hideTextValue() override;
    void showTextValue() override;
    Sprite* chartHighlightGraphics(const QImage& pattern) override;
    QList<DisplayObject*> colorGraphics() const override { return { this->spChartItem, this->spAnimContainer }; }
    CalloutPlace getHighlightCalloutPosition(int width = 450, int height = 124) const override;

protected:
    virtual QPainterPath stripedOutline() const = 0; // without the dot

    void createChildren() override;
    Sprite* pointLayer() const override { return this->spAnimContainer; }
    void resizeLayout() override;
    void updateVOLayoutFrameData() override;
    void placeValue(double lift = 0);

private:
    DisplayObject* shownValue() const;
    Ref<Object> dotHandle();
};

class LineNegativeSeriesItemTavro : public AcrossZeroItem<PointItem> {
protected:
    QPainterPath stripedOutline() const override;
    double pointScale() const override { return 1.2 * appScaleFactor; }
    void drawChartItem() override;
    void putInto(State state) override;
    void enter(double seconds, const TweenParameters& parameters) override;
};

class AreaNegativeSeriesItemTavro : public AcrossZeroItem<AreaSeriesItemTavro> {
protected:
    QPainterPath stripedOutline() const override { return shapeOutline(); }
    double baseLine() const override { return height() / 2; }
    void drawArea(const QPainterPath& outline) override;
    void enter(double seconds, const TweenParameters& parameters) override;
};

// The value that is furthest from zero reaches the edge of the plot.
class AcrossZeroSeries : public BaseLineSeriesTavro {
public:
    AcrossZeroSeries() { blnMultiLineAnimation = false; }

protected:
    ItemData itemDataAt(int position) const override { return unwrappedItemDataAt(position); }
    void drawGridArea() override;
    int positionOf(double value) const override;
    void fitValuesInto(double height);
    void setPlot(int top, int bottom);
    int valueBand() const { return _showValue ? intItemValueLabelH + scaled(10) : 0; }
};

// The rows' names stand above the plot.
class LineNegativeSeriesTavro : public AcrossZeroSeries {
public:
    int childTop() const override { return labelBand(); }

protected:
    Ref<BaseSeriesItem> seriesItemInstance() const override { return make<LineNegativeSeriesItemTavro>(); }
    void positionAxisLabel() override;
    void fitValues() override;
    void measurePlot() override;

private:
    int mirroredBand() const;
};

class AreaNegativeSeriesTavro : public AcrossZeroSeries {
protected:
    Ref<BaseSeriesItem> seriesItemInstance() const override { return make<AreaNegativeSeriesItemTavro>(); }
    void positionAxisLabel() override { placeLabelBelow(); }
    void fitValues() override { fitValuesInto(height()); }
    void measurePlot() override;
};

using LineNegativeChartTavro = WithoutPlaceholders<ChartOf<LineNegativeSeriesTavro, AreaChartTavro>>;
using AreaNegativeChartTavro = WithoutPlaceholders<ChartOf<AreaNegativeSeriesTavro, AreaChartTavro>>;

} // namespace rillex::charts
