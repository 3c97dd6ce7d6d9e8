/*
 * Runs the life of a callout around the build(), enter() and leave() of its subclasses: it takes
 * the data, starts each movement and reports its end. updateProperties() must come first, because
 * without data both animations skip the movement and report at once.
 */
#include "charts/highlight/tavro_chart_callout.h"

#include "charts/model/chart_event_constants.h"
#include "charts/model/chart_model.h"
#include "charts/model/tavro_event.h"

namespace rillex::charts {

using namespace ChartEventConstants;

void TavroChartCallout::updateProperties(VOChartData* data, BaseSeriesItem* item)
{
    if (!data)
        return;
    _voData = data;
    build(item);
    dispatch<TavroEvent>(EVENT_CALLOUT_DRAW_COMPLETE);
}

void TavroChartCallout::showAnimation()
{
    // Holds a reference, since a listener may drop the callout while the call still runs.
    const Ref<TavroChartCallout> alive = this;
    _isPlaying = true;
    if (_voData)
        enter();
    else
        showAnimationCompleted();
}

void TavroChartCallout::hideAnimation()
{
    const Ref<TavroChartCallout> alive = this;
    // Drops a pending entrance report, which would otherwise arrive during the exit and clear
    // _isPlaying.
    _reportDelay.stop();
    _isPlaying = true;
    if (_voData)
        leave();
    else
        hideAnimationCompleted();
}

// A host that plays by itself leaves time to read it.
void TavroChartCallout::showAnimationCompleted()
{
    const Callback<> report(this, [this] {
        _isPlaying = false;
        dispatch<TavroEvent>(EVENT_CALLOUT_SHOW_ANIMATION_COMPLETE);
    });
    // The pause scales with the animation: a delay of 2 and a factor of 1.5 wait 3000
    // milliseconds.
    const double seconds = _voData ? ChartModel::instance().numChartDelayDuration * _voData->animationDurationPercentage() : 0;
    if (seconds > 0)
        _reportDelay.start(1000 * seconds, report);
    else
        report();
}

void TavroChartCallout::hideAnimationCompleted()
{
    _isPlaying = false;
    dispatch<TavroEvent>(EVENT_CALLOUT_HIDE_ANIMATION_COMPLETE);
}

void TavroChartCallout::removeAllItems()
{
    _reportDelay.stop();
    _isPlaying = false;
    _voData = nullptr;
    stopTweensOfChildren(this);
    CustomSprite::removeAllItems();
}

} // namespace rillex::charts
