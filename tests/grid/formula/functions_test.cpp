/*
 * Runs the spreadsheet functions category by category against one small table of typed cells, and
 * checks that the catalogue's entries can be looked up. Each test gets its own Sheet, filled by
 * the fixture's constructor, then hands pairs of formula and expected text to expectResults. Many
 * rows pin what happens to blanks, texts and booleans, which depends on the function and on
 * whether the value comes from a range or stands as an argument. Only the date test stops the
 * clock, and the fixture sets it going again.
 */
#include "grid/format/data_type_model.h"
#include "grid/formula/formula_map.h"
#include "runtime/time/clock.h"
#include "sheet.h"

using namespace rillex;
using namespace rillex::grid;

// Each category in one table. A1 to A5 hold 1, 3, 5, Apple and nothing; B1 to B3 a date, TRUE and 2.5; C1 to C3 2, 4 and 6.
struct Functions : testing::Test {
    Sheet sheet;

    Functions()
    {
        // These go in as typed text, so B1 becomes a date and B2 a boolean by the same reading a
        // user's input gets. A5 is left out on purpose, since many rows below rely on it being
        // blank.
        const std::initializer_list<std::pair<QString, QString>> contents {
            { u"A1"_s, u"1"_s },
            { u"A2"_s, u"3"_s },
            { u"A3"_s, u"5"_s },
            { u"A4"_s, u"Apple"_s },
            { u"B1"_s, u"3/14/2013"_s },
            { u"B2"_s, u"TRUE"_s },
            { u"B3"_s, u"2.5"_s },
            { u"C1"_s, u"2"_s },
            { u"C2"_s, u"4"_s },
            { u"C3"_s, u"6"_s },
        };
        for (const auto& [name, text] : contents)
            sheet.type(name, text);
    }
    // The clock is shared beyond this fixture, so a time set by one test would otherwise still
    // stand in the tests that run after it in the same process.
    ~Functions() override { Clock::reset(); }
};

TEST_F(Functions, AllOfTheCatalogueExist)
{
    const XmlList entries = DataTypeModel::xmlFormulae().descendants(u"formula"_s);
    // The fixed count also keeps the loop below from passing on an empty list. It has to change
    // whenever a formula is added to or removed from the catalogue. Functions that are in the map
    // but not in the catalogue go unnoticed here.
    EXPECT_EQ(entries.size(), 61);
    for (const Xml& entry : entries)
        EXPECT_TRUE(FormulaMap::getFormula(entry.attribute(u"id"_s))) << entry.toString().toStdString();
}

TEST_F(Functions, Math)
{
    // SUM skips Apple in a range but counts "2" and TRUE as arguments: 1+2+1+4+5 = 13. MOD takes
    // the divisor's sign: -3 - 2*floor(-1.5) = 1. FLOOR(0.3,0.1) needs care because 0.3/0.1 comes
    // out just under 3 in binary, and a bare floor would give 0.2; likewise 1.005 is stored
    // slightly low, yet must round to 1.01. GCD cuts 12.7 to 12. A product over blanks alone stays
    // at 1, and SUMPRODUCT pairs by position: 1*2+3*4+5*6 = 44.
    expectResults(sheet,
        {
            { u"=INT(2.7)"_s, u"2"_s },
            { u"=INT(-2.5)"_s, u"-3"_s },
            { u"=SIN(1)"_s, u"0.8414709848078965"_s },
            { u"=TAN(1)"_s, u"1.5574077246549023"_s },
            { u"=COS(1)"_s, u"0.5403023058681398"_s },
            { u"=LOG(1000)"_s, u"3"_s },
            { u"=LOG(8,2)"_s, u"3"_s },
            { u"=LOG(0)"_s, u"-Infinity"_s },
            { u"=LOG(-1)"_s, u"#NUM!"_s },
            { u"=ABS(-3.5)"_s, u"3.5"_s },
            { u"=ABS(\"12\")"_s, u"12"_s },
            { u"=ABS(TRUE)"_s, u"1"_s },
            { u"=EXP(1)"_s, u"2.718281828459045"_s },
            { u"=GCD(12,18)"_s, u"6"_s },
            { u"=GCD(12.7,18)"_s, u"6"_s },
            { u"=GCD(-4,6)"_s, u"#NUM!"_s },
            { u"=GCD(C1:C3)"_s, u"2"_s },
            { u"=GCD(6000000000,4000000000)"_s, u"2000000000"_s }, // beyond 32 bits
            { u"=LCM(2,3,5,7)"_s, u"210"_s },
            { u"=LCM(5)"_s, u"5"_s },
            { u"=LCM(4,0)"_s, u"0"_s },
            { u"=LCM(100000,99999,99998)"_s, u"499985000100000"_s },
            { u"=SIGN(-7)"_s, u"-1"_s },
            { u"=SIGN(0)"_s, u"0"_s },
            { u"=SUM(A1:A5)"_s, u"9"_s },
            { u"=SUM(A1,\"2\",TRUE,{4,5})"_s, u"13"_s },
            { u"=SUM(1,,2)"_s, u"3"_s },
            { u"=SUM(A1:A99999)"_s, u"9"_s }, // cut to the table
            { u"=MOD(-3,2)"_s, u"1"_s },
            { u"=MOD(3,-2)"_s, u"-1"_s },
            { u"=MOD(5.5,2)"_s, u"1.5"_s },
            { u"=MOD(5,0)"_s, u"#DIV/0!"_s },
            { u"=EVEN(1.5)"_s, u"2"_s },
            { u"=EVEN(3)"_s, u"4"_s },
            { u"=EVEN(-1)"_s, u"-2"_s },
            { u"=EVEN(0)"_s, u"0"_s },
            { u"=FLOOR(7,2)"_s, u"6"_s },
            { u"=FLOOR(-2.5,-1)"_s, u"-2"_s },
            { u"=FLOOR(0.3,0.1)"_s, u"0.3"_s },
            { u"=FLOOR(5,0)"_s, u"0"_s },
            { u"=FLOOR(-5,2)"_s, u"#NUM!"_s },
            { u"=ROUND(2.5,0)"_s, u"3"_s },
            { u"=ROUND(-2.5,0)"_s, u"-3"_s },
            { u"=ROUND(1.005,2)"_s, u"1.01"_s },
            { u"=ROUND(1234,-2)"_s, u"1200"_s },
            { u"=POWER(2,10)"_s, u"1024"_s },
            { u"=POWER(-8,0.5)"_s, u"NaN"_s },
            { u"=CEILING(2.1,1)"_s, u"3"_s },
            { u"=CEILING(0.3,0.1)"_s, u"0.3"_s },
            { u"=CEILING(-2.5,-1)"_s, u"-3"_s },
            { u"=CEILING(5,0)"_s, u"5"_s },
            { u"=CEIL(2.1,1)"_s, QString() }, // only its suggestion is called so
            { u"=DEGREES(1)"_s, u"57.29577951308232"_s },
            { u"=PRODUCT(A1:A5,2)"_s, u"30"_s },
            { u"=PRODUCT(A5:A6)"_s, u"1"_s },
            { u"=SUBTOTAL(9,A1:A5)"_s, u"9"_s },
            { u"=SUBTOTAL(101,A1:A5)"_s, u"3"_s },
            { u"=SUBTOTAL(8,A1:A5)"_s, u"#VALUE!"_s },
            { u"=SUMPRODUCT(A1:A3,C1:C3)"_s, u"44"_s },
            { u"=SUMPRODUCT(A1:A3,C1:C2)"_s, u"#VALUE!"_s },
            { u"=SUMPRODUCT(A3:A5,C1:C3)"_s, u"10"_s }, // texts and blanks count as 0 in their places
            { u"=SUMPRODUCT(2,3)"_s, u"6"_s },
        });
}

TEST_F(Functions, Logical)
{
    // What counts as true differs by function: IF and NOT take any nonzero number, so -3 and -2
    // are true, while OR(-1) is FALSE. A text is an error for IF but simply false for NOT. AND
    // passes over Apple inside A1:A5, yet AND(A4) is FALSE. With nothing but blanks, AND gives
    // TRUE and OR gives FALSE. The nested and joined IFs check that evaluation carries on
    // correctly after a skipped branch.
    expectResults(sheet,
        {
            { u"=IF(-3,1,2)"_s, u"1"_s },
            { u"=IF(0,1,2)"_s, u"2"_s },
            { u"=IF(A1<A2,\"less\",1/0)"_s, u"less"_s }, // the other branch is never evaluated
            { u"=IF(A5,1,2)"_s, u"2"_s },
            { u"=IF(\"yes\",1,2)"_s, u"#VALUE!"_s },
            { u"=IF(1/0,1,2)"_s, u"#DIV/0!"_s },
            { u"=IF(1>2,5)"_s, u"FALSE"_s },
            { u"=IF(FALSE,1,IF(TRUE,IF(FALSE,2,3),4))"_s, u"3"_s },
            { u"=IF(TRUE,\"a\",1)&IF(TRUE,\"b\",1)"_s, u"ab"_s },
            { u"=10-IF(TRUE,3,4)"_s, u"7"_s },
            { u"=OR(-1)"_s, u"FALSE"_s },
            { u"=OR(0.5)"_s, u"TRUE"_s },
            { u"=OR(B1:B2)"_s, u"TRUE"_s },
            { u"=OR(A5:A6)"_s, u"FALSE"_s },
            { u"=NOT(A5)"_s, u"TRUE"_s },
            { u"=NOT(-2)"_s, u"FALSE"_s },
            { u"=NOT(\"abc\")"_s, u"TRUE"_s },
            { u"=AND(A1:A5)"_s, u"TRUE"_s },
            { u"=AND(A4)"_s, u"FALSE"_s },
            { u"=AND(A5:A6)"_s, u"TRUE"_s },
            { u"=AND(1,{1,0})"_s, u"FALSE"_s },
            { u"=TRUE()"_s, u"TRUE"_s },
            { u"=FALSE()"_s, u"FALSE"_s },
        });
}

TEST_F(Functions, Statistical)
{
    // RANK is one plus the number of larger values, or of smaller ones when the third argument is
    // 1, so equal values share a rank: only 3 exceeds 2, giving 2. STDEV divides by one less than
    // the count: the squared deviations add up to 32, and the root of 32/7 is 2.138. Without
    // numbers, MAX gives nothing, AVERAGE #DIV/0! and STDEV #NUM!. COUNT includes TRUE, AVERAGE
    // ignores it. COUNTIF matches Apple with the plain text apple, but <>apple counts it as
    // different.
    expectResults(sheet,
        {
            { u"=MIN(2.5,7)"_s, u"2.5"_s },
            { u"=MIN(A1:A5,-2)"_s, u"-2"_s },
            { u"=MAX(A1:A5)"_s, u"5"_s },
            { u"=MAX(A4:A5)"_s, QString() },
            { u"=RANK(2,{1,2,2,3})"_s, u"2"_s },
            { u"=RANK(1,{1,2,2,3})"_s, u"4"_s },
            { u"=RANK(3,{1,2,2,3},1)"_s, u"4"_s },
            { u"=RANK(A2,A1:A5)"_s, u"2"_s },
            { u"=RANK(9,{1,2,2,3})"_s, u"#N/A"_s },
            { u"=RANK(2,{1,2,2,3},0.5)"_s, u"#VALUE!"_s },
            { u"=STDEV(2,4,4,4,5,5,7,9)"_s, u"2.138089935299395"_s },
            { u"=STDEV(5)"_s, u"#DIV/0!"_s },
            { u"=STDEV(A4:A5)"_s, u"#NUM!"_s },
            { u"=AVERAGE(A1:A5)"_s, u"3"_s },
            { u"=AVERAGE(TRUE,2)"_s, u"2"_s },
            { u"=AVERAGE(A4:A5)"_s, u"#DIV/0!"_s },
            { u"=COUNT(A1:A5,TRUE,5,\"x\")"_s, u"5"_s },
            { u"=COUNT(B1:B3)"_s, u"2"_s }, // a typed date is no number
            { u"=COUNTA(A1:A5,5)"_s, u"5"_s },
            { u"=COUNTBLANK(A1:A5)"_s, u"1"_s },
            { u"=COUNTIF(A1:A4,\">=3\")"_s, u"2"_s },
            { u"=COUNTIF(A1:A4,\"<>apple\")"_s, u"4"_s },
            { u"=COUNTIF(A1:A5,\"<>apple\")"_s, u"5"_s },
            { u"=COUNTIF(A1:A4,\"apple\")"_s, u"1"_s },
            { u"=COUNTIF(A1:A4,\"=5\")"_s, u"0"_s },
            { u"=COUNTIF(A1:A4,\"<5kg\")"_s, u"2"_s },
            { u"=COUNTIF(A1:A4,\">x\")"_s, u"#VALUE!"_s },
            { u"=COUNTIF(A1:A5,\"\")"_s, u"1"_s },
            { u"=COUNTIF(A1:A4,A3)"_s, u"1"_s },
            { u"=COUNTIF(A1:A4,\">\"&A1)"_s, u"2"_s },
        });
}

TEST_F(Functions, DateAndTime)
{
    // A fixed Friday at 18:00 gives NOW a known value: day 45366 plus 18/24 = 0.75.
    Clock::stand(QDateTime(QDate(2024, 3, 15), QTime(18, 0)));
    // DATE adds 1900 to small years, so 24 means 1924 and 100 means 2000, and lets months and days
    // run over: month 13 of 2024 is January 2025, day 0 of March is February 29. EDATE instead
    // holds the day to the month's end, January 31 becoming February 29. Its huge count is 2^32+1,
    // which would wrap to 1 in 32 bits. WORKDAY from Friday 45366 skips the weekend to Monday
    // 45369. HOUR rounds 0.99999999 up to midnight, hence 0.
    expectResults(sheet,
        {
            { u"=NOW()"_s, u"45366.75"_s },
            { u"=TODAY()"_s, u"45366"_s },
            { u"=HOUR(\"2:30 PM\")"_s, u"14"_s },
            { u"=HOUR(0.99999999)"_s, u"0"_s },
            { u"=HOUR(-1)"_s, u"0"_s },
            { u"=MINUTE(\"2:30 PM\")"_s, u"30"_s },
            { u"=MINUTE(-1)"_s, u"#NUM!"_s },
            { u"=YEAR(B1)"_s, u"2013"_s },
            { u"=YEAR(0)"_s, u"1900"_s },
            { u"=YEAR(0.5)"_s, u"1899"_s },
            { u"=YEAR(DATE(1905,3,14))"_s, u"1905"_s },
            { u"=MONTH(B1)"_s, u"3"_s },
            { u"=MONTH(A5)"_s, u"0"_s },
            { u"=DAY(B1+1)"_s, u"15"_s },
            { u"=DAY(0.5)"_s, u"31"_s },
            { u"=DAY(-3)"_s, u"#NUM!"_s },
            { u"=DATE(2024,2,29)"_s, u"45351"_s },
            { u"=DATE(2023,2,29)"_s, u"44986"_s },
            { u"=DATE(2024,13,1)"_s, u"45658"_s },
            { u"=DATE(2024,-1,1)"_s, u"45231"_s },
            { u"=DATE(2024,3,0)"_s, u"45351"_s },
            { u"=DATE(24,1,1)"_s, u"8767"_s },
            { u"=DATE(100,1,1)"_s, u"36526"_s },
            { u"=DATE(-1,1,1)"_s, u"#NUM!"_s },
            { u"=DATE(2024,1,1e15)"_s, u"#NUM!"_s },
            { u"=EDATE(\"1/31/2024\",1)"_s, u"2/29/2024"_s },
            { u"=EDATE(DATE(2024,3,15),-14)"_s, u"1/15/2023"_s },
            { u"=EDATE(\"1/31/2024\",4294967297)"_s, u"#NUM!"_s }, // not one month
            { u"=EDATE(\"abc\",1)"_s, u"#VALUE!"_s },
            { u"=DAYS360(\"1/1/2024\",\"2/1/2024\")"_s, u"31"_s },
            { u"=DAYS360(\"1/31/2024\",\"2/29/2024\")"_s, u"30"_s },
            { u"=DAYS360(\"2/1/2024\",\"1/1/2024\",TRUE)"_s, u"-29"_s },
            { u"=DAYS360(\"abc\",B1)"_s, u"#VALUE!"_s },
            { u"=WORKDAY(45366,1)"_s, u"45369"_s },
            { u"=WORKDAY(45367,0)"_s, u"45367"_s },
            { u"=WORKDAY(45367,6)"_s, u"45376"_s },
            { u"=WORKDAY(45365,1,\"3/15/2024\")"_s, u"45369"_s },
            { u"=WORKDAY(45365,2,45367)"_s, u"45370"_s },
            { u"=WORKDAY(45366,-1)"_s, u"#NUM!"_s },
            { u"=WORKDAY(45366,1e12)"_s, u"#NUM!"_s },
            { u"=WEEKDAY(45366)"_s, u"6"_s },
            { u"=WEEKDAY(45366,2)"_s, u"5"_s },
            { u"=WEEKDAY(45366,3)"_s, u"4"_s },
            { u"=WEEKDAY(45366,4)"_s, u"#NUM!"_s },
            { u"=WEEKDAY(A5)"_s, u"7"_s },
        });
}

TEST_F(Functions, String)
{
    // FIND respects case and counts from the start of the text even when told to begin later. TRIM
    // shortens runs of spaces to one and keeps one at either end. LEFT cuts 2.5 down to 2
    // characters, whereas RIGHT returns 3. SUBSTITUTE counts overlapping matches, so the second
    // "aa" in "aaa" starts at the second letter and leaves "ab". A count of 1e9 in REPT or FIXED
    // must be refused, not built.
    expectResults(sheet,
        {
            { u"=LEN(A4)"_s, u"5"_s },
            { u"=LEN(B2)"_s, u"1"_s }, // TRUE reads as 1
            { u"=FIND(\"l\",\"hello\")"_s, u"3"_s },
            { u"=FIND(\"l\",\"hello\",4)"_s, u"4"_s },
            { u"=FIND(\"L\",\"hello\")"_s, u"#VALUE!"_s },
            { u"=FIND(\"l\",\"hello\",6)"_s, u"#VALUE!"_s },
            { u"=FIND(\"\",\"hello\")"_s, u"1"_s },
            { u"=TRIM(\"  a   b \")"_s, u" a b "_s },
            { u"=TEXT(3.7,0)"_s, u"4"_s },
            { u"=TEXT(B1,\"mmmm dd, yyyy\")"_s, u"March 14, 2013"_s },
            { u"=TEXT(1234.5,\"1,1,2\")"_s, u"1,234.5"_s },
            { u"=REPT(\"ab\",2.9)"_s, u"abab"_s },
            { u"=REPT(\"ab\",-1)"_s, u"#VALUE!"_s },
            { u"=REPT(\"ab\",1e9)"_s, u"#VALUE!"_s },
            { u"=LEFT(\"hello\")"_s, u"h"_s },
            { u"=LEFT(\"hello\",2.5)"_s, u"he"_s },
            { u"=LEFT(\"hello\",-1)"_s, u"#VALUE!"_s },
            { u"=LEFT(A1:A3,1)"_s, u"#VALUE!"_s },
            { u"=RIGHT(\"hello\",2.5)"_s, u"llo"_s },
            { u"=RIGHT(\"hello\",10)"_s, u"hello"_s },
            { u"=RIGHT(\"hello\",-1)"_s, u"#VALUE!"_s },
            { u"=FIXED(1234.567)"_s, u"1,234.57"_s },
            { u"=FIXED(1234.567,1,TRUE)"_s, u"1234.6"_s },
            { u"=FIXED(5,2)"_s, u"5.00"_s },
            { u"=FIXED(-2.5,0)"_s, u"-2"_s },
            { u"=FIXED(-1234567.5,-2)"_s, u"-1,234,600"_s },
            { u"=FIXED(1,1e9)"_s, u"#VALUE!"_s },
            { u"=LOWER(\"ÀB c\")"_s, u"àb c"_s },
            { u"=SUBSTITUTE(\"a-b-c\",\"-\",\"+\")"_s, u"a+b+c"_s },
            { u"=SUBSTITUTE(\"a-b-c\",\"-\",\"+\",2)"_s, u"a-b+c"_s },
            { u"=SUBSTITUTE(\"aaa\",\"aa\",\"b\",2)"_s, u"ab"_s },
            { u"=SUBSTITUTE(\"a-b\",\"-\",\"+\",2)"_s, u"a-b"_s },
            { u"=SUBSTITUTE(\"a-b\",\"-\",\"+\",4)"_s, u"#VALUE!"_s },
            { u"=SUBSTITUTE(\"a-b\",\"-\",\"\")"_s, u"ab"_s },
            { u"=CONCATENATE(\"a\",1,TRUE,A1:A3)"_s, u"a1true"_s },
        });
}

TEST_F(Functions, Engineering)
{
    // DELTA compares a lone argument with 0. CONVERT works with rounded factors, so its inexact
    // results are expected: a pound is 0.4536 kg, the way back is 1/0.4536 = 2.2045855, and 60
    // seconds make 0.9996 minutes. Temperatures need an offset too: 100*9/5+32 = 212. Unit names
    // ignore case, and both a unit paired with itself and units of different kinds give #N/A.
    expectResults(sheet,
        {
            { u"=DELTA(5,5)"_s, u"1"_s },
            { u"=DELTA(5,4)"_s, u"0"_s },
            { u"=DELTA(0)"_s, u"1"_s },
            { u"=CONVERT(1,\"lbm\",\"kg\")"_s, u"0.4536"_s },
            { u"=CONVERT(1,\"kg\",\"lbm\")"_s, u"2.204585537918871"_s },
            { u"=CONVERT(1,\"KG\",\"G\")"_s, u"1000"_s },
            { u"=CONVERT(100,\"c\",\"f\")"_s, u"212"_s },
            { u"=CONVERT(212,\"f\",\"c\")"_s, u"100"_s },
            { u"=CONVERT(212,\"f\",\"k\")"_s, u"373.15"_s },
            { u"=CONVERT(1,\"yr\",\"mn\")"_s, u"525600"_s },
            { u"=CONVERT(60,\"sec\",\"mn\")"_s, u"0.9996"_s },
            { u"=CONVERT(1,\"yd\",\"in\")"_s, u"36.00000001"_s },
            { u"=CONVERT(1,\"uk_pt\",\"pt\")"_s, u"1.200949926"_s },
            { u"=CONVERT(1,\"lbf\",\"dyn\")"_s, u"#N/A"_s },
            { u"=CONVERT(5,\"m\",\"m\")"_s, u"#N/A"_s },
            { u"=CONVERT(1,\"kg\",\"m\")"_s, u"#N/A"_s },
        });
}
