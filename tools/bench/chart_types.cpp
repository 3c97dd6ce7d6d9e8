#include "benchmark.h"
#include "charts/model/resource_setup.h"
#include "charts/view/core/tavro_chart.h"
#include "runtime/asset/resource_set.h"
#include "runtime/display/renderer.h"
#include "runtime/host/headless_stage.h"
#include "runtime/time/clock.h"
#include "runtime/time/frames.h"
#include "viewer/rehearsal.h"

#include <QDir>
#include <QElapsedTimer>
#include <QTemporaryDir>

using namespace rillex;
using namespace rillex::charts;

namespace {

const QStringList slicesOverObjects { u"realObjectPieChart"_s, u"realObjectOverlayPieChart"_s };

Xml dataOf(const QString& type, int rows, int values = 1)
{
    Xml charts = parseXml(u"<charts chartName='%1' rangeType='nearby'/>"_s.arg(type));
    for (int row = 0; row < rows; ++row) {
        QStringList numbers;
        for (int place = 0; place < values; ++place)
            numbers += QString::number(25 + (17 * row + 29 * place + 40) % 70);
        Xml entry = charts.append(u"chart"_s);
        entry.setAttribute(u"name"_s, u"Street %1"_s.arg(row + 1));
        entry.setAttribute(u"value"_s, numbers.join(u','));
    }
    return charts;
}

// The milliseconds of the mean frame, of those that have something to paint.
double meanFrame(HeadlessStage& headless, const std::function<bool()>& isRunning)
{
    double total = 0;
    int frames = 0;
    for (int count = 0; isRunning() && count < 1200; ++count) {
        const bool paints = Frames::isRequested();
        QElapsedTimer timer;
        timer.start();
        headless.advance(frameMilliseconds);
        headless->renderer().update();
        total += paints ? double(timer.nsecsElapsed()) / 1e6 : 0;
        frames += paints;
    }
    return total / std::max(frames, 1);
}

// A chart at 1024 x 768, whose resources are loaded.
struct Scene {
    Scene(const Xml& data, bool animates)
    {
        useResourceSet();
        chart->setSize(1024, 768);
        chart->initiator();
        chart->setBoolAnimation(animates);
        chart->applyDocTheme(u"mltHighlightWhitebgTurquoise"_s, u"whiteTurquoise"_s, Xml::element(u"textProperties"_s));
        show(data);
    }

    void show(const Xml& data)
    {
        chart->setDataProvider(data);
        for (int frame = 0; !chart->isReported(); ++frame) {
            if (frame == 100)
                throw Error(u"The chart is not drawn"_s);
            headless.settle();
            headless.advance(frameMilliseconds);
        }
        headless->renderer().update();
    }

    double meanFrameOfRun()
    {
        return meanFrame(headless, [this] { return chart->isAnimationPlaying(); });
    }

    HeadlessStage headless;
    TavroChart* chart = headless->addChild(make<TavroChart>());
};

Folder samples()
{
    return Folder(QDir(resourceFolderWith({}).path()).canonicalPath() + u"/../../samples"_s);
}

QStringList typesOfSample()
{
    useResourceSet();
    QStringList types;
    for (const Xml& slide : parseXml(samples().read(u"chart-types/content.xml"_s).value_or(QByteArray())).elements()) {
        if (const Xml charts = slide.child(u"chartData"_s).child(u"charts"_s))
            types += ChartsUtil::getChartMetadata(charts, false).baseChartName;
    }
    types.removeDuplicates();
    return types;
}

// It says on the error stream which one that is.
double ofSlowest(const QStringList& types, const std::function<double(const QString&)>& measure)
{
    std::pair<double, QString> slowest;
    for (const QString& type : types)
        slowest = std::max(slowest, { measure(type), type });
    std::fprintf(stderr, "bench: the slowest of %d types is %s\n", int(types.size()), qPrintable(slowest.second));
    return slowest.first;
}

double entranceFrameOf(const QString& type)
{
    Scene scene(dataOf(type, 7), true);
    scene.chart->playAnimation();
    return scene.meanFrameOfRun();
}

} // namespace

double chartTypesBuild()
{
    return ofSlowest(typesOfSample(), [](const QString& type) {
        Scene scene(dataOf(type, 7), false);
        return duration([&] { scene.show(dataOf(type, 7)); }, 5);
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
    Scene scene(dataOf(u"stackedBarVerticalChart"_s, 12, 4), false);
    int step = 0;
    return duration([&] {
        ++step;
        scene.chart->setSize(1024 - 8 * step, 768 - 6 * step);
        scene.headless->renderer().update();
    });
}

double highlightStripes()
{
    const Xml data = dataOf(u"barVerticalChart"_s, 12, 4);
    data.elements()[5].setAttribute(u"highlight"_s, true);
    data.elements()[5].setAttribute(u"caption"_s, u"The gardens are largest here"_s);
    Scene scene(data, true);
    scene.chart->playAnimation();
    scene.meanFrameOfRun();
    scene.chart->gotoAnimateNext();
    return scene.meanFrameOfRun();
}

double highlightCircle()
{
    using namespace viewer;
    const QTemporaryDir scratch;
    const Folder folder(scratch.path());
    Storage::setCurrent(Storage::below(folder));
    folder.write(u"talk/content.xml"_s, R"(<slides>
        <slide id="main" layout="empty"><chartData><charts chartType="normalChart" chartName="barSimpleRectangle">
            <chart name="Toilet" value="33"/><chart name="Shower" value="46" highlight="true" caption="slideid::detail"/>
        </charts></chartData></slide>
        <additionalcontent><highlightslides><slide id="detail" mode="highlight" layout="textMiddle">
            <titletext fontFamily="Bitter" fontSize="60">A minute less saves nine litres</titletext><background bgColor="0xffffff"/>
        </slide></highlightslides></additionalcontent></slides>)");
    HeadlessStage headless;
    const auto rehearsal = make<Rehearsal>(
        headless, *Viewer::open(headless.stage(), make<PackageStore>(folder.pathOf(u"talk"_s)), { .audience = Viewer::Audience::Script }));
    rehearsal->fitStage(1024);
    rehearsal->showSlide(0);
    rehearsal->play();
    rehearsal->finishStep();
    rehearsal->show().step(Direction::On);
    rehearsal->runFor(1000); // the row grows first
    return meanFrame(headless, [&] { return rehearsal->show().isRunning(); });
}
