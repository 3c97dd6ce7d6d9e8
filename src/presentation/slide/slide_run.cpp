/*
 * Brings a slide's elements in one after another, then its annotations, and tells the slide when
 * that is over. start() makes the elements transparent and animates the first; when an element's
 * timer, fade or event comes due, advance() is called with its position and brings in the next or
 * ends the run. The slide holds its current run, and slide() answers null for one it has let go,
 * so late calls fall away. Beside this, bringNextStep() and stepEnded() take turns to walk a
 * graphic through its steps in auto-play, with settings shared by all slides.
 */
#include "presentation/slide/slide_run.h"

#include "presentation/elements/annotations/slide_annotations.h"
#include "presentation/elements/text/sprite_text_field.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/jq_events_constants.h"
#include "presentation/model/jq_model.h"
#include "runtime/time/clock.h"
#include "runtime/time/tween.h"

namespace rillex::presentation {

using namespace Constants;
using namespace SlideElementEventConstants;

namespace {

constexpr double fadeSeconds = 0.5;

enum class Entrance { Fade, Text, Graphic, None };

Entrance entranceOf(const SlideElement& host)
{
    static const QSet<QString> graphics { STR_NODE_ZAVADOV, STR_NODE_CHART, STR_NODE_DIAGRAM, STR_NODE_IMAGESTACK, STR_NODE_TEXTSTACK, STR_NODE_MAP,
        STR_NODE_TABLE, STR_NODE_GANTT, STR_NODE_VIDEO };
    const QString& kind = host.type();
    if (kind == STR_NODE_TITLE_TEXT || kind == STR_NODE_SUB_TITLE_TEXT)
        return Entrance::Text;
    if (graphics.contains(kind))
        return host.elementAs<AnimatedView>() ? Entrance::Graphic : Entrance::None; // without a view nobody would report
    return kind == STR_NODE_BACKGROUND || kind == STR_NODE_CANVAS ? Entrance::None : Entrance::Fade;
}

// What all slides share of auto-play
struct AutoPlay {
    bool isOn = false;
    bool captures = false;
    QHash<int, int> arrSteps; // how many pictures each slide has given, by its index
};

AutoPlay& autoPlay()
{
    static AutoPlay shared;
    return shared;
}

} // namespace

// Listens to a graphic from its start on. Each kind of report counts once.
class SlideRun::GraphicTurn : public Object {
public:
    GraphicTurn(SlideRun& run, SlideElement& host, int position, Announce announce) : _run(&run), _position(position), _announce(announce)
    {
        for (const QString& type : { EVENT_ALL_ANIMATION_COMPLETE, EVENT_INTRO_ANIMATION_COMPLETE, EVENT_ANIMATION_SEQUENCE_COMPLETE,
                 EVENT_ANIMATION_ONE_AT_TIME_COMPLETE, EVENT_NEXT_ELEMENT_ANIMATION_TRIGGERED })
            host.addEventListener(type, { this, &GraphicTurn::reported });
    }

private:
    void reported(Event& event)
    {
        const QString& type = event.type();
        event.currentTargetAs<EventDispatcher>()->removeEventListener(type, { this, &GraphicTurn::reported });
        const Ref<SlideRun> run = _run.lock();
        if (!run || !run->slide())
            return;
        if (type == EVENT_ALL_ANIMATION_COMPLETE) {
            event.stopImmediatePropagation();
            run->advance(_position, Announce::Yes);
        } else if (type == EVENT_INTRO_ANIMATION_COMPLETE) {
            run->advance(_position, Announce::No);
        } else if (type == EVENT_NEXT_ELEMENT_ANIMATION_TRIGGERED) {
            run->advance(_position, _announce);
        } else if (type == EVENT_ANIMATION_SEQUENCE_COMPLETE) {
            run->slide()->dispatch(JQEventsConstants::EVENT_SLIDE_PRESENTATION_ADD_EVENTS);
        } else {
            run->slide()->dispatch(JQEventsConstants::EVENT_SLIDE_PRESENTATION_PREV_EVENTS);
        }
    }

    // Weak, because the run holds its turns in _graphicTurns and a strong reference back would
    // keep both alive for ever.
    Weak<SlideRun> _run;
    int _position;
    Announce _announce;
};

SlideRun::SlideRun(Slide& slide, Mode mode) : _slide(&slide), _mode(mode) {}

SlideRun::~SlideRun() = default;

SlideRun& SlideRun::of(Slide& slide)
{
    // Such a run has an empty sequence but can still step the graphic. It has to be stored in the
    // slide, or slide() would answer null and bringNextStep would do nothing.
    if (!slide._run)
        slide._run = make<SlideRun>(slide, Mode::Play);
    return *slide._run;
}

Slide* SlideRun::slide() const
{
    // Also tells an old run from the one that has replaced it: both may know the slide, but the
    // slide knows only the latest.
    return _slide && _slide->_run == this ? _slide.get() : nullptr;
}

void SlideRun::start(Announce announce)
{
    const Ref<Slide> slide = _slide.lock();
    _sequence = SlideUtils::getDefaultSlideElemntsAnimationOrder(*slide);
    if (SlideElement* graphic = slide->steppingElement())
        graphic->startSlideShow();
    slide->fadeOutElements();
    if (const Ref<SlideElement> first = _sequence.isEmpty() ? nullptr : slide->getSlideElement(_sequence.first().type))
        animateElement(*first, 0, announce);
    else
        playAnnotations();
}

void SlideRun::advance(int position, Announce announce)
{
    const Ref<Slide> slide = this->slide();
    if (!slide)
        return;
    slide->refreshMagnifierSource();
    // _advances counts the turns given, so a position below it has already passed its turn on. Say
    // there are three elements with the graphic at 0, so last is 2. Its intro report finds
    // _advances 0 and brings in element 1. Its final report finds 0 < 1 < 2, so it only notes the
    // owed end. Element 1 then brings in element 2, whose own call finds nothing left and pays the
    // debt through end().
    const qsizetype last = _sequence.size() - 1;
    if (position < _advances && _advances < last) { // a graphic's second report: its first one has set the others going
        _owesEnd |= announce == Announce::Yes;
        return;
    }
    while (position < last && _advances < last) {
        ++_advances;
        if (const Ref<SlideElement> host = slide->getSlideElement(_sequence[++position].type))
            return animateElement(*host, position, announce);
    }
    if (std::exchange(_owesEnd, false) || announce == Announce::Yes)
        end();
}

// A graphic with little to show can be there before the texts that came first.
void SlideRun::end()
{
    // For example, texts due at 1900 ms and a graphic done at 1200 leave 700 ms to wait. Without a
    // graphic in the run the wait is 0.
    const double wait = _graphicTurns.isEmpty() ? 0 : _textsShownAt - Clock::now();
    if (wait > sameMoment)
        callLater(wait, { this, &SlideRun::playAnnotations });
    else
        playAnnotations();
}

void SlideRun::animateElement(SlideElement& host, int position, Announce announce)
{
    const Entrance entrance = entranceOf(host);
    if (_mode == Mode::Hide) {
        host.setAlpha(0);
        if (entrance == Entrance::Fade)
            return advance(position, announce);
        return host.stopAnimation();
    }

    // From here on resetText refuses a second start, until the run is abandoned or its end is
    // announced.
    _slide->_isAnimating = true;
    if (entrance == Entrance::Fade)
        return fadeIn(host, position, announce);
    host.setAlpha(1);
    host.setAnimationSpeed(_slide->_animationSpeed);
    if (entrance == Entrance::Text)
        playText(host, position, announce);
    else if (entrance == Entrance::Graphic)
        playGraphic(host, position, announce);
    else
        advance(position, announce);
}

void SlideRun::fadeIn(SlideElement& host, int position, Announce announce)
{
    // Used for a lost fade too, or the run would be stuck at this element.
    const Callback<> goOn(this, [this, position, announce] { advance(position, announce); });
    host.setAlpha(0);
    tween(&host, fadeSeconds, { { u"alpha"_s, 1 } }, { .ease = ease::named(u"Expo.easeOut"_s), .onComplete = goOn, .onLost = goOn });
}

void SlideRun::playText(SlideElement& host, int position, Announce announce)
{
    const bool animated = _slide->_highlightAnimationOn;
    const Ref<SpriteTextField> box = host.elementAs<SpriteTextField>();
    const bool isEmpty = box && box->text().isEmpty(); // the others have no words to wait for
    if (animated && host.isVisible() && !isEmpty)
        _textsShownAt = Clock::now() + 1000 * (SpriteTextField::borderLeadSeconds + SpriteTextField::fadeSeconds);
    _slide->_textAnimationPlaying = true;
    const double delay = isEmpty ? 0 : SlideUtils::getElementAnimationOrder(u"graphic"_s).number(u"delay"_s);
    // The next element waits for this delay alone, not for the text's animation: 0.5 gives 500 ms,
    // a negative or non-finite value 0. The timer is set before the checks below, so that an
    // invisible text or one without a box still passes the turn on.
    callLater(std::isfinite(delay) ? std::max(0.0, delay) * 1000 : 0, { this, [this, position, announce] { advance(position, announce); } });

    if (!box || !host.isVisible())
        return;
    if (isEmpty)
        box->hideText(true);
    box->playBorderAnimation(animated);
    box->playTextBGAnimation(0, animated);
}

void SlideRun::playGraphic(SlideElement& host, int position, Announce announce)
{
    const Ref<Slide> slide = _slide.lock();
    // Listens before startAnimation, so that a report made during that call is heard; the map
    // keeps the turn alive.
    _graphicTurns.insert(position, make<GraphicTurn>(*this, host, position, announce));
    _hasGraphicStarted |= &host == slide->steppingElement();
    // The graphic's own report may still follow, and advance() sorts the two out. The timer passes
    // No, because it must not end the run by itself.
    if (host.isFirstElementToAnimate()) // else its entrance would keep people waiting for the title
        callLater(host.nextSlideElementAnimationStartTime() * 1000, { this, [this, position] { advance(position, Announce::No); } });
    const bool autoPlays = isAutoPlaying(*slide, slide->_isAutoPlaying);
    host.startAnimation(autoPlays, slide->_highlightAnimationOn, slide->_isPlayingFromBehind);
    if (host.type() != STR_NODE_ZAVADOV)
        bringNextStep(autoPlays);
}

void SlideRun::playAnnotations()
{
    const Ref<Slide> slide = this->slide();
    if (!slide)
        return;
    slide->refreshMagnifierSource();
    const Ref<SlideAnnotations> overlay = slide->_spAnnotations;
    if (!overlay)
        return slide->dispatchAllAnimationCompleteEvent(slide->_isAutoPlaying);
    overlay->addEventListener(EVENT_ALL_ANIMATION_COMPLETE, { this, &SlideRun::annotationsPlayed });
    overlay->setVisible(true);
    overlay->playAnimations(slide->_isAutoPlaying);
}

void SlideRun::annotationsPlayed(Event& event)
{
    event.currentTargetAs<EventDispatcher>()->removeEventListener(EVENT_ALL_ANIMATION_COMPLETE, { this, &SlideRun::annotationsPlayed });
    if (const Ref<Slide> slide = this->slide())
        slide->dispatchAllAnimationCompleteEvent(slide->_isAutoPlaying);
}

// --- Auto-play

// People may have switched it on their screen since the run began. A recording goes on.
bool SlideRun::isAutoPlaying(const Slide& slide, bool elsewhere)
{
    const auto* screen = slide.ancestor<PreviewScreen>(); // a linked slide lies within another
    return screen && !autoPlay().captures ? screen->isAutoPlaying() : elsewhere;
}

void SlideRun::setCapture(bool capture)
{
    autoPlay().captures = capture;
}

void SlideRun::bringNextStep(bool isOn)
{
    // Remembered even when there is nothing to step, because stepEnded falls back on it in a
    // recording or for a slide without a screen.
    autoPlay().isOn = isOn;
    const SlideElement* graphic = isOn && slide() ? slide()->steppingElement() : nullptr;
    const Ref<DisplayObject> view = graphic ? graphic->element() : nullptr;
    auto* steps = dynamic_cast<SteppedView*>(view.get());
    if (!steps || steps->isAnimationCompleted())
        return;
    // One listener serves one step: stepEnded removes it and comes back here, until
    // isAnimationCompleted() ends the walk. If the current step has already ended, the next is
    // started at once instead of waiting.
    view->addEventListener(EVENT_ANIMATION_SEQUENCE_COMPLETE, { this, &SlideRun::stepEnded });
    if (steps->isSequenceAnimationCompleted())
        steps->gotoAnimateNext();
}

void SlideRun::stepEnded(Event& event)
{
    event.currentTargetAs<EventDispatcher>()->removeEventListener(event.type(), { this, &SlideRun::stepEnded });
    const Ref<Slide> slide = this->slide();
    if (!slide)
        return;
    if (autoPlay().captures) {
        // The picture is taken before the next step begins. The second step of the slide at index
        // 3 becomes Slide_3_2, and only the first one counts as the main slide.
        const int count = ++autoPlay().arrSteps[slide->index()];
        SlideUtils::addSlideImageToDocument(u"Slide_%1_%2"_s.arg(slide->index()).arg(count), SlideUtils::getSlideAsImage(*slide), *slide, count == 1);
    }
    // Asked anew after each step, so switching auto-play off on the screen ends the walk here.
    bringNextStep(isAutoPlaying(*slide, autoPlay().isOn));
}

} // namespace rillex::presentation
