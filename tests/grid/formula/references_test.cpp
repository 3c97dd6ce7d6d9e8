/*
 * Checks how formula text is rewritten when rows or columns come and go, and how names and
 * addresses in a formula find their cells. The first test hands text straight to
 * FormulaManager::shiftReferences and needs no table. The others build a Sheet, name columns
 * through an attribute of the column node, and then either evaluate formulas in cells or bind a
 * column formula and ask for its text in one row. The names are set before a formula uses them.
 */
#include "grid/formula/formula_manager.h"
#include "sheet.h"

using namespace rillex;
using namespace rillex::grid;

TEST(References, FollowTheCellsThatTheyRead)
{
    struct Case {
        QString formula;
        Line line;
        int index;
        Shift shift;
        QString expected;
    };
    // Indexes count from zero, so a row inserted at 2 turns A3 into A4 and leaves A1. Rewritten
    // references lose their dollar signs and get capitals. Quoted text, references with a sheet
    // name and the formula with # come back as they were. A default name such as Column3 moves
    // with its column, and row 99999 is the last one that a range can be pushed to.
    const std::initializer_list<Case> cases {
        { u"=A1+A3*$B$5"_s, Line::Row, 2, Shift::Inserted, u"=A1+A4*B6"_s },
        { u"=A10+A1"_s, Line::Row, 0, Shift::Inserted, u"=A11+A2"_s },
        { u"=A3 + \"A3\"&a3"_s, Line::Row, 2, Shift::Inserted, u"=A4 + \"A3\"&A4"_s },
        { u"=A1+B1+C1"_s, Line::Column, 1, Shift::Inserted, u"=A1+C1+D1"_s },
        { u"=Z1"_s, Line::Column, 0, Shift::Inserted, u"=AA1"_s },

        // A deleted place stands for the one before it; the first stays the first.
        { u"=A3+A4"_s, Line::Row, 2, Shift::Deleted, u"=A2+A3"_s },
        { u"=A1+A2"_s, Line::Row, 0, Shift::Deleted, u"=A1+A1"_s },
        { u"=A1+C1"_s, Line::Column, 1, Shift::Deleted, u"=A1+B1"_s },

        // Ranges keep their cells: neither the last one is lost nor another one won.
        { u"=SUM(A1:A3)"_s, Line::Row, 1, Shift::Inserted, u"=SUM(A1:A4)"_s },
        { u"=SUM(A1:A3)"_s, Line::Row, 3, Shift::Inserted, u"=SUM(A1:A3)"_s },
        { u"=SUM(A2:A3)"_s, Line::Row, 1, Shift::Inserted, u"=SUM(A3:A4)"_s },
        { u"=SUM($A$1:$C$3)"_s, Line::Row, 0, Shift::Deleted, u"=SUM(A1:C2)"_s },
        { u"=SUM(A2:A4)"_s, Line::Row, 3, Shift::Deleted, u"=SUM(A2:A3)"_s },
        { u"=SUM(A2:A4)"_s, Line::Row, 0, Shift::Deleted, u"=SUM(A1:A3)"_s },
        { u"=SUM(C3:A1)"_s, Line::Column, 1, Shift::Deleted, u"=SUM(A1:B3)"_s },
        { u"=SUM(A2:C2)"_s, Line::Row, 1, Shift::Deleted, u"=SUM({})"_s },
        { u"=SUM(A1:A99999)"_s, Line::Row, 0, Shift::Inserted, u"=SUM(A2:A99999)"_s },

        { u"=Price*Column3"_s, Line::Column, 1, Shift::Inserted, u"=Price*Column4"_s },
        { u"='It''s'!B2+Sheet1!A5"_s, Line::Row, 0, Shift::Inserted, u"='It''s'!B2+Sheet1!A5"_s },
        { u"=A5 # A6"_s, Line::Row, 0, Shift::Inserted, u"=A5 # A6"_s },
    };
    for (const Case& example : cases)
        EXPECT_EQ(FormulaManager::shiftReferences(example.formula, example.line, example.index, example.shift).text, example.expected)
            << example.formula.toStdString();
}

// Price is column B, and a column name means the cell in the row of the formula: in A3 it reads
// B3, so 20 * 2 gives 40.
TEST(References, MeanCellsOfTheTableOrOfAColumnByItsName)
{
    Sheet sheet;
    sheet.table().columns().resolveColumnNode(1).setAttribute(u"name"_s, u"Price"_s);
    sheet.type(u"B3"_s, u"20"_s);
    sheet.type(u"A3"_s, u"=Price*2"_s);
    EXPECT_EQ(sheet.value(u"A3"_s), u"40"_s);
    EXPECT_EQ(sheet.formula(u"A3"_s), u"=Price*2"_s);

    // These run in F6 of a 6 by 6 sheet. ZZ99 lies outside and gives an empty result alone, but
    // counts as 0 in a sum, so ZZ99+1 is 1. F6+1 and SUM(A1:F6) read their own cell and give
    // nothing.
    expectResults(sheet,
        {
            { u"=$B$3"_s, u"20"_s },
            { u"=B3:B4*2"_s, QString(u"0"_s) }, // neither is in the row of the formula
            { u"=ZZ99"_s, QString() },
            { u"=ZZ99+1"_s, u"1"_s },
            { u"=ZZ99=1"_s, QString() },
            { u"=[Book1]A1"_s, QString() },
            { u"=Cost"_s, QString() },
            { u"=Column4+1"_s, u"1"_s }, // a column without any content has its name too
            { u"=Column9+1"_s, QString() },
            { u"=F6+1"_s, QString() },
            { u"=SUM(A1:F6)"_s, QString() },
        });
    // D3 is in row 3, so the range stands for B3 and 20 * 2 gives 40.
    EXPECT_EQ(sheet.result(u"=B1:B5*2"_s, u"D3"_s), u"40"_s);
    // A range within one row is met by the column instead: B6 is in column B, so it reads B3 and
    // gives 21.
    EXPECT_EQ(sheet.result(u"=A3:C3+1"_s, u"B6"_s), u"21"_s);
}

TEST(References, ColumnFormulasLinkColumnsAndReadInARow)
{
    Sheet sheet;
    TableColumnModel& columns = sheet.table().columns();
    columns.resolveColumnNode(0).setAttribute(u"name"_s, u"Price"_s);
    columns.resolveColumnNode(1).setAttribute(u"name"_s, u"Qty"_s);
    Xml total = columns.resolveColumnNode(2);
    total.append(u"f"_s).setText(u"=Price * Qty"_s);

    // Binding finds the columns behind the names and links each of them to column 2, which reads
    // them.
    FormulaManager::bindColumn(sheet.table(), total);
    EXPECT_TRUE(columns.hasColumnDependencies(0, 2));
    EXPECT_TRUE(columns.hasColumnDependencies(1, 2));
    // Row index 4 is the fifth row, so the names become A5 and B5.
    EXPECT_EQ(FormulaManager::columnFormulaInRow(sheet.table(), total, 4), u"=A5 * B5"_s);

    // A formula without its right operand gives no text at all, not a half converted one.
    total.child(u"f"_s).setText(u"=Price *"_s);
    EXPECT_EQ(FormulaManager::columnFormulaInRow(sheet.table(), total, 4), QString());
}
