#pragma once

#include "charts/types/layers/funnel_chart.h"
#include "charts/types/pie/doughnut_chart.h"

// Where the types of both packs differ alike from the plain ones. Their funnels and pyramids have no mask.
namespace rillex::charts {

class PackRingSlice : public RingSlice {
protected:
    double shareThatStays() const override { return numStepDownMinPer + _doughnutOffset; }
};

// Its hole has the chart's own placeholder.
class PackRingChart : public RingChart {
protected:
    Center center() const override;
    void changeChartPlaceholderIcon(const QString&) override { showInCenter(ChartConstants::STR_ICON); }
    void changeChartPlaceholderImage(const PlaceholderDescription& picture) override { showInCenter(ChartConstants::STR_IMAGE, picture); }
    void changeChartPlaceholderText(const QString&) override { showInCenter(ChartConstants::STR_TEXT); }
};

class PackFunnelLayer : public FunnelLayer {
protected:
    static constexpr int intMoveDistance = 50;
    Lead lead() const override { return leadBy(KindIn::Children); }
};

// Each layer grows out of a point, the top one first.
class PackPyramidLayer : public PyramidLayer {
protected:
    virtual QPointF startPoint(QSizeF series) const = 0;
    Lead lead() const override { return leadBy(KindIn::Children); }
    Moves moves(const Pace& pace) override;
};

} // namespace rillex::charts
