/*
 * Exercises the cell model on a small grid: how it completes the XML it is given, makes and finds
 * cells, keeps settings within limits, reads values to calculate with, clears and prunes cells,
 * and lists the formulas that depend on a cell. The model works in the tree of its caller, so
 * tests look for results in that tree and also change it without telling the model. Rows and
 * columns count from zero. The default grid is 4 by 4, and read() binds another one where a test
 * needs it.
 */
#include "grid/model/table_edit.h"
#include "table_fixture.h"

using namespace rillex;
using namespace rillex::grid;

namespace {

TEST_F(Table, CompletesAndSharesItsGrid)
{
    // Missing parts are added behind those already there, the unknown note stays, and the cell
    // without an identifier gets one.
    read(u"<grid viewType=\"2\" rows=\"abc\" columns=\"40\" percentW=\"10\"><note/><cells><cell r=\"0\" c=\"0\"/></cells></grid>"_s);
    QStringList parts;
    for (const Xml& part : grid.elements())
        parts += part.name();
    EXPECT_EQ(parts, QStringList({ u"note"_s, u"cells"_s, u"rows"_s, u"columns"_s, u"highlights"_s, u"conditionalFormats"_s }));
    EXPECT_TRUE(table->cells().getCellXML(0, 0).attribute(u"id"_s).startsWith(u"sguid_"_s));
    EXPECT_EQ(table->gridViewType(), 2);

    // Binding a complete grid again must not change it, or each binding would add to the stored
    // text.
    const QString complete = grid.toString();
    table->setGridDataProvider(grid);
    EXPECT_EQ(grid.toString(), complete);

    // The value shows up in the tree that was passed in, so the model holds no copy of it.
    write(u"A1"_s, u"5"_s);
    EXPECT_EQ(grid.child(u"cells"_s).elements().constFirst().child(u"v"_s).text(), u"5"_s);

    // Without a grid the counts and heights fall back to fixed values and no cell can be made. The
    // insertion at the end has no check; it just has to get through.
    table->reset();
    EXPECT_EQ(table->rowCount(), 5);
    EXPECT_EQ(table->rows().getRowHeight(0), 20);
    EXPECT_FALSE(table->cells().resolveCellNode(0, 0));
    table->insertRowAtIndex(0);
}

TEST_F(Table, KeepsItsSettingsWithinTheirLimits)
{
    // Text that isn't a number gives 5, a negative count gives 1, zero stays, and 40 is cut to 15.
    // The corrected count is written back to the grid.
    const struct {
        QString stored;
        int count;
    } counts[] = { { u"abc"_s, 5 }, { u"-3"_s, 1 }, { u"0"_s, 0 }, { u"40"_s, 15 }, { u"7"_s, 7 } };
    for (const auto& [stored, count] : counts) {
        read(u"<grid rows=\"%1\" columns=\"%1\"/>"_s.arg(stored));
        EXPECT_EQ(table->rowCount(), count) << stored.toStdString();
        EXPECT_EQ(grid.attribute(u"columns"_s), QString::number(count)) << stored.toStdString();
    }

    // A stored percentage is taken as it is, even 10, and an empty theme counts as missing. The
    // setters do have limits: a width of 20 is raised to 40 and a height of 150 is cut to 100,
    // while -5 for X is kept.
    read(u"<grid percentH=\"10\" theme=\"\"/>"_s);
    EXPECT_EQ(table->gridHeightPercent(), 10);
    EXPECT_EQ(table->gridWidthPercent(), 100);
    EXPECT_EQ(table->gridXPercent(), -1);
    EXPECT_EQ(table->gridTheme(), u"theme1"_s);
    table->setGridWidthPercent(20);
    table->setGridHeightPercent(150);
    table->setGridXPercent(-5);
    table->setGridTheme(u"theme11"_s);
    EXPECT_EQ(grid.attribute(u"percentW"_s), u"40"_s);
    EXPECT_EQ(grid.attribute(u"percentH"_s), u"100"_s);
    EXPECT_EQ(grid.attribute(u"percentX"_s), u"-5"_s);
    EXPECT_EQ(grid.attribute(u"theme"_s), u"theme11"_s);
}

TEST_F(Table, MakesCellsOnDemand)
{
    Xml column = table->columns().resolveColumnNode(1);
    setFormatValue(column, u"type"_s, u"currency"_s);
    setFormatValue(column, u"value"_s, u"€"_s);

    // A new cell copies the format of its column and brings its row node with it. Asking again
    // gives the same node, not a second one.
    const Xml made = table->cells().resolveCellNode(2, 1);
    EXPECT_EQ(made.attribute(u"loc"_s), u"B3"_s);
    EXPECT_EQ(getFormatValue(made, u"value"_s), u"€"_s);
    EXPECT_EQ(table->rows().getRowXML(2).attribute(u"name"_s), u"Row3"_s);
    EXPECT_EQ(table->cells().resolveCellNode(2, 1), made);
    EXPECT_EQ(table->cells().getCellXMLByID(made.attribute(u"id"_s)), made);

    // Append::No gives a cell that isn't put into the grid. Row 4 and column -1 lie outside, so
    // nothing is made there. The text of the grid has to be the same after all three calls.
    const QString before = grid.toString();
    EXPECT_TRUE(table->cells().resolveCellNode(1, 1, Append::No));
    EXPECT_FALSE(table->cells().resolveCellNode(4, 0));
    EXPECT_FALSE(table->cells().resolveCellNode(0, -1));
    EXPECT_EQ(grid.toString(), before);
}

TEST_F(Table, SeesWhatOthersDoToItsCells)
{
    write(u"A1"_s, u"1"_s);
    // The copy has the row and column of A1 and is added straight to the tree, so the model has to
    // notice it by itself.
    Xml stranger = cell(u"A1"_s).copy();
    grid.child(u"cells"_s).append(stranger);
    EXPECT_FALSE(table->cells().getCellXML(0, 0)); // two cells in one place
    EXPECT_EQ(table->cells().getCellXMLByID(stranger.attribute(u"id"_s)), stranger); // with an identifier of its own
    EXPECT_TRUE(table->cells().resolveCellNode(0, 0)); // but never a third

    // With one of the two gone, the place is clear again and the lookup finds the other.
    cell(u"A1"_s).remove();
    EXPECT_EQ(table->cells().getCellXML(0, 0), stranger);
    // The lookup must lead to the node that is in the tree now, not to the one it found before.
    stranger.replaceWith(stranger.copy());
    EXPECT_NE(table->cells().getCellXML(0, 0), stranger);
    EXPECT_TRUE(table->cells().getCellXML(0, 0));
}

// The texts contain marks of XML itself, outer spaces, line breaks and the word null. Each has to
// survive writing and parsing unchanged, and so does the empty one.
TEST_F(Table, KeepsAnyText)
{
    for (const QString& text : { u"]]>"_s, u"<b>&amp;"_s, u"null"_s, u"  two\n lines\t"_s, u"a]]><![CDATA[b"_s, u"0"_s, QString() }) {
        write(u"A1"_s, text);
        const Xml restored = parseXml(grid.toString());
        EXPECT_EQ(restored.descendant(u"v"_s).text(), text);
        EXPECT_EQ(restored.toString(), grid.toString());
    }
}

// The text counts for more than the type: TRUE is 1 and 3/14/2013 is day 41347 even in a text
// cell, and € 12.50 is a number in a date cell. "12 pieces" stays text, as just a part of it is a
// number. 6:00 PM is 18 of 24 hours, so 0.75.
TEST_F(Table, ReadsValuesToCalculateWith)
{
    const struct {
        QString stored;
        QString type;
        Value value;
    } cases[] = {
        { u"12.50"_s, u"text"_s, 12.5 },
        { u"TRUE"_s, u"text"_s, 1 },
        { u"False"_s, u"number"_s, 0 },
        { u"Apple"_s, u"text"_s, u"Apple"_s },
        { {}, u"number"_s, QString() },
        { u"3/14/2013"_s, u"text"_s, 41347 },
        { u"€ 12.50"_s, u"date"_s, 12.5 },
        { u"12 pieces"_s, u"number"_s, u"12 pieces"_s },
        { u"3/14/2013"_s, u"date"_s, 41347 },
        { u"5"_s, u"date"_s, 5 },
        { u"6:00 PM"_s, u"time"_s, 0.75 },
    };
    for (const auto& [stored, type, value] : cases) {
        write(u"A1"_s, stored);
        setFormatValue(cell(u"A1"_s), u"type"_s, type);
        EXPECT_EQ(TableCellModel::getCellValue(cell(u"A1"_s)), value) << stored.toStdString();
    }
}

TEST_F(Table, ClearsCells)
{
    const Xml b2 = cell(u"B2"_s);
    write(u"B2"_s, u"5"_s);
    setGraphicValue(b2, u"path"_s, u"roof.png"_s);
    setFontValue(b2, u"s"_s, u"30"_s);
    const auto modified = make<ModifiedCells>();
    // Clearing takes the value and the picture but leaves the font, and notes the cell in the list
    // under its identifier.
    table->cells().deleteCellContent(1, 1, modified);
    EXPECT_EQ(contents(), QString());
    EXPECT_EQ(b2.child(u"graphic"_s).attribute(u"path"_s), QString());
    EXPECT_EQ(VOFontCell(b2).size, 30);
    EXPECT_TRUE(modified->find(b2.attribute(u"id"_s)));

    write(u"C1"_s, u"7"_s);
    // With two columns left, what has column index 2 or more is extra: C1 and its column go, and
    // B2 stays.
    table->setColumnCount(2);
    table->deleteExtraNodes();
    EXPECT_FALSE(table->cells().getCellXML(0, 2));
    EXPECT_FALSE(table->columns().getColumnXML(2));
    EXPECT_TRUE(table->cells().getCellXML(1, 1));
}

// A1 has nothing to keep it. B1 has a value, C1 a merge, and D1 is named by a link from B1, which
// would point nowhere if D1 were removed.
TEST_F(Table, PrunesEmptyCells)
{
    cell(u"A1"_s);
    write(u"B1"_s, u"5"_s);
    cell(u"C1"_s).setAttribute(u"mr"_s, u"2"_s);
    table->cells().addDependencyTargets(cell(u"B1"_s), { cell(u"D1"_s) });
    table->cells().removeEmptyCells();
    QStringList left;
    for (const Xml& cell : table->xmlCells().elements())
        left += cell.attribute(u"loc"_s);
    EXPECT_EQ(left, QStringList({ u"B1"_s, u"C1"_s, u"D1"_s }));
}

TEST_F(Table, CutsRangesToItsSize)
{
    write(u"B1"_s, u"5"_s);
    setFormatValue(cell(u"A2"_s), u"type"_s, u"date"_s);
    // The range is turned round and cut to the table, which gives 16 cells row by row: number 1 is
    // B1 and number 15 is D4. A range that lies wholly outside is empty.
    const VORangeDetails range = table->getCellNameIDRange(u"ZZ99999:A1"_s);
    EXPECT_TRUE(range.isValidRange);
    EXPECT_EQ(range.cells.size(), 16);
    EXPECT_EQ(range.cells.at(1).cellValue, u"5"_s);
    EXPECT_EQ(range.cells.at(15).rowIndex, 3);
    EXPECT_EQ(range.formulaDataType, u"date"_s);
    EXPECT_TRUE(table->cellsInRange(u"F9:G10"_s).isEmpty());
    EXPECT_FALSE(table->getCellNameIDRange(u"Price"_s).isValidRange);

    // A1 now covers two rows and two columns, so B1, A2 and B2 are hidden beneath it and drop out
    // of the six cells.
    cell(u"A1"_s).setAttribute(u"mr"_s, u"2"_s);
    cell(u"A1"_s).setAttribute(u"mc"_s, u"2"_s);
    QStringList unmerged;
    for (const VOCellDetails& cell : table->getUnmergedCellsRange(u"A1:C2"_s).cells)
        unmerged += cell.dataProvider.attribute(u"loc"_s);
    EXPECT_EQ(unmerged, QStringList({ u"A1"_s, u"C1"_s, u"C2"_s }));
}

TEST_F(Table, FindsWhatDependsOnACellOnceAndInOrder)
{
    const auto reads
        = [&](const QString& formula, const QStringList& names) { table->cells().setCellFormula(cell(formula), u'=' + names.join(u'+')); };
    const auto dependents = [&](const QString& name) {
        QStringList names;
        for (const Xml& formula : table->cells().formulasDependingOn({ cell(name) }))
            names += formula.attribute(u"loc"_s);
        return names.join(u' ');
    };

    reads(u"B1"_s, { u"A1"_s });
    reads(u"D1"_s, { u"A1"_s, u"C1"_s, u"B1"_s });
    reads(u"C1"_s, { u"B1"_s });
    // D1 is reached directly and through B1 and C1, but comes once and after both, so that
    // formulas calculated in this order find their input ready. A1 is missing because it has no
    // formula, while C1 heads its own list below.
    EXPECT_EQ(dependents(u"A1"_s), u"B1 C1 D1"_s);
    EXPECT_EQ(dependents(u"C1"_s), u"C1 D1"_s);
    table->setGridDataProvider(grid.copy()); // the links are stored
    EXPECT_EQ(dependents(u"A1"_s), u"B1 C1 D1"_s);

    // Two formulas that read each other must not keep the search going; each is listed once.
    reads(u"A2"_s, { u"B2"_s });
    reads(u"B2"_s, { u"A2"_s });
    EXPECT_EQ(dependents(u"A2"_s), u"A2 B2"_s);

    // The new formula replaces the links of the old one: C1 no longer reads B1 and leaves the list
    // of A1.
    reads(u"C1"_s, { u"C2"_s });
    EXPECT_EQ(dependents(u"A1"_s), u"B1 D1"_s);
    reads(u"B1"_s, { u"A1"_s, u"A1"_s }); // known already
    // The two links are those to B1 and D1.
    EXPECT_EQ(cell(u"A1"_s).child(u"deps"_s).childCount(), 2);
}

} // namespace
