/*
 * Combines pies with artwork in two ways. An ObjectSlice paints its wedge as the mask of its own
 * picture, and zoom scales both about the same centre so that the cut stays in place. An
 * OverlayChart puts one clip at the bottom of its children, and the moves of its first slice fade
 * that clip in ahead of the slices.
 */
#include "charts/types/pie/object_pie_chart.h"

#include "charts/animation/poses.h"
#include "charts/types/shapes/round_outlines.h"

namespace rillex::charts {

namespace {

constexpr int apexShift = 5;
constexpr int rimInset = 20;
constexpr int pictureInset = 25;     // of its width
constexpr double objectLead = 0.4; // seconds by which it shows before the slices

} // namespace

QPointF ObjectSlice::movePoints() const
{
    // The apex moves 5 pixels along the slice's bisector: a slice from 0 to 90 degrees shifts
    // towards 45.
    return pointOnCircle(centerPoint(), apexShift, (_numStartAngle + _numEndAngle) / 2);
}

QPainterPath ObjectSlice::outline() const
{
    return mcChartItem ? wedgeOutline(movePoints(), centerPoint(), intRadius - rimInset, _numStartAngle + _startGap, _numEndAngle) : QPainterPath();
}

void ObjectSlice::drawChartItem()
{
    if (isValidValue() && isValidCircleValue())
        addMcChartItem();
    // The picture must be added before this call, since outline() is empty without it and the mask
    // would have no shape.
    Slice::drawChartItem();
    if (!mcChartItem)
        return;
    // Kept from the first drawing, before a clip is set here. Later drawings put this full box
    // back before they scale the picture anew.
    if (!_pictureBox)
        _pictureBox = mcChartItem->bounds();
    mcChartItem->setClipRect(_pictureBox);
    _pictureScale = scaleForWidth(*mcChartItem, 2 * intRadius - pictureInset);
    placeArtwork(*mcChartItem, centerPoint(), _pictureScale);
    mcChartItem->setMask(spChartItem);

    // A masked picture is painted whole before it is cut: with many slices, that would be most of a frame's work.
    const QRectF shown = mcChartItem->matrix().inverted().mapRect(outline().boundingRect().adjusted(-4, -4, 4, 4));
    // The clip counts in the picture's own coordinates, hence the inverted matrix. The margin of 4
    // pixels leaves room around the mask's edge, and the intersection keeps the clip within the
    // designed box.
    mcChartItem->setClipRect(shown & *_pictureBox);
}

void ObjectSlice::zoom(double scale, QPointF corner)
{
    Slice::zoom(scale, corner);
    // The picture is placed by its centre, the mask by its corner. With the centre at 200 and half
    // the growth done, grow() passes a corner of 100, and 100 + 200 * 0.5 is 200 again.
    if (mcChartItem)
        placeArtwork(*mcChartItem, corner + centerPoint() * scale, _pictureScale * scale);
}

void ObjectSlice::fade(double alpha)
{
    if (mcChartItem)
        mcChartItem->setAlpha(alpha);
}

Move OverlaySlice::revealingObject() const
{
    const auto* view = as<OverlayChart>(chart());
    Clip* object = view && _indexSeries == 0 ? view->mcRealWorldObj() : nullptr;
    return { fading(object), object ? 0.5 * numMaxTweenDuration() : 0, 0, ease::named(u"Sine.easeInOut"_s) };
}

Moves RealObjectOverlayPieSeriesItemTavro::moves(const Pace& pace)
{
    // The slices wait 0.4 seconds longer than their pace says, but not where tweens take no time.
    const double delay = pace.delay + (numMaxTweenDuration() > 0 ? objectLead : 0);
    return { revealingObject(), { [this](double part) { grow(part); }, pace.seconds, delay } };
}

void OverlayChart::createItemsComplete()
{
    dispose(_object);
    BaseChart::createItemsComplete();
}

void OverlayChart::drawBG()
{
    BaseChart::drawBG();
    if (!_object && _voData && (_object = chartClipNamed(_voData, _voData->voMcAssetsProperties.mcItems.value(0))))
        addChildAt(_object, 0);
    if (!_object)
        return;
    const QSizeF plot = rectVisibleChartArea.size();
    const int radius = toInteger(std::min(plot.width(), plot.height()) / 2);
    placeArtwork(*_object, { plot.width() / 2, plot.height() / 2 }, scaleForWidth(*_object, 2 * radius));
}

void OverlayChart::removeAllItems()
{
    BaseChart::removeAllItems();
    _object = nullptr;
}

} // namespace rillex::charts
