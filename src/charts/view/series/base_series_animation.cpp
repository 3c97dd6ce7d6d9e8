/*
 * Runs the exit and the entrance of a series by handing each step to its items and acting on their
 * reports. An exit goes from hideItems() through hideItemAt() to hideItemComplete(), an entrance
 * from playAnimation() through playItemAt() to animateItemComplete(); in sequence, each report
 * starts the next item. _order, stored at the start, steers both, and boolAnimationPlaying lets an
 * entrance report to the chart only once.
 */
#include "charts/view/core/base_chart.h"
#include "charts/view/series/base_single_series.h"

// Without animation a whole entrance runs inside these calls, and whoever hears of its end may release the series.
namespace rillex::charts {

void BaseSeries::hideItems(PlayOrder order)
{
    const Ref<BaseSeries> alive = this;
    _order = order;
    boolAnimationPlaying = true;
    if (order.sequence || !hasValidItems())
        return hideItemAt(order.first(seriesItemsCount()));
    // With four items and reverse set, turns 0 to 3 hide positions 3, 2, 1 and 0.
    for (int turn = 0; turn < seriesItemsCount(); ++turn)
        hideItemAt(order.reverse ? seriesItemsCount() - 1 - turn : turn); // the one whose report ends the step comes last
}

void BaseSeries::hideItemAt(int position)
{
    if (const Ref<BaseSeriesItem> item = arrItems.value(position))
        item->hideItem();
    else
        reportHidden();
}

void BaseSeries::hideItemComplete(int position)
{
    // Queued tweens run first, one for each pass: takeFirst() shortens the list, and goOn comes
    // back with the same position until it is empty. A lost tween goes on as well, or the exit
    // would stop halfway.
    if (!animationData.isEmpty()) {
        const HideTween next = animationData.takeFirst();
        const Callback<> goOn(this, [this, position] { hideItemComplete(position); });
        return next.target ? tween(next.target.get(), next.seconds, next.ends, { .ease = next.ease, .onComplete = goOn, .onLost = goOn }) : goOn();
    }
    if (_order.sequence && position != -1)
        hideItemAt(_order.after(position));
    else if (position == -1 || position == _order.last(seriesItemsCount()))
        reportHidden();
}

void BaseSeries::reportHidden()
{
    if (BaseChart* view = chart())
        view->hideItemComplete(reportedIndex());
}

void BaseSeries::playAnimation(PlayOrder order, int itemIndex)
{
    const Ref<BaseSeries> alive = this;
    _order = order;
    boolAnimationPlaying = true;
    if (!hasValidItems())
        return reportShown(itemIndex);
    if (order.sequence)
        return playItemAt(order.first(seriesItemsCount()));
    if (blnMultiLineAnimation)
        return playItemAt(itemIndex);
    for (int position = 0; position < seriesItemsCount(); ++position)
        playItemAt(position);
}

void BaseSeries::playItemAt(int position)
{
    const Ref<BaseSeriesItem> item = arrItems.value(position);
    if (!item)
        return reportShown(position);
    if (const Ref<BaseSeriesItem> next = arrItems.value(_order.after(position)))
        next->playMovieClipAnimations();
    if (const Ref<BaseSeriesItem> twin = uiLastSeries ? uiLastSeries->arrItems.value(position) : nullptr) {
        twin->animationCount = 1;
        twin->playAnimation();
    }
    item->animationCount = 0;
    item->boolAnimationPlaying = true;
    item->playAnimation();
}

void BaseSeries::animateItemComplete(int position)
{
    if (_order.sequence && position != -1)
        return playItemAt(_order.after(position));
    // An item clears its own flag before it reports, so the last one finds no other still playing.
    const bool isLast = std::ranges::none_of(arrItems, &BaseSeriesItem::animationPlaying);
    if (position == -1 || blnMultiLineAnimation || isLast)
        reportShown(position);
}

void BaseSeries::reportShown(int position)
{
    // Clears the flag before the chart is told, so further reports of the same entrance stop here.
    if (!std::exchange(boolAnimationPlaying, false))
        return;
    if (BaseChart* view = chart())
        view->animateItemComplete(reportedIndex(), position);
}

void BaseSeries::playMovieClipAnimations(int position)
{
    boolAnimationPlaying = true;
    if (const Ref<BaseSeriesItem> item = arrItems.value(position))
        item->playMovieClipAnimations();
}

int BaseSeries::reportedIndex() const
{
    return as<BaseSingleSeries>(this) ? -1 : _index;
}

} // namespace rillex::charts
