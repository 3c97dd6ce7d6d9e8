#pragma once

#include <QDate>
#include <QString>

#include <optional>

namespace rillex::grid {

// Which number of a date comes first. Documents have the month first; people type as their cells show dates.
enum class DateOrder { MonthFirst, DayFirst };
DateOrder orderOf(const QString& mask);

// What a text says as a date: how it is written, and its serial number. A time alone has a serial below 1.
struct ParsedDate {
    QString mask;
    double serial = 0;
    bool isSwapped = false; // it makes sense only in the other order: "31/12/2013", month first

    bool isTime() const; // alone
    bool isWhole() const; // nothing of it was taken from today
};

// Recognises typed dates and times, such as "3/14/2013", "14-mar-2013", "Wednesday, March 14, 2013" or "10:30 pm". In "14.3.2013"
// the day comes first in any case. What is left out of a date is taken from today.
class DateParser {
public:
    static std::optional<ParsedDate> parseDate(const QString& text, DateOrder order = DateOrder::MonthFirst);
    static bool canRead(const QDate& date) { return date.year() >= 1000 && date.year() <= 9999; } // once it is a text
};

} // namespace rillex::grid
