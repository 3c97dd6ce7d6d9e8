/*
 * Leads the chart through its steps: forward through those of the analytic line and then the
 * highlights, backward in the reverse order. The highlights object is made on first need and gets
 * the chart's items and data. When a part reports that it is done, the completion methods decide
 * whether the container hears of one finished step or of the end of the whole sequence.
 */
#include "charts/view/core/base_chart_container.h"
#include "charts/view/core/declarations.h"

namespace rillex::charts {

bool BaseChart::hasSteps() const
{
    return hasLineSteps() || (!arrItems.isEmpty() && !_voData->highlightItems.isEmpty());
}

bool BaseChart::hasLineSteps() const
{
    return _analyticLine && _analyticLine->sequenceLength() > 0;
}

ChartHighlights* BaseChart::ensureHighlights()
{
    // Without data nothing is made, so callers must be ready for null.
    if (_highlights || !_voData)
        return _highlights;
    _highlights = makeDeclared<ChartHighlights>(HighlightDeclarations::controllerPath);
    if (!_highlights)
        return nullptr;
    // Until a grid area is known, the highlights start with an empty view area.
    addInitiated(_highlights)->setViewArea({ QPointF(), _gridArea.value_or(QRectF()).size() });
    _highlights->updatedData(arrItems, _voData);
    return _highlights;
}

void BaseChart::highlightSequenceAnimation(int direction, const HighlightJump& jump)
{
    // A direction of 0 does nothing.
    if (direction > 0)
        stepForward(jump);
    else if (direction < 0)
        stepBackward(jump);
}

void BaseChart::stepForward(const HighlightJump& jump)
{
    // The index runs from -1, before the first step, to length - 1. With 3 steps the line moves on
    // from -1, 0 and 1, and from 2 the highlights take over. If there can be none, completion is
    // reported at once.
    if (hasLineSteps() && _analyticLine->currentSequenceIndex() < _analyticLine->sequenceLength() - 1)
        _analyticLine->sequenceAnimation(1, jump);
    else if (ensureHighlights())
        stepHighlights(1, jump);
    else
        allHighlightAnimationCompleted({ .sequenceIndex = 0 });
}

void BaseChart::stepBackward(const HighlightJump& jump)
{
    // Highlights came last, so they are taken back first, until their index is -1 again.
    if (_highlights && _highlights->currentSequenceIndex() > -1)
        return stepHighlights(-1, jump);
    if (!hasLineSteps())
        return allBackwardAnimationCompleted();
    // At -1 the line has no current step to go back from, so its reverse values are reset before
    // the backward step.
    if (_analyticLine->currentSequenceIndex() == -1)
        _analyticLine->resetReverseAnimationValue();
    _analyticLine->sequenceAnimation(-1, jump);
}

void BaseChart::stepHighlights(int direction, const HighlightJump& jump)
{
    // A reference of its own keeps the object through both calls, even if _highlights changes
    // meanwhile.
    const Ref<ChartHighlights> highlights = _highlights;
    highlights->setHighlightViewMode(_voData->highlightViewMode);
    highlights->highlightSequenceAnimation(direction, jump);
}

void BaseChart::resetBackwardHighlightData()
{
    if (!_voData || _voData->highlightItems.isEmpty() || !ensureHighlights())
        return;
    _highlights->setHighlightViewMode(_voData->highlightViewMode);
    _highlights->resetBackwardHighlightData();
    if (hasLineSteps())
        _analyticLine->resetReverseAnimationValue();
}

void BaseChart::highlightViewMode()
{
    // Existing highlights need the present items and data; new ones get them in ensureHighlights.
    if (_highlights)
        _highlights->updatedData(arrItems, _voData);
    if (const Ref<ChartHighlights> highlights = ensureHighlights()) {
        highlights->setHighlightViewMode(_voData->highlightViewMode);
        highlights->activateHighlightView();
    }
}

void BaseChart::removeHighlight()
{
    if (_highlights)
        _highlights->removeAllItems();
}

void BaseChart::clearHighlight()
{
    if (!_highlights)
        return;
    _highlights->resetValues();
    // In view mode the items are kept, and layOut activates them again once the series stand.
    if (!_voData->highlightViewMode)
        _highlights->removeAllItems();
}

void BaseChart::highlightSequenceAnimationCompleted(const HighlightStep& step)
{
    if (BaseChartContainer* owner = chartContainer())
        owner->highlightSequenceAnimationCompleted(step);
}

// The end of the line's steps is not the end while highlights follow, nor is the start of the highlights while the line shows.
void BaseChart::allHighlightAnimationCompleted(const HighlightStep& step)
{
    if (!step.sequenceIndex && _voData && !_voData->highlightItems.isEmpty())
        highlightSequenceAnimationCompleted(step);
    else if (BaseChartContainer* owner = chartContainer())
        owner->allHighlightAnimationCompleted(step);
}

void BaseChart::allBackwardAnimationCompleted(const HighlightStep& step)
{
    // While the line is still at one of its steps, this counts as an ordinary step. At -1, or
    // without a line, the container learns that the start is reached.
    if (hasLineSteps() && _analyticLine->currentSequenceIndex() != -1)
        highlightSequenceAnimationCompleted(step);
    else if (BaseChartContainer* owner = chartContainer())
        owner->allPreviewHighlightAnimationCompleted();
}

} // namespace rillex::charts
