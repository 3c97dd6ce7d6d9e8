/*
 * Checks how typed and pasted texts become the value, the format and the shown text of a cell. A
 * test opens a small grid, enters texts through the fixture or through paste and batch operations,
 * and compares what the cell stores with what it shows, often through a formula that reads it. How
 * a text is read can depend on the cell's own format and former content, on its column and on the
 * other texts of a paste. Some tests open the resulting grid again, since the meaning of a number
 * has to survive storing. Tests that depend on today's date set the shared clock and have to reset
 * it.
 */
#include "editor_fixture.h"
#include "runtime/time/clock.h"
#include "table/operation/column_operations.h"
#include "table/operation/structure_operations.h"
#include "table/operation/text_operations.h"

using namespace rillex;
using namespace rillex::table;

namespace {

// The cell has no format and its column is empty, so the text alone decides. Signs, grouping and
// full dates give a type, while texts that only resemble numbers stay text: a leading zero, a plus
// sign, a percentage or a school year such as 2026/27.
TEST_F(Editor, TakesTypesFromTypedTexts)
{
    const struct {
        QString typed;
        QString format;
        // What the cell stores. Numbers lose their currency sign and grouping and get a decimal
        // point, so 1.600,50 € is kept as 1600.50, while dates stay as they were typed.
        QString value;
        QString shown;
    } cases[] = {
        { u"7"_s, u"number 0,0,0"_s, u"7"_s, u"7"_s },
        { u"-1.5e3"_s, u"number 0,0,0"_s, u"-1.5e3"_s, u"-1500"_s },
        { u"$5"_s, u"currency $"_s, u"5"_s, u"$ 5.00"_s },
        { u"€1234.5"_s, u"currency €"_s, u"1234.5"_s, u"€ 1,234.50"_s },
        { u"£-2"_s, u"currency £"_s, u"-2"_s, u"£ -2.00"_s },
        { u"$1,600.00"_s, u"currency $"_s, u"1600.00"_s, u"$ 1,600.00"_s },
        { u"1.600,50 €"_s, u"currency €"_s, u"1600.50"_s, u"€ 1,600.50"_s },
        { u"₹500"_s, u"currency INR"_s, u"500"_s, u"INR 500.00"_s },
        { u"5,600"_s, u"number 0,1,2"_s, u"5600"_s, u"5,600"_s },
        { u"12,34,567"_s, u"number 0,1,1"_s, u"1234567"_s, u"12,34,567"_s },
        { u"2 500 000"_s, u"number 0,1,2"_s, u"2500000"_s, u"2,500,000"_s },
        { u"12,75"_s, u"number 0,0,0"_s, u"12.75"_s, u"12.75"_s },
        { u"($1,200)"_s, u"text"_s, u"($1,200)"_s, u"($1,200)"_s },
        { u"01234"_s, u"text"_s, u"01234"_s, u"01234"_s },
        { u"+491701234567"_s, u"text"_s, u"+491701234567"_s, u"+491701234567"_s },
        { u"601 234 567"_s, u"text"_s, u"601 234 567"_s, u"601 234 567"_s },
        { u"7.5 %"_s, u"text"_s, u"7.5 %"_s, u"7.5 %"_s },
        { u"2026/27"_s, u"text"_s, u"2026/27"_s, u"2026/27"_s },
        { u"2E10"_s, u"text"_s, u"2E10"_s, u"2E10"_s },
        { u"14.9.2026"_s, u"date DD.MM.YYYY"_s, u"14.9.2026"_s, u"14.09.2026"_s },
        { u"Jan 2026"_s, u"date MMM YYYY"_s, u"Jan 2026"_s, u"Jan 2026"_s },
        { u"May 2026"_s, u"date MMMM YYYY"_s, u"May 2026"_s, u"May 2026"_s },
        { u"(2024)"_s, u"text"_s, u"(2024)"_s, u"(2024)"_s },
        { u"1.2.3"_s, u"text"_s, u"1.2.3"_s, u"1.2.3"_s },
        { u"1.2.10"_s, u"text"_s, u"1.2.10"_s, u"1.2.10"_s },
        { u"10.4.26"_s, u"text"_s, u"10.4.26"_s, u"10.4.26"_s },
        { u"$"_s, u"text"_s, u"$"_s, u"$"_s },
        { u"3/14/2013"_s, u"date MM/DD/YYYY"_s, u"3/14/2013"_s, u"03/14/2013"_s },
        { u"10:30 pm"_s, u"text"_s, u"10:30 pm"_s, u"10:30 pm"_s },
        { u"Apple"_s, u"text"_s, u"Apple"_s, u"Apple"_s },
    };
    for (const auto& [typed, format, value, shown] : cases) {
        SCOPED_TRACE(typed.toStdString());
        open(u"<grid rows='4' columns='4'/>"_s);
        EXPECT_TRUE(type(u"B2"_s, typed));
        EXPECT_EQ(this->format(u"B2"_s), format);
        EXPECT_EQ(contents(), u"B2="_s + value);
        EXPECT_EQ(this->shown(u"B2"_s), shown);
        // Typing the same text again is no change, even where the stored value differs from it, as
        // 5 does from $5.
        EXPECT_FALSE(type(u"B2"_s, typed));
    }
}

// A format that is already in the cell outweighs what the text looks like: 1/2 in a currency cell
// becomes no date. A number with another currency sign does replace it, so €7 turns a £ cell into
// a € cell. The time format gives way to text, even when the cell is emptied.
TEST_F(Editor, KeepsTypesThatWereChosen)
{
    const struct {
        QString stored;
        QString typed;
        QString format;
        QString value;
    } cases[] = {
        { u"type='number' value='1,1,2'"_s, u"many"_s, u"number 1,1,2"_s, u"many"_s },
        { u"type='number' value='1,1,2'"_s, u"5,600"_s, u"number 1,1,2"_s, u"5600"_s },
        { u"type='number' value='1,1,2'"_s, u"(5,600)"_s, u"number 1,1,2"_s, u"-5600"_s },
        { u"type='number' value='1,1,2'"_s, u"$1,600"_s, u"currency $"_s, u"1600"_s },
        { u"type='currency' value='£'"_s, u"1,600"_s, u"currency £"_s, u"1600"_s },
        { u"type='currency' value='£'"_s, u"Q1"_s, u"currency £"_s, u"Q1"_s },
        { u"type='currency' value='£'"_s, u"=5"_s, u"currency £"_s, u"5"_s },
        { u"type='date' value='MMM DD, YYYY'"_s, u"5"_s, u"date MMM DD, YYYY"_s, u"5"_s },
        { u"type='currency' value='£'"_s, u"7"_s, u"currency £"_s, u"7"_s },
        { u"type='currency' value='£'"_s, u"€7"_s, u"currency €"_s, u"7"_s },
        { u"type='time' value='L:NN'"_s, u"soon"_s, u"text"_s, u"soon"_s },
        { u"type='number' value='1,1,2'"_s, u"7-8"_s, u"number 1,1,2"_s, u"7-8"_s },
        { u"type='currency' value='£'"_s, u"1/2"_s, u"currency £"_s, u"1/2"_s },
        { u"type='icon'"_s, u"24/7"_s, u"icon"_s, u"24/7"_s },
        { u"type='image'"_s, u"5 May"_s, u"image"_s, u"5 May"_s },
        { u"type='text'"_s, u"3-1"_s, u"text"_s, u"3-1"_s },
        { u"type='time' value='L:NN'"_s, {}, u"text"_s, {} },
    };
    for (const auto& [stored, typed, format, value] : cases) {
        open(u"<grid rows='1' columns='1'><cells><cell r='0' c='0'><v>1</v><format %1/></cell></cells></grid>"_s.arg(stored));
        EXPECT_TRUE(type(u"A1"_s, typed));
        EXPECT_EQ(this->format(u"A1"_s), format) << stored.toStdString();
        // In a number cell parentheses mean a negative number, so (5,600) is stored as -5600,
        // whereas ($1,200) in a cell without a format stayed text. For =5 the result is compared,
        // not the formula.
        EXPECT_EQ(TableCellModel::getCellOriginalValue(cell(u"A1"_s)), value) << stored.toStdString();
    }
}

// Documents have the month first.
TEST_F(Editor, ReadsDatesInTheOrderInWhichTheirCellShowsThem)
{
    const QString format = u"<format type='date' value='DD/MM/YYYY'/>"_s;
    const QString ofCell = u"<cells><cell r='0' c='0' loc='A1'><v>3/14/2026</v>%1</cell></cells>"_s.arg(format);
    const QString ofColumn = u"<columns><column index='0'>%1</column></columns>"_s.arg(format);
    // The order of day and month may come from the cell's own format or only from its column's,
    // and both have to work for typed and for pasted texts.
    for (const QString& content : { ofCell, ofColumn }) {
        for (const bool isPasted : { false, true }) {
            SCOPED_TRACE((content + (isPasted ? u"pasted"_s : u"typed"_s)).toStdString());
            const auto enter = [&](const QString& text) {
                return isPasted ? run<PasteClipboardTextOperation>(QList<PastedText> { { 0, 0, text } }) : type(u"A1"_s, text);
            };
            open(u"<grid rows='1' columns='1'>%1</grid>"_s.arg(content));
            enter(u"05/11/2026"_s);
            // Typed day first, this is 5 November. It is stored month first as 11/05/2026 and
            // shown day first again.
            EXPECT_EQ(contents() + u' ' + shown(u"A1"_s), u"A1=11/05/2026 05/11/2026");
            // The text offered for editing has the cell's order too, not the stored one. Otherwise
            // opening the cell and leaving it unchanged would turn 5 November into 11 May.
            EXPECT_EQ(CellValidator::getCellVO(table, cell(u"A1"_s)).typedValue, u"05/11/2026");
            EXPECT_FALSE(enter(u"05/11/2026"_s));
            // This text equals the one now stored, but it means 11 May here, so comparing it with
            // the stored text would miss the change.
            enter(u"11/05/2026"_s);
            EXPECT_EQ(shown(u"A1"_s), u"11/05/2026");
            // There is no month 25, so the text is read month first although the cell shows the
            // day first.
            enter(u"12/25/2026"_s);
            EXPECT_EQ(contents() + u' ' + shown(u"A1"_s), u"A1=12/25/2026 25/12/2026");
            // A date that starts with its year is read as year, month, day whatever the cell's
            // order is: 4 March.
            enter(u"2026-03-04"_s);
            EXPECT_EQ(shown(u"A1"_s), u"04/03/2026");
            enter(u"1.5.26"_s); // elsewhere a version
            EXPECT_EQ(shown(u"A1"_s), u"01/05/2026");
        }
    }
}

// A short text such as 3/20 becomes a full date if it replaces a date or goes into an empty cell.
// After a number, a word or another short text it is shown as typed.
TEST_F(Editor, TakesADayWhereADateStoodOrNothingStands)
{
    const struct {
        QString stored;
        // Typed one after the other into A1. An empty text clears the cell, so the 5 before it no
        // longer counts; without that step 3/20 stays as typed.
        QStringList typed;
        // A1 and then B1, which adds seven days. B1 shows that a text left as typed still counts
        // as a date: 1.2.10 plus 7 gives 08.02.2010.
        QString shown;
    } cases[] = {
        { u"3/14/2026"_s, { u"3/20"_s }, u"03/20/2026 03/27/2026"_s },
        { u"14.3.2026"_s, { u"1.5.26"_s }, u"01.05.2026 08.05.2026"_s },
        { {}, { u"5"_s, {}, u"3/20"_s }, u"03/20/2026 03/27/2026"_s },
        { {}, { u"5"_s, {}, u"1.2.10"_s }, u"1.2.10 08.02.2010"_s },
        { {}, { u"5"_s, u"3/20"_s }, u"3/20 03/27/2026"_s },
        { u"Room"_s, { u"3/20"_s }, u"3/20 03/27/2026"_s },
        { u"7/8"_s, { u"3/20"_s }, u"3/20 03/27/2026"_s },
    };
    // 3/20 has no year, so it takes 2026 from this clock. The checks below are EXPECT and not
    // ASSERT, which would leave the test before the clock is reset.
    Clock::stand(QDateTime(QDate(2026, 3, 16), QTime(18, 0)));
    for (const auto& [stored, typed, shown] : cases) {
        open(u"<grid rows='1' columns='2'><cells><cell r='0' c='0'><v>%1</v></cell></cells></grid>"_s.arg(stored));
        for (const QString& text : typed)
            type(u"A1"_s, text);
        type(u"B1"_s, u"=A1+7"_s);
        EXPECT_EQ(this->shown(u"A1"_s) + u' ' + this->shown(u"B1"_s), shown)
            << stored.toStdString() << ", then " << typed.join(u", "_s).toStdString();
    }
    Clock::reset();
}

TEST_F(Editor, ShowsMonthsAndTimesAsTheyWereTyped)
{
    open(u"<grid rows='1' columns='1'/>"_s);
    // One cell takes these texts in turn, so each has to replace the format that the one before it
    // left, or March 2026 would be shown with a day.
    for (const QString& text : { u"Jan 2026"_s, u"03/14/2026"_s, u"03/14/2026 22:15"_s, u"12/31/2026 6:45 AM"_s, u"12/31/2026"_s, u"March 2026"_s }) {
        type(u"A1"_s, text);
        EXPECT_EQ(shown(u"A1"_s), text);
    }
    // The same pattern written in the grid counts as chosen and stays. It shows Jan 2026 as the
    // first of the month and hides the time of 1/1/2026 9:30.
    const QString format = u"<format type='date' value='MM/DD/YYYY'/>"_s;
    for (const QString& content :
        { u"<cells><cell r='0' c='0'><v>3/14/2026</v>%1</cell></cells>"_s, u"<columns><column index='0'>%1</column></columns>"_s }) {
        open(u"<grid rows='1' columns='1'>%1</grid>"_s.arg(content.arg(format)));
        for (const QString& text : { u"Jan 2026"_s, u"1/1/2026 9:30"_s }) {
            type(u"A1"_s, text);
            EXPECT_EQ(shown(u"A1"_s), u"01/01/2026") << "by a chosen format";
        }
    }
}

TEST_F(Editor, JoinsDatesAsTheirCellsShowThem)
{
    open(u"<grid rows='1' columns='3'><cells><cell r='0' c='0'><v>11/05/2026</v><format type='date' value='DD/MM/YYYY'/></cell></cells></grid>"_s);
    type(u"B1"_s, u"=\"Due \"&A1"_s);
    EXPECT_EQ(shown(u"B1"_s), u"Due 05/11/2026");
    // A date in a criterion is read in the order of the cells it is compared with. 06/11/2026 is 6
    // November here, so A1 with 5 November lies before it; as 11 June it would not, and the count
    // would be 0.
    const std::pair<QString, QString> cases[] { { u"=COUNTIF(A1:A1,\">=\"&A1)"_s, u"1"_s }, { u"=COUNTIF(A1:A1,\"<06/11/2026\")"_s, u"1"_s },
        { u"=COUNTIF(A1:A1,A1)"_s, u"1"_s }, { u"=MONTH(A1)"_s, u"11"_s }, { u"=TEXT(A1,\"MMM D\")"_s, u"Nov 5"_s } };
    for (const auto& [formula, result] : cases) {
        type(u"C1"_s, formula);
        EXPECT_EQ(shown(u"C1"_s), result) << formula.toStdString();
    }
}

// It shows as it is, and counts as what it is.
TEST_F(Editor, TakesOtherThingsThanACellIsFor)
{
    const struct {
        QString format;
        QString typed;
        QString formula;
        QString result;
    } cases[] = {
        { u"type='number' value='0,1,2'"_s, u"March 14, 2026"_s, u"=A1+1"_s, u"03/15/2026"_s },
        { u"type='currency' value='$'"_s, u"3/14/2026"_s, u"=A1+1"_s, u"03/15/2026"_s },
        { u"type='currency' value='$'"_s, u"9:30"_s, u"=A1*2"_s, u"19:00"_s },
        { u"type='date' value='MM/DD/YYYY'"_s, u"€ 12.50"_s, u"=A1*2"_s, u"€ 25.00"_s },
        { u"type='date' value='MM/DD/YYYY'"_s, u"9:30"_s, u"=A1*2"_s, u"19:00"_s },
        { u"type='number' value='0,1,2'"_s, u"20%"_s, u"=A1*2"_s, u"0.4"_s },
    };
    for (const auto& [format, typed, formula, result] : cases) {
        open(u"<grid rows='1' columns='2'><cells><cell r='0' c='0'><v>1</v><format %1/></cell></cells></grid>"_s.arg(format));
        type(u"A1"_s, typed);
        type(u"B1"_s, formula);
        // B1 has no format of its own, so it shows the kind of value that A1 really holds: 9:30 in
        // a currency cell doubles to 19:00, and 20% in a number cell counts as 0.2 and gives 0.4.
        EXPECT_EQ(shown(u"A1"_s) + u'|' + shown(u"B1"_s), typed + u'|' + result) << format.toStdString();
    }
}

// A date typed without a year gets the current one when it is entered, and the year is stored with
// it. A text that names its year is stored as typed.
TEST_F(Editor, KeepsTheYearOfATypedDate)
{
    const struct {
        QString typed;
        QString value;
    } cases[] = {
        { u"March 5"_s, u"03/05/2025"_s },
        { u"3/4"_s, u"03/04/2025"_s },
        { u"5 mar 10:30"_s, u"03/05/2025 10:30:00"_s },
        { u"March 5, 2024"_s, u"March 5, 2024"_s },
        { u"mar 2024"_s, u"mar 2024"_s },
    };
    for (const auto& [typed, value] : cases) {
        open(u"<grid rows='1' columns='1'/>"_s);
        Clock::stand(QDateTime(QDate(2025, 12, 31), QTime(23, 0)));
        type(u"A1"_s, typed);
        EXPECT_EQ(contents(), u"A1="_s + value);
        const QString shown = this->shown(u"A1"_s);
        // Two hours later it is the next year. If the year were added only when the cell is shown,
        // March 5 would now move from 2025 to 2026.
        Clock::stand(QDateTime(QDate(2026, 1, 1), QTime(1, 0)));
        EXPECT_EQ(this->shown(u"A1"_s), shown) << typed.toStdString();
    }
    // A stored 3/4 without a year gets one when its cell or its column becomes a date. The clock
    // still stands at 1 January 2026 from the loop above, hence the 2026.
    for (const Ref<BaseOperation>& operation : std::initializer_list<Ref<BaseOperation>> {
             make<DataTypeChangeOperation>(0, 0, u"date"_s), make<ColumnDataTypeChangeOperation>(0, ColumnData { u"date"_s }) }) {
        open(u"<grid rows='1' columns='1'><cells><cell r='0' c='0' loc='A1'><v>3/4</v></cell></cells></grid>"_s);
        run(operation);
        EXPECT_EQ(contents(), u"A1=03/04/2026"_s);
    }
    Clock::reset();
}

TEST_F(Editor, CountsNumbersThatWereStoredAsTypedAndNoWords)
{
    // These values still have the grouping and the sign they were typed with, unlike the plain
    // 5600 that typing stores, and formulas have to read them as well.
    open(u"<grid rows='4' columns='1'><cells><cell r='0' c='0'><v>5,600</v><format type='number' value='0,1,2'/></cell>"
         "<cell r='1' c='0'><v>$1,600.00</v><format type='currency' value='$'/></cell>"
         "<cell r='2' c='0'><v>5</v><format type='currency' value='$'/></cell></cells></grid>"_s);
    // The words stay words in a currency cell, and the sum takes no 3 from them: 5600 + 1600 is
    // 7200, not 7203.
    type(u"A3"_s, u"3 pumps"_s);
    type(u"A4"_s, u"=SUM(A1:A3)"_s);
    EXPECT_EQ(QStringList({ shown(u"A1"_s), shown(u"A2"_s), shown(u"A3"_s), shown(u"A4"_s) }).join(u'|'), u"5,600|$ 1,600.00|3 pumps|$ 7,200.00"_s);
}

TEST_F(Editor, LeavesDisabledCellsAlone)
{
    const QString fixed = u"<grid rows='1' columns='2'><cells><cell r='0' c='0' loc='A1' enabled='false'><v>kept</v></cell></cells></grid>"_s;
    const Ref<BaseOperation> operations[] {
        make<TextChangeOperation>(0, 0, QString()),
        make<PasteClipboardTextOperation>(QList<PastedText> { { 0, 0, u"x"_s } }),
        make<PasteClipboardTextOperation>(QList<PastedText> { { 0, 0, u"1.250 €"_s } }),
        make<BatchTextChangeOperation>(QList<CellContent> { { .value = u"x"_s }, { .deleteContent = true } }),
        make<DeleteRowDataOperation>(0),
        make<DeleteColumnDataOperation>(0),
        make<GraphicPropertyChangeOperation>(0, 0, u"path"_s, u"cat.png"_s, u"image"_s),
    };
    for (const Ref<BaseOperation>& operation : operations) {
        // A fresh grid for each operation, so that a change made by one can't be blamed on the
        // next.
        open(fixed);
        run(operation);
        EXPECT_EQ(contents(), u"A1=kept"_s) << operation->className().toStdString();
        // The format must stay absent as well: pasting 1.250 € into an enabled cell would make it
        // a currency.
        EXPECT_EQ(format(u"A1"_s), QString());
    }
}

TEST_F(Editor, PastesTextsAsIfTyped)
{
    open(u"<grid rows='4' columns='4'/>"_s);
    type(u"A1"_s, u"3/14/2013"_s);
    type(u"B1"_s, u"stays"_s);
    const QString before = grid.toString();
    // Three of the six texts count. The empty one leaves B1 as it is, and two positions lie
    // outside the grid. A1 was a date and becomes a number.
    EXPECT_TRUE((run<PasteClipboardTextOperation>(
        QList<PastedText> { { 0, 0, u"1"_s }, { 0, 1, {} }, { 0, 2, u"$2"_s }, { 1, 0, u"x"_s }, { 9, 9, u"far"_s }, { -1, 0, u"off"_s } })));
    EXPECT_EQ(contents(), u"A1=1 B1=stays C1=2 A2=x"_s);
    EXPECT_EQ(format(u"A1"_s), u"number 0,0,0"_s);
    EXPECT_EQ(format(u"C1"_s), u"currency $"_s);
    EXPECT_EQ(calls.constLast(), u"done -1 -1 3"_s);
    // The whole paste is one step, so a single undo brings back both the values and the formats.
    steps.constLast()->undo();
    EXPECT_EQ(grid.toString(), before);
    EXPECT_FALSE(run<PasteClipboardTextOperation>(QList<PastedText>()));
}

// Pasted numbers keep a number or currency format, unless they bring another sign. Pasting is less
// bound by the format than typing: a date pasted into a £ cell makes it a date cell, and a 7
// pasted into a date cell makes it a number, whereas a typed 5 left the date format in place.
TEST_F(Editor, PastesNumbersInTheFormatOfTheirCells)
{
    const struct {
        QString stored;
        QString pasted;
        QString format;
        QString shown;
    } cases[] = {
        { u"type='currency' value='£'"_s, u"1,600"_s, u"currency £"_s, u"£ 1,600.00"_s },
        { u"type='number' value='0,1,2'"_s, u"(1250)"_s, u"number 0,1,2"_s, u"-1,250"_s },
        { u"type='number' value='0,1,2'"_s, u"$5"_s, u"currency $"_s, u"$ 5.00"_s },
        { u"type='currency' value='£'"_s, u"3/14/2013"_s, u"date MM/DD/YYYY"_s, u"03/14/2013"_s },
        { u"type='date' value='MMM DD, YYYY'"_s, u"7"_s, u"number 0,0,0"_s, u"7"_s },
    };
    for (const auto& [stored, pasted, format, shown] : cases) {
        open(u"<grid rows='1' columns='1'><cells><cell r='0' c='0'><v>1</v><format %1/></cell></cells></grid>"_s.arg(stored));
        run<PasteClipboardTextOperation>(QList<PastedText> { { 0, 0, pasted } });
        EXPECT_EQ(this->format(u"A1"_s) + u'|' + this->shown(u"A1"_s), format + u'|' + shown);
    }
}

TEST_F(Editor, ReadsAPastedColumnInOneNotation)
{
    open(u"<grid rows='4' columns='2'><cells><cell r='2' c='0'/></cells></grid>"_s);
    // Each column is read by its clearest text. 2.345,65 can only have a decimal comma, so the
    // 1.250 below it is 1250, while 2.5 in the other column makes the 1.250 there 1.25.
    run<PasteClipboardTextOperation>(
        QList<PastedText> { { 0, 0, u"2.345,65"_s }, { 1, 0, u"1.250"_s }, { 2, 0, u"(3.000)"_s }, { 0, 1, u"2.5"_s }, { 1, 1, u"1.250"_s } });
    type(u"A4"_s, u"=SUM(A1:A3)"_s);
    type(u"B4"_s, u"=\"Loss \"&A3"_s);
    for (const bool isReopened : { false, true }) {
        if (isReopened)
            open(grid.toString());
        // (3.000) is shown as pasted but counts as -3000, so the sum is 2345.65 + 1250 - 3000 =
        // 595.65. The second round checks that the grid still says so after it was stored.
        EXPECT_EQ(QStringList({ shown(u"A2"_s), shown(u"A3"_s), shown(u"A4"_s), shown(u"B2"_s), shown(u"B4"_s) }).join(u'|'),
            u"1,250|(3.000)|595.65|1.25|Loss (3.000)");
    }

    // 48,5 settles a decimal comma for the whole row, so 3.760 is 3760; 48.5 makes it 3.76. A
    // percentage tells as much although it stays text. The place of the sign counts too: 3.760 €
    // is 3760, but € 3.760 is 3.76.
    const std::pair<QString, QString> rows[] {
        { u"3.760|48,5|1.125"_s, u"3,760|48.5|1,125"_s },
        { u"3.760|48.5|1.125"_s, u"3.76|48.5|1.12"_s },
        { u"3.760|48,5%|1.125"_s, u"3,760|48,5%|1,125"_s },
        { u"3.760 €|1.125|7"_s, u"€ 3,760.00|1,125|7"_s },
        { u"€ 3.760|1.125|7"_s, u"€ 3.76|1.12|7"_s },
    };
    for (const auto& [pasted, expected] : rows) { // a column that says nothing follows the others
        open(u"<grid rows='1' columns='3'/>"_s);
        const QStringList texts = pasted.split(u'|');
        run<PasteClipboardTextOperation>(QList<PastedText> { { 0, 0, texts[0] }, { 0, 1, texts[1] }, { 0, 2, texts[2] } });
        EXPECT_EQ(QStringList({ shown(u"A1"_s), shown(u"B1"_s), shown(u"C1"_s) }).join(u'|'), expected);
    }
}

// 1,2 may be a list of two items, so it proves no decimal comma for the column beside it, and
// $3,400 stays 3400. Within its own column it does count: the 1,250 below it becomes 1.25. A text
// that can't be such a list, like 2,1 or 4,05, settles the other column too and makes 1,850 into
// 1.85.
TEST_F(Editor, TakesNoDecimalCommaFromAListInAnotherColumn)
{
    const std::pair<QString, QString> cases[] {
                                                // cells between bars, rows between slashes
        { u"$3,400|1/$2,800|1,2"_s, u"$ 3,400.00|1/$ 2,800.00|1.2"_s },
        { u"$3.400|1/$2.800|1,2"_s, u"$ 3,400.00|1/$ 2,800.00|1.2"_s },
        { u"7|1,2/7|1,250"_s, u"7|1.2/7|1.25"_s },
        { u"1,850|2,1/1,250|4"_s, u"1.85|2.1/1.25|4"_s }, // none of these is a list
        { u"1,850|45,20/1,250|4"_s, u"1.85|45.20/1.25|4"_s },
        { u"1,850|4,05/1,250|4"_s, u"1.85|4.05/1.25|4"_s },
        { u"1,850|1,2%/1,250|4"_s, u"1.85|1,2%/1.25|4"_s },
    };
    for (const auto& [pasted, expected] : cases) {
        open(u"<grid rows='2' columns='2'/>"_s);
        // With the slash turned into a bar, the four texts follow row by row: A1, B1, A2, B2.
        const QStringList texts = QString(pasted).replace(u'/', u'|').split(u'|');
        run<PasteClipboardTextOperation>(QList<PastedText> { { 0, 0, texts[0] }, { 0, 1, texts[1] }, { 1, 0, texts[2] }, { 1, 1, texts[3] } });
        EXPECT_EQ(shown(u"A1"_s) + u'|' + shown(u"B1"_s) + u'/' + shown(u"A2"_s) + u'|' + shown(u"B2"_s), expected);
    }
}

// 1.250 means 1250 only because 2.345,65 stands above it. Entering something else in the column,
// or replacing that neighbour, must not change its meaning, neither at once nor after the grid is
// opened again. A4 doubles A2 and would show any change.
TEST_F(Editor, KeepsWhatNumbersMeanWhateverJoinsTheirColumn)
{
    const QString column = u"<grid rows='4' columns='1'><cells><cell r='0' c='0'><v>%1</v>%3</cell><cell r='1' c='0'><v>%2</v>%3</cell>"
                           "<cell r='3' c='0'><f>=A2*2</f></cell></cells></grid>"_s;
    const QString format = u"<format type='number' value='0,1,2'/>"_s;
    const auto shownNow = [this] { return QStringList({ shown(u"A1"_s), shown(u"A2"_s), shown(u"A3"_s), shown(u"A4"_s) }).join(u'|'); };
    const struct {
        QString cell;
        QString typed;
        QString shown;
    } cases[] {
        { u"A3"_s, u"7,5"_s, u"2,345.65|1,250|7.5|2,500"_s },
        { u"A3"_s, u"1.125"_s, u"2,345.65|1,250|1.12|2,500"_s },
        { u"A1"_s, u"100"_s, u"100|1,250||2,500"_s },
        { u"A2"_s, u"=9/8"_s, u"2,345.65|1.12||2.25"_s },
    };
    for (const auto& [cell, typed, shown] : cases) {
        open(column.arg(u"2.345,65"_s, u"1.250"_s, format));
        type(cell, typed);
        EXPECT_EQ(shownNow(), shown);
        open(grid.toString());
        EXPECT_EQ(shownNow(), shown) << "opened again with " << typed.toStdString();
    }
    open(column.arg(u"7"_s, u"1,250"_s, format));
    // The other way round: 1,250 is 1250 here, and the decimal comma that joins the column must
    // not turn it into 1.25.
    run<BatchTextChangeOperation>(QList<CellContent> { { 2, 0, u"2.345,65"_s, {}, {}, parseXml(format) } });
    open(grid.toString());
    EXPECT_EQ(shownNow(), u"7|1,250|2,345.65|2,500");

    for (const QString& withPoint : { u"2.5 €"_s, u"2.5%"_s }) {
        open(column.arg(withPoint, u"1.250 €"_s, QString()));
        type(u"A1"_s, u"3"_s); // nothing else tells of a decimal point
        open(grid.toString());
        // 1.250 € was 1.25 because of the decimal point above it, so its double stays € 2.50. Read
        // on its own, 1.250 € would be 1250.
        EXPECT_EQ(shown(u"A4"_s), u"€ 2.50") << withPoint.toStdString();
    }
}

TEST_F(Editor, GoesOnFromANumberAsItsColumnReadsIt)
{
    open(u"<grid rows='2' columns='2'><cells><cell r='0' c='0'><v>2.345,65</v><format type='number' value='0,1,2'/></cell>"
         "<cell r='1' c='0'><v>1.250</v><format type='number' value='0,1,2'/></cell></cells></grid>"_s);
    type(u"B1"_s, u"=\"Total \"&A2"_s);
    EXPECT_EQ(shown(u"B1"_s), u"Total 1,250");
    const QString opened = CellValidator::getCellVO(table, cell(u"A2"_s)).typedValue;
    // Leaving the cell with the text it offered is no change, whichever separators that text has.
    EXPECT_FALSE(type(u"A2"_s, opened));
    EXPECT_EQ(shown(u"A2"_s), u"1,250");
    // Edits one digit of the offered text without assuming how it is written; 1250 has to become
    // 1255 and not a number near 1.
    type(u"A2"_s, QString(opened).replace(u'0', u'5'));
    EXPECT_EQ(shown(u"A2"_s), u"1,255");

    // Without a format the same texts are shown as stored, and a formula joins what is shown.
    open(u"<grid rows='2' columns='2'><cells><cell r='0' c='0'><v>2.345,65</v></cell><cell r='1' c='0'><v>1.250</v></cell></cells></grid>"_s);
    type(u"B1"_s, u"=\"Total \"&A2"_s);
    EXPECT_EQ(shown(u"A2"_s) + u'|' + shown(u"B1"_s), u"1.250|Total 1.250");
}

TEST_F(Editor, ReadsATypedNumberLikeThoseInItsPlace)
{
    const QString euros = u"<format type='currency' value='€'/>"_s;
    const QString numbers = u"<format type='number' value='0,1,2'/>"_s;
    const struct {
        QString beside; // in the same column
        // What the cell held before. If it shows a notation, the typed text follows it: after
        // 2.975,50 a typed 2.985 is 2985. If it doesn't, as 310 €, the neighbour above decides.
        QString own;
        QString typed;
        // The expected reading. With a number format 1.125 is shown as 1.12 whichever notation the
        // neighbour has, because such cells show their numbers with a decimal point. In image and
        // date cells the text is left as typed.
        QString shown;
        QString format = {}; // of both
    } cases[] {
        { u"19.872,50 €"_s, u"2.975 €"_s, u"2.985 €"_s, u"€ 2,985.00"_s },
        { u"19.872,50 €"_s, u"310 €"_s, u"3.125 €"_s, u"€ 3,125.00"_s },
        { u"19.872,50"_s, {}, u"3.125"_s, u"3,125"_s },
        { u"19.872,50"_s, {}, u"(3.125)"_s, u"(3.125)"_s },
        { u"7"_s, u"2.975,50"_s, u"2.985"_s, u"2,985"_s },
        { u"7"_s, u"$1,250"_s, u"$1,350"_s, u"$ 1,350.00"_s },
        { u"2.5 €"_s, {}, u"1.250 €"_s, u"€ 1.25"_s },
        { u"7"_s, {}, u"1.250 €"_s, u"€ 1,250.00"_s },
        { u"1,2"_s, {}, u"$1,250"_s, u"$ 1,250.00"_s }, // below a list of two
        { u"7,20"_s, {}, u"1.250"_s, u"1,250"_s },
        { u"7"_s, {}, u"1.250"_s, u"1.25"_s },
        { u"2,345.65"_s, u"7"_s, u"1.125"_s, u"1.12"_s, numbers },
        { u"2.345,65"_s, u"7"_s, u"1.125"_s, u"1.12"_s, numbers },
        { u"7"_s, u"2975.50"_s, u"2.985 €"_s, u"€ 2,985.00"_s, euros },
        { u"7"_s, u"2.975,50"_s, u"€1,350"_s, u"€ 1,350.00"_s, euros },
        { u"7"_s, u"1.759"_s, u"1.859 €"_s, u"€ 1.86"_s, euros },
        { u"2.087,640"_s, u"1.032,118"_s, u"951,420"_s, u"951.42"_s, numbers }, // the cubic metres of a water meter
        { u"19.872,50 €"_s, u"Roof"_s, u"3.125 €"_s, u"3.125 €"_s, u"<format type='image'/>"_s },
        { u"19.872,50 €"_s, u"3/14/2026"_s, u"3.125 €"_s, u"3.125 €"_s, u"<format type='date' value='MM/DD/YYYY'/>"_s },
    };
    for (const auto& [beside, own, typed, shown, format] : cases) {
        SCOPED_TRACE(QStringList({ beside, own, typed }).join(u" | "_s).toStdString());
        open(u"<grid rows='3' columns='1'><cells><cell r='0' c='0'><v>%1</v>%3</cell><cell r='1' c='0'><v>%2</v>%3</cell></cells></grid>"_s.arg(
            beside, own, format));
        // Entering the former content again must not count as a change, an empty text included,
        // and it leaves the cell as it was for the text that follows.
        EXPECT_FALSE(type(u"A2"_s, own));
        type(u"A2"_s, typed);
        EXPECT_EQ(this->shown(u"A2"_s), shown);
    }

    const QString price = u"<cell r='1' c='0'><v/><f>=5125*0.231</f>%1</cell>"_s.arg(euros);
    open(u"<grid rows='2' columns='1'><cells><cell r='0' c='0'><v>84,60 €</v></cell>%1</cells></grid>"_s.arg(price));
    // Going by the 84,60 € above, the comma would be a decimal one and give 1.24. The number that
    // the cell showed before, with a comma for thousands, has to win.
    type(u"A2"_s, u"1,240"_s);
    EXPECT_EQ(shown(u"A2"_s), u"€ 1,240.00"_s) << "the 1183.875 before it was shown as € 1,183.88";

    // A first text, its correction and the number meant. The correction follows the number it
    // replaces: 1,9 is offered as 1.9, so 1.950 is 1.95 and not 1950, even though 2.975,50 stands
    // in the column. With a € sign, 6.250 after 6,70 is still 6250.
    const std::tuple<QString, QString, double> corrections[] {
        { u"1,9"_s, u"1.950"_s, 1.95 }, // a cell gives its number with a point
        { u"0,146"_s, u"2.146"_s, 2.146 },
        { u"4.180"_s, u"4,380"_s, 4380 }, // and shows it with a comma
        { u"3.618,475"_s, u"618,475"_s, 618.475 }, // the cubic metres of a water meter
        { u"6,70 €"_s, u"6.250 €"_s, 6250 },
    };
    for (const auto& [typed, corrected, number] : corrections) {
        open(u"<grid rows='4' columns='2'><cells><cell r='0' c='0'><v>2.975,50</v></cell><cell r='1' c='0'><v>7</v></cell></cells></grid>"_s);
        type(u"A4"_s, typed);
        type(u"A4"_s, corrected);
        EXPECT_EQ(TableCellModel::getCellValue(cell(u"A4"_s)).toNumber(), number) << corrected.toStdString();
    }
    // This goes into the grid that the last correction left, where 2.975,50 still stands in A1, so
    // 3,125 has a decimal comma.
    run<PasteClipboardTextOperation>(QList<PastedText> { { 2, 0, u"3,125"_s }, { 2, 1, u"1,2"_s } });
    EXPECT_EQ(this->shown(u"A3"_s), u"3.12") << "a list says nothing";
    // The paste overwrites A1, the very cell that shows the notation, and its texts are still read
    // by what stood there: 3125 and 4250.
    run<PasteClipboardTextOperation>(QList<PastedText> { { 0, 0, u"3.125"_s }, { 1, 0, u"4.250"_s } });
    EXPECT_EQ(this->shown(u"A1"_s) + u'|' + this->shown(u"A2"_s), u"3,125|4,250");
}

TEST_F(Editor, WritesAndEmptiesManyCellsAtOnce)
{
    open(u"<grid rows='4' columns='4'/>"_s);
    type(u"A1"_s, u"7"_s);
    type(u"B1"_s, u"8"_s);
    Xml picture = cell(u"B1"_s).child(u"graphic"_s);
    picture.setAttribute(u"path"_s, u"cat.png"_s);

    // An entry brings its format along instead of having it derived from the text, so the date is
    // stored in a cell with the number format of A1.
    const CellContent copy {
        .row = 1, .column = 1, .value = u"3/14/2013"_s, .font = parseXml(u"<font s='9'/>"_s), .format = cell(u"A1"_s).child(u"format"_s)
    };
    // The flag wins over the value, which is not written. Emptying takes the text and the picture
    // from B1 but leaves the number format that typing 8 gave it.
    const CellContent emptied { .row = 0, .column = 1, .value = u"ignored"_s, .deleteContent = true };
    EXPECT_TRUE((run<BatchTextChangeOperation>(QList<CellContent> { copy, emptied })));
    EXPECT_EQ(contents(), u"A1=7 B2=3/14/2013"_s);
    EXPECT_EQ(format(u"B2"_s), u"number 0,0,0"_s);
    EXPECT_EQ(setting(u"B2"_s, u"font"_s, u"s"_s), u"9"_s);
    EXPECT_EQ(setting(u"B1"_s, u"graphic"_s, u"path"_s), QString());
    EXPECT_EQ(format(u"B1"_s), u"number 0,0,0"_s);
}

} // namespace
