/*
 * Times a column chart of twelve rows with four values each: drawn again, animated, resized, and
 * as the source of data for a field of icons. The first three use a ChartScene as it comes, while
 * the icons only borrow its resources and chart data.
 */
#include "benchmark.h"
#include "chart_scene.h"

using namespace rillex;
using namespace rillex::charts;

static Xml twelveRowsOfFour()
{
    return streetsChart(u"barSimpleRectangle"_s, 12, 4);
}

double chartColumnsFirst()
{
    // Built once, outside the timed work.
    const Xml data = twelveRowsOfFour();
    ChartScene scene(data, ChartScene::Animation::Off);
    return duration([&] { scene.show(data); });
}

double chartColumnsFrame()
{
    ChartScene scene(twelveRowsOfFour(), ChartScene::Animation::On);
    return slowestFrame(scene.headless, [&] { scene.chart->playAnimation(); });
}

double chartResize()
{
    return ChartScene(twelveRowsOfFour(), ChartScene::Animation::Off).resizing();
}

double chartIcons()
{
    ChartScene scene(twelveRowsOfFour(), ChartScene::Animation::Off);
    // Hidden, so that the pictures show the icons without the chart.
    scene.chart->setVisible(false);
    Sprite* field = scene.headless->addChild(make<Sprite>());
    const auto fill = [&] {
        for (int i = 0; i < 100; ++i) {
            auto* icon = field->addChild(make<PlaceHolder>());
            icon->initiator();
            icon->setVoData(scene.chart->voChartData());
            // Ten icons to a row, by integer division: icon 37 lands at 504, 216.
            icon->place(QRectF(i % 10 * 72, i / 10 * 72, 64, 64));
            icon->setType(ChartConstants::STR_ICON);
            icon->updateDisplay(i, {}, u"/icons/fxg/FacesUsers30THIcon.xml"_s, 0x0a7580);
        }
        scene.headless.settle();
        scene.headless.picture();
    };
    // Emptying the field is kept apart from the timed work. Without it the icons of one call would
    // still be there in the next.
    return duration(fill, 15, [&] { releaseChildren(field); });
}
