/*
 * Hands each wait to the one TimerQueue and keeps the shared entry that comes back, so count()
 * still answers after a stop.
 */
#include "runtime/time/timer.h"

#include "runtime/time/timer_queue.h"

namespace rillex {

Timer::Timer() = default;

Timer::~Timer()
{
    stop();
}

void Timer::start(double milliseconds, const Callback<>& tick, int times)
{
    stop();
    _entry = TimerQueue::instance().start(milliseconds, tick, times);
}

void Timer::stop()
{
    if (_entry)
        TimerQueue::instance().stop(_entry);
}

bool Timer::isRunning() const
{
    return _entry && _entry->isRunning;
}

int Timer::count() const
{
    return _entry ? _entry->count : 0;
}

void callLater(double milliseconds, const Callback<>& call)
{
    // The entry isn't kept here; the queue holds it until it fires.
    TimerQueue::instance().start(milliseconds, call, 1);
}

} // namespace rillex
