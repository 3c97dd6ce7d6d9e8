#pragma once

namespace rillex::suite {

// What requests carry so that nobody answers them from a cache: milliseconds since 1970, UTC.
class TimeStamp {
public:
    static double getTimeStamp();
};

} // namespace rillex::suite
