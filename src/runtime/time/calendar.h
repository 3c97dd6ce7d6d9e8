#pragma once

#include <QDateTime>

namespace rillex {

// Days as people count them: a day on which the clocks change is one day too.
QDateTime addDays(const QDateTime& date, int days);
int daysBetween(const QDateTime& from, const QDateTime& to); // by their dates, whatever the time of day

} // namespace rillex
