/*
 * Adds and counts calendar days through Qt; the count is negative when "to" is earlier.
 */
#include "runtime/time/calendar.h"

namespace rillex {

QDateTime addDays(const QDateTime& date, int days)
{
    return date.addDays(days);
}

int daysBetween(const QDateTime& from, const QDateTime& to)
{
    return static_cast<int>(from.date().daysTo(to.date()));
}

} // namespace rillex
