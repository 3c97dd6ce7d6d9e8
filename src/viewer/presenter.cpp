#include "viewer/presenter.h"

#include "presentation/slide/slide_element_event_constants.h"
#include "runtime/time/clock.h"

namespace rillex::viewer {

using Entry = SlideShow::Entry;

namespace {

constexpr double hurriedSpeed = 8;
constexpr int mostTicks = 600; // ticks; a step that never ends must not hold people for ever
constexpr int mostWishes = 5; // a key that was held for long must not go on for long
constexpr double autoPlayRest = 3000; // milliseconds for reading a slide that has come to its end
constexpr double drawAheadDelay = 900; // its last fades are over by then

} // namespace

Presenter::Presenter(SlideShow& show, Entry entry) : _show(show), _entry(entry)
{
    show.addEventListener(SlideShow::RunEnd, { this, &Presenter::runEnded });
    show.addEventListener(presentation::SlideElementEventConstants::EVENT_ANIMATION_SEQUENCE_COMPLETE, { this, &Presenter::stepEnded });
}

void Presenter::go(Direction direction)
{
    if (_wishes.size() == mostWishes)
        _wishes.removeLast();
    _wishes.append(direction);
    if (_wishes.size() == 1)
        hurry();
}

void Presenter::jumpTo(int position)
{
    _wishes.clear();
    _hurry.stop();
    _rest.stop();
    _show.show(position, _entry);
}

void Presenter::proceed()
{
    while (isWaiting()) {
        const Direction wish = _wishes.takeFirst(); // before the slide that it brings tells of a step
        if (!fulfil(wish)) {
            _wishes.prepend(wish);
            break;
        }
        _hurry.stop();
    }
    // Ticks come a frame apart: each has the clock skip the rest of the time to the next one. A standing clock skips nothing.
    if (isWaiting() && !_hurry.isRunning())
        _hurry.start((Clock::isStanding() ? 1 : hurriedSpeed) * frameMilliseconds, { this, &Presenter::hurry }, Timer::endless);
}

// False when that can't be done yet.
bool Presenter::fulfil(Direction direction)
{
    const bool isPatient = _entry != Entry::Still && !(_hurry.isRunning() && _hurry.count() >= mostTicks);
    const SlideShow::Step step = _show.step(direction);
    if (step == SlideShow::Step::NotYet && isPatient)
        return false;
    const int position = _show.position() + (direction == Direction::On ? 1 : -1);
    if (step == SlideShow::Step::Taken || (position >= 0 && position < _show.count()))
        _rest.stop();
    if (step != SlideShow::Step::Taken)
        _show.show(position, direction == Direction::Back && _entry != Entry::Still ? Entry::FromBehind : _entry);
    return true;
}

void Presenter::hurry()
{
    proceed();
    if (isWaiting())
        Clock::skip((hurriedSpeed - 1) * frameMilliseconds);
}

// Auto-play begins the next step at once, and that is the one that was wished for.
void Presenter::stepEnded()
{
    if (!_show.isAutoPlaying() || !_show.isRunning() || !isWaiting() || _wishes.first() != Direction::On)
        return;
    _wishes.removeFirst();
    if (!isWaiting())
        _hurry.stop();
}

void Presenter::setAutoPlaying(bool autoPlaying)
{
    _show.setAutoPlaying(autoPlaying);
    _rest.stop();
    if (!autoPlaying || !_show.hasArrived())
        return;
    if (_show.slide()->isAnimating() || _show.position() == _show.count() - 1)
        _show.play(); // a run has its manner from its start
    else
        playNextSlide();
}

void Presenter::runEnded()
{
    if (drawsAhead) {
        _idle.start(drawAheadDelay, { this, [this] {
                                         if (!_show.isRunning())
                                             _show.drawAhead();
                                     } });
    }
    if (_show.isAutoPlaying())
        _rest.start(autoPlayRest, { this, &Presenter::playNextSlide });
}

void Presenter::playNextSlide()
{
    if (_show.position() + 1 < _show.count())
        return jumpTo(_show.position() + 1);
    _show.setAutoPlaying(false);
}

} // namespace rillex::viewer
