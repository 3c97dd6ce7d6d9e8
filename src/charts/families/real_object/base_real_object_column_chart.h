#pragma once

#include "charts/parts/base_simple_callout.h"
#include "charts/view/core/base_chart.h"
#include "charts/view/series/base_multi_series.h"

// The family of the types that show each value as a picture in a column of its own. It has no placeholders.
namespace rillex::charts {

// A cell in the proportions of its clip. A type places and scales the clip by the value in drawChartItem(), and brings its entrance.
class BaseRealObjectColumnSeriesItemTavro : public BaseSeriesItem {
public:
    BaseRealObjectColumnSeriesItemTavro();

    DisplayObject* chartGraphics() const override { return mcChartItem; }
    DisplayObject* spBgTxtValue() const override { return _chartCallout; }
    DisplayObject* chartCallout() const override { return _chartCallout; }
    CalloutPlace getHighlightCalloutPosition(int width = 450, int height = 124) const override;
    void removeAllItems() override;

protected:
    void createChildren() override;
    void updateDrawArea() override;
    void resizeValueLabel() override;
    void resizeLayout() override { alignElements(rectViewDimensions); }
    void updateVOLayoutFrameData() override;
    void createLabelCallout();

    Ref<BaseSimpleCallout> _chartCallout;
    int intCW = 0, intCH = 0;                                // of the value
    double numFixedPercentageX = 1, numFixedPercentageY = 1; // for a type: the scale at which the clip fits the cell
};

class BaseRealObjectColumnSeriesTavro : public BaseMultiSeries {
public:
    BaseRealObjectColumnSeriesTavro();

    void resize() override;

protected:
    Ref<BaseSeriesItem> seriesItemInstance() const override { return make<BaseRealObjectColumnSeriesItemTavro>(); }
    ItemData itemDataAt(int position) const override;
    int clipIndexOf(const ItemData& item) const override { return item.index; }

    // The steps of resize(), in their order
    virtual void setElementSize(); // the room for a cell, into intItemW and intItemH
    virtual void setAssetBasedSize();
    virtual void placeItems(); // the first in the middle, the others to its right

    int intPlaceHolderSize() const { return std::min(intItemW / 2, _intPlaceholderMaxSize); }
};

class BaseRealObjectColumnChartTavro : public BaseChart {
protected:
    Ref<BaseSeries> chartItemInstance() const override { return make<BaseRealObjectColumnSeriesTavro>(); }
    bool followsCustomAlign() const override { return false; }
    void createItems() override;
};

} // namespace rillex::charts
