/*
 * Sorts the axis lines, grid lines and grid values of a chart into groups, finds the animation
 * entry that drives each group, and turns every live element into one stage. driverOf() picks and
 * adapts the entry; applyStartState() then records the element's present state as the end of its
 * tween and overwrites it with the start. The elements must therefore already stand at their final
 * place and alpha when prepareGridEntrance() runs.
 */
#include "charts/animation/grid_entrance.h"

#include "charts/animation/animation_entry.h"
#include "charts/model/vo/vo_chart_data.h"
#include "charts/model/xml_constants.h"

namespace rillex::charts {

using namespace XMLConstants;

namespace {

constexpr double leastGrowth = 0.001;

struct Group {
    const QList<Weak<DisplayObject>>& elements;
    const QString& node;
    bool followsAxis; // it starts one step after the axis lines
};

// A checked grid is too dense for its lines to move or to come one by one.
std::optional<AnimationEntry> driverOf(const Group& group, const VOChartData& data, GridEntrance kind)
{
    auto entry = kind == GridEntrance::Full ? AnimationEntry::main(data.animationData, group.node) : std::nullopt;
    const bool isOwn = entry.has_value();
    if (!isOwn)
        entry = AnimationEntry::main(data.animationData, nodeGrid);
    if (!entry || !data.voStyles || data.voStyles->voLayout.gridType != u"checked")
        return entry;
    // On a checked grid an own nodeGridValue entry keeps both its move and its steps, an own
    // nodeAxisLine entry keeps only the move, and an own nodeGridLine entry or the shared nodeGrid
    // one loses both.
    if (!isOwn || group.node == nodeGridLine)
        entry->movePix = 0;
    if (!isOwn || group.node != nodeGridValue)
        entry->indivitualDelay = 0;
    return entry;
}

TweenParameters applyStartState(DisplayObject& element, const AnimationEntry& entry)
{
    TweenParameters parameters { .ease = entry.ease };
    if (entry.kind == AnimationEntry::Kind::Move) {
        entry.shift(element, parameters, entry.movePix);
    } else {
        // The end is read before the property is overwritten; the other way round the element
        // would stay at leastGrowth. The same holds for alpha below.
        parameters.setEnd(u"grow"_s, element.property(u"grow"_s).toNumber());
        element.setProperty(u"grow"_s, leastGrowth);
    }
    if (entry.alpha) {
        parameters.setEnd(u"alpha"_s, element.alpha());
        element.setAlpha(*entry.alpha);
    }
    return parameters;
}

} // namespace

std::vector<AnimationStage> prepareGridEntrance(const VOChartData& data, GridEntrance kind)
{
    if (!data.boolAnimation()) // a <grid> entry keeps its times, and would play all the same
        return {};
    const bool isFull = kind == GridEntrance::Full;
    // The axis lines come first because the later groups ask playsAxis.
    const Group groups[] {
        { data.arrAxisLine, nodeAxisLine, false },
        { data.arrVGridLine, nodeGridLine, !isFull },
        { data.arrVGridValue, nodeGridValue, true },
        { data.arrHGridLine, nodeGridLine, false },
        { data.arrHGridValue, nodeGridValue, isFull },
    };
    std::vector<AnimationStage> stages;
    bool playsAxis = false;
    for (const Group& group : groups) {
        const auto entry = group.elements.isEmpty() ? std::nullopt : driverOf(group, data, kind);
        if (!entry || (group.node == nodeGridValue && entry->kind != AnimationEntry::Kind::Move)) // texts don't grow
            continue;
        const bool isAxis = group.node == nodeAxisLine;
        int step = group.followsAxis && playsAxis ? 1 : 0;
        for (const Weak<DisplayObject>& element : group.elements) {
            if (!element)
                continue;
            TweenParameters parameters = applyStartState(*element.get(), *entry);
            // The step counts live elements only, so a lost one leaves no pause. With a delay of
            // 0.5 and 0.1 per step, a group that follows the axis lines starts at 0.6, then 0.7.
            parameters.delay = entry->delay.value_or(0) + step++ * entry->indivitualDelay;
            stages.push_back({ .target = element.get(), .parameters = parameters, .duration = entry->duration, .isAwaited = isFull && !isAxis });
        }
        playsAxis |= isAxis;
    }
    return stages;
}

} // namespace rillex::charts
