/*
 * Lets the funnel and the pyramid rush in as a whole, while a mask in the chart's outline hides
 * what is still outside. One move, made for the first layer, drives both the series and the mask.
 * The chart creates the mask once its items exist, reshapes it with the background and lets go of
 * it with the items.
 */
#include "charts/types/layers/funnel_chart.h"

#include "charts/animation/poses.h"
#include "charts/types/shapes/painting.h"

namespace rillex::charts {

namespace {

constexpr double nearlyThere = 0.995; // then the values begin to show

enum Origin { Above = -1, Below = 1 };

// The first layer moves the whole series.
Moves rushing(const BaseSeriesItem& layer, const Pace& pace, Origin origin)
{
    constexpr double scale = 2.5;
    BaseSeries* series = layer.series();
    if (!series || layer.indexSeries() != 0)
        return {};
    const QRectF box = series->rectBounds();
    // For a box of 100 by 200 at the origin, this gives (-75, 350) from below and (-75, -650) from
    // above.
    const QPointF start = box.center() + scale * QPointF(-box.width() / 2, (int(origin) - 0.5) * box.height());
    const Pose arrive = arriving(series, start, scale);
    // The chart is held weakly because the pose may outlive it; the mask is then left alone.
    const auto pose = [arrive, view = Weak<MaskedChart>(as<MaskedChart>(layer.chart()))](double part) {
        arrive(part);
        if (view)
            view->setMasked(part < nearlyThere);
    };
    return { { pose, pace.seconds, 0, pace.ease } };
}

} // namespace

Moves FunnelSeriesItemTavro::moves(const Pace& pace)
{
    return rushing(*this, pace, Below);
}

Moves PyramidSeriesItemTavro::moves(const Pace& pace)
{
    return rushing(*this, pace, Above);
}

void MaskedChart::createItemsComplete()
{
    if (!spMaskLayer)
        spMaskLayer = addChild(make<Sprite>());
    setMasked(false);
    BaseChart::createItemsComplete();
}

void MaskedChart::setMasked(bool isMasked)
{
    if (!spMaskLayer)
        return;
    spMaskLayer->setVisible(isMasked); // it would show while it masks nothing
    if (!arrItems.isEmpty())
        arrItems.first()->setMask(isMasked ? spMaskLayer : nullptr);
}

void MaskedChart::drawBG()
{
    BaseChart::drawBG();
    // The outline is made from a size alone, so it has to be moved to where the visible area
    // begins.
    if (spMaskLayer)
        showShape(*spMaskLayer, outline(rectVisibleChartArea.size()).translated(rectVisibleChartArea.topLeft()));
}

void MaskedChart::removeAllItems()
{
    BaseChart::removeAllItems();
    // Without this, createItemsComplete() would take the old mask for a usable one and add none.
    spMaskLayer = nullptr;
}

} // namespace rillex::charts
