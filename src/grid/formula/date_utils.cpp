/*
 * Computes with dates, counts weekdays in months and writes dates by masks. Arithmetic first moves
 * both sides to UTC with their fields unchanged, so that each day has 24 hours, and dateAdd()
 * turns the result back into local time. Years and months are counted by the calendar, the other
 * units by their length in milliseconds. The three public format functions differ in the fields
 * they allow and in their standard mask, and share format().
 */
#include "grid/formula/date_utils.h"

#include "grid/format/date_mask.h"
#include "grid/format/date_parser.h"

#include <QRegularExpression>

namespace rillex::grid {

// Arithmetic

static QDateTime onTheWall(const QDateTime& date)
{
    // Takes over the fields as they are. toUTC() would shift them by the offset.
    return QDateTime(date.date(), date.time(), Qt::UTC);
}

static QDateTime addMonths(const QDateTime& date, int months)
{
    const QDate first(date.date().year(), date.date().month(), 1);
    // Counts the days from the first of the target month, since QDate::addMonths() would clip 31
    // January to the end of February. 1 February and 30 days make 3 March in a common year.
    return QDateTime(first.addMonths(months).addDays(date.date().day() - 1), date.time(), Qt::UTC);
}

static qint64 millisecondsOf(DateUnit unit)
{
    switch (unit) {
    case DateUnit::Week:
        return 7 * 86'400'000;
    case DateUnit::Day:
        return 86'400'000;
    case DateUnit::Hour:
        return 3'600'000;
    case DateUnit::Minute:
        return 60'000;
    case DateUnit::Second:
        return 1000;
    // Years and months have no fixed length and would end up here as one millisecond, so callers
    // deal with them beforehand.
    default:
        return 1;
    }
}

QDateTime DateUtils::dateAdd(DateUnit unit, int amount, const QDateTime& date)
{
    const bool isByMonths = unit == DateUnit::Year || unit == DateUnit::Month;
    const QDateTime start = onTheWall(date);
    // The length is a qint64, so the product is computed in 64 bits, even for many weeks.
    const QDateTime result
        = isByMonths ? addMonths(start, unit == DateUnit::Year ? 12 * amount : amount) : start.addMSecs(amount * millisecondsOf(unit));
    return QDateTime(result.date(), result.time());
}

static qint64 wholeMonths(const QDateTime& start, const QDateTime& end)
{
    // Swapping the two makes the count round toward 0 in both directions.
    if (end < start)
        return -wholeMonths(end, start);
    const int months = 12 * (end.date().year() - start.date().year()) + end.date().month() - start.date().month();
    const auto momentOfMonth = [](const QDateTime& date) { return std::pair(date.date().day(), date.time()); };
    // The last month counts only once its day and time are reached: from 31 January to 28 February
    // is 0 months, although the month numbers differ by 1.
    return momentOfMonth(end) < momentOfMonth(start) ? months - 1 : months;
}

qint64 DateUtils::dateDiff(DateUnit unit, const QDateTime& start, const QDateTime& end)
{
    if (unit == DateUnit::Year || unit == DateUnit::Month)
        return wholeMonths(onTheWall(start), onTheWall(end)) / (unit == DateUnit::Year ? 12 : 1);
    const qint64 length = millisecondsOf(unit);
    const qint64 difference = onTheWall(start).msecsTo(onTheWall(end));
    // Division cuts toward 0, so negative differences are first moved down to round below: one
    // hour back is -1 day, and exactly 24 hours back is also -1.
    return (difference - (difference < 0 ? length - 1 : 0)) / length;
}

// Weeks and months

int DateUtils::weeksInMonth(const QDate& date)
{
    // The days of the first week that belong to the month before. A month of 30 days that begins
    // on Saturday has 6 of them: (6 + 30 + 6) / 7 gives 6 weeks.
    const int daysBefore = dayOfWeek(date.addDays(1 - date.day()));
    return (daysBefore + date.daysInMonth() + 6) / 7;
}

int DateUtils::totalDayOfWeekInMonth(const QString& weekDay, const QDate& date)
{
    const QDate first = dayOfWeekIterationOfMonth(1, weekDay, date);
    // With the first one on the 3rd of a month of 31 days, 28 / 7 + 1 gives 5: the 3rd, 10th,
    // 17th, 24th and 31st.
    return (date.daysInMonth() - first.day()) / 7 + 1;
}

QDate DateUtils::dayOfWeekIterationOfMonth(int iteration, const QString& weekDay, const QDate& date)
{
    const QDate firstOfMonth = date.addDays(1 - date.day());
    // Adding 7 keeps the remainder from going negative. When the month begins on Wednesday, 3, the
    // first Sunday, 0, is 4 days later, on the 5th.
    const QDate first = firstOfMonth.addDays((dayOfWeekAsNumber(weekDay) - dayOfWeek(firstOfMonth) + 7) % 7);
    // Must return before the total is asked for, because totalDayOfWeekInMonth() calls back with 1
    // and the two would never end.
    if (iteration == 1)
        return first;
    const int total = totalDayOfWeekInMonth(weekDay, date);
    // Asking for the fifth where there are four gives the fourth, 21 days after the first.
    return first.addDays(7 * ((iteration == LAST || iteration > total ? total : iteration) - 1));
}

// Names

bool DateUtils::isDate(const QString& text)
{
    constexpr double firstOf1970 = 25569;
    const auto date = DateParser::parseDate(text);
    // Times of day have serials below 1 and fail here, as does midnight of 1 January 1970 itself.
    return date && date->serial > firstOf1970;
}

int DateUtils::dayOfWeekAsNumber(const QString& name)
{
    const qsizetype fromMonday = weekDayNames().indexOf(name);
    // The list begins with Monday at 0, so Monday becomes 1, and Sunday, at 6, becomes 0.
    return fromMonday < 0 ? -1 : int(fromMonday + 1) % 7;
}

int DateUtils::monthAsNumber(const QString& name)
{
    return int(monthNames().indexOf(name));
}

// Masks

static QString timeZone(const QDateTime& date) // "GMT -0500", "GMT 0530"
{
    const int minutes = date.offsetFromUtc() / 60;
    // The sign is written apart, since a QTime wraps at midnight: -300 minutes would show as 1900.
    const QString clock = QTime(0, 0).addSecs(60 * std::abs(minutes)).toString(u"HHmm"_s);
    return u"GMT "_s + (minutes < 0 ? u"-"_s : QString()) + clock;
}

static QString format(const QDateTime& date, const QString& mask, const QRegularExpression& allowed, const QString& standard)
{
    // One field that isn't allowed discards the whole mask, and so does an empty one.
    const QString valid = allowed.match(mask).hasMatch() ? mask : standard;
    const qsizetype zone = valid.indexOf(u"TZD"_s, 0, Qt::CaseInsensitive);
    if (!date.isValid() || zone < 0)
        return formatDate(date, valid.toUpper());
    // The zone is cut out before formatting, as formatDate() would take the D in "TZD" for a day.
    return formatDate(date, valid.left(zone).toUpper()) + timeZone(date) + formatDate(date, valid.sliced(zone + 3).toUpper());
}

QString DateUtils::dateFormat(const QDateTime& date, const QString& mask)
{
    // Letters of a time aren't allowed, so "YYYY-MM-DD HH" gives way to "MM/DD/YY".
    static const QRegularExpression allowed(u"^([YMDE]|\\W)+$"_s, QRegularExpression::CaseInsensitiveOption);
    return format(date, mask, allowed, u"MM/DD/YY"_s);
}

QString DateUtils::timeFormat(const QDateTime& date, const QString& mask)
{
    // Minutes are N here. "HH:MM" has a field of dates and gives way to "L:NN A", as does "HH.NN"
    // for its point.
    static const QRegularExpression allowed(u"^([A:JHKLNS\\s]|TZD)+$"_s, QRegularExpression::CaseInsensitiveOption);
    return format(date, mask, allowed, u"L:NN A"_s);
}

QString DateUtils::dateTimeFormat(const QDateTime& date, const QString& mask)
{
    static const QRegularExpression allowed(u"^([YMDEAJHKLNS]|TZD|\\W)+$"_s, QRegularExpression::CaseInsensitiveOption);
    return format(date, mask, allowed, u"MM/DD/YY L:NN:SS A"_s);
}

} // namespace rillex::grid
