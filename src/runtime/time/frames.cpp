/*
 * Runs the handlers of a frame step by step, normally once somebody has asked for the frame.
 * Frames::request notes the wish and lets the host's schedule, or else a single-shot timer, bring
 * about Frames::run. On a standing clock nothing is scheduled, as Clock::advance calls run itself.
 * Whoever requests again during a run gets the next frame.
 */
#include "runtime/time/frames.h"

#include "runtime/object/attempt.h"
#include "runtime/time/beats.h"
#include "runtime/time/clock.h"

#include <QTimer>

namespace rillex {

namespace {

struct Handler {
    Callback<double> call;
    // Shared with the copy of the list that runStep goes through, so that a handler removed during
    // a step is not called any more in it.
    bool isRemoved = false;
};

struct FrameState {
    std::array<QList<std::shared_ptr<Handler>>, 3> handlers; // by step
    bool isRequested = false;
    double requestedAt = 0;        // when the next frame was asked for
    std::optional<double> running; // the moment of the frame under way
    Callback<> schedule;
    QTimer timer; // where the host has no schedule
    double timerDue = 0;
};

void runByTimer()
{
    // The timer may still fire after the clock was made to stand or the frame was run in another
    // way.
    if (Frames::isRequested() && !Clock::isStanding())
        Frames::run();
}

FrameState& frames()
{
    static FrameState& only = *[] {
        auto* made = new FrameState; // outlives whoever takes its handler back
        made->timer.setSingleShot(true);
        made->timer.setTimerType(Qt::PreciseTimer);
        QObject::connect(&made->timer, &QTimer::timeout, &runByTimer);
        return made;
    }();
    return only;
}

void scheduleFrame()
{
    if (Clock::isStanding())
        return;
    if (frames().schedule) {
        frames().schedule();
        return;
    }
    const double now = Clock::now();
    // Keeps the rhythm by counting from the last due time, or starts from now after a rest. If
    // that was 100 and it is 105, the next is due at 116.67; the wait of 11.67 is rounded up to
    // 12, so that the frame does not come early.
    frames().timerDue = std::max(frames().timerDue + frameMilliseconds, now);
    frames().timer.start(static_cast<int>(std::ceil(frames().timerDue - now)));
}

void runStep(FrameStep step, double elapsed)
{
    auto& handlers = frames().handlers[static_cast<std::size_t>(step)];
    handlers.removeIf([](const auto& handler) { return !handler->call; });
    for (const auto& handler : QList(handlers)) { // they come and go meanwhile
        if (!handler->isRemoved)
            attempt(u"a frame"_s, [&] { handler->call(elapsed); });
    }
}

} // namespace

void Frames::add(FrameStep step, const Callback<double>& handler)
{
    frames().handlers[static_cast<std::size_t>(step)].append(std::make_shared<Handler>(Handler { handler }));
}

void Frames::remove(FrameStep step, const Callback<double>& handler)
{
    frames().handlers[static_cast<std::size_t>(step)].removeIf([&](const auto& other) {
        const bool isMeant = other->call == handler;
        other->isRemoved |= isMeant;
        return isMeant;
    });
}

void Frames::request()
{
    if (std::exchange(frames().isRequested, true))
        return;
    // Within a frame, time counts from its start, so the work of its handlers is not lost. If a
    // frame of moment 100 asks at 105 and the next runs at 117, elapsed is 17 and not 12.
    frames().requestedAt = frames().running.value_or(Clock::now());
    scheduleFrame();
}

bool Frames::isRequested()
{
    return frames().isRequested;
}

void Frames::setSchedule(const Callback<>& schedule)
{
    frames().schedule = schedule;
    // The new schedule has not heard of a frame that was requested before it was set.
    if (frames().isRequested)
        scheduleFrame();
}

void Frames::run()
{
    const double now = Clock::now();
    const double elapsed = frames().isRequested ? now - frames().requestedAt : 0;
    // Cleared before the steps, because a request made by a handler is for the next frame and
    // would be lost if this came later.
    frames().isRequested = false;
    frames().running = now;
    runStep(FrameStep::Animate, elapsed);
    Beats::run(elapsed);
    runStep(FrameStep::Layout, elapsed);
    runStep(FrameStep::Paint, elapsed);
    frames().running.reset();
}

// Passes no elapsed time and leaves a pending request as it is, so the regular frame still comes.
void Frames::runNow()
{
    runStep(FrameStep::Layout, 0);
    runStep(FrameStep::Paint, 0);
}

// Handlers and the host's schedule stay in place.
void Frames::reset()
{
    frames().isRequested = false;
    frames().timer.stop();
    frames().timerDue = 0;
}

} // namespace rillex
