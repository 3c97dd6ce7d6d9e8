/*
 * Takes a show from state to state by asking a question, moving the clock by one frame and asking
 * again. The calls that wait hand their question to runUntil, the one place where the clock moves
 * and its limit is kept. Playing and stepping need a slide that has arrived, so they go through
 * awaitSlide first. Meanwhile observe gathers what the current slide sends, until takeEvents hands
 * it out.
 */
#include "viewer/rehearsal.h"

#include "runtime/event/event_observer.h"
#include "runtime/event/property_change_event.h"
#include "runtime/object/budget.h"
#include "runtime/time/clock.h"
#include "runtime/time/frame_pace.h"

namespace rillex::viewer {

// Milliseconds on the Clock, not of real time. It bounds runFor too: runFor(40000) throws.
static constexpr double longestWait = 30000;

Rehearsal::Rehearsal(HeadlessStage& headless, Viewer& viewer) : _headless(headless), _viewer(&viewer)
{
    observeEvents({ this, &Rehearsal::observe });
    viewer.show().addEventListener(SlideShow::RunEnd, { this, [this](Event&) { _hasRunEnded = true; } });
}

void Rehearsal::fitStage(int width)
{
    constexpr int largest = 16384;
    const QSizeF slide = show().slideSize();
    QSizeF size = (width > 0 ? slide * (width / slide.width()) : slide).boundedTo({ largest, largest });
    if (width <= 0) { // a document may ask for any size
        const double mostPixels = Budget::most(Charge::HeldBytes) / 3 / sizeof(QRgb); // the rest is for what stands on it
        // Both sides shrink by the same factor, hence the root: with room for a quarter of the
        // pixels, each side is halved.
        size *= std::min(1.0, std::sqrt(mostPixels / (size.width() * size.height())));
    }
    _headless->resize(size.toSize().expandedTo({ 1, 1 }));
}

void Rehearsal::showSlide(int position)
{
    // SlideShow::show() ignores such a position without a word, and awaitSlide would then settle
    // for the slide before. The sum is made in 64 bits, so that the largest int can't overflow.
    if (position < 0 || position >= slideCount())
        throw Error(u"there is no slide %1; the document has %2"_s.arg(qint64(position) + 1).arg(slideCount()));
    show().show(position, SlideShow::Entry::Still);
    awaitSlide();
}

void Rehearsal::awaitSlide()
{
    if (!show().slide())
        throw Error(u"the document has no slides"_s);
    runUntil([this] { return show().hasArrived(); }, u"the drawing of slide %1"_s.arg(show().position() + 1));
    HeadlessStage::settle(); // logos and the like, which no slide waits for
}

void Rehearsal::play(SlideShow::Entry entry)
{
    awaitSlide();
    show().play(entry);
}

bool Rehearsal::step(Direction direction)
{
    awaitSlide();
    SlideShow::Step step = SlideShow::Step::NotYet;
    // The question is the act itself: NotYet means that no step was taken, so it is asked again a
    // frame later, and at most one step begins.
    runUntil([&] { return (step = show().step(direction)) != SlideShow::Step::NotYet; }, u"the running step"_s);
    return step == SlideShow::Step::Taken;
}

void Rehearsal::finishStep()
{
    runUntil([this] { return !show().isRunning(); }, u"the running step"_s);
}

int Rehearsal::takeSteps(Direction direction)
{
    constexpr int mostSteps = 200;
    int taken = 0;
    for (; step(direction); ++taken) {
        // The step just taken isn't counted yet, so 200 pass and the 201st throws.
        if (taken == mostSteps)
            throw Error(u"the steps of slide %1 have no end"_s.arg(show().position() + 1));
        finishStep();
    }
    return taken;
}

void Rehearsal::playSlide(int position, Direction direction)
{
    showSlide(position);
    // Cleared before play, or the end of an earlier run would pass for the end of this one.
    _hasRunEnded = false;
    play(direction == Direction::On ? SlideShow::Entry::Play : SlideShow::Entry::FromBehind);
    takeSteps(direction);
    if (direction == Direction::On)
        runUntil([this] { return _hasRunEnded; }, u"the run of slide %1"_s.arg(position + 1));
}

void Rehearsal::runUntil(const std::function<bool()>& isOver, const QString& what)
{
    const double end = Clock::now() + longestWait;
    while (!isOver()) {
        // isOver is asked before the limit, so what ends on the last frame still counts.
        if (Clock::now() > end)
            throw Error(u"%1 has not ended after %2 seconds"_s.arg(what).arg(longestWait / 1000));
        HeadlessStage::settle();
        _headless.advance(standingFrame());
    }
}

void Rehearsal::runFor(double milliseconds)
{
    const double end = Clock::now() + milliseconds;
    // sameMoment lets a sum of frames that falls a hair short pass, instead of costing one more
    // frame.
    runUntil([end] { return Clock::now() >= end - sameMoment; }, u"the wait"_s);
}

// --- Events

void Rehearsal::observe(EventDispatcher& place, Event& event)
{
    static const QSet<QString> runtimesOwn { Event::Added, Event::AddedToStage, Event::Removed, Event::RemovedFromStage, Event::EnterFrame,
        PropertyChangeEvent::Update, PointerEvent::Down, PointerEvent::Move, PointerEvent::Up, PointerEvent::UpOutside, PointerEvent::Click,
        PointerEvent::DoubleClick, PointerEvent::Wheel, PointerEvent::Over, PointerEvent::Out, PointerEvent::RollOver, PointerEvent::RollOut,
        KeyEvent::Down, KeyEvent::Up, FocusEvent::In, FocusEvent::Out, FocusEvent::KeyChange, FocusEvent::PointerChange };
    const presentation::Slide* slide = show().slide();
    const auto* object = slide && !runtimesOwn.contains(event.type()) ? as<DisplayObject>(&place) : nullptr;
    if (!object)
        return;
    const auto isHost = [slide](const DisplayObject* candidate) {
        const auto* host = as<presentation::SlideElement>(candidate);
        return host && host->owner() == slide;
    };
    // Direct children of an element count as well. One event can come by at several of these
    // places, so it is kept once.
    if ((object == slide || isHost(object) || isHost(object->parent())) && !_events.contains(Ref(&event)))
        _events.append(&event);
}

QStringList Rehearsal::takeEvents()
{
    QStringList types;
    for (const Ref<Event>& event : std::exchange(_events, {}))
        types.append(event->type());
    return types;
}

} // namespace rillex::viewer
