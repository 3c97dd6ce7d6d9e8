/*
 * Plays a person editing a chart with pointer and keys, together with the host that answers.
 * edit() draws the chart and connects the host; click() and retype() then open a text, and the
 * edit ends with a click elsewhere or when editing is switched off. A change leaves the chart as
 * an event with the new document, which is stored in charts and handed straight back, so row()
 * reads what a host would save. The tests also count these updates, since opening a text and
 * leaving it as it was must not cause one.
 */
#include "charts/chart_stage.h"
#include "charts/parts/legend_series_item.h"
#include "charts/view/editing/chart_selector.h"

namespace rillex::charts {

using namespace ChartEventConstants;

// A host with an editor, which hands each change back at once.
class ChartEditing : public ChartStage {
protected:
    void edit(const QByteArray& attributes, const QByteArray& rows)
    {
        animated = false;
        // The editor is in place before the chart is drawn, but the chart can become the slide's
        // element only once draw() has made it.
        change(model.editorInstance, Weak<Object>(_editor));
        draw("chartName='" + chartName + "' " + attributes, rows);
        change(model.slideElement, Weak<Object>(chart));
        chart->setEdit(true);
        chart->addEventListener(EVENT_CHART_UPDATED_BASE, { _editor, [this](Event& event) {
                                                               ++updates;
                                                               // The new data goes back while the chart is still
                                                               // sending its event, so the chart is rebuilt in the
                                                               // middle of the edit that caused it. References to
                                                               // items taken before an edit may not outlive it;
                                                               // fetch them again.
                                                               chart->setDataProvider(charts = static_cast<DataEvent&>(event).data[u"xml"_s].toXml());
                                                           } });
        // Keeps the latest call only. The chart also calls when nothing is selected any more, and
        // opened is then empty.
        chart->addEventListener(EVENT_CHART_NIVRAEDITOR_CALL, { _editor, [this](Event& event) { opened = static_cast<DataEvent&>(event).data; } });
    }
    void click(const DisplayObject* object)
    {
        const QPointF middle = onStage(object).center();
        // The pointer arrives before it presses, as a real one would, so the chart sees the hover
        // first.
        headless.move(middle.x(), middle.y());
        headless.click(middle.x(), middle.y());
    }
    void retype(const TextFieldSprite* text, const QString& typed)
    {
        click(text->textField());
        // Selecting everything makes the typed text replace the old one. The edit stays open
        // afterwards, and the caller has to end it.
        headless.key(u"Ctrl+A"_s);
        headless.type(typed);
    }
    void clickBeside()
    {
        // Relies on nothing editable lying at this point at the top edge.
        headless.move(1020, 2);
        headless.click(1020, 2);
    }
    QString row(int index, const char* attribute) const { return charts.elements().value(index).attribute(QString::fromLatin1(attribute)); }

    ChartSelector& selector = ChartSelector::instance();
    QByteArray chartName = "barSimpleRectangle";
    // Counts over the whole test; edit() does not set it back.
    int updates = 0;
    Value opened; // in the host's editor

private:
    // The model is given a weak reference, so this one keeps the editor alive for the length of
    // the test.
    Ref<Object> _editor = make<Object>();
};

TEST_F(ChartEditing, AValueCanBeRetypedAlsoWhereItemsShareOneBox)
{
    for (const QByteArray name : { "pieChart", "doughnutChart", "areaFilled", "lineSolid" }) {
        chartName = name;
        edit("", "<chart name='a' value='50,10'/><chart name='b' value='40,5'/>");
        retype(item(0).chartValue(), u"37"_s);
        clickBeside();
        // The value holds two numbers, 50 and 10, and the retyped one is the first.
        EXPECT_EQ(row(0, "value").section(u',', 0, 0), u"37") << name.data();
    }
}

TEST_F(ChartEditing, RetypesValuesNamesAndTitles)
{
    edit("prefix='$' showAxisTitle='true' xAxis='Street'", "<chart name='Mill, Upper' value='1500,,30'/><chart name='Quay' value='1,2,3'/>");
    click(item(0, 0).chartValue()->textField());
    // An open text shows the number as it is stored, 1500, and goes back to its short form $1.5K
    // when another text is picked.
    EXPECT_EQ(item(0, 0).chartValue()->textField()->text(), u"1500");
    ASSERT_TRUE(opened.as<TextMetadata>());
    EXPECT_EQ(opened.as<TextMetadata>()->generalName, u"value");
    click(item(0).chartLabel()->textField());
    EXPECT_EQ(item(0, 0).chartValue()->textField()->text(), u"$1.5K");
    clickBeside();
    EXPECT_EQ(updates, 0);
    EXPECT_TRUE(opened.isNone());

    // Kept to show that an edit leaves a document the host already holds untouched: its third
    // number is still 30 after the chart's has become 25.123456789.
    const Xml before = charts;
    retype(item(0, 2).chartValue(), u"25.123456789"_s);
    click(item(1).chartLabel()->textField()); // the chart is built anew in the middle of this press
    EXPECT_EQ(row(0, "value").section(u',', 2), u"25.123456789");
    EXPECT_EQ(before.elements()[0].attribute(u"value"_s).section(u',', 2), u"30");
    EXPECT_FALSE(selector.selectedItem());

    retype(item(1).chartLabel(), u"Quay Street"_s);
    clickBeside();
    retype(chart->voChartData()->yAxisTextField.get(), u"Litres"_s);
    // Leaving edit mode with a text still open has to store what was typed, just as a click beside
    // does.
    chart->setEdit(false);
    EXPECT_EQ(row(1, "name"), u"Quay Street");
    EXPECT_EQ(stored("yAxis"), u"Litres");
    // One each for the value, the name and the title.
    EXPECT_EQ(updates, 3);
}

TEST_F(ChartEditing, ReadsValuesAsPeopleWriteThem)
{
    struct Case {
        QByteArray unit;
        QString typed, stored;
    };
    const QString former = u"1999"_s; // shown as 1.99K
    // A single comma is a decimal sign, but repeated commas or points separate thousands. K and B
    // multiply, so 2.01K becomes 2010, unless the letter is the chart's own unit: with the suffix
    // M, 1.2M is 1.2 and 1.2KM is 1200. A text left as shown, 1.99K, keeps 1999 and does not
    // become 1990. What cannot be read as a number, or is too large for one as 1e400 is, leaves
    // the former value.
    const Case cases[] = {
        { "", u"12,75"_s, u"12.75"_s },
        { "", u"1,234,567"_s, u"1234567"_s },
        { "", u"1.234.567"_s, u"1234567"_s },
        { "", u"2 500 000"_s, u"2500000"_s },
        { "", u"331900000"_s, u"331900000"_s },
        { "", u"2.01K"_s, u"2010"_s },
        { "prefix='$' suffix=' l'", u"$9.5K l"_s, u"9500"_s },
        { "prefix='$' suffix=' l'", u"3 B"_s, u"3000000000"_s },
        { "prefix='-'", u"-52"_s, u"52"_s },
        { "suffix='M'", u"1.2M"_s, u"1.2"_s },
        { "suffix='M'", u"1.2KM"_s, u"1200"_s },
        { "suffix='M€'", u"1.2M"_s, u"1.2"_s },
        { "", u"240 kg"_s, u"240"_s },
        { "", u"240 m3"_s, u"240"_s },
        { "", u"(4,200)"_s, u"0"_s },
        { "", u"1.99K"_s, former },
        { "", u"1.2.3"_s, former },
        { "", u"5-7"_s, former },
        { "", u"none"_s, former },
        { "", u"1e400"_s, former },
    };
    for (const auto& [unit, typed, stored] : cases) {
        edit(unit, "<chart name='a' value='1999'/>");
        retype(item(0).chartValue(), typed);
        clickBeside();
        EXPECT_EQ(row(0, "value"), stored) << typed.toStdString() << ' ' << unit.data();
    }
}

TEST_F(ChartEditing, AnEmptiedValueIsZeroAtOnce)
{
    edit("", "<chart name='a' value='22'/><chart name='b' value=''/>");
    for (const int emptied : { 0, 1 }) {
        click(item(emptied).chartValue()->textField());
        headless.key(u"Ctrl+A"_s);
        headless.key(u"Delete"_s);
        clickBeside();
        EXPECT_EQ(item(emptied).chartValue()->textField()->text(), u"0");
    }
    EXPECT_EQ(row(0, "value"), u"0");
    EXPECT_EQ(updates, 1) << "the second was 0 before";
}

TEST_F(ChartEditing, WritesToTheRowThatIsShown)
{
    // Sorted downwards, High comes first on the chart though it is the second row of the document.
    // The first item of the second chart is therefore High's value2, and the edit has to find its
    // way back to that row and that attribute.
    edit("sortType='des' comparisonChart='barVerticalChart'", "<chart name='Low' value='1' value2='5'/><chart name='High' value='9' value2='6'/>");
    retype(container().additionalChart()->arrItems[0]->arrItems[0]->chartValue(), u"7"_s);
    clickBeside();
    const Xml high = charts.childWith(u"name"_s, u"High"_s);
    EXPECT_EQ(high.attribute(u"value2"_s), u"7");
    EXPECT_EQ(high.attribute(u"value"_s), u"9");
}

TEST_F(ChartEditing, FramesWhatThePointerIsOverOnlyWithAnEditor)
{
    edit("", rowsOf({ "10", "20" }));
    chart->setScale(0.5);
    const QRectF field = onStage(item(1).chartValue()->textField());
    headless.move(field.center().x(), field.center().y());
    ASSERT_TRUE(selector.watchFrame()->isVisible());
    EXPECT_NEAR(onStage(selector.watchFrame()).width(), field.width() + 1, 0.01) << "its line is a pixel of the screen";
    headless.click(field.center().x(), field.center().y());
    // Hovering shows one frame and picking the other, so the two are not seen together.
    EXPECT_TRUE(selector.selectFrame()->isVisible() && !selector.watchFrame()->isVisible());
    save("framed");

    model.editorInstance = nullptr;
    play();
    click(item(0).chartValue()->textField());
    EXPECT_FALSE(selector.selectedItem());
}

TEST_F(ChartEditing, TakesHighlightAndCaptionFromTheHostsEditor)
{
    edit("", rowsOf({ "10", "20" }));
    retype(item(1).chartValue(), u"25"_s);
    const Ref<TextMetadata> text = opened.as<TextMetadata>();
    EXPECT_TRUE(text->highlightOption && text->deleteOption);
    text->highlightState = u"true"_s;
    text->highlightText = u"Record"_s;
    // The typed 25 has not been stored yet at this point. The host's answer takes it along with
    // highlight and caption, in a single update.
    chart->nivraEditorUpdate(text);
    EXPECT_EQ(QStringList({ row(1, "value"), row(1, "highlight"), row(1, "caption") }), QStringList({ u"25"_s, u"true"_s, u"Record"_s }));
    EXPECT_EQ(updates, 1);
}

TEST_F(ChartEditing, DeletesRowsButTheLast)
{
    edit("", "<chart name='a' value='1' index='0'/><chart name='b' value='2' index='1'/><chart name='c' value='3' index='2'/>");
    // There is no row 3, so nothing happens. Deleting b then moves c up, and its index changes
    // from 2 to 1. Once a is gone too, the last row refuses to go, which leaves two updates out of
    // four calls.
    chart->deleteItem(3);
    chart->deleteItem(1);
    EXPECT_EQ(row(1, "name") + row(1, "index"), u"c1");
    chart->deleteItem(0);
    chart->deleteItem(0);
    EXPECT_EQ(updates, 2);
}

TEST_F(ChartEditing, TheRemainderStaysTheSameRowWhenAnotherIsDeleted)
{
    // The second row, b with 9, is the remainder and stands last in spite of its value, so the
    // chart shows a, d, c, b. Item 0 is therefore a, and the rows that are left are stored in the
    // order shown. Item 2 is then the remainder itself, and otherIndex goes with it.
    edit("sortType='des' other='true' otherIndex='1'", rowsOf({ "5", "9", "3", "4" }));
    chart->deleteItem(0);
    EXPECT_EQ(row(0, "name") + row(1, "name") + row(2, "name"), u"dcb");
    chart->deleteItem(2);
    EXPECT_EQ(stored("otherIndex"), u"");
}

TEST_F(ChartEditing, AnEditReachesItsRowWhateverTheRowsAreCalled)
{
    // The first row's element has another name than the second's. Counting chart elements alone
    // would send the edit to b.
    edit("", "<row name='a' value='1'/><chart name='b' value='2'/>");
    retype(item(0).chartValue(), u"7"_s);
    clickBeside();
    EXPECT_EQ(row(0, "value") + row(1, "value"), u"72");
}

TEST_F(ChartEditing, ANegativeValueInTheLegendSurvivesBeingOpened)
{
    // Both entries have to be in the model before edit() draws, as the chart looks up its name and
    // its layout there.
    prepend(model.xmlChartDisplayList, "<group><chart name='acrossZero' layoutList='legendRightValueName'/></group>");
    prepend(model.xmlChartList, "<chart name='acrossZero' className='barVerticalNegativeChart'/>");
    chartName = "acrossZero";
    edit("", rowsOf({ "-5", "8" }));
    click(as<LegendSeriesItem>(chart->voChartData()->legendSeries.at(0).get())->itemValue()->textField());
    // Without this, a click that missed the text would leave the value alone and the test would
    // pass for nothing.
    ASSERT_TRUE(selector.textEditMode());
    clickBeside();
    EXPECT_EQ(row(0, "value"), u"-5");
}

TEST_F(ChartEditing, ALossInTheSecondOfTwoChartsSurvivesBeingOpened)
{
    for (const QByteArray second : { "lineNegativeChart", "areaNegativeChart" }) {
        edit("comparisonChart='" + second + "'", "<chart name='a' value='4' value2='-5'/><chart name='b' value='3' value2='6'/>");
        click(container().additionalChart()->arrItems[0]->arrItems[0]->chartValue()->textField());
        ASSERT_TRUE(selector.textEditMode());
        clickBeside();
        EXPECT_EQ(row(0, "value2"), u"-5") << second.data();
    }
}

TEST_F(ChartEditing, AShortenedNameInTheLegendIsOpenedWholeAndStaysSo)
{
    // Eight times 52 characters and 8 more make 424, and ten such rows crowd the legend, so the
    // name has to be shortened.
    const QByteArray name = QByteArray("Purchasing and supplier management of all branches, ").repeated(8) + "and more";
    edit("style='legendBelow' layoutMap='legendBottomNameValue'", QByteArray("<chart name='" + name + "' value='12'/>").repeated(10));
    const TextFieldSprite& label = *as<LegendSeriesItem>(chart->voChartData()->legendSeries.at(0).get())->itemLabel();
    const QString shortened = label.textField()->text();
    ASSERT_TRUE(shortened.endsWith(u'…'));
    click(label.textField());
    EXPECT_EQ(label.textField()->text(), QString::fromLatin1(name));
    clickBeside();
    EXPECT_EQ(label.textField()->text(), shortened);
    EXPECT_EQ(updates, 0);
}

TEST_F(ChartEditing, ANameInTheLegendStaysBesideItsDot)
{
    chartName = "doughnutChart";
    edit("",
        "<chart name='Shower' value='46'/><chart name='Twelve families dug the first well on the village green' value='18'/>"
        "<chart name='Kitchen' value='12'/>");
    for (int width = 700; width < 1100; width += 2) { // some leave a name in the middle of its row
        SCOPED_TRACE(width);
        chart->setSize(width, 540);
        const TextFieldSprite& label = *as<LegendSeriesItem>(chart->voChartData()->legendSeries.at(2).get())->itemLabel();
        const double before = label.x();
        click(label.textField());
        // Compared exactly, as opening a text must not shift it at all. The loop tries 200 widths.
        EXPECT_EQ(label.x(), before);
        clickBeside();
    }
}

TEST_F(ChartEditing, AFixedTitleGetsItsRoom)
{
    edit("showAxisTitle='true' xAxis='Usage' fontSizeAxisTitle='60'", rowsOf({ "10", "20" }));
    const TextFieldSprite& title = *chart->voChartData()->xAxisTextField.get();
    EXPECT_GE(title.height(), title.textHeight());
    // The larger title takes its room from the plot, which has to end above it.
    EXPECT_LE(view().rectVisibleChartAreaView().bottom(), title.y());
}

TEST_F(ChartEditing, KeepsAFixedFontSize)
{
    edit("", rowsOf({ "10", "20" }));
    // The flag after the size decides whether it lasts: 17 with true outlives forceDraw(), while
    // 13 with false shows at once and is gone after it.
    chart->changeChartFontSize({ u"value"_s, 17, true, 0 });
    EXPECT_EQ(item(1).chartValue()->fontSize(), 17);
    chart->changeChartFontSize({ u"name"_s, 13, false, 0 });
    EXPECT_EQ(item(1).chartLabel()->fontSize(), 13);
    chart->forceDraw();
    EXPECT_EQ(item(1).chartValue()->fontSize(), 17);
    EXPECT_NE(item(1).chartLabel()->fontSize(), 13);
}

TEST_F(ChartEditing, GivesTextsOfAFixedSizeTheirRoomAtOnceAndLeavesAnEditOpen)
{
    edit("prefix='$'", rowsOf({ "1500", "20", "3", "4", "5", "6" }));
    const auto expectWhole = [this] {
        for (const TextFieldSprite* text : { item(1).chartValue(), item(1).chartLabel() }) {
            EXPECT_EQ(text->numLines(), 1);
            EXPECT_GE(text->width(), text->textWidth());
            EXPECT_GE(text->height(), text->textHeight());
        }
    };
    // The edit is on item 0 and the room is measured on item 1. Both size changes happen while the
    // edit is open, and it must still show 1500, not $1.5K.
    click(item(0).chartValue()->textField());
    chart->changeChartFontSize({ u"value"_s, 90, true, 0 });
    chart->changeChartFontSize({ u"name"_s, 44, true, 0 });
    expectWhole();
    EXPECT_EQ(item(0).chartValue()->textField()->text(), u"1500");
    clickBeside();
    EXPECT_EQ(updates, 0);
    chart->forceDraw();
    expectWhole();
}

TEST_F(ChartEditing, ChangesThePlaceholderThatWasPicked)
{
    edit("style='iconStyle' placeholder='true' placeholderAlignment='bottom'",
        "<chart name='a' value='1' icon='/icons/fxg/Tap.xml'/><chart name='b' value='2'/>");
    QImage red(40, 30, QImage::Format_ARGB32_Premultiplied);
    red.fill(Qt::red);
    change(model.arrChartAllImage, model.arrChartAllImage);
    const auto pixelOf = [this](const PlaceHolder* slot) {
        const QPoint middle = slot->toStage({ slot->width() / 2, slot->height() / 2 }).toPoint();
        return headless.pixel(middle.x(), middle.y());
    };

    click(item(0).placeholder());
    ASSERT_TRUE(opened.as<SelectedPlaceholder>());
    // A copy, because opened is replaced when the chart calls the host again.
    PlaceholderDescription choice = *opened.as<SelectedPlaceholder>();
    EXPECT_EQ(choice.name, u"Tap");
    chart->changeIcon(u"Drop"_s, choice);
    // The icon does not arrive at once. The host is told again when the picked placeholder has it.
    runUntil([this] { return opened.as<SelectedPlaceholder>()->name == u"Drop"; });
    EXPECT_EQ(row(0, "icon"), u"/icons/fxg/Drop.xml");

    choice.name = u"red.png"_s;
    chart->changeImage(choice, red);
    // A new size lays the chart out again, and the picture has to survive that.
    chart->setSize(1000, 700);
    EXPECT_EQ(row(0, "graphicType"), u"image");
    EXPECT_EQ(pixelOf(item(0).placeholder()), 0xff0000u);

    click(container().chartPlaceholder());
    EXPECT_EQ(opened.as<SelectedPlaceholder>()->shapeSize, 30);
    // choice still describes the row's placeholder, but the click before has picked the chart's
    // own, and that is where the picture goes.
    chart->changeImage(choice, red);
    chart->forceDraw();
    EXPECT_EQ(pixelOf(container().chartPlaceholder()), 0xff0000u);
    EXPECT_NE(headless.pixel(500, 740), 0xff0000u) << "it stays within its area";
    EXPECT_EQ(logged, QStringList());
}

} // namespace rillex::charts
