#pragma once

#include "charts/types/layers/layer.h"

// The funnel and the pyramid. Their outline masks the layers while these rush into it together: the funnel's from below, the pyramid's
// from above.
namespace rillex::charts {

class FunnelLayer : public Layer {
protected:
    QPainterPath outline(int gap) const override { return funnelLayerOutline(_place, gap); }
};

class FunnelSeries : public LayerSeries {
protected:
    QList<LayerPlace> places() const override { return funnelLayers(_dataValues, rectViewDimensions.size()); }
    QPainterPath silhouette() const override { return funnelOutline(rectViewDimensions.size()); }
};

class PyramidLayer : public Layer {
protected:
    QPainterPath outline(int gap) const override { return pyramidLayerOutline(_place, gap); }
};

class PyramidSeries : public LayerSeries {
protected:
    QList<LayerPlace> places() const override { return pyramidLayers(_dataValues, rectViewDimensions.size()); }
    QPainterPath silhouette() const override { return pyramidOutline(rectViewDimensions.size()); }
};

class MaskedChart : public BaseChart {
public:
    void setMasked(bool isMasked); // at rest it isn't: the values of thin layers stand beside the outline
    void removeAllItems() override;

protected:
    virtual QPainterPath outline(QSizeF size) const = 0;
    void createItemsComplete() override;
    void drawBG() override;

private:
    Ref<Sprite> spMaskLayer;
};

class FunnelSeriesItemTavro : public FunnelLayer {
protected:
    Moves moves(const Pace& pace) override;
};

using FunnelSeriesTavro = SeriesOf<FunnelSeriesItemTavro, FunnelSeries>;

class FunnelChartTavro : public ChartOf<FunnelSeriesTavro, MaskedChart> {
protected:
    QPainterPath outline(QSizeF size) const override { return funnelOutline(size); }
};

class PyramidSeriesItemTavro : public PyramidLayer {
protected:
    Moves moves(const Pace& pace) override;
};

using PyramidSeriesTavro = SeriesOf<PyramidSeriesItemTavro, PyramidSeries>;

class PyramidChartTavro : public ChartOf<PyramidSeriesTavro, MaskedChart> {
protected:
    QPainterPath outline(QSizeF size) const override { return pyramidOutline(size); }
};

} // namespace rillex::charts
