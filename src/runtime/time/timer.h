#pragma once

#include "runtime/object/callback.h"

#include <memory>

namespace rillex {

// Calls back after some time. It belongs to whoever waits: once stopped or destroyed it never fires again.
//
//     _nextTank.start(6000, { this, &DashBoardScreen::showNextTank });
class Timer {
public:
    Timer();
    ~Timer();
    Timer(const Timer&) = delete;
    Timer& operator=(const Timer&) = delete;

    static constexpr int endless = 0;

    // Starts afresh if it runs already.
    void start(double milliseconds, const Callback<>& tick, int times = 1);
    void stop();
    bool isRunning() const;
    int count() const; // ticks since the start

private:
    struct Entry;
    std::shared_ptr<Entry> _entry;
    friend class TimerQueue;
};

// A call that nobody needs to cancel: it ends with the callback's owner.
void callLater(double milliseconds, const Callback<>& call);

} // namespace rillex
