/*
 * Runs a Gantt chart on a slide in a whole viewer, where the document, undo, saving, the theme and
 * the presenter's walk have to agree. The fixture opens a document of one slide and looks up the
 * chart and its XML afresh on every call, so that they stay right after an edit has replaced the
 * node. Input goes through the headless stage, and the rehearsal is then run on so that what
 * follows can finish.
 */
#include "custom/model/vo/vo_floater_property.h"
#include "gantt/element/vx_gantt_chart.h"
#include "gantt/tasks.h"
#include "presentation/slide/slide_element.h"
#include "viewer/editing/editor.h"
#include "viewer/viewer_fixture.h"

namespace rillex::gantt {

namespace {

using Use = viewer::Viewer::Use;

struct GanttOnSlides : viewer::ViewerFixture {
    void show(Use use, const QString& tasks = chain, const QString& background = {})
    {
        layOverResources({});
        open(u"<slide id='s' layout='empty'>%1<background %2/></slide>"_s.arg(ganttOf(tasks).toString(), background), use);
    }

    presentation::SlideElement& host() { return *viewer->show().slide()->getSlideElement(u"gantt"_s); }
    VXGanttChart& chart() { return *host().elementAs<VXGanttChart>(); }
    Xml stored() { return viewer->show().document().xml().descendant(u"gantt"_s); }

    // Pulls the end of the first bar 60 pixels to the right, which at 30 pixels a day adds two
    // days. What is passed in runs while the button is still down.
    void dragFirstEnd(const std::function<void()>& beforeRelease = [] {})
    {
        const QPointF from = chart().barArea().bars().toStage({ 130, 20 }), to = chart().barArea().bars().toStage({ 190, 20 });
        headless.press(from.x(), from.y());
        headless.move(to.x(), to.y());
        beforeRelease();
        headless.release(to.x(), to.y());
        rehearsal->runFor(600);
    }
};

} // namespace

TEST_F(GanttOnSlides, ADragIsOneStep)
{
    show(Use::Edit);
    EXPECT_EQ(chart().rectBounds().size(), QSizeF(1024, 768));
    const QString before = stored().toString();
    dragFirstEnd();
    // A now ends on 03/08, B starts the day after and ends on 03/12, and C ends with B.
    EXPECT_EQ(scheduleOf(stored()), u"03/04+4 03/09+3<1 03/12+0<2"_s);

    strike(u"Ctrl+Z"_s);
    EXPECT_EQ(stored().toString(), before);
    EXPECT_EQ(stored().parent().elements().first(), stored()) << "it keeps its place";
    // After an undo the slide's element must hold the node that is in the document, or later edits
    // would go elsewhere.
    EXPECT_EQ(host().data(), stored());
    EXPECT_EQ(chart().barArea().getGanttItemDimensions(0)->width(), 90);
    strike(u"Ctrl+Y"_s);
    EXPECT_EQ(chart().barArea().getGanttItemDimensions(0)->width(), 150);
    EXPECT_EQ(logged, QStringList());
}

TEST_F(GanttOnSlides, ASaveTakesADragThatIsUnderWay)
{
    show(Use::Edit);
    // The save comes between the last move and the release, so the drag has to be in the document
    // before the file is written.
    dragFirstEnd([this] { strike(u"Ctrl+S"_s); });
    EXPECT_EQ(scheduleOf(parseXml(*disk.read(u"talk/content.xml"_s)).descendant(u"gantt"_s)), u"03/04+4 03/09+3<1 03/12+0<2"_s);
    EXPECT_FALSE(viewer->editor()->hasChanges()) << "the release adds nothing";
}

TEST_F(GanttOnSlides, TheCalloutLeavesTheTextsAloneAndIsWhole)
{
    // Each comment runs to 750 characters, enough to make a callout that has to be fitted between
    // the subtitle and the slide's lower edge.
    const QString tasks = task(u"03/04/2024"_s, 2, u"comments='%1'"_s.arg(u"Bring boots and a spade. "_s.repeated(30))).repeated(5);
    layOverResources({});
    open(
        u"<slide id='s' layout='textTop'><titletext fontSize='44'>Plan</titletext><subtitletext fontSize='24'>Spring</subtitletext>%1<background/></slide>"_s
            .arg(ganttOf(tasks).toString()));
    const presentation::SlideElement& subtitle = *viewer->show().slide()->getSlideElement(u"subtitletext"_s);
    rehearsal->play();
    for (int step = 0; step < 5; ++step) {
        ASSERT_TRUE(rehearsal->step(viewer::Direction::On));
        // The callout is measured when the step has finished, not on its way.
        rehearsal->finishStep();
        const QRectF callout = chart().walk().callout()->boundsIn(viewer->show().slide());
        EXPECT_GE(callout.top(), subtitle.y() + subtitle.elementHeight()) << step;
        EXPECT_LE(callout.bottom(), viewer->show().slide()->height()) << step;
    }
}

TEST_F(GanttOnSlides, EditsAfterNewDataReachTheDocument)
{
    show(Use::Edit);
    chart().doDataProviderChangeOperation(ganttOf(task(u"06/01/2030"_s, 2)));
    host().doPropertyChangeOperation({ u"gantt"_s, u"propertyUpdate"_s, u"columnSectionType"_s, u"3"_s });
    EXPECT_EQ(host().data(), stored());
    EXPECT_EQ(stored().attribute(u"columnSectionType"_s), u"3"_s);
    EXPECT_EQ(chart().dataModel().timeline().start(), QDate(2030, 1, 1));
    // One undo takes back the zoom and the other the data, which brings the chain back.
    strike(u"Ctrl+Z Ctrl+Z"_s);
    EXPECT_EQ(scheduleOf(stored()), u"03/04+2 03/07+3<1 03/10+0<2"_s);
}

TEST_F(GanttOnSlides, HasFixedColoursWhereTheThemeIsMissing)
{
    disk.write(u"other/themes.xml"_s, "<themes><theme id='bare'><colors><color themeName='lost'/></colors></theme></themes>");
    layOverResources(disk.pathOf(u"other"_s));
    open(u"<slide id='s' layout='empty'>%1<background/></slide>"_s.arg(ganttOf(chain).toString()));
    EXPECT_EQ(chart().voGanttStyle().colorGanttItem, 0x96ddf3u);
}

TEST_F(GanttOnSlides, AnAudienceSeesTheThemeAndTheWalkButDragsNothing)
{
    show(Use::Present, chain + task(u"09/02/2024"_s, 1), u"bgStyleIndex='2'"_s);
    EXPECT_EQ(chart().voGanttStyle().colorGanttItem, 0xc2332fu) << "its sheet is white on a red slide too";
    dragFirstEnd();
    EXPECT_EQ(scheduleOf(stored()), u"03/04+2 03/07+3<1 03/10+0<2 09/02+1"_s);

    rehearsal->showSlide(0); // it is left, and entered again
    rehearsal->play();
    // Four tasks take four steps. The last task lies in the week of Sep 1, and the header also
    // shows the week before it.
    for (int step = 0; step < 4; ++step) {
        ASSERT_TRUE(rehearsal->step(viewer::Direction::On));
        rehearsal->finishStep();
    }
    EXPECT_TRUE(placeOf(u"Mon Sep 2 2024"_s));
    EXPECT_TRUE(placeOf(u"Aug 25, 2024"_s)) << "the header has followed";
}

} // namespace rillex::gantt
