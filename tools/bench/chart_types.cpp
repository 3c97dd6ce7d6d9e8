/*
 * Measures building, entrance, resizing and highlighting across chart types. The build and
 * entrance benchmarks take their types from the sample presentation and report the slowest one, so
 * one figure stands for the whole list. Most cases use a ChartScene with generated data;
 * highlightCircle needs a linked slide and therefore plays a small presentation through a Desk.
 */
#include "benchmark.h"
#include "chart_scene.h"
#include "charts/model/resource_setup.h"
#include "desk.h"

using namespace rillex;
using namespace rillex::charts;

namespace {

// These two types are left out of chartTypesEntrance and measured by chartTypesObject, so their
// cost does not hide that of the others.
const QStringList slicesOverObjects { u"realObjectPieChart"_s, u"realObjectOverlayPieChart"_s };

QStringList typesOfSample()
{
    useResourceSet();
    QStringList types;
    for (const Xml& slide : parseXml(samplesFolder().read(u"chart-types/content.xml"_s).value_or(QByteArray())).elements()) {
        // Slides without chart data are skipped.
        if (const Xml charts = slide.child(u"chartData"_s).child(u"charts"_s))
            types += ChartsUtil::getChartMetadata(charts, false).baseChartName;
    }
    types.removeDuplicates();
    return types;
}

double entranceFrameOf(const QString& type)
{
    ChartScene scene(streetsChart(type, 7), ChartScene::Animation::On);
    // The animation has to be started first: meanFrameOfRun returns 0 at once if nothing is
    // playing.
    scene.chart->playAnimation();
    return scene.meanFrameOfRun();
}

} // namespace

double chartTypesBuild()
{
    return ofSlowest(typesOfSample(), [](const QString& type) {
        ChartScene scene(streetsChart(type, 7), ChartScene::Animation::Off);
        // The constructor has already drawn this type once, so the figure is for a rebuild.
        // Generating the data is part of the timed work.
        return duration([&] { scene.show(streetsChart(type, 7)); }, 5);
    });
}

double chartTypesEntrance()
{
    QStringList types = typesOfSample();
    types.removeIf([](const QString& type) { return slicesOverObjects.contains(type); });
    return ofSlowest(types, entranceFrameOf);
}

double chartTypesObject()
{
    return ofSlowest(slicesOverObjects, entranceFrameOf);
}

double chartTypesStack()
{
    return ChartScene(streetsChart(u"stackedBarVerticalChart"_s, 12, 4), ChartScene::Animation::Off).resizing();
}

double highlightStripes()
{
    const Xml data = streetsChart(u"barVerticalChart"_s, 12, 4);
    // The sixth of the twelve rows is marked before the scene is built, since the chart receives a
    // copy of the data.
    data.elements()[5].setAttribute(u"highlight"_s, true);
    data.elements()[5].setAttribute(u"caption"_s, u"The gardens are largest here"_s);
    ChartScene scene(data, ChartScene::Animation::On);
    scene.chart->playAnimation();
    // This run only brings the entrance to its end, and its figure is dropped. The highlight is
    // measured by the second run.
    scene.meanFrameOfRun();
    scene.chart->gotoAnimateNext();
    return scene.meanFrameOfRun();
}

double highlightCircle()
{
    using namespace viewer;
    Desk desk;
    // The caption "slideid::detail" names the slide with the id "detail" under additionalcontent.
    desk.folder.write(u"talk/content.xml"_s, R"(<slides>
        <slide id="main" layout="empty"><chartData><charts chartType="normalChart" chartName="barSimpleRectangle">
            <chart name="Toilet" value="33"/><chart name="Shower" value="46" highlight="true" caption="slideid::detail"/>
        </charts></chartData></slide>
        <additionalcontent><highlightslides><slide id="detail" mode="highlight" layout="textMiddle">
            <titletext fontFamily="Bitter" fontSize="60">A minute less saves nine litres</titletext><background bgColor="0xffffff"/>
        </slide></highlightslides></additionalcontent></slides>)");
    desk.open(desk.folder.pathOf(u"talk"_s), 1024);
    const Ref<Rehearsal> rehearsal = desk.rehearsal;
    rehearsal->play();
    rehearsal->finishStep();
    rehearsal->show().step(Direction::On);
    rehearsal->runFor(1000); // the row grows first
    // The mean covers what is left of the step after the first 1000 milliseconds.
    return meanFrame(desk.headless, [&] { return rehearsal->show().isRunning(); });
}
