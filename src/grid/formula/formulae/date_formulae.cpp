/*
 * Works out the date and time functions of formulas. Arguments are mostly read as stored text and
 * turned into serials, which count days and hold the time of day as a fraction; where the calendar
 * matters, the serial becomes a QDate. Results leave as serials, plain numbers or, from
 * monthsLater, as text, and input out of range is answered through call.fail. The list at the end
 * ties each function to its name and its result format.
 */
#include "grid/format/date_format_helper.h"
#include "grid/format/date_parser.h"
#include "grid/format/excel_type_converter.h"
#include "grid/formula/date_helper.h"
#include "grid/formula/formula_map.h"
#include "grid/formula/formulae/shared_formulae.h"

namespace rillex::grid {

using namespace FormulaConstants;

// Parts of a date

template <int (QDate::*part)() const, int ofNothing>
static Value datePart(FormulaCall& call)
{
    // The QDate member is a template argument, so each part is a plain function that fits into the
    // list, and its type picks the overload without a calendar. Text that can't be read counts as
    // serial 0.
    const QString text = call.storedText(call.last());
    const double serial = DateHelper::serialDateOrTime(text).value_or(0);
    const QDate day = DateHelper::dayOf(serial);
    if (toNumber(text) < 0 || !day.isValid())
        return call.fail(ERR_NUMBER);
    // Serial 0 has an answer of its own, year 1900, month 0 and day 0, in place of the parts of
    // the QDate.
    return serial == 0 ? ofNothing : (day.*part)();
}

static TimeOfDay timeOfDay(const QString& text)
{
    return DateFormatHelper::getSerialTimeInTermsofHMS(DateHelper::serialDateOrTime(text).value_or(0));
}

static Value hour(FormulaCall& call)
{
    return timeOfDay(call.storedText(call.last())).hours;
}

static Value minute(FormulaCall& call)
{
    const QString text = call.storedText(call.last());
    // Checks the text itself, before it is read as a serial.
    return toNumber(text) < 0 ? call.fail(ERR_NUMBER) : Value(timeOfDay(text).minutes);
}

static Value weekDay(FormulaCall& call)
{
    const int firstDay = call.count() == 2 ? toInteger(call.number(1)) : 1; // 1 Sunday is 1, 2 Monday is 1, 3 Monday is 0
    if (firstDay < 1 || firstDay > 3)
        return call.fail(ERR_NUMBER);
    const double serial = std::floor(DateHelper::serialDateOrTime(call.storedText(0)).value_or(0));
    // Serial 1 counts as a Sunday: (1 + 6) mod 7 is 0. It gives 1, 7 or 6 for a first day of 1, 2
    // or 3, and serial 2, a Monday, gives 2, 1 or 0.
    const int fromSunday = int(std::fmod(serial + 6, 7));
    return firstDay == 1 ? fromSunday + 1 : (fromSunday + 6) % 7 + (firstDay == 2 ? 1 : 0);
}

// Dates from numbers

static constexpr double farthest = 10'000'000; // days, and more than anybody needs of months

static Value date(FormulaCall& call)
{
    double year = call.whole(call.last() - 2);
    const double month = call.whole(call.last() - 1) - 1;
    const double day = call.whole(call.last()) - 1;
    // Checked while these are still doubles, as casting a value that int can't hold is undefined.
    if (year < 0 || year > 9999 || std::abs(month) > farthest || std::abs(day) > farthest)
        return call.fail(ERR_NUMBER);
    // Years from 0 to 100 count from 1900, so 24 is 1924 and 100 is 2000.
    if (year <= 100)
        year += 1900;
    // Months and days are steps from January 1st, so they may run over or under. Month 14 of 2024
    // is February 2025, and day 0 of March 2024 is February 29th.
    const QDate result = QDate(int(year), 1, 1).addMonths(int(month)).addDays(int(day));
    return DateParser::canRead(result) ? Value(ExcelTypeConverter::serialOfDay(result)) : call.fail(ERR_NUMBER);
}

static Value monthsLater(FormulaCall& call)
{
    const auto start = DateHelper::serialDateOrTime(call.storedText(0));
    if (!start)
        return call.fail(ERR_VALUE);
    // The clamp keeps the cast to int in range, and the cast drops a fraction: 1.9 months are 1.
    // addMonths stays within the month it reaches, so January 31st and one month give the last day
    // of February.
    const double months = std::clamp(call.number(1), -farthest, farthest);
    const QDate result = DateHelper::dayOf(*start).addMonths(int(months));
    return DateParser::canRead(result) ? Value(result.toString(u"M/d/yyyy"_s)) : call.fail(ERR_NUMBER);
}

// Days between dates

static std::optional<QDate> dayOfText(const QString& text)
{
    // An empty argument counts as serial 0, while text that can't be read is passed on as NaN.
    const auto serial = DateHelper::serialDateOrTime(text.isEmpty() ? u"0"_s : text);
    const QDate day = DateHelper::dayOf(serial.value_or(notANumber));
    return day.isValid() ? std::optional(day) : std::nullopt;
}

// Every month has 30 days. The first and the last day both count, except from one month's end to another's.
static Value days360(FormulaCall& call)
{
    const auto start = dayOfText(call.storedText(0));
    const auto end = dayOfText(call.storedText(1));
    if (!start || !end)
        return call.fail(ERR_VALUE);
    const int months = 12 * (end->year() - start->year()) + end->month() - start->month();
    const bool areMonthEnds = start->day() == start->daysInMonth() && end->day() == end->daysInMonth();
    // January 1st to 31st gives 0 + 30 - 1 + 1 = 30. January 31st to February 28th 2023 joins two
    // month ends and gives 30 * 1 + 0 = 30.
    return 30 * months + (areMonthEnds ? 0 : std::min(end->day(), 30) - std::min(start->day(), 30) + 1);
}

// From Monday to Friday
static QDate workDaysLater(QDate day, int count)
{
    if (count == 0)
        return day;
    // A weekend steps back to its Friday, so one work day after a Saturday is the Monday. With a
    // count of 0 the day has already returned as it is.
    if (day.dayOfWeek() > Qt::Friday)
        day = day.addDays(Qt::Friday - day.dayOfWeek());
    // Counts work days from the Monday of that week, five to each seven days. Thursday and 3 more
    // give 3 + 3 = 6, which is 7 + 1 days from Monday, and so the Tuesday after. The count must
    // not be negative, which workDay sees to.
    const int fromMonday = day.dayOfWeek() - Qt::Monday + count;
    return day.addDays(fromMonday / 5 * 7 + fromMonday % 5 - (day.dayOfWeek() - Qt::Monday));
}

static Value workDay(FormulaCall& call)
{
    const QString text = call.storedText(0);
    // A number below 0.1 starts at serial 1.
    const double start = toNumber(text) < 0.1 ? 1 : DateHelper::serialDateOrTime(text).value_or(0);
    const double count = call.whole(1);
    const QDate startDay = DateHelper::dayOf(start);
    if (count < 0 || count > farthest || !startDay.isValid())
        return call.fail(ERR_NUMBER);

    const QDate reached = workDaysLater(startDay, int(count));
    const int reachedSerial = ExcelTypeConverter::serialOfDay(reached);
    int holidays = 0; // on the way; the days that they add bring no further ones
    for (int i = 2; i < call.count(); ++i) {
        for (const ListedValue& entry : call.valuesOf(i)) {
            const double holiday = DateHelper::serialDateOrTime(entry.value.toText()).value_or(0);
            // A holiday on the start day takes nothing away, as counting begins after it; one on
            // the day reached does. An entry that can't be read becomes 0 and is never later than
            // the start.
            holidays += holiday > start && holiday <= reachedSerial;
        }
    }
    const QDate result = workDaysLater(reached, holidays);
    return DateParser::canRead(result) ? Value(ExcelTypeConverter::serialOfDay(result)) : call.fail(ERR_NUMBER);
}

const FormulaList& dateFormulae()
{
    using namespace ResultFormats;
    static const ResultFormat day { TYPE_DATE, Given, DEFAULT_DATE_FORMAT };
    static const ResultFormat laterDay { TYPE_DATE, Given, DEFAULT_DATE_FORMAT, Moments };
    static const ResultFormat moment { TYPE_DATE, Given, u"M/D/YYYY H:NN"_s };
    // Names are in lower case, as FormulaMap looks them up that way. "now" keeps the time of day
    // and "today" cuts it off.
    static const FormulaList formulae {
        { u"now"_s, 0, moment, [](FormulaCall&) { return Value(DateHelper::todaysDate()); } },
        { u"today"_s, 0, day, [](FormulaCall&) { return Value(std::floor(DateHelper::todaysDate())); } },
        { u"hour"_s, 1, whole, hour },
        { u"minute"_s, 1, whole, minute },
        { u"year"_s, 1, whole, datePart<&QDate::year, 1900> },
        { u"month"_s, 1, whole, datePart<&QDate::month, 0> },
        { u"date"_s, 3, day, date },
        { u"edate"_s, 2, laterDay, monthsLater },
        { u"day"_s, 1, whole, datePart<&QDate::day, 0> },
        { u"days360"_s, 1, whole, days360 },
        { u"workday"_s, 1, laterDay, workDay },
        { u"weekday"_s, 1, whole, weekDay },
    };
    return formulae;
}

} // namespace rillex::grid
