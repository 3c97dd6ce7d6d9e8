/*
 * Checks the Gantt model without a display: the dates a load gives, the cutting of the timeline,
 * the moving of linked tasks and which operations count as a change. The tests build XML with the
 * helpers in tasks.h, load it through modelOf and often read results from that same XML, since the
 * model writes into the nodes it was given. Links number the tasks from 1, whereas
 * updateGanttItemData takes an index from 0.
 */
#include "gantt/model/operations.h"
#include "gantt/tasks.h"
#include "runtime/host/headless_stage.h"

namespace rillex::gantt {

static Ref<GanttDataModel> modelOf(const Xml& gantt, int stageWidth = 1)
{
    const auto model = make<GanttDataModel>();
    model->setStageWidth(stageWidth);
    model->setGanttDataProvider(gantt);
    return model;
}

static QString textOf(const QList<VOGanttTable>& cells)
{
    QStringList texts;
    for (const VOGanttTable& cell : cells)
        texts.append(u"%1:%2"_s.arg(cell.displayName).arg(cell.columnWidth));
    return texts.join(u'|');
}

TEST(GanttModel, LoadingNumbersTheTasksAndSchedulesNothing)
{
    // A negative duration counts as none, so the first task ends on the day it starts. An
    // unreadable start gives no end, nor does an end past the year 9999. The second task keeps its
    // start in 2030 although it follows the first.
    const Xml gantt = ganttOf(task(u"03/04/2024"_s, -3, u"id='a' index='7'"_s) + task(u"01/01/2030"_s, 1, u"predecessor='1'"_s)
        + task(u"some day"_s, 1) + task(u"12/30/9999"_s, 2) + task(u"07/20/1969"_s, 1));
    const auto model = modelOf(gantt);
    EXPECT_EQ(model->getGanttItemXMLByID(u"a"_s).attribute(u"index"_s), u"0"_s);
    EXPECT_FALSE(gantt.child(u"data"_s).childAt(1).attribute(u"id"_s).isEmpty());
    QList<QDate> ends;
    for (const VOGanttItem& each : model->arrDataVO())
        ends.append(each.endDate);
    EXPECT_EQ(ends, QList<QDate>({ { 2024, 3, 4 }, { 2030, 1, 2 }, {}, {}, { 1969, 7, 21 } }));
    EXPECT_EQ(model->timeline().start(), QDate(1969, 7, 20));

    const Xml bare = Xml::element(u"gantt"_s);
    EXPECT_FALSE(modelOf(bare)->showHorizontalGridLines());
    // Loading adds the missing data element, which shows here because both handles share one node.
    EXPECT_TRUE(bare.child(u"data"_s));
}

TEST(GanttModel, TheTimelineHoldsWholeGroups)
{
    const HeadlessStage clock; // a Thursday, the 14th of March 2024
    // A day is 30, 10, 3 or 1 pixels wide by zoom, so a week is 7 * 30 = 210 and January 31 * 10 =
    // 310, with the ten days after its third week in W4. Groups are added until the stage is full:
    // two weeks make 420, so 421 needs a third. Without tasks the line starts today, in mid-week.
    const struct {
        QString zoom, tasks;
        int stageWidth;
        QString groups, firstColumns;
    } cases[] {
        { u"abc"_s, task(u"03/06/2024"_s, 8), 1, u"Mar 3, 2024:210|Mar 10, 2024:210"_s, u"S:30|M:30|T:30|W:30"_s },
        { u"0"_s, task(u"03/06/2024"_s, 8), 421, u"Mar 3, 2024:210|Mar 10, 2024:210|Mar 17, 2024:210"_s, u"S:30|M:30|T:30|W:30"_s },
        { u"0"_s, {}, 210, u"Mar 14, 2024:210"_s, u"T:30|F:30|S:30|S:30"_s },
        { u"1"_s, task(u"01/20/2024"_s, 12), 1, u"Jan, 2024:310|Feb, 2024:290"_s, u"W1:70|W2:70|W3:70|W4:100"_s },
        { u"2"_s, task(u"07/15/2024"_s, 330), 1000, u"Q3, 2024:276|Q4, 2024:276|Q1, 2025:270|Q2, 2025:273"_s, u"Jul:93|Aug:93|Sep:90|Oct:93"_s },
        { u"7"_s, task(u"12/31/2023"_s, 367), 1, u"2023:365|2024:366|2025:365"_s, u"Q1:90|Q2:91|Q3:92|Q4:92"_s },
        { u"0"_s, task(u"03/06/2024"_s, 8), 0, {}, {} },
    };
    for (const auto& each : cases) {
        const Timeline timeline = modelOf(ganttOf(each.tasks, u"columnSectionType='%1'"_s.arg(each.zoom)), each.stageWidth)->timeline();
        EXPECT_EQ(textOf(timeline.groups(0, 100000)), each.groups);
        EXPECT_EQ(textOf(timeline.columns(0, 100000).mid(0, 4)), each.firstColumns);
    }
}

TEST(GanttModel, FollowersAreScheduledByTheirLinkAndItsLag)
{
    // The predecessor moves to 03/01 until 03/03, and the lag is 2. FS starts the follower on
    // 03/05 and FF ends it then; SS starts it on 03/03 and SF ends it then, four days after 02/28
    // in a leap year.
    const std::array<QString, 4> cases[] {
        { u"FS"_s, {}, u"03/05/2024"_s, u"03/09/2024"_s },
        { u"FF"_s, {}, u"03/01/2024"_s, u"03/05/2024"_s },
        { u"SS"_s, {}, u"03/03/2024"_s, u"03/07/2024"_s },
        { u"SF"_s, {}, u"02/28/2024"_s, u"03/03/2024"_s },
        { u"other"_s, {}, u"03/05/2024"_s, u"03/09/2024"_s },
        // with three free days, and then with three too few
        { u"FS"_s, u"01/07/2024"_s, u"03/08/2024"_s, u"03/12/2024"_s },
        { u"FF"_s, u"01/03/2024"_s, u"03/04/2024"_s, u"03/08/2024"_s },
        { u"SS"_s, u"01/06/2024"_s, u"03/06/2024"_s, u"03/10/2024"_s },
        { u"SF"_s, u"12/27/2023"_s, u"02/25/2024"_s, u"02/29/2024"_s },
        { u"FS"_s, u"01/01/2024"_s, u"03/05/2024"_s, u"03/09/2024"_s },
        { u"SF"_s, u"01/02/2024"_s, u"02/28/2024"_s, u"03/03/2024"_s },
    };
    for (const auto& [kind, former, start, end] : cases) {
        // The predecessor first ends on 01/02, so FS allows 01/04: a start on 01/07 has three free
        // days, which are added to 03/05 again, while one on 01/01 is just moved to 03/05.
        const Xml gantt = ganttOf(task(former, 4, u"predecessor='2' predecessorLag='2' predecessorType='%1'"_s.arg(kind)) + task(u"01/01/2024"_s, 1));
        modelOf(gantt)->updateGanttItemData(1, 2, u"03/01/2024"_s, u"03/03/2024"_s, nullptr);
        EXPECT_EQ(gantt.descendant(u"item"_s).attribute(u"startDate"_s), start);
        EXPECT_EQ(gantt.descendant(u"item"_s).attribute(u"endDate"_s), end);
    }
}

TEST(GanttModel, OnlyAStartThatMovesCutsTheLink)
{
    const QString first = task(u"03/01/2024"_s, 2), follows = u"predecessor='1'"_s;
    // An empty start changes nothing, not even the duration. In the row of three, the second task
    // now ends on 03/11, the next day is 03/12, and three free days bring the third to 03/15. In
    // the circle the edited task keeps its given start, so the moving stops there.
    const struct {
        QString tasks, start, schedule;
    } cases[] {
        { first + task(u"3/4/2024"_s, 1, follows), u"03/04/2024"_s, u"03/01+2 03/04+5<1"_s },
        { first + task(u"03/04/2024"_s, 1, follows), u"03/06/2024"_s, u"03/01+2 03/06+5"_s },
        { first + task(u"03/04/2024"_s, 1, follows), {}, u"03/01+2 03/04+1<1"_s },
        { first + task(u"03/06/2024"_s, 1, follows) + task(u"03/11/2024"_s, 1, u"predecessor='2'"_s), u"03/06/2024"_s,
            u"03/01+2 03/06+5<1 03/15+1<2"_s }, // each keeps its free days
        { first + task(u"03/04/2024"_s, 1, u"predecessor='9'"_s), u"03/04/2024"_s, u"03/01+2 03/04+5<9"_s },
        { task(u"03/01/2024"_s, 2, u"predecessor='2'"_s) + task(u"03/04/2024"_s, 1, follows), u"03/04/2024"_s, u"03/10+2<2 03/04+5<1"_s }, // a circle
        { task(u"03/01/2024"_s, 2, u"id='a'"_s) + task(u"03/04/2024"_s, 1, u"id='a'"_s), u"03/06/2024"_s, u"03/01+2 03/06+5"_s }, // a copied line
    };
    for (const auto& each : cases) {
        const Xml gantt = ganttOf(each.tasks);
        modelOf(gantt)->updateGanttItemData(1, 5, each.start, {}, nullptr);
        EXPECT_EQ(scheduleOf(gantt), each.schedule);
    }
}

TEST(GanttOperations, OnlyAChangeIsStored)
{
    const QString zoom = u"columnSectionType"_s;
    // An operation without effect still calls back, with no rows; showHGridLines is one, being 1
    // already. UpdateSelection::No drops the callback but not the storing. The new dates report
    // three rows, as the two other tasks of the chain move too.
    const std::pair<Ref<BaseOperation>, QString> cases[] {
        { make<GanttPropertyChangeOperation>(zoom, u"1"_s), u"stored ended:0"_s },
        { make<GanttPropertyChangeOperation>(zoom, u"1"_s, UpdateSelection::No), u"stored "_s },
        { make<GanttPropertyChangeOperation>(u"showHGridLines"_s, u"1"_s), u"ended:0"_s },
        { make<GanttPropertyChangeOperation>(QString(), u"1"_s), u"ended:0"_s },
        { make<GanttDatesChangeOperation>(0, 4, u"03/04/2024"_s, u"03/08/2024"_s), u"stored ended:3"_s },
        { make<GanttDatesChangeOperation>(-1, 4, u"03/04/2024"_s, u"03/08/2024"_s), u"ended:0"_s },
        { make<GanttDataChangeOperation>(ganttOf({})), u"stored ended:0"_s },
        { make<GanttDataChangeOperation>(Xml()), u"ended:0"_s },
    };
    for (const auto& [operation, expected] : cases) {
        QString told;
        const auto model = modelOf(ganttOf(chain));
        operation->setGanttModel(model);
        operation->setFnStoreOperation([&](table::UndoableStep&) { told += u"stored "_s; });
        operation->setFnCallback([&](grid::ModifiedCells& rows, int, int) { told += u"ended:%1"_s.arg(rows.list().size()); });
        operation->doOperation();
        EXPECT_EQ(told, expected);
    }
}

} // namespace rillex::gantt
