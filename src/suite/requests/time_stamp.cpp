#include "suite/requests/time_stamp.h"

#include "runtime/time/clock.h"

namespace rillex::suite {

double TimeStamp::getTimeStamp()
{
    return double(Clock::today().toMSecsSinceEpoch());
}

} // namespace rillex::suite
