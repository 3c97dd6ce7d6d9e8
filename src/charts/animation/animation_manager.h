#pragma once

#include "charts/animation/animation_entry.h"
#include "charts/animation/animation_stage.h"
#include "charts/view/series/item_parts.h"
#include "runtime/object/join.h"

namespace rillex::charts {

class BaseSeriesItem;
class BaseSimpleCallout;

// What an item takes into its own hands.
struct EntranceOptions {
    bool inside = false;       // it plays its own drawing, in playItemAnimation(); the manager doesn't wait for that
    bool chartGraphic = false; // a fade, a move or a zoom falls on its drawing, not on the whole item
    bool stopValueAnimation = false; // the manager plays only the value's counter
    bool stopPlaceholderAnimation = false;
    bool stopCalloutAnimation = false;
    bool externalValueCountAnimation = false;
    bool externalLegendCountAnimation = false;
};

// One entrance of one item, as the chart's animation says: its drawing, background, value and placeholder; with a row's first item
// the row's label and legend entry; with the chart's first item the grid and the axis titles.
//
//     void Item::hideItem()      { BaseSeriesItem::hideItem(); AnimationManager::hide(*this, { .inside = true }); }
//     void Item::playAnimation() { animationManager()->playAnimation(); }
//
// When all that it waits for has ended, it calls the item's animationComplete(). A stage that loses its tween counts as ended.
class AnimationManager : public ItemAnimation {
public:
    // Gives the item a new manager, which puts every part into its start state.
    static AnimationManager& prepare(BaseSeriesItem& item, const EntranceOptions& options = {});
    // The same, and the item reports that it is hidden. The chart may play it inside this call.
    static void hide(BaseSeriesItem& item, const EntranceOptions& options = {});
    // For the line family: only the grid and the axis titles, which no item waits for. A manager that is prepared later takes them over.
    static AnimationManager& prepareGrid(BaseSeriesItem& item);
    static AnimationManager* of(const BaseSeriesItem& item); // null before its first entrance

    // For parts that an item animates by itself.
    static void setBasicAnimationData(const Xml& entry, TweenParameters& parameters); // the ease
    static void setExternalAnimationData(DisplayObject& target, const Xml& entry, TweenParameters& parameters);
    static void setNumberCountData(DisplayObject* text, TweenParameters& parameters);
    void setAnimationData(DisplayObject& target, const Xml& entry, TweenParameters& parameters) const;

    AnimationManager(BaseSeriesItem& item, const EntranceOptions& options);
    ~AnimationManager() override;

    EntranceOptions options; // all but the first two may change until it plays

    // Of the "item" entry as it is written
    double itemDelay() const { return _itemEntry.delay.value_or(0); }
    double itemIndivitualDelay() const { return _itemEntry.indivitualDelay; }
    const QString& chartItemAniType() const { return _itemEntry.animationType; }
    // As they come out for this item
    TweenParameters itemAnimationObject() const { return mainOf(Item).parameters; }
    double itemAnimationDuration() const { return mainOf(Item).duration; }
    std::optional<TweenParameters> valueAnimationObject() const;
    double valueAnimationDuration() const { return mainOf(Value).duration; }
    bool valueCountAnimation() const { return _parts[Value].counter.has_value(); }
    bool legendCountAnimation() const { return _parts[LegendValue].counter.has_value(); }
    void increaseDalayTime(double seconds);
    void setValueDelay(double seconds); // in place of the entry's

    // It sends "animationComplete" once the item's own stage and all pre-stages are over.
    void playAnimation() override;
    bool allPreAnimationCompleted() const { return _hasStarted && !_preStages.isWaiting(); }
    bool itemAniComplete() const { return !_isItemMoving; }
    bool allAnimationProgressCompleted() const override { return _hasStarted && !_stages.isWaiting(); }
    void settle() override;

private:
    enum PartName { XAxis, YAxis, Label, Background, Item, LegendIdentity, LegendValue, LegendLabel, Placeholder, Value, PartCount }; // as they start
    // Its pre-stage leads to the start of its main stage, and that to its place.
    struct Part {
        std::optional<AnimationStage> pre;
        std::optional<AnimationStage> main;
        std::optional<AnimationStage> counter;
    };
    struct Timing {
        double steps = 0; // how often the entry's "indivitualDelay" is added
        double durationShare = 1; // of the main stage
        bool needsDelay = true; // without a "delay" it starts at once
    };

    // animation_manager.cpp
    void prepareParts();
    void prepareItem(const Timing& timing);
    void prepareBackground();
    void prepareLegend();
    void prepareTitles(bool isExternal);
    void preparePart(PartName name, const QString& node, DisplayObject* target, const Timing& timing);
    AnimationStage stageOf(const AnimationEntry& entry, Object* target, const Timing& timing);
    AnimationStage startedStage(const AnimationEntry& entry, DisplayObject& target, const Timing& timing);
    AnimationEntry::Context contextOf(const DisplayObject& target) const;
    double durationShareOf(const QString& node) const;
    AnimationStage mainOf(PartName name) const { return _parts[name].main.value_or(AnimationStage()); }

    // animation_manager_playback.cpp
    void playPart(PartName name);
    void playMain(PartName name);
    void playItem();
    void playCounter(PartName name, bool isAwaited);
    void playCallout();
    void play(AnimationStage& stage);
    void tellOfItemStage();
    void reportIfComplete();

    Weak<BaseSeriesItem> _item;
    Ref<VOChartData> _data;
    AnimationEntry _itemEntry;
    std::array<Part, PartCount> _parts;
    std::optional<AnimationStage> _maskStage;
    std::vector<AnimationStage> _gridStages;
    Weak<BaseSimpleCallout> _callout;
    double _calloutDuration = 0;
    bool _itemPlaysBackground = false;
    bool _isGridOnly = false;

    Join _stages;
    Join _preStages;
    bool _hasStarted = false;
    bool _isItemMoving = false;
    bool _hasToldOfItemStage = false;
    bool _isSettled = false;
};

} // namespace rillex::charts
