/*
 * Times the second pack's half pie and funnel, whose items start one after another.
 */
#include "charts/types/packs/pack_b.h"

#include "charts/animation/poses.h"

namespace rillex::charts::animationBPack {

Moves HalfPieSeriesItemTavro::moves(const Pace&)
{
    // Neighbours start half a phase apart: with a unit of 1 second, slice 2 starts at 0.3 and ends
    // its two phases at 0.9. The pivot of 1 keeps the foot in place.
    const double unit = numMaxTweenDuration();
    return zooming({ 0.3 * unit, 0.15 * unit * _indexSeries, ease::quadOut }, 1);
}

// Each layer falls too far, and waits there until those above it have fallen.
Moves FunnelSeriesItemTavro::moves(const Pace& pace)
{
    constexpr double overshoot = 0.33 * intMoveDistance;
    const AnimationManager* manager = AnimationManager::of(*this);
    // Of 4 layers, layer 0 waits 6 item delays and layer 3 none.
    const double wait = manager ? (_voData->intSeriesLength - 1 - _indexSeries) * 2 * manager->itemIndivitualDelay() : 0;
    const auto sinking = [this](double from, double to) -> Pose { return [=, this](double part) { spChartItem->setY(std::lerp(from, to, part)); }; };
    return {
        { fading(spChartItem), pace.seconds, pace.delay, pace.ease },
        { sinking(-intMoveDistance, overshoot), pace.seconds, pace.delay, pace.ease },
        { sinking(overshoot, 0), pace.seconds, pace.delay + pace.seconds + wait, pace.ease },
    };
}

} // namespace rillex::charts::animationBPack
