/*
 * Checks how a grid shares its widths, fits and paints its texts, computes its cells, and answers
 * to the mouse, the keyboard, input methods and the clipboard. The first tests call the sharing
 * functions with plain numbers; the others open a table from XML, act on it through the headless
 * stage or the grid's own operations, and read back texts, the selected range, pixels or the XML.
 * Results are read straight after an operation, and the clock is advanced where a delay matters,
 * as between two clicks that must not count as a double click.
 */
#include "presentation/slide/slide_element.h"
#include "runtime/component/slider.h"
#include "runtime/display/text_editor.h"
#include "runtime/host/shown_texts.h"
#include "table/table_stage.h"
#include "table/theme/theme_style_model.h"

namespace rillex::table {

using GridTableTest = TableStage;

TEST(TableUtilsTest, LengthsAreSharedByPercentages)
{
    // 500 / 3 is 166.67, and lines get whole pixels, so two of the 500 stay unshared.
    EXPECT_EQ(TableUtils::shareLength(3, {}, 500).size, QList({ 166, 166, 166 }));
    const LineSizes sizes
        = TableUtils::shareLength(3, parseXml(u"<columns><column index='0' per='50'/><column index='9' per='30'/></columns>"_s), 500);
    // Index 9 lies beyond the three columns and is passed over. Column 0 takes half, and the two
    // without a wish share the rest.
    EXPECT_EQ(sizes.size, QList({ 250, 125, 125 }));
    EXPECT_EQ(sizes.percent, QList<double>({ 50, 25, 25 }));
}

TEST(TableUtilsTest, WideningTakesFromOneSide)
{
    using enum TableUtils::Side;
    using Shares = QList<double>;
    // The two columns behind give 1 each and column 1 gains 2; what stands before it is left
    // alone.
    EXPECT_EQ(TableUtils::widened({ 25, 25, 25, 25 }, 1, Behind), Shares({ 25, 27, 24, 24 }));
    EXPECT_EQ(TableUtils::widened({ 25, 25, 25, 25 }, 2, Before), Shares({ 24, 24, 27, 25 }));
    // One column to take from, so the gain is 1.
    EXPECT_EQ(TableUtils::widened({ 50, 50 }, 0, Behind), Shares({ 51, 49 }));
    // Columns that are down to 5 percent give nothing, so the widening has no effect.
    EXPECT_EQ(TableUtils::widened({ 90, 5, 5 }, 0, Behind), Shares({ 90, 5, 5 }));
}

TEST(TableUtilsTest, ColumnsGetWhatTheyNeedFromThoseWithRoomToSpare)
{
    // Each list in steps holds what the three columns need, and they start with 100 each. In the
    // second case column 1 wants 150 and gets the missing 50 from its neighbours, 30 and 20. In
    // the third it wants 350 and gets the 220 that needs of 30 and 50 leave, which still covers
    // the 90 of its first list. In the fourth 220 would not cover 290, so nothing is moved at all.
    const struct {
        QList<QList<int>> steps;
        QList<int> expected;
    } cases[] {
        { { { 30, 90, 50 }, { 80, 100, 60 } }, { 100, 100, 100 } },
        { { { 30, 90, 50 }, { 30, 150, 50 } }, { 70, 150, 80 } },
        { { { 30, 90, 50 }, { 30, 350, 50 } }, { 30, 220, 50 } },
        { { { 30, 290, 50 }, { 30, 350, 50 } }, { 100, 100, 100 } },
        { { { 30, 290, 120 }, { 30, 350, 150 } }, { 50, 100, 150 } },
    };
    // In the last case column 1 can't be helped and keeps its 100, but column 2 still reaches 150,
    // and column 0 alone pays the 50.
    for (const auto& each : cases) {
        LineSizes sizes = TableUtils::shareLength(3, {}, 300);
        TableUtils::balance(sizes, each.steps);
        EXPECT_EQ(sizes.size, each.expected) << each.steps.last()[1];
        // Of 300 pixels, a percentage is a third of the size.
        EXPECT_NEAR(sizes.percent[1], each.expected[1] / 3.0, 0.01);
    }
}

TEST_F(GridTableTest, ANarrowTableBreaksNoWordOrDateWhileItHasRoom)
{
    const QString cells
        = u"<cells><cell r='0' c='0'><v>6</v></cell><cell r='0' c='1'><v>Sonnenschein</v></cell>"
          "<cell r='0' c='2'><v>12/24/2026</v><format type='date' value='MM/DD/YYYY'/></cell><cell r='0' c='3'><v>80</v></cell></cells>"_s;
    const auto linesOf = [this](const QString& name) { return cell(name).textDisplay().lineCount(); };
    // Even columns would have 80 pixels each. The long word and the date get more, at the cost of
    // the two short numbers.
    open(u"rows='1' columns='4'"_s, cells, { 320, 100 });
    EXPECT_EQ(linesOf(u"B1"_s), 1);
    EXPECT_EQ(linesOf(u"C1"_s), 1);
    EXPECT_EQ(cell(u"C1"_s).textDisplay().format().size, 20);
    write(u"B1"_s, u"Sun"_s);
    write(u"C1"_s, u""_s);
    // Room that was borrowed for a long text is given back once the text is gone.
    EXPECT_EQ(cell(u"B1"_s).width(), cell(u"A1"_s).width()) << "they are equal again";
    open(u"rows='1' columns='4'"_s, u"<cells><cell r='0' c='1'><v>Sonnenscheinwochen</v><font s='12'/></cell></cells>"_s, { 320, 100 });
    EXPECT_EQ(linesOf(u"B1"_s), 1) << "letters that can't get smaller";
    // The same cells as at first, but a share written in the XML holds: 25 percent of 320 is 80.
    open(u"rows='1' columns='4'"_s, u"<columns><column index='1' per='25'/></columns>"_s + cells, { 320, 100 });
    EXPECT_NEAR(cell(u"B1"_s).width(), 80, 2) << "as its author wants it";
    open(u"rows='1' columns='8'"_s, {}, { 320, 100 });
    for (int column = 0; column < 8; ++column)
        write(QChar(u'A' + column) + u"1"_s, column == 1 ? u"Zuständigkeit"_s : u"10822"_s);
    EXPECT_EQ(linesOf(u"C1"_s), 1) << "half a number is another one";
    // The shown text may carry soft hyphens as places to break at, so they are taken out before
    // comparing.
    EXPECT_EQ(text(u"B1"_s).remove(QChar::SoftHyphen), u"Zuständigkeit"_s);
    EXPECT_FALSE(cell(u"B1"_s).textDisplay().breaksWord()) << "it has hyphens";
}

TEST_F(GridTableTest, ANarrowAmountLeavesItsCurrencyInALineOfItsOwn)
{
    for (const QString& font : { u""_s, u"<font fitText='1'/>"_s }) {
        for (const QString& amount : { u"$ 10,822.50"_s, u"10,822.50 €"_s }) {
            // 20 percent of 320 is 64 pixels. The amount needs two lines there, and the break has
            // to fall between sign and number, whichever comes first, without tearing the number
            // or making the letters smaller than 10.
            open(u"rows='1' columns='4'"_s,
                u"<cells><cell r='0' c='1'><v>%1</v>%2</cell></cells><columns><column index='1' per='20'/></columns>"_s.arg(amount, font),
                { 320, 100 });
            const TextField& text = cell(u"B1"_s).textDisplay();
            EXPECT_EQ(text.lineCount(), 2);
            EXPECT_FALSE(text.breaksWord());
            EXPECT_GE(*text.defaultFormat().size, 10);
        }
    }
}

TEST_F(GridTableTest, LabelsAndNumbersHaveOneSize)
{
    open(
        u"rows='2' columns='2'"_s, u"<cells><cell r='0' c='1'><v>6</v></cell><cell r='1' c='1'><v>7</v><font s='18'/></cell></cells>"_s, { 190, 76 });
    const auto sizeOf = [this](const QString& name) { return *cell(name).textDisplay().defaultFormat().size; };
    // A label of a few words has to shrink to fit, and the number beside it follows, from the 20
    // it has next to a short label down to 15.
    write(u"A1"_s, u"Screws, nails and hinges"_s);
    EXPECT_LT(sizeOf(u"A1"_s), 17);
    EXPECT_EQ(sizeOf(u"B1"_s), 15) << "hardly larger, and never much smaller than alone";
    EXPECT_EQ(sizeOf(u"B2"_s), 18) << "as its author wants it";
    write(u"A1"_s, u"Nails"_s);
    EXPECT_EQ(sizeOf(u"B1"_s), 20);
    // This text shrinks too, but it is too long to count as a label, so the number keeps its 20.
    write(u"A1"_s, u"The council meets in February, and once more in April"_s);
    EXPECT_LT(sizeOf(u"A1"_s), 17);
    EXPECT_EQ(sizeOf(u"B1"_s), 20) << "a sentence gets smaller alone";
}

TEST_F(GridTableTest, ManyRowsOfALowTableAreEvenAndCutNoLetters)
{
    // 285 pixels for 15 rows are 19 each, little more than a line of letters takes.
    open(u"rows='15' columns='1'"_s, u"<cells><cell r='3' c='0'><v>Glasses, jugs</v></cell></cells>"_s, { 400, 285 });
    QList<double> heights;
    for (int row = 1; row <= 15; ++row)
        heights.append(cell(u"A%1"_s.arg(row)).height());
    EXPECT_LE(*std::ranges::max_element(heights) - *std::ranges::min_element(heights), 1);
    const TextField& text = cell(u"A4"_s).textDisplay();
    // The field may stick out of the cell by its margin, as long as the letters within it don't.
    // So y can be below 0 while this sum is not.
    EXPECT_GE(text.y() + TextField::margin, 0);
    EXPECT_LE(text.y() + TextField::margin + text.textHeight(), heights[3]);
    EXPECT_GE(text.height(), text.textHeight() + 2 * TextField::margin);
    EXPECT_GT(text.textHeight(), 0.75 * heights[3]) << "it needs no paddings there";
}

TEST_F(GridTableTest, WideningLeavesTheLastColumnItsLeastShare)
{
    open(u"rows='2' columns='15'"_s, {}, { 902, 300 });
    // Fifteen even columns have about 6.7 percent each. Column 13 is the last but one, so O alone
    // stands behind it and has to give. It stops at 45 pixels, which is 5 percent of 902, the
    // share at which columns give no more.
    grid().doResizeRowColumnChangeOperation(Line::Column, TableUtils::widened(grid().sizesOf(Line::Column).percent, 13, TableUtils::Side::Behind));
    EXPECT_EQ(cell(u"O1"_s).width(), 45);
    EXPECT_GT(cell(u"N1"_s).width(), 60);
}

TEST_F(GridTableTest, ThemesPaintEmphasisBandsAndLines)
{
    // The middle of a cell; the cells are empty here, so it shows their ground without letters.
    const auto ground = [this](const QString& name) { return headless.pixel(int(at(name).x()), int(at(name).y())); };
    const auto openIn = [this](const QString& theme) {
        open(u"rows='4' columns='4' theme='%1'"_s.arg(theme));
        view->setVoStyle({ .bgColor = 0x000000, .highlightColor = 0x0000FF });
    };
    openIn(u"theme2"_s);
    // The first row takes the highlight colour in a lighter shade, from 0x0000FF to 0x3333FF.
    EXPECT_EQ(ground(u"B1"_s), 0x3333FFu);
    // A1 is in the first row and in the first column, and both paint it. The comparison is one of
    // whole numbers: it keeps red down to 0x10 at most and says nothing about blue.
    EXPECT_LT(ground(u"A1"_s), 0x101000u); // two layers
    EXPECT_EQ(ground(u"B2"_s), 0xFFFFFFu);
    // Its edges are at 398 and 298, just inside the 400 by 300 of the view.
    EXPECT_EQ(cell(u"D4"_s).rectBounds(), QRectF(297, 222, 101, 76)); // the last ones end with the frame
    // D begins at 297, so columns are 99 wide and the line between B and C is at 198 in the view,
    // 298 on the stage.
    EXPECT_EQ(headless.pixel(298, 220), 0xBFBFBFu);
    openIn(u"theme17"_s);
    EXPECT_EQ(ground(u"B2"_s), 0xEBEBEBu);
    EXPECT_EQ(ground(u"B3"_s), 0xFFFFFFu);
    openIn(u"theme23"_s);
    EXPECT_EQ(headless.pixel(199, 102), 0xBFBFBFu);
    EXPECT_EQ(headless.pixel(199, 103), 0xFFFFFFu);
    // An unknown theme is drawn with a white ground here, and its name stays in the XML instead of
    // being replaced.
    openIn(u"theme99"_s);
    EXPECT_EQ(ground(u"B2"_s), 0xFFFFFFu);
    EXPECT_EQ(node.attribute(u"theme"_s), u"theme99");
    EXPECT_EQ(ThemeStyleModel::instance().xmlLayouts().size(), 16);
}

TEST_F(GridTableTest, CellsShowFormulasFormatsAndFittedTexts)
{
    // A1 needs A2, which needs A3, so cells can't be computed in the order they are written: 4
    // gives 5 gives 10, and later 9 gives 10 gives 20.
    open(u"rows='4' columns='4'"_s,
        u"<cells><cell r='0' c='0'><f>=A2*2</f></cell><cell r='1' c='0'><f>=A3+1</f></cell><cell r='2' c='0'><v>4</v></cell></cells>"_s);
    EXPECT_EQ(texts(u"A1 A2 A3"_s), u"10|5|4");
    write(u"A3"_s, u"9"_s);
    EXPECT_EQ(texts(u"A1 A2 A3"_s), u"20|10|9");

    // x 150 is about the middle of column A. The bar of the largest value, 20, reaches across it,
    // that of the smallest, 9, doesn't.
    change(u"conditionalFormat"_s, u"<cf type='dataBar' range='A1:A3' colordbar='0x00FF00'/>");
    EXPECT_EQ(headless.pixel(150, int(at(u"A1"_s).y())), 0x00FF00u);
    EXPECT_EQ(headless.pixel(150, int(at(u"A3"_s).y())), 0xFFFFFFu);
    change(u"conditionalFormat"_s, u"<cf type='colorScale' range='A1:A3' csmin='0xFF0000' csmax='0x0000FF'/>");
    EXPECT_LT(headless.pixel(150, 105), 0x000100u); // blue
    // A2 becomes -8 and A1 -16, so A1 turns from the largest value into the smallest, and from
    // blue to red.
    write(u"A3"_s, u"-9"_s); // the others change their colours with it
    EXPECT_EQ(headless.pixel(150, 105), 0xFF0000u);

    const QString words = u"More words than a small cell has room for, "_s.repeated(12);
    // Without fitText the letters don't shrink without end; the shown text is cut to the height of
    // the row and gets an ellipsis.
    write(u"C1"_s, words);
    EXPECT_TRUE(text(u"C1"_s).endsWith(u'…')) << qPrintable(text(u"C1"_s));
    EXPECT_LT(cell(u"C1"_s).textDisplay().textHeight(), 74);
    // The whole text is back, so the cut was made in what is shown and not in what is stored.
    change(u"fitText"_s, u"1"); // as small as it takes
    EXPECT_EQ(text(u"C1"_s), words);
    change(u"fitText"_s, u"0");
    write(u"C1"_s, u"Превысокомногорассмотрительствующий"_s);
    EXPECT_GT(cell(u"C1"_s).textDisplay().format().size, 12) << "a word that is broken anyway, as we know no syllables of it, needn't be tiny";
}

TEST_F(GridTableTest, ADragSelectsARangeAndClicksNarrowIt)
{
    open();
    for (const QString& name : { u"B2"_s, u"D4"_s, u"A1"_s })
        write(name, u"7"_s);
    int updates = 0;
    view->addEventListener(presentation::SlideElement::SLIDE_ELEMENT_DATA_UPDATE_EVENT, [&](Event&) { ++updates; });
    drag(at(u"B2"_s), at(u"D4"_s));
    EXPECT_EQ(range(), u"B2:D4");
    // A drag has several moves, but its selection is told once.
    EXPECT_EQ(updates, 1);

    // Clearing the nine cells of B2:D4 has to count as one step, and leaves them selected.
    steps = 0;
    headless.key(u"Delete"_s);
    EXPECT_EQ(texts(u"A1 B2 D4"_s), u"7||");
    EXPECT_EQ(steps, 1);
    EXPECT_EQ(range(), u"B2:D4");

    click(u"B2"_s);
    EXPECT_EQ(range(), u"B2");
    EXPECT_FALSE(grid().isCellEditing());
    // Two pixels of movement still make a click, and a click on the cell that is already selected
    // opens it.
    drag(at(u"B2"_s), at(u"B2"_s) + QPointF(2, 1));
    EXPECT_TRUE(grid().isCellEditing());
}

TEST_F(GridTableTest, TheClickThatBringsPeopleBackOnlySelects)
{
    open();
    click(u"B2"_s);
    const QPointF point = at(u"B2"_s);
    // Step 2 has no mouse action of its own; it is there so that activate can come after the
    // release.
    for (const int told : { 0, 1, 2 }) { // before the press, before the release, or afterwards
        headless->deactivate();
        headless.advance(60'000);
        for (int step = 0; step < 3; ++step) {
            if (step == told)
                headless->activate();
            if (step == 0)
                headless.press(point.x(), point.y());
            else if (step == 1)
                headless.release(point.x(), point.y());
        }
        EXPECT_FALSE(grid().isCellEditing()) << told;
        click(u"B2"_s);
        EXPECT_TRUE(grid().isCellEditing()) << "as ever";
        // Leaves the edit and selects B2 anew, so that every round begins with B2 selected and
        // closed.
        headless.key(u"Escape"_s);
        click(u"A1"_s);
        click(u"B2"_s);
    }
    // Here no click comes with the return. Two seconds later a click is an ordinary one again, and
    // opens the selected cell.
    headless->deactivate();
    headless->activate();
    headless.advance(2000);
    click(u"B2"_s);
    EXPECT_TRUE(grid().isCellEditing()) << "the keyboard had brought them back";
}

TEST_F(GridTableTest, WhatIsTypedAfterALateSecondClickReplacesTheText)
{
    open();
    write(u"B2"_s, u"1875"_s);
    click(u"A1"_s);
    click(u"B2"_s);
    // Three seconds are too long for a double click. The cell opens all the same, but what is
    // typed then replaces 1875 instead of joining it.
    headless.advance(3000);
    click(u"B2"_s);
    headless.type(u"6\n"_s);
    EXPECT_EQ(text(u"B2"_s), u"6");
    // Two clicks in quick succession open the text for changing, so 0 is added to 6 and gives 60.
    click(u"B2"_s); // of a double click
    click(u"B2"_s);
    headless.type(u"0\n"_s);
    EXPECT_EQ(text(u"B2"_s), u"60");

    click(u"A1"_s);
    click(u"B2"_s);
    headless.advance(3000);
    click(u"B2"_s);
    // An arrow right after the late click leaves the cell with its text untouched, and 9 goes into
    // the cell below.
    headless.key(u"Down"_s);
    headless.type(u"9\n"_s);
    EXPECT_EQ(texts(u"B2 B3"_s), u"60|9");
}

TEST_F(GridTableTest, KeysMoveAndType)
{
    open();
    click(u"A1"_s);
    // Left has nowhere to go from column A, Right and Down lead to B2, and the last two keys leave
    // the selection there.
    for (const QString& key : { u"Left"_s, u"Right"_s, u"Down"_s, u"Ctrl+Down"_s, u"Space"_s })
        headless.key(key);
    EXPECT_EQ(range(), u"B2");
    // Each line break stores the text and goes down a row. a%41 must come out as it went in, and
    // not as aA, which is what decoding percent signs would make of it. The formula takes over the
    // currency of B2.
    headless.type(u"$12\na%41\n=B2*2\n"_s);
    EXPECT_EQ(texts(u"B2 B3 B4"_s), u"$ 12.00|a%41|$ 24.00");
    EXPECT_EQ(range(), u"B4"); // the last row

    headless.type(u"=3+4"_s);
    EXPECT_EQ(text(u"B4"_s), u"=3+4");
    click(u"D1"_s); // one press ends the edit and selects
    EXPECT_EQ(range(), u"D1");
    EXPECT_TRUE(text(u"B4"_s).contains(u'7'));

    // Escape ends the edit and keeps what was typed; it does not undo it.
    headless.type(u"kept"_s);
    headless.key(u"Escape"_s);
    EXPECT_EQ(node.child(u"cells"_s).childWith(u"loc"_s, u"D1"_s).child(u"v"_s).text(), u"kept");

    steps = 0;
    click(u"B2"_s);
    // Closing an edit that changed nothing must store nothing, so no step is counted.
    click(u"B2"_s); // opened and left as it is
    headless.key(u"Escape"_s);
    EXPECT_EQ(text(u"B2"_s), u"$ 12.00");
    EXPECT_EQ(steps, 0);
}

TEST_F(GridTableTest, ArrowsLeadOnFromWhatIsTypedOverACell)
{
    // A1 holds 8 and the keys begin in A2. In the first case 310 goes to A2, 45 to A3, 6 to B3 and
    // 72 to B2. After an open operator or bracket an arrow does not leave the cell, so =A1- and 3
    // become =A1-3, which is 5. Left, or an arrow with Shift, moves in the text, and the following
    // 5 still joins 31. In the last case Down finds no row below A4, so 9 joins 8.
    const struct {
        QString keys, cells, shown;
    } cases[] {
        { u"310 Down 45 Right 6 Up 72"_s, u"A2 A3 B3 B2"_s, u"310|45|6|72"_s },
        { u"=A1- Right 3 Down =A1*2 Return"_s, u"A2 A3 B2"_s, u"5|16|"_s }, // half a formula goes on
        { u"=SUM(A1 Down ,2 Return"_s, u"A2 A3"_s, u"10|"_s }, { u"31 Left Right Right 5 Return"_s, u"A2 B2"_s, u"315|"_s },
        { u"31 Shift+Right 5 Return"_s, u"A2 B2"_s, u"315|"_s }, { u"31 Ctrl+A 7 Down 8 Return"_s, u"A2 A3"_s, u"7|8"_s },
        { u"Monday and Tuesday Up s Return"_s, u"A1 A3"_s, u"8|"_s }, // among its lines
        { u"6 Down 7 Down 8 Down 9 Return"_s, u"A3 A4"_s, u"7|89"_s }, // where no cell is left, no number is lost
    };
    for (const auto& [keys, cells, shown] : cases) {
        open();
        write(u"A1"_s, u"8"_s);
        click(u"A2"_s);
        // A word that the stage doesn't know as a key is typed as text.
        for (const QString& key : keys.split(u' ')) {
            if (!headless.key(key))
                headless.type(key);
        }
        EXPECT_EQ(texts(cells), shown) << qPrintable(keys);
    }
}

TEST_F(GridTableTest, AHeldArrowMovesOnceAndBeforeTheNextKey)
{
    open();
    click(u"A1"_s);
    // A held key sends several presses before its release. They may move the selection by one row
    // in all, and that move has to be made before the typed text arrives, although the release
    // comes after it.
    const auto hold = [this](const QString& typed) {
        for (int repeats = 0; repeats < 3; ++repeats)
            headless->keyDown(Qt::Key_Down, {});
        headless.type(typed);
        headless->keyUp(Qt::Key_Down, {});
    };
    hold(u"7"_s);
    EXPECT_EQ(text(u"A2"_s), u"7");
    hold({}); // leads on from the text
    EXPECT_EQ(range(), u"A3");

    // If the release never comes, the Up that is still waiting must be dropped. Otherwise 5 would
    // land in A2, and not in A3, where the key was pressed.
    const std::function<void()> losses[] { [this] { headless->deactivate(), headless->activate(); }, [this] { headless->setFocus(nullptr); } };
    for (const auto& loseKeyboard : losses) { // and with it the release
        open();
        click(u"A3"_s);
        headless->setFocus(nullptr); // an earlier question has been answered
        headless->keyDown(Qt::Key_Up, {});
        loseKeyboard();
        headless.type(u"5"_s);
        EXPECT_EQ(text(u"A3"_s), u"5");
    }

    const auto slider = headless->addChild(make<Slider>());
    headless->setFocus(slider);
    for (int presses = 0; presses < 2; ++presses)
        headless.key(u"Right"_s);
    EXPECT_EQ(slider->value(), 2) << "the arrows are its own";
}

TEST_F(GridTableTest, WhatAnInputMethodStillShowsIsKept)
{
    for (const QString& key : { u"Return"_s, u"Tab"_s, u"Down"_s }) {
        open();
        click(u"A1"_s);
        headless.type(u"caf"_s);
        // The é is being composed and not yet committed when the key comes. Whichever key leaves
        // the cell has to take it along, or caf would be stored.
        as<TextField>(headless->focus())->editor().compose(u"é"_s, 1);
        headless.key(key);
        EXPECT_EQ(text(u"A1"_s), u"café") << qPrintable(key);
        EXPECT_NE(range(), u"A1");
    }
}

TEST_F(GridTableTest, TabGoesOnToTheNextCell)
{
    open();
    click(u"C1"_s);
    for (const QString& word : { u"Cabbage"_s, u"Salad"_s, u"Bread"_s }) {
        headless.type(word);
        // From D1, the last column, Tab goes on to A2, the first cell of the next row.
        headless.key(u"Tab"_s);
    }
    EXPECT_EQ(texts(u"C1 D1 A2"_s), u"Cabbage|Salad|Bread");
    EXPECT_EQ(range(), u"B2");
    headless.type(u"Plums"_s);
    headless.key(u"Shift+Tab"_s);
    EXPECT_EQ(range(), u"A2");

    const QString last = u"D%1"_s.arg(grid().rowCount());
    click(last);
    headless.type(u"Leeks"_s);
    // No cell follows the last one. What is typed after this Tab must not be added to the text,
    // unlike after an arrow that finds no cell.
    headless.key(u"Tab"_s);
    headless.type(u"more"_s);
    EXPECT_EQ(texts(last), u"Leeks");
}

TEST_F(GridTableTest, EverySignStartsAnEdit)
{
    // Signs that a number format, a quoting rule, a shortcut or the XML itself could swallow; v
    // has to hold them unchanged.
    for (const QString& typed : { u".5"_s, u"'s"_s, u"\"quoted\""_s, u"/"_s, u"ü"_s, u"~1"_s, u"<3"_s, u"?"_s }) {
        open();
        write(u"A1"_s, u"old"_s);
        // write leaves A1 selected, and a click on it would open it. Going by way of B1 makes the
        // next click a first one, which selects, so that typing replaces the old text.
        click(u"B1"_s);
        click(u"A1"_s);
        headless.type(typed + u'\n');
        EXPECT_EQ(node.descendant(u"v"_s).text(), typed);
    }
    open();
    write(u"A1"_s, u"old"_s);
    click(u"B1"_s);
    click(u"A1"_s);
    EXPECT_TRUE(grid().takesTyping()); // so that an input method composes
    // A dead key writes nothing by itself. The é that comes of it arrives as text afterwards, and
    // has to replace the old text like any other letter.
    headless->keyDown(Qt::Key_Dead_Acute, {});
    headless.type(u"é\n"_s);
    EXPECT_EQ(text(u"A1"_s), u"é");
}

TEST_F(GridTableTest, OverAFormulaComesAnotherOrWhatWasTyped)
{
    // Over a formula, what is typed without = still counts as one if it reads like one: with B1 at
    // 4, B1*3 shows 12, 1 050-1 000 shows 50 and 2026/40 shows 50.65. But 2026/27, 2026-001, the
    // date and the number with +49 stay as typed, although signs in them could be computed. With
    // an explicit = there is no way back to text, so =Tank shows nothing.
    const struct {
        QString typed, shown;
    } cases[] { { u"B1*3"_s, u"12"_s }, { u"58"_s, u"58"_s }, { u"Salt & pepper"_s, u"Salt & pepper"_s }, { u"Tank"_s, u"Tank"_s },
        { u"1,250"_s, u"1250"_s }, { u"2 500"_s, u"2500"_s }, { u"(142)"_s, u"-142"_s }, { u"1.234.567"_s, u"1234567"_s }, { u"19%"_s, u"19%"_s },
        { u"12.5."_s, u"12.5."_s }, { u"2026/27"_s, u"2026/27"_s }, { u"+49 170 1234567"_s, u"+49 170 1234567"_s }, { u"2026-001"_s, u"2026-001"_s },
        { u"1 050-1 000"_s, u"50"_s }, { u"2026/40"_s, u"50.65"_s }, { u"€ 7"_s, u"€ 7.00"_s }, { u"3/14/2024"_s, u"3/14/2024"_s },
        { u"=Tank"_s, {} } };
    for (const auto& [typed, shown] : cases) {
        open();
        // A1 shows 8 before it is typed over. Plain numbers lose their grouping, so 1,250 becomes
        // 1250, and brackets make a number negative.
        write(u"B1"_s, u"4"_s);
        write(u"A1"_s, u"=B1*2"_s);
        click(u"B2"_s);
        click(u"A1"_s);
        headless.type(typed + u'\n');
        EXPECT_EQ(text(u"A1"_s), shown) << typed.toStdString();
    }
}

TEST_F(GridTableTest, TypingEndsADrag)
{
    open();
    write(u"A1"_s, u"1"_s);
    // The lower right corner of the selection, A1 after write, is the handle that fills cells when
    // dragged.
    const QPointF handle = grid().selector().toStage(grid().selector().rectSelector().bottomRight());
    headless.press(handle.x(), handle.y());
    headless.move(at(u"A4"_s).x(), at(u"A4"_s).y());
    // Typing while the button is still down gives up the fill. The later moves and the release
    // must neither fill A2 to A4 nor select up to C3; the line break alone moves the selection, to
    // A2.
    headless.type(u"7\n"_s);
    headless.move(at(u"C3"_s).x(), at(u"C3"_s).y());
    headless.release(at(u"C3"_s).x(), at(u"C3"_s).y());
    EXPECT_EQ(texts(u"A1 A2 A4"_s), u"7||");
    EXPECT_EQ(range(), u"A2");
}

TEST_F(GridTableTest, ADisabledCellLeavesTheKeysWorking)
{
    open(u"rows='2' columns='2'"_s, u"<cells><cell r='0' c='1' enabled='false'><v>fixed</v></cell></cells>"_s);
    click(u"A1"_s);
    headless.key(u"Right"_s);
    // The x meets the disabled B1 and is lost, but the line break still goes down, so y lands in
    // B2.
    headless.type(u"x\ny\n"_s);
    EXPECT_EQ(texts(u"B1 B2"_s), u"fixed|y");
}

TEST_F(GridTableTest, ADateIsPickedAndABoxTicked)
{
    // The value is stored with the month first and shown with the day first, so the seventh of
    // March reads 07/03/2024.
    open(u"rows='2' columns='2'"_s,
        u"<cells><cell r='0' c='0'><v>03/14/2024</v><format type='date' value='DD/MM/YYYY'/></cell>"
        "<cell r='0' c='1'><format type='checkbox' value='false'/></cell></cells>"_s);
    click(u"A1"_s);
    click(u"A1"_s);
    headless.advance(100);
    // The days of the calendar are found by the texts on the stage. No cell shows a 7 alone, so
    // the same search proves later that the calendar is gone.
    const auto shown = shownTexts(headless.stage());
    const auto seventh = std::ranges::find(shown, u"7"_s, &ShownText::text);
    ASSERT_NE(seventh, shown.end());
    click(seventh->shown.center());
    EXPECT_EQ(text(u"A1"_s), u"07/03/2024");
    EXPECT_FALSE(grid().isCellEditing());
    EXPECT_FALSE(std::ranges::count(shownTexts(headless.stage()), u"7"_s, &ShownText::text));

    click(u"B1"_s);
    headless.type(u"x"_s);
    click(u"B1"_s);
    EXPECT_EQ(cell(u"B1"_s).dataProvider().child(u"format"_s).attribute(u"value"_s), u"true");
    // One step for the date and one for the box: two clicks with an x between them tick it once.
    EXPECT_EQ(steps, 2);
}

TEST_F(GridTableTest, TheCalendarLeavesWhoeverTypes)
{
    const QString date = u"<cell r='%1' c='0'><v>03/14/2024</v><format type='date' value='MM/DD/YYYY'/></cell>"_s;
    open(u"rows='5' columns='2'"_s, u"<cells>%1%2</cells>"_s.arg(date.arg(0), date.arg(1)));
    // 23 stands in no cell, so it can be seen only as a day of the calendar. The second that
    // passes first gives the calendar time to come or go, and keeps the next click from making a
    // double click.
    const auto hasCalendar = [this] {
        headless.advance(1000);
        return std::ranges::count(shownTexts(headless.stage()), u"23"_s, &ShownText::text) > 0;
    };
    click(u"A1"_s);
    headless.type(u"04/05/2026"_s);
    EXPECT_FALSE(hasCalendar());
    click(u"A2"_s);
    EXPECT_FALSE(hasCalendar());
    click(u"A2"_s);
    // Copying is no typing, so the calendar stays open.
    headless.key(u"Ctrl+C"_s);
    EXPECT_TRUE(hasCalendar());
    // Closing the calendar can't depend on key presses alone; here the text changes without one.
    // It is shown in the format of the cell afterwards, 4/6 as 04/06.
    as<TextField>(headless->focus())->editor().commit(u"4/6/2026"_s); // as input methods do, without a key
    EXPECT_FALSE(hasCalendar());
    headless.key(u"Return"_s);
    EXPECT_EQ(texts(u"A1 A2"_s), u"04/05/2026|04/06/2026");
}

TEST_F(GridTableTest, TheHandleFillsSeries)
{
    // Two numbers set the step, one alone counts on by 1, and what forms no series is repeated.
    // Dates on the same day of two months go on by months: after 01/31 comes 02/28, the last day
    // there is, and then 03/31 again, so the step is taken from the first dates and not from the
    // shortened one. 1 2 4 has no even step and fills nothing. The tenths must come out without
    // the tail that adding them as binary fractions would leave.
    const std::pair<QString, QString> cases[] {
        { u"1 3"_s, u"5|7|9"_s },
        { u"5"_s, u"6|7|8"_s },
        { u"sun mon"_s, u"tue|wed|thu"_s },
        { u"DECEMBER"_s, u"January|February|March"_s },
        { u"a b"_s, u"a|b|a"_s },
        { u"1 x"_s, u"1|x|1"_s },
        { u"03/29/2024 03/31/2024"_s, u"04/02/2024|04/04/2024|04/06/2024"_s },
        { u"01/01/2027 02/01/2027"_s, u"03/01/2027|04/01/2027|05/01/2027"_s },
        { u"12/31/2026 01/31/2027"_s, u"02/28/2027|03/31/2027|04/30/2027"_s },
        { u"Nov-2026"_s, u"Dec-2026|Jan-2027|Feb-2027"_s },
        { u"1 2 4"_s, u"||"_s },
        { u"0.1 0.2 0.3"_s, u"0.4|0.5|0.6"_s },
    };
    for (const auto& [given, filled] : cases) {
        open(u"rows='6' columns='2'"_s);
        const QStringList base = given.split(u' ');
        const auto name = [&](qsizetype after) { return u"A%1"_s.arg(base.size() + after); };
        for (qsizetype row = 0; row < base.size(); ++row)
            write(u"A%1"_s.arg(row + 1), base[row]);
        grid().setSelectionBasedOnRange(u"A1:"_s + name(0));
        drag(grid().selector().toStage(grid().selector().rectSelector().bottomRight()), at(name(3)));
        EXPECT_EQ(texts(name(1) + u' ' + name(2) + u' ' + name(3)), filled) << qPrintable(given);
        // Without a series the selection doesn't grow over the target; it ends as A1 alone.
        EXPECT_EQ(range(), filled == u"||" ? u"A1"_s : u"A1:"_s + name(3));
    }
    open();
    // write selects C2, so the handle is there. Dragged to the left, the series runs backwards
    // from Mon.
    write(u"C2"_s, u"Mon"_s);
    drag(grid().selector().toStage(grid().selector().rectSelector().bottomRight()), at(u"A2"_s));
    EXPECT_EQ(texts(u"A2 B2 C2"_s), u"Sat|Sun|Mon");
    // A date with a time goes on by a day, over the end of the year, and keeps its time.
    write(u"A1"_s, u"12/31/2026 22:15"_s);
    drag(grid().selector().toStage(grid().selector().rectSelector().bottomRight()), at(u"B1"_s));
    EXPECT_EQ(texts(u"A1 B1"_s), u"12/31/2026 22:15|01/01/2027 22:15");
}

TEST_F(GridTableTest, PastingKeepsTheShapeAndStopsAtTheEdge)
{
    open();
    write(u"A1"_s, u"2"_s);
    write(u"B2"_s, u"=A1*3"_s);
    grid().setSelectionBasedOnRange(u"A1:B2"_s);
    const auto copied = grid().copyToClipboard();
    ASSERT_TRUE(copied);
    // From C2 on the block of two by two fits, and the formula comes out in D3. From D1 on there
    // is room for one column, and the other is dropped.
    for (const QString& target : { u"C2"_s, u"D1"_s }) {
        click(target);
        grid().pasteLocalClipboardData(*copied);
    }
    EXPECT_EQ(texts(u"C2 D3 D1"_s), u"2|6|2");

    grid().setSelectionBasedOnRange(u"A3:B4"_s); // whose first cell holds nothing
    write(u"B3"_s, u"5"_s);
    grid().setSelectionBasedOnRange(u"A3:B3"_s);
    const auto beginsEmpty = grid().copyToClipboard();
    // The empty first cell keeps its place in the copied block; without it the 5 would land in A4.
    click(u"A4"_s);
    grid().pasteLocalClipboardData(*beginsEmpty);
    EXPECT_EQ(texts(u"A4 B4"_s), u"|5");

    // Rows of unequal length, as another program may hand them over. Pasted at C3, lost falls
    // beyond column D, and the empty text beside x leaves the 6 that D3 already holds.
    custom::VOPasteClipboard foreign;
    foreign.arrTableColumnData = foreign.arrTableRowData = { { u"x"_s, u""_s, u"lost"_s }, { u"y"_s }, { {} } };
    QStringList cut;
    view->addEventListener(GridTable::PASTE_CUT, [&](Event& event) {
        const Value& data = static_cast<DataEvent&>(event).data;
        cut += data[u"rows"_s].toText() + u' ' + data[u"columns"_s].toText();
    });
    click(u"C3"_s);
    grid().pasteClipboardData(foreign);
    EXPECT_EQ(texts(u"C3 D3 C4"_s), u"x|6|y");
    click(u"C2"_s);
    grid().pasteLocalClipboardData(*copied);
    click(u"A4"_s);
    grid().pasteLocalClipboardData(*copied);
    // The first paste loses a column. Its third row lies below the table too, but holds nothing
    // and isn't counted. The paste at C2 fits and tells nothing, and the one at A4 loses a row.
    EXPECT_EQ(cut, QStringList({ u"0 1"_s, u"1 0"_s }));
}

TEST_F(GridTableTest, CopiedNumbersAreShownAsTheyWereWritten)
{
    // Next to 2.345,65 the point in 1.250 separates thousands. The copy has to keep this meaning
    // along with its look, so that doubling it gives 2500 and not 2.5.
    open(u"rows='2' columns='3'"_s, u"<cells><cell r='0' c='0'><v>2.345,65</v></cell><cell r='1' c='0'><v>1.250</v></cell></cells>"_s);
    grid().setSelectionBasedOnRange(u"A1:A2"_s);
    const auto copied = grid().copyToClipboard();
    click(u"B1"_s);
    grid().pasteLocalClipboardData(*copied);
    write(u"C1"_s, u"=B2*2"_s);
    EXPECT_EQ(texts(u"B1 B2 C1"_s), u"2.345,65|1.250|2500");
}

TEST_F(GridTableTest, WhatIsCopiedOrDraggedCountsAsWhereItCameFrom)
{
    const auto copy = [this](const QString& from, const QString& to) {
        click(from);
        const auto copied = grid().copyToClipboard();
        click(to);
        grid().pasteLocalClipboardData(*copied);
    };
    const auto dragDown = [this](const QString& from, const QString& to) {
        click(from);
        drag(grid().selector().toStage(grid().selector().rectSelector().bottomRight()), at(to));
    };
    // A5 has the same text as A2, but its text format keeps it out of the sum in A6.
    open(u"rows='6' columns='2'"_s,
        u"<columns><column index='1'><format type='currency' value='€'/></column></columns><cells><cell r='0' c='0'><v>12.5</v></cell>"
        "<cell r='1' c='0'><v>$310</v></cell><cell r='4' c='0'><v>$310</v><format type='text' value=''/></cell>"
        "<cell r='5' c='0'><f>=SUM(A1:A5)</f></cell><cell r='0' c='1'><v>7</v></cell></cells>"_s);
    // An amount is repeated by the drag and not counted on. With the copy in A4 the sum is 12.50
    // and three times 310.
    dragDown(u"A2"_s, u"A3"_s);
    copy(u"A2"_s, u"A4"_s);
    EXPECT_EQ(text(u"A6"_s), u"$ 942.50");
    // The text of A5 doesn't change, but the copy replaces its text format, so it counts now and
    // the sum grows by 310. Comparing texts alone would miss this change.
    copy(u"A2"_s, u"A5"_s); // the same text
    EXPECT_EQ(text(u"A6"_s), u"$ 1,252.50");
    // A1 has no format of its own to bring along, so in B1 the one of the column applies.
    write(u"B1"_s, {});
    copy(u"A1"_s, u"B1"_s);
    EXPECT_EQ(text(u"B1"_s), u"€ 12.50") << "by its column";

    // Here the points separate thousands as well: 19,872.50 and three times 2,975 make 28,797.50.
    // Read as 2.975, the copies would add next to nothing.
    open(u"rows='5' columns='1'"_s,
        u"<cells><cell r='0' c='0'><v>19.872,50 €</v></cell><cell r='1' c='0'><v>2.975 €</v></cell><cell r='3' c='0'><v>310 €</v></cell>"
        "<cell r='4' c='0'><f>=SUM(A1:A4)</f></cell></cells>"_s);
    dragDown(u"A2"_s, u"A3"_s);
    copy(u"A2"_s, u"A4"_s);
    EXPECT_EQ(texts(u"A3 A4 A5"_s), u"2.975 €|2.975 €|€ 28,797.50");
}

} // namespace rillex::table
