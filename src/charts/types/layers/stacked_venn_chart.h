#pragma once

#include "charts/types/layers/layer.h"

// A circle for each row, all standing on one point, out of which they grow. Smaller ones lie in front.
namespace rillex::charts {

class StackedVennSeriesItemTavro : public Layer {
protected:
    QPainterPath outline(int) const override;
    QRect valueBox() const override; // under its top
    Lead lead() const override { return leadBy(KindIn::Entry); }
    Moves moves(const Pace& pace) override;

    int _valueTop = 3 * intPad2;
};

class VennSeries : public LayerSeries {
public:
    void resize() override;

protected:
    Stacking itemStacking() const override { return Stacking::InFront; }
    QList<LayerPlace> places() const override { return vennCircles(_dataValues, _numMaxSeriesValue, rectViewDimensions.size()); }
    QPainterPath silhouette() const override;
    Spots spotsBeside(const CrampedValue& value) const override;
};

using StackedVennSeriesTavro = SeriesOf<StackedVennSeriesItemTavro, VennSeries>;
using StackedVennChartTavro = ChartOf<StackedVennSeriesTavro>;

} // namespace rillex::charts
