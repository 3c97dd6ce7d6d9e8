/*
 * Stands between a chart and the one highlight mode that its data names. updatedData() makes the
 * mode, the calls of the chart are passed down to it, and its reports go up to the parent chart.
 * Without a mode, a step or a request for the static view is answered at once, so the chart is not
 * left waiting.
 */
#include "charts/highlight/highlight_controller.h"

#include "charts/model/chart_event_constants.h"
#include "charts/model/tavro_event.h"
#include "charts/view/core/base_chart.h"
#include "charts/view/core/declarations.h"

namespace rillex::charts {

void HighlightController::updatedData(const SeriesList& series, VOChartData* data)
{
    // Incomplete data leaves the present mode as it is.
    if (!data || series.isEmpty() || data->highlightPath.isEmpty())
        return;
    dispose(_mode);
    _mode = makeDeclared<BaseHighlight>(data->highlightPath);
    if (!_mode)
        return;
    // The mode gets the area only here, so setViewArea() has to come before updatedData() to have
    // an effect.
    addInitiated(_mode)->setViewArea(_viewArea);
    _mode->updatedData(series, data);
}

void HighlightController::highlightSequenceAnimation(int direction, const HighlightJump& jump)
{
    if (_mode)
        _mode->highlightSequenceAnimation(direction, jump);
    else if (direction > 0)
        allAnimationCompleted({ .sequenceIndex = 0 });
    else if (direction < 0)
        allBackwardAnimationCompleted({ .sequenceIndex = -1 });
}

void HighlightController::activateHighlightView()
{
    // The reference keeps the mode alive while listeners to its completion may replace it.
    if (const Ref<BaseHighlight> mode = _mode)
        mode->activateHighlightView();
    else
        highlightViewCompleted();
}

void HighlightController::setHighlightViewMode(bool isStatic)
{
    if (_mode)
        _mode->setHighlightViewMode(isStatic);
}

void HighlightController::resetValues()
{
    if (_mode)
        _mode->resetValues();
}

void HighlightController::resetBackwardHighlightData()
{
    if (_mode)
        _mode->resetBackwardHighlightData();
}

void HighlightController::resetHighlightMode()
{
    if (_mode)
        _mode->resetHighlightMode();
}

void HighlightController::removeAllItems()
{
    if (_mode)
        _mode->removeAllItems();
}

void HighlightController::sequenceAnimationCompleted(const HighlightStep& step)
{
    // A report is dropped if the parent is not a chart.
    if (auto* view = as<BaseChart>(parent()))
        view->highlightSequenceAnimationCompleted(step);
}

void HighlightController::allAnimationCompleted(const HighlightStep& step)
{
    if (auto* view = as<BaseChart>(parent()))
        view->allHighlightAnimationCompleted(step);
}

void HighlightController::allBackwardAnimationCompleted(const HighlightStep& step)
{
    if (auto* view = as<BaseChart>(parent()))
        view->allBackwardAnimationCompleted(step);
}

void HighlightController::highlightViewCompleted()
{
    dispatch<TavroEvent>(ChartEventConstants::EVENT_CHART_HIGHLIGHT_VIEW_COMPLETE, Value(), Bubbles::Yes, Cancelable::Yes);
}

} // namespace rillex::charts
