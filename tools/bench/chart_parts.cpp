/*
 * Times the bar chart, its legend and the measurement desk as parts placed directly on a headless
 * stage, with no TavroChart around them. The benchmarks share dataWith, which loads the resources,
 * declares the charts and prepares the styles for one layout and size. The two entrance benchmarks
 * return the slowest frame of the animation, while the grid and the legend pass a repeated resize
 * to duration.
 */
#include "benchmark.h"

#include "chart_scene.h"
#include "charts/model/resource_setup.h"
#include "charts/parts/legend_series.h"
#include "charts/parts/measurement_desk.h"
#include "charts/types/bar/bar_vertical_chart.h"
#include "charts/view/core/declarations.h"
#include "runtime/asset/resource_set.h"
#include "runtime/display/renderer.h"

using namespace rillex;
using namespace rillex::charts;

namespace {

// Twelve rows of four values.
Ref<VOChartData> dataWith(const QString& layout, QSize size)
{
    useResourceSet();
    declareCharts();
    Xml charts = Xml::element(u"charts"_s);
    for (int row = 0; row < 12; ++row) {
        Xml chart = charts.append(u"chart"_s);
        chart.setAttribute(u"name"_s, u"Street %1"_s.arg(row + 1));
        // The remainder is taken before 30 is added, so the third value stays between 30 and 79.
        // Row 11, the last, gets 95,62,57,64.
        chart.setAttribute(u"value"_s, u"%1,%2,%3,%4"_s.arg(40 + 5 * row).arg(95 - 3 * row).arg(30 + 7 * row % 50).arg(64));
    }
    const auto data = make<VOChartData>();
    data->chartSwitchData = ChartsUtil::getChartMetadata(charts, false);
    data->xmlChartTheme = readResourceXml(u"componentThemes/Sandy.xml"_s);
    data->setDataProvider(charts);
    data->setAnimation(u"growCounting"_s);
    const auto style = make<VOChartStyle>();
    style->setLayoutName(layout);
    style->setOverWriteShowValue(true);
    style->setHasLegendsProperty(true);
    style->updatedChartSize(size.width(), size.height());
    style->setStyle({});
    data->storeStylesData(style);
    return data;
}

double slowestOfEntrance(QSize size)
{
    HeadlessStage headless({ .size = size });
    const Ref<VOChartData> data = dataWith(u"legendBottomNames"_s, size);
    data->voStyles->voLayout.gridVisualType = u"dash"_s;
    auto* chart = headless->addChild(make<BarVerticalChartTavro>());
    chart->initiator();
    chart->updateDisplay(data);
    chart->place(data->voStyles->backgroundContentArea);
    auto* legend = headless->addChild(make<LegendSeries>());
    legend->updateDisplay(data);
    legend->place(data->voStyles->legendsArea);
    // One paint ahead of the measurement keeps the first drawing of chart and legend out of the
    // timed frames.
    headless->renderer().update();
    return slowestFrame(headless, [chart] { chart->playAnimation(); });
}

} // namespace

double chartEntrance()
{
    return slowestOfEntrance({ 1024, 768 });
}

double chartEntranceLarge()
{
    return slowestOfEntrance({ 1920, 1080 });
}

double chartGrid()
{
    HeadlessStage headless({ .size = { 1070, 610 } });
    auto* desk = headless->addChild(make<MeasurementDesk>());
    desk->setVoData(dataWith(u"columnChecked"_s, { 1070, 610 }));
    desk->gridPlot = { 60, 0, 1000, 600 };
    return duration([&] {
        // Force::Yes goes along because the size is the same at each call.
        desk->setSize(1060, 600, Force::Yes);
        headless->renderer().update();
    });
}

double chartLegend()
{
    HeadlessStage headless;
    auto* legend = headless->addChild(make<LegendSeries>());
    legend->updateDisplay(dataWith(u"legendBottomNameValue"_s, { 1024, 768 }));
    int width = 900;
    // The width grows by one at each call, from 901 on, so no call repeats the size of the one
    // before.
    return duration([&] { legend->setSize(++width, 240); });
}
