#pragma once

#include <QDate>
#include <QString>

#include <optional>

namespace rillex::grid {

// What a text says as a date: how it is written, and its serial number. A time alone has a serial below 1.
struct ParsedDate {
    QString mask;
    double serial = 0;
};

// Recognises typed dates and times, such as "3/14/2013", "14-mar-2013", "Wednesday, March 14, 2013" or "10:30 pm".
// Numbers are read month first. What is left out of a date is taken from today.
class DateParser {
public:
    static std::optional<ParsedDate> parseDate(const QString& text);
    static bool canRead(const QDate& date) { return date.year() >= 1000 && date.year() <= 9999; } // once it is a text
};

} // namespace rillex::grid
