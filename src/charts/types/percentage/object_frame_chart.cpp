/*
 * Shows a percentage by stopping clips on a frame, and animates it by playing up to that frame.
 * Drawing works out the frame and showFrame() keeps it in _frame, which moves() then aims at, so
 * an item must be drawn before its moves are asked for. The pies add a second clip on the same
 * frame, which parts from the first at the end.
 */
#include "charts/types/percentage/object_frame_chart.h"

#include "charts/animation/poses.h"
#include "charts/types/shapes/painting.h"
#include "charts/types/shapes/round_outlines.h"

namespace rillex::charts {

void FrameItem::showFrame(int valueFrame)
{
    _frame = _reverseAnimation ? mcChartItem->totalFrames() - valueFrame : valueFrame;
    mcChartItem->goToAndStop(_frame);
}

Move FrameItem::playing(Clip* clip, const Pace& pace) const
{
    return playingTo(clip, clip && _reverseAnimation ? clip->totalFrames() : 1, _frame, pace.seconds > 0);
}

// --- One object

void RealSingleObjectSeriesItemTavro::drawChartItem()
{
    addMcChartItem();
    if (!mcChartItem)
        return;
    placeArtwork(*mcChartItem, rectViewDimensions.center(), scaleForWidth(*mcChartItem, std::trunc(std::min(width(), height()))));
    // With 101 frames, 0 stops on frame 1, 25 on 26 and 100 on 101. Rounding up makes the smallest
    // positive value leave the first frame.
    showFrame(toInteger(std::ceil(std::clamp(_numValue, 0.0, 100.0) * (mcChartItem->totalFrames() - 1) / 100)) + 1);
}

Moves RealSingleObjectSeriesItemTavro::moves(const Pace& pace)
{
    const Move frames = playing(mcChartItem, pace);
    return { frames, { countingLegendIfAsked(*this), frames.seconds, 0, ease::linear } };
}

// --- Pies in perspective

void Pie3DItem::drawChartItem()
{
    addMcChartItem();
    if (!mcChartItem || !isValidSize())
        return;
    const int frames = mcChartItem->totalFrames();
    // With 180 frames, a sweep of 90 degrees leaves 270 uncovered, which takes off 135 frames and
    // gives 45. A sweep of 0 gives frame 0.
    showFrame(frames - uncoveredAngle() * frames / 360);

    // Asked for after showFrame(), since a look may depend on _frame.
    const Look wanted = look();
    // The free part ends where the pie starts, at 270, so half of it back from there is its
    // middle: 135 for a sweep of 90.
    const QPointF pushed = pointOnCircle(centerPoint(), wanted.push * intRadius, std::trunc(270 - uncoveredAngle() / 2.0));
    placeArtwork(*mcChartItem, pushed, scaleForWidth(*mcChartItem, intRadius - wanted.pieInset));
    mcChartItem->setAlpha(wanted.pieAlpha);

    if (!mcObj && (mcObj = chartClipNamed(_voData, _assetName + u"Base"_s)))
        addChildAt(mcObj, 0);
    if (!mcObj)
        return;
    mcObj->goToAndStop(_frame);
    placeArtwork(*mcObj, centerPoint(), scaleForWidth(*mcChartItem, intRadius - wanted.objectInset));
    setChildIndex(wanted.isPieBehind ? mcChartItem : mcObj, 0);
}

// Both play up to the value in one place; then the object parts from the pie.
Moves Pie3DItem::moves(const Pace& pace)
{
    const Move pie = playing(mcChartItem, pace), object = playing(mcObj, pace);
    const double played = mcObj ? object.seconds : pie.seconds;
    Moves all { pie, object, { countingLegendIfAsked(*this), played, 0, ease::linear } };
    if (mcObj) {
        // mcObj is made only when there is a pie, so the pie can be read here. The object starts
        // from the pie's place and scale, which makes the two look like one until it moves.
        const Pose parting = arriving(mcObj, { mcChartItem->x(), mcChartItem->y() }, mcChartItem->scaleX());
        all.append({ parting, pace.seconds > 0 ? numMaxTweenDuration() / 2 : 0, played, pace.ease });
    }
    return all;
}

} // namespace rillex::charts
