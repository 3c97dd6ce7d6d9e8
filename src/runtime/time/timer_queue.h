#pragma once

#include "runtime/time/timer.h"

#include <QTimer>

#include <set>

namespace rillex {

struct Timer::Entry {
    Callback<> tick;
    double interval = 0;
    int times = 1;
    double due = 0;
    quint64 turn = 0; // among timers that are due together
    int count = 0;
    bool isRunning = false;
};

// All running timers in the order in which they are due. On the machine's clock an alarm is set for the first of them;
// a standing clock fires them as it is moved.
class TimerQueue {
public:
    using Entry = std::shared_ptr<Timer::Entry>;

    static TimerQueue& instance();

    Entry start(double milliseconds, const Callback<>& tick, int times);
    void stop(const Entry& entry);
    void clear();

    double nextDue() const; // infinite when no timer runs
    void fireNext();
    void setAlarm(); // again when the clock has jumped

private:
    struct Sooner {
        bool operator()(const Entry& one, const Entry& other) const { return std::tie(one->due, one->turn) < std::tie(other->due, other->turn); }
    };

    TimerQueue();
    void insert(const Entry& entry, double due);
    void ring();

    std::set<Entry, Sooner> _entries;
    quint64 _turns = 0;
    QTimer _alarm;
};

} // namespace rillex
