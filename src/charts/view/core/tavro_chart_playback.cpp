/*
 * Plays the chart's entrance and then its highlight steps, and announces the end of each stage.
 * The entrance and every finished step lead to checkCompletion, which takes the whole as over once
 * introAnimationCompleted, _isEntranceCompleted and _areHighlightsCompleted are all true. Input
 * and editing are locked when the entrance starts and return only then, or with the view that
 * stopAnimation builds anew.
 */
#include "charts/model/chart_event_constants.h"
#include "charts/model/tavro_event.h"
#include "charts/view/core/tavro_chart.h"

namespace rillex::charts {

using namespace ChartEventConstants;

namespace {

void announce(TavroChart& chart, const QString& type)
{
    chart.dispatch<TavroEvent>(type, Value(), Bubbles::Yes, Cancelable::Yes);
}

} // namespace

bool TavroChart::hasSequenceAnimation() const
{
    // Until the view has reported, its steps can't be asked for, so the record gives the answer.
    if (_isReported)
        return _container->chart()->hasSteps();
    return !_voData->highlightItems.isEmpty() || _voData->showBaseLine;
}

void TavroChart::playAnimation()
{
    const Ref<TavroChart> alive = this;
    // A request that comes too early is remembered; one that can be met clears the wish.
    _isPlayWanted = !_isReported;
    if (!_isReported || _isPlaying)
        return;
    // Playing from the end skips the entrance and steps backward from the last highlight.
    if (animateFromLast && hasSequenceAnimation()) {
        _container->resetBackwardHighlightData();
        return gotoAnimatePrevious();
    }
    setAcceptsInput(false);
    setEditable(false);
    if (!_isReported) // that has ended an edit, and the view is being built anew
        return;
    _isPlaying = introAnimationCompleted = true;
    _isHighlightViewDrawn = true; // a layout that is still to settle doesn't switch it on in mid-entrance
    _isAllCompleted = _isEntranceCompleted = isBackwardAnimation = isSequenceAnimationCompleted = false;
    // Without steps the highlights count as done, so the end of the entrance alone completes the
    // animation.
    _areHighlightsCompleted = !hasSequenceAnimation();
    _container->addEventListener(EVENT_CHART_ANIMATION_COMPLETE, { this, &TavroChart::onChartAnimationCompleted });
    _container->playAnimation();
}

void TavroChart::stopAnimation()
{
    // Set ahead of the early return, so it holds even when there is no view to stop.
    _areHighlightsCompleted = true;
    if (!_isReported || _isAllCompleted)
        return;
    const Ref<TavroChart> alive = this;
    // The flags change before the dispatch, so listeners already see a stopped chart. The view is
    // replaced only afterwards.
    _isAllCompleted = _isEntranceCompleted = isSequenceAnimationCompleted = true;
    _isPlayWanted = _isPlaying = false;
    dispatch<TavroEvent>(EVENT_CHART_ANIMATION_STOP);
    releaseView();
    buildContainer();
}

void TavroChart::onChartAnimationCompleted()
{
    const Ref<BaseChartContainer> container = _container;
    container->removeEventListener(EVENT_CHART_ANIMATION_COMPLETE, { this, &TavroChart::onChartAnimationCompleted });
    announce(*this, EVENT_ANIMATION_ONE_AT_TIME_COMPLETE);
    // A listener may have had the view rebuilt; this end then belongs to the old container and
    // must not complete the new one.
    if (container != _container)
        return;
    _isEntranceCompleted = true;
    _areHighlightsCompleted = !hasSequenceAnimation();
    if (_voData->showTitle && !_areHighlightsCompleted)
        introAnimationCompleted = false;
    checkCompletion();
}

void TavroChart::checkCompletion()
{
    const Ref<TavroChart> alive = this;
    const bool isOver = introAnimationCompleted && _isEntranceCompleted && _areHighlightsCompleted;
    if (!isOver && _pendingJump && canStep()) {
        // Copied and cleared before it is played, or the end of that step would start the same
        // jump again.
        const HighlightJump jump = _pendingJump;
        _pendingJump.reset();
        return playHighlightAnimation(1, jump);
    }

    _isPlaying = false;
    isSequenceAnimationCompleted = true;
    // After the entrance with two steps left this is false and only the sequence event goes out;
    // input stays locked.
    if (isOver) {
        _isAllCompleted = true;
        setAcceptsInput(true);
        setEditable(true);
    }
    // playHighlightAnimation sets isBackwardAnimation for both directions, so after a step this
    // event is not sent from here.
    if (!isBackwardAnimation)
        announce(*this, EVENT_BACKWARD_ANIMATION_COMPLETE);
    announce(*this, isOver ? EVENT_CHART_ALL_ANIMATION_COMPLETE : EVENT_CHART_SEQUENCE_ANIMATION_COMPLETE);
}

bool TavroChart::canStep() const
{
    return _isReported && _isEntranceCompleted && hasSequenceAnimation();
}

void TavroChart::gotoAnimateNext()
{
    if (canStep())
        playHighlightAnimation(1);
}

void TavroChart::gotoAnimatePrevious()
{
    if (canStep())
        playHighlightAnimation(-1);
}

void TavroChart::gotoHighlight(const Value& highlightData)
{
    // The target is only noted here. The next checkCompletion that finds the animation unfinished
    // plays it, and a later target replaces an earlier one.
    if (const HighlightStep target = HighlightStep::of(highlightData); target.sequenceIndex)
        _pendingJump = target;
}

void TavroChart::playHighlightAnimation(int direction, const HighlightJump& jump)
{
    // Held for the whole call, because setEditable can end an edit and have the view rebuilt.
    const Ref<BaseChartContainer> container = _container;
    _isPlaying = isBackwardAnimation = true;
    _isAllCompleted = _areHighlightsCompleted = isSequenceAnimationCompleted = isPreviewHighlightAnimationCompleted = false;
    introAnimationCompleted = !_voData->showTitle; // the step takes the title away, until the last one brings it back
    setEditable(false);
    container->highlightSequenceAnimation(direction, jump);
}

void TavroChart::onHighlightSequenceAnimationCompleted(const HighlightStep& step)
{
    _lastStep = step;
    checkCompletion();
}

void TavroChart::onAllHighlightAnimationCompleted(const HighlightStep& step)
{
    // Must be set before the shared handler runs, since checkCompletion reads it there.
    _areHighlightsCompleted = true;
    onHighlightSequenceAnimationCompleted(step);
}

void TavroChart::allBackwardAnimationCompleted()
{
    _isPlaying = isBackwardAnimation = false;
    isSequenceAnimationCompleted = isPreviewHighlightAnimationCompleted = true;
    announce(*this, EVENT_BACKWARD_ANIMATION_COMPLETE);
}

void TavroChart::setHighlightType(const QString& type)
{
    // Setting the same type again keeps the current highlight. With another type it is cleared
    // before the record changes, and the last step is forgotten with it.
    if (highlight && type != _voData->highlightType()) {
        if (_container)
            _container->clearHighlight();
        _lastStep = {};
        highlight = false;
    }
    _voData->setHighlightType(type);
}

} // namespace rillex::charts
