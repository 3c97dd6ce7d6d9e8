/*
 * Checks that highlights are stored as nodes told apart by the exact text of their range, and that
 * changes to rows and columns drop those whose cells shift or vanish. The tests act through the
 * table's model and then read the ranges back from the grid's own XML, so they see what is stored
 * as well as what the model reports.
 */
#include "grid/features/table_highlights_model.h"
#include "grid/model/table_fixture.h"

using namespace rillex;
using namespace rillex::grid;

namespace {

struct Highlights : Table {
    TableHighlightsModel& highlights() { return table->highlights(); }

    QString ranges() // of all that are stored
    {
        QStringList ranges;
        for (const Xml& highlight : grid.child(u"highlights"_s).elements())
            ranges += highlight.attribute(u"range"_s);
        return ranges.join(u' ');
    }
};

TEST_F(Highlights, AreStepsKnownByTheirRanges)
{
    const QString id = highlights().resolveHighlightNode(u"B2:C3"_s).attribute(u"id"_s);
    highlights().resolveHighlightNode(u"C3:B2"_s);
    EXPECT_EQ(highlights().resolveHighlightNode(u"B2:C3"_s).attribute(u"id"_s), id);
    EXPECT_FALSE(highlights().resolveHighlightNode(u"everything"_s));
    // B2:C3 and C3:B2 cover the same four cells but are two steps, since the text is the key. A
    // text that is no range adds no node.
    EXPECT_EQ(ranges(), u"B2:C3 C3:B2"_s);

    highlights().setHighlightProperty(u"C3:B2"_s, u"desc"_s, u"null"_s);
    highlights().setHighlightProperty(u"A1"_s, u"desc"_s, u"nobody"_s);
    const QList<VOHighlightCell> steps = highlights().voHighlights();
    ASSERT_EQ(steps.size(), 2);
    EXPECT_EQ(steps.at(0).guid, id);
    EXPECT_EQ(steps.at(1).index, 1);
    EXPECT_EQ(steps.at(1).description, u"null"_s);
    EXPECT_EQ(steps.at(1).voRange.cells.size(), 4);

    highlights().deleteHighlightNode(u"B2:C3"_s);
    EXPECT_EQ(highlights().getHighlightVO(u"C3:B2"_s)->index, 0);
}

TEST_F(Highlights, GoWithTheCellsThatMove)
{
    const QString all = u"A1:B2 A3 B1:D4 C2:C9 nowhere Z9"_s;
    // Indexes count from 0, so insertRowAtIndex(2) moves row 3 down: A3, B1:D4 and C2:C9 go while
    // A1:B2 stays. Z9 lies outside the 4 by 4 grid and outlives each edit, as does the text that
    // is no range.
    const struct {
        void (*edit)(CellModel&);
        const char* rest;
    } cases[] = {
        { [](CellModel& table) { table.insertRowAtIndex(2); }, "A1:B2 nowhere Z9" },
        { [](CellModel& table) { table.deleteRow(2); }, "A1:B2 nowhere Z9" },
        { [](CellModel& table) { table.insertColumnAtIndex(2); }, "A1:B2 A3 nowhere Z9" },
        { [](CellModel& table) { table.deleteColumn(3); }, "A1:B2 A3 C2:C9 nowhere Z9" },
        { [](CellModel& table) { table.deleteRow(0); }, "nowhere Z9" },
        { [](CellModel& table) { table.insertRowAtIndex(4); }, "A1:B2 A3 B1:D4 nowhere Z9" },
    };
    for (const auto& [edit, rest] : cases) {
        QString highlights;
        for (const QString& range : all.split(u' '))
            highlights += u"<highlight range='%1'/>"_s.arg(range);
        read(u"<grid rows='4' columns='4'><highlights>%1</highlights></grid>"_s.arg(highlights));
        edit(*table);
        EXPECT_EQ(ranges(), QString::fromLatin1(rest));
    }
}

} // namespace
