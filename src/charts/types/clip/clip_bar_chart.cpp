/*
 * Shows a value as a frame of a clip that is fitted to the bar's range. Layout scales the clip and
 * stops it at the value's frame; an entrance of its own, if the entry asks for one, plays up to
 * that same frame by the clock, sliding in the label with the clip and the value after it.
 */
#include "charts/types/clip/clip_bar_chart.h"

#include "charts/types/own_entrance.h"
#include "charts/types/picture/drawing.h"
#include "charts/types/shapes/painting.h"

namespace rillex::charts {

void BarHorizontalMovieClipSeriesItemTavro::createChildren()
{
    BaseBarSeriesItemTavro::createChildren();
    addMcChartItem();
    // Measured before any scaling, as drawChartItem derives each scale from it.
    _designedSize = mcChartItem ? mcChartItem->bounds().size() : QSizeF();
}

int BarHorizontalMovieClipSeriesItemTavro::valueFrame() const
{
    const int percent = toInteger(ratioOf(_numValue, _voData->maxValue()) * 100);
    // With an intro of 20 frames, 50 out of 200 is 25 percent and gives frame 45. The clamp keeps
    // to frames that the clip has.
    return mcChartItem ? std::clamp(intInitAnimEndFrame + percent, 1, mcChartItem->totalFrames()) : 1;
}

void BarHorizontalMovieClipSeriesItemTavro::drawChartItem()
{
    BaseBarSeriesItemTavro::drawChartItem();
    if (!mcChartItem || !_voData)
        return;
    const double scale = ratioOf(rectViewDimensions.width(), _designedSize.width());
    placeArtwork(*mcChartItem, { rectViewDimensions.left(), rectViewDimensions.center().y() }, scale);
    // Follows placeArtwork, which is given one scale for both directions. A clip of 100 by 50 in
    // an area of 200 by 60 is scaled by 2 along and 1.2 across.
    mcChartItem->setScaleY(std::min(scale, ratioOf(rectViewDimensions.height(), _designedSize.height())));
    mcChartItem->goToAndStop(valueFrame());
}

// Here the kind stands on the entry itself. The own entrance leaves the manager only the grid and the titles, and doesn't wait for them.
void BarHorizontalMovieClipSeriesItemTavro::prepareEntrance()
{
    if (!entryAsksForOwnEntrance(*_voData)) {
        AnimationManager::prepare(*this, { .chartGraphic = true });
        return;
    }
    rewindClock();
    AnimationManager::prepareGrid(*this);
}

void BarHorizontalMovieClipSeriesItemTavro::playAnimation()
{
    const Ref<BaseSeriesItem> alive = this;
    const bool isOwn = !_clock.isOver();
    PictureItem::playAnimation();
    if (isOwn)
        runClock();
}

double BarHorizontalMovieClipSeriesItemTavro::clipStart() const
{
    // Series start a quarter of a tween apart: at 0.8 seconds, index 2 starts at 0.41.
    return numMaxTweenDuration() > 0 ? 0.01 + _indexSeries * numMaxTweenDuration() / 4 : 0;
}

double BarHorizontalMovieClipSeriesItemTavro::valueStart() const
{
    return clipStart() + (numMaxTweenDuration() > 0 ? EntranceClock::secondsOf(1, valueFrame()) : 0);
}

void BarHorizontalMovieClipSeriesItemTavro::showEntrance()
{
    constexpr QPointF aside(-20, 0);
    if (mcChartItem) {
        mcChartItem->setAlpha(_clock.hasReached(clipStart()) ? 1 : 0);
        mcChartItem->goToAndStop(_clock.frameOf(clipStart(), 1, valueFrame()));
    }
    _label.show(_index == 0 ? chartLabel() : nullptr, aside, _clock.partOf(clipStart(), numMaxTweenDuration(), ease::quadOut));
    _value.show(textValue, aside, _clock.partOf(valueStart(), numMaxTweenDuration(), ease::quadOut));
}

} // namespace rillex::charts
