/*
 * Checks the table that serves as a Gantt editor, where start, duration, end and link are ordinary
 * cells in columns marked with a gantttype. The fixture types into one cell at a time and then
 * calls updateGanttDependendentCells, which works out the rest of the row and the rows that follow
 * it. The cells number predecessors from 1, while the row attribute pred counts from 0.
 */
#include "grid/features/table_gantt_model.h"
#include "grid/model/table_fixture.h"

using namespace rillex;
using namespace rillex::grid;

namespace {

// Rows of: start A, duration B, end C, predecessor D, its type E, its lag F.
struct Gantt : Table {
    Gantt()
    {
        table->setGridPurpose(GridConstants::PURPOSE_GANTT_EDITOR);
        read(u"<grid rows='5' columns='6'><columns><column index='0' gantttype='startDate'/><column index='1' gantttype='duration'/>"
             "<column index='2' gantttype='endDate'/><column index='3' gantttype='predecessor'/>"
             "<column index='4' gantttype='predecessorType'/><column index='5' gantttype='predecessorLag'/></columns></grid>"_s);
    }

    void edit(const QString& name, const QString& text)
    {
        write(name, text);
        const CellPosition position = getNumericCellPosition(name);
        table->gantt().updateGanttDependendentCells(position.row, position.column);
    }
    void editRow(int row, const QString& texts) // "03/04/2013 3 _ 1 FS 2"
    {
        const QStringList cells = texts.split(u' ', Qt::SkipEmptyParts);
        // The columns are filled from left to right, so each value meets what the earlier ones
        // have worked out; an underscore leaves its cell as it is.
        for (int column = 0; column < cells.size(); ++column) {
            if (cells.at(column) != u"_")
                edit(getCellLocationID(row, column + 1), cells.at(column));
        }
    }
    QString row(int row)
    {
        QStringList texts;
        for (int column = 0; column < table->columnCount(); ++column)
            texts += TableCellModel::getCellOriginalValue(table->cells().getCellXML(row - 1, column));
        return texts.join(u'|');
    }
    QString predecessor(int row) { return table->rows().getRowXML(row - 1).attribute(u"pred"_s); }
};

TEST_F(Gantt, EndsARowItsDurationAfterItsStart)
{
    // The duration is cut to whole days, 2.9 to 2, and is at least 1, which also replaces text. A
    // typed end sets the duration, 9 - 4 = 5, unless it lies before the start. The serial number
    // 41337 is 3/4/2013. Without a start there is no end, and an end too far off stays empty.
    const struct {
        const char* edits;
        const char* row;
    } cases[] = {
        { "3/4/2013 3", "3/4/2013|3|03/07/2013|||" },
        { "3/4/2013 2.9", "3/4/2013|2|03/06/2013|||" },
        { "3/4/2013 -2", "3/4/2013|1|03/05/2013|||" },
        { "3/4/2013 soon", "3/4/2013|1|03/05/2013|||" },
        { "3/4/2013 _ 3/9/2013", "3/4/2013|5|03/09/2013|||" },
        { "3/4/2013 7 3/2/2013", "3/4/2013|1|03/05/2013|||" },
        { "41337 3", "41337|3|03/07/2013|||" },
        { "_ 3", "|3||||" },
        { "_ 3 3/9/2013", "|3||||" },
        { "3/4/2013 99999999", "3/4/2013|99999999||||" },
    };
    for (const auto& [edits, expected] : cases) {
        SCOPED_TRACE(edits);
        // The cases share one table, so what the former one left has to go first.
        for (const Xml& cell : table->xmlCells().elements())
            table->cells().setCellValue(cell, {});
        editRow(1, QString::fromLatin1(edits));
        EXPECT_EQ(row(1), QString::fromLatin1(expected));
    }
}

TEST_F(Gantt, CountsDaysByTheCalendar)
{
    // Two days aren't 48 hours here, as 31 March has 23 hours and 27 October 25. The C library
    // takes up the new zone at tzset.
    qputenv("TZ", "Europe/Berlin"); // clocks change on 31 March and on 27 October
    tzset();
    editRow(1, u"3/30/2013 2"_s);
    editRow(2, u"10/26/2013 _ 10/28/2013"_s);
    qputenv("TZ", "Asia/Kolkata");
    tzset();
    EXPECT_EQ(row(1), u"3/30/2013|2|04/01/2013|||"_s);
    EXPECT_EQ(row(2), u"10/26/2013|2|10/28/2013|||"_s);
}

TEST_F(Gantt, StartsRowsAfterTheirPredecessors)
{
    editRow(1, u"3/4/2013 3"_s); // Monday to Thursday
    // Row 1 ends on 3/7 and row 2 lasts two days. Without a lag FS starts on the day after, 3/8,
    // and SF ends on the day before row 1 starts, 3/3, and so begins on 3/1; a written lag takes
    // the place of that one day. Lags are cut to whole days, 0.5 to 0 and 1.9 to 1.
    const struct {
        const char* link;
        const char* start;
    } cases[] = {
        { "FS", "03/08/2013" },
        { "FF", "03/05/2013" },
        { "SS", "03/04/2013" },
        { "SF", "03/01/2013" },
        { "FS 1", "03/08/2013" },
        { "FS 0.5", "03/07/2013" },
        { "FS -2", "03/05/2013" },
        { "FS 1.9", "03/08/2013" },
        { "FF 2", "03/07/2013" },
        { "SS -1", "03/03/2013" },
        { "SF -1", "03/01/2013" },
        { "SF 2", "03/04/2013" },
        { "fs", "03/08/2013" },
        { "FS none", "03/08/2013" },
    };
    for (const auto& [link, start] : cases) {
        // A link without a lag leaves F2 alone, so the former lag would still count.
        edit(u"F2"_s, {});
        editRow(2, u"1/1/2010 2 _ 1 "_s + QString::fromLatin1(link));
        EXPECT_EQ(row(2).section(u'|', 0, 0), QString::fromLatin1(start)) << link;
    }
    EXPECT_EQ(row(2), u"03/08/2013|2|03/10/2013|1|FS|"_s);
}

TEST_F(Gantt, MovesAllThatFollows)
{
    editRow(1, u"3/4/2013 3"_s);
    editRow(3, u"_ 2 _ 1"_s);
    // Row 2 follows row 3, which follows row 1, so the moves have to run by the links and not down
    // the table.
    editRow(2, u"_ 1 _ 3 SS 1"_s);
    EXPECT_EQ(row(2), u"03/09/2013|1|03/10/2013|3|SS|1"_s);
    edit(u"B1"_s, u"5"_s);
    EXPECT_EQ(row(3), u"03/10/2013|2|03/12/2013|1||"_s);
    EXPECT_EQ(row(2), u"03/11/2013|1|03/12/2013|3|SS|1"_s);

    edit(u"A1"_s, u"sometime"_s);
    EXPECT_EQ(row(2), u"03/11/2013|1|03/12/2013|3|SS|1"_s); // nobody says when they start now, so they stay

    // Index 2 is row 3: its own link goes and so does that of row 2, whose dates, type and lag
    // stay.
    table->gantt().deletePredecessorDependencies(2);
    EXPECT_EQ(predecessor(2), QString());
    EXPECT_EQ(predecessor(3), QString());
    EXPECT_EQ(row(2), u"03/11/2013|1|03/12/2013||SS|1"_s);
}

TEST_F(Gantt, RefusesPredecessorsThatCantBe)
{
    editRow(2, u"_ _ _ 1"_s);
    editRow(3, u"_ _ _ 2"_s);
    // Row 3 leads to row 1 by way of row 2, so 3 and 2 would close a circle. 15 is taken although
    // the table has five rows, but 16 isn't. 2147483648 is one more than an int of 32 bits holds.
    // 4.9 stays as typed but counts as 4, stored as 3.
    const struct {
        QString typed;
        QString kept;
        QString stored;
    } cases[] = {
        { u"5"_s, u"5"_s, u"4"_s },
        { u"3"_s, {}, {} },
        { u"2.9"_s, {}, {} },
        { u"1"_s, {}, {} },
        { u"0"_s, {}, {} },
        { u"-1"_s, {}, {} },
        { u"16"_s, {}, {} },
        { u"15"_s, u"15"_s, u"14"_s },
        { u"the last"_s, {}, {} },
        { u"2147483648"_s, {}, {} },
        { u"4.9"_s, u"4.9"_s, u"3"_s },
    };
    for (const auto& [typed, kept, stored] : cases) {
        edit(u"D1"_s, typed);
        EXPECT_EQ(row(1).section(u'|', 3, 3), kept) << typed.toStdString();
        EXPECT_EQ(predecessor(1), stored) << typed.toStdString();
    }
    EXPECT_EQ(predecessor(3), u"1"_s);
}

TEST_F(Gantt, ComesToAnEndInStoredCircles)
{
    const struct {
        int row;
        const char* predecessor;
    } stored[] = { { 0, "1" }, { 1, "2" }, { 2, "1" }, { 3, "3" } };
    // Written straight into the rows, since typing would be refused. Counted from 0, row 0 leads
    // into the circle of 1 and 2, and row 3 follows itself.
    for (const auto& [row, predecessor] : stored)
        table->rows().resolveRowNode(row).setAttribute(u"pred"_s, QString::fromLatin1(predecessor));
    for (const QString& name : { u"A1"_s, u"A2"_s, u"A3"_s, u"A4"_s })
        edit(name, u"3/4/2013"_s);
    EXPECT_EQ(table->gantt().getPredecessorDependentRows(1).dependents.size(), 2);
    EXPECT_TRUE(table->gantt().getPredecessorDependentRows(3).dependents.isEmpty());
    // A link that leads into a stored circle is refused even for a row outside it.
    EXPECT_FALSE(table->gantt().isValidPredecessorValue(4, 2));
}

TEST_F(Gantt, LeavesOtherTablesAlone)
{
    const QString columns = table->xmlColumns().toString();
    table->setGridPurpose({});
    read(u"<grid rows='5' columns='6'>%1</grid>"_s.arg(columns));
    write(u"A1"_s, u"3/4/2013"_s);
    // Taken after the write, so that the calls below have to leave everything as it is. The
    // columns are the same as in the other tests and just the purpose is gone.
    const QString before = grid.toString();
    table->gantt().updateGanttDependendentCells(0, 0);
    table->gantt().applyColumnGanttDependencies(0);
    table->gantt().deletePredecessorDependencies(0);
    EXPECT_FALSE(table->gantt().hasGanttDependency(0));
    EXPECT_EQ(table->gantt().getPredecessorDependentRows(0).rowIndex, -1);
    EXPECT_EQ(grid.toString(), before);
}

} // namespace
