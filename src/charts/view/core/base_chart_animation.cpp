/*
 * Plays a chart's entrance as a chain of phases: Hiding, StyleIntro, Showing, and StyleTail if the
 * style's clip has paused on its way. playAnimation() starts it; after that the series drive it by
 * reporting to hideItemComplete() and animateItemComplete(), and the clip by reaching frames. Each
 * of these callbacks checks _phase first, so a late or repeated report does nothing. The _entrance
 * join collects the end, and announceEnd() tells it.
 */
#include "charts/model/chart_event_constants.h"
#include "charts/model/tavro_event.h"
#include "charts/view/core/base_chart_container.h"

namespace rillex::charts {

void BaseChart::setChartStyle(Clip* clip)
{
    _chartStyle = clip;
    // Needs the data: without it the colour object stays null, and only the clip itself is played.
    _colorObject = clip && _voData && _voData->voStyles->colorObject ? clip->childNamed(ChartConstants::STR_COLOR_OBJ) : nullptr;
}

// It shares the style's clip, which the first chart plays.
bool BaseChart::isSecondChart() const
{
    return _voData->isComparisonChart || _voData->isCombinationChart;
}

void BaseChart::playAnimation()
{
    // Series may report back from within these calls, and a listener may then let go of the chart.
    const Ref<BaseChart> alive = this;
    _phase = Phase::Hiding;
    _entrance.begin({ this, &BaseChart::entranceEnded });
    _isStylePaused = false;
    _nextLineSeries = _lineIndex = 0;
    if (_analyticLine)
        _analyticLine->resetAnimationValue();
    if (arrItems.isEmpty())
        return animationComplete();
    if (_chartStyle && _voData->voStyles->animation && !isSecondChart())
        stopStyleAt(_voData->voStyles->backGroundStartFrame);

    const int count = int(arrItems.size());
    if (hideOrder.sequence)
        return hideSeriesAt(hideOrder.first(count));
    // If the series hide at once, the last report has already moved the phase on to StyleIntro or
    // further, and the loop has to stop.
    for (int index = hideOrder.first(count); _phase == Phase::Hiding && index >= 0 && index < count; index = hideOrder.after(index))
        hideSeriesAt(index);
}

void BaseChart::hideSeriesAt(int index)
{
    if (const Ref<BaseSeries> series = arrItems.value(index))
        series->hideItems(hideOrder);
    else
        beginShow();
}

void BaseChart::hideItemComplete(int series)
{
    if (_phase != Phase::Hiding)
        return;
    // In sequence each report starts the next series. Otherwise only the last one in the order
    // counts, or -1 from a single series.
    if (series != -1 && hideOrder.sequence)
        hideSeriesAt(hideOrder.after(series));
    else if (series == -1 || series == hideOrder.last(int(arrItems.size())))
        beginShow();
}

void BaseChart::beginShow()
{
    if (_highlights) {
        _highlights->resetHighlightMode();
        _highlights->resetValues();
        _highlights->removeAllItems();
    }
    _phase = Phase::StyleIntro;
    if (_chartStyle && _voData->voStyles->animation)
        playStyleAnimation();
    else
        startAnimation();
}

// A clip has only one speed: at any other it is simply there.
void BaseChart::playStyleAnimation()
{
    const VOChartStyle& style = *_voData->voStyles;
    if (!_voData->boolAnimation() || _voData->animationDurationPercentage() != 1) {
        stopStyleAt(style.backGroundEndFrame);
        return startAnimation();
    }
    // The chart stays transparent until startAnimation(). A second chart waits here in StyleIntro
    // until that is called from outside.
    setAlpha(0);
    if (isSecondChart())
        return;
    for (DisplayObject* child : _chartStyle->children()) {
        if (auto* clip = as<Clip>(child); clip && _colorObject != clip)
            clip->goToAndPlay(1);
    }
    playStyleTo(style.chartShowFrame, { this, &BaseChart::styleReachedShowFrame });
}

void BaseChart::styleReachedShowFrame()
{
    if (_phase != Phase::StyleIntro)
        return;
    // With show frame 20, stop 35 and end 60, the series start at 20 while the clip goes on to 35
    // and waits for them. With a stop at 10, before the show frame, it runs straight to 60.
    const VOChartStyle& style = *_voData->voStyles;
    if (style.backgroundPlaceholder && style.intermediateStop >= style.chartShowFrame)
        playStyleTo(style.intermediateStop, { this, &BaseChart::styleReachedStop });
    else
        playStyleTo(style.backGroundEndFrame);
    startAnimation();
    if (BaseChartContainer* owner = chartContainer())
        owner->initAdditionalAnimation();
}

void BaseChart::styleReachedStop()
{
    // It waits only while series are still playing. If they have finished already, the end has
    // been told and the clip just runs out.
    _isStylePaused = _phase == Phase::Showing;
    if (!_isStylePaused && _voData)
        playStyleTo(_voData->voStyles->backGroundEndFrame);
}

void BaseChart::playStyleTo(int frame, const Callback<>& arrived)
{
    if (auto* clip = as<Clip>(_colorObject.get()))
        clip->playTo(frame);
    if (_chartStyle)
        _chartStyle->playTo(frame, { .onArrival = arrived });
    else
        arrived();
}

void BaseChart::stopStyleAt(int frame)
{
    if (auto* clip = as<Clip>(_colorObject.get()))
        clip->goToAndStop(frame);
    // Callers have checked that there is a clip.
    _chartStyle->goToAndStop(frame);
}

void BaseChart::startAnimation()
{
    if (_phase != Phase::StyleIntro)
        return;
    const Ref<BaseChart> alive = this;
    _phase = Phase::Showing;
    setAlpha(1);
    if (showOrder.sequence)
        return playSeriesAt(showOrder.first(int(arrItems.size())));
    if (blnMultiLineAnimation)
        return playSeriesAt(_nextLineSeries++);
    for (int index = 0; index < arrItems.size(); ++index)
        playSeriesAt(index);
}

void BaseChart::playSeriesAt(int index)
{
    const Ref<BaseSeries> series = arrItems.value(index);
    if (!series)
        return animationComplete();
    if (const Ref<BaseSeries> next = arrItems.value(showOrder.after(index)))
        next->playMovieClipAnimations(0);
    if (_boolDoubleItemAnimation)
        series->uiLastSeries = arrItems.value(index - 1);
    series->playAnimation(showOrder, _lineIndex);
}

void BaseChart::animateItemComplete(int series, int)
{
    if (_phase != Phase::Showing)
        return;
    if (blnMultiLineAnimation && !showOrder.sequence) {
        // With 2 series of 3 values the order is 0, 1 for the first value, again for the second
        // and the third. Then _lineIndex reaches 3, _nextLineSeries stays 2, and playSeriesAt(2)
        // finds nothing and ends the showing.
        if (_nextLineSeries >= arrItems.size() && ++_lineIndex < _voData->intSeriesItemsLength)
            _nextLineSeries = 0;
        playSeriesAt(_nextLineSeries++);
    } else if (series != -1 && showOrder.sequence) {
        playSeriesAt(showOrder.after(series));
    } else if (series == -1 || std::ranges::none_of(arrItems, &BaseSeries::animationPlaying)) {
        animationComplete();
    }
}

void BaseChart::animationComplete()
{
    // Closing says that no more series are awaited. The join still waits for what took an
    // entrancePart(), and then calls entranceEnded().
    if (_phase != Phase::Idle && _phase != Phase::StyleTail)
        _entrance.close();
}

void BaseChart::entranceEnded()
{
    stopTweens(this);
    if (!std::exchange(_isStylePaused, false))
        return announceEnd(Bubbles::No);
    _phase = Phase::StyleTail;
    playStyleTo(_voData->voStyles->backGroundEndFrame, { this, [this] {
                                                            // A new entrance or removeAllItems() during the tail
                                                            // changes the phase, and this end is then not told.
                                                            if (_phase == Phase::StyleTail)
                                                                announceEnd(Bubbles::Yes);
                                                        } });
}

void BaseChart::announceEnd(Bubbles bubbles)
{
    // Set before the event, because a listener may start the next entrance, whose phase must not
    // be overwritten.
    _phase = Phase::Idle;
    dispatch<TavroEvent>(
        ChartEventConstants::EVENT_CHART_ANIMATION_COMPLETE, Value(), bubbles, bubbles == Bubbles::Yes ? Cancelable::Yes : Cancelable::No);
}

} // namespace rillex::charts
