/*
 * Builds small functions that put a target into the state belonging to a part of a movement, where
 * 0 is the start and 1 the end. What the end looks like is read from the target when the pose is
 * made, so a pose has to be made after layout and before anything disturbs the target. poseOf()
 * gives them a weak hold on it, and Move adds duration, delay and ease.
 */
#include "charts/animation/poses.h"

#include "charts/animation/animation_manager.h"
#include "charts/parts/legend_series_item.h"
#include "charts/view/series/base_series_item.h"
#include "runtime/time/beats.h"

namespace rillex::charts {

namespace {

constexpr double legendSlideShare = 0.2; // of the entry's width

// Stands in where there is nothing to move, so that a caller can call the pose without checking
// for an empty function.
void standStill(double) {}

template <typename Target, typename Change>
Pose poseOf(Target* target, Change change)
{
    // The weak hold lets a pose outlive its target: once that is gone, calls do nothing.
    return [weak = Weak<Target>(target), change](double part) {
        if (weak)
            change(*weak.get(), part);
    };
}

LegendSeriesItem* legendEntryOf(const BaseSeriesItem& item)
{
    return item.voData() ? as<LegendSeriesItem>(item.voData()->legendSeries.value(item.indexSeries()).get()) : nullptr;
}

} // namespace

Pose fading(DisplayObject* target)
{
    return poseOf(target, [](DisplayObject& faded, double part) { faded.setAlpha(std::clamp(part, 0.0, 1.0)); });
}

Pose arriving(DisplayObject* target, QPointF start, double startScale)
{
    // Place and scale are read from the target below, before poseOf() could deal with a null one.
    if (!target)
        return standStill;
    return poseOf(target, [=, place = QPointF(target->x(), target->y()), scale = target->scaleX()](DisplayObject& moved, double part) {
        moved.move(std::lerp(start.x(), place.x(), part), std::lerp(start.y(), place.y(), part));
        moved.setScale(std::lerp(startScale, scale, part));
    });
}

Move playingTo(Clip* clip, int firstFrame, int lastFrame, bool isAnimated)
{
    if (!clip)
        return { standStill };
    // Only the last frame is held to the clip's range. From frame 1 to 21, a part of 0.5 shows
    // frame 11.
    lastFrame = std::clamp(lastFrame, 1, clip->totalFrames());
    const Pose pose = poseOf(clip, [=](Clip& played, double part) { played.goToAndStop(qRound(std::lerp(firstFrame, lastFrame, part))); });
    return { pose, isAnimated ? std::abs(lastFrame - firstFrame) / Beats::perSecond : 0, 0, ease::linear };
}

Pose counting(TextFieldSprite* text, double number)
{
    return poseOf(text, [number, atRest = text ? text->text() : QString()](TextFieldSprite& counted, double part) {
        // A number of 80 reads 40 at half way. The final text is put back as a whole, since it may
        // hold more than this sum of parts, such as decimals.
        const QString reached = QString::number(toInteger(number * std::max(part, 0.0)));
        counted.setText(part < 1 ? counted.prefix + reached + counted.valueDenominationSuffix + counted.percentageSuffix + counted.suffix : atRest);
    });
}

// An item that is being hidden has no manager yet: the text stays as it is, since a manager that counts reads its number from it.
Pose countingLegend(const BaseSeriesItem& item)
{
    const LegendSeriesItem* entry = item.animationManager() ? legendEntryOf(item) : nullptr;
    return counting(entry ? entry->itemValue() : nullptr, std::min(item.numValue(), 100.0));
}

Pose countingLegendIfAsked(const BaseSeriesItem& item)
{
    const AnimationManager* manager = AnimationManager::of(item);
    return manager && manager->legendCountAnimation() ? countingLegend(item) : standStill;
}

Move slidingLegend(const BaseSeriesItem& item, double delayPerRow)
{
    LegendSeriesItem* entry = legendEntryOf(item);
    if (!entry)
        return { standStill };
    // An entry 100 wide at x 50 starts at x 30. Start and end scale are equal, so it only slides.
    const Pose slide = arriving(entry, { entry->x() - legendSlideShare * entry->width(), entry->y() }, entry->scaleX());
    const Pose pose = [slide, fade = fading(entry)](double part) {
        slide(part);
        fade(part);
    };
    const double unit = item.numMaxTweenDuration();
    return { pose, unit, delayPerRow * unit * item.indexSeries(), ease::named(u"Strong.easeInOut"_s) };
}

} // namespace rillex::charts
