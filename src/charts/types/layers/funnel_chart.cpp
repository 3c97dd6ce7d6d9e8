#include "charts/types/layers/funnel_chart.h"

#include "charts/animation/poses.h"
#include "charts/types/shapes/painting.h"

namespace rillex::charts {

namespace {

enum Origin { Above = -1, Below = 1 };

// The first layer moves the whole series.
Moves rushing(const BaseSeriesItem& layer, const Pace& pace, Origin origin)
{
    constexpr double scale = 2.5;
    BaseSeries* series = layer.series();
    if (!series || layer.indexSeries() != 0)
        return {};
    const QRectF box = series->rectBounds();
    const QPointF start = box.center() + scale * QPointF(-box.width() / 2, (int(origin) - 0.5) * box.height());
    return { { arriving(series, start, scale), pace.seconds, 0, pace.ease } };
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
    spMaskLayer->graphics().clear(); // it would show while it masks nothing
    if (!arrItems.isEmpty())
        arrItems.first()->setMask(spMaskLayer);
    BaseChart::createItemsComplete();
}

void MaskedChart::drawBG()
{
    BaseChart::drawBG();
    if (spMaskLayer)
        showShape(*spMaskLayer, outline(rectVisibleChartArea.size()).translated(rectVisibleChartArea.topLeft()));
}

void MaskedChart::removeAllItems()
{
    BaseChart::removeAllItems();
    spMaskLayer = nullptr;
}

} // namespace rillex::charts
