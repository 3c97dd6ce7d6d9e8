#include "runtime/time/frames.h"

#include "runtime/object/attempt.h"
#include "runtime/time/beats.h"
#include "runtime/time/clock.h"

#include <QTimer>

namespace rillex {

namespace {

struct Handler {
    Callback<double> call;
    bool isRemoved = false;
};

struct State {
    std::array<QList<std::shared_ptr<Handler>>, 3> handlers; // by step
    bool isRequested = false;
    double requestedAt = 0;        // when the next frame was asked for
    std::optional<double> running; // the moment of the frame under way
    Callback<> schedule;
    QTimer timer; // where the host has no schedule
    double beat = 0;
};

void runByTimer()
{
    if (Frames::isRequested() && !Clock::isStanding())
        Frames::run();
}

State& state()
{
    static State& only = *[] {
        auto* made = new State; // outlives whoever takes its handler back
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
    if (state().schedule) {
        state().schedule();
        return;
    }
    const double now = Clock::now();
    state().beat = std::max(state().beat + frameMilliseconds, now);
    state().timer.start(static_cast<int>(std::ceil(state().beat - now)));
}

void runStep(FrameStep step, double elapsed)
{
    auto& handlers = state().handlers[static_cast<std::size_t>(step)];
    handlers.removeIf([](const auto& handler) { return !handler->call; });
    for (const auto& handler : QList(handlers)) { // they come and go meanwhile
        if (!handler->isRemoved)
            attempt(u"a frame"_s, [&] { handler->call(elapsed); });
    }
}

} // namespace

void Frames::add(FrameStep step, const Callback<double>& handler)
{
    state().handlers[static_cast<std::size_t>(step)].append(std::make_shared<Handler>(Handler { handler }));
}

void Frames::remove(FrameStep step, const Callback<double>& handler)
{
    state().handlers[static_cast<std::size_t>(step)].removeIf([&](const auto& other) {
        const bool isMeant = other->call == handler;
        other->isRemoved |= isMeant;
        return isMeant;
    });
}

void Frames::request()
{
    if (std::exchange(state().isRequested, true))
        return;
    state().requestedAt = state().running.value_or(Clock::now());
    scheduleFrame();
}

bool Frames::isRequested()
{
    return state().isRequested;
}

void Frames::setSchedule(const Callback<>& schedule)
{
    state().schedule = schedule;
    if (state().isRequested)
        scheduleFrame();
}

void Frames::run()
{
    const double now = Clock::now();
    const double elapsed = state().isRequested ? now - state().requestedAt : 0;
    state().isRequested = false;
    state().running = now;
    runStep(FrameStep::Animate, elapsed);
    Beats::run(elapsed);
    runStep(FrameStep::Layout, elapsed);
    runStep(FrameStep::Paint, elapsed);
    state().running.reset();
}

void Frames::runNow()
{
    runStep(FrameStep::Layout, 0);
    runStep(FrameStep::Paint, 0);
}

void Frames::reset()
{
    state().isRequested = false;
    state().timer.stop();
    state().beat = 0;
}

} // namespace rillex
