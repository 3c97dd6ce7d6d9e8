/*
 * Measures charts made of icons and pictures: from data to painting, during their entrance and
 * while resized. The chart data are generated, and the types to compare come from the
 * application's own display list, so a type added to those categories is measured too.
 */
#include "benchmark.h"
#include "chart_scene.h"
#include "runtime/asset/resource_set.h"

using namespace rillex;

namespace {

Xml dataOf(const QString& name, int rows)
{
    Xml charts = parseXml(u"<charts chartName='%1' chartPlaceholderType='icon' chartPlaceholder='/icons/fxg/Home.xml'/>"_s.arg(name));
    for (int row = 0; row < rows; ++row) {
        Xml entry = charts.append(u"chart"_s);
        entry.setAttribute(u"name"_s, u"Street %1"_s.arg(row + 1));
        // Values fall by 6 a row, from 85 to 19 with 12 rows; a sixteenth row would be negative.
        entry.setAttribute(u"value"_s, 85 - 6 * row);
    }
    return charts;
}

QStringList pictureTypes()
{
    QStringList types;
    for (const Xml& category : readResourceXml(u"chartResources/chartDisplayList.xml"_s).elements()) {
        if (!QStringList { u"Icons"_s, u"Pictures and objects"_s }.contains(category.attribute(u"displayName"_s)))
            continue;
        for (const Xml& entry : category.elements())
            types += entry.attribute(u"name"_s);
    }
    return types;
}

} // namespace

double pictureChartsIcons()
{
    const Xml data = dataOf(u"barIconPercentage"_s, 12);
    ChartScene scene(data, ChartScene::Animation::On, { 1024, 380 });
    // The result only means something for 12 bars of 30 cells, so another count stops the
    // benchmark instead of giving a figure for a different load.
    if (scene.chart->voChartData()->objBarIcon.count != 30)
        throw Error(u"The bars don't have 30 cells"_s);
    return duration([&] { scene.show(data); });
}

double pictureChartsBuild()
{
    return ofSlowest(pictureTypes(), [](const QString& type) {
        const Xml data = dataOf(type, 5);
        // Each type gets a scene of its own, built before the timing.
        ChartScene scene(data, ChartScene::Animation::On);
        return duration([&] { scene.show(data); }, 5);
    });
}

double pictureChartsFrame()
{
    return ofSlowest(pictureTypes(), [](const QString& type) {
        ChartScene scene(dataOf(type, 5), ChartScene::Animation::On);
        scene.chart->playAnimation();
        return scene.meanFrameOfRun();
    });
}

double pictureChartsResize()
{
    return ChartScene(dataOf(u"iconField"_s, 5), ChartScene::Animation::On).resizing();
}
