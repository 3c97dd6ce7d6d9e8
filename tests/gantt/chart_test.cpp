/*
 * Draws charts from short task lists and checks where bars, names, header and connectors come to
 * lie, what a drag does to the schedule, and how the walk goes from task to task. show() makes a
 * new chart for each case and reads height, which a test must therefore set before. Coordinates
 * rest on a day of 30 pixels, weeks that begin on Sunday, and bars that cover one day more than
 * their duration: a duration of 2 from Monday, March 4 fills x 30 to 120.
 */
#include "gantt/element/vx_gantt_chart.h"
#include "gantt/tasks.h"
#include "presentation/slide/slide_element_event_constants.h"
#include "runtime/host/headless_stage.h"
#include "runtime/host/shown_texts.h"

namespace rillex::gantt {

namespace {

// A chart of 500 by 300 in the default style. The bars' area begins at 112, 49. Few tasks have the usual rows only in a lower one.
struct GanttChart : testing::Test {
    void show(const QString& tasks, const QString& attributes = {})
    {
        headless->removeChildren();
        chart = make<VXGanttChart>();
        chart->setSize(500, height);
        headless->addChild(chart);
        chart->draw(ganttOf(tasks, attributes));
    }

    // from and to count from the left of the bars' area, and y hits the middle of a row only while
    // rows are 40 high; tests that drag set height to get that.
    void drag(int row, double from, double to)
    {
        const double y = 49 + 40 * row + 20;
        headless.press(112 + from, y);
        headless.move(112 + to, y);
        headless.release(112 + to, y);
        headless.advance(600);
    }

    quint32 pixelAt(int x, int y) { return headless.pixel(112 + x, 49 + y); }

    // The whole box, even where a part is cut off; empty if the text isn't shown.
    std::optional<QRectF> placeOf(const QString& text)
    {
        for (const ShownText& shown : shownTexts(headless.stage())) {
            if (shown.text == text)
                return shown.box;
        }
        return {};
    }

    static int objectsIn(const DisplayObject& object)
    {
        int count = 1;
        for (const auto& child : as<Sprite>(&object) ? as<Sprite>(&object)->children() : QList<Ref<DisplayObject>>())
            count += objectsIn(*child);
        return count;
    }

    HeadlessStage headless;
    Ref<VXGanttChart> chart;
    const VOGanttStyle style;
    int height = 300;
};

} // namespace

TEST_F(GanttChart, HeaderAndNamesScrollWithTheBars)
{
    show(chain + task(u"03/04/2024"_s, 1).repeated(7));
    GanttEditor& area = chart->barArea();
    EXPECT_EQ(area.rectBounds(), QRectF(112, 49, 388, 239));
    // 388 in view and 242 beyond make 630, three weeks of 30 a day.
    EXPECT_EQ(area.maxHorizontalScrollPosition(), 242);
    EXPECT_EQ(area.maxVerticalScrollPosition(), 104);
    const QRectF week = placeOf(u"Mar 10, 2024"_s).value(), unnamed = placeOf(u"3"_s).value();

    area.doManualHorizontalScroll(200);
    headless.wheel(300, 200, -1);
    // Scrolling sideways has moved the header and not the names; the wheel has moved the names and
    // not the header.
    EXPECT_EQ(placeOf(u"Mar 10, 2024"_s), week.translated(-200, 0));
    EXPECT_EQ(placeOf(u"3"_s), unnamed.translated(0, -20));
    EXPECT_TRUE(placeOf(u"Mar 17, 2024"_s));
    area.doManualHorizontalScroll(120);
    EXPECT_FALSE(placeOf(u"Mar 17, 2024"_s)) << "only a part of it would be in sight";
}

TEST_F(GanttChart, RowsAreWholeAndNamesInTwoLinesStandApart)
{
    const QString longName = u"taskName='Get a permit from the council'"_s;
    const QString longest = u"taskName='Ask for the building permit and the consent of all neighbours'"_s;
    const struct {
        // Up to eight tasks fit whole into the 300 - 49 - 10 = 241 pixels: eight get 30 each,
        // seven 34. A ninth would leave 26, so rows go back to 34 and scroll. Short names don't
        // stretch rows as far: five tasks have 40 with them and 48 with long ones.
        int tasks;
        QString attributes;
        int rowHeight;
    } cases[] { { 2, {}, 56 }, { 3, {}, 54 }, { 5, {}, 40 }, { 5, longName, 48 }, { 4, longest, 60 }, { 6, longName, 40 }, { 7, {}, 34 },
        { 8, {}, 30 }, { 9, {}, 34 }, { 200, {}, 34 } };
    for (const auto& each : cases) {
        show(task(u"03/04/2024"_s, 1, each.attributes).repeated(each.tasks));
        EXPECT_EQ(chart->barArea().getGanttItemDimensions(0).value().height(), each.rowHeight) << each.tasks << " tasks";
    }
    // Rows of 34 would leave the twelfth cut, so eleven are stretched to 36 and fill the 396.
    chart->setHeight(49 + 11 * 36 + 10);
    EXPECT_EQ(chart->barArea().height(), 11 * 36 + 1) << "the twelfth is not cut";
    // Passes through heights with no room for a row, then returns to the first one; the rows must
    // recover.
    for (const int lower : { 40, 15, 5, 1, height })
        chart->setHeight(lower); // than its header
    EXPECT_EQ(chart->barArea().getGanttItemDimensions(0).value().height(), 34);
}

TEST_F(GanttChart, MakesOnlyWhatIsInView)
{
    // The bar is about eleven million pixels long and half done; at nine million its open part is
    // in view.
    show(task(u"03/04/2024"_s, 365000, u"completePercentage='50' isMileStone='1'"_s) + task(u"03/04/2024"_s, 1).repeated(2000), u"shapeType='1'"_s);
    chart->barArea().doManualHorizontalScroll(9000000);
    EXPECT_EQ(pixelAt(105, 20), style.colorGanttItem);
    EXPECT_LT(objectsIn(*chart), 100);
}

TEST_F(GanttChart, TheDoneShareStaysWithinTheOutline)
{
    const quint32 ground = style.bgColor, bar = style.colorGanttItem, done = 0;
    // Five days from Wednesday span 90 to 240, so half is at 165, between the last two points. A
    // share of 101 counts as none, and shape 3 shows no bar at any of the points.
    const struct {
        int shape, percent;
        std::array<quint32, 4> colors; // of the corner, the left end, and either side of the middle
    } cases[] {
        { 0, 50, { done, done, done, bar } },
        { 1, 50, { ground, done, done, bar } },
        { 2, 30, { ground, done, bar, bar } },
        { 0, 101, { bar, bar, bar, bar } },
        { 3, 50, { ground, ground, ground, ground } },
    };
    for (const auto& each : cases) {
        show(task(u"03/06/2024"_s, 4, u"completePercentage='%1'"_s.arg(each.percent)), u"shapeType='%1'"_s.arg(each.shape));
        // Grid lines stand at multiples of 30, and so at the corner that is sampled.
        chart->doGanttPropertyChangeOperation(u"showVGridLines"_s, u"0"_s);
        std::array<quint32, 4> seen { pixelAt(90, 9), pixelAt(94, 20), pixelAt(164, 20), pixelAt(166, 20) };
        for (quint32& color : seen)
            color = qGreen(color) > 230 ? ground : color == bar ? bar : done;
        EXPECT_EQ(seen, each.colors) << "shape " << each.shape << ", " << each.percent << "%";
    }
}

TEST_F(GanttChart, LongNamesTakeTwoLines)
{
    const QString names[] { u"Requirements gathering"_s, u"Requirements review"_s, u"Internationalisation"_s,
        u"Talk to everybody who lives in the street about the noise, the dust, the lorries, the fence, the trees, the hours and the fees, the forms and the party in the hall"_s,
        u"Talk to everybody "_s.repeated(2000) };
    QString tasks;
    for (const QString& name : names)
        tasks += task(u"03/04/2024"_s, 1, u"taskName='%1'"_s.arg(name));
    show(tasks);
    QStringList seen;
    for (const ShownText& text : shownTexts(headless.stage())) {
        // Keeps only the names: the header is above 49, and other texts reach past the area's left
        // edge.
        if (text.box.right() > chart->barArea().x() || text.box.top() < 49)
            continue;
        EXPECT_EQ(text.shown, text.box) << "cut: " << qPrintable(text.text);
        EXPECT_LE(text.box.height(), 48);
        seen.append(text.text);
    }
    EXPECT_EQ(seen.mid(0, 3), QStringList(std::begin(names), std::end(names) - 2));
    for (const int cut : { 3, 4 })
        EXPECT_TRUE(seen.value(cut).startsWith(u"Talk to everybody") && seen.value(cut).endsWith(u'…')) << qPrintable(seen.value(cut));
}

TEST_F(GanttChart, NamesHaveOneSizeAndALineMoreOnlyInHighRows)
{
    const QString longName = u"Get a permit from the council"_s;
    // Returns two heights, of "Dig" and of the long name, in one QPoint. 19 and 38 are one line
    // and two of the same font.
    const auto heights = [&](int tasks, int width, int height) {
        show(task(u"03/04/2024"_s, 1, u"taskName='Dig'"_s) + task(u"03/04/2024"_s, 1, u"taskName='%1'"_s.arg(longName)).repeated(tasks - 1));
        chart->setSize(width, height);
        return QPoint(qRound(placeOf(u"Dig"_s)->height()), qRound(placeOf(longName)->height()));
    };
    EXPECT_EQ(heights(4, 900, 300), QPoint(19, 38));
    EXPECT_EQ(heights(7, 900, 300), QPoint(19, 19)) << "the column is wider";
    EXPECT_EQ(heights(6, 500, 280), QPoint(16, 33)) << "it has no room for that";
}

TEST_F(GanttChart, NamesTakeRoomThatNoTaskNeeds)
{
    QString name = u"Ask all the neighbours"_s;
    const auto leftOfBars = [&](int days) {
        show(task(u"03/03/2024"_s, days - 1, u"taskName='%1'"_s.arg(name)));
        chart->setSize(1000, 300);
        return chart->barArea().x();
    };
    EXPECT_GT(leftOfBars(10), 112);
    EXPECT_LT(placeOf(name).value().height(), 25) << "one line";
    // 29 days take 870 of 1000, and with 5 to spare the names may reach 125. 40 days take 1200 and
    // never fit, so wide names lose nothing there.
    EXPECT_EQ(leftOfBars(29), 1000 - 29 * 30 - 5) << "the end of the last day is still in sight";
    EXPECT_GT(leftOfBars(40), 112) << "it can't be, with any names";
    name = u"Hinterhofentwässerungsplanungen"_s;
    EXPECT_GT(leftOfBars(40), 200) << "a word can't take two lines";
}

TEST_F(GanttChart, NamesPushNoTaskOutOfSightWhereOthersCanNotBeSeen)
{
    const QString name = u"taskName='Get a permit from the council'"_s;
    // The seventh ends on March 25, the 23rd day; the last one, in June, is out of sight with any
    // names and must not count.
    show(task(u"03/03/2024"_s, 20, name).repeated(6) + task(u"03/24/2024"_s, 1, name) + task(u"06/03/2024"_s, 1, name));
    chart->setSize(900, 300);
    EXPECT_EQ(chart->barArea().x(), 900 - 23 * 30 - 5) << "the seventh ends on the 23rd day";
}

TEST_F(GanttChart, ANewStyleShowsAtOnceAndNamesKeepTheHeadersFont)
{
    show(chain + task(u"03/04/2024"_s, 6, u"isMileStone='1'"_s));
    VOGanttStyle other;
    other.borderColor = 0x111111;
    other.headerBorderColor = 0x222222;
    other.colorMileStoneDivider = 0x333333;
    chart->setVoGanttStyle(other);
    EXPECT_EQ(headless.pixel(50, 89), 0x111111u);
    EXPECT_EQ(pixelAt(300, 10), 0x111111u);
    EXPECT_EQ(headless.pixel(300, 25), 0x222222u);
    // The milestone covers seven days from x 30, so its divider is at 240.
    EXPECT_EQ(pixelAt(240, 200), 0x333333u);
    EXPECT_EQ(pixelAt(240, 203), style.bgColor); // between two dashes, and below the grid
    for (const ShownText& shown : shownTexts(headless.stage()))
        EXPECT_NE(shown.color, other.voTaskFontStyle.fontColor) << qPrintable(shown.text);
}

TEST_F(GanttChart, ConnectorsLeaveAndArriveByTheirKind)
{
    height = 165;
    const struct {
        int firstDuration;
        QString kind;
        // The second bar spans 120 to 210, the first 0 to 90, or to 150 with a duration of 4. FS
        // arrives 8 inside the start, at 128, and SS at 136; SF arrives 8 inside the end, at 202,
        // and FF at 194. A line that can't go straight on and down turns at y 35, just above the
        // second row. An empty kind goes like FS.
        QPolygon points;
    } cases[] {
        { 2, u"FS"_s, QPolygon({ { 90, 20 }, { 128, 20 }, { 128, 40 } }) },
        { 2, u"FF"_s, QPolygon({ { 90, 20 }, { 194, 20 }, { 194, 40 } }) },
        { 4, {}, QPolygon({ { 150, 20 }, { 158, 20 }, { 158, 35 }, { 128, 35 }, { 128, 40 } }) },
        { 2, u"SS"_s, QPolygon({ { 0, 20 }, { -8, 20 }, { -8, 35 }, { 136, 35 }, { 136, 40 } }) },
        { 2, u"SF"_s, QPolygon({ { 0, 20 }, { -8, 20 }, { -8, 35 }, { 202, 35 }, { 202, 40 } }) },
    };
    for (const auto& each : cases) {
        show(task(u"03/03/2024"_s, each.firstDuration) + task(u"03/07/2024"_s, 2, u"predecessor='1' predecessorType='%1'"_s.arg(each.kind)));
        EXPECT_EQ(chart->barArea().bars().getConnector(1)->points(), each.points) << qPrintable(each.kind);
    }
    // The first connector comes up from the second row and meets the bottom of the first; a third
    // task doesn't exist, so the second gets none.
    show(task(u"03/07/2024"_s, 2, u"predecessor='2'"_s) + task(u"03/03/2024"_s, 2, u"predecessor='3'"_s));
    EXPECT_EQ(chart->barArea().bars().getConnector(0)->points().last(), QPoint(128, 40)); // from below
    EXPECT_FALSE(chart->barArea().bars().getConnector(1));
}

TEST_F(GanttChart, DragsGoByWholeDays)
{
    height = 200;
    const QString untouched = u"03/04+2 03/07+3<1 03/10+0<2"_s;
    // A schedule lists start, + duration and < predecessor. 60 pixels are two days, so the first
    // task ends on 03/08 and pushes the others along; 44 make one day and 45 two. Moving a bar or
    // its start drops its own link, but its successor still follows. The grips reach out of the
    // bars: 130 is beyond the first one's end at 120, and 110 before the second one's start at
    // 120.
    const struct {
        int row, from, to;
        QString schedule;
    } cases[] {
        { 0, 130, 190, u"03/04+4 03/09+3<1 03/12+0<2"_s }, { 0, 144, 145, untouched }, // the end, which keeps its distance from the pointer
        { 1, 150, 194, u"03/04+2 03/08+3 03/11+0<2"_s }, { 1, 150, 195, u"03/04+2 03/09+3 03/12+0<2"_s },
        { 1, 150, 105, u"03/04+2 03/06+3 03/09+0<2"_s }, { 1, 110, 80, u"03/04+2 03/06+4 03/10+0<2"_s }, // the start
        { 1, 110, 235, u"03/04+2 03/11+1 03/12+0<2"_s }, // past the end
        { 1, 300, 360, untouched }, // beside it
        { 1, 150, 150, untouched }, { 2, 225, 230, untouched }, { 2, 245, 240, untouched }, // less than half a day
    };
    for (const auto& each : cases) {
        // The same drag is made twice, first with editing off, where it must do nothing.
        show(chain);
        drag(each.row, each.from, each.to);
        EXPECT_EQ(scheduleOf(chart->dataProvider()), untouched) << "it is not editable yet";
        chart->setEditInline(true);
        drag(each.row, each.from, each.to);
        EXPECT_EQ(scheduleOf(chart->dataProvider()), each.schedule);
    }
    chart->deactivate();
    drag(0, 130, 190);
    EXPECT_EQ(scheduleOf(chart->dataProvider()), untouched);
}

TEST_F(GanttChart, TheEndOfEditingEndsADrag)
{
    show(chain);
    chart->setEditInline(true);
    headless.press(112 + 60, 69);
    // Three days on, enough to change the schedule if it were released while editing.
    headless.move(112 + 150, 69);
    chart->setEditInline(false);
    headless.release(112 + 150, 69);
    EXPECT_EQ(scheduleOf(chart->dataProvider()), u"03/04+2 03/07+3<1 03/10+0<2"_s);
}

TEST_F(GanttChart, ADragBeyondTheFirstDayRenewsTheHeader)
{
    height = 200;
    show(chain);
    chart->setEditInline(true);
    drag(0, 60, -30);
    EXPECT_TRUE(placeOf(u"Feb 25, 2024"_s));
    // Three days before 03/04 is Friday, 03/01, five days after the new first Sunday.
    EXPECT_EQ(chart->barArea().getGanttItemDimensions(0), QRect(150, 0, 90, 40));
}

TEST_F(GanttChart, TheCalloutStaysInsideWithTheLongestComments)
{
    const QString comments = u"Bring boots and a spade. "_s.repeated(12);
    show(task(u"03/04/2024"_s, 2, u"taskName='A name that takes more than one line here' comments='%1'"_s.arg(comments)).repeated(5));
    chart->setSize(500, 500);
    chart->playAnimation();
    for (int step = 0; step < 5; ++step) {
        chart->gotoAnimateNext();
        EXPECT_TRUE(QRectF(0, 0, 500, 500).contains(chart->walk().callout()->rectBounds())) << step;
    }
}

TEST_F(GanttChart, TheWalkBringsEachBarIntoViewAndTellsOfIt)
{
    show(task(u"03/05/2024"_s, 1, u"taskName='Dig' completePercentage='12.5'"_s) + task({}, 1).repeated(8)
        + task(u"04/01/2024"_s, 2, u"comments='Bring boots, a spade and enough to drink for a long day'"_s));
    int ends = 0;
    chart->addEventListener(presentation::SlideElementEventConstants::EVENT_ALL_ANIMATION_COMPLETE, [&](Event&) { ++ends; });
    chart->playAnimation();
    const table::CalloutBox& callout = *chart->walk().callout();
    EXPECT_FALSE(callout.isVisible());

    chart->gotoAnimateNext();
    EXPECT_TRUE(placeOf(u"Tue Mar 5 2024"_s) && placeOf(u"Wed Mar 6 2024"_s) && placeOf(u"12.5"_s));
    EXPECT_FALSE(placeOf(u"Comments :- "_s));
    EXPECT_EQ(callout.direction(), u"tc"_s);
    EXPECT_EQ(callout.rectBounds().topLeft(), QPointF(77, 83));

    // Tasks without a date still count as steps, so nine more calls lead to the tenth.
    for (int step = 0; step < 9; ++step)
        chart->gotoAnimateNext();
    // April 3, the last day, ends after 32 days; 10 pixels more are left beside it.
    EXPECT_EQ(chart->barArea().horizontalScrollPosition(), 32 * 30 - 388 + 10);
    EXPECT_TRUE(placeOf(u"Comments :- "_s));
    EXPECT_EQ(callout.direction(), u"br"_s);
    EXPECT_EQ(callout.rectBounds().bottomRight(), QPointF(490, 251));
    EXPECT_EQ(ends, 0);
    // The end is told only by one more step after the last task.
    chart->gotoAnimateNext();
    EXPECT_EQ(ends, 1);

    chart->draw({});
    // With no tasks, starting alone is already the end.
    chart->playAnimation();
    EXPECT_EQ(ends, 2);
    chart->removeAllItems();
    chart->removeAllItems();
}

} // namespace rillex::gantt
