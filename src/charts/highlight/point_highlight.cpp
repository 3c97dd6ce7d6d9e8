/*
 * Emphasises a row's first item: its badge is tinted and shifted, and its dot plays a range of
 * frames and is tinted too. raisePoint() and returnPoint() differ only in direction and frames,
 * and both go through emphasisePoint(). Each dot touched is remembered in _dots, so that restore()
 * can put it back on its static frame.
 */
#include "charts/highlight/point_highlight.h"

#include "charts/parts/base_simple_callout.h"
#include "charts/view/series/base_series_item.h"

namespace rillex::charts {

namespace {

constexpr int intPixTextMove = 10;
constexpr int uintDotAnimationStaticFrame = 1;
constexpr int uintDotAnimationShowStartFrame = 31, uintDotAnimationShowEndFrame = 63;
constexpr int uintDotAnimationHideStartFrame = 67, uintDotAnimationHideEndFrame = 89;

} // namespace

void PointHighlight::restore()
{
    BaseHighlight::restore();
    // Empties the list while walking it; the references are weak, so a dot that has gone is passed
    // over.
    for (const Weak<Clip>& dot : std::exchange(_dots, {})) {
        if (dot)
            dot->goToAndStop(uintDotAnimationStaticFrame);
    }
}

void PointHighlight::raisePoint(int row, double badgeTime, double tintTime)
{
    emphasisePoint(
        row, Emphasis::On, badgeTime, tintTime, { uintDotAnimationShowStartFrame, uintDotAnimationShowEndFrame, uintDotAnimationShowEndFrame });
}

void PointHighlight::returnPoint(int row, double badgeTime, double tintTime, Collapse collapse)
{
    // Skipped makes first and last equal, which emphasisePoint() takes as a jump straight to the
    // resting frame.
    const int first = collapse == Collapse::Played ? uintDotAnimationHideStartFrame : uintDotAnimationHideEndFrame;
    emphasisePoint(row, Emphasis::Off, badgeTime, tintTime, { first, uintDotAnimationHideEndFrame, uintDotAnimationStaticFrame });
}

void PointHighlight::emphasisePoint(int row, Emphasis emphasis, double badgeTime, double tintTime, const Frames& frames)
{
    const BaseSeriesItem* point = itemsOf(row).value(0);
    if (!point)
        return;
    const ColorTransform colors = ColorTransform::solid(_voData->voThemes.voHighlight.highlightCalloutBgColor);
    if (auto* badge = as<BaseSimpleCallout>(point->spBgTxtValue())) {
        tint(badge->shape(), emphasis, colors, badgeTime);
        if (DisplayObject* text = badge->textValue())
            tint(text, emphasis, ColorTransform::solid(_voData->voThemes.voHighlight.highlightCalloutTextColor), badgeTime);
        // The badge moves away from the axis side: by 10 for a negative value, by -10, which is
        // up, for others.
        const double awayFromPoint = point->numValue() < 0 ? intPixTextMove : -intPixTextMove;
        shift(badge, emphasis, { 0, awayFromPoint }, badgeTime);
    }

    Clip* dot = point->mcPointObject();
    if (!dot)
        return;
    if (!_dots.contains(dot))
        _dots.append(dot);
    tint(dot, emphasis, colors, tintTime);
    if (tintTime <= 0 || frames.first == frames.last)
        return dot->goToAndStop(frames.resting);
    dot->goToAndStop(frames.first);
    // The dot settles on its resting frame before the end is reported: 63 after a raise, 1 after a
    // return.
    dot->playTo(frames.last, { .onArrival = { dot, [dot, resting = frames.resting, ended = awaited().onComplete] {
                                                 dot->goToAndStop(resting);
                                                 ended();
                                             } } });
}

} // namespace rillex::charts
