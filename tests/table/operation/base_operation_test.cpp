/*
 * Checks the frame that operations share: which callbacks a run calls and in what order, and how
 * undo and redo restore the grid. The fixture's run() records the callbacks in calls and the
 * stored operations in steps.
 */
#include "editor_fixture.h"
#include "table/operation/text_operations.h"

using namespace rillex;
using namespace rillex::table;

namespace {

TEST_F(Editor, TellsItsSurroundingsWhatARunDid)
{
    open(u"<grid rows='4' columns='4'/>"_s);
    type(u"B3"_s, u"5"_s);
    EXPECT_EQ(calls, QStringList({ u"show slide7"_s, u"store"_s, u"done 2 1 1"_s }));
    // The same text again changes nothing, so no step is stored, yet the cell is still reported.
    // Z9 lies outside the table, so its run reports no cells at all.
    type(u"B3"_s, u"5"_s);
    EXPECT_EQ(calls, QStringList({ u"show slide7"_s, u"done 2 1 1"_s }));
    type(u"Z9"_s, u"5"_s);
    EXPECT_EQ(calls, QStringList({ u"show slide7"_s, u"done 8 25 0"_s }));

    calls.clear();
    steps.constFirst()->undo();
    EXPECT_EQ(calls, QStringList({ u"show slide7"_s }));
    EXPECT_FALSE(steps.constFirst()->isUndoable());

    // Without a model the operation must simply do nothing; with a model but no callbacks it still
    // does its work.
    make<TextChangeOperation>(0, 0, u"nobody listens"_s)->doOperation();
    const auto silent = make<TextChangeOperation>(0, 0, u"1"_s);
    silent->setCellModel(table);
    EXPECT_EQ(silent->doOperation()->list().size(), 1);
}

TEST_F(Editor, TakesStepsBackAndBringsThemAgain)
{
    const QString evil = u"]]> <v>&amp; \"q\" 'a'\t\r\n\r x\u2028\U0001F600 ]]]]><![CDATA[ "_s;
    open(u"<grid rows='4' columns='4'><note keep='1'>mixed <b/> text</note><cells><cell r='0' c='0' mine='x'><v>old</v></cell></cells></grid>"_s);
    QStringList states { grid.toString() };
    // Each text differs from the one before, so each makes a step. They include the end mark of
    // CDATA, characters that XML 1.0 forbids, and half of a surrogate pair.
    for (const QString& text : { evil, evil + u'!', QString(u"a\x01\x0b\xd800z"_s), u"null"_s, u" "_s, QString() }) {
        EXPECT_TRUE(type(u"A1"_s, text));
        states += grid.toString();
    }
    ASSERT_EQ(steps.size() + 1, states.size());
    for (qsizetype i = steps.size() - 1; i >= 0; --i) {
        steps.at(i)->undo();
        EXPECT_EQ(grid.toString(), states.at(i));
    }
    // Undo has to replace the grid in the slide, not add a second one.
    EXPECT_EQ(slide.children().size(), 1);
    steps.at(0)->redo();
    EXPECT_EQ(TableCellModel::getCellOriginalValue(cell(u"A1"_s)), evil);
    EXPECT_EQ(grid.toString(), states.at(1));

    // What is typed after that starts from here.
    EXPECT_TRUE(type(u"A1"_s, u"new"_s));
    steps.constLast()->undo();
    EXPECT_EQ(grid.toString(), states.at(1));
}

} // namespace
