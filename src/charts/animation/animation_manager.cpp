/*
 * Turns the chart's animation entries into tween stages for one item's entrance and puts their
 * targets into the start state right away. Preparing gives the item a new manager, settles the
 * former one and fills a table of parts, with an optional pre-stage, main stage and counter for
 * each. No tween starts before playAnimation(), so delays can still change after preparing. The
 * helpers at the end set up tweens that an item runs by itself.
 */
#include "charts/animation/animation_manager.h"

#include "charts/animation/grid_entrance.h"
#include "charts/model/xml_constants.h"
#include "charts/parts/base_simple_callout.h"
#include "charts/parts/legend_series_item.h"
#include "charts/view/controls/text_field_sprite.h"
#include "charts/view/placeholders/place_holder.h"
#include "charts/view/series/base_series_item.h"

namespace rillex::charts {

using namespace XMLConstants;

namespace {

// Many rows follow each other more closely. Exactly twenty don't.
double staggerShare(int rows)
{
    return rows > 20 ? 0.25 : rows > 10 && rows < 20 ? 0.5 : 1;
}

// A counted number may end with one more decimal than it had, which its box would cut off.
void widenToText(TextFieldSprite& text)
{
    // If the text with both margins needs 43.2 and the box is 40 wide, 4 are missing. A centred
    // box then grows by 2 on either side, a right-aligned one by 4 to the left, so the text keeps
    // its anchor.
    const double missing = std::ceil(text.textWidth() + 2 * TextField::margin - text.width());
    if (missing <= 0 || text.width() <= 0)
        return;
    const double partBefore = text.align() == ChartConstants::positionRight ? 1 : text.align() == ChartConstants::positionCenter ? 0.5 : 0;
    text.place(text.rectBounds().adjusted(-missing * partBefore, 0, missing * (1 - partBefore), 0));
}

bool isFirstOfChart(const BaseSeriesItem& item)
{
    return item.indexSeries() == 0 && item.index() == 0;
}

} // namespace

AnimationManager::AnimationManager(BaseSeriesItem& item, const EntranceOptions& options) : options(options), _item(&item), _data(item.voData())
{
    // The former manager must settle first, so that its targets stand at their ends when the new
    // one reads them. Otherwise a half-faded or half-moved state would become the new end.
    if (ItemAnimation* former = item.animationManager())
        former->settle();
    item.setAnimationManager(this);
}

AnimationManager::~AnimationManager() = default;

AnimationManager& AnimationManager::prepare(BaseSeriesItem& item, const EntranceOptions& options)
{
    const auto manager = make<AnimationManager>(item, options);
    // Without chart data the manager has no stages, but the item can still play it.
    if (manager->_data)
        manager->prepareParts();
    return *manager;
}

void AnimationManager::hide(BaseSeriesItem& item, const EntranceOptions& options)
{
    prepare(item, options);
    // This comes last because the chart may start playing inside the call, and by then all start
    // states must be set.
    item.hideItemComplete();
}

AnimationManager& AnimationManager::prepareGrid(BaseSeriesItem& item)
{
    const auto manager = make<AnimationManager>(item, EntranceOptions());
    // A grid-only manager never calls animationComplete(), see reportIfComplete().
    manager->_isGridOnly = true;
    if (manager->_data && isFirstOfChart(item)) {
        manager->_gridStages = prepareGridEntrance(*manager->_data, GridEntrance::Line);
        manager->prepareTitles(true);
    }
    return *manager;
}

AnimationManager* AnimationManager::of(const BaseSeriesItem& item)
{
    return as<AnimationManager>(item.animationManager());
}

void AnimationManager::prepareParts()
{
    BaseSeriesItem& item = *_item.get();
    const int row = item.indexSeries();
    const bool isFirstOfRow = item.index() == 0;
    const double stagger = staggerShare(_data->intSeriesLength);
    // With 15 rows, item 3 of row 2 waits (2 + 3) * 0.5 = 2.5 steps. At an "indivitualDelay" of
    // 0.1 that makes 0.25 seconds.
    const double itemSteps = (row + item.index()) * stagger;
    // Must be read before durationShareOf() is called, which takes its minimum from here. Without
    // an entry the defaults stand in.
    _itemEntry = AnimationEntry::main(_data->animationData, nodeItem).value_or(AnimationEntry());

    // Texts that a callout or the legend shows come with these.
    _callout = as<BaseSimpleCallout>(item.chartCallout());
    _calloutDuration = item.numMaxTweenDuration();
    const auto* legend = as<LegendSeriesItem>(_data->legendSeries.value(row).get());
    // A callout takes precedence: the legend is only asked when there is none. What either of them
    // shows is not prepared here a second time.
    const bool isLabelElsewhere = _callout ? _callout->textLabel() != nullptr : legend && legend->itemLabel();
    const bool isValueElsewhere = _callout ? _callout->textValue() != nullptr : legend && legend->itemValue();

    prepareItem({ itemSteps, durationShareOf(nodeValue), false });
    prepareBackground();
    if (item.showValueLabels() && !isValueElsewhere)
        preparePart(Value, nodeValue, item.chartValue(), { itemSteps, durationShareOf(nodeValue) });
    if (item.showPlaceHolders())
        preparePart(Placeholder, nodePlaceholder, item.placeholder(), { row * stagger, durationShareOf(nodePlaceholder) });
    if (isFirstOfRow && !isLabelElsewhere)
        preparePart(Label, nodeLabel, item.chartLabel(), { row * stagger });
    if (isFirstOfRow)
        prepareLegend();
    if (isFirstOfChart(item)) {
        _gridStages = prepareGridEntrance(*_data, GridEntrance::Full);
        prepareTitles(false);
    }
}

// A part that travels along the item takes the longer, the larger the value is. The item keeps pace with its value text.
double AnimationManager::durationShareOf(const QString& node) const
{
    const auto entry = AnimationEntry::main(_data->animationData, node);
    // If both extremes are 0, the division gives no finite number and the full duration is used.
    // With extremes -200 and 100, a value of 50 has a share of 0.25, and a minimum of 0.4 then
    // leads to 0.4 + 0.6 * 0.25 = 0.55 of the duration.
    const double valueShare = std::abs(_item->numValue()) / std::max(std::abs(_data->origMinValue), std::abs(_data->origMaxValue));
    if (!entry || !entry->dependsOnValue() || !_item->variationPercentage() || !std::isfinite(valueShare))
        return 1;
    return std::lerp(_itemEntry.minPercentage, 1, valueShare);
}

// The main stage takes one of three forms: handed to the item to play, a tween of its animation
// position, or a start state applied to the item or its drawing. The pre-stage always falls on the
// drawing and needs one.
void AnimationManager::prepareItem(const Timing& timing)
{
    BaseSeriesItem& item = *_item.get();
    Part& part = _parts[Item];
    if (AnimationEntry::main(_data->animationData, nodeItem)) {
        DisplayObject* moved = options.chartGraphic ? item.chartGraphics() : &item;
        if (options.inside) {
            // The manager doesn't play this stage itself. playItem() passes its duration and
            // parameters on to the item, and onComplete goes along only for the default kind.
            part.main = stageOf(_itemEntry, &item, timing);
            if (_itemEntry.kind == AnimationEntry::Kind::Default)
                item.resetItem();
            else
                part.main->parameters.onComplete = {};
        } else if (_itemEntry.kind == AnimationEntry::Kind::Default) {
            part.main = stageOf(_itemEntry, &item, timing);
            // The present position is noted as the end before the next line overwrites it with the
            // initial one.
            part.main->parameters.setEnd(u"numAnimationPosition"_s, item.numAnimationPosition());
            item.setNumAnimationPosition(item.itemInitPos());
        } else if (moved) {
            part.main = startedStage(_itemEntry, *moved, timing);
        }
    }

    const auto pre = AnimationEntry::pre(_data->animationData, nodeItem);
    if (!pre || !item.chartGraphics())
        return;
    const Timing preTiming { timing.steps, 1, false };
    part.pre = startedStage(*pre, *item.chartGraphics(), preTiming);
    if (DisplayObject* mask = item.chartMask()) {
        // The mask runs the same pre-stage as the drawing, so that both move together. Nothing
        // waits for it, since the drawing's own stage is already awaited.
        _maskStage = startedStage(*pre, *mask, preTiming);
        _maskStage->isAwaited = false;
    }
}

void AnimationManager::prepareBackground()
{
    const auto entry = AnimationEntry::main(_data->animationData, nodeItemBg);
    if (!entry)
        return;
    // The background counts whole rows, without the stagger share, and keeps its step even when
    // the entry has no "delay".
    const Timing timing { double(_item->indexSeries()), 1, false };
    std::optional<AnimationStage>& main = _parts[Background].main;
    _itemPlaysBackground = entry->kind == AnimationEntry::Kind::Default || _item->assetInitAnimation();
    if (_itemPlaysBackground) {
        // It has no target, because the item is given only the duration and the parameters and
        // moves its background itself.
        main = stageOf(*entry, nullptr, timing);
        main->parameters.onComplete = {};
        _item->resetBg();
    } else if (DisplayObject* background = _item->chartBackground()) {
        main = startedStage(*entry, *background, timing);
        main->isAwaited = false;
    }
}

void AnimationManager::prepareLegend()
{
    const int row = _item->indexSeries();
    const auto* legend = as<LegendSeriesItem>(_data->legendSeries.value(row).get());
    if (!legend)
        return;
    const Timing timing { double(row) };
    preparePart(LegendIdentity, nodeLegendIdentity, legend->itemIdentity(), timing);
    preparePart(LegendLabel, nodeLegendLabel, legend->itemLabel(), timing);
    preparePart(LegendValue, nodeLegendValue, legend->itemValue(), timing);
}

// Only the first item of the chart gets here. The entrance waits for the titles unless they belong
// to a grid-only manager or the item plays its own drawing.
void AnimationManager::prepareTitles(bool isExternal)
{
    constexpr double insideDuration = 0.3;
    const struct {
        PartName name;
        const QString& node;
        DisplayObject* text;
    } titles[] { { XAxis, nodeXAxis, _data->xAxisTextField.get() }, { YAxis, nodeYAxis, _data->yAxisTextField.get() } };
    for (const auto& [name, node, text] : titles) {
        const auto entry = AnimationEntry::main(_data->animationData, node);
        if (!entry || !text)
            continue;
        AnimationStage& stage = _parts[name].main.emplace(startedStage(*entry, *text, {}));
        stage.isAwaited = !isExternal && !options.inside;
        if (options.inside) {
            // A title of 1.2 seconds with a delay of 0.5 now takes 0.3 seconds and starts at once.
            // A duration of 0 stays 0.
            stage.duration = stage.duration > 0 ? insideDuration : 0;
            stage.parameters.delay = 0;
        }
    }
}

// The main stage comes first, so that the pre-stage finds its start state and takes that as its end.
void AnimationManager::preparePart(PartName name, const QString& node, DisplayObject* target, const Timing& timing)
{
    if (!target)
        return;
    Part& part = _parts[name];
    if (const auto entry = AnimationEntry::main(_data->animationData, node)) {
        // The counter is prepared before the main stage, because setNumberCountData() may widen
        // and shift the box that the main stage then works on.
        if (entry->numCounter && (name == Value || name == LegendValue)) {
            part.counter = stageOf(*entry, target, timing);
            setNumberCountData(target, part.counter->parameters);
        }
        part.main = startedStage(*entry, *target, timing);
    }
    // Only the legend value's pre-stage keeps its row's step when the entry has no "delay". The
    // others then start at once.
    if (const auto entry = AnimationEntry::pre(_data->animationData, node))
        part.pre = startedStage(*entry, *target, { timing.steps, 1, name != LegendValue });
}

AnimationStage AnimationManager::stageOf(const AnimationEntry& entry, Object* target, const Timing& timing)
{
    // A delay of 0.5 with 3 steps of 0.1 gives 0.8 seconds. Without a "delay" the same steps give
    // 0, or 0.3 if the timing doesn't need one.
    const double delay = entry.delay || !timing.needsDelay ? entry.delay.value_or(0) + timing.steps * entry.indivitualDelay : 0;
    return {
        .target = target,
        .parameters = { .ease = entry.ease, .delay = delay, .onComplete = { this, &AnimationManager::reportIfComplete } },
        .duration = entry.duration * timing.durationShare,
    };
}

// The start state is applied now and not when the tween starts, so the target already waits in it.
// The parameters are passed along to take up what the tween needs.
AnimationStage AnimationManager::startedStage(const AnimationEntry& entry, DisplayObject& target, const Timing& timing)
{
    AnimationStage stage = stageOf(entry, &target, timing);
    entry.applyStartState(target, stage.parameters, contextOf(target));
    return stage;
}

AnimationEntry::Context AnimationManager::contextOf(const DisplayObject& target) const
{
    const auto* text = as<TextFieldSprite>(&target);
    const bool isValue = text && text->getMetadata() && text->getMetadata()->generalName == ChartConstants::STR_VALUE;
    // Only the value text and the placeholder have a distance to travel along the item. For other
    // targets it is 0.
    const double travel = isValue ? _item->numValueMovePixMax() : as<PlaceHolder>(&target) ? _item->numIconPlaceholderMovePixMax() : 0;
    return { .travel = travel, .isInverse = _item->isInverseType(), .isReverseChart = _data->isReverseChart };
}

// --- For items that play parts by themselves

void AnimationManager::setBasicAnimationData(const Xml& entry, TweenParameters& parameters)
{
    parameters.ease = AnimationEntry::read(entry).value_or(AnimationEntry()).ease;
}

void AnimationManager::setExternalAnimationData(DisplayObject& target, const Xml& entry, TweenParameters& parameters)
{
    AnimationEntry read = AnimationEntry::read(entry).value_or(AnimationEntry());
    // There is no item here that could tell how far to travel, so a move along it becomes a fade.
    if (read.kind == AnimationEntry::Kind::MoveAlong)
        read.kind = AnimationEntry::Kind::Fade;
    // One step is always added: a delay of 0.2 and an "indivitualDelay" of 0.1 give 0.3 seconds,
    // and 0.1 remains without a "delay".
    parameters.delay = read.delay.value_or(0) + read.indivitualDelay;
    read.applyStartState(target, parameters, { .shiftsClips = true });
}

void AnimationManager::setNumberCountData(DisplayObject* text, TweenParameters& parameters)
{
    auto* counted = as<TextFieldSprite>(text);
    if (!counted)
        return;
    // The order matters. The number is noted as the end, then written once so that the box is
    // measured with the final text, and only then set to 0, where the count starts.
    const double number = counted->value();
    parameters.setEnd(u"value"_s, number);
    counted->setValue(number);
    widenToText(*counted);
    counted->setValue(0);
}

void AnimationManager::setAnimationData(DisplayObject& target, const Xml& entry, TweenParameters& parameters) const
{
    if (!_item || !_data)
        return;
    const AnimationEntry read = AnimationEntry::read(entry).value_or(AnimationEntry());
    // Unlike in stageOf(), the row's steps count here even if the entry has no "delay".
    parameters.delay = read.delay.value_or(0) + _item->indexSeries() * read.indivitualDelay;
    read.applyStartState(target, parameters, contextOf(target));
}

std::optional<TweenParameters> AnimationManager::valueAnimationObject() const
{
    const auto& main = _parts[Value].main;
    return main ? std::optional(main->parameters) : std::nullopt;
}

void AnimationManager::setValueDelay(double seconds)
{
    // Both get the same delay, so that the number counts while its text moves. The pre-stage keeps
    // its own.
    for (std::optional<AnimationStage>* stage : { &_parts[Value].main, &_parts[Value].counter }) {
        if (*stage)
            (*stage)->parameters.delay = seconds;
    }
}

// Works only before the item's stage is played, because playing takes a copy of the parameters.
void AnimationManager::increaseDalayTime(double seconds)
{
    if (auto& main = _parts[Item].main)
        main->parameters.delay += seconds;
}

} // namespace rillex::charts
