/*
 * Carries one item through leaving and entering and reports each end to its series. hideItem()
 * clears the old state and playAnimation() prepares a new entrance; a family adds the movement and
 * ends it with hideItemComplete() or animationComplete(). boolAnimationPlaying stays true after an
 * exit, until allAnimationCompleted() clears it at the end of the entrance.
 */
#include "charts/view/series/base_single_series.h"

namespace rillex::charts {

namespace {

constexpr double cutOpeningSeconds = 0.2;

} // namespace

void BaseSeriesItem::hideItem()
{
    settleEntrance();
    stopTweens(this);
    boolAnimationPlaying = true;
    // Closes the break, so that animationComplete() can open it again from 0 to 5.
    if (_limitCutter)
        setLimitSpaceSize(0);
    removeValueBG();
    removeLabelBG();
    if (spHighlightGraphics)
        spHighlightGraphics->graphics().clear();
    for (DisplayObject* part : colorGraphics())
        part->setColorTransform({});
}

void BaseSeriesItem::hideItemComplete()
{
    boolAnimationPlaying = true;
    if (BaseSeries* owner = series())
        owner->hideItemComplete(position());
}

void BaseSeriesItem::playAnimation()
{
    boolAnimationPlaying = true;
    stopTweens(this);
}

void BaseSeriesItem::animationComplete()
{
    if (!_voData || !_voData->limitCut || !spLimitMask)
        return allAnimationCompleted();
    tween(this, _voData->boolAnimation() ? cutOpeningSeconds : 0, { { u"limitSpaceSize"_s, intMaxLimitCutSpace } },
        { .onComplete = { this, &BaseSeriesItem::allAnimationCompleted } });
}

void BaseSeriesItem::allAnimationCompleted()
{
    // The flag is cleared before the series is told, because the series looks for items still
    // playing; a second call ends here.
    if (!std::exchange(boolAnimationPlaying, false))
        return;
    if (BaseSeries* owner = series())
        owner->animateItemComplete(position());
}

void BaseSeriesItem::settleEntrance()
{
    if (const Ref<ItemAnimation> manager = _animationManager)
        manager->settle();
}

int BaseSeriesItem::position() const
{
    // In a single series the row is the place: an item with _indexSeries 2 and _index 0 reports 2
    // there, and 0 in another series.
    return as<BaseSingleSeries>(parent()) ? _indexSeries : _index;
}

double BaseSeriesItem::numMaxTweenDuration() const
{
    return _voData && _voData->boolAnimation() ? _voData->animationDurationPercentage() : 0;
}

void BaseSeriesItem::removeAllAnimations()
{
    dispose(spAnimContainer);
}

void BaseSeriesItem::setLimitCutter(bool cuts)
{
    _limitCutter = cuts;
    if (cuts)
        drawLimitCut();
}

void BaseSeriesItem::drawLimitCut()
{
    if (!spLimitMask)
        spLimitMask = addChild(make<Sprite>());
    spLimitMask->graphics().clear();
    setMask(spLimitMask);
}

} // namespace rillex::charts
