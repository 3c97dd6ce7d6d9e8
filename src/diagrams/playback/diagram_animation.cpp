/*
 * Picks out the items of a diagram that take part in playback, and shows the slide a caption links
 * to as a bubble. Items come from the metadata of the working data through playedItems(), which
 * the clip and bubble code filters further. At most one bubble exists, held in _spotlight:
 * addHighlightSlide() drops the old one before it looks at the new caption, and
 * hideSlideHighlightAnimation() drops it once it is hidden. Showing and hiding are both awaited by
 * _step, so the running round stays open until the bubble has answered.
 */
#include "diagrams/playback/diagram_animation.h"

#include "diagrams/catalogue/templates.h"
#include "diagrams/data/items.h"
#include "diagrams/model/diagram_data_model.h"
#include "diagrams/playback/highlights.h"
#include "diagrams/theme/theme_colors.h"
#include "presentation/slide/slide.h"

namespace rillex::diagrams {

using presentation::Slide;

// setting() reads _settings, so _settings must stay declared before _nodeLength in the class.
DiagramAnimation::DiagramAnimation(const PlaybackSettings& settings) : _settings(settings), _nodeLength(nodeCountOf(setting(PROP_DEFAULT_NODE))) {}

DiagramAnimation::~DiagramAnimation() = default;

int DiagramAnimation::highlightLength() const
{
    return int(stepHighlightsOf(metadata()).size());
}

void DiagramAnimation::stopMotionAnimator()
{
    // abandon() reaches only what the step waits for; a loop that nothing follows is not among it,
    // and needs stopClips().
    _step.abandon();
    stopClips();
}

Xml DiagramAnimation::metadata() const
{
    return metadataOf(_settings.data);
}

bool DiagramAnimation::isOneAtTime() const
{
    return playsOneAtTime(metadata());
}

// The band of a custom shape stands still behind everything.
XmlList DiagramAnimation::playedItems() const
{
    XmlList items = metadata().elements();
    items.removeIf([](const Xml& item) { return isSwitchedOff(item) || item.attribute(PROP_TYPE) == PROP_CUSTOM_SHAPE; });
    return items;
}

XmlList DiagramAnimation::playedItemsOf(int node) const
{
    // Nodes count from 0 here but from 1 in the data: node 0 asks for the items of nodeName(1).
    return thoseWith(playedItems(), PROP_BELONG_TO, nodeName(node + 1));
}

// --- The bubble

void DiagramAnimation::addHighlightSlide(const Xml& highlight, StepDirection direction, const Value& place)
{
    removeHighlightSlide();
    const std::optional<QString> linkedId = linkedSlideIdOf(highlight);
    if (!linkedId || !_settings.uiDiagramLayout)
        return;
    const DiagramDataModel& model = DiagramDataModel::instance();
    auto* current = as<Slide>(model.getSlideById(_settings.slideId));
    auto* linked = as<Slide>(model.getSlideById(*linkedId));
    if (!current || !linked || current->isWithin(linked))
        return;

    _spotlight = make<Spotlight>(*current, *linked, bubbleOf(highlight, *current));
    const Spotlight::Playing how { .autoPlay = _settings.boolAutoPlay,
        .animated = _settings.boolAnimation,
        .fromBehind = direction == StepDirection::Back,
        .speed = model.speed() };
    // Awaited without a finish, so hurry() cannot cut the bubble short and the round waits for its
    // answer.
    _spotlight->show(how, place, _step.await({}));
}

Spotlight::Bubble DiagramAnimation::bubbleOf(const Xml& highlight, const Slide& slide) const
{
    const int node = nodeOf(highlight) - 1;
    const QString color = entryOf(ThemeLists::items.in(_settings.look.theme), node).section(u'|', 0, 0);
    const QString offered = entryOf(DiagramUtils::templateOf(_settings.data).attribute(PROP_SUPPORTED_SHAPES));
    const QString shapeName = attributeOr(metadata(), PROP_SELECTED_SHAPE, offered);

    const Xml item = thoseWith(playedItemsOf(node), PROP_NAME, shapeName).value(0);
    const Control* shape = item ? _settings.elementOf(item) : nullptr;
    // Without a drawn shape the bubble starts from the layout's origin; the caller has made sure
    // that there is a layout.
    const QPointF centre = shape ? shape->mapTo(&slide, { shape->width() / 2, shape->height() / 2 }) : _settings.uiDiagramLayout->mapTo(&slide, {});
    return { .color = toColor(color), .shapeName = shapeName, .centre = centre };
}

void DiagramAnimation::hideSlideHighlightAnimation()
{
    if (_spotlight)
        _spotlight->hide(_step.await({ .then = { this, &DiagramAnimation::removeHighlightSlide } }));
}

void DiagramAnimation::removeHighlightSlide()
{
    // The member is emptied before the event goes out, so a listener already finds no bubble, and
    // a second call dispatches nothing.
    if (std::exchange(_spotlight, nullptr))
        dispatch(u"removeHighlightEvents"_s);
}

} // namespace rillex::diagrams
