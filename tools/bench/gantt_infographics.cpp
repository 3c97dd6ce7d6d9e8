/*
 * Measures a Gantt chart of 500 chained tasks as it opens, scrolls and takes a dropped task, and a
 * page of 60 infographic controls during its entrance. Stage and data are built outside the timed
 * part; duration() then calls the closure once untimed and answers the median of the later runs.
 * Each closure ends with a picture, so painting counts too.
 */
#include "benchmark.h"
#include "gantt/element/vx_gantt_chart.h"
#include "infographics/view/page.h"
#include "infographics/zavadov_engine.h"
#include "runtime/asset/resource_set.h"
#include "runtime/host/headless_stage.h"
#include "runtime/time/clock.h"

using namespace rillex;

namespace {

// A chart that fills the stage
struct Schedule {
    Schedule()
    {
        Xml data = node.append(u"data"_s);
        for (int row = 0; row < 500; ++row) {
            // Tasks start a week apart and name the row before as their predecessor: row 1 becomes
            // t2, starts on 01/13/2020 and follows 1. Row 0 has an empty predecessor.
            const QString start = QDate(2020, 1, 6).addDays(7 * row).toString(u"MM/dd/yyyy");
            data.append(parseXml(u"<item id='t%1' taskName='Task %1' startDate='%2' duration='6' completePercentage='40' predecessor='%3'/>"_s.arg(
                QString::number(row + 1), start, row > 0 ? QString::number(row) : QString())));
        }
    }

    void open()
    {
        // The former chart leaves first, so that repeated calls measure one chart and not a
        // growing pile.
        headless->removeChildren();
        chart = make<gantt::VXGanttChart>();
        chart->setSize(1024, 768);
        headless->addChild(chart);
        chart->draw(node);
        headless.picture();
    }

    HeadlessStage headless;
    Xml node = parseXml(u"<gantt shapeType='1' showHGridLines='1' showVGridLines='1'/>"_s);
    Ref<gantt::VXGanttChart> chart;
};

} // namespace

double ganttOpen()
{
    Schedule schedule;
    return duration([&] { schedule.open(); });
}

double ganttScroll()
{
    Schedule schedule;
    schedule.open();
    int frame = 0;
    return duration(
        [&] {
            ++frame;
            schedule.chart->barArea().doManualScroll(42 * frame, 8 * frame);
            schedule.headless.picture();
        },
        101);
}

double ganttDrop()
{
    Schedule schedule;
    schedule.open();
    schedule.chart->setEditInline(true);
    double x = 250, way = -30;
    // The sign of way flips before it is added, so the pointer goes from 250 to 280, and the next
    // time back to 250. This happens before the timer starts: only the drop counts.
    const auto drag = [&] {
        schedule.headless.press(x, 70);
        schedule.headless.move(x += way = -way, 70);
    };
    return duration(
        [&] {
            schedule.headless.release(x, 70);
            schedule.headless.picture();
        },
        15, drag);
}

double infographicFrame()
{
    HeadlessStage headless;
    infographics::useResourceSet();
    const QString text = uR"(<filters><dropShadow distance="2" angle="90" alpha="0.4" blurX="6" blurY="6" strength="1" quality="2"/></filters>
        <text><flashrichtext><textformat font="ArchivoNarrow" size="28" color="0x2263B8">128 L</textformat></flashrichtext></text>)"_s;
    const QString sticker = readResourceXml(u"infographics/artwork/sticker.fxg"_s).toString();
    const QStringList motions { u"fade"_s, u"slideFromLeft"_s, u"slideFromBottom"_s, u"zoom"_s, u"turn"_s };
    Xml node = Xml::element(u"zavadovData"_s);
    for (int i = 0; i < 60; ++i) {
        // Every third control is a text, in rows of ten: control 37 is a sticker at x 716, y 394.
        const bool isText = i % 3 == 0;
        node.append(parseXml(uR"(<control type="%1" x="%2" y="%3" width="90" height="90" actualWidth="200" actualHeight="200" animateId="%4"
            animationStart="withPrevious" animationDelay="20">%5</control>)"_s.arg(isText ? u"text"_s : u"sticker"_s,
            QString::number(16 + i % 10 * 100), QString::number(40 + i / 10 * 118), motions[i % motions.size()], isText ? text : sticker)));
    }
    auto* page = headless->addChild(make<infographics::Page>());
    headless.settle();
    page->setDataProvider(node);
    headless.settle();
    headless.advance(100);
    page->playAnimation();
    headless.advance(40);
    // Each run is the next frame of the same entrance, not a repetition of one frame.
    return duration(
        [&] {
            headless.advance(frameMilliseconds);
            headless.picture();
        },
        19);
}
