/*
 * Shows one point of a line, with its value as text or in a callout. The point's clip and the
 * callout hang in layers outside the item, so their places have to be mapped, and removeAllItems()
 * takes them out itself. A layout puts the value at its first place; later the chart asks for
 * valueSpots(), picks one and hands the way to shiftValue(). For the entrance hideItem() prepares
 * a manager that playAnimation() uses up, and setting numPointInterpolateValue redraws the item.
 */
#include "charts/families/line/base_line_series_item.h"

#include "charts/animation/animation_manager.h"
#include "charts/families/line/base_line_chart.h"
#include "charts/families/value_callout.h"
#include "charts/model/chart_asset_manager.h"
#include "charts/model/chart_event_constants.h"
#include "charts/placement/vertical_layout_manager.h"
#include "runtime/object/properties.h"

namespace rillex::charts {

using namespace ChartConstants;

BaseLineSeriesItemTavro::BaseLineSeriesItemTavro()
{
    blnUniqueSelector = true;
    layoutManager = make<VerticalLayoutManager>();
}

BaseLineSeriesItemTavro::~BaseLineSeriesItemTavro() = default;

void BaseLineSeriesItemTavro::createChildren()
{
    BaseSeriesItem::createChildren();
    createAnimContainer();
}

void BaseLineSeriesItemTavro::updateProperties(Relayout relayout)
{
    // Read before the base call, as it decides in createPointClip() whether this line gets a clip.
    boolHeader = _voData && _voData->isLineHeader;
    BaseSeriesItem::updateProperties(relayout);
}

void BaseLineSeriesItemTavro::removeAllItems()
{
    BaseSeriesItem::removeAllItems();
    _gridEntrance = nullptr;
    dispose(_chartCallout);
    // Clearing the member lets createPointClip() make a new clip, for it leaves an existing one
    // alone.
    if (const Ref<Clip> clip = std::exchange(mcDotArrow, nullptr))
        clip->removeFromParent();
}

// --- Geometry

QPointF BaseLineSeriesItemTavro::point() const
{
    return QPoint(toInteger(width() / 2), toInteger(intLineSource + rectViewDimensions.top()));
}

QLineF BaseLineSeriesItemTavro::segment() const
{
    const auto yOf
        = [this](int position) { return rectViewDimensions.top() + std::max(0.0, std::min<double>(position, rectViewDimensions.height())); };
    // One row's width on lies the centre of the next row, so the line ends at its point; both ends
    // are held inside the plot.
    return { point().x(), yOf(intLineSource), point().x() + width(), yOf(intLineDest) };
}

QRectF BaseLineSeriesItemTavro::dot() const
{
    const double radius = mcDotArrow ? _pointWidth * mcDotArrow->scaleX() / 2 : 0;
    return { point() - QPointF(radius, radius), QSizeF(2 * radius, 2 * radius) };
}

// Without a dot, the bend of the line at the point
QRectF BaseLineSeriesItemTavro::mark() const
{
    const QPointF reach(intLineThickness, intLineThickness);
    return mcPointObject() ? BaseSeriesItem::mark() : QRectF(point() - reach, point() + reach);
}

void BaseLineSeriesItemTavro::setNumPointInterpolateValue(double part)
{
    _numPointInterpolateValue = part;
    drawChartItem();
}

CustomSprite* BaseLineSeriesItemTavro::topLayer() const
{
    const auto* lines = as<BaseLineChartTavro>(chart());
    // In a chart of another type there is no such layer, so callers have to expect null.
    return lines ? lines->topLayer() : nullptr;
}

QPointF BaseLineSeriesItemTavro::getTopLayerPosition(QPointF point) const
{
    return pointLayer() ? mapTo(pointLayer(), point) : point;
}

std::optional<QPointF> BaseLineSeriesItemTavro::edgePoint() const
{
    // Once placePointClip() has run, ptAnimPos is in the layer's coordinates; without a clip it is
    // still in the item's.
    return mcDotArrow && pointLayer() ? pointLayer()->toStage(ptAnimPos) : toStage(ptAnimPos);
}

// --- The point's clip

void BaseLineSeriesItemTavro::doDisplayUpdate(Force)
{
    createPointClip();
}

// An item may have got its data before it could reach the top layer.
void BaseLineSeriesItemTavro::updateDrawArea()
{
    BaseSeriesItem::updateDrawArea();
    createPointClip();
}

void BaseLineSeriesItemTavro::createPointClip()
{
    if (mcDotArrow || !pointLayer() || (boolHeader && _indexSeries != 0))
        return;
    const Ref<ArtworkLibrary> package = ChartAssetManager::instance().assetStorage.value(assetPackage);
    mcDotArrow = package ? package->createClip(pointClipName()) : nullptr;
    if (!mcDotArrow)
        return;
    pointLayer()->addChild(mcDotArrow);
    mcDotArrow->setColorTransform(ColorTransform::solid(_color));
    mcDotArrow->setChildrenAcceptPointer(false);
    restPoint();
    // Measured on the resting frame, since other frames may differ in width.
    _pointWidth = mcDotArrow->measuredWidth();
    if (boolHeader) {
        ChartsUtil::scaleIcon(mcDotArrow);
        _voData->lineHeader = mcDotArrow;
    } else {
        mcDotArrow->setName(QString::number(_indexSeries));
    }
}

void BaseLineSeriesItemTavro::restPoint()
{
    if (mcDotArrow)
        mcDotArrow->goToAndStop(uintDotAnimationStaticFrame);
}

void BaseLineSeriesItemTavro::playUpArrowAnim()
{
    if (!mcDotArrow)
        return;
    mcDotArrow->goToAndStop(uintDotAnimationStartFrame);
    mcDotArrow->playTo(uintDotAnimationEndFrame, { .onArrival = chart() ? chart()->entrancePart() : Callback<>() });
}

// It takes no more than half its row.
void BaseLineSeriesItemTavro::placePointClip()
{
    const double natural = pointScale();
    // A clip 30 wide at scale 1 in a row of 40 has to fit 20, so intShapeScale becomes 0.67.
    const bool shrinks = width() / 2 < _pointWidth * natural;
    intShapeScale = shrinks ? width() / 2 / (_pointWidth * natural) : 1;
    mcDotArrow->setScale(shrinks ? intShapeScale * appScaleFactor : natural);
    // Maps the position in place, so it must be set afresh before each call, as resizeLayout()
    // does.
    ptAnimPos = getTopLayerPosition(ptAnimPos);
    mcDotArrow->move(ptAnimPos.x(), ptAnimPos.y());
}

// --- Texts

void BaseLineSeriesItemTavro::resizeValueLabel()
{
    BaseSeriesItem::resizeValueLabel();
    if (!textValue)
        return;
    if (layout().valueInCallout)
        createValueCallout();
    const QSize box = fitValueToCallout(*textValue, _chartCallout, { scaled(calloutRims), scaled(4) });
    intCW = box.width();
    intCH = box.height();
}

void BaseLineSeriesItemTavro::createValueCallout()
{
    if (!_chartCallout && topLayer())
        _chartCallout = makeValueCallout(*this, *topLayer(), positionBottom);
}

void BaseLineSeriesItemTavro::resizeLayout()
{
    // The elements are aligned while ptAnimPos is still in the item's coordinates; placing the
    // clip maps it and so comes last. An earlier shift is forgotten, as the value starts again
    // from its first place.
    ptAnimPos = point();
    ptValueShift = {};
    alignElements({ rectViewDimensions.left(), ptAnimPos.y(), rectViewDimensions.width(), height() - ptAnimPos.y() });
    if (mcDotArrow)
        placePointClip();
}

void BaseLineSeriesItemTavro::updateVOLayoutFrameData()
{
    BaseSeriesItem::updateVOLayoutFrameData();
    voLayoutFrameData.elementLabel = chartLabel();
    if (_chartCallout)
        voLayoutFrameData.elementValue = _chartCallout;
}

QPointF BaseLineSeriesItemTavro::valuePosition() const
{
    if (!textValue)
        return {};
    const QSizeF box = _chartCallout ? _chartCallout->rectBounds().size() : textValue->rectBounds().size();
    // A box of 60 by 30 around text 20 high starts 30 to the left of the point and 37 above it.
    return ptAnimPos - QPointF(box.width() / 2, box.height() + 0.35 * textValue->height());
}

// Above its point and below, also aside of a steep line. A callout only rises, and still points down.
Spots BaseLineSeriesItemTavro::valueSpots() const
{
    constexpr int furthest = 8;
    constexpr double gap = 2, asideOfPoint = 4;
    const DisplayObject* shown = _chartCallout ? static_cast<DisplayObject*>(_chartCallout.get()) : textValue->textField();
    const QRectF bounds = shown->boundsIn(this);
    const QRectF above = _chartCallout ? bounds : digitsIn(bounds).adjusted(-gap, -gap, gap, gap);
    const double step = above.height() / 2, aside = above.width() / 2 + asideOfPoint;
    // Mirrors the spot at the point: with the point at 100, a centre at 80 becomes 120.
    const QRectF below = above.translated(0, 2 * (point().y() - above.center().y()));
    // Steps of half a height lead away from the point, whichever side the value is on; the
    // mirrored spots take them the other way.
    const double outward = above.center().y() < point().y() ? -step : step;
    const QRectF beside = above.translated(0, point().y() - above.center().y());
    Spots spots { above };
    for (int further = 0; further <= furthest; ++further) {
        // Places beside the point come after the nearest ones above and below, but before those
        // further off.
        if (further == 1 && !_chartCallout)
            spots.append({ beside.translated(-aside - dot().width() / 2, 0), beside.translated(aside + dot().width() / 2, 0) });
        for (const QRectF& spot : { above.translated(0, further * outward), below.translated(0, -further * outward) }) {
            if (!_chartCallout)
                spots.append({ spot, spot.translated(-aside, 0), spot.translated(aside, 0) });
            else if (spot.center().y() < point().y())
                spots.append({ spot, spot.translated(-aside / 2, 0), spot.translated(aside / 2, 0) }); // still over its point
        }
    }
    return spots;
}

void BaseLineSeriesItemTavro::shiftValue(QPointF way)
{
    ptValueShift = way;
    if (!_chartCallout)
        raiseValue();
    DisplayObject* shown = _chartCallout ? static_cast<DisplayObject*>(_chartCallout.get()) : textValue;
    shown->move(shown->x() + way.x(), shown->y() + way.y());
    if (_chartCallout) {
        // Mapped after the move, since the callout's own place enters into it. Without a shift no
        // target is given.
        _chartCallout->pointTo(way.isNull() ? std::nullopt : std::optional(mapTo(_chartCallout, point())));
        _chartCallout->resize();
    }
}

// The plot's size stands for its far corner.
CalloutPlace BaseLineSeriesItemTavro::getHighlightCalloutPosition(int calloutWidth, int calloutHeight) const
{
    constexpr int gap = 15;
    if (!chart())
        return {};
    const QRectF& plot = chart()->rectVisibleChartAreaView();
    const QPointF near = chart()->toStage(plot.topLeft());
    const QPointF far = chart()->toStage({ plot.width(), plot.height() });
    const QPointF above = toStage(point() - QPointF(calloutWidth / 2.0, calloutHeight));
    const QPointF below = toStage(point() + QPointF(calloutWidth / 2.0, gap));

    // With the plot's top at 0, a point at 100 leaves no room above for a callout 124 high, so it
    // goes below at 115.
    const bool fitsAbove = above.y() >= near.y();
    CalloutPlace place {
        .x = above.x(), .y = fitsAbove ? above.y() : below.y(), .pointerSide = fitsAbove ? positionTop : positionBottom, .calloutVPos = positionCenter
    };
    // A callout centred on the point that would leave the plot at the left starts at the point
    // instead; at the right it ends there.
    if (above.x() < near.x()) {
        place.x = toStage(point()).x();
        place.calloutVPos = positionLeft;
    } else if (below.x() > far.x()) {
        place.x = toStage(point() - QPointF(calloutWidth, 0)).x();
        place.calloutVPos = positionRight;
    }
    return place;
}

// --- Entrance

void BaseLineSeriesItemTavro::hideItem()
{
    BaseSeriesItem::hideItem();
    // A listener from an entrance that was cut short must not answer for the next one.
    if (_chartCallout)
        _chartCallout->removeEventListenersOf(this);
    _gridEntrance = &AnimationManager::prepareGrid(*this);
}

void BaseLineSeriesItemTavro::playAnimation()
{
    BaseSeriesItem::playAnimation();
    // Emptied before the start, so a second call finds nothing to play.
    if (const Ref<AnimationManager> entrance = std::exchange(_gridEntrance, nullptr))
        entrance->playAnimation();
}

void BaseLineSeriesItemTavro::showValueCallout(double seconds)
{
    if (!_chartCallout)
        return onAnimationCompleteHandler();
    // The listener goes on before the start, so that even an immediate end is heard; the handler
    // takes it off again.
    _chartCallout->addEventListener(
        ChartEventConstants::EVENT_CALLOUT_SHOW_ANIMATION_COMPLETE, { this, &BaseLineSeriesItemTavro::onAnimationCompleteHandler });
    _chartCallout->showAnimation(seconds);
}

void BaseLineSeriesItemTavro::onAnimationCompleteHandler()
{
    if (_chartCallout)
        _chartCallout->removeEventListener(
            ChartEventConstants::EVENT_CALLOUT_SHOW_ANIMATION_COMPLETE, { this, &BaseLineSeriesItemTavro::onAnimationCompleteHandler });
}

const PropertyTable& BaseLineSeriesItemTavro::properties() const
{
    // Built once, on the first call, and shared by all items; it adds to the base table and makes
    // the setter reachable by name.
    static const PropertyTable table(BaseSeriesItem::properties(),
        {
            accessor<&BaseLineSeriesItemTavro::numPointInterpolateValue, &BaseLineSeriesItemTavro::setNumPointInterpolateValue>(
                u"numPointInterpolateValue"_s),
        });
    return table;
}

} // namespace rillex::charts
