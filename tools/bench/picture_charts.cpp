#include "benchmark.h"
#include "charts/model/resource_setup.h"
#include "charts/view/core/tavro_chart.h"
#include "runtime/asset/resource_set.h"
#include "runtime/display/renderer.h"
#include "runtime/host/headless_stage.h"
#include "runtime/time/clock.h"

#include <QElapsedTimer>

#include <cstdio>

using namespace rillex;
using namespace rillex::charts;

namespace {

Xml dataOf(const QString& name, int rows)
{
    Xml charts = parseXml(u"<charts chartName='%1' chartPlaceholderType='icon' chartPlaceholder='/icons/fxg/Home.xml'/>"_s.arg(name));
    for (int row = 0; row < rows; ++row) {
        Xml entry = charts.append(u"chart"_s);
        entry.setAttribute(u"name"_s, u"Street %1"_s.arg(row + 1));
        entry.setAttribute(u"value"_s, 85 - 6 * row);
    }
    return charts;
}

// A chart whose resources are loaded.
struct Scene {
    Scene(const QString& name, int rows, QSize size = { 1024, 768 }) : data(dataOf(name, rows))
    {
        useResourceSet();
        chart->setSize(size.width(), size.height());
        chart->initiator();
        chart->applyDocTheme(u"mltHighlightWhitebgTurquoise"_s, u"whiteTurquoise"_s, Xml::element(u"textProperties"_s));
        build();
    }
    ~Scene() { chart->removeAllItems(); }

    void build()
    {
        chart->setDataProvider(data.copy());
        for (int frame = 0; !chart->isReported(); ++frame) {
            if (frame == 100)
                throw Error(u"The chart is not drawn"_s);
            headless.settle();
            headless.advance(frameMilliseconds);
        }
        headless->renderer().update();
    }

    double averageFrame()
    {
        QElapsedTimer timer;
        timer.start();
        chart->playAnimation();
        int frames = 0;
        for (; chart->isAnimationPlaying() && frames < 1000; ++frames) {
            headless.advance(frameMilliseconds);
            headless->renderer().update();
        }
        return double(timer.nsecsElapsed()) / 1e6 / std::max(frames, 1);
    }

    Xml data;
    HeadlessStage headless;
    TavroChart* chart = headless->addChild(make<TavroChart>());
};

double slowestOfAll(const std::function<double(Scene&)>& measure)
{
    std::pair<double, QString> slowest;
    for (const Xml& category : readResourceXml(u"chartResources/chartDisplayList.xml"_s).elements()) {
        if (!QStringList { u"Icons"_s, u"Pictures and objects"_s }.contains(category.attribute(u"displayName"_s)))
            continue;
        for (const Xml& entry : category.elements()) {
            Scene scene(entry.attribute(u"name"_s), 5);
            slowest = std::max(slowest, { measure(scene), entry.attribute(u"name"_s) });
        }
    }
    std::fprintf(stderr, "the slowest is %s\n", qPrintable(slowest.second));
    return slowest.first;
}

} // namespace

double pictureChartsIcons()
{
    Scene scene(u"barIconPercentage"_s, 12, { 1024, 380 });
    if (scene.chart->voChartData()->objBarIcon.count != 30)
        throw Error(u"The bars don't have 30 cells"_s);
    return duration([&] { scene.build(); });
}

double pictureChartsBuild()
{
    return slowestOfAll([](Scene& scene) { return duration([&] { scene.build(); }, 5); });
}

double pictureChartsFrame()
{
    return slowestOfAll(&Scene::averageFrame);
}

double pictureChartsResize()
{
    Scene scene(u"iconField"_s, 5);
    int step = 0;
    return duration([&] {
        ++step;
        scene.chart->setSize(1024 - 8 * step, 768 - 6 * step);
        scene.headless->renderer().update();
    });
}
