/*
 * Keeps one slice's angles and places what belongs to it: the callout, the connector and a value
 * that lies inside. A layout works from the bisector, or from the stand that moveCallout() was
 * given, and with connectors from the box in identityData. The entrance runs in two steps that
 * share one join: first the drawing grows, then the callout shows, and only then does the slice
 * report its end. settleEntrance() cuts this short, but leaves the report for later. Highlights
 * take their anchors from the same angles and radius.
 */
#include "charts/families/pie/base_pie_series_item.h"

#include "charts/animation/animation_manager.h"
#include "charts/families/anchored_callout.h"
#include "charts/families/pie/round_layout_manager.h"
#include "charts/model/chart_event_constants.h"
#include "charts/parts/point_callout.h"
#include "charts/view/core/base_chart_container.h"
#include "runtime/object/properties.h"

#include <QtMath>

namespace rillex::charts {

using namespace ChartConstants;

namespace {

constexpr double highlightDepth = 0.7; // of the way from the centre to the rim

const TweenParameters inPlace { .ends = { { u"x"_s, 0 }, { u"y"_s, 0 }, { u"scaleX"_s, 1 }, { u"scaleY"_s, 1 } } };

} // namespace

// Angles run clockwise from the right, so the ranges around 90 are at the bottom and those around
// 270 at the top. Each range starts where the one before ends; a gap would leave some bisectors
// without a position.
const QList<CalloutAngle> BasePieSeriesItemTavro::arrCalloutMeasurement {
    { 0, 20, positionRight, positionLeft, positionMiddle },
    { 20, 80, positionRight, positionBottom, positionLeft },
    { 80, 100, positionRight, positionBottom, positionCenter },
    { 100, 160, positionLeft, positionBottom, positionRight },
    { 160, 200, positionLeft, positionRight, positionMiddle },
    { 200, 260, positionLeft, positionTop, positionRight },
    { 260, 270, positionLeft, positionTop, positionCenter },
    { 270, 280, positionRight, positionTop, positionCenter },
    { 280, 340, positionRight, positionTop, positionLeft },
    { 340, 360, positionRight, positionLeft, positionMiddle },
};

BasePieSeriesItemTavro::BasePieSeriesItemTavro()
{
    blnSelectRestrict = true;
    layoutManager = make<RoundLayoutManager>();
}

void BasePieSeriesItemTavro::updateProperties(Relayout relayout)
{
    if (_voData)
        _doughnutOffset = layout().drawOffset();
    BaseSeriesItem::updateProperties(relayout);
}

void BasePieSeriesItemTavro::removeAllItems()
{
    _entranceStep.cancel();
    removeCallout();
    _connector = nullptr;
    BaseSeriesItem::removeAllItems();
}

// --- Geometry

QPointF BasePieSeriesItemTavro::getDrawPoint(int angle) const
{
    // With a radius of 200 and a step of 10, the slice of row 3 has its rim at 170.
    return getDrawPointNew(angle, intRadius - intStepDown * _indexSeries);
}

QPointF BasePieSeriesItemTavro::getDrawPointNew(int angle, int radius) const
{
    return ChartsUtil::getDrawCirclePoint(0, centerPoint(), angle, radius, 0);
}

void BasePieSeriesItemTavro::moveCallout(std::optional<CalloutStand> stand)
{
    // Only a new stand that differs from the old one causes a layout. An empty one just clears it,
    // for a caller that lays the slice out afterwards.
    if (std::exchange(_calloutStand, stand) != stand && stand)
        resizeLayout();
}

int BasePieSeriesItemTavro::stepDown() const
{
    const int rows = _voData ? _voData->intSeriesLength : 0;
    return rows > 0 ? toInteger(ChartsUtil::getStepdownPercentage(intRadius, rows, numStepDownMinPer, layout().itemStepDownValue)) : 0;
}

// --- Texts

void BasePieSeriesItemTavro::resizeLayout()
{
    const VOChartLayout& places = layout();
    // The connector comes first, because it writes the box's size into the layout and its corner
    // into the placement. The layout's data is shared with the other slices, so the texts are
    // aligned before another slice writes its own size.
    if (places.connectorOption && identityData)
        placeConnector(*identityData);
    if (places.calloutOption || places.connectorOption || places.simpleOption)
        alignElements({});
    if (textValue && _showValue && _boolValueInset)
        placeInsetValue();
}

// It leaves the rim straight up or down, and turns into the middle of the box's near edge. Where that would lead through the pie, it
// leaves sideways.
void BasePieSeriesItemTavro::placeConnector(const IdentityData& identity)
{
    if (!_connector)
        _connector = addInitiated(make<Connector>());
    const QRectF& box = identity.rectArea;
    const QPointF source = getDrawPointNew(bisector(), intRadius - intStepDown * _indexSeries);
    const QPointF destination(identity.position == positionRight ? box.left() : box.right(), box.center().y());
    const QPointF center = centerPoint();
    // The vertical way leads inward if it goes down from the upper half or up from the lower. With
    // the centre at (200, 200), a radius of 100 and a bisector of 300, the source is about (250,
    // 113). A box at the right with its middle at y = 50 gives the turn (250, 50); one at y = 150
    // would lead inward, so the turn is (300, 113).
    const bool leadsInward = (source.y() < center.y()) == (destination.y() > source.y());
    const QPointF beside(center.x() + std::copysign(intRadius, destination.x() - center.x()), source.y());
    const QPointF turn = leadsInward ? beside : QPointF(source.x(), destination.y());
    VOChartLayout& places = _voData->voStyles->voLayout;
    _connector->setData({ _voThemes->gridColor, places.connectorStyle, places.connectorThickness, { source, turn, destination } });
    places.calloutW = toInteger(box.width());
    places.calloutH = toInteger(box.height());
    if (auto* placement = as<LayoutManager>(layoutManager.get()))
        placement->setFixedMove(box.topLeft());
}

// Halfway between the hole and its rim, or further out if the slice can hold it only there. One that isn't drawn has no room for it.
void BasePieSeriesItemTavro::placeInsetValue()
{
    constexpr int step = 3;
    // For a radius of 200, a hole of 0.5 and no step down, the search starts at (200 + 100) / 2 =
    // 150 and goes outward by 3. If it reaches the rim without finding room, the value goes back
    // to 150.
    const double rim = intRadius - stepDown() * _indexSeries, halfway = (rim + intRadius * _doughnutOffset) / 2;
    const QPainterPath shape = tracedShape();
    // This is half the tested box: a text of 40 by 20 must fit with 40 by 10 around its centre.
    const QPointF corner = QPointF(textValue->textWidth(), textValue->textHeight() / 2.0) / 2; // digits leave the edges of their line free
    const auto holds = [&](double radius) {
        const QPointF center = getDrawPointNew(bisector(), toInteger(radius));
        return shape.isEmpty() || shape.contains({ center - corner, center + corner });
    };
    double radius = halfway;
    while (radius < rim && !holds(radius))
        radius += step;
    if (radius >= rim)
        radius = halfway;
    const QPointF center = getDrawPointNew(bisector(), toInteger(radius));
    const QSizeF box = QSize(intValueW, intValueH).expandedTo({ intItemValueW, intItemValueH });
    textValue->setShowsAtRest(_numValue > 0);
    giveValueHighlightGround(*this);
    textValue->place({ center - QPointF(box.width(), box.height()) / 2, box });
}

BaseSimpleCallout* BasePieSeriesItemTavro::createCallout()
{
    if (_callout || !_voData)
        return _callout;
    _callout = layout().connectorOption || layout().simpleOption ? make<PointCallout>() : make<BaseSimpleCallout>();
    // At index 0 the callout lies beneath the slice's other children.
    addChildAt(_callout, 0)->initiator();
    _callout->setColor(_color);
    _callout->setPadVertical(2);
    _callout->setPadHorizantal(2);
    _callout->arrow(layout().calloutOption);
    _callout->setConnector(_connector);
    _voData->addSerialCallout(_callout, _indexSeries);
    return _callout;
}

TextFieldSprite* BasePieSeriesItemTavro::createTextLabel()
{
    if (textLabel || !_voData)
        return textLabel;
    const VOChartTheme& theme = *_voThemes;
    const QString name = _voData->seriesNames.value(_indexSeries);
    textLabel = ChartsUtil::createSpriteTextField(name, theme.fontSizeAxisLabels(), theme.fontFamilyAxisLabels, innerColor());
    textLabel->metadata(STR_NAME, _indexSeries, _index);
    textLabel->setPrompt(STR_LABEL_DEFULT_TXT);
    textLabel->setMultiLine(theme.labelTextMultiLine);
    textLabel->setWordWrap(theme.labelTextMultiLine);
    textLabel->setTextFormat(theme.fontSizeAxisLabels(), innerColor(), theme.fontFamilyAxisLabels, theme.styleAxisLabels);
    textLabel->initiator();
    textLabel->setItemValue(name);
    textLabel->setAppBaseName(_voData->slideViewChart, _voData->chartSwitchData);
    textLabel->setSize(intLabelW, intLabelH);
    return textLabel;
}

// The value goes back to the slice, which owns it.
void BasePieSeriesItemTavro::removeCallout()
{
    if (_callout && textValue && textValue->parent() == _callout)
        addChild(textValue);
    // The name isn't moved out like the value; createTextLabel() makes a new one when it is asked
    // again.
    textLabel = nullptr;
    dispose(_callout);
}

void BasePieSeriesItemTavro::calculateChartValuesFontSize(int width, int height)
{
    constexpr int smallest = 12; // as of names: the callout grows with them
    if (BaseSeries* slices = series())
        slices->calculateChartItemValuesFontSize(width, height, smallest, 23);
}

void BasePieSeriesItemTavro::calculateAlternateLabelsFontSize(int width, int height, int lines)
{
    if (BaseSeries* slices = series())
        slices->calculateAlternateAxisLabelsFontSize(width, height, lines);
}

// --- Entrance

void BasePieSeriesItemTavro::hideItem()
{
    BaseSeriesItem::hideItem();
    _entranceStep.cancel();
    _blnItemAnimationCompleted = _blnCalloutAnimationCompleted = false;
    if (_callout)
        _callout->hideAnimation(0);
}

void BasePieSeriesItemTavro::hideInCenter()
{
    // Moving to the centre while scaled to 0 makes the drawing grow out of the pie's centre. With
    // the centre at (200, 150), half way the drawing is at (100, 75) with scale 0.5, and the
    // centre is still shown at (200, 150).
    if (DisplayObject* drawing = chartGraphics()) {
        drawing->move(centerPoint().x(), centerPoint().y());
        drawing->setScale(0);
        _isDrawingAway = true;
    }
    AnimationManager::hide(*this, { .inside = true, .stopCalloutAnimation = true });
}

void BasePieSeriesItemTavro::playItemAnimation(double seconds, const TweenParameters& parameters)
{
    BaseSeriesItem::playItemAnimation(seconds, parameters);
    _blnItemAnimationCompleted = false;
    _blnCalloutAnimationCompleted = !_callout;
    _isDrawingAway = true;
    _entranceStep.begin({ this, &BasePieSeriesItemTavro::itemAnimationComplete });
    TweenParameters growth = parameters;
    // These ends replace any the caller gave for the same properties, so the drawing arrives where
    // it was drawn.
    for (const auto& [property, end] : inPlace.ends)
        growth.setEnd(property, end);
    growth.onComplete = _entranceStep.part();
    growth.play(chartGraphics(), seconds);
    _entranceStep.close();
}

void BasePieSeriesItemTavro::itemAnimationComplete()
{
    _isDrawingAway = false;
    _blnItemAnimationCompleted = true;
    _blnCalloutAnimationCompleted = false;
    _entranceStep.begin({ this, &BasePieSeriesItemTavro::calloutAnimationComplete });
    if (_callout) {
        // The listener must be there before the callout starts, since one that shows in no time
        // tells at once.
        _callout->addEventListener(ChartEventConstants::EVENT_CALLOUT_SHOW_ANIMATION_COMPLETE, _entranceStep.part<Event&>());
        _callout->showAnimation(0.5 * numMaxTweenDuration());
    }
    _entranceStep.close();
}

void BasePieSeriesItemTavro::calloutAnimationComplete()
{
    _blnCalloutAnimationCompleted = true;
    animationComplete();
}

void BasePieSeriesItemTavro::animationComplete()
{
    // The drawing, the callout and the manager may end in any order. A call that comes before all
    // are done has no effect, so the last one reports.
    if (_blnItemAnimationCompleted && _blnCalloutAnimationCompleted && (!_animationManager || _animationManager->allAnimationProgressCompleted()))
        BaseSeriesItem::animationComplete();
}

void BasePieSeriesItemTavro::settleEntrance()
{
    if (!boolAnimationPlaying)
        return BaseSeriesItem::settleEntrance();
    callLater(0, _entranceStep.part()); // the callout tells at once, and the slice must not report from inside a layout
    BaseSeriesItem::settleEntrance();
    // The flag is cleared here, so the drawing is put in place only if the plain entrance had
    // moved it away.
    if (std::exchange(_isDrawingAway, false))
        inPlace.arrive(chartGraphics());
    if (_callout)
        _callout->showAnimation(0);
}

// --- Highlights

QPainterPath BasePieSeriesItemTavro::tracedShape() const
{
    // The shape is drawn into graphics that belong to no sprite, so nothing appears on the screen.
    // A type that doesn't override drawGraphic() gets an empty outline.
    Graphics outline(nullptr);
    if (_numValue > 0) {
        outline.beginFill(0);
        drawGraphic(outline);
        outline.endFill();
    }
    return outline.drawing()->outline();
}

Sprite* BasePieSeriesItemTavro::chartHighlightGraphics(const QImage& pattern)
{
    return drawStripes(tracedShape(), pattern, Stripes::AlsoOnOutline);
}

QSize BasePieSeriesItemTavro::getCalloutSize() const
{
    return calloutRoomOf(*this, scaled(30));
}

CalloutPlace BasePieSeriesItemTavro::getHighlightCalloutPosition(int calloutWidth, int calloutHeight) const
{
    const QSize size(calloutWidth, calloutHeight);
    if (textValue && _showValue && _boolValueInset) // it would lie on the value
        return calloutPlaceAt(*this, { textValue->mapTo(this, {}), textValue->rectBounds().size() }, size);
    // This takes the full radius, even for a slice that is stepped down: with a radius of 100 the
    // anchor is 70 from the centre.
    const QPointF anchor = centerPoint() + (getDrawPointNew(bisector(), intRadius) - centerPoint()) * highlightDepth;
    return calloutPlaceAt(*this, anchor, size);
}

QPointF BasePieSeriesItemTavro::highlightTxtPoint() const
{
    // Here the rim is the stepped-down one: at 80 the point is 56 from the centre, and then 20
    // higher.
    const QPointF inside = centerPoint() + (getDrawPoint(bisector()) - centerPoint()) * highlightDepth;
    return toStage(QPoint(toInteger(inside.x()), toInteger(inside.y()) - 20));
}

QPointF BasePieSeriesItemTavro::highlightMovePoints() const
{
    // The middle isn't rounded as in bisector(). As y grows downward, a slice from 60 to 120 moves
    // straight down, by 20 at a scale factor of 1.
    const double radians = qDegreesToRadians((_numStartAngle + _numEndAngle) / 2);
    return QPointF(std::cos(radians), std::sin(radians)) * 20 * appScaleFactor;
}

const PropertyTable& BasePieSeriesItemTavro::properties() const
{
    static const PropertyTable table(BaseSeriesItem::properties(),
        {
            accessor<&BasePieSeriesItemTavro::startAngle, &BasePieSeriesItemTavro::setStartAngle>(u"startAngle"_s),
            accessor<&BasePieSeriesItemTavro::endAngle, &BasePieSeriesItemTavro::setEndAngle>(u"endAngle"_s),
            accessor<&BasePieSeriesItemTavro::angle, &BasePieSeriesItemTavro::setAngle>(u"angle"_s),
        });
    return table;
}

} // namespace rillex::charts
