/*
 * Drives the viewer through small decks written as XML and checks the tables on their slides: how
 * they are drawn, edited, copied, undone, saved and themed. Tests open a deck, send clicks and
 * keys as a person would, let time run so that the table can catch up, and then read pixels, cell
 * texts, the clipboard or the saved document. Rows and columns count from zero in the helpers,
 * while ranges and formulas use names such as B2 for row 1, column 1. The helpers look the table
 * up on the current slide at each call, so after a change of slide they speak of another table.
 */
#include "presentation/model/jq_model.h"
#include "presentation/moods/moods_asset_properties_vo.h"
#include "presentation/moods/moods_controller.h"
#include "presentation/slide/slide_element.h"
#include "runtime/display/clipboard.h"
#include "runtime/paint/contrast.h"
#include "table/element/tavro_inline_table_editor.h"
#include "viewer/editing/editor.h"
#include "viewer/viewer_fixture.h"

#include <QClipboard>
#include <QGuiApplication>

namespace rillex::viewer {

using namespace presentation;

// Tables on the slides of a document, with their controller and the viewer as their host.
class TablesTest : public ViewerFixture {
protected:
    // Takes the place of the host that would show a picture dialog. Names are appended, so a
    // second request would read "gridgrid" and fail the comparison.
    struct Pickers : Object, HostEditorController {
        void showImageSelectionView(const QString& nodeName, const QString&) override { asked += nodeName; }
        QString asked;
    };

    TablesTest() { layOverResources({}); }
    // The model is a single instance that outlives a test, so a controller set by one test must
    // not be left in it for the next.
    ~TablesTest() override { JQModel::instance().editorController = nullptr; }

    // The content goes inside the grid element, so it can hold cells or highlights. Without it the
    // slide has an empty table of three by three.
    static QString tableSlide(const QString& title, const QString& content = {})
    {
        return slide(title, u"<grid rows='3' columns='3' theme='theme11' percentW='80' percentH='80'>%1</grid>"_s.arg(content));
    }

    void openTables(const QString& slides, Viewer::Use use = Viewer::Use::Edit)
    {
        open(slides, use);
        rehearsal->runFor(100);
    }

    // The current slide must have a grid, because the result is used without a check. References
    // are not worth keeping across a change of slide.
    SlideElement& host() { return *viewer->show().slide()->getSlideElement(u"grid"_s); }
    table::TavroInlineTableEditor& view() { return *host().elementAs<table::TavroInlineTableEditor>(); }
    table::GridCell& cell(int row, int column) { return *view().grid().getCellInstance(row, column); }
    // The middle of the cell, first in its own coordinates and then on the stage: a cell of 100 by
    // 40 gives the local point (50, 20).
    QPoint at(int row, int column) { return cell(row, column).toStage({ cell(row, column).width() / 2, cell(row, column).height() / 2 }).toPoint(); }
    void click(int row, int column) { headless.click(at(row, column).x(), at(row, column).y()); }
    // This reads the middle of the cell, so it tells the fill only where no text or picture lies
    // there.
    quint32 colorAt(int row, int column) { return headless.pixel(at(row, column).x(), at(row, column).y()); }
    QString text(int row, int column) { return cell(row, column).textDisplay().text(); }
};

TEST_F(TablesTest, OnAPhotoOnlyTheTableItselfHasASheet)
{
    disk.write(u"talk/lake.png"_s, png(0x112233));
    openTables(slide(u"One"_s,
        u"<background bgStyleIndex='0' bgImagePath='lake.png' bgScaleType='2'/><grid rows='3' columns='3' theme='theme11' percentY='50' percentH='40'/>"_s));
    // The table starts at half the height, so a point a quarter of the way down has to show the
    // bare photo.
    const QPointF above = host().toStage({ host().width() / 2, host().height() / 4 });
    EXPECT_EQ(headless.pixel(int(above.x()), int(above.y())), 0x112233u);
    EXPECT_GT(contrastOf(colorAt(1, 1), 0x112233), 8);
}

TEST_F(TablesTest, TextsGrowWithAHighSlideUnlessTheyHaveASizeOfTheirOwn)
{
    // The usual size follows the height from 768 up: 1536 / 768 = 2 and 2 * 20 = 40. A slide of
    // 600 stays at 20 and does not shrink.
    for (const auto& [height, usual] : { std::pair(600, 20.0), std::pair(768, 20.0), std::pair(1536, 40.0) }) {
        disk.write(u"high.xml"_s,
            u"<slides slidewidth='2000' slideheight='%1'>%2</slides>"_s.arg(height)
                .arg(tableSlide(u"One"_s, uR"(<cells>
                <cell r="0" c="0" loc="A1"><v>usual</v></cell><cell r="0" c="1" loc="B1"><v>red</v><font s="20" co="0xFF0000"/></cell>
                <cell r="0" c="2" loc="C1"><v>own</v><font s="28"/></cell></cells>)"_s))
                .toUtf8());
        openPath(u"high.xml"_s, Viewer::Use::Present);
        rehearsal->runFor(100);
        const auto sizeOf = [this](int column) { return *cell(0, column).textDisplay().defaultFormat().size; };
        // A size of 20 written beside a colour grows like the usual one, so at 1536 the three
        // cells give 40, 40 and 28.
        EXPECT_EQ((QList { sizeOf(0), sizeOf(1), sizeOf(2) }), (QList { usual, usual, 28.0 })) << height;
    }
}

TEST_F(TablesTest, WordsGetSmallerOnALowSlideBeforeTheyBreak)
{
    QString cells;
    // Fifteen columns on a slide 960 wide leave at most 960 / 15 = 64 for each, which is tight for
    // this word.
    for (int column = 0; column < 15; ++column)
        cells += u"<cell r='0' c='%1'><v>Wednesday</v></cell>"_s.arg(column);
    const QString table = slide(u"One"_s, u"<grid rows='3' columns='15'><cells>%1</cells></grid>"_s.arg(cells));
    disk.write(u"low.xml"_s, u"<slides slidewidth='960' slideheight='480'>%1</slides>"_s.arg(table).toUtf8());
    openPath(u"low.xml"_s, Viewer::Use::Present);
    rehearsal->runFor(100);
    EXPECT_EQ(cell(0, 7).textDisplay().lineCount(), 1);
}

TEST_F(TablesTest, LinesAreSeenOnEveryGround)
{
    for (const QString& ground : { u"0x1B222B"_s, u"0x2160B8"_s, u"0xFFFFFF"_s }) {
        openTables(slide(u"One"_s, u"<background bgColor='%1'/><grid rows='2' columns='2' theme='theme1'/>"_s.arg(ground)));
        // One unit inside the right edge of the first cell, where the line between the two columns
        // is drawn.
        const QPointF line = cell(0, 0).toStage({ cell(0, 0).width() - 1, 20 });
        EXPECT_GT(contrastOf(headless.pixel(int(line.x()), int(line.y())), toColor(ground)), 1.3) << qPrintable(ground);
    }
}

TEST_F(TablesTest, TheCalloutOfAHighlightGrowsWithAHighSlide)
{
    QList<double> widths;
    for (const int height : { 768, 1536 }) {
        const QString table = tableSlide(u"One"_s, u"<highlights><highlight range='A3:A3' desc='It leaks'/></highlights>"_s);
        disk.write(u"high.xml"_s, u"<slides slidewidth='2000' slideheight='%1'>%2</slides>"_s.arg(height).arg(table).toUtf8());
        openPath(u"high.xml"_s);
        rehearsal->runFor(3000);
        strike(u"Right"_s, 3000);
        const auto* callout = view().walk().callout();
        ASSERT_TRUE(callout->isVisible());
        const QRectF place = callout->boundsIn(&view());
        // The callout must lie within the table. One unit of slack on each side allows for
        // rounding.
        EXPECT_TRUE(QRectF(0, 0, view().width(), view().height()).adjusted(-1, -1, 1, 1).contains(place));
        widths.append(place.width());
    }
    // The second slide is twice as high, 1536 against 768, so the callout must be twice as wide.
    EXPECT_NEAR(widths[1], 2 * widths[0], 1);
}

TEST_F(TablesTest, EditsAreStepsOfTheDocument)
{
    openTables(tableSlide(u"One"_s) + slide(u"Two"_s));
    EXPECT_EQ(colorAt(0, 1), 0xC2332Fu); // of the slide's theme
    click(1, 0);
    strike(u"Right"_s); // the selection, not the slide
    EXPECT_FALSE(viewer->editor()->hasChanges());
    headless.type(u"41\n"_s);
    setClipboardText(u"of another program"_s);
    // Enter has moved the selection below the 41, so Up goes back to it. The copy must replace the
    // foreign text, and the paste lands one cell to the right.
    strike(u"Up Ctrl+C Right Ctrl+V"_s);
    EXPECT_EQ(clipboardText(), u"41");
    setClipboardText(u"a\tb\n"_s);
    // From row 1, column 2 this leads to row 2, column 1, where the tab splits the text over two
    // cells.
    strike(u"Down Left Ctrl+V"_s);
    EXPECT_EQ(text(1, 2) + text(2, 1) + text(2, 2), u"41ab");

    headless.type(u"unfinished"_s);
    // Leaving the slide keeps the unfinished text as a step. The undo after it must therefore
    // return to the first slide and bring back the "a".
    strike(u"PageDown"_s);
    ASSERT_EQ(viewer->show().position(), 1);
    strike(u"Ctrl+Z"_s);
    ASSERT_EQ(viewer->show().position(), 0);
    EXPECT_EQ(text(2, 1), u"a");
    // Three steps are left: the paste of "a" and "b" together, the paste of 41, and the typed 41.
    // After them the document counts as unchanged.
    strike(u"Ctrl+Z Ctrl+Z Ctrl+Z"_s);
    EXPECT_EQ(text(1, 1), u"");
    EXPECT_FALSE(viewer->editor()->hasChanges());
    // The table's own data and the slide's data must still agree after the undos.
    EXPECT_EQ(host().data(), viewer->show().slide()->data().elements().last());

    // One redo brings back only the typed 41 in B2, so the formula below gives 41 + 1 = 42, also
    // after saving and opening again.
    strike(u"Ctrl+Y"_s);
    click(2, 2);
    headless.type(u"=B2+1"_s);
    headless.click(1000, 400); // beside the table
    EXPECT_FALSE(view().isEditing());
    strike(u"Ctrl+S"_s);
    openPath(u"talk"_s);
    EXPECT_EQ(text(2, 2), u"42");
    EXPECT_EQ(logged, QStringList());
}

TEST_F(TablesTest, WordsOverAFormulaStayWordsWhenTheyAreSavedWhileTheyAreTyped)
{
    openTables(tableSlide(u"One"_s));
    const std::pair<QString, QString> cases[] { { u"No water"_s, u" today"_s }, { u"B3"_s, u" is wet"_s }, { u"10/24/202"_s, u"5"_s } };
    for (const auto& [typed, rest] : cases) { // some first halves are formulas of their own
        click(1, 0);
        headless.type(u"=1+2\n"_s);
        // Enter moved the selection down, so the test clicks back to the formula before typing
        // over it.
        click(1, 0);
        headless.type(typed);
        strike(u"Ctrl+S"_s);
        // No click comes between, so the save must have left the editor open with its text and
        // caret as they were.
        headless.type(rest);
        headless.click(1000, 400); // beside the table
        EXPECT_EQ(text(1, 0), typed + rest);
    }
}

TEST_F(TablesTest, AnUndoSelectsTheCellThatItChanges)
{
    openTables(tableSlide(u"One"_s) + slide(u"Two"_s));
    click(1, 0);
    headless.type(u"41\n"_s);
    // The undo selects row 1, column 0 again, so Right leads to column 1 and the 7 lands there.
    // Had the selection stayed below, the 7 would be in row 2.
    strike(u"Ctrl+Z Right"_s);
    headless.type(u"7\n"_s);
    EXPECT_EQ(text(1, 0) + text(1, 1), u"7");
    EXPECT_EQ(viewer->show().position(), 0);

    click(1, 1);
    rehearsal->runFor(1000);
    click(1, 1); // its text is selected now
    headless.type(u"9"_s);
    // The undo gives the 7 back and selects its cell, so Down leads to the cell below, where the 8
    // goes.
    strike(u"Ctrl+Z Down"_s);
    headless.type(u"8\n"_s);
    EXPECT_EQ(text(1, 1) + text(2, 1), u"78");

    click(1, 1);
    strike(u"Delete"_s);
    tap(u"One"_s);
    strike(u"Ctrl+Z"_s);
    // The 7 returns, but the range stays empty: an undo must not pull the selection into the table
    // while the title is being edited.
    EXPECT_EQ(text(1, 1) + view().grid().selector().cellRange(), u"7"); // people are in the title
}

TEST_F(TablesTest, CopiedCellsAreWhatIsPastedUntilSomethingElseIsCopied)
{
    openTables(tableSlide(u"One"_s, uR"(<cells><cell r='0' c='0'><v>1250</v><format type='currency' value='$'/></cell>
        <cell r='0' c='1'><v/><f>=A1*2</f></cell><cell r='0' c='2'><v>5" pipe</v></cell>
        <cell r='1' c='0'><v>two&#10;lines</v></cell><cell r='1' c='1'><v>two&#13;more</v></cell><cell r='1' c='2'><v>"Hello"</v></cell>
        <cell r='2' c='0'><v>hidden</v><format type='image'/><graphic path='lake.png' layout='notext'/></cell></cells>)"_s));
    setClipboardText(u"older"_s);
    view().grid().setSelectionBasedOnRange(u"A1:C3"_s);
    strike(u"Ctrl+C"_s);
    // A cell is quoted, with its quotes doubled, when it has a line break or starts with a quote.
    // The inch mark inside 5" pipe needs neither. The picture cell, which hides its text, gives an
    // empty field.
    EXPECT_EQ(clipboardText(), u"$ 1,250.00\t$ 2,500.00\t5\" pipe\n\"two\nlines\"\t\"two\rmore\"\t\"\"\"Hello\"\"\"\n\t\t");

    click(1, 2);
    strike(u"Ctrl+C"_s);
    tap(u"One"_s);
    // A single cell is copied as plain text, without the quoting used for a range, so the title
    // gets the quotes just once.
    strike(u"Ctrl+A Ctrl+V Escape"_s);
    EXPECT_EQ(viewer->show().slide()->data().child(u"titletext"_s).text(), u"\"Hello\"");

    setClipboardText(u"older"_s);
    click(0, 1);
    strike(u"Ctrl+C"_s);
    // The same text as before the copy still counts as a new copy, so the paste must bring "older"
    // and not the formula of B1.
    setClipboardText(u"older"_s); // once more
    click(1, 1);
    strike(u"Ctrl+V"_s);
    EXPECT_EQ(text(1, 1), u"older");

    click(2, 0);
    strike(u"Ctrl+C"_s);
    // The cell shows no text, so the clipboard has none, yet the paste below must still bring the
    // picture.
    EXPECT_EQ(clipboardText(), QString());
    click(2, 1);
    strike(u"Ctrl+V"_s);
    EXPECT_EQ(cell(2, 1).dataProvider().child(u"graphic"_s).attribute(u"path"_s), u"lake.png");
    QImage picture(8, 8, QImage::Format_RGB32);
    picture.fill(Qt::red);
    QGuiApplication::clipboard()->setImage(picture);
    click(2, 2);
    strike(u"Ctrl+V"_s);
    const QString pasted = cell(2, 2).dataProvider().child(u"graphic"_s).attribute(u"path"_s);
    EXPECT_TRUE(pasted.endsWith(u".png") && pasted != u"lake.png") << qPrintable(pasted);
}

TEST_F(TablesTest, APasteThatDoesNotFitIsTold)
{
    openTables(tableSlide(u"One"_s));
    click(1, 0);
    // Pasting starts in row 1 of three, so "a" and "b" fit and "c" and "d" are the 2 rows
    // reported. The final line break does not count as a row.
    setClipboardText(u"a\nb\nc\nd\n"_s);
    strike(u"Ctrl+V"_s, 1000);
    EXPECT_EQ(text(1, 0) + text(2, 0), u"ab");
    ASSERT_TRUE(placeOf(u"The table has no room for the last 2 rows of what was pasted."_s));
    // Return must close the message without reaching the table, where the "b" has to stay.
    strike(u"Return"_s);
    EXPECT_FALSE(placeOf(u"The table has no room for the last 2 rows of what was pasted."_s));
    EXPECT_EQ(text(2, 0), u"b");
}

TEST_F(TablesTest, APictureBeforeTheTableTakesNoneOfItsCopies)
{
    openTables(slide(u"One"_s, u"<background hasImageBg='yes'><image path='lake.png'/></background><grid rows='3' columns='3' theme='theme11'/>"_s));
    click(1, 0);
    headless.type(u"41\n"_s);
    strike(u"Up Ctrl+C Right Ctrl+V"_s);
    EXPECT_EQ(text(1, 1), u"41");
}

TEST_F(TablesTest, LeavingTheSlideEndsADragOfTheFrame)
{
    openTables(tableSlide(u"One"_s) + slide(u"Two"_s));
    const QRectF before = view().grid().rectBounds();
    click(1, 1);
    const QPoint handle = view().resizer()->handle(table::GridResizer::BR_RESIZE)->toStage({ 15, 15 }).toPoint();
    headless.press(handle.x(), handle.y());
    headless.move(handle.x() - 100, handle.y() - 100);
    ASSERT_NE(view().resizer()->rectBounds(), before);
    strike(u"PageDown"_s);
    // The drag ended with the slide, after a move of 100, so this release at 300 must change
    // nothing.
    headless.release(handle.x() - 300, handle.y() - 300);
    ASSERT_EQ(viewer->show().position(), 1);
    strike(u"PageUp"_s);
    EXPECT_NEAR(view().grid().rectBounds().right(), before.right() - 100, 10); // whole percents
    // The whole drag is one step, and its undo must bring back the frame of the resizer as well as
    // the table.
    strike(u"Ctrl+Z"_s);
    EXPECT_EQ(view().grid().rectBounds(), before);
    EXPECT_EQ(view().resizer()->rectBounds(), before);
}

TEST_F(TablesTest, TheCalendarFollowsItsCellWhenTheWindowChanges)
{
    openTables(tableSlide(u"One"_s, u"<cells><cell r='0' c='1'><v>03/14/2024</v><format type='date' value='MM/DD/YYYY'/></cell></cells>"_s));
    click(0, 1);
    click(0, 1);
    rehearsal->runFor(100);
    // Where a day of the calendar stands, measured from the lower left corner of the cell. It
    // should hardly change when both move.
    const auto offset = [this] { return placeOf(u"7"_s).value() - cell(0, 1).toStage({ 0, cell(0, 1).height() }); };
    const QPointF before = offset();
    headless->resize({ 1600, 1000 });
    rehearsal->runFor(100);
    EXPECT_LT((offset() - before).manhattanLength(), 4);
}

TEST_F(TablesTest, TypingGoesOnAfterASaveAsBefore)
{
    openTables(tableSlide(u"One"_s, u"<cells><cell r='0' c='1'><v>03/14/2024</v><format type='date' value='MM/DD/YYYY'/></cell></cells>"_s));
    click(0, 1);
    headless.type(u"04/05/2026"_s);
    strike(u"Ctrl+S"_s, 1000);
    EXPECT_FALSE(placeOf(u"23"_s)); // of a calendar
    // Down must move on to the next cell, as it does while typing without a save, so that the 7
    // lands below the date.
    strike(u"Down"_s);
    headless.type(u"7\n"_s);
    EXPECT_EQ(text(0, 1) + u' ' + text(1, 1), u"04/05/2026 7");
}

TEST_F(TablesTest, AShowNeverEdits)
{
    openTables(tableSlide(u"One"_s, u"<highlights><highlight range='B2:B2' desc='Here'/></highlights>"_s), Viewer::Use::Present);
    EXPECT_FALSE(view().grid().editInline());
    rehearsal->finishStep();
    click(1, 1); // a step on
    rehearsal->runFor(1500);
    EXPECT_TRUE(placeOf(u"Here"_s));
    // Activating the slide again must not switch editing on either.
    viewer->show().slide()->activate();
    EXPECT_FALSE(view().grid().editInline());
}

TEST_F(TablesTest, PicturesAndIconsAreLoadedAndPicked)
{
    const auto graphic = [](int column, const QString& type, const QString& path) {
        return u"<cell r='1' c='%1'><format type='%2'/><graphic layout='notext' size='100' path='%3'/></cell>"_s.arg(column).arg(type, path);
    };
    disk.write(u"talk/green.png"_s, png(0x00FF00));
    openTables(tableSlide(u"One"_s, u"<cells>%1</cells>"_s.arg(graphic(0, u"image"_s, u"green.png"_s) + graphic(1, u"icon"_s, u"Drop"_s))));
    EXPECT_EQ(colorAt(1, 0), 0x00FF00u);
    EXPECT_EQ(colorAt(1, 1), 0x2B3A42u);

    const auto pickers = make<Pickers>();
    JQModel::instance().editorController = pickers;
    click(1, 0);
    // The first click selects the cell, and the second, on the selected picture, asks the host for
    // another one.
    click(1, 0);
    EXPECT_EQ(pickers->asked, u"grid");
    host().applyImage(u"blue.png"_s, QImage::fromData(png(0x0000FF)));
    EXPECT_EQ(colorAt(1, 0), 0x0000FFu);
    EXPECT_EQ(host().getImageAssets().value(0).fileName, u"blue.png");

    click(2, 2);
    host().doPropertyChangeOperation({ u"grid"_s, u"changeGraphic"_s, u"icon" });
    host().applyIcon(u"Drop"_s);
    rehearsal->runFor(100);
    EXPECT_EQ(colorAt(2, 2), 0x2B3A42u);
    // The change to an icon and the choice of "Drop" count as one step, so the second undo already
    // takes back the blue picture.
    strike(u"Ctrl+Z Ctrl+Z"_s);
    EXPECT_EQ(colorAt(1, 0), 0x00FF00u);
    EXPECT_EQ(logged, QStringList());

    openTables(tableSlide(u"One"_s, u"<cells>%1</cells>"_s.arg(graphic(0, u"image"_s, u"../lost.png"_s) + graphic(1, u"icon"_s, u"Lost"_s))));
    EXPECT_EQ(colorAt(1, 0), 0xFFFFFFu);
    // A missing picture or icon leaves its cell without a graphic and is logged once, not at each
    // drawing.
    EXPECT_EQ(logged.filter(u"lost.png"_s).size(), 1);
    EXPECT_EQ(logged.filter(u"Lost.xml"_s).size(), 1);
}

TEST_F(TablesTest, MoodsChangeTheTableTheme)
{
    openTables(tableSlide(u"One"_s) + tableSlide(u"Two"_s));
    MoodsController::current()->applyMoods(readResourceXml(u"moods/tide.xml"_s));
    rehearsal->runFor(500);
    EXPECT_EQ(view().currentTheme(), u"theme17");

    // A theme chosen by hand after the mood is an edit and must reach the saved document.
    host().doPropertyChangeOperation({ u"grid"_s, u"theme"_s, u"theme9" });
    viewer->editor()->save();
    EXPECT_TRUE(disk.read(u"talk/content.xml"_s)->contains("theme9"));
    strike(u"PageDown"_s, 500); // it takes the mood on while it is drawn: that is no edit
    EXPECT_EQ(view().currentTheme(), u"theme17");
    EXPECT_FALSE(viewer->editor()->hasChanges());

    const MoodsAssetPropertiesVO another { .gridTheme = u"theme24"_s };
    host().slideElementController()->applyMoods(&another);
    // This is the second slide now. Taking the passing mood away returns to theme17, which the
    // slide took on before, not to theme11 from its XML.
    host().removeMoods();
    EXPECT_EQ(view().currentTheme(), u"theme17");
}

} // namespace rillex::viewer
