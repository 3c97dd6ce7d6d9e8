#include "runtime/time/timer_queue.h"

#include "runtime/object/attempt.h"
#include "runtime/time/clock.h"

namespace rillex {

// Timers that start themselves anew without a wait would never let the time pass.
static constexpr double shortestWait = 1;
static constexpr double longestAlarm = 24 * 60 * 60 * 1000;

TimerQueue& TimerQueue::instance()
{
    static TimerQueue& queue = *new TimerQueue; // outlives every timer
    return queue;
}

TimerQueue::TimerQueue()
{
    _alarm.setSingleShot(true);
    _alarm.setTimerType(Qt::PreciseTimer);
    QObject::connect(&_alarm, &QTimer::timeout, [this] { ring(); });
}

TimerQueue::Entry TimerQueue::start(double milliseconds, const Callback<>& tick, int times)
{
    const double interval = std::max(shortestWait, milliseconds);
    const auto entry = std::make_shared<Timer::Entry>(Timer::Entry { .tick = tick, .interval = interval, .times = times });
    insert(entry, Clock::now() + interval);
    return entry;
}

void TimerQueue::stop(const Entry& entry)
{
    if (!std::exchange(entry->isRunning, false))
        return;
    const bool wasNext = *_entries.begin() == entry;
    _entries.erase(entry);
    if (wasNext)
        setAlarm();
}

void TimerQueue::clear()
{
    for (const Entry& entry : std::exchange(_entries, {}))
        entry->isRunning = false;
    setAlarm();
}

double TimerQueue::nextDue() const
{
    return _entries.empty() ? std::numeric_limits<double>::infinity() : (*_entries.begin())->due;
}

void TimerQueue::fireNext()
{
    const Entry entry = *_entries.begin();
    stop(entry);
    ++entry->count;
    if (entry->tick && (entry->times == Timer::endless || entry->count < entry->times)) {
        // The beat is kept; ticks that a pause has swallowed are not made up for.
        const double missed = std::floor((Clock::now() - entry->due) / entry->interval);
        insert(entry, entry->due + entry->interval * (1 + std::max(0.0, missed)));
    }
    attempt(u"a timer"_s, entry->tick);
}

void TimerQueue::insert(const Entry& entry, double due)
{
    entry->due = due;
    entry->turn = ++_turns;
    entry->isRunning = true;
    _entries.insert(entry);
    if (*_entries.begin() == entry)
        setAlarm();
}

void TimerQueue::setAlarm()
{
    if (_entries.empty() || Clock::isStanding())
        _alarm.stop();
    else
        _alarm.start(static_cast<int>(std::ceil(std::clamp(nextDue() - Clock::now(), 0.0, longestAlarm))));
}

void TimerQueue::ring()
{
    // Timers that get due meanwhile wait for the next alarm: other events have their turn first.
    const double now = Clock::now();
    while (!Clock::isStanding() && nextDue() <= now)
        fireNext();
    setAlarm();
}

} // namespace rillex
