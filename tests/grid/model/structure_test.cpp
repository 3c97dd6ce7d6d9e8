/*
 * Checks what inserting and deleting rows and columns does to the rest of the grid, and the
 * settings and links that rows and columns carry. An edit renumbers what lies behind it and
 * reports the cells it touched in a ModifiedCells list if it gets one. contents() sums up the
 * values with their places, so one string shows which cells moved, stayed or went. Further tests
 * push column formats into cells, link columns for formulas and look up Gantt columns, which
 * depend on the purpose of the grid.
 */
#include "table_fixture.h"

using namespace rillex;
using namespace rillex::grid;

namespace {

TEST_F(Table, InsertsAndDeletesRows)
{
    write(u"A1"_s, u"1"_s);
    write(u"B2"_s, u"2"_s);
    write(u"C4"_s, u"3"_s);
    table->rows().setRowPercentHeight(1, 33.5);
    // Percentages come back as whole numbers, so 33.5 is rounded to 34.
    EXPECT_EQ(table->rows().getRowPercentHeight(1), 34);

    const auto modified = make<ModifiedCells>();
    // Cells from row index 1 on move down by one, so B2 becomes B3, while A1 stays and isn't
    // reported. The new row has no node yet. The moved one takes the default name of its new
    // place, Row3, and doesn't keep its percentage.
    table->insertRowAtIndex(1, modified);
    EXPECT_EQ(contents(), u"A1=1 B3=2 C5=3"_s);
    EXPECT_EQ(table->rowCount(), 5);
    EXPECT_FALSE(table->rows().getRowXML(1));
    EXPECT_EQ(table->rows().getRowXML(2).attribute(u"name"_s), u"Row3"_s);
    EXPECT_EQ(table->rows().getRowPercentHeight(2), 0);
    const VOModifiedCell* moved = modified->find(cell(u"B3"_s).attribute(u"id"_s));
    ASSERT_TRUE(moved);
    EXPECT_EQ(moved->rowIndex, 2);
    EXPECT_FALSE(modified->find(cell(u"A1"_s).attribute(u"id"_s)));

    // The identifier is read beforehand, because the cell can't be found once its row is gone. The
    // same list is used again, so the cell it told of as moved must now read as deleted.
    const QString doomed = cell(u"B3"_s).attribute(u"id"_s);
    table->deleteRow(2, modified);
    EXPECT_EQ(contents(), u"A1=1 C4=3"_s);
    EXPECT_EQ(table->rowCount(), 4);
    EXPECT_TRUE(modified->find(doomed)->isDeleted);
    EXPECT_FALSE(table->cells().getCellXMLByID(doomed));
}

TEST_F(Table, InsertsAndDeletesColumns)
{
    write(u"A1"_s, u"1"_s);
    write(u"D1"_s, u"4"_s);
    // The name Price travels with its column from C to D, and the lookup ignores case. A column
    // without a name of its own goes by its new place, so Column2 is B after the insertion.
    table->columns().resolveColumnNode(2).setAttribute(u"name"_s, u"Price"_s);
    table->insertColumnAtIndex(0);
    EXPECT_EQ(contents(), u"B1=1 E1=4"_s);
    EXPECT_EQ(table->columns().getColumnLocationFromName(u"price"_s), u"D"_s);
    EXPECT_EQ(table->columns().getColumnLocationFromName(u"Column2"_s), u"B"_s);
    table->deleteColumn(1);
    EXPECT_EQ(contents(), u"D1=4"_s);
    EXPECT_EQ(table->columnCount(), 4);
}

TEST_F(Table, RefusesEditsThatDontFit)
{
    write(u"D4"_s, u"1"_s);
    // Indexes before the first row or beyond the last one must leave the whole text of the grid
    // alone, not just the values.
    const QString before = grid.toString();
    table->insertRowAtIndex(-1);
    table->insertRowAtIndex(15);
    table->deleteRow(4);
    table->deleteRow(-1);
    EXPECT_EQ(grid.toString(), before);

    // At 15 rows the table is full, so the insertion is refused instead of pushing D4 down.
    table->setRowCount(15);
    table->insertRowAtIndex(0);
    EXPECT_EQ(contents(), u"D4=1"_s);
    // The last column can't be deleted, so the count stays at 1.
    table->setColumnCount(1);
    table->deleteColumn(0);
    EXPECT_EQ(table->columnCount(), 1);
}

TEST_F(Table, GivesCellsTheSettingsOfTheirColumn)
{
    write(u"B1"_s, u"5"_s);
    write(u"C1"_s, u"6"_s);
    // The column says nothing about this alignment, so the cell has to keep it when the format of
    // the column is laid over its own.
    setFormatValue(cell(u"B1"_s), u"halign"_s, u"left"_s);
    const Xml column = table->columns().resolveColumnNode(1);
    setFormatValue(column, u"type"_s, u"checkbox"_s);
    setFormatValue(column, u"value"_s, u"true"_s);
    setFontValue(column, u"co"_s, u"255"_s);

    const auto modified = make<ModifiedCells>();
    table->columns().applyColumnFormatToAllCells(1, modified);
    table->columns().applyColumnFontPropertyToAllCells(1, u"co"_s);
    EXPECT_EQ(contents(), u"C1=6"_s); // boxes hold no text
    const VOFormatCell format(cell(u"B1"_s));
    EXPECT_EQ(format.dataType, u"checkbox"_s);
    EXPECT_EQ(format.hAlign, u"left"_s);
    EXPECT_EQ(VOFontCell(cell(u"B1"_s)).color, 255u);
    // B1 is the one cell that exists in the column so far, hence a single entry.
    EXPECT_EQ(modified->list().size(), 1);

    EXPECT_EQ(VOFormatCell(cell(u"B2"_s)).dataType, u"checkbox"_s); // a cell made later
}

TEST_F(Table, LinksColumnsThatFormulasName)
{
    TableColumnModel& columns = table->columns();
    // The target comes first: column 2 reads column 0. A repeated link isn't stored twice, and a
    // column isn't linked to itself.
    columns.addColumnDependencyTarget(2, 0);
    columns.addColumnDependencyTarget(2, 0);
    columns.addColumnDependencyTarget(1, 1);
    EXPECT_EQ(columns.getColumnDependencies(0).size(), 1);
    EXPECT_TRUE(columns.hasColumnDependencies(0, 2));
    EXPECT_TRUE(columns.getColumnDependencies(1).isEmpty());
    // This removes links by their target, so the link to column 2 disappears from column 0, where
    // it was looked up.
    columns.deleteColumnDependencyTargets(2);
    EXPECT_FALSE(columns.hasColumnDependencies(0, 2));

    const Xml suggestions = columns.getFormulaDP(0);
    // One column follows the 61 other entries, under its default name.
    EXPECT_EQ(suggestions.childCount(), 61 + 1);
    EXPECT_EQ(suggestions.elements().constLast().attribute(u"name"_s), u"Column3"_s);
}

// 2147483647 is the largest int, so one more would overflow. Such nodes are passed over while A1
// moves to B2, and the loop at the end looks for a minus sign that a wrapped index would leave.
TEST_F(Table, AnInsertionPassesOverIndexesThatWouldOverflow)
{
    read(uR"(<grid rows="2" columns="2"><columns><column index="2147483647"/></columns><rows><row index="2147483647"/></rows>
        <cells><cell r="2147483647" c="2147483647"/></cells></grid>)"_s);
    write(u"A1"_s, u"5"_s);
    table->insertRowAtIndex(0);
    table->insertColumnAtIndex(0);
    EXPECT_EQ(contents(), u"B2=5"_s);
    for (const Xml& node : grid.descendants()) {
        for (const QString& name : { u"index"_s, u"r"_s, u"c"_s })
            EXPECT_FALSE(node.attribute(name).startsWith(u'-'));
    }
}

TEST_F(Table, KnowsGanttColumnsInTheGanttEditorOnly)
{
    const QString text = u"<grid columns=\"3\"><columns><column index=\"0\" gantttype=\"taskName\"/>"
                         "<column index=\"2\" gantttype=\"endDate\"/><column index=\"1\" gantttype=\"startDate\"/></columns>"
                         "<rows><row index=\"0\" pred=\"1\"/></rows></grid>"_s;
    read(text);
    EXPECT_EQ(table->columns().getGanttColumnIndexFromType(u"startDate"_s), -1);
    // The purpose is set first and the same text is bound again before the columns are looked up.
    // The result is the index attribute, not the place in the text: startDate comes third there
    // but has index 1.
    table->setGridPurpose(GridConstants::PURPOSE_GANTT_EDITOR);
    read(text);
    EXPECT_EQ(table->columns().getGanttColumnIndexFromType(u"startDate"_s), 1);
    EXPECT_EQ(table->columns().getGanttColumnIndexFromType(u"duration"_s), -1);

    // The type of the column decides: predecessors survive a call for the task name and go with
    // one for the end date.
    table->rows().deleteGanttRowPredecessors(u"taskName"_s);
    EXPECT_TRUE(table->rows().getRowXML(0).hasAttribute(u"pred"_s));
    table->rows().deleteGanttRowPredecessors(u"endDate"_s);
    EXPECT_FALSE(table->rows().getRowXML(0).hasAttribute(u"pred"_s));
}

} // namespace
