/*
 * Runs the operations that change a table's placement, its rows and columns, its highlights and
 * its conditional formats, and checks what they leave behind. A test describes a grid as XML,
 * opens it in the fixture, runs operations on it and reads the result from the grid's attributes,
 * the table's models or the last logged call. The value returned by run tells whether an operation
 * took effect, so refusals are checked as well as successes.
 */
#include "editor_fixture.h"
#include "table/operation/conditional_format_operations.h"
#include "table/operation/highlight_operations.h"
#include "table/operation/structure_operations.h"

using namespace rillex;
using namespace rillex::table;

namespace {

TEST_F(Editor, PlacesTheTableOnItsSlide)
{
    const auto place = [this] {
        QStringList percents;
        for (const char* side : { "X", "Y", "W", "H" })
            percents += grid.attribute(u"percent"_s + QString::fromLatin1(side));
        return percents.join(u' ');
    };
    open(u"<grid/>"_s);
    // A Y of 110 is cut to 100 and a width of 30 is raised to 40; 5 and 70 pass unchanged.
    EXPECT_TRUE((run<TableDimensionsChangeOperation>(5, 110, 30, 70)));
    EXPECT_EQ(place(), u"5 100 40 70"_s);
    // The width ends at 40 as before, yet the operation succeeds, because setting a width also
    // gives up the X position, which becomes -1.
    EXPECT_TRUE((run<TableSizeChangeOperation>(30, u"percentW"_s)));
    EXPECT_EQ(place(), u"-1 100 40 70"_s);
    // The height is 70 already, and percentX is no size, so neither request is carried out.
    EXPECT_FALSE((run<TableSizeChangeOperation>(70, u"percentH"_s)));
    EXPECT_FALSE((run<TableSizeChangeOperation>(70, u"percentX"_s)));
    EXPECT_TRUE((run<TableSizeChangeOperation>(80, u"percentH"_s)));
    EXPECT_EQ(place(), u"-1 -1 40 80"_s);

    EXPECT_FALSE(run<LayoutChangeOperation>(QString()));
    EXPECT_TRUE(run<LayoutChangeOperation>(u"theme9"_s));
    EXPECT_EQ(grid.attribute(u"theme"_s), u"theme9"_s);
}

TEST_F(Editor, ChangesRowsAndColumns)
{
    open(u"<grid rows='3' columns='3'/>"_s);
    type(u"A1"_s, u"1"_s);
    type(u"B2"_s, u"2"_s);
    type(u"C3"_s, u"3"_s);
    const QString before = grid.toString();
    // Adds the share of the first row to that of the first column. The cases start from 50 + 40,
    // so 90 means both survived, 40 that the row's share is gone and 50 that the column's is. A
    // resize to 12.5 gives 53, as the row's share reads back as 13.
    const auto shares = [this] { return table->rows().getRowPercentHeight(0) + table->columns().getColumnPercentWidth(0); };

    const struct {
        Ref<BaseOperation> operation;
        const char* contents;
        const char* counts;
        int shares;
        // How the last logged call must begin: the row and the column concerned, with -1 where
        // none is named.
        const char* done;
    } cases[] = {
        { make<InsertRowColumnOperation>(Line::Row, 1), "A1=1 B3=2 C4=3", "4x3", 40, "done -1 -1" },
        { make<InsertRowColumnOperation>(Line::Column, 3), "A1=1 B2=2 C3=3", "3x4", 50, "done -1 -1" },
        { make<InsertRowColumnOperation>(Line::Column, 15), "A1=1 B2=2 C3=3", "3x3", 90, "done -1 -1" },
        { make<DeleteRowOperation>(0), "B1=2 C2=3", "2x3", 40, "done 0 -1" },
        { make<DeleteColumnOperation>(1), "A1=1 B3=3", "3x2", 90, "done -1 1" },
        { make<DeleteRowDataOperation>(1), "A1=1 C3=3", "3x3", 90, "done 1 -1" },
        { make<DeleteColumnDataOperation>(2), "A1=1 B2=2", "3x3", 90, "done -1 2" },
        { make<RowColumnCountChangeOperation>(Line::Row, 99), "A1=1 B2=2 C3=3", "15x3", 40, "done -1 -1" },
        { make<RowColumnCountChangeOperation>(Line::Column, 0), "A1=1 B2=2 C3=3", "3x3", 90, "done -1 -1" },
        { make<ResizeRowColumnOperation>(Line::Row, QList<double> { 12.5, 33.5, 54 }), "A1=1 B2=2 C3=3", "3x3", 53, "done -1 -1" },
        { make<ResizeRowColumnOperation>(Line::Column, QList<double> { 50, 50 }), "A1=1 B2=2 C3=3", "3x3", 90, "done -1 -1" },
    };
    int number = 0;
    for (const auto& [operation, contents, counts, sharesAfter, done] : cases) {
        SCOPED_TRACE(++number);
        open(before);
        table->rows().setRowPercentHeight(0, 50);
        table->columns().setColumnPercentWidth(0, 40);
        run(operation);
        EXPECT_EQ(this->contents(), QString::fromLatin1(contents));
        EXPECT_EQ(u"%1x%2"_s.arg(table->rowCount()).arg(table->columnCount()), QString::fromLatin1(counts));
        EXPECT_EQ(shares(), sharesAfter);
        EXPECT_TRUE(calls.constLast().startsWith(QString::fromLatin1(done))) << calls.constLast().toStdString();
    }
}

TEST_F(Editor, LosesNothingInAFullTable)
{
    // Fifteen rows is where the request for 99 ended above, so this grid has no room for another
    // row, and its only column can't be deleted.
    open(u"<grid rows='15' columns='1'><highlights><highlight range='A1:A9'/></highlights></grid>"_s);
    table->rows().setRowPercentHeight(0, 50);
    EXPECT_FALSE((run<InsertRowColumnOperation>(Line::Row, 3)));
    EXPECT_FALSE((run<RowColumnCountChangeOperation>(Line::Row, 99)));
    EXPECT_FALSE(run<DeleteColumnOperation>(0));
}

TEST_F(Editor, MarksRanges)
{
    open(u"<grid rows='4' columns='4'/>"_s);
    EXPECT_TRUE(run<AddHighlightOperation>(u"B2:C3"_s));
    EXPECT_EQ(calls.constLast(), u"done -1 -1 0"_s);
    EXPECT_FALSE(run<AddHighlightOperation>(u"B2:C3"_s));
    EXPECT_FALSE(run<AddHighlightOperation>(u"B:C"_s));
    EXPECT_TRUE((run<HighlightPropertyChangeOperation>(u"B2:C3"_s, u"desc"_s, u"Look"_s)));
    // A highlight is found by its exact range; B2 lies inside B2:C3 but doesn't name it.
    EXPECT_FALSE((run<HighlightPropertyChangeOperation>(u"B2"_s, u"desc"_s, u"Look"_s)));
    EXPECT_TRUE(run<DeleteHighlightOperation>(u"B2:C3"_s));

    EXPECT_TRUE(run<ConditionalFormatOperation>(parseXml(u"<cf type='dataBar' range='A1:A2'/>"_s)));
    EXPECT_EQ(calls.constLast(), u"done -1 -1 2"_s);
    // Typing into A1 alone still logs 2, the size of the formatted range. Undoing that step must
    // leave the range's format in place.
    type(u"A1"_s, u"5"_s);
    EXPECT_EQ(calls.constLast(), u"done 0 0 2"_s);
    steps.constLast()->undo();
    EXPECT_EQ(CellValidator::getCellVO(table, cell(u"A2"_s)).arrConFormats.size(), 1);
    EXPECT_FALSE(run<ConditionalFormatOperation>(Xml()));
    EXPECT_TRUE(run<DeleteConditionalFormatOperation>(u"A1:A2"_s));
    EXPECT_FALSE(run<DeleteConditionalFormatOperation>(u"A1:A2"_s));
}

} // namespace
