/*
 * Plays the chart's entry and its highlight steps, and moves the views and the intro title around
 * them. The views are counted down as they finish, and the last one decides whether the title
 * slides in, the picture shrinks to make room for it, or the end is announced at once because
 * highlight steps are still to come. In that last case the shrinking waits until the first full
 * run of highlights is over. Highlight steps go to the first view, and their completion to the
 * owning chart.
 */
#include "charts/model/chart_event_constants.h"
#include "charts/model/tavro_event.h"
#include "charts/view/core/tavro_chart.h"

namespace rillex::charts {

using ChartEventConstants::EVENT_CHART_ANIMATION_COMPLETE;

namespace {

constexpr double introTravel = 30;

const TweenEnds fullSize { { u"x"_s, 0 }, { u"y"_s, 0 }, { u"scaleX"_s, 1 }, { u"scaleY"_s, 1 } };

} // namespace

// With an intro title at the "begin" the chart plays beside it; at the "end" it plays at full size, and makes room afterwards.
void BaseChartContainer::playAnimation()
{
    const Ref<BaseChartContainer> alive = this;
    if (hasIntro()) {
        const bool isAtEnd = _introType == u"end";
        stopTweens(_introText);
        tween(_baseLayer, 0, isAtEnd ? fullSize : introLayout());
        // The title starts 30 aside from its resting place at 4, so at -26 for the "end" and at 34
        // for the others, and slides in from there.
        _introText->setX(introPad + (isAtEnd ? -introTravel : introTravel));
        _introText->setAlpha(0);
    }
    // Set before any view starts: a view with nothing to play may report its end within
    // playAnimation(), and the second must be counted by then.
    _playingViews = _additionalChart ? 2 : 1;
    for (const Ref<BaseChart>& view : { _chart, _additionalChart }) {
        if (!view || !_chart)
            return;
        view->addEventListener(EVENT_CHART_ANIMATION_COMPLETE, { this, &BaseChartContainer::viewPlayed });
        view->playAnimation();
    }
}

void BaseChartContainer::initAdditionalAnimation()
{
    if (_additionalChart)
        _additionalChart->startAnimation();
}

void BaseChartContainer::viewPlayed(Event& event)
{
    auto* view = event.currentTargetAs<BaseChart>();
    // The end event bubbles, so one sent by something inside the view arrives here too and must
    // not be counted.
    if (event.target() != view)
        return;
    view->removeEventListener(EVENT_CHART_ANIMATION_COMPLETE, { this, &BaseChartContainer::viewPlayed });
    if (view == _chart)
        initAdditionalAnimation(); // should it still wait for a first chart that had nothing to play
    if (--_playingViews > 0 || !_chart)
        return;
    if (hasIntro() && _introType != u"end")
        slideIntroText(introAlpha, 0, 0, { this, &BaseChartContainer::announceEnd });
    else if (!_chart->hasSteps())
        animationZoomIn({ this, &BaseChartContainer::announceEnd });
    else
        announceEnd();
}

void BaseChartContainer::announceEnd()
{
    dispatch<TavroEvent>(EVENT_CHART_ANIMATION_COMPLETE, Value(), Bubbles::Yes, Cancelable::Yes);
}

void BaseChartContainer::animationZoomIn(const Callback<>& done)
{
    if (!hasIntro())
        return done();
    // With a duration of 2 the picture shrinks for 2, then the title takes 1 to appear, and done
    // runs at 3.
    tween(_baseLayer, duration(), introLayout(), { .ease = ease::named(u"Quad.easeInOut"_s) });
    slideIntroText(1, 0, duration(), done);
}

void BaseChartContainer::animationZoomOut(const Callback<>& done)
{
    slideIntroText(0, -introTravel, 0, {});
    // The title goes first: with a duration of 2 it fades for 1, and the picture grows from 1 to
    // 3. The next highlight step hangs on done, so it is passed for a lost tween as well.
    tween(_baseLayer, duration(), fullSize,
        { .delay = duration() / 2, .ease = ease::named(u"Strong.easeInOut"_s), .onComplete = done, .onLost = done });
}

void BaseChartContainer::slideIntroText(double alpha, double offset, double delay, const Callback<>& done)
{
    tween(_introText, duration() / 2, { { u"alpha"_s, alpha }, { u"x"_s, introPad + offset } },
        { .delay = delay, .ease = ease::named(u"Quad.easeInOut"_s), .onComplete = done });
}

void BaseChartContainer::highlightSequenceAnimation(int direction, const HighlightJump& jump)
{
    // The chart is looked up when the step runs, not now, since it may be released while the
    // picture is still growing.
    const Callback<> step(this, [this, direction, jump] {
        if (const Ref<BaseChart> view = _chart)
            view->highlightSequenceAnimation(direction, jump);
    });
    if (hasIntro() && _baseLayer->scaleX() != 1)
        animationZoomOut(step);
    else
        step();
}

void BaseChartContainer::resetBackwardHighlightData()
{
    if (_chart)
        _chart->resetBackwardHighlightData();
}

void BaseChartContainer::highlightViewMode()
{
    if (const Ref<BaseChart> view = _chart)
        view->highlightViewMode();
}

void BaseChartContainer::removeHighlight()
{
    if (_chart)
        _chart->removeHighlight();
}

void BaseChartContainer::clearHighlight()
{
    for (const Ref<BaseChart>& view : { _chart, _additionalChart }) {
        if (view)
            view->clearHighlight();
    }
}

void BaseChartContainer::highlightSequenceAnimationCompleted(const HighlightStep& step)
{
    if (TavroChart* chart = owner())
        chart->onHighlightSequenceAnimationCompleted(step);
}

void BaseChartContainer::allHighlightAnimationCompleted(const HighlightStep& step)
{
    const Callback<> report(this, [this, step] {
        if (TavroChart* chart = owner())
            chart->onAllHighlightAnimationCompleted(step);
    });
    // The exchange sets the flag and returns its old value, so the first completed run zooms in
    // before it reports, and later ones report directly.
    if (owner() && !std::exchange(owner()->introAnimationCompleted, true))
        animationZoomIn(report);
    else
        report();
}

void BaseChartContainer::allPreviewHighlightAnimationCompleted()
{
    if (TavroChart* chart = owner())
        chart->allBackwardAnimationCompleted();
}

} // namespace rillex::charts
