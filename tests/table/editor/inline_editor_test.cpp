/*
 * Drives an inline table editor as a user would, with clicks, drags and keys on a stage, and
 * through the properties that a surrounding editor sends. Each test opens a table, acts on it, and
 * reads the outcome from the grid, from the XML in node or from an event. Expected pixels fit a
 * view of 400 by 300 unless a test gives another size. Where steps is set to 0 first, it counts
 * the changes that the following actions report.
 */
#include "custom/events/editor_event.h"
#include "custom/events/editor_event_constants.h"
#include "custom/model/vo/vo_floater_data.h"
#include "table/table_stage.h"

namespace rillex::table {

class InlineEditorTest : public TableStage {
protected:
    QPointF header(Line line, int index) { return middleOf(*grid().header(line).getCellInstance(index)); }
    QPointF handle(const QString& type) { return middleOf(*view->resizer()->handle(type)); }
    // The path is split at its first dot: "format.type" reads the attribute type of the cell's
    // child format.
    QString setting(const QString& name, const QString& path)
    {
        return cell(name).dataProvider().child(path.section(u'.', 0, 0)).attribute(path.section(u'.', 1));
    }

    // Reads the percentages kept in the XML, not pixels, so it shows what a drag or a property has
    // really written.
    QString place()
    {
        return u"%1 %2 %3 %4"_s.arg(
            node.attribute(u"percentX"_s), node.attribute(u"percentY"_s), node.attribute(u"percentW"_s), node.attribute(u"percentH"_s));
    }
};

TEST_F(InlineEditorTest, StripsSelectAndWiden)
{
    open();
    EXPECT_FALSE(grid().header(Line::Row).isVisible());
    write(u"B3"_s, u"gone"_s);
    // Header indexes count from 0, so row header 2 selects the third row and column header 1
    // selects column B.
    click(header(Line::Row, 2));
    EXPECT_EQ(range(), u"A3:D3");
    click(header(Line::Column, 1) - QPointF(20, 0));
    EXPECT_EQ(range(), u"B1:B4");
    EXPECT_EQ(grid().selectedRow(), -1);
    // Delete empties the cells but leaves the column selected, and the click on the column's own
    // button below depends on that.
    headless.key(u"Delete"_s);
    EXPECT_EQ(text(u"B3"_s), u"");
    EXPECT_EQ(grid().selectedColumn(), 1);

    click(QPointF(310, 85)); // its right button, where the handle that moves the table was
    // Column B grows at the cost of its right neighbour: index 2, which is column C, is left with
    // 24 percent.
    EXPECT_EQ(grid().sizesOf(Line::Column).percent[2], 24);
    EXPECT_GT(cell(u"B1"_s).width(), 105);
    EXPECT_FALSE(grid().header(Line::Row).isVisible());
}

TEST_F(InlineEditorTest, TheFrameMovesAndSizesWithinTheView)
{
    // Targets are stage points, and the numbers fit a view whose corner lies at (100, 100). For
    // TL_RESIZE, (140 - 100) / 400 and (130 - 100) / 300 both give 10 percent; the opposite corner
    // stays at 70 70, so the size becomes 60 60. Targets outside the view stop at its edge, and a
    // side doesn't get smaller than 40 percent.
    const struct {
        QString handle;
        QPointF to;
        QString place;
    } cases[] {
        { GridResizer::BR_RESIZE, { 700, 700 }, u"20 20 80 80"_s },
        { GridResizer::BR_RESIZE, { 10, 10 }, u"20 20 40 40"_s },
        { GridResizer::TL_RESIZE, { 140, 130 }, u"10 10 60 60"_s },
        { GridResizer::TR_RESIZE, { 460, 700 }, u"20 30 70 40"_s },
        { GridResizer::BL_RESIZE, { 20, 370 }, u"0 20 70 70"_s },
        { GridResizer::MOVE_GRID, { 900, 10 }, u"50 0 50 50"_s },
    };
    for (const auto& each : cases) {
        open(u"rows='3' columns='3' percentX='20' percentY='20' percentW='50' percentH='50'"_s);
        click(u"A1"_s);
        steps = 0;
        drag(handle(each.handle), each.to);
        EXPECT_EQ(place(), each.place) << qPrintable(each.handle);
        EXPECT_EQ(grid().rectBounds(), view->resizer()->rectBounds());
        EXPECT_EQ(steps, 1);
    }
    // 55 percent of 333 is 183.15 and 45 percent of 277 is 124.65, so sizes that aren't whole
    // pixels must still come back as 55 and 45.
    open(u"percentW='55' percentH='45'"_s, {}, { 333, 277 });
    click(u"A1"_s);
    drag(handle(GridResizer::MOVE_GRID), { 0, 0 });
    EXPECT_EQ(place(), u"0 0 55 45"); // moving doesn't shrink it

    // A width of zero or a negative height falls back to the full view.
    open(u"percentW='0' percentH='-3' viewType='2'"_s);
    EXPECT_EQ(grid().rectBounds(), QRectF(0, 0, 400, 300));
    EXPECT_FALSE(view->resizer());
}

TEST_F(InlineEditorTest, TheEndOfEditingEndsADragOfTheFrame)
{
    open(u"percentX='20' percentY='20' percentW='50' percentH='50'"_s);
    click(u"A1"_s);
    const QPointF corner = handle(GridResizer::BR_RESIZE);
    headless.press(corner.x(), corner.y());
    headless.move(corner.x() - 60, corner.y() - 60);
    // During the drag only the frame follows the mouse; the grid keeps its old bounds, so the two
    // differ until the drag ends.
    EXPECT_NE(grid().rectBounds(), view->resizer()->rectBounds());
    // Leaving edit mode drops the drag: the frame goes back to the grid, and the release that
    // comes later must write nothing.
    view->setEditInline(false);
    headless.release(corner.x() - 60, corner.y() - 60);
    EXPECT_EQ(place(), u"20 20 50 50"_s);
    EXPECT_EQ(grid().rectBounds(), view->resizer()->rectBounds());
}

TEST_F(InlineEditorTest, AListenerMayClearTheViewThatGetsAnotherSize)
{
    open();
    ASSERT_TRUE(view->resizer());
    // The listener empties the view while setSize() is still at work, so the resizer that was
    // there before the event may be gone after it.
    view->addEventListener(custom::EditorEventConstants::POSITION_FLOATER_PROPERTIES, [this](Event&) { view->removeAllItems(); });
    view->setSize(500, 350);
    EXPECT_FALSE(view->resizer());
}

TEST_F(InlineEditorTest, SettingsGoToTheCellTheRangeOrTheColumn)
{
    // With ofColumn false, the value reaches the cells of a selected column but isn't kept on the
    // column's own XML.
    const struct {
        QString property, value, path;
        bool ofColumn = true;
    } cases[] {
        { u"dataType"_s, u"currency"_s, u"format.type"_s },
        { u"dataFormat"_s, u"1,1,2"_s, u"format.value"_s },
        { u"hAlign"_s, u"right"_s, u"format.halign"_s },
        { u"vAlign"_s, u"top"_s, u"format.valign"_s },
        { u"bgColor"_s, u"255"_s, u"format.bgcol"_s, false },
        { u"graphicAlign"_s, u"left"_s, u"graphic.layout"_s },
        { u"size"_s, u"55"_s, u"graphic.size"_s },
        { u"fontSize"_s, u"31"_s, u"font.s"_s },
        { u"fitText"_s, u"1"_s, u"font.fitText"_s },
        { u"fontColor"_s, u"255"_s, u"font.co"_s, false },
    };
    for (const auto& [property, value, path, ofColumn] : cases) {
        SCOPED_TRACE(qPrintable(property));
        open();
        steps = 0;
        change(property, value);
        // With nothing selected, a property has no target, so no change is reported.
        EXPECT_EQ(steps, 0);
        click(u"A1"_s);
        change(property, value);
        grid().setSelectionBasedOnRange(u"B2:B3"_s);
        change(property, value);
        grid().selectLine(Line::Column, 3);
        change(property, value);
        for (const QString& name : { u"A1"_s, u"B2"_s, u"B3"_s, u"D1"_s, u"D4"_s })
            EXPECT_EQ(setting(name, path), value) << qPrintable(name);
        // B1 lies in none of the three selections, so it shows that the value didn't spread to
        // neighbours.
        EXPECT_NE(setting(u"B1"_s, path), value);
        const Xml column = grid().cellModel().columns().getColumnXML(3);
        EXPECT_EQ(column.child(path.section(u'.', 0, 0)).attribute(path.section(u'.', 1)) == value, ofColumn);
        EXPECT_EQ(steps, 3);
        EXPECT_EQ(grid().selectedColumn(), 3);
    }
}

TEST_F(InlineEditorTest, PropertiesChangeTheTable)
{
    open();
    write(u"B2"_s, u"5"_s);
    const auto shape = [this] { return QSize(grid().columnCount(), grid().rowCount()); };
    // Inserting a row and a column at index 0 pushes the 5 from B2 to C3. Deleting row 1 then
    // brings it up to C2, while column 4 lies to its right and doesn't move it.
    change(u"insertRow"_s, 0);
    change(u"insertColumn"_s, 0);
    EXPECT_EQ(text(u"C3"_s), u"5");
    change(u"deleteRow"_s, 1);
    change(u"deleteColumn"_s, 4);
    EXPECT_EQ(text(u"C2"_s), u"5");
    // The row count stops at 15, and a column count of 0 is ignored, which leaves 3 columns and 15
    // rows.
    change(u"rowCount"_s, 20);
    change(u"columnCount"_s, 3);
    change(u"columnCount"_s, 0);
    EXPECT_EQ(shape(), QSize(3, 15));
    change(u"theme"_s, u"theme24");
    change(u"theme"_s, u"");
    EXPECT_EQ(grid().voTheme().layoutID, u"theme24");

    change(u"percentW"_s, 60);
    change(u"percentH"_s, 10);
    // 60 percent of 400 is 240. The height of 10 percent is raised to 40, which is 120 of 300.
    // Centred, that leaves (400 - 240) / 2 = 80 and (300 - 120) / 2 = 90.
    EXPECT_EQ(grid().rectBounds(), QRectF(80, 90, 240, 120));
    view->doGridDimensionChangeOperation(0, 0, 60, 50);
    change(u"alignTable"_s);
    EXPECT_EQ(place(), u"-1 -1 60 50");

    change(u"conditionalFormat"_s, u"<cf type='iconSet' iconsetid='1' range='C1:C2'/>"); // nothing is selected
    EXPECT_FALSE(node.descendant(u"cf"_s));
    // The corners come in reverse order and are sorted into A1:C2. The formula then goes to the
    // first cell alone: C2 holds 5, so A1 shows 6 and B1 stays empty.
    change(u"conditionalFormatSelectionChange"_s, u"C2:A1");
    EXPECT_EQ(range(), u"A1:C2");
    change(u"formula"_s, u"=C2+1");
    EXPECT_EQ(texts(u"A1 B1"_s), u"6|");
    // Counted beforehand, so the check depends on the icon alone and not on how many children a
    // cell has.
    const int plain = cell(u"C2"_s).childCount();
    change(u"conditionalFormat"_s, u"<cf type='iconSet' iconsetid='1' range='C1:C2'/>");
    EXPECT_EQ(cell(u"C2"_s).childCount(), plain + 1);
    change(u"deleteConditionalFormat"_s, u"C1:C2");
    EXPECT_EQ(cell(u"C2"_s).childCount(), plain);

    change(u"animationListSelectionChange"_s, u"B2");
    EXPECT_EQ(range(), u"B2");
    change(u"addHighlight"_s, u"A1:B2");
    change(u"highlightProperty"_s, u"A1:B2", u"Look");
    EXPECT_EQ(node.descendant(u"highlight"_s).attribute(u"desc"_s), u"Look");
    change(u"deleteHighlight"_s, u"A1:B2");
    EXPECT_FALSE(node.descendant(u"highlight"_s));

    // The record names no cell; the value lands in B2, which was selected last.
    grid().dispatch<custom::EditorEvent>(TableEventConstants::IMAGE_PROPERTY_CHANGE, record({ { u"propIndex"_s, 0 }, { u"value"_s, 6 } }));
    EXPECT_EQ(setting(u"B2"_s, u"graphic.scale"_s), u"6");
}

TEST_F(InlineEditorTest, TheFloaterFollowsTheSelection)
{
    open();
    Ref<custom::VOFloaterData> floater;
    view->addEventListener(custom::EditorEventConstants::UPDATE_FLOATER_PROPERTIES,
        [&](Event& event) { floater = as<DataEvent>(&event)->data.as<custom::VOFloaterData>(); });
    click(u"B2"_s);
    // Column 1 shares the x of B2, and row 1 shares its y; the other coordinate differs, since a
    // line is marked at another place than a cell.
    EXPECT_EQ(floater->ptFloater, QPointF(199, 174));
    grid().selectLine(Line::Column, 1);
    EXPECT_EQ(floater->ptFloater, QPointF(199, 67));
    grid().selectLine(Line::Row, 1);
    EXPECT_EQ(floater->ptFloater, QPointF(104, 174));
    EXPECT_TRUE(floater->show && view->resizer()->isVisible());

    // Once the view is deactivated, a click on a cell must not bring the floater or the frame
    // back.
    view->deactivate();
    click(u"B2"_s);
    EXPECT_FALSE(floater->show || view->resizer()->isVisible());
}

} // namespace rillex::table
