#pragma once

#include "charts/families/line/base_line_series_item.h"
#include "charts/view/core/base_chart.h"
#include "charts/view/series/base_multi_series.h"

// The family of lines and areas. The rows stand side by side; their items lie on top of each other, one for each line.
namespace rillex::charts {

class BaseLineSeriesTavro : public BaseMultiSeries {
public:
    BaseLineSeriesTavro();

    void resize() override;
    int childUsedH() const override { return toInteger(height()) - labelBand(); }

    bool _boolLimitItemSize = false; // values are sized as for a row no wider than intMaxSeriesItemSize

protected:
    Ref<BaseSeriesItem> seriesItemInstance() const override { return make<BaseLineSeriesItemTavro>(); }
    ItemData itemDataAt(int position) const override;

    // The steps of resize(), in their order
    virtual void fitValues();            // intValueH
    int widthForValue() const;           // of a row, without the rims of a callout
    virtual int topPad() const;  // above the plot
    virtual void measurePlot();  // intPlotTop, intAvailH and the factor
    virtual void drawGridArea();
    virtual int positionOf(double value) const; // from the plot's top
    virtual void placeItems();

    int intPlaceHolderSize() const;

    double _valueShare = 0.38; // of the row's width: the height of a value
    int intPlotTop = 0;
    int intAvailH = 0; // of the plot
};

// It plays its first line from left to right, then its second.
class BaseLineChartTavro : public BaseChart {
public:
    BaseLineChartTavro();

    CustomSprite* topLayer() const { return _topLayer; } // above all series: points, the arrow head and value callouts

protected:
    Ref<BaseSeries> chartItemInstance() const override { return make<BaseLineSeriesTavro>(); }
    bool followsCustomAlign() const override { return false; }
    void createItems() override;
    void createItemsComplete() override;
    void resizeComplete() override;

private:
    void moveNamesBelowPoints();
    void moveValuesApart(); // clear of each other and of all lines
    QList<QRectF> placesTaken() const;
    bool isNearerToAnother(const BaseLineSeriesItemTavro& point, const QRectF& spot) const;

    Ref<CustomSprite> _topLayer = make<CustomSprite>();
};

} // namespace rillex::charts
