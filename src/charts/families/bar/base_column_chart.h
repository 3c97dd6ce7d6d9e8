#pragma once

#include "charts/families/bar/base_band_series.h"
#include "charts/families/bar/base_band_series_item.h"
#include "charts/view/core/base_chart.h"

// The family of the types that show an upright column for each value.
namespace rillex::charts {

// Its position is the y of its top.
class BaseColumnSeriesItemTavro : public BaseBandSeriesItem {
public:
    BaseColumnSeriesItemTavro();

    double itemInitPos() const override { return rectViewDimensions.height(); }
    CalloutPlace getHighlightCalloutPosition(int width = 450, int height = 124) const override; // beside its top

protected:
    void resizeValueLabel() override;
    QRectF shapeArea() const override; // during the entrance it may reach below the base
    double travelOf(const DisplayObject& element) const override;
    std::array<QRectF, 2> piecesAroundBreak(int gap) const override;
    CalloutPlace calloutBeside(const QRectF& beside, QSize callout, int dropAtTop = 0) const; // to the right where there is room
};

class BaseColumnSeriesTavro : public BaseBandSeries {
public:
    BaseColumnSeriesTavro();

    double numReduce = 1; // of the value's height

protected:
    Ref<BaseSeriesItem> seriesItemInstance() const override { return make<BaseColumnSeriesItemTavro>(); }
    void setElementSize() override;
    void fitValueFont() override;
    virtual bool canTurnValues() const { return true; }
    void resizeLabel() override;
    int intPlaceHolderSize() const override { return std::min(intItemW / 2, _intPlaceholderMaxSize); }

    const int intTopPad = scaled(10);

private:
    void sizeValue();

    int _uprightValueSize = 0; // 0: they lie
};

class BaseColumnChartTavro : public BaseChart {
protected:
    Ref<BaseSeries> chartItemInstance() const override { return make<BaseColumnSeriesTavro>(); }
};

} // namespace rillex::charts
