#pragma once

#include "charts/families/bar/base_bar_chart.h"

// The family of bars, mirrored: they grow from the right to the left. In a layout "left" is still the base and "right" the tip.
namespace rillex::charts {

// Its position is the x of its tip. After a layout _numAnimationPosition is its length, for a type that enters by that.
class BaseBarInverseSeriesItemTavro : public BaseBarSeriesItemTavro {
public:
    int intDrawWidth() const override;

protected:
    void updateDrawArea() override;
    void updateVOLayoutFrameData() override;
    QRectF shapeArea() const override;
    double travelOf(const DisplayObject& element) const override;
    std::array<QRectF, 2> piecesAroundBreak(int gap) const override;
};

class BaseBarInverseSeriesTavro : public BaseBarSeriesTavro {
public:
    BaseBarInverseSeriesTavro() : BaseBarSeriesTavro(Direction::Leftward) {}

protected:
    Ref<BaseSeriesItem> seriesItemInstance() const override { return make<BaseBarInverseSeriesItemTavro>(); }
    bool hasValueRow() const override;
    void sizePlaceholder() override;
};

class BaseBarInverseChartTavro : public BaseBarChartTavro {
public:
    bool growsLeftward() const override { return true; }

protected:
    Ref<BaseSeries> chartItemInstance() const override { return make<BaseBarInverseSeriesTavro>(); }
};

} // namespace rillex::charts
