#pragma once

#include <QDateTime>

namespace rillex::grid {

enum class DateUnit { Year, Month, Week, Day, Hour, Minute, Second, Millisecond };

// Arithmetic with dates and times as the wall clock shows them: when the clocks change, no hour is lost or won. Weekdays and
// months go by their full English names in lower case.
class DateUtils {
public:
    static constexpr int LAST = -1; // the last occurrence

    // Fields run over: a month after 31 January is 3 March, or 2 March in a leap year.
    static QDateTime dateAdd(DateUnit unit, int amount, const QDateTime& date);
    // Whole units, rounded down; years and months toward 0.
    static qint64 dateDiff(DateUnit unit, const QDateTime& start, const QDateTime& end);

    static int dayOfWeek(const QDate& date) { return date.dayOfWeek() % 7; } // from Sunday, 0
    static int dayOfYear(const QDate& date) { return date.dayOfYear(); } // from 1
    static int weekOfYear(const QDate& date) { return date.weekNumber(); } // by ISO 8601
    static int daysInMonth(const QDate& date) { return date.daysInMonth(); }
    static int daysInYear(const QDate& date) { return date.daysInYear(); }
    static bool isLeapYear(const QDate& date) { return daysInYear(date) > 365; }
    static int weeksInMonth(const QDate& date); // that begin on Sunday, the broken ones too

    static int totalDayOfWeekInMonth(const QString& weekDay, const QDate& date);
    static QDate dayOfWeekIterationOfMonth(int iteration, const QString& weekDay, const QDate& date); // from 1

    static bool isDate(const QString& text); // after 1 January 1970
    static int dayOfWeekAsNumber(const QString& name); // from Sunday, 0; -1 for other words
    static int monthAsNumber(const QString& name); // from January, 0
    static QString dayOfWeekAsString(const QDateTime& date) { return dateFormat(date, u"EEEE"_s); }
    static QString monthAsString(const QDateTime& date) { return dateFormat(date, u"MMMM"_s); }

    // By a mask, see formatDate(), where "TZD" is the time zone. One with fields that don't belong there gives way to the
    // standard one.
    static QString dateFormat(const QDateTime& date, const QString& mask = u"MM/DD/YY"_s);
    static QString timeFormat(const QDateTime& date, const QString& mask = u"L:NN A"_s);
    static QString dateTimeFormat(const QDateTime& date, const QString& mask = u"MM/DD/YYYY L:NN:SS A"_s);
};

} // namespace rillex::grid
