/*
 * Checks the way from a text to a date serial and back: the parser finds a mask and a serial, the
 * format helper turns a value into text by a mask, and the converter maps serials to days and
 * reduces times, fractions, currencies and percentages to plain number texts. A serial counts
 * days, with the time of day as its fraction, so 41347.25 is 6:00 on March 14, 2013. The date
 * tests run under a stopped clock, because parts left out of a text are filled from today.
 */
#include "grid/format/date_format_helper.h"
#include "grid/format/date_parser.h"
#include "grid/format/excel_type_converter.h"
#include "printers.h"
#include "runtime/time/clock.h"

#include <gtest/gtest.h>

using namespace rillex;
using namespace rillex::grid;

namespace {

class Dates : public testing::Test {
protected:
    // The expected serials of texts without a year hold just for this day. The clock is static
    // state and would stay stopped for later tests without the reset in the destructor.
    Dates() { Clock::stand(QDateTime(QDate(2026, 2, 11), QTime(14, 24))); }
    ~Dates() override { Clock::reset(); }
};

TEST_F(Dates, AreRecognisedAsPeopleWriteThem)
{
    // Slashes are read month first unless that gives no month, as in 31/12/2013, while dots put
    // the day first. The year 30 becomes 2030 but 31 becomes 1931. After a month's name 29 is a
    // year, so feb 29 is February 1, 2029. 25:00 is no hour of a day and is read as 25 minutes.
    const struct {
        QString text;
        QString mask;
        double serial;
    } cases[] = {
        { u"3/14/2013"_s, u"M/DD/YYYY"_s, 41347 },
        { u" 14-Mar-2013 "_s, u"DD-MMM-YYYY"_s, 41347 },
        { u"March 14, 2013"_s, u"MMMM DD,YYYY"_s, 41347 },
        { u"Wednesday, March 14, 2013"_s, u"EEEE,MMMM DD,YYYY"_s, 41347 },
        { u"5 mar 2013"_s, u"D-MMM YYYY"_s, 41338 },
        { u"31/12/2013"_s, u"DD/MM/YYYY"_s, 41639 },
        { u"13-03-14"_s, u"DD-MM-YY"_s, 41711 },
        { u"1/1/30"_s, u"M/D/YY"_s, 47484 },
        { u"1/1/31"_s, u"M/D/YY"_s, 11324 },
        { u"2/29/00"_s, u"M/DD/YY"_s, 36585 },
        { u"2/28/1900"_s, u"M/DD/YYYY"_s, 59 },
        { u"3/1/1900"_s, u"M/D/YYYY"_s, 61 },
        { u"3/45"_s, u"MMM-YY"_s, 16497 },
        { u"mar 2013"_s, u"MMM YYYY"_s, 41334 },
        { u"feb 29"_s, u"MMM YY"_s, 47150 },
        { u"Feb 29, 2028"_s, u"MMM DD,YYYY"_s, 46812 },
        { u"14.3.2013"_s, u"DD.M.YYYY"_s, 41347 },
        { u"04.03.13 6:00"_s, u"DD.MM.YY L:NN"_s, 41337.25 },
        // What is left out comes from today, 11 February 2026
        { u"3/14"_s, u"D-MMM"_s, 46095 },
        { u"3 14"_s, u"M DD"_s, 46095 },
        { u"5"_s, u"M"_s, 46143 },
        { u"2013"_s, u"YYYY"_s, 41306 },
        // Times
        { u"10:30"_s, u"L:NN"_s, 0.4375 },
        { u"10:30 pm"_s, u"L:NN A"_s, 0.9375 },
        { u"12:30 am"_s, u"L:NN A"_s, 30 / 1440.0 },
        { u"6 pm"_s, u"L :NNA"_s, 0.75 },
        { u"25:00"_s, u"NN:L"_s, 25 / 1440.0 },
        { u"3/14/2013 10:30 pm"_s, u"M/DD/YYYY L:NN A"_s, 41347.9375 },
        { u"March 14, 2013 6:00 AM"_s, u"MMMM DD,YYYY L:NN A"_s, 41347.25 },
        { u"3/14/1905 12:00"_s, u"M/DD/YYYY L:NN"_s, 1900.5 },
    };
    for (const auto& [text, mask, serial] : cases) {
        const auto date = DateParser::parseDate(text);
        ASSERT_TRUE(date) << text.toStdString();
        EXPECT_EQ(date->mask, mask) << text.toStdString();
        EXPECT_DOUBLE_EQ(date->serial, serial) << text.toStdString();
    }
}

TEST_F(Dates, AreNotSeenInOtherTexts)
{
    // Many of these come near a date: 1 1/2 is a fraction, Oct 12-14 a span of days. 2/29/2013
    // names a day which that year does not have, and in 3.14.2013 the dots put the day first,
    // which leaves 14 as the month.
    for (const QString& text : { QString(), u" "_s, u"3 5"_s, u"2/29/2013"_s, u"4/31/2013"_s, u"0/5/2013"_s, u"1/1/250"_s, u"12.5"_s, u"1e5"_s,
             u"hello"_s, u"10am"_s, u"3//14"_s, u"3/14/"_s, u"mar"_s, u"monday"_s, u"march, 14"_s, u"3/14 mar"_s, u"2026/27"_s, u"1,2,3"_s,
             u"Oct 12-14"_s, u"24-26 dec"_s, u"9:00-12"_s, u"10-12 am"_s, u"1.2.3"_s, u"3.14.2013"_s, u"12 34"_s, u"1 1/2"_s, u"2026-001"_s,
             u"001/2026"_s, u"12-034"_s, u"12-0034"_s })
        EXPECT_FALSE(DateParser::parseDate(text)) << text.toStdString();
}

TEST_F(Dates, AreShownByMasks)
{
    // Serials 60 and 61 both show March 1, 1900: spreadsheets count a February 29, 1900 that never
    // was, and a QDate cannot hold it. MM means minutes next to hours or seconds and the month
    // elsewhere. 0.999999 is 86399.9 seconds, which rounds up to midnight. A value that gives no
    // date comes back unchanged.
    const struct {
        QString value;
        QString mask;
        QString shown;
    } cases[] = {
        { u"0"_s, u"MM/DD/YYYY"_s, u"12/31/1899"_s },
        { u"1"_s, u"MM/DD/YYYY"_s, u"01/01/1900"_s },
        { u"59"_s, u"MM/DD/YYYY"_s, u"02/28/1900"_s },
        { u"60"_s, u"MM/DD/YYYY"_s, u"03/01/1900"_s },
        { u"61"_s, u"MM/DD/YYYY"_s, u"03/01/1900"_s },
        { u"5"_s, u"MM/DD/YYYY"_s, u"01/05/1900"_s }, // a serial, not the month of May
        { u"2013"_s, u"MM/DD/YYYY"_s, u"07/05/1905"_s }, // nor a year
        { u"41347"_s, u"EEEE, MMMM D, YY"_s, u"Thursday, March 14, 13"_s },
        { u"3/4/2013"_s, u"D/M EEE MMM"_s, u"4/3 Mon Mar"_s },
        { u"0.5"_s, u"L:NN:SS A"_s, u"12:00:00 PM"_s },
        { u"74"_s, u"L:NN:SS A"_s, u"12:00:00 AM"_s },
        { u"74.75"_s, u"DD H:N J K"_s, u"14 18:0 18 6"_s },
        { u"0.999999"_s, u"L:NN:SS A"_s, u"12:00:00 AM"_s },
        { u"8/5/2027 17:42:09"_s, u"DD.MM.YYYY H:MM, MM:SS M/D"_s, u"05.08.2027 17:42, 42:09 8/5"_s },
        { u"abc"_s, u"MM/DD/YYYY"_s, u"abc"_s },
        { u"12abc"_s, u"MM/DD/YYYY"_s, u"12abc"_s },
        { u"1e300"_s, u"MM/DD/YYYY"_s, u"1e300"_s },
        { u"74"_s, {}, u"74"_s },
        { {}, u"MM/DD/YYYY"_s, {} },
    };
    for (const auto& [value, mask, shown] : cases)
        EXPECT_EQ(DateFormatHelper::format(mask, value), shown) << value.toStdString() << " by " << mask.toStdString();

    const FormattedDate date = DateFormatHelper::read(u"MM/DD/YYYY"_s, u"3/14/2013 6:00"_s);
    EXPECT_EQ(date.numericValue, 41347.25);
    EXPECT_EQ(date.date, QDateTime(QDate(2013, 3, 14), QTime(6, 0)));
    EXPECT_FALSE(DateFormatHelper::read(u"MM/DD/YYYY"_s, u"abc"_s).date.isValid());
}

TEST_F(Dates, CountEveryDayOnce)
{
    // Starts at 61 because 60 gives the same day, so 60 has no way back. Serial 80000 lies in
    // 2119, so the run also crosses 2100, which has no February 29.
    for (int serial = 61; serial < 80000; ++serial) {
        const QDate day = ExcelTypeConverter::dayOfSerial(serial);
        ASSERT_EQ(ExcelTypeConverter::serialOfDay(day), serial);
        ASSERT_EQ(ExcelTypeConverter::dayOfSerial(serial + 1), day.addDays(1));
    }
}

TEST_F(Dates, AreRewrittenInTheStandardForm)
{
    EXPECT_EQ(DateFormatHelper::convertMMMDateformatToStandard(u"Mar 14, 2013"_s, u"MMM DD, YYYY"_s), u"03/14/2013"_s);
    EXPECT_EQ(DateFormatHelper::convertMMMDateformatToStandard(u"14-MARCH-29"_s, u"DD-MMMM-YY"_s), u"03/14/2029"_s);
    EXPECT_EQ(DateFormatHelper::convertMMMDateformatToStandard(u"1/2"_s, u"D/M"_s), u"2/1/2026"_s);
}

TEST(TypeConverter, ReadsTextsAsPlainNumbers)
{
    using Converter = ExcelTypeConverter;
    // An empty number means that the text was refused: 27:00 has no such hour, and 1 1/0 has no
    // value. With NN:SS.0, 30:00 is 30 minutes or 30/1440 of a day, which has no short decimal
    // form, so toText writes it.
    const struct {
        QString converted;
        QString number;
    } cases[] = {
        { Converter::timeToExcelType(u"6:00 PM"_s), u"0.75"_s },
        { Converter::timeToExcelType(u"12:00 am"_s), u"0"_s },
        { Converter::timeToExcelType(u"30:00"_s, u"NN:SS.0"_s), toText(30 / 1440.0) },
        { Converter::timeToExcelType(u"27:00"_s), {} },
        { Converter::numberToExcelType(u"1,234,567.50"_s), u"1234567.5"_s },
        { Converter::numberToExcelType(u"1200"_s), u"1200"_s },
        { Converter::numberToExcelType(u"12.00"_s), u"12"_s },
        { Converter::fractionToExcelType(u"1 1/2"_s), u"1.5"_s },
        { Converter::fractionToExcelType(u"1 1/0"_s), {} },
        { Converter::fractionToExcelType(u"7 / 8"_s), {} },
        { Converter::currencyToExcelType(u"€5"_s), u"5"_s },
        { Converter::percentageToExcelType(u"12.5%"_s), u"0.125"_s },
        { Converter::percentageToExcelType(u"%"_s), {} },
    };
    for (const auto& [converted, number] : cases)
        EXPECT_EQ(converted, number);
}

} // namespace
