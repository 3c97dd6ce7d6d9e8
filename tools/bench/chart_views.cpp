#include "benchmark.h"
#include "charts/model/resource_setup.h"
#include "charts/view/core/tavro_chart.h"
#include "runtime/host/headless_stage.h"

using namespace rillex;
using namespace rillex::charts;

namespace {

Xml twelveRowsOfFour()
{
    Xml charts = parseXml(u"<charts chartName='barSimpleRectangle' rangeType='nearby'/>"_s);
    for (int row = 0; row < 12; ++row) {
        Xml entry = charts.append(u"chart"_s);
        entry.setAttribute(u"name"_s, u"Street %1"_s.arg(row + 1));
        entry.setAttribute(u"value"_s, u"%1,%2,%3,%4"_s.arg(210 + 13 * row).arg(340 - 7 * row).arg(480 - 11 * row).arg(150 + 17 * row));
    }
    return charts;
}

// A chart without animation, whose resources are loaded.
struct Scene {
    Scene()
    {
        useResourceSet();
        chart->setSize(1024, 768);
        chart->initiator();
        chart->setBoolAnimation(false);
        chart->applyDocTheme(u"mltHighlightWhitebgTurquoise"_s, u"whiteTurquoise"_s, Xml::element(u"textProperties"_s));
        chart->setDataProvider(twelveRowsOfFour());
        headless.settle();
        paint();
    }

    void paint()
    {
        if (!chart->isReported())
            throw Error(u"The chart is not drawn"_s);
        headless.picture();
    }

    HeadlessStage headless;
    TavroChart* chart = headless->addChild(make<TavroChart>());
};

} // namespace

double chartBuild()
{
    Scene scene;
    return duration([&] {
        scene.chart->setDataProvider(twelveRowsOfFour());
        scene.paint();
    });
}

double chartResize()
{
    Scene scene;
    int step = 0;
    return duration([&] {
        ++step;
        scene.chart->setSize(1024 - 8 * step, 768 - 6 * step);
        scene.paint();
    });
}

double chartIcons()
{
    Scene scene;
    scene.chart->setVisible(false);
    Sprite* field = scene.headless->addChild(make<Sprite>());
    const auto fill = [&] {
        for (int i = 0; i < 100; ++i) {
            auto* icon = field->addChild(make<PlaceHolder>());
            icon->initiator();
            icon->setVoData(scene.chart->voChartData());
            icon->place(QRectF(i % 10 * 72, i / 10 * 72, 64, 64));
            icon->setType(ChartConstants::STR_ICON);
            icon->updateDisplay(i, {}, u"/icons/fxg/FacesUsers30THIcon.xml"_s, 0x0a7580);
        }
        scene.headless.settle();
        scene.headless.picture();
    };
    return duration(fill, 15, [&] { releaseChildren(field); });
}
