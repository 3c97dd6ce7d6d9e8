/*
 * Keeps a round of playback open until everything started in it has ended. begin() opens the
 * round, await() adds one wait and one part of the join for each thing started, and close() lets
 * the join finish once the parts are in. Each end goes through end(), whether it was told by an
 * event, by the returned callback or by hurry().
 */
#include "diagrams/playback/playback_step.h"

#include "runtime/time/clock.h"
#include "runtime/time/timer.h"

namespace rillex::diagrams {

// It owns the listener for its end, which so is heard once.
struct PlaybackStep::Wait : Object {
    Ending ending;
    Callback<> joined;
};

PlaybackStep::PlaybackStep() = default;

PlaybackStep::~PlaybackStep() = default;

void PlaybackStep::begin(const Callback<>& ended)
{
    _waits.clear();
    _join.begin(ended);
}

void PlaybackStep::close()
{
    // The finish does nothing but must be there, or hurry() would pass over this wait.
    if (_waits.isEmpty())
        callLater(frameMilliseconds, await({ .finish = [] {} }));
    _join.close();
}

PlaybackStep::Wait& PlaybackStep::add(const Ending& ending)
{
    const auto wait = make<Wait>();
    wait->ending = ending;
    wait->joined = _join.part();
    _waits.append(wait);
    return *wait;
}

Callback<> PlaybackStep::await(const Ending& ending)
{
    Wait& wait = add(ending);
    return { &wait, [this, &wait] { end(wait); } };
}

void PlaybackStep::await(EventDispatcher& source, const QString& type, const Ending& ending)
{
    Wait& wait = add(ending);
    source.addEventListener(type, { &wait, [this, &wait](Event&) { end(wait); } });
}

void PlaybackStep::end(Wait& wait)
{
    const Ref<Wait> ended = &wait;
    // Finishing a thing may already have told its end; the second call finds the wait gone and
    // does nothing.
    if (!_waits.removeOne(ended))
        return;
    // What follows is started before this part is given up, so its own waits still join the round.
    ended->ending.then();
    ended->joined();
}

void PlaybackStep::hurry()
{
    // Searched afresh each time, as finishing one wait can remove others or add new ones.
    const auto next = [this]() -> Ref<Wait> {
        const auto found = std::find_if(_waits.cbegin(), _waits.cend(), [](const Ref<Wait>& wait) { return bool(wait->ending.finish); });
        return found == _waits.cend() ? nullptr : *found;
    };
    while (const Ref<Wait> wait = next()) {
        wait->ending.finish();
        end(*wait);
    }
}

void PlaybackStep::abandon()
{
    _join.cancel();
    // The list is emptied first, so an end told while finishing finds no wait and starts nothing.
    for (const Ref<Wait>& wait : std::exchange(_waits, {}))
        wait->ending.finish();
}

} // namespace rillex::diagrams
