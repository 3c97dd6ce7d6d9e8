/*
 * Moves numbers of objects, or the progress given to a step callback, frame by frame until their
 * time is up. startTween() turns the options into a shared Tween, which Tweens::start() files
 * under its target's address and in the list that frame() goes through. play() finds the start
 * values at the first turn, writes eased values and completes at the last turn. Stopped, taken
 * over, broken or complete, a tween leaves through end(). Callbacks and setters may start or stop
 * tweens meanwhile, so the loops over tweens work on copies.
 */
#include "runtime/time/tween.h"

#include "runtime/object/attempt.h"
#include "runtime/object/properties.h"
#include "runtime/time/clock.h"
#include "runtime/time/frames.h"
#include "runtime/time/timer.h"

namespace rillex {

namespace {

// One number on its way.
struct Track {
    QString name;
    double to = 0;
    double from = 0;
    void (*write)(Object&, const Value&) = nullptr; // null: the target knows the name only
    bool isTaken = false;                           // by a later tween
};

struct Tween {
    Weak<Object> target;
    const Object* address = nullptr; // the target's, also when it is gone
    double begin = 0;                // on the clock, after the delay
    double duration = 0;             // milliseconds
    std::vector<Track> tracks;
    Ease ease;
    Callback<double> step; // gets the number in place of a property
    Callback<> onStart;
    Callback<> onUpdate;
    Callback<> onComplete;
    Callback<> onLost;
    bool isMoving = false;
    bool isOver = false;

    void findStart(Object& object);
    void moveTo(Object& object, double part);
};

// Runs at the first turn, so changes made during the delay count. With a step callback nothing is
// read: the track goes from 0 to 1, and the step gets the eased part itself.
void Tween::findStart(Object& object)
{
    if (step)
        return;
    for (Track& track : tracks) {
        const Property* property = object.properties().find(track.name);
        track.write = property ? property->write : nullptr;
        const double from = (property ? property->read(object) : object.property(track.name)).toNumber();
        // Without a number to start from, the track is at its end from the first write on.
        track.from = std::isnan(from) ? track.to : from;
    }
}

void Tween::moveTo(Object& object, double part)
{
    for (const Track& track : tracks) { // a setter may stop the tween or take tracks; the list stays
        if (isOver)
            return;
        if (track.isTaken)
            continue;
        // The last write is the exact end, free of rounding. Before that, 10 to 30 at a part of
        // 0.25 gives 15.
        const double value = part == 1 ? track.to : track.from + (track.to - track.from) * part;
        if (step)
            step(value);
        else if (track.write)
            track.write(object, value);
        else
            object.setProperty(track.name, value);
    }
}

class Tweens {
public:
    using Entry = std::shared_ptr<Tween>;

    static Tweens& instance();

    void start(const Entry& tween);
    void stop(const Object* target);
    void stop(const Object* target, const QString& property);
    void stopAll();
    bool isMoving(const Object* target) const;

private:
    Tweens();
    void frame();
    void play(const Entry& tween, double now);
    void takeOver(const Tween& tween);
    void takeTrack(const Entry& tween, const QString& name);
    void end(const Entry& tween);
    QList<Entry> tweensOf(const Object* target) const;

    QList<Entry> _tweens; // those that are over leave with the next frame
    // Each list is in the order of the start() calls, on which takeOver() relies. Waiting tweens
    // are in it too.
    QHash<const Object*, QList<Entry>> _byTarget;
};

Tweens& Tweens::instance()
{
    static Tweens& only = *new Tweens; // outlives every target
    return only;
}

Tweens::Tweens()
{
    Frames::add(FrameStep::Animate, [this](double) { frame(); });
}

void Tweens::start(const Entry& tween)
{
    _byTarget[tween->address].append(tween);
    const double now = Clock::now();
    // A waiting tween takes nothing from others yet; a frame is requested for it when the delay is
    // over.
    if (tween->begin > now) {
        _tweens.append(tween);
        callLater(tween->begin - now, [] { Frames::request(); });
        return;
    }
    takeOver(*tween);
    // With no time left, as for a zero duration without delay, the whole tween runs here and never
    // enters _tweens.
    if (now >= tween->begin + tween->duration)
        play(tween, now);
    if (tween->isOver)
        return;
    _tweens.append(tween);
    Frames::request();
}

void Tweens::frame()
{
    const double now = Clock::now();
    for (const Entry& tween : QList(_tweens)) {
        if (!tween->isOver && tween->begin <= now + sameMoment)
            play(tween, now);
    }
    _tweens.removeIf([](const Entry& tween) { return tween->isOver; });
    // Waiting tweens don't keep the frames going, since start() has set a timer for each of them.
    if (std::any_of(_tweens.cbegin(), _tweens.cend(), [](const Entry& tween) { return tween->isMoving; }))
        Frames::request();
}

void Tweens::play(const Entry& tween, double now)
{
    const Ref<Object> target = tween->target.lock();
    const bool isUnbroken = target && attempt(u"a tween"_s, [&] {
        // The first turn. The start values are read after onStart, so what it sets counts; it may
        // also stop the tween.
        if (!std::exchange(tween->isMoving, true)) {
            tween->onStart();
            if (tween->isOver)
                return;
            takeOver(*tween);
            tween->findStart(*target);
        }
        const double passed = now - tween->begin;
        // A zero duration always counts as done here, so the division below is never by zero.
        const bool isDone = passed >= tween->duration - sameMoment;
        tween->moveTo(*target, isDone ? 1 : tween->ease(passed / tween->duration));
        tween->onUpdate();
        if (!isDone || tween->isOver)
            return;
        // end() empties the callbacks and sends onLost, so onComplete is copied and onLost cleared
        // before it. The tween is over by the time complete() runs, which can thus start the next
        // one on the same property.
        const Callback<> complete = tween->onComplete;
        tween->onLost = {};
        end(tween);
        complete();
    });
    // Also reached when complete() itself fails; end() then does nothing, as the tween is over
    // already.
    if (!isUnbroken)
        end(tween);
}

// The walk stops at the tween itself, so one whose delay ends late takes nothing from tweens that
// were started after it.
void Tweens::takeOver(const Tween& tween)
{
    for (const Entry& earlier : tweensOf(tween.address)) {
        if (earlier.get() == &tween)
            return;
        for (const Track& track : tween.tracks) {
            if (!track.isTaken)
                takeTrack(earlier, track.name);
        }
    }
}

// A tween of x and y that loses x goes on with y; when it loses y too, it ends.
void Tweens::takeTrack(const Entry& tween, const QString& name)
{
    bool isTaken = false;
    bool isAnyLeft = false;
    for (Track& track : tween->tracks) {
        if (!track.isTaken && track.name == name)
            isTaken = track.isTaken = true;
        isAnyLeft |= !track.isTaken;
    }
    if (isTaken && !isAnyLeft)
        end(tween);
}

// Works once per tween: the flag is set first, so a call that comes back here returns at once.
// onLost goes through a timer and thus never runs inside the caller's loop.
void Tweens::end(const Entry& tween)
{
    if (std::exchange(tween->isOver, true))
        return;
    const auto group = _byTarget.find(tween->address);
    group->removeOne(tween);
    if (group->isEmpty())
        _byTarget.erase(group);
    if (tween->onLost)
        callLater(0, std::exchange(tween->onLost, {}));
    // What only the callbacks held goes now, and may come back here while it goes.
    const std::tuple released(std::move(tween->step), std::move(tween->onStart), std::move(tween->onUpdate), std::move(tween->onComplete));
}

void Tweens::stop(const Object* target)
{
    for (const Entry& tween : tweensOf(target))
        end(tween);
}

void Tweens::stop(const Object* target, const QString& property)
{
    for (const Entry& tween : tweensOf(target))
        takeTrack(tween, property);
}

// Clears onLost first, so unlike stop() it reports nothing.
void Tweens::stopAll()
{
    for (const Entry& tween : std::exchange(_tweens, {})) {
        tween->onLost = {};
        end(tween);
    }
}

bool Tweens::isMoving(const Object* target) const
{
    const QList<Entry> tweens = tweensOf(target);
    // An earlier object may have had the same address.
    return std::any_of(tweens.cbegin(), tweens.cend(), [target](const Entry& tween) { return tween->target == target; });
}

QList<Tweens::Entry> Tweens::tweensOf(const Object* target) const
{
    return _byTarget.value(target);
}

void startTween(Object* target, double seconds, std::vector<Track> tracks, const Callback<double>& step, const TweenOptions& options)
{
    if (!target)
        return callLater(0, options.onLost);
    const auto tween = std::make_shared<Tween>();
    tween->target = target;
    tween->address = target;
    // A delay of -0.1 puts the begin 100 ms back: a tween of 0.5 seconds then starts at a part of
    // 0.2, before easing.
    tween->begin = Clock::now() + (std::isfinite(options.delay) ? options.delay * 1000 : 0);
    tween->duration = std::isfinite(seconds) ? std::max(0.0, seconds * 1000) : 0;
    tween->tracks = std::move(tracks);
    tween->ease = options.ease ? options.ease : ease::quadOut;
    tween->step = step;
    tween->onStart = options.onStart;
    tween->onUpdate = options.onUpdate;
    tween->onComplete = options.onComplete;
    tween->onLost = options.onLost;
    Tweens::instance().start(tween);
}

} // namespace

void tween(Object* target, double seconds, const TweenEnds& ends, const TweenOptions& options)
{
    std::vector<Track> tracks;
    tracks.reserve(ends.size());
    for (const auto& [name, to] : ends)
        tracks.push_back({ .name = name, .to = to });
    startTween(target, seconds, std::move(tracks), {}, options);
}

void tweenSteps(Object* target, const QString& name, double seconds, const Callback<double>& step, const TweenOptions& options)
{
    startTween(target, seconds, { { .name = name, .to = 1 } }, step, options);
}

void stopTweens(const Object* target)
{
    Tweens::instance().stop(target);
}

void stopTweens(const Object* target, const QString& property)
{
    Tweens::instance().stop(target, property);
}

void stopAllTweens()
{
    Tweens::instance().stopAll();
}

bool isTweening(const Object* target)
{
    return Tweens::instance().isMoving(target);
}

} // namespace rillex
