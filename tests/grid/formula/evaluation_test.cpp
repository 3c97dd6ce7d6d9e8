/*
 * Runs whole formulas through a table and compares what cells then hold or show: how texts are
 * read as numbers, dates or times, which format a result takes, and how errors, circles, row edits
 * and loading behave. Cells are filled by typing through a Sheet or by giving the table a parsed
 * XML grid. Typing into a cell recalculates the formulas that depend on it, so the order of calls
 * matters within a test. Tests that need a fixed today stop the shared clock first and reset it at
 * the end.
 */
#include "grid/model/cell_validator.h"
#include "grid/model/table_edit.h"
#include "runtime/time/clock.h"
#include "sheet.h"

using namespace rillex;
using namespace rillex::grid;

TEST(Evaluation, ResultsTakeTheirFormatFromWhatTheyRead)
{
    Sheet sheet;
    sheet.type(u"A1"_s, u"3/14/2013"_s);
    sheet.format(u"A1"_s, u"date"_s, u"DD/MM/YYYY"_s);
    sheet.type(u"A2"_s, u"5"_s);
    sheet.format(u"A2"_s, u"currency"_s, u"$"_s);
    sheet.type(u"A3"_s, u"3"_s);
    sheet.format(u"A3"_s, u"currency"_s, u"€"_s);

    struct Case {
        QString formula;
        QString value;
        QString type;
        QString code;
    };
    // A date plus days is a date, while a date minus a date is a plain count: 41347 - 41334 = 13.
    // A2+A3 takes the € of its right operand, but SUM takes the $ of its first cell, and a minus
    // sign drops the currency.
    const std::initializer_list<Case> cases {
        { u"=A1+7"_s, u"41354"_s, u"date"_s, u"DD/MM/YYYY"_s },
        { u"=A1"_s, u"41347"_s, u"date"_s, u"DD/MM/YYYY"_s },
        { u"=A1-DATE(2013,3,1)"_s, u"13"_s, u"number"_s, u"0,0,0"_s },
        { u"=A2+A3"_s, u"8"_s, u"currency"_s, u"€"_s },
        { u"=SUM(A2:A3)"_s, u"8"_s, u"currency"_s, u"$"_s },
        { u"=-A2"_s, u"-5"_s, u"number"_s, u"0,0,0"_s },
        { u"=1+1.5"_s, u"2.5"_s, u"number"_s, u".0"_s },
        { u"=0.1+0.2"_s, u"0.3"_s, u"number"_s, u".0"_s },
        { u"=5"_s, u"5"_s, u"number"_s, u"0,0,0"_s },
        { u"=IF(TRUE,5,6)"_s, u"5"_s, u"number"_s, u"0,0,0"_s },
        { u"=TRUE"_s, u"true"_s, u"text"_s, QString() },
        { u"=DATE(2024,1,1)"_s, u"45292"_s, u"date"_s, u"MM/DD/YYYY"_s },
        { u"=B1"_s, u"0"_s, u"text"_s, QString() },
    };
    for (const Case& example : cases) {
        EXPECT_EQ(sheet.result(example.formula), example.value) << example.formula.toStdString();
        // F6 is where the formula was put. One sheet serves all cases, so a date format left
        // behind by =A1 would show up in the rows after it.
        EXPECT_EQ(sheet.type(u"F6"_s), example.type) << example.formula.toStdString();
        EXPECT_EQ(sheet.code(u"F6"_s), example.code) << example.formula.toStdString();
    }
}

// Whether an author wrote it into the document, or somebody typed it
TEST(Evaluation, ACellsTextCountsAsItWouldInQuotes)
{
    // Units follow the arithmetic: money by a percentage is money, but money by money is a plain
    // 2.5. 19% plus 7,5 % is 0.265, which a plain result cuts to 0.26, while € 0.175 is rounded to
    // € 0.18. Sums of times run past a day, so 18:30, 9:15 and 12:15 give 40:00. 6:30 less 22:00
    // is -15:30, which MOD by 1 turns into 8:30.
    const struct {
        // Dates and times beside ordinary numbers in a range are passed over: SUM over 3/14/2026,
        // $ 5 and $ 7 is $ 12.00, and 12 ranks first among 10:30, 12 and 15. A 0 or a part of a
        // day such as 0.25 does not have this effect, so 8:00, 0 and 7:30 add up to 15:30.
        QStringList cells; // A1, A2 and so on
        QString formula;
        // A date keeps the look of its source where that can express it: a month after Jan 2026 is
        // Feb 2026, but 45 days after it needs a day and becomes 02/15/2026.
        QString shown;
    } cases[] = {
        { { u"€ 12.50"_s, u"20%"_s }, u"=A1*A2"_s, u"€ 2.50"_s },
        { { u"€ 12.50"_s, u"€ 5"_s }, u"=A1/A2"_s, u"2.5"_s },
        { { u"$ 120"_s, u"5"_s }, u"=A1/A2"_s, u"$ 24.00"_s },
        { { u"19%"_s, u"7,5 %"_s, u"n/a"_s }, u"=SUM(A1:A3)"_s, u"0.26"_s },
        { { u"19%"_s, u"7 %"_s }, u"=MAX(A1:A2)"_s, u"0.19"_s },
        { { u"19%"_s, u"7 %"_s, u"19 %"_s }, u"=COUNTIF(A1:A3,\"19%\")"_s, u"2"_s },
        { { u"19%"_s }, u"=IF(A1>10%,\"high\",\"low\")"_s, u"high"_s },
        { { u"19%"_s }, u"=A1"_s, u"19%"_s },
        { { u"+5%"_s, u"+€ 3.50"_s }, u"=A1*A2"_s, u"€ 0.18"_s },
        { { u"(300)"_s }, u"=A1*2"_s, u"-600"_s },
        { { u"12 pieces"_s, u"7"_s }, u"=A1+A2"_s, u"7"_s },
        // Times
        { { u"12:30"_s, u"9:00"_s }, u"=A1-A2"_s, u"3:30"_s },
        { { u"9:00"_s, u"12:30 pm"_s }, u"=A1-A2"_s, u"-3:30"_s },
        { { u"18:30"_s, u"9:15"_s, u"12:15"_s }, u"=SUM(A1:A3)"_s, u"40:00"_s },
        { { u"40:00"_s, u"38:15"_s }, u"=SUM(A1:A2)"_s, u"78:15"_s },
        { { u"40:00"_s, u"-1:30"_s }, u"=A1+A2"_s, u"38:30"_s },
        { { u"24:00"_s, u"8:00"_s }, u"=A1-A2"_s, u"16:00"_s },
        { { u"8:00"_s, u"$ 15"_s }, u"=A1*24*A2"_s, u"$ 120.00"_s },
        { { u"8:00"_s, u"$ 15"_s }, u"=PRODUCT(A1:A2)*24"_s, u"120"_s },
        { { u"9:30 pm"_s }, u"=HOUR(A1)"_s, u"21"_s },
        { { u"10:00"_s, u"9:20"_s, u"10:00"_s }, u"=COUNTIF(A1:A3,\"10:00\")"_s, u"2"_s },
        { { u"8:55"_s, u"9:10"_s, u"9:20"_s, u"4"_s }, u"=COUNTIF(A1:A4,\"<9:15\")"_s, u"2"_s },
        { { u"3:1"_s, u"2:2"_s, u"3:1"_s }, u"=COUNTIF(A1:A3,A1)"_s, u"2"_s },
        { { u"9:20"_s, u"8:55"_s, u"4"_s }, u"=RANK(A1,A1:A3,1)"_s, u"2"_s },
        { { u"10:30"_s, u"12"_s, u"15"_s }, u"=RANK(A2,A1:A3,1)"_s, u"1"_s },
        { { u"22:00"_s, u"6:30"_s }, u"=MOD(A2-A1,1)"_s, u"8:30"_s },
        { { u"22:00"_s, u"6:30"_s }, u"=MOD(A2-A1,1)*24"_s, u"8.5"_s },
        { { u"22:00"_s, u"6:00"_s }, u"=MOD(A2-A1,1)*24=8"_s, u"TRUE"_s },
        { { u"8:30"_s, u"24"_s }, u"=A1*A2"_s, u"204:00"_s },
        { { u"12/30/2027 22:15"_s, u"12/31/2027 6:45"_s }, u"=A2-A1"_s, u"8:30"_s },
        { { u"12/30/2027 22:15"_s, u"1/2/2028"_s }, u"=INT(A2-A1)"_s, u"2"_s },
        // Dates. Beside numbers they are what these belong to.
        { { u"3/14/2026"_s, u"$ 5"_s, u"$ 7"_s }, u"=SUM(A1:A3)"_s, u"$ 12.00"_s },
        { { u"3/14/2026"_s, u"5"_s, u"7"_s }, u"=COUNT(A1:A3)"_s, u"2"_s },
        { { u"10:30"_s, u"$ 5"_s, u"$ 7"_s }, u"=SUM(A1:A3)"_s, u"$ 12.00"_s },
        { { u"3:1"_s, u"5"_s, u"7"_s }, u"=AVERAGE(A1:A3)"_s, u"6"_s },
        { { u"8:00"_s, u"0"_s, u"7:30"_s }, u"=SUM(A1:A3)"_s, u"15:30"_s },
        { { u"6:00"_s }, u"=MIN(A1,8/24)*24"_s, u"6"_s },
        { { u"9:30"_s, u"0.25"_s }, u"=MAX(A1,A2)"_s, u"9:30"_s },
        { { u"3/14/2026"_s, u"March 16, 2026"_s, u"soon"_s }, u"=MAX(A1:A3)"_s, u"03/16/2026"_s },
        { { u"3/14/2026"_s, u"March 16, 2026"_s }, u"=COUNT(A1:A2)"_s, u"2"_s },
        { { u"3/14/2026"_s, u"March 16, 2026"_s }, u"=COUNTIF(A1:A2,\">=\"&A2)"_s, u"1"_s },
        { { u"14.3.2026"_s, u"3/4/2026"_s }, u"=A1-A2"_s, u"10"_s },
        { { u"14.3.2026"_s }, u"=A1+7"_s, u"21.03.2026"_s },
        { { u"Jan 2026"_s }, u"=EDATE(A1,1)"_s, u"Feb 2026"_s },
        { { u"Jan 2026"_s }, u"=A1+45"_s, u"02/15/2026"_s },
        { { u"3/14/2026 22:15"_s }, u"=EDATE(A1,1)"_s, u"04/14/2026"_s },
        { { u"3/14/2026"_s }, u"=\"3/24/2026\"-A1"_s, u"10"_s },
        { { u"3/14/2026"_s }, u"=TODAY()-A1"_s, u"2"_s },
        { { u" "_s }, u"=IF(A1,\"paid\",\"open\")"_s, u"open"_s },
        // Texts stay what they are.
        { { u"3"_s, u"kg"_s }, u"=A1&\" \"&A2"_s, u"3 kg"_s },
        { { u"2026"_s, u"3"_s }, u"=A2&\".\"&A1"_s, u"3.2026"_s },
        { { u"01234"_s }, u"=LEFT(A1,3)"_s, u"012"_s },
        { { u"01234"_s }, u"=LEFT(A1,3)+1"_s, u"13"_s },
        { { u"+491701234567"_s }, u"=A1"_s, u"+491701234567"_s },
    };
    // TODAY() drops the time of this clock: March 16 less March 14 is 2, not 2.75.
    Clock::stand(QDateTime(QDate(2026, 3, 16), QTime(18, 0)));
    for (const auto& [cells, formula, shown] : cases) {
        Sheet typed;
        QString written;
        for (int row = 0; row < cells.size(); ++row) {
            typed.type(u"A%1"_s.arg(row + 1), cells[row]);
            // The text goes into the markup unescaped, so a new case must not hold < or & in a
            // cell. Formulas are typed and may.
            written += u"<cell r='%1' c='0'><v>%2</v></cell>"_s.arg(row).arg(cells[row]);
        }
        Sheet read;
        read.table().setGridDataProvider(parseXml(u"<grid rows='6' columns='6'><cells>%1</cells></grid>"_s.arg(written)));
        for (Sheet* sheet : { &typed, &read }) {
            sheet->type(u"B1"_s, formula);
            EXPECT_EQ(CellValidator::getCellVO(&sheet->table(), sheet->cell(u"B1"_s)).displayValue, shown)
                << formula.toStdString() << " of " << cells.join(u", "_s).toStdString() << (sheet == &typed ? ", typed" : ", written");
        }
    }
    Clock::reset();
}

TEST(Evaluation, APairOfNumbersIsADateOnlyAmongDates)
{
    // On its own 7/8 stays a text: MAX passes over it and gives 5, and COUNTIF compares it as
    // written. MONTH needs a date and reads July 8. A date format on the column makes it a date
    // for arithmetic too, so one more is July 9.
    const struct {
        QString columns;
        QString formula;
        QString shown;
    } cases[] = {
        { {}, u"=A1"_s, u"7/8"_s },
        { {}, u"=IF(A1=\"7/8\",\"same\",\"other\")"_s, u"same"_s },
        { {}, u"=COUNTIF(A1:A2,\"7/8\")"_s, u"1"_s },
        { {}, u"=COUNTIF(A1:A2,\"<>7/8\")"_s, u"1"_s },
        { {}, u"=MAX(A1:A2)"_s, u"5"_s },
        { {}, u"=MONTH(A1)"_s, u"7"_s },
        { u"<columns><column index='0'><format type='date' value='DD/MM/YYYY'/></column></columns>"_s, u"=A1+1"_s, u"07/09/2026"_s },
    };
    Clock::stand(QDateTime(QDate(2026, 3, 16), QTime(18, 0)));
    for (const auto& [columns, formula, shown] : cases) {
        Sheet sheet;
        sheet.table().setGridDataProvider(parseXml(u"<grid rows='2' columns='2'>%1<cells><cell r='0' c='0'><v>7/8</v></cell>"
                                                   "<cell r='1' c='0'><v>5</v></cell></cells></grid>"_s.arg(columns)));
        sheet.type(u"B1"_s, formula);
        EXPECT_EQ(CellValidator::getCellVO(&sheet.table(), sheet.cell(u"B1"_s)).displayValue, shown) << formula.toStdString();
    }
    Clock::reset();
}

TEST(Evaluation, ADayThatMayBeAClassOrAScoreIsOneOnlyToCalculateWith)
{
    // Subtracting or ordering two such texts makes them days: 6/27 less 6/20 is 7, and 6/9 comes
    // before 6/20 though it sorts after it as text. 6/20 plus 7 is a day one week on, yet 40 less
    // 1/2 stays 40, and SUM over 7/8 and 8/9 is 0. Equality between two of them goes by the text,
    // so 13-2 and 2-13 differ although both can name February 13.
    const struct {
        QStringList cells; // A1, A2 and so on
        QString formula;
        QString shown;
    } cases[] = {
        { { u"5.2.26"_s }, u"=IF(A1<TODAY(),\"overdue\",\"open\")"_s, u"overdue"_s },
        { { u"3/16"_s }, u"=IF(A1=TODAY(),\"today\",\"another day\")"_s, u"today"_s },
        { { u"6/20"_s, u"6/27"_s }, u"=A2-A1"_s, u"7"_s },
        { { u"6/20"_s }, u"=A1+7"_s, u"06/27/2026"_s },
        { { u"6/9"_s, u"6/20"_s }, u"=A1<A2"_s, u"TRUE"_s },
        { { u"12.10.26"_s, u"5.5.26"_s }, u"=MIN(A1:A2)"_s, u"05.05.2026"_s },
        { { u"5.2.26"_s, u"7.4.26"_s }, u"=COUNTIF(A1:A2,\"<\"&TODAY())"_s, u"1"_s },
        { { u"1.2.10"_s }, u"=A1"_s, u"1.2.10"_s },
        { { u"7/8"_s, u"8/9"_s }, u"=SUM(A1:A2)"_s, u"0"_s },
        { { u"3-1"_s, u"5"_s }, u"=MAX(A1,A2)"_s, u"5"_s },
        { { u"1/2"_s, u"3"_s }, u"=A1*A2"_s, u"0"_s },
        { { u"$ 40"_s, u"24/7"_s }, u"=A2+A1"_s, u"$ 40.00"_s },
        { { u"40"_s, u"1/2"_s }, u"=A1-A2"_s, u"40"_s },
        { { u"3/14/2026"_s, u"2-3"_s }, u"=A1+A2"_s, u"03/14/2026"_s },
        { { u"2-3"_s, u"7/10"_s }, u"=A1+A2"_s, u"07/10/2026"_s },
        { { u"6/20"_s, u"7/10"_s }, u"=TODAY()+A2-A1"_s, u"46117"_s },
        { { u"9/10"_s, u"8a"_s }, u"=A1<A2"_s, u"FALSE"_s },
        { { u"7/8"_s, u"9"_s }, u"=A1<A2"_s, u"TRUE"_s },
        { { u"13-2"_s, u"2-13"_s }, u"=A1=A2"_s, u"FALSE"_s },
        { { u"13-2"_s, u"2-13"_s }, u"=COUNTIF(A1:A2,\"13-2\")"_s, u"1"_s },
    };
    // Gives the texts their year as well as TODAY() its day, 46097. TODAY()+A2-A1 adds the 20 days
    // from June 20 to July 10, which makes 46117.
    Clock::stand(QDateTime(QDate(2026, 3, 16), QTime(18, 0)));
    for (const auto& [cells, formula, shown] : cases) {
        QString written;
        for (int row = 0; row < cells.size(); ++row)
            written += u"<cell r='%1' c='0'><v>%2</v></cell>"_s.arg(row).arg(cells[row]);
        Sheet sheet;
        sheet.table().setGridDataProvider(parseXml(u"<grid rows='2' columns='2'><cells>%1</cells></grid>"_s.arg(written)));
        sheet.type(u"B1"_s, formula);
        EXPECT_EQ(CellValidator::getCellVO(&sheet.table(), sheet.cell(u"B1"_s)).displayValue, shown)
            << formula.toStdString() << " of " << cells.join(u", "_s).toStdString();
    }
    Clock::reset();
}

TEST(Evaluation, OtherNumbersOfAColumnTellWhatAMarkMeans)
{
    // Returns what A2 shows and what the sum in A3 holds, joined by a space. The format is given
    // to both cells above the sum.
    const auto sum = [](const QString& first, const QString& format) {
        Sheet sheet;
        sheet.table().setGridDataProvider(
            parseXml(u"<grid rows='3' columns='1'><cells><cell r='0' c='0'><v>%1</v>%2</cell><cell r='1' c='0'><v>1.250</v>"
                     "%2</cell><cell r='2' c='0'><f>=SUM(A1:A2)</f></cell></cells></grid>"_s.arg(first, format)));
        return CellValidator::getCellVO(&sheet.table(), sheet.cell(u"A2"_s)).displayValue + u' ' + sheet.value(u"A3"_s);
    };
    // 1.250 can be 1250 or one and a quarter, and the cell above decides. 2.345,65 uses the point
    // for thousands, so the sum is 2345.65 + 1250 = 3595.65; in 2,345.65 it is the decimal mark,
    // which gives 2346.9.
    EXPECT_EQ(sum(u"2.345,65"_s, {}), u"1.250 3595.65");
    EXPECT_EQ(sum(u"2.345,65"_s, u"<format type='number' value='0,1,2'/>"_s), u"1,250 3595.65");
    EXPECT_EQ(sum(u"2,345.65"_s, {}), u"1.250 2346.9");
    // The side of the currency sign decides too: 3.760 € is read as 3760, and € 3.760 as 3.76.
    EXPECT_EQ(sum(u"3.760 €"_s, {}), u"1.250 5010");
    EXPECT_EQ(sum(u"€ 3.760"_s, {}), u"1.250 5.01");
}

TEST(Evaluation, AFormatOfTheCellsOwnStays)
{
    // C1 reads A1, which is € 6.90, and B1, a plain 3. A currency without a symbol takes the € of
    // A1, while one with a symbol wins over what is read, so 6.90 * 3 is $ 20.70. In the date row
    // 3 + 41344 is 41347, March 14, 2013.
    const struct {
        QString format;
        QString formula;
        QString shown;
    } cases[] = {
        { u"<format type='currency' value='$'/>"_s, u"=A1*B1"_s, u"$ 20.70"_s },
        { u"<format type='currency'/>"_s, u"=A1*B1"_s, u"€ 20.70"_s },
        { u"<format type='currency' value='€'/>"_s, u"=1/B1"_s, u"€ 0.33"_s },
        { u"<format type='currency' value='€'/>"_s, u"=IF(B1>2,5,6)"_s, u"€ 5.00"_s },
        { u"<format type='currency' value='€'/>"_s, u"=-A1"_s, u"€ -6.90"_s },
        { u"<format type='number' value='0,1,2'/>"_s, u"=A1*1000"_s, u"6,900"_s },
        { u"<format type='number'/>"_s, u"=A1/A1"_s, u"1"_s },
        { u"<format type='date' value='DD/MM/YYYY'/>"_s, u"=B1+41344"_s, u"14/03/2013"_s },
        { u"<format type='text' value=''/>"_s, u"=A1*B1"_s, u"€ 20.70"_s },
        { {}, u"=A1*B1"_s, u"€ 20.70"_s },
        { {}, u"=B1*2"_s, u"6"_s },
    };
    for (const auto& [format, formula, shown] : cases) {
        SCOPED_TRACE((format + formula).toStdString());
        Sheet sheet;
        sheet.table().setGridDataProvider(parseXml(
            u"<grid rows='2' columns='6'><cells><cell r='0' c='0'><v>6.90</v><format type='currency' value='€'/></cell>"
            "<cell r='0' c='1'><v>3</v><format type='number' value='0,0,0'/></cell><cell r='0' c='2'><f>%1</f>%2</cell></cells></grid>"_s.arg(
                formula, format)));
        const auto shownNow = [&] { return CellValidator::getCellVO(&sheet.table(), sheet.cell(u"C1"_s)).displayValue; };
        EXPECT_EQ(shownNow(), shown);
        // The error passes into the formulas that read A1. If it wiped the format that C1 was
        // given, the return to 6.90 would show a different text than before.
        sheet.table().cells().setCellValue(sheet.cell(u"A1"_s), u"#DIV/0!"_s); // for a while
        sheet.table().cells().setCellValue(sheet.cell(u"A1"_s), u"6.90"_s);
        EXPECT_EQ(shownNow(), shown);
    }

    Sheet sheet;
    // B1 has no format but its column does, and 5*3 reads no cell that could give another.
    sheet.table().setGridDataProvider(parseXml(u"<grid rows='1' columns='2'><columns><column index='1'><format type='currency' value='€'/></column>"
                                               "</columns><cells><cell r='0' c='1'><f>=5*3</f></cell></cells></grid>"_s));
    EXPECT_EQ(CellValidator::getCellVO(&sheet.table(), sheet.cell(u"B1"_s)).displayValue, u"€ 15.00"_s) << "by its column";
}

TEST(Evaluation, NoiseOfBinaryFractionsIsNoDigit)
{
    Sheet sheet;
    for (const auto& [name, text] : { std::pair(u"A1"_s, u"136.76"_s), std::pair(u"A2"_s, u"-133.47"_s), std::pair(u"A3"_s, u"3.3"_s) })
        sheet.type(name, text);
    // Six cells of 100/6 must add up to 100. Were their results rounded to two decimals, the sum
    // would be 100.02.
    for (const QString& name : { u"B1"_s, u"B2"_s, u"B3"_s, u"B4"_s, u"B5"_s, u"B6"_s })
        sheet.type(name, u"=100/6"_s);
    // In doubles 1.1*3 comes out just above 3.3 and 0.57*100 just below 57. Cut to whole numbers,
    // the latter would leave REPT with two letters instead of three and GCD with 1 instead of 19.
    // Comparisons, COUNTIF and RANK must see 3.3 as well, or the product would not match A3.
    expectResults(sheet,
        {
            { u"=10.1-10"_s, u"0.1"_s },
            { u"=A1+A2"_s, u"3.29"_s },
            { u"=SUM(A1:A2)"_s, u"3.29"_s },
            { u"=SUM(A1:A2)-3.29"_s, u"0"_s },
            { u"=AVERAGE(0.1,0.2,0.3)"_s, u"0.2"_s },
            { u"=SUMPRODUCT({1.1,-1},{3,3.3})"_s, u"0"_s },
            { u"=1.1*3"_s, u"3.3"_s },
            { u"=IF(0.1+0.2=0.3,\"same\",\"differs\")"_s, u"same"_s },
            { u"=IF(1.1*3>3.3,\"more\",\"no more\")"_s, u"no more"_s },
            { u"=\"Total \"&(0.7+0.1)"_s, u"Total 0.8"_s },
            { u"=\"Total \"&(1.1*3)"_s, u"Total 3.3"_s },
            { u"=MOD(0.3,0.1)"_s, u"0"_s },
            { u"=MOD(5.35,0.1)"_s, u"0.05"_s },
            { u"=EVEN(1.1*3/0.55)"_s, u"6"_s },
            { u"=GCD(0.57*100,19)"_s, u"19"_s },
            { u"=REPT(\"a\",0.57*100-54)"_s, u"aaa"_s },
            { u"=FIXED(1.005,2)"_s, u"1.01"_s },
            { u"=COUNTIF(A1:A3,1.1*3)"_s, u"1"_s },
            { u"=RANK(1.1*3,A1:A3)"_s, u"2"_s },
            { u"=DELTA(1.1*3,3.3)"_s, u"1"_s },
            // What has no end in decimals keeps its digits.
            { u"=1/3*3"_s, u"1"_s },
            { u"=B1+B2+B3+B4+B5+B6"_s, u"100"_s },
            { u"=SUM(B1:B6)"_s, u"100"_s },
            { u"=100-B1-B2-B3-B4-B5-B6"_s, u"0"_s },
        });
}

TEST(Evaluation, ASumReadsWhatOtherFormulasGave)
{
    Sheet sheet;
    sheet.type(u"A1"_s, u"2.5"_s);
    sheet.type(u"B1"_s, u"=INT(A1)"_s);
    sheet.type(u"B2"_s, u"=A1"_s);
    sheet.type(u"B3"_s, u"=IF(A1>2,10,20)"_s);
    sheet.type(u"B4"_s, u"=GCD(4,6)"_s);
    // The range takes formula cells by their results: 2 + 2.5 + 10 + 2 = 16.5.
    EXPECT_EQ(sheet.result(u"=SUM(B1:B4)"_s), u"16.5"_s);

    sheet.type(u"C1"_s, u"8:00"_s);
    sheet.type(u"C2"_s, u"7:30"_s);
    // 8/24 is calculated and not written as a time, yet it counts beside 8:00 and 7:30: 8 + 7.5 +
    // 8 = 23.5 hours. The negative one below takes its 8 hours off and leaves 7.5.
    sheet.type(u"C3"_s, u"=8/24"_s);
    EXPECT_EQ(sheet.result(u"=SUM(C1:C3)*24"_s), u"23.5"_s);
    sheet.type(u"C3"_s, u"=-8/24"_s); // too few
    EXPECT_EQ(sheet.result(u"=SUM(C1:C3)*24"_s), u"7.5"_s);

    sheet.type(u"D1"_s, u"5/14/2027 4:00"_s);
    // Each row adds five hours to the one above, so D5 is 4:00 plus 20 hours, exactly midnight of
    // May 15. Fractions of a day that add up to a hair less would still give the 14th.
    for (int row = 2; row <= 5; ++row)
        sheet.type(u"D%1"_s.arg(row), u"=D%1+\"5:00\""_s.arg(row - 1));
    EXPECT_EQ(sheet.result(u"=DAY(D5)"_s), u"15"_s) << "from midnight on";
}

TEST(Evaluation, ErrorsPassThroughWhateverReadsThem)
{
    Sheet sheet;
    sheet.type(u"A1"_s, u"=1/0"_s);
    sheet.type(u"A2"_s, u"2"_s);
    // The error on the left wins, so LOG(-1)/0 is #NUM! and not #DIV/0!. AND does not stop at
    // FALSE, and A1=A1 is an error, not TRUE. Counting is the exception: COUNT skips the error,
    // COUNTA includes it, COUNTBLANK finds just A3, and COUNTIF matches the error by its text.
    expectResults(sheet,
        {
            { u"=(1/0)+1"_s, u"#DIV/0!"_s },
            { u"=A1"_s, u"#DIV/0!"_s },
            { u"=POWER(-8,0.5)+1"_s, u"NaN"_s },
            { u"=LEFT(\"abc\",1.2.3)"_s, u"NaN"_s },
            { u"=LOG(-1)/0"_s, u"#NUM!"_s },
            { u"=SUM(A1:A2)"_s, u"#DIV/0!"_s },
            { u"=AVERAGE(A1:A2)"_s, u"#DIV/0!"_s },
            { u"=MAX(A2,A1)"_s, u"#DIV/0!"_s },
            { u"=AND(FALSE,A1)"_s, u"#DIV/0!"_s },
            { u"=A1=A1"_s, u"#DIV/0!"_s },
            { u"=LEN(A1)"_s, u"#DIV/0!"_s },
            { u"=SUBTOTAL(9,A1:A2)"_s, u"#DIV/0!"_s },
            { u"=COUNT(A1:A2)"_s, u"1"_s },
            { u"=COUNTA(A1:A2)"_s, u"2"_s },
            { u"=COUNTBLANK(A1:A3)"_s, u"1"_s },
            { u"=COUNTIF(A1:A2,\"#DIV/0!\")"_s, u"1"_s },
        });
}

TEST(Evaluation, ComparisonsReadNumbersDatesAndTexts)
{
    Sheet sheet;
    sheet.type(u"A1"_s, u"abc"_s);
    sheet.type(u"B1"_s, u"ABC"_s);
    sheet.type(u"A2"_s, u"TRUE"_s);
    sheet.type(u"A3"_s, u"3/14/2013"_s);
    // Numbers come before texts, so 5<A1 holds, and letters compare without case. The empty C1 is
    // not equal to 0 but sorts below it. A cell into which TRUE was typed equals 1, while the
    // literal TRUE does not. In "2 500,5" the space marks thousands and the comma decimals.
    expectResults(sheet,
        {
            { u"=2<10"_s, u"TRUE"_s },
            { u"=5<A1"_s, u"TRUE"_s },
            { u"=A1=B1"_s, u"TRUE"_s },
            { u"=A1<B1"_s, u"FALSE"_s },
            { u"=A1>=\"ab\""_s, u"TRUE"_s },
            { u"=C1=0"_s, u"FALSE"_s },
            { u"=C1<0"_s, u"TRUE"_s },
            { u"=A2=1"_s, u"TRUE"_s },
            { u"=TRUE=1"_s, u"FALSE"_s },
            { u"=A3=DATE(2013,3,14)"_s, u"TRUE"_s },
            { u"=0.0000001<0.5"_s, u"TRUE"_s },
            { u"=\"1,234\"=1234"_s, u"TRUE"_s },
            { u"=\"2 500,5\"=2500.5"_s, u"TRUE"_s },
        });
}

TEST(Evaluation, AChangeReachesTheWholeChainAndEndsAtACircle)
{
    Sheet sheet;
    // The chain is entered from its end, so A3 is right just if a change of A1 settles A2 first:
    // 10 + 5 = 15.
    sheet.type(u"A3"_s, u"=A2+A1"_s);
    sheet.type(u"A2"_s, u"=A1*2"_s);
    sheet.type(u"A1"_s, u"5"_s);
    EXPECT_EQ(sheet.value(u"A3"_s), u"15"_s);

    sheet.type(u"B1"_s, u"=B2+1"_s);
    sheet.type(u"B2"_s, u"=B1+C1"_s);
    // The test checks the step from this value, not the value a circle happens to start with. The
    // change of C1 goes round once: B2 becomes before + 10, B1 one more, and B2 is not computed
    // again.
    const double before = toNumber(sheet.value(u"B1"_s));
    sheet.type(u"C1"_s, u"10"_s);
    EXPECT_EQ(toNumber(sheet.value(u"B2"_s)), before + 10);
    EXPECT_EQ(toNumber(sheet.value(u"B1"_s)), before + 11);

    // A plain value must cut the link from A1 to A2, or the next line would overwrite the 7 with a
    // result. A3 still reads both: 7 + 1 = 8.
    sheet.type(u"A2"_s, u"7"_s); // no longer a formula
    sheet.type(u"A1"_s, u"1"_s);
    EXPECT_EQ(sheet.value(u"A2"_s), u"7"_s);
    EXPECT_EQ(sheet.value(u"A3"_s), u"8"_s);
}

TEST(Evaluation, InsertingAndDeletingRowsKeepsWhatFormulasRead)
{
    Sheet sheet;
    sheet.type(u"A2"_s, u"2"_s);
    sheet.type(u"A3"_s, u"3"_s);
    sheet.type(u"B1"_s, u"=SUM(A1:A3)*A3"_s);
    // Index 2 puts the new row between the 2 and the 3, inside the range, so the range grows to A4
    // and the factor moves with its cell. With 10 in the gap the result is (2 + 10 + 3) * 3 = 45.
    sheet.table().insertRowAtIndex(2);
    EXPECT_EQ(sheet.formula(u"B1"_s), u"=SUM(A1:A4)*A4"_s);
    EXPECT_EQ(sheet.value(u"B1"_s), u"15"_s);
    sheet.type(u"A3"_s, u"10"_s);
    EXPECT_EQ(sheet.value(u"B1"_s), u"45"_s);

    // Takes out the row with the 2, which leaves (10 + 3) * 3 = 39.
    sheet.table().deleteRow(1);
    EXPECT_EQ(sheet.formula(u"B1"_s), u"=SUM(A1:A3)*A3"_s);
    EXPECT_EQ(sheet.value(u"B1"_s), u"39"_s);

    // A row above everything moves the formula itself to B2 and stays out of its range. A2 is now
    // the cell that was the empty A1, so a 1 there gives (1 + 10 + 3) * 3 = 42.
    sheet.table().insertRowAtIndex(0);
    EXPECT_EQ(sheet.formula(u"B2"_s), u"=SUM(A2:A4)*A4"_s);
    sheet.type(u"A2"_s, u"1"_s);
    EXPECT_EQ(sheet.value(u"B2"_s), u"42"_s);

    sheet.type(u"C1"_s, u"=A4"_s);
    // This row holds the 3, which ends the range and is the cell both formulas name. They now read
    // the 10 above it, so B2 is (1 + 10) * 10 = 110.
    sheet.table().deleteRow(3); // the row above takes its place
    EXPECT_EQ(sheet.formula(u"C1"_s), u"=A3"_s);
    EXPECT_EQ(sheet.value(u"C1"_s), u"10"_s);
    EXPECT_EQ(sheet.value(u"B2"_s), u"110"_s);
}

// Results and links are stored, but people go on in a text editor, where they change what these were made of.
TEST(Evaluation, ALoadedTableShowsWhatItsFormulasGive)
{
    // Stored results that no longer fit must be replaced, such as 20 where 50 * 2 is 100. The
    // chain has to be computed against the order of the file: C1 takes 3 from D1, B1 is 3 * 2 = 6,
    // and A1 is 7.
    const struct {
        QString cells;
        QString results; // of the formulas, by their place in the file
    } cases[] = {
        { u"<cell r='0' c='0'><v>50</v></cell><cell r='0' c='1'><v>20</v><f>=A1*2</f><fv>20</fv></cell>"_s, u"100"_s },
        // A chain that is stored from its end, half of it without results, and with a link to what nothing reads any more
        { u"<cell r='0' c='0'><v>9</v><f>=B1+1</f><fv>9</fv></cell><cell r='0' c='1'><v/><f>=C1*2</f></cell>"
          "<cell r='0' c='2'><v>8</v><f>=D1</f><fv>8</fv></cell><cell r='0' c='3'><v>3</v></cell>"
          "<cell r='0' c='4' id='e'><v>1</v><deps><depTarget id='e'/></deps></cell>"_s,
            u"7 6 3"_s },
        { u"<cell r='0' c='0'><v>0</v></cell><cell r='0' c='1'><v>4</v><f>=8/A1</f><fv>4</fv></cell>"
          "<cell r='0' c='2'><v>5</v><f>=B1+1</f><fv>5</fv></cell>"_s,
            u"#DIV/0! #DIV/0!"_s },
        // Numbers that were written without a format count, and texts do not.
        { u"<cell r='0' c='0'><v>1064</v></cell><cell r='1' c='0'><v>2</v></cell><cell r='2' c='0'><v>5</v><format type='text' value=''/></cell>"
          "<cell r='3' c='0'><v/><f>=SUM(A1:A3)</f></cell>"_s,
            u"1066"_s },
        { u"<cell r='0' c='0'><v>1,250.50</v></cell><cell r='1' c='0'><v>€1250.50</v></cell><cell r='2' c='0'><v>Q1</v></cell>"
          "<cell r='3' c='0'><v/><f>=SUM(A1:A3)</f></cell>"_s,
            u"2501"_s },
        { u"<cell r='0' c='0'><v>3/14/2013</v><format type='date' value='MM/DD/YYYY'/></cell>"
          "<cell r='0' c='1'><v>1</v><f>=A1+7</f><fv>1</fv></cell>"_s,
            u"41354"_s },
        // A circle has no result: what there is stays, however often the table is opened.
        { u"<cell r='0' c='0'><v>5</v><f>=B1+1</f><fv>5</fv></cell><cell r='0' c='1'><v>4</v><f>=A1+1</f><fv>4</fv></cell>"
          "<cell r='0' c='2'><v>1</v><f>=D1</f><fv>1</fv></cell><cell r='0' c='3'><v>7</v></cell>"_s,
            u"5 4 7"_s },
    };
    for (const auto& [cells, results] : cases) {
        SCOPED_TRACE(cells.toStdString());
        Sheet sheet;
        const Xml grid = parseXml(u"<grid rows='6' columns='6'><cells>%1</cells></grid>"_s.arg(cells));
        sheet.table().setGridDataProvider(grid);
        QStringList shown;
        for (const Xml& cell : sheet.table().cells().formulaCells())
            shown += TableCellModel::getCellFormulaValue(cell);
        EXPECT_EQ(shown.join(u' '), results);

        const QString opened = grid.toString();
        // Opening the same grid again must leave its text as the first opening made it. A circle
        // that was calculated on loading would push its 5 and 4 further up with each opening.
        sheet.table().setGridDataProvider(grid);
        EXPECT_EQ(grid.toString(), opened);
    }
}

TEST(Evaluation, GoesOnInALoadedTable)
{
    Sheet sheet;
    sheet.type(u"A1"_s, u"1"_s);
    sheet.type(u"A2"_s, u"=A1+1"_s);
    sheet.type(u"A3"_s, u"=SUM(A1:A2)"_s);
    const QString stored = sheet.table().xmlGrid().toString();

    sheet.table().setGridDataProvider(parseXml(stored));
    // The stored results are right already, so opening may rewrite nothing. After the detour over
    // 5, where A3 is 5 + 6 = 11, going back to 1 has to restore the very same text.
    EXPECT_EQ(sheet.table().xmlGrid().toString(), stored);
    sheet.type(u"A1"_s, u"5"_s);
    EXPECT_EQ(sheet.value(u"A3"_s), u"11"_s);
    sheet.type(u"A1"_s, u"1"_s);
    EXPECT_EQ(sheet.table().xmlGrid().toString(), stored);
}

TEST(Evaluation, WhatWouldTakeMinutesIsLeftOut)
{
    // The range A1:O14 has 210 cells and ends above A15, where the formula stands, so there is no
    // circle. Named 5000 times it means 1,050,000 cells to read, and the result is left empty.
    // Text is limited as well: ten REPT calls make 320,000 characters and pass, 200 make 6,400,000
    // and do not.
    Sheet sheet(15, 15);
    sheet.type(u"A1"_s, u"7"_s);
    const std::pair<QString, QString> cases[] = {
        { u"=SUM(A1:O14)"_s, u"7"_s },
        { u"=SUM(%1 A1)"_s.arg(u"A1:O14,"_s.repeated(5000)), {} },
        { u"=COUNTA(%1 A1)"_s.arg(u"REPT(\"x\",32000),"_s.repeated(10)), u"11"_s },
        { u"=COUNTA(%1 A1)"_s.arg(u"REPT(\"x\",32000),"_s.repeated(200)), {} },
    };
    for (const auto& [formula, result] : cases) {
        sheet.type(u"A15"_s, formula);
        EXPECT_EQ(sheet.value(u"A15"_s), result) << qPrintable(formula.left(40));
    }
}

TEST(Evaluation, WhatLiesOutsideTheTableIsComputedOnceItGrows)
{
    Sheet sheet;
    const Xml grid = parseXml(u"<grid rows='2' columns='1'><cells><cell r='0' c='0'><v>7</v></cell>"
                              "<cell r='2' c='0'><v>stored</v><f>=A1*2</f></cell></cells></grid>"_s);
    // Row index 2 lies outside a grid of two rows, so loading leaves the stored value of its
    // formula alone.
    sheet.table().setGridDataProvider(grid);
    // The handle refers to the node inside the grid, not to a copy, which lets the last check see
    // the new result 7 * 2 = 14.
    const Xml outside = sheet.table().cells().formulaCells().first();
    EXPECT_EQ(TableCellModel::getCellOriginalValue(outside), u"stored"_s);
    sheet.table().setRowCount(3);
    EXPECT_EQ(TableCellModel::getCellOriginalValue(outside), u"14"_s);
}
