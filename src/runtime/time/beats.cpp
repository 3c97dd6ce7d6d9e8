/*
 * Turns the uneven frames of the screen into beats at an even rate. Beats::add or a demand for
 * Event::EnterFrame wakes the state and requests a frame. Beats::run then gathers the elapsed
 * time, fires the beats that are due and requests further frames as long as somebody waits.
 */
#include "runtime/time/beats.h"

#include "runtime/event/event_dispatcher.h"
#include "runtime/object/attempt.h"
#include "runtime/time/clock.h"
#include "runtime/time/frames.h"

namespace rillex {

static constexpr double beatMilliseconds = 1000.0 / Beats::perSecond;
static constexpr int mostBeats = 30; // after a long pause the rest is forgotten

namespace {

struct Waiting {
    Weak<const Object> owner;
    Beats::Handler handler;
};

struct BeatState {
    QList<std::shared_ptr<const Waiting>> waiting;
    bool isAwake = false;
    double time = 0; // since the last beat
};

BeatState& beats()
{
    static BeatState only;
    return only;
}

void wake()
{
    // Time starts at zero only when waking from sleep; doing so on every call would lose the part
    // of a beat gathered so far.
    if (!std::exchange(beats().isAwake, true))
        beats().time = 0;
    Frames::request();
}

[[maybe_unused]] const bool awaitsListeners = [] {
    setBroadcastDemand([](const QString& type) {
        if (type == Event::EnterFrame)
            wake();
    });
    return true;
}();

void beat()
{
    const auto waiting = beats().waiting; // others join meanwhile
    for (const auto& one : waiting) {
        // Stays false for a handler whose owner is gone, which is then removed without a call.
        bool goesOn = false;
        if (one->owner)
            attempt(u"a beat"_s, [&] { goesOn = one->handler(); });
        if (!goesOn)
            beats().waiting.removeOne(one);
    }
    broadcast(Event::EnterFrame);
    beats().isAwake = !beats().waiting.isEmpty() || isBroadcastAwaited(Event::EnterFrame);
}

} // namespace

void Beats::add(const Object* owner, const Handler& handler)
{
    beats().waiting.append(std::make_shared<const Waiting>(Waiting { owner, handler }));
    wake();
}

void Beats::run(double elapsed)
{
    if (!beats().isAwake)
        return;
    beats().time += elapsed;
    // A beat lasts 33.33 ms, so 70 ms give two and leave 3.33 for later. The tolerance keeps a
    // beat from slipping a frame when fractions add up to just under its length.
    const int due = int((beats().time + sameMoment) / beatMilliseconds);
    // Takes off all beats that are due, even those over the limit: after 2000 ms 60 are due, 30
    // run at most, and the rest never come.
    beats().time -= due * beatMilliseconds;
    for (int i = 0; i < std::min(due, mostBeats) && beats().isAwake; ++i)
        beat();
    if (beats().isAwake)
        Frames::request();
}

} // namespace rillex
