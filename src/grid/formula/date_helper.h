#pragma once

#include <QDateTime>

#include <optional>

namespace rillex::grid {

// Serial numbers, as the date functions need them.
class DateHelper {
public:
    // Of a date, a time or a number; 1 and 0 for true and false; nothing for other texts and below 0.
    static std::optional<double> serialDateOrTime(const QString& text);
    static QDate dayOf(double serial); // invalid beyond the year 9999
    static double todaysDate(); // with the time of day
};

} // namespace rillex::grid
