/*
 * Holds the chart's settings and carries its container from creation to the report that it is
 * drawn. buildContainer() adds the container, which gets its data and size once it is initialized.
 * Completion then comes in two parts, the container and, where the chart opens in it, the
 * highlight view; report() runs when both flags are set. A resize clears these flags as needed, so
 * that the report comes again. releaseView() takes the container down and leaves the loaded data
 * in place.
 */
#include "charts/view/core/tavro_chart.h"

#include "charts/model/chart_event_constants.h"
#include "charts/model/chart_model.h"
#include "charts/model/tavro_event.h"
#include "charts/view/core/declarations.h"
#include "charts/view/editing/chart_selector.h"

namespace rillex::charts {

using namespace ChartEventConstants;

TavroChart::TavroChart()
{
    declareCharts();
    addEventListener(EVENT_CHART_HIGHLIGHT_VIEW_COMPLETE, { this, &TavroChart::highlightViewDrawn });
}

TavroChart::~TavroChart() = default;

void TavroChart::setEdit(bool edit)
{
    _edit = edit;
    setAcceptsInput(edit);
    setEditable(edit);
}

void TavroChart::setEditable(bool editable)
{
    // Both are needed: the chart's own edit setting and an editor instance in the model.
    if (_container)
        _container->setIsEditable(editable && ChartModel::instance().editorInstance);
}

void TavroChart::setAcceptsInput(bool accepts)
{
    setAcceptsPointer(accepts);
    setChildrenAcceptPointer(accepts);
}

void TavroChart::setBoolAnimation(bool animates)
{
    _boolAnimation = animates;
    applyTiming();
}

void TavroChart::setAnimationSpeed(double speed)
{
    // Zero, negative, infinite and NaN speeds become 1, which keeps the division in applyTiming()
    // defined.
    _animationSpeed = std::isfinite(speed) && speed > 0 ? speed : 1;
    applyTiming();
}

void TavroChart::applyTiming()
{
    // Duration is the inverse of speed: 2 gives 0.5, half the time. The second chart's data, where
    // there is one, gets the same timing, and a setter is called just where the value differs.
    for (VOChartData* data : { _voData.get(), _container ? _container->voAdditonalChartData() : nullptr }) {
        if (data && data->boolAnimation() != _boolAnimation)
            data->setBoolAnimation(_boolAnimation);
        if (data && data->animationDurationPercentage() != 1 / _animationSpeed)
            data->setAnimationDurationPercentage(1 / _animationSpeed);
    }
}

void TavroChart::buildContainer()
{
    _isReported = _isContainerDrawn = false;
    VOChartLayout& layout = _voData->voStyles->voLayout;
    _layout.calloutW = layout.calloutW; // they go by the size, and the style works them out only when that changes
    _layout.calloutH = layout.calloutH;
    // Puts back the layout kept from the style, with the callout sizes just taken over, so that
    // nothing an earlier container fitted stays in it.
    layout = _layout;
    _container = make<BaseChartContainer>();
    // The listeners are in place before addInitiated(), as the container may answer while it is
    // being added.
    _container->addEventListener(EVENT_CHART_UPDATED, { this, &TavroChart::relayUpdate });
    _container->addEventListener(EVENT_ADDED_INITIALIZED, { this, &TavroChart::containerInitialized });
    _container->addEventListener(EVENT_ADDED_COMPLETED, { this, &TavroChart::containerDrawn });
    _container->setVoProperties(_voData->voProperties);
    setEditable(_edit);
    addInitiated(Ref(_container));
}

void TavroChart::containerInitialized()
{
    _container->updateDisplay(_voData);
    resize();
}

void TavroChart::resize()
{
    // Listeners called from here may drop the chart or its container; these references keep both
    // alive until the method ends.
    const Ref<TavroChart> alive = this;
    CustomSprite::resize();
    drawBackground();
    const Ref<BaseChartContainer> container = _container;
    if (!isValidSize() || !container)
        return;
    // A container of another size has to draw again before it counts as drawn. At an unchanged
    // size the flag stays.
    if (container->rectBounds().size() != rectBounds().size())
        _isContainerDrawn = false;
    _isHighlightViewDrawn = !_opensInHighlightView;
    _voData->voStyles->updatedChartSize(toInteger(unscaledWidth), toInteger(unscaledHeight));
    container->setSize(unscaledWidth, unscaledHeight);
    // Tested again after setSize(), because a highlight view that was completed inside that call
    // has set its flag and needs no second request.
    if (_opensInHighlightView && _isContainerDrawn && !_isHighlightViewDrawn)
        container->highlightViewMode();
}

void TavroChart::drawBackground()
{
    drawHitArea();
    if (!showBackground || !isValidSize())
        return;
    graphics().setLine(4, 0x99ffcc);
    graphics().beginFill(0x99ffcc, 0.5);
    graphics().drawRect(0, 0, unscaledWidth, unscaledHeight);
    graphics().endFill();
}

// Highlights lie on the items' shapes, so those come first.
void TavroChart::containerDrawn()
{
    _isContainerDrawn = true;
    if (_isHighlightViewDrawn)
        report();
    else
        _container->highlightViewMode();
}

void TavroChart::highlightViewDrawn()
{
    // The exchange lets just the first completion after a resize report; later ones find the flag
    // set.
    if (_isContainerDrawn && !std::exchange(_isHighlightViewDrawn, true))
        report();
}

void TavroChart::report()
{
    _isReported = true;
    // With nothing playing, the chart is at rest: entrance and highlights count as completed and
    // it takes input, whatever setEdit() chose.
    if (!_container->isPlaying()) {
        _isPlaying = false;
        _isEntranceCompleted = _areHighlightsCompleted = true;
        setAcceptsInput(true);
    }
    const Ref<TavroChart> alive = this;
    const bool isPlayWanted = std::exchange(_isPlayWanted, false);
    if (ChartSelector& selector = ChartSelector::instance(); selector.selectedItem()) // somebody types since before the chart was drawn
        selector.updateSelectorSize();
    else if (!isPlayWanted)
        _container->clearSelection();
    // The selection calls above can lead to a release of the view, which clears the flag; the
    // event is then left out.
    if (_isReported)
        dispatch<TavroEvent>(EVENT_CHART_ADD_COMPLETE);
}

// The host stores the change and hands it back, which brings a new container.
void TavroChart::relayUpdate(DataEvent& event)
{
    // One container relays one update; further ones from it are not passed on.
    _container->removeEventListener(EVENT_CHART_UPDATED, { this, &TavroChart::relayUpdate });
    announceData(event.data[u"xmlData"_s].toXml());
}

void TavroChart::announceData(const Xml& changed)
{
    dispatch<TavroEvent>(EVENT_CHART_UPDATED_BASE, record({ { u"xml"_s, changed } }), Bubbles::Yes, Cancelable::Yes);
}

void TavroChart::releaseView()
{
    // Listeners go first, so that nothing the container sends during its disposal comes back here.
    if (_container)
        _container->removeEventListenersOf(this);
    dispose(_container);
    _isReported = _isPlaying = false;
    _editedCopy = {};
    // An event without a text closes the host's editor. The exchange sends it once, and not at all
    // when none is open.
    if (std::exchange(_isEditorOpen, false))
        dispatch<TavroEvent>(EVENT_CHART_NIVRAEDITOR_CALL);
}

void TavroChart::removeAllItems()
{
    cancelLoad();
    releaseView();
    CustomSprite::removeAllItems();
}

} // namespace rillex::charts
