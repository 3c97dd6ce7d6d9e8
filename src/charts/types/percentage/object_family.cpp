/*
 * Lays out the series and the overlay of charts that show one percentage on a picture. The series
 * turns its first value into a sweep and gives every item the same centre, radius and angles. The
 * chart adds the overlay once its items exist, and sizes it in drawBG() from the radius that the
 * series' resize() has stored.
 */
#include "charts/types/percentage/object_family.h"

#include "charts/types/shapes/painting.h"
#include "charts/types/shapes/round_outlines.h"

namespace rillex::charts {

namespace {

constexpr double overlayRadii = 2.15; // its width

} // namespace

QPointF ObjectItem::highlightTxtPoint() const
{
    // At 70% of the radius inside the rim: an intRadius of 120 puts the point 70 from the centre.
    const QPointF inside = pointOnCircle(centerPoint(), 0.7 * (intRadius - rimInset), std::trunc((_numStartAngle + _numEndAngle) / 2));
    return toStage(QPoint(toInteger(inside.x()), toInteger(inside.y() - 20)));
}

void ObjectSeries::updateData()
{
    BaseSingleSeries::updateData();
    showPartsOfWhole();
}

void ObjectSeries::resize()
{
    BaseSingleSeries::resize();
    if (!isValidSize() || !hasValidItems())
        return;
    intRadius = toInteger(radiusShare() * std::min(width(), height()));
    pntCenterChart = rectViewDimensions.center();
    // Rounded up, so a small positive value still gets one degree; a negative one counts as 0.
    const int sweep = toInteger(std::ceil(std::max(_dataValues.first(), 0.0) * intMaxAngle / 100));
    // The loop walks a copy of the list, so a change to arrItems while items are placed can't
    // upset it.
    for (const Ref<BaseSeriesItem>& item : QList(arrItems)) {
        item->setVoData(_voData);
        item->setTotalMaxSeriesValues(_numMaxSeriesValue, _numTotalSeriesValue);
        item->setCircleValues(pntCenterChart, intRadius, startAngle(), startAngle() + sweep, sweep);
        item->place(rectViewDimensions, Force::Yes);
    }
}

void ObjectChart::createItemsComplete()
{
    const VOMcAssetsProperties& artwork = _voData->voMcAssetsProperties;
    dispose(shTopLayer);
    if (artwork.showBg && !arrItems.isEmpty() && (shTopLayer = chartClipNamed(_voData, artwork.mcBackground)))
        addChildAt(shTopLayer, childIndex(arrItems.first()) + 1);
    BaseChart::createItemsComplete();
}

void ObjectChart::drawBG()
{
    BaseChart::drawBG();
    // value(0) gives null for an empty list, so a chart without a series places no overlay.
    const auto* series = as<ObjectSeries>(arrItems.value(0).get());
    if (shTopLayer && series) {
        const double scale = scaleForWidth(*shTopLayer, toInteger(overlayRadii * series->intRadius));
        placeArtwork(*shTopLayer, series->mapTo(this, series->pntCenterChart), scale);
    }
}

void ObjectChart::removeAllItems()
{
    BaseChart::removeAllItems();
    shTopLayer = nullptr;
}

} // namespace rillex::charts
