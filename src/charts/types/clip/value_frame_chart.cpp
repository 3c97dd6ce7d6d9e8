/*
 * Turns a value into a frame of a clip, and fits that clip into the column's area.
 * createChildren() measures the clip once on its full frame, and these measures are the reference
 * for all later scaling. drawChartItem() then picks the frame, scales it and notes its upper edge,
 * which resizeLayout() needs to align the texts. The entrance runs from the start frame to the
 * same value frame, either by the item's own clock or through the animation manager.
 */
#include "charts/types/clip/value_frame_chart.h"

#include "charts/types/own_entrance.h"
#include "charts/types/picture/drawing.h"
#include "charts/types/shapes/painting.h"

namespace rillex::charts {

// Never negative, but not capped: a value above the maximum gives more than 1.
double ValueFrameItem::share() const
{
    return _voData ? std::max(ratioOf(_numValue, _voData->maxValue()), 0.0) : 0;
}

// The order of the arithmetic counts: 29 of 100 gives frame 28 of 100.
int ValueFrameItem::valueFrame() const
{
    // At least frame 1, also for a value of 0. The order is turned last, so that frame 28 of 100
    // becomes 73 in reverse.
    return frameInOrder(std::max(toInteger(share() * 100 / (100.0 / frameCount())), 1));
}

int SilverCoinVerticalSeriesItemTavro::valueFrame() const
{
    // Only whole coins count. A clip of 50 frames holds 5 coins, so a share of 0.5 makes 2.5, cut
    // to 2, and gives frame 20. A share of 0.1 would give no coin and is raised to one, while a
    // share of 0 gives frame 0 before the order is turned.
    constexpr int framesOfCoin = 10;
    const int coins = toInteger(share() * 100 / (100 / (double(frameCount()) / framesOfCoin)));
    return frameInOrder(framesOfCoin * (share() > 0 ? std::max(coins, 1) : 0));
}

int MultiShapeComparisonSeriesItemTavro::valueFrame() const
{
    // Whole tenths only: a share of 0.35 gives frame 6, or 14 in reverse.
    const int frame = 2 * toInteger(share() * 100 / 10);
    return _reverseAnimation ? frames - frame : frame;
}

std::optional<double> RealObjectVerticalBarSeriesItemTavro::unitsBeforeValues() const
{
    return _voData->voMcAssetsProperties.stopInternalAnimation ? std::optional(6.0) : std::nullopt;
}

// --- Drawing

void ValueFrameItem::createChildren()
{
    BaseColumnSeriesItemTavro::createChildren();
    addMcChartItem();
    if (!mcChartItem)
        return;
    // The measures below depend on the frame, so the full one has to be shown first.
    mcChartItem->goToAndStop(fullFrame());
    _fullSize = mcChartItem->bounds().size();
    const DisplayObject* colored = mcChartItem->childNamed(ChartConstants::STR_COLOR_OBJ);
    _fullColor = colored ? colored->boundsIn(mcChartItem) : mcChartItem->bounds();
    if (colored && colored->mask()) // a level that rises
        _fullColor &= colored->mask()->boundsIn(mcChartItem);
    for (DisplayObject* child : mcChartItem->children()) {
        auto* inner = as<Clip>(child);
        if (!inner || !inner->isPlaying() || !_kind.stopsInnerClips)
            continue;
        // With animation they run to their last frame, else they stand on it at once.
        if (_voData->boolAnimation())
            inner->playTo(inner->totalFrames());
        else
            inner->goToAndStop(inner->totalFrames());
    }

    if (_voData->voMcAssetsProperties.additionalAssets)
        _baseShadow = chartClipNamed(_voData, u"mcCoinBaseShadow"_s);
    if (_baseShadow)
        addChildAt(_baseShadow, 0);
}

// The clip's origin is at its foot, so heights are negative in its own coordinates and are turned
// here. If a full clip of 100 by 200 has its colour from -190 to -10, an area of 50 by 150 gives a
// fit of 0.5, and so zero at 5 and full at 95.
ValueFrameItem::Scale ValueFrameItem::scaleWithin(QSizeF area) const
{
    if (_fullSize.isEmpty())
        return { 0, area.height() };
    const double fit = std::min(area.width() / _fullSize.width(), area.height() / _fullSize.height());
    return { std::max(0.0, -_fullColor.bottom() * fit), -_fullColor.top() * fit };
}

// The height at full width, but no more than the area has: 100 by 200 in an area of 50 by 150
// takes 100.
double ValueFrameItem::heightWithin(QSizeF area) const
{
    if (_fullSize.isEmpty() || _kind.textsFollowClip)
        return area.height();
    return std::min(area.height(), std::ceil(_fullSize.height() * area.width() / _fullSize.width()));
}

void ValueFrameItem::drawChartItem()
{
    BaseColumnSeriesItemTavro::drawChartItem();
    // Set before the early return, so that resizeLayout() has an edge to go by even when no clip
    // is drawn.
    _clipTop = shapeArea().top();
    if (!mcChartItem || !isValidValue() || _fullSize.isEmpty())
        return;
    const QRectF& area = rectViewDimensions;
    const double fit = std::min(area.width() / _fullSize.width(), area.height() / _fullSize.height());
    mcChartItem->goToAndStop(valueFrame());
    // Read after the frame change, since each frame can have its own bounds. Whole pixels are
    // wanted, and an empty frame takes the plain fit because there is nothing to divide by.
    const QSizeF drawn = mcChartItem->bounds().size();
    const QSizeF wanted = fit * (_kind.keepsProportions ? drawn : _fullSize);
    mcChartItem->move(area.center().x(), area.bottom());
    mcChartItem->setScaleX(drawn.isEmpty() ? fit : std::trunc(wanted.width()) / drawn.width());
    mcChartItem->setScaleY(drawn.isEmpty() ? fit : std::trunc(wanted.height()) / drawn.height());
    _clipTop = area.bottom() - std::trunc(wanted.height());
    if (_baseShadow) {
        _baseShadow->setVisible(_numValue > 0);
        placeArtwork(*_baseShadow, { mcChartItem->x(), mcChartItem->y() }, mcChartItem->scaleX());
    }
}

void ValueFrameItem::resizeLayout()
{
    alignElements(_kind.textsFollowClip ? QRectF(0, _clipTop, width(), height() - _clipTop) : shapeArea());
}

// --- Entrance

void ValueFrameItem::prepareEntrance()
{
    if (asksForOwnEntrance(*_voData)) {
        AnimationManager& manager = prepareOwnEntrance();
        // Later series bring their values 0.1 later each, unless the entrance takes no time.
        return manager.setValueDelay(valueDelay(manager) + (numMaxTweenDuration() > 0 ? 0.1 * _indexSeries : 0));
    }
    if (_baseShadow)
        _baseShadow->setAlpha(0);
    AnimationManager::prepare(*this, { .chartGraphic = true });
}

double ValueFrameItem::valueDelay(const AnimationManager& manager) const
{
    const std::optional<double> units = unitsBeforeValues();
    double delay = 0;
    for (int row = 0; units && row < _voData->seriesValues.size(); ++row) {
        if (const QList<double>& values = _voData->seriesValues[row]; values.size() == 1) {
            const double stepping = numMaxTweenDuration() * *units * ratioOf(values.first(), _voData->maxValue());
            delay = std::max(delay, stepping + manager.itemDelay() + manager.itemIndivitualDelay() * row);
        }
    }
    return delay;
}

void ValueFrameItem::showEntrance()
{
    static const Ease fading = ease::named(u"Sine.easeOut"_s);
    // Halfway from frame 1 to frame 51 the clip stands on 26. The shadow fades in over the same
    // span.
    if (mcChartItem)
        mcChartItem->goToAndStop(toInteger(std::lerp(startFrame(), valueFrame(), _clock.partOf(_clock.delay, steppingSeconds()))));
    if (_baseShadow)
        _baseShadow->setAlpha(_clock.partOf(_clock.delay, steppingSeconds(), fading));
}

// The manager brings the clip in, and the shadow comes with it.
void ValueFrameItem::chartItemAnimationStart()
{
    if (const AnimationManager* manager = AnimationManager::of(*this); manager && _baseShadow)
        tween(_baseShadow, manager->itemAnimationDuration(), { { u"alpha"_s, 1 } }, { .ease = manager->itemAnimationObject().ease });
}

} // namespace rillex::charts
