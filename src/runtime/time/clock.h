#pragma once

#include <QDateTime>

namespace rillex {

// The one clock that drives timers, frames and tweens. It follows the machine's clock, or stands still until it is moved.
class Clock {
public:
    static double now();      // milliseconds since the application started
    static QDateTime today(); // the local date and time

    static void skip(double milliseconds); // the machine's clock jumps ahead; a standing one stays

    // From here on the clock stands, and advance() moves it.
    static void stand(const QDateTime& date);
    static bool isStanding();
    // In steps of a frame; every timer on the way fires at its own due time.
    static void advance(double milliseconds);
    // Back to the machine's clock, without timers, frames or tweens: for tests.
    static void reset();
};

inline constexpr double frameMilliseconds = 1000.0 / 60;
inline constexpr double sameMoment = 1e-6; // milliseconds; moments are sums of fractions, so that equal ones may differ

} // namespace rillex
