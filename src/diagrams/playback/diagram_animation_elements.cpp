// How texts and shapes move: their motions, their own entrances, and what a highlight does to them.
#include "diagrams/catalogue/animations.h"
#include "diagrams/data/items.h"
#include "diagrams/elements/draw_shape.h"
#include "diagrams/elements/motion_animator.h"
#include "diagrams/elements/number_text.h"
#include "diagrams/elements/percentage_micro_chart.h"
#include "diagrams/model/diagram_data_model.h"
#include "diagrams/playback/diagram_animation.h"
#include "diagrams/playback/highlights.h"

namespace rillex::diagrams {

// --- Motions

Xml DiagramAnimation::motionOf(const Xml& item, const Xml& motions, Move move) const
{
    // The first child of a group brings an item in or highlights it, the second takes that back. A
    // group without the wanted child falls through to the still motion.
    const Xml group = DiagramUtils::getXmlFXGMotion(motions, item.attribute(PROP_TYPE), item.attribute(PROP_ANIMATE_ID));
    const Xml motion = group.elements().value(move == Move::Enter || move == Move::Highlight ? 0 : 1);
    return motion ? motion : stillMotionOf(item, move);
}

// Where there is none, nodes and captions just come and go.
Xml DiagramAnimation::stillMotionOf(const Xml& item, Move move) const
{
    const bool isCaption = item.attribute(PROP_TYPE) == STR_HIGHLIGHT || item.attribute(PROP_SUB_TYPE) == STR_CALL_OUT;
    const bool isOfNodes = move == Move::Enter || move == Move::Leave;
    // Captions have a still motion only for highlighting, other items only for entering and
    // leaving; the equality rules out both wrong pairs. A caption must also belong to the
    // highlight shown last: with _highlighted at 2, only captions of node 3 move.
    if (isCaption == isOfNodes || (isCaption && nodeOf(item) - 1 != _highlighted))
        return {};
    Xml motion = Xml::element(u"Motion"_s);
    motion.setAttribute(u"duration"_s, 1.0);
    motion.append(u"Keyframe"_s).setAttribute(PROP_ALPHA, move == Move::Enter || move == Move::Highlight ? 1.0 : 0.0);
    return motion;
}

// Looks at the text held as first child, since the call-out itself is only the holder.
static bool isEmptyCallOut(const Xml& item)
{
    return item.attribute(PROP_SUB_TYPE) == STR_CALL_OUT && holdTypeOf(item) == STR_TEXT && item.elements().value(0).attribute(PROP_TEXT).isEmpty();
}

// "then" follows the item's own motion, or comes at once where it has none.
void DiagramAnimation::moveItem(const Xml& item, const Xml& motions, Move move, const Callback<>& then)
{
    // An item without an element gets no motion either, and so takes the early way out, where
    // "then" still runs.
    Control* element = _settings.elementOf(item);
    const Xml motion = element ? motionOf(item, motions, move) : Xml();
    const bool isLeftOut
        = item.attribute(u"enabled"_s) == u"false" || isEmptyCallOut(item) || (isCustomImage(item) && !isSwitchedOn(setting(PROP_IMAGEPLACEHOLDER)));
    // A caption that links a slide is shown by addHighlightSlide() as a bubble, so its own text
    // stays out.
    if (!motion || isLeftOut || linkedSlideIdOf(item))
        return then();

    // The holder of a micro chart is hidden and does not move itself; the chart inside it does, as
    // its child below.
    const bool givesWay = isSingleHolder(item) && holdTypeOf(item) == STR_MICRO_CHART;
    element->setVisible(!givesWay);
    element->editable = false;
    element->isAnimationPlaying = true;
    const bool moves = !givesWay && moveElement(*element, motion, move, then);
    if (move == Move::Enter)
        playOwnEntrance(*element);
    // Children get no "then": the step waits for them, but what follows the item may begin while
    // they still move.
    for (const Xml& child : isSingleHolder(item) || holdsSeveral(item) ? item.elements() : XmlList())
        moveItem(child, motions, move);
    // moveElement() returns true only when it has handed "then" to the step, so it is called here
    // in the other cases and never twice.
    if (!moves)
        then();
}

// False where it is at its end already: digits that appear one by one need no other entrance.
bool DiagramAnimation::moveElement(Control& element, const Xml& motion, Move move, const Callback<>& then)
{
    // Texts are exempt from this switch and get their motion even where their data say "false".
    if (!as<TextElement>(&element) && element.data().attribute(PROP_ANIMATE) == u"false")
        return false;
    const auto animator = make<MotionAnimator>(motion, &element, animated());
    const auto* number = as<NumberText>(&element);
    const bool isSkipped = move == Move::Enter && number && number->numberType() == u"Simple";
    // The wait comes before play(), so that an end told at once is not missed. Its finish holds a
    // reference that keeps the animator alive for as long as the step waits.
    if (!isSkipped)
        _step.await(*animator, EVENT_END_MOTION_ANIMATION, { .finish = [animator] { animator->finish(); }, .then = then });
    animator->play();
    // A "Simple" number is put at the end of its motion at once. Nothing was awaited for it, which
    // is why false is returned and the caller goes on by itself.
    if (isSkipped)
        animator->finish();
    return !isSkipped;
}

// --- Numbers and micro charts

void DiagramAnimation::playOwnEntrance(Control& element)
{
    // One at a time, numbers are not started along with the item's motion; that is left to a
    // separate call of showNumberAnimation().
    if (!isOneAtTime())
        showNumberAnimation(element.data());
    auto* chart = as<PercentageMicroChart>(&element);
    // A chart draws itself in only during a step that brings or removes nodes, so a mere highlight
    // does not replay it.
    if (!chart || !_isIntroAnimation || !_settings.boolAnimation || chart->data().attribute(PROP_ANIMATE) == u"false")
        return;
    _step.await(*chart, EVENT_END_MOTION_ANIMATION, { .finish = { chart, &PercentageMicroChart::finishAnimation } });
    chart->playAnimation();
}

void DiagramAnimation::showNumberAnimation(const Xml& item)
{
    constexpr double delay = 100; // milliseconds

    const bool countsUp
        = item.attribute(PROP_TYPE) == STR_NUMBER && !item.attribute(PROP_TEXT).isEmpty() && item.attribute(PROP_ALLOW_NUMBER_ANIMATION) != u"false";
    auto* number = countsUp && _settings.boolAnimation ? as<TextElement>(_settings.elementOf(item)) : nullptr;
    if (!number)
        return;
    number->isAnimationPlaying = true;
    _step.await(*number, EVENT_END_TIMER, { .finish = { number, &TextElement::finishTimer } });
    // The interval shrinks as the speed grows: at speed 2 it is 50 milliseconds instead of 100.
    number->startTimer(delay / DiagramDataModel::instance().speed());
}

// --- Highlights

void DiagramAnimation::tintItem(const Xml& item, const Xml& step, Tint tint)
{
    Highlight highlight { .animateIds = step.attribute(PROP_HIGHLIGHT_ANIMATEID), .tint = tint, .animated = animated() };
    const QString id = item.attribute(PROP_ANIMATE_ID);
    // The empty id is ruled out first, because any string contains the empty one and items without
    // an id would be tinted by every step.
    if (id.isEmpty() || !highlight.animateIds.contains(id))
        return;
    restyle(item, highlight);
    // What a holder holds must be read on its new colour, whether the step names it or not.
    for (const Xml& child : isSingleHolder(item) || holdsSeveral(item) ? item.elements() : XmlList()) {
        // The child's own id takes the place of the step's list, so that the child passes as
        // named.
        highlight.animateIds = child.attribute(PROP_ANIMATE_ID);
        restyle(child, highlight);
    }
}

// Charts take their colours from the theme and must be redrawn to show them; they are given no
// highlight. For other elements the drawing is passed along only where they are a DrawShape, and
// is empty otherwise.
void DiagramAnimation::restyle(const Xml& item, const Highlight& highlight)
{
    Control* element = _settings.elementOf(item);
    if (auto* chart = as<PercentageMicroChart>(element)) {
        applyMicroChartThemeStyle(*chart, item, _settings.look);
        chart->reDrawChart();
    } else if (as<TextElement>(element)) {
        applyTextThemeStyle(element, item, _settings.look, highlight);
    } else if (element) {
        const auto* shape = as<DrawShape>(element);
        applyFXGThemeStyle(element, item, shape ? shape->xmlFXG() : Xml(), _settings.look, highlight);
    }
}

// Texts have no timed animation: a step's entries for them count as finished.
void DiagramAnimation::playTimedImages(const Xml& step, Move move)
{
    constexpr double withoutAnimation = 20; // milliseconds

    for (const Xml& entry : step.elements(u"ImageAnimation"_s) + step.elements(u"ShapeAnimation"_s)) {
        const Xml item = metadata().childWith(PROP_ANIMATE_ID, entry.attribute(PROP_ANIMATE_ID));
        auto* image = item ? as<DrawDistortShape>(_settings.elementOf(item)) : nullptr;
        // The image moves only if its node's highlight is switched on; an item of node 3 asks for
        // highlight 2.
        if (!image || !highlightOf(metadata(), nodeOf(item) - 1).flag(PROP_HIGHLIGHTED))
            continue;
        const double delay = entry.integer(u"delay"_s);
        // A duration of 600 at speed 2 takes 300 milliseconds. With animation off the image still
        // runs, briefly, so the same end event closes the wait.
        const double duration = _settings.boolAnimation ? entry.integer(u"duration"_s) / DiagramDataModel::instance().speed() : withoutAnimation;
        _step.await(*image, EVENT_END_IMAGE_ANIMATION, { .finish = { image, &DrawDistortShape::finishImageAnimation } });
        if (move == Move::Highlight) {
            image->setVisible(true);
            image->showImageAnimation(delay, duration);
        } else {
            image->hideImageAnimation(delay, duration);
        }
    }
}

} // namespace rillex::diagrams
