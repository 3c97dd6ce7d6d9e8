/*
 * Takes a line item between two states, hidden and in place, and reports when it has arrived.
 * hideItem() clears the settled flag, so that the next playItemAnimation() calls enter(), whose
 * tweens are parts of one join; settleEntrance() cuts this short and leaves the item at rest. The
 * end of the join leads to animationComplete(), which also asks the manager before it passes the
 * report on.
 */
#include "charts/types/line/point_item.h"

#include "charts/animation/animation_manager.h"
#include "runtime/time/timer.h"

namespace rillex::charts {

void PointItem::hideItem()
{
    BaseLineSeriesItemTavro::hideItem();
    _entrance.cancel();
    _isSettled = false;
    putInto(State::Hidden);
    if (_chartCallout)
        _chartCallout->hideAnimation(0);
    if (_texts == Texts::ByManager)
        return AnimationManager::hide(*this, { .inside = true, .stopCalloutAnimation = true });
    setTextsAlpha(0);
    hideItemComplete();
}

void PointItem::playAnimation()
{
    const Ref<PointItem> alive = this;
    BaseLineSeriesItemTavro::playAnimation();
    if (_texts == Texts::ByItself)
        playItemAnimation(0, {});
    else if (const Ref<ItemAnimation> manager = _animationManager)
        manager->playAnimation();
}

void PointItem::playItemAnimation(double seconds, const TweenParameters& parameters)
{
    _entrance.begin({ this, &PointItem::animationComplete });
    if (!_isSettled)
        enter(seconds, parameters);
    _entrance.close();
}

void PointItem::animationComplete()
{
    // While the join or the manager is still busy the call does nothing, so the one that ends last
    // has to lead here again.
    if (!_entrance.isWaiting() && (!_animationManager || _animationManager->allAnimationProgressCompleted()))
        BaseLineSeriesItemTavro::animationComplete();
}

void PointItem::settleEntrance()
{
    const bool wasSettled = std::exchange(_isSettled, true);
    if (_entrance.isWaiting()) { // it must not report from inside a layout
        _entrance.begin({ this, &PointItem::animationComplete });
        callLater(0, _entrance.part());
        _entrance.close();
    }
    BaseLineSeriesItemTavro::settleEntrance();
    if (wasSettled)
        return;
    stopTweens(this);
    putInto(State::InPlace);
    if (_texts == Texts::ByItself)
        setTextsAlpha(1);
    if (_chartCallout)
        _chartCallout->showAnimation(0);
}

CalloutPlace PointItem::getHighlightCalloutPosition(int calloutWidth, int calloutHeight) const
{
    return BaseLineSeriesItemTavro::getHighlightCalloutPosition(calloutWidth, calloutHeight + calloutLift());
}

// It must not hide the value that it speaks of, which a highlight raises, and points at the point where that stands elsewhere.
int PointItem::calloutLift() const
{
    const int gap = _chartCallout ? 24 : 8;
    // With y growing downwards, a value that ends at 90 over a point at 100 lifts the callout by
    // intCH and the gap; one that ends at 110 lifts it by 0.
    return textValue && textValue->boundsIn(this).bottom() <= point().y() ? intCH + gap : 0;
}

TweenOptions PointItem::awaited(TweenOptions options)
{
    // A lost tween ends its part too, or the join would go on waiting for it.
    options.onComplete = options.onLost = _entrance.part();
    return options;
}

void PointItem::onAnimationCompleteHandler()
{
    BaseLineSeriesItemTavro::onAnimationCompleteHandler();
    // Emptied before it runs, so that a second completion can't end the same part again.
    std::exchange(_calloutShown, {})();
}

void PointItem::setTextsAlpha(double alpha)
{
    if (TextFieldSprite* label = _index == 0 ? chartLabel() : nullptr)
        label->setAlpha(alpha);
    if (textValue && !_chartCallout)
        textValue->setAlpha(alpha);
}

} // namespace rillex::charts
