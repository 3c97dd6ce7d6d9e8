/*
 * Holds the chart of a slide with what surrounds it: legend, outer placeholder, style clip and,
 * for combined or compared data, a second chart. updateDisplay() derives the second chart's data
 * from the first's, fills both views and the legend, and ends in resize(), which gives each its
 * place within the style's areas. The views report through drawCompleted(), which tells that the
 * whole is complete once both are drawn and the style step is done. Both data objects have their
 * layouts changed on the way, so the preparation has to come before the views read them.
 */
#include "charts/view/core/base_chart_container.h"

#include "charts/model/chart_event_constants.h"
#include "charts/model/tavro_event.h"
#include "charts/view/core/declarations.h"
#include "charts/view/core/tavro_chart.h"

namespace rillex::charts {

using namespace ChartConstants;
using namespace ChartEventConstants;

namespace {

// The same place, on a chart that lies the other way.
QString turned(const QString& position)
{
    static const QHash<QString, QString> positions { { positionLeft, positionBottom }, { positionBottom, positionLeft },
        { positionRight, positionTop }, { positionTop, positionRight }, { positionMiddle, positionCenter }, { positionCenter, positionMiddle } };
    // A position that is not in the table comes back unchanged.
    return positions.value(position, position);
}

void turnPositions(VOChartLayout& layout, bool wasHorizontal)
{
    // The value moves to the other axis and its old place becomes the middle one. From a
    // horizontal chart, "left" turns into vertical bottom and horizontal center; what the vertical
    // position held before is lost.
    const auto turn = [wasHorizontal](QString& horizontal, QString& vertical) {
        if (wasHorizontal)
            vertical = turned(std::exchange(horizontal, positionCenter));
        else
            horizontal = turned(std::exchange(vertical, positionMiddle));
    };
    turn(layout.strLabelHPosition, layout.strLabelVPosition);
    turn(layout.strValueHPosition, layout.strValueVPosition);
    turn(layout.strPlaceHolderHPosition, layout.strPlaceHolderVPosition);
}

} // namespace

BaseChartContainer::BaseChartContainer()
{
    setName(u"baseChartContainer"_s);
    setAcceptsDoubleClick(true);
}

BaseChartContainer::~BaseChartContainer() = default;

TavroChart* BaseChartContainer::owner() const
{
    // Null while the parent is not a TavroChart.
    return as<TavroChart>(parent());
}

void BaseChartContainer::initiator()
{
    CustomSprite::initiator();
    dispatch<TavroEvent>(EVENT_ADDED_INITIALIZED);
}

void BaseChartContainer::createChildren()
{
    // Added first, so it lies behind the layer with the charts.
    _introLayer = addChild(make<Sprite>());
    _introLayer->setName(u"spHighlightTxtContainer"_s);
    _baseLayer = addChild(make<CustomSprite>());
    _baseLayer->setName(u"spBaseElementsContainer"_s);

    _chart = createView(_classPath);
    // Only the first chart's updates are relayed; completed drawing is listened for in
    // createView(), for both charts.
    _chart->addEventListener(EVENT_CHART_UPDATED, { this, &BaseChartContainer::relayUpdate });
    _placeholder = _baseLayer->addChild(make<PlaceHolder>());
    _placeholder->initiator();
    _placeholder->setVisible(false);
    takeSelector();
    for (const QString& type : { PointerEvent::Over, PointerEvent::Down }) // back from the chart of another slide
        addEventListener(type, { this, &BaseChartContainer::takeSelector }, Capture::Yes);
    addEventListener(PointerEvent::Click, { this, &BaseChartContainer::clicked });
}

// A type that nobody knows gets the bare base: it draws nothing, and nobody waits in vain.
Ref<BaseChart> BaseChartContainer::createView(const QString& classPath)
{
    Ref<BaseChart> view = classPath.isEmpty() ? nullptr : ChartDeclarations::create(classPath);
    if (!view)
        view = make<BaseChart>();
    // The view knows whether it is editable, and has its listener, before initiator() runs, so a
    // view that is drawn at once is still heard.
    view->setIsEditable(_isEditable);
    view->addEventListener(EVENT_CHART_DRAW_COMPLETED, { this, &BaseChartContainer::drawCompleted });
    _baseLayer->addChild(view)->initiator();
    return view;
}

void BaseChartContainer::updateDisplay(VOChartData* data)
{
    _voData = data;
    // The data is kept even if there is no style or view yet, but nothing is built from it.
    if (!style() || !_chart)
        return;
    // This goes first because it switches off values, titles and placeholders in the first chart's
    // layout, which updateData() then shows.
    createAdditionalChart();
    updateData();
    createLegend();
    resize();
}

void BaseChartContainer::createAdditionalChart()
{
    // If the data names both, the combination wins over the comparison.
    const bool isCombined = !_voData->combinationChart.isEmpty();
    if (!isCombined && _voData->comparisonChart.isEmpty())
        return;
    _additionalData = _voData->clone();
    // The clone shares the first chart's settings but has the second set of values in the place
    // where a chart looks for its own.
    _additionalData->seriesValues = _voData->seriesAdditionalValues;
    _additionalData->baseChartContainer = this;
    _additionalData->voStyles->voLayout.showPlaceHolder = _voData->voStyles->voLayout.showPlaceHolder = false;
    if (isCombined)
        prepareCombination();
    else
        prepareComparison();
    // Made once; later data goes into the same view.
    if (!_additionalChart)
        _additionalChart = createView(isCombined ? _voData->combinationChartClassPath : _voData->comparisonChartClassPath);
}

// Both lie on one plot, without values. The second has the labels and the titles.
void BaseChartContainer::prepareCombination()
{
    VOChartLayout& first = _voData->voStyles->voLayout;
    _voData->hasCombinationChart = true;
    first.setShowValue(false);
    first.overWriteShowAxisTitle = u"false"_s;

    _additionalData->isCombinationChart = true;
    _additionalData->hasCombinationChart = false;
    _additionalData->voStyles->voLayout.setShowValue(false);
}

// They stand side by side; "type2" back to back, with the labels between them.
void BaseChartContainer::prepareComparison()
{
    VOChartLayout& first = _voData->voStyles->voLayout;
    VOChartLayout& second = _additionalData->voStyles->voLayout;
    _voData->hasComparisonChart = true;
    _additionalData->isComparisonChart = true;
    if (isBackToBack()) {
        // The names between the two belong to the first chart, so the second leaves them out.
        second.showLabel = false;
        // Whether titles are wanted is asked of the first chart before the next line switches its
        // own off.
        second.setShowAxisTitle(!_voData->voThemes.xAxisTitle.isEmpty() || !_voData->voThemes.yAxisTitle.isEmpty() || first.showAxisTitle());
        first.overWriteShowAxisTitle = u"false"_s;
        return;
    }
    second.setShowAxisTitle(false);
    if (_voData->chartAlignment != _voData->comparisonChartAlignment) {
        // The clone still has the first chart's alignment, so its positions are turned starting
        // from that one.
        turnPositions(second, _voData->chartAlignment == alignHorizontal);
        _additionalData->chartAlignment = _voData->comparisonChartAlignment;
    }
}

bool BaseChartContainer::isBackToBack() const
{
    return _additionalData && _additionalData->isComparisonChart && _additionalData->comparisonType == u"type2";
}

void BaseChartContainer::updateData()
{
    _voData->baseChartContainer = this;
    _chart->updateDisplay(_voData);
    // The list is filled by updateDisplay() just above, so this has to be asked after it. A chart
    // without series leaves the placeholder as it was.
    if (style()->hasPlaceholder && !_chart->arrItems.isEmpty()) {
        _placeholder->setVisible(true);
        _placeholder->setHasFrame(false);
        _placeholder->setAllowList({ u"Image"_s });
        _placeholder->setVoData(_voData);
        // A picture that the user has chosen for it stands under "outerPlaceholder".
        const Xml& data = _voData->dataProvider();
        const QString name = PlaceholderIndex::attributeOf(
            data.attribute(u"outerPlaceholderType"_s) == STR_IMAGE ? PlaceholderIndex::Outer : PlaceholderIndex::Chart);
        const QString path = data.attribute(name);
        // A path that ends in ".xml" is not taken as a picture: an empty one is passed instead.
        showOuterPicture(path.endsWith(u".xml") ? QString() : path, data.attribute(name + u"ImageClip"_s), data.integer(name + u"ImageScaleIndex"_s));
        _voData->chartCommonIconAsset = _placeholder;
    }
    if (_additionalChart)
        _additionalChart->updateDisplay(_additionalData);
    _introType = _voData->titleType;
}

void BaseChartContainer::createLegend()
{
    if (!style()->voLayout.showLegends() || _chart->arrItems.isEmpty())
        return dispose(_legend);
    if (!_legend) {
        _legend = makeDeclared<ChartLegend>(ChartDeclarations::legendPath);
        if (!_legend)
            return;
        // At index 0 it lies behind the charts.
        _baseLayer->addChildAt(_legend, 0)->initiator();
        _legend->addEventListener(ChartLegend::CHANGED, { this, &BaseChartContainer::alignElementCenter });
    }
    _legend->updateDisplay(_voData);
}

void BaseChartContainer::resize()
{
    // Views report drawing while they are being placed below; drawCompleted() stays silent as long
    // as this is false.
    _isStyleComplete = false;
    CustomSprite::resize();
    if (!isValidSize() || !_chart || !style())
        return;
    if (_legend)
        _voData->voStyles->setLegendHeight(_legend->comfortableHeight(rectBounds().size()));
    fitChartStyle();
    placeLegend();
    placeViews(Force::Yes); // a round one may keep its size and get other room around it
    if (_placeholder->isVisible() && style()->placeholderArea) {
        _placeholder->place(*style()->placeholderArea);
        // The clip is in the placeholder's own coordinates, so it starts at 0, 0 wherever the slot
        // lies.
        _placeholder->setClipRect(QRectF(QPointF(), style()->placeholderArea->size())); // a picture is larger than its slot
    }
    alignElementCenter();
    beginStyleStep();
}

void BaseChartContainer::placeLegend()
{
    // Within the style, the corner of the content area is the origin. With content at 40, 60, a
    // legend area at 40, 10 is placed at 0, -50.
    if (_legend)
        _legend->place(style()->legendsArea.translated(_areViewsInStyle ? -style()->backgroundContentArea.topLeft() : QPointF()));
}

void BaseChartContainer::placeViews(Force force)
{
    const QRectF content = style()->backgroundContentArea;
    const QRectF area = _areViewsInStyle ? QRectF(QPointF(), content.size()) : content;
    if (!_additionalChart)
        return _chart->place(area.translated(offsetToCenter(), 0), force); // at once: it shows values in the room beside it
    if (_additionalData->isCombinationChart)
        return placeCombined(area);
    if (isBackToBack())
        return placeBackToBack(area);
    // Each gets half: of 600 pixels, 300 for the first and the 300 to its right for the second.
    const QRectF left(area.x(), area.y(), area.width() / 2, area.height());
    _chart->place(left);
    _additionalChart->place(left.translated(left.width(), 0));
}

void BaseChartContainer::placeCombined(const QRectF& area)
{
    const auto placeBoth = [this](const QRectF& shared) {
        _chart->place(shared);
        _additionalChart->place(shared);
    };
    // A first placing is needed to learn how much room the second chart's series take above the
    // plot. If the largest is 18, an area from 50 with height 300 becomes one from 68 with height
    // 282, for both charts, so that they still share one plot.
    placeBoth(area);
    int room = 0;
    for (const BaseSeries* row : _additionalChart->arrItems)
        room = std::max(room, row->roomAbovePlot());
    if (room > 0)
        placeBoth(area.adjusted(0, room, 0, 0));
}

// The first is at the right and has the names, which take their room from both: the bars have one scale.
void BaseChartContainer::placeBackToBack(const QRectF& area)
{
    constexpr int tries = 4; // names and values may need another size in another room
    double division = area.width() / 2;
    for (int i = 0; i < tries; ++i) {
        _additionalChart->place({ area.x(), area.y(), division, area.height() });
        _chart->place({ area.x() + division, area.y(), area.width() - division, area.height() });
        // Half the difference moves over. At 600 wide, both start with 300; if the names leave the
        // first a grid of 200 and the second has 280, the surplus is -80 and the division goes to
        // 260. With unchanged margins both grids are then 240 long and the loop ends. After the
        // last try the views stay as they were placed.
        const double surplus = _chart->lengthOfGrid() - _additionalChart->lengthOfGrid();
        if (std::abs(surplus) < 1)
            return;
        division += surplus / 2;
    }
}

// A legend at the side leaves a part of its area empty, away from the chart.
bool BaseChartContainer::hasLegendAtSide() const
{
    // Any position but top and bottom counts as a side.
    return _legend && !_additionalChart && style() && !style()->isUniqueStyle && style()->voLayout.legendPosition != positionTop
        && style()->voLayout.legendPosition != positionBottom;
}

int BaseChartContainer::offsetToCenter() const
{
    if (!hasLegendAtSide())
        return 0;
    // What the legend does not use of its area. With 200 pixels and a legend of 120, 80 are spare:
    // at the left everything moves 40 to the left, at the right 40 to the right.
    const int spare = toInteger(style()->legendsArea.width()) - _legend->fitWidth();
    return (style()->voLayout.legendPosition == positionLeft ? -spare : spare) / 2;
}

void BaseChartContainer::alignElementCenter()
{
    if (!hasLegendAtSide())
        return;
    // Chart and legend move by the same amount, so the distance between them stays. This also runs
    // when the legend reports a change, without a new layout.
    _chart->setX(std::trunc(style()->backgroundContentArea.x()) + offsetToCenter());
    _legend->setX(std::trunc(style()->legendsArea.x()) + offsetToCenter());
}

void BaseChartContainer::drawCompleted()
{
    // The views may finish in either order; the report that finds all conditions met tells it.
    // Without a second chart, the first is enough.
    if (_isStyleComplete && _chart && _chart->drawn() && (!_additionalChart || _additionalChart->drawn()))
        dispatch<TavroEvent>(EVENT_ADDED_COMPLETED);
}

void BaseChartContainer::removeAllItems()
{
    // Timer, tweens and listeners end before the views go, so that none of them calls into a
    // container that is half taken down.
    _styleDelay.stop();
    _isStyleComplete = false;
    stopTweens(_baseLayer);
    stopTweens(_introText);
    removeEventListenersOf(this);
    dispose(_legend);
    dispose(_chart);
    dispose(_additionalChart);
    if (_chartStyle)
        _chartStyle->stop();
    CustomSprite::removeAllItems();
    _chartStyle = nullptr;
    _introText = nullptr;
    _voData = nullptr;
}

} // namespace rillex::charts
