/*
 * Checks date arithmetic, calendar questions and mask formatting for formulas. Weekdays and months
 * are turned from names into numbers that start at 0, while QDate counts months from 1, so the two
 * must not be mixed. Expected moments are built from short texts by one helper, which adds
 * midnight where no time is given.
 */
#include "grid/formula/date_utils.h"
#include "printers.h"

#include <gtest/gtest.h>

using namespace rillex;
using namespace rillex::grid;

static QDateTime moment(const QString& text) // 2024-01-31 or 2024-01-31 18:05:09
{
    return QDateTime::fromString(text.size() > 10 ? text : text + u" 00:00:00"_s, u"yyyy-MM-dd HH:mm:ss"_s);
}

TEST(DateUtils, AddsByFieldsThatRunOver)
{
    struct Case {
        DateUnit unit;
        int amount;
        QString start;
        QString expected;
    };
    // A day that the target month lacks runs on into the next one: February 31 is March 3 in 2023
    // and March 2 in the leap year 2024. QDateTime::addMonths would stop at the month's last day
    // instead.
    const std::initializer_list<Case> cases {
        { DateUnit::Month, 1, u"2023-01-31"_s, u"2023-03-03"_s },
        { DateUnit::Month, 1, u"2024-01-31"_s, u"2024-03-02"_s },
        { DateUnit::Year, -1, u"2024-02-29"_s, u"2023-03-01"_s },
        { DateUnit::Week, -1, u"2024-03-05"_s, u"2024-02-27"_s },
        { DateUnit::Hour, 25, u"2024-12-31 23:30:00"_s, u"2025-01-02 00:30:00"_s },
    };
    for (const Case& example : cases)
        EXPECT_EQ(DateUtils::dateAdd(example.unit, example.amount, moment(example.start)), moment(example.expected));
}

TEST(DateUtils, CountsWholeUnitsBetweenDates)
{
    struct Case {
        DateUnit unit;
        QString start;
        QString end;
        qint64 expected;
    };
    // A month or year counts once it is complete, in either direction: January 31 to February 28
    // is 0 months. Days go by the calendar, so one second back over midnight is already -1.
    const std::initializer_list<Case> cases {
        { DateUnit::Month, u"2023-01-31"_s, u"2023-02-28"_s, 0 },
        { DateUnit::Month, u"2024-03-15"_s, u"2022-12-20"_s, -14 },
        { DateUnit::Year, u"2020-02-29"_s, u"2024-02-28"_s, 3 },
        { DateUnit::Year, u"2024-02-28"_s, u"2020-02-29"_s, -3 },
        { DateUnit::Day, u"2024-02-28"_s, u"2024-03-01"_s, 2 },
        { DateUnit::Day, u"2024-03-01"_s, u"2024-02-29 23:59:59"_s, -1 },
        { DateUnit::Minute, u"2024-03-01"_s, u"2024-03-01 01:00:59"_s, 60 },
    };
    for (const Case& example : cases)
        EXPECT_EQ(DateUtils::dateDiff(example.unit, moment(example.start), moment(example.end)), example.expected)
            << example.start.toStdString() << " to " << example.end.toStdString();
}

TEST(DateUtils, KnowsWeeksAndMonths)
{
    const QDate march(2024, 3, 20); // from Friday to Sunday
    EXPECT_EQ(DateUtils::weekOfYear(QDate(2021, 1, 1)), 53);
    EXPECT_EQ(DateUtils::weekOfYear(QDate(2025, 12, 29)), 1);
    // Weeks of a month begin on Sunday: March 2024 has the 1st and 2nd in its first and the 31st
    // alone in its sixth. weekOfYear follows ISO weeks instead, which put January 1, 2021 in week
    // 53.
    EXPECT_EQ(DateUtils::weeksInMonth(march), 6);
    EXPECT_EQ(DateUtils::weeksInMonth(QDate(2015, 2, 1)), 4);
    EXPECT_EQ(DateUtils::totalDayOfWeekInMonth(u"friday"_s, march), 5);
    EXPECT_EQ(DateUtils::dayOfWeekIterationOfMonth(2, u"monday"_s, march), QDate(2024, 3, 11));
    EXPECT_EQ(DateUtils::dayOfWeekIterationOfMonth(DateUtils::LAST, u"monday"_s, march), QDate(2024, 3, 25));
    EXPECT_EQ(DateUtils::dayOfWeekAsNumber(u"sunday"_s), 0);
    EXPECT_EQ(DateUtils::monthAsNumber(u"december"_s), 11);
    EXPECT_EQ(DateUtils::monthAsNumber(u"Dec"_s), -1);
}

TEST(DateUtils, FormatsByMasksThatFit)
{
    const QDateTime date = moment(u"2024-03-05 18:05:09"_s);
    EXPECT_EQ(DateUtils::dateFormat(date, u"dd.mm.yy"_s), u"05.03.24"_s);
    // Y1 is no known part, so the whole mask gives way to month/day/year. L.NN likewise falls back
    // to 6:05 PM.
    EXPECT_EQ(DateUtils::dateFormat(date, u"DD/MM/Y1"_s), u"03/05/24"_s);
    EXPECT_EQ(DateUtils::timeFormat(date, u"L.NN"_s), u"6:05 PM"_s);
    EXPECT_EQ(DateUtils::timeFormat(date, u"L:NN:SS A tzd"_s), u"6:05:09 PM GMT 0530"_s);
    EXPECT_EQ(DateUtils::dateTimeFormat(date), u"03/05/2024 6:05:09 PM"_s);
    EXPECT_EQ(DateUtils::dayOfWeekAsString(date), u"Tuesday"_s);
}
