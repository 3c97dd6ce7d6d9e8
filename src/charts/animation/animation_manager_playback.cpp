/*
 * Plays the prepared stages and finds out when the entrance is over. Two joins do the counting:
 * one for the pre-stages, which leads to the event about the item's own stage, and one for all
 * that is awaited, which leads to the item's animationComplete(). Each part runs its pre-stage,
 * then its main stage with the counter beside it. settle() takes the short way and puts all
 * targets at their ends.
 */
#include "charts/animation/animation_manager.h"

#include "charts/model/chart_event_constants.h"
#include "charts/model/tavro_event.h"
#include "charts/parts/base_simple_callout.h"
#include "charts/view/core/base_chart.h"
#include "charts/view/series/base_series_item.h"
#include "runtime/time/timer.h"

namespace rillex::charts {

void AnimationManager::playAnimation()
{
    if (std::exchange(_hasStarted, true))
        return;
    // A callback during playing may drop the last other reference to the manager.
    const Ref<AnimationManager> alive(this);
    _stages.begin({ this, &AnimationManager::reportIfComplete });
    _preStages.begin({ this, &AnimationManager::tellOfItemStage });
    for (AnimationStage& stage : _gridStages)
        play(stage);
    if (_maskStage)
        play(*_maskStage);
    for (int name = 0; name < PartCount; ++name)
        playPart(PartName(name));
    playCallout();
    // The pre-stages close first, so that with nothing to wait for the event still goes out before
    // the item reports.
    _preStages.close();
    _stages.close();
}

void AnimationManager::playPart(PartName name)
{
    std::optional<AnimationStage>& pre = _parts[name].pre;
    if (!pre)
        return playMain(name);
    pre->play(*this, { this, [this, name, preEnded = _preStages.part(), ended = _stages.part()] {
                          // The main stage has to start before the two calls below. It takes its
                          // own part in the join first, which would otherwise run empty between
                          // the stages.
                          playMain(name);
                          preEnded();
                          ended();
                      } });
}

void AnimationManager::playMain(PartName name)
{
    if (name == Item)
        return playItem();
    std::optional<AnimationStage>& main = _parts[name].main;
    if (!main || !_item)
        return;
    if (name == Background && _itemPlaysBackground)
        return _item->playBackgroundItemAnimation(main->duration, main->parameters);

    const bool isStopped = (name == Value && options.stopValueAnimation) || (name == Placeholder && options.stopPlaceholderAnimation);
    // The counter is awaited only when the main stage is stopped, since otherwise that one already
    // holds the entrance open.
    playCounter(name, isStopped);
    if (!isStopped)
        play(*main);
}

void AnimationManager::playItem()
{
    if (!_item)
        return;
    std::optional<AnimationStage>& main = _parts[Item].main;
    if (options.inside) {
        // Without an entry this is an empty stage of 0 seconds, so the item is asked to play in
        // any case.
        const AnimationStage stage = mainOf(Item);
        return _item->playItemAnimation(stage.duration, stage.parameters);
    }
    if (!main)
        return;
    _isItemMoving = true;
    main->parameters.onStart = { _item.get(), &BaseSeriesItem::chartItemAnimationStart };
    main->play(*this, { this, [this, ended = _stages.part()] {
                           // Cleared before tellOfItemStage(), which sends nothing while the item
                           // moves.
                           _isItemMoving = false;
                           tellOfItemStage();
                           ended();
                       } });
}

void AnimationManager::playCounter(PartName name, bool isAwaited)
{
    std::optional<AnimationStage>& counter = _parts[name].counter;
    if (counter && name == LegendValue && options.externalLegendCountAnimation)
        counter->isOver = true; // what the item writes from now on must stay
    if (!counter || (name == Value ? options.externalValueCountAnimation : options.externalLegendCountAnimation))
        return;
    counter->isAwaited = isAwaited;
    play(*counter);
}

void AnimationManager::playCallout()
{
    if (!_callout || options.stopCalloutAnimation || _isSettled)
        return;
    _callout->addEventListener(ChartEventConstants::EVENT_CALLOUT_SHOW_ANIMATION_COMPLETE, _stages.part<Event&>());
    _callout->showAnimation(_calloutDuration);
}

void AnimationManager::play(AnimationStage& stage)
{
    BaseChart* chart = _item ? _item->chart() : nullptr;
    // What the item doesn't wait for is counted by the chart instead, if there is one.
    stage.play(*this, stage.isAwaited ? _stages.part() : chart ? chart->entrancePart() : Callback<>());
}

void AnimationManager::tellOfItemStage()
{
    if (allPreAnimationCompleted() && !_isItemMoving && !std::exchange(_hasToldOfItemStage, true))
        dispatch<TavroEvent>(ChartEventConstants::EVENT_CHART_ANIMATION_COMPLETE);
}

void AnimationManager::reportIfComplete()
{
    // A manager that has been replaced stays silent, so its late callbacks can't end the entrance
    // of its successor.
    if (!_isGridOnly && allAnimationProgressCompleted() && _item && _item->animationManager() == this && _item->animationPlaying())
        _item->animationComplete();
}

void AnimationManager::settle()
{
    if (std::exchange(_isSettled, true))
        return;
    const Ref<AnimationManager> alive(this);
    for (AnimationStage& stage : _gridStages)
        stage.settle();
    if (_maskStage)
        _maskStage->settle();
    for (Part& part : _parts) {
        for (std::optional<AnimationStage>* stage : { &part.pre, &part.main, &part.counter }) {
            if (*stage)
                (*stage)->settle();
        }
    }
    if (!_callout || !_item || !_item->animationPlaying())
        return;
    callLater(0, _stages.part()); // the callout tells at once, and the item must not report from inside a layout
    _callout->showAnimation(0);
}

} // namespace rillex::charts
