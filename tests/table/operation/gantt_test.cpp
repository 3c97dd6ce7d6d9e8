/*
 * Checks how a table with the Gantt purpose schedules its rows. A start plus a duration gives an
 * end, and a row with a predecessor starts the day after that row ends. The tests change
 * durations, links, rows and columns, and check which dates move, which stay, and whether undo
 * restores them.
 */
#include "editor_fixture.h"
#include "table/operation/column_operations.h"
#include "table/operation/structure_operations.h"
#include "table/operation/text_operations.h"

using namespace rillex;
using namespace rillex::table;

namespace {

// Rows of: start A, duration B, end C, predecessor D.
struct GanttEditor : Editor {
    GanttEditor()
    {
        // The purpose is set before the table is read and filled, so the edits below already
        // schedule.
        table->setGridPurpose(GridConstants::PURPOSE_GANTT_EDITOR);
        open(u"<grid rows='3' columns='5'><columns><column index='0' gantttype='startDate'/><column index='1' gantttype='duration'/>"
             "<column index='2' gantttype='endDate'/><column index='3' gantttype='predecessor'/></columns></grid>"_s);
        type(u"A1"_s, u"3/4/2013"_s);
        type(u"B1"_s, u"3"_s);
        // Predecessors are row numbers that count from 1: row 2 follows row 1, and row 3 follows
        // row 2.
        type(u"D2"_s, u"1"_s);
        type(u"D3"_s, u"2"_s);
    }
};

TEST_F(GanttEditor, SchedulesWhatFollowsAnEdit)
{
    // 3/4 plus 3 days ends on 03/07, so row 2 starts on 03/08. Rows without a typed duration get
    // 1. A typed date keeps its spelling, while calculated ones have two digits.
    const QString scheduled = u"A1=3/4/2013 B1=3 C1=03/07/2013 A2=03/08/2013 B2=1 C2=03/09/2013 D2=1 A3=03/10/2013 B3=1 C3=03/11/2013 D3=2"_s;
    EXPECT_EQ(contents(), scheduled);

    type(u"B1"_s, u"4"_s);
    EXPECT_TRUE(contents().endsWith(u"A3=03/11/2013 B3=1 C3=03/12/2013 D3=2"_s));
    steps.constLast()->undo();
    EXPECT_EQ(contents(), scheduled);

    // Removing the link doesn't remove the dates it produced; row 2 keeps 03/08.
    type(u"D2"_s, {});
    EXPECT_EQ(contents(), u"A1=3/4/2013 B1=3 C1=03/07/2013 A2=03/08/2013 B2=1 C2=03/09/2013 A3=03/10/2013 B3=1 C3=03/11/2013"_s);
    steps.constLast()->undo();

    // Emptied with others, a predecessor leaves the rows that follow this one alone.
    run<BatchTextChangeOperation>(QList<CellContent> { { .row = 1, .column = 3, .deleteContent = true } });
    EXPECT_TRUE(contents().endsWith(u" D3=2"_s));
    // The link is also kept as pred on the row, counted from 0 here, and it must go together with
    // the cell.
    EXPECT_EQ(table->rows().getRowXML(1).attribute(u"pred"_s), QString());
}

TEST_F(GanttEditor, ClearedTasksLeaveTheOthersTheirDates)
{
    QList<CellContent> lastTwo;
    for (const int row : { 1, 2 }) {
        for (int column = 0; column < 4; ++column)
            lastTwo.append({ .row = row, .column = column, .deleteContent = true });
    }
    const struct {
        Ref<BaseOperation> operation;
        // A cleared row keeps a duration of 1. Rows that followed it keep their dates and their
        // predecessor number, as D2=1 does in the first case.
        QString left;
    } cases[] {
        { make<DeleteRowDataOperation>(0), u"B1=1 A2=03/08/2013 B2=1 C2=03/09/2013 D2=1 A3=03/10/2013 B3=1 C3=03/11/2013 D3=2"_s },
        { make<DeleteRowDataOperation>(1), u"A1=3/4/2013 B1=3 C1=03/07/2013 B2=1 A3=03/10/2013 B3=1 C3=03/11/2013 D3=2"_s },
        { make<BatchTextChangeOperation>(lastTwo), u"A1=3/4/2013 B1=3 C1=03/07/2013 B2=1 B3=1"_s },
    };
    for (const auto& [operation, left] : cases) {
        run(operation);
        EXPECT_EQ(contents(), left);
        steps.constLast()->undo();
    }
}

TEST_F(GanttEditor, TasksGoOnFollowingTheSameOnesWhenRowsComeAndGo)
{
    // Predecessor numbers are rewritten when rows shift: after an insert at the top, 1 and 2
    // become 2 and 3. A row whose predecessor is deleted loses its link, so in the last case A2
    // stays at 03/10 although row 1 now ends that day.
    const struct {
        Ref<BaseOperation> operation;
        QString prolonged; // a task that gets three days more
        QString left;
    } cases[] {
        { make<InsertRowColumnOperation>(Line::Row, 0), u"B2"_s,
            u"A2=3/4/2013 B2=6 C2=03/10/2013 A3=03/11/2013 B3=1 C3=03/12/2013 D3=2 A4=03/13/2013 B4=1 C4=03/14/2013 D4=3"_s },
        { make<InsertRowColumnOperation>(Line::Row, 2), u"B1"_s,
            u"A1=3/4/2013 B1=6 C1=03/10/2013 A2=03/11/2013 B2=1 C2=03/12/2013 D2=1 A4=03/13/2013 B4=1 C4=03/14/2013 D4=2"_s },
        { make<DeleteRowOperation>(0), u"B1"_s, u"A1=03/08/2013 B1=6 C1=03/14/2013 A2=03/15/2013 B2=1 C2=03/16/2013 D2=1"_s },
        { make<DeleteRowOperation>(1), u"B1"_s, u"A1=3/4/2013 B1=6 C1=03/10/2013 A2=03/10/2013 B2=1 C2=03/11/2013"_s },
    };
    for (const auto& [operation, prolonged, left] : cases) {
        run(operation);
        type(prolonged, u"6"_s);
        EXPECT_EQ(contents(), left);
        // One step for the typed duration and one for the row operation; taking both back gives
        // the next case the original schedule.
        for (int step = 0; step < 2; ++step)
            steps.takeLast()->undo();
    }

    run<RowColumnCountChangeOperation>(Line::Row, 1); // the rows that are cut off come back, and so do their links
    // The cut-off rows must be renumbered as well: they come back with D3=2 and D4=3 instead of 1
    // and 2.
    run<InsertRowColumnOperation>(Line::Row, 0);
    run<RowColumnCountChangeOperation>(Line::Row, 4);
    EXPECT_TRUE(contents().endsWith(u" D3=2 A4=03/10/2013 B4=1 C4=03/11/2013 D4=3"_s)) << contents().toStdString();
}

TEST_F(GanttEditor, FindsItsColumnsAfterTheyMoved)
{
    // The duration moves from B to C, so its meaning has to travel with the column instead of
    // staying at a fixed index.
    run<InsertRowColumnOperation>(Line::Column, 1);
    type(u"C1"_s, u"4"_s);
    EXPECT_TRUE(contents().startsWith(u"A1=3/4/2013 C1=4 D1=03/08/2013 A2=03/09/2013"_s)) << contents().toStdString();
    run<DeleteColumnOperation>(1);
    type(u"B1"_s, u"3"_s);
    EXPECT_TRUE(contents().startsWith(u"A1=3/4/2013 B1=3 C1=03/07/2013 A2=03/08/2013"_s)) << contents().toStdString();
}

TEST_F(GanttEditor, GivesEachColumnOneMeaning)
{
    // Returns the meaning the column has after the run, which may differ from the one asked for.
    const auto change = [this](int column, const char* dataType, const char* ganttType) {
        const ColumnData data { .dataType = QString::fromLatin1(dataType), .ganttType = QString::fromLatin1(ganttType) };
        run<ColumnDataTypeChangeOperation>(column, data);
        return table->columns().getColumnGanttType(column);
    };
    // Column 0 is already the start date, so a second one is refused. Column 0 itself keeps that
    // meaning even when its type is text.
    EXPECT_EQ(change(4, "date", "startDate"), QString());
    EXPECT_EQ(change(0, "text", "startDate"), u"startDate"_s);
    EXPECT_EQ(change(4, "text", "taskName"), u"taskName"_s);
    EXPECT_EQ(change(4, "text", "comments"), QString());

    // Without its predecessor column the table drops the links of its rows, and another column may
    // then take the part.
    EXPECT_EQ(change(3, "number", ""), QString());
    EXPECT_EQ(table->rows().getRowXML(2).attribute(u"pred"_s), QString());
    EXPECT_EQ(change(4, "number", "predecessor"), u"predecessor"_s);
    type(u"E3"_s, u"1"_s);
    // Row 3 now follows row 1, which ends on 03/07.
    EXPECT_EQ(TableCellModel::getCellOriginalValue(cell(u"A3"_s)), u"03/08/2013"_s);
}

} // namespace
