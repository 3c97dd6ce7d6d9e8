/*
 * Puts a chart editor or a Gantt editor on the headless stage, works its grid with clicks, keys
 * and typed text, and reads the outcome back as XML. openChart() and openGantt() clear the stage
 * and build an editor from XML; the test then addresses cells by names such as E2 and calls
 * dataProviderChart() or dataProviderGantt(), which give the data in its edited state. The two
 * differ in how they treat blank rows: a chart closes up over them, a Gantt keeps their place.
 */
#include "table/data_editor/vx_chart_editor.h"
#include "table/data_editor/vx_gantt_data_editor.h"
#include "table/table_stage.h"

namespace rillex::table {

class DataEditorsTest : public TableStage {
protected:
    VXChartEditor& openChart(const QString& rows, const VXChartEditor::Setup& setup = {})
    {
        // The editor opened before leaves the stage here, so a reference returned by an earlier
        // call should not be used any more.
        headless->removeChildren();
        const auto editor = make<VXChartEditor>();
        editor->setChartData(parseXml(u"<charts>%1</charts>"_s.arg(rows)).elements(), setup);
        show(editor, { 800, 400 });
        return *editor;
    }

    VXGanttDataEditor& openGantt(const QString& gantt)
    {
        headless->removeChildren();
        auto* editor = headless->addChild(make<VXGanttDataEditor>());
        editor->setSize(800, 600);
        editor->setData(parseXml(gantt));
        // The table is a part of the Gantt editor, so view is set to that part and not to the
        // editor itself.
        view = &editor->tableEditor();
        return *editor;
    }

    // Joins the values with bars in the order of the names. An empty value keeps its place, as in
    // 2|new||,,, where the icon is empty.
    static QString attributes(const Xml& element, const QString& names)
    {
        QStringList values;
        for (const QString& name : names.split(u' '))
            values.append(element.attribute(name));
        return values.join(u'|');
    }
};

TEST_F(DataEditorsTest, ChartRowsMoveUpIntoAnEmptiedOne)
{
    QString rows;
    for (const QString& name : { u"a"_s, u"b"_s, u"c"_s })
        rows += u"<chart name='%1' icon='icon %1' color='color %1' value='10,20,30,40'/>"_s.arg(name);
    const VXChartEditor& editor = openChart(rows);
    EXPECT_EQ(range(), u"B1");
    // The name column takes 40 percent and the four value columns 15 each, 100 in all.
    EXPECT_EQ(grid().sizesOf(Line::Column).percent, QList<double>({ 40, 15, 15, 15, 15 }));
    drag(at(u"A2"_s), at(u"E2"_s));
    headless.key(u"Delete"_s);
    click(u"A6"_s);
    headless.type(u"new\n"_s);

    const XmlList charts = editor.dataProviderChart();
    ASSERT_EQ(charts.size(), 3);
    // Row b was emptied, so c moves up to index 1 and takes its icon and values along. The colour
    // belongs to the position and stays: c now has color b.
    EXPECT_EQ(attributes(charts[1], u"index name icon color value"_s), u"1|c|icon c|color b|10,20,30,40");
    EXPECT_EQ(charts[1].attribute(u"displayValue"_s), u"10&vxcdv&20&vxcdv&30&vxcdv&40");
    // Typed into row 6, but the blank rows before it are left out, so it gets index 2. Its four
    // missing values remain as empty places between the commas.
    EXPECT_EQ(attributes(charts[2], u"index name icon value"_s), u"2|new||,,,");
    EXPECT_EQ(steps, 2);

    click(middleOf(*grid().header(Line::Row).getCellInstance(1)));
    EXPECT_EQ(grid().selectedRow(), -1);
    click(middleOf(*grid().header(Line::Column).getCellInstance(2)));
    // Header cells count from 0, so cell 2 is column C, and the selection covers all seven rows.
    // The row header clicked before selects nothing.
    EXPECT_EQ(range(), u"C1:C7");
    grid().doRowColumnCountChangeOperation(Line::Row, 9);
    EXPECT_EQ(grid().rowCount(), 9);
    // Still the two steps from the deletion and the typed entry; selecting and changing the row
    // count add none.
    EXPECT_EQ(steps, 2);

    view->removeAllItems();
    EXPECT_TRUE(editor.dataProviderChart().isEmpty());
}

TEST_F(DataEditorsTest, ChartValuesComeBackAsNumbers)
{
    // What is typed is reduced to a number: currency signs and thousands separators go, a text
    // without a number becomes empty, and the minus sign stays just where negatives are allowed.
    // The formula reads value2 from C1, so 7 * 2 gives 14, and ten digits are cut to eight.
    const struct {
        QString typed, value;
        bool allowNegatives = false;
    } cases[] {
        { u"1,234"_s, u"1234"_s },
        { u"$12"_s, u"12"_s },
        { u"1e3"_s, u"1000"_s },
        { u"abc"_s, u""_s },
        { u"-5"_s, u"5"_s },
        { u"-5"_s, u"-5"_s, true },
        { u"=C1*2"_s, u"14"_s },
        { u"1234567890"_s, u"12345678"_s },
    };
    for (const auto& [typed, value, allowNegatives] : cases) {
        const VXChartEditor& editor
            = openChart(u"<chart name='a' value='5' value2='7'/>"_s, { .seriesCount = 2, .allowNegatives = allowNegatives, .splitValues = true });
        // No click is needed, because a freshly opened chart has B1 selected, the cell of the
        // first value.
        headless.type(typed + u'\n');
        EXPECT_EQ(attributes(editor.dataProviderChart().value(0), u"value value2"_s), value + u"|7"_s) << qPrintable(typed);
    }
}

TEST_F(DataEditorsTest, GanttTasksAreRescheduled)
{
    VXGanttDataEditor& editor = openGantt(
        u"<gantt columnSectionType='2'><data><item taskName='Dig' startDate='01/06/2025' duration='3' endDate='01/09/2025' isMileStone='1'/>"
        "<item taskName='Lay' duration='2'/></data></gantt>"_s);
    const auto task = [&](int index, const QString& names) { return attributes(editor.dataProviderGantt().child(u"data"_s).childAt(index), names); };
    EXPECT_EQ(QSizeF(editor.maxHorizontalScrollPosition(), editor.maxVerticalScrollPosition()), QSizeF(590, 652));
    click(middleOf(*grid().header(Line::Column).getCellInstance(2)));
    EXPECT_EQ(range(), u"B1");

    click(u"E2"_s);
    headless.type(u"1x\n"_s);
    // Of 1x the digit is kept. Task 1 ends on 01/09, so its successor starts the day after, on
    // 01/10, and with a duration of 2 ends on 01/12.
    EXPECT_EQ(task(1, u"startDate endDate predecessor"_s), u"01/10/2025|01/12/2025|1");
    EXPECT_EQ(texts(u"B2 D2"_s), u"01/10/2025|01/12/2025");

    custom::VOPasteClipboard foreign;
    foreign.arrTableColumnData = foreign.arrTableRowData = { { u"5"_s } };
    click(u"C1"_s);
    grid().pasteClipboardData(foreign);
    // The pasted 5 replaces the duration in C1: 01/06 plus 5 days is 01/11, and the task that
    // depends on it moves on to 01/12.
    EXPECT_EQ(texts(u"D1 B2"_s), u"01/11/2025|01/12/2025");

    click(u"B1"_s);
    headless.type(u"1/7\n"_s);
    EXPECT_EQ(task(0, u"startDate"_s), u"01/07/2024"); // with the year that it shows
    click(u"B1"_s);
    headless.type(u"1/6/2025\n"_s);

    click(u"G2"_s);
    headless.type(u"-1a\n"_s);
    EXPECT_EQ(task(1, u"predecessorLag"_s), u"-1");

    // Scrolls sideways before the clicks on column I, which is far to the right in the table.
    editor.scrollTo(500, 0);
    EXPECT_EQ(task(0, u"isMileStone"_s), u"1");
    // Two clicks bring a single change, from 1 to 0. If both switched the mark, it would be 1
    // again.
    click(u"I1"_s);
    click(u"I1"_s);
    EXPECT_EQ(task(0, u"taskName isMileStone"_s), u"Dig|0");
    EXPECT_EQ(editor.dataProviderGantt().attribute(u"columnSectionType"_s), u"2");
    EXPECT_EQ(editor.dataProviderGantt().child(u"data"_s).childCount(), 2);
}

TEST_F(DataEditorsTest, AGanttComesBackWhole)
{
    // Compared with toString() below, so the quotes and the order of the attributes must be
    // written just as the XML prints them.
    const QString last = u"<item id=\"kept\" taskName=\"31st\" index=\"30\"/>"_s;
    const Xml data
        = openGantt(u"<gantt><data>%1%2</data></gantt>"_s.arg(u"<item taskName='t'/>"_s.repeated(30), last)).dataProviderGantt().child(u"data"_s);
    EXPECT_EQ(data.childCount(), 31);
    EXPECT_EQ(data.childAt(30).toString(), last);

    const QString tasks = u"<item taskName='t' predecessor='31'/>"_s + u"<item taskName='t'/>"_s.repeated(29) + last;
    const VXGanttDataEditor& shortened = openGantt(u"<gantt><data>%1</data></gantt>"_s.arg(tasks));
    grid().cellModel().deleteRow(4);
    // Predecessors count from 1, so 31 names the last task. The number is still 31 after a row
    // above that task is deleted.
    EXPECT_EQ(attributes(shortened.dataProviderGantt().child(u"data"_s).childAt(0), u"predecessor"_s), u"31"_s);

    VXGanttDataEditor& editor = openGantt(u"<gantt/>"_s);
    write(u"A2"_s, u"Dig"_s);
    // The blank first row is kept as an item, so the text from A2 is found at index 1 and items
    // stay in line with rows.
    EXPECT_EQ(editor.dataProviderGantt().child(u"data"_s).childAt(1).attribute(u"taskName"_s), u"Dig");

    editor.removeAllItems();
    EXPECT_EQ(editor.dataProviderGantt().child(u"data"_s).childCount(), 0);
}

} // namespace rillex::table
