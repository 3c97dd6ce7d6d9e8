#pragma once

#include "charts/families/bar/base_band_series.h"
#include "charts/families/bar/base_band_series_item.h"
#include "charts/view/core/base_chart.h"

// The family of the types that show a bar from left to right for each value. The first row is the lowest.
namespace rillex::charts {

// Its position is the x of its tip.
class BaseBarSeriesItemTavro : public BaseBandSeriesItem {
public:
    BaseBarSeriesItemTavro();

    virtual int intDrawWidth() const; // the x of its tip; only during the entrance beyond the item
    double itemInitPos() const override { return 0; }
    CalloutPlace getHighlightCalloutPosition(int width = 450, int height = 124) const override; // above or below its tip

protected:
    void resizeValueLabel() override;
    QRectF shapeArea() const override;
    double travelOf(const DisplayObject& element) const override { return element.x() - rectViewDimensions.x(); }
    std::array<QRectF, 2> piecesAroundBreak(int gap) const override;
};

class BaseBarSeriesTavro : public BaseBandSeries {
public:
    BaseBarSeriesTavro() : BaseBarSeriesTavro(Direction::Rightward) {}

protected:
    enum class Direction { Rightward, Leftward };
    explicit BaseBarSeriesTavro(Direction direction);

    Ref<BaseSeriesItem> seriesItemInstance() const override { return make<BaseBarSeriesItemTavro>(); }
    ItemData itemDataAt(int position) const override;
    void setElementSize() override;
    void resizeLabel() override;
    void resizeComplete() override;
    int intPlaceHolderSize() const override { return std::min(toInteger(0.6 * intItemH), 70); }

    virtual bool hasValueRow() const; // above or below the bars
    virtual void sizePlaceholder();
    void reserveBeside(const QString& position, int width); // "left" is the bars' base
    int reserveRow(const QString& position);                 // answers its height
    void reserveLabelRow();

private:
    void sizeLabel();
    int widthForReadableValue() const;
    void sizeValue();

    bool _isLeftward;
};

class BaseBarChartTavro : public BaseChart {
protected:
    Ref<BaseSeries> chartItemInstance() const override { return make<BaseBarSeriesTavro>(); }
    Arrangement arrangement() const override { return Arrangement::Bars; }
};

} // namespace rillex::charts
