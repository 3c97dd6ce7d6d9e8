/*
 * Checks where picture columns place their cells, value labels and callouts, by showing a
 * BaseRealObjectColumnChartTavro in a scene and measuring it in pixels. show takes the rows and,
 * where a test needs them, a layout, a size and a callback that edits the chart's data; the items
 * are then read back through boxOf.
 */
#include "charts/families/real_object/base_real_object_column_chart.h"
#include "charts/model/chart_asset_manager.h"
#include "charts/parts/chart_scene.h"

using namespace rillex;
using namespace rillex::charts;

namespace {

using RealObjectFamily = ChartScene;
using Pictures = BaseRealObjectColumnChartTavro;

const QByteArray valueAbove = "<value show='true' hPosition='center' vPosition='top'/>";

} // namespace

TEST_F(RealObjectFamily, WithoutAPictureCellsAreSquareAndTheFirstIsCentred)
{
    show<Pictures>({ .rows = { "1" }, .layout = valueAbove + "<graphicPlaceholder show='true'/>", .size = { 200, 260 } });
    // The cell is 178 wide in a chart of 200, so (200 - 178) / 2 = 11 stays free on either side.
    EXPECT_EQ(boxOf(&item(0)), QRectF(11, 41, 178, 178));
    EXPECT_EQ(boxOf(item(0).chartValue()).bottom(), 36);
    EXPECT_EQ(item(0).placeholder(), nullptr);
    EXPECT_TRUE(chart->drawn());

    show<Pictures>({ .rows = { "1,2" }, .size = { 200, 300 } });
    EXPECT_EQ(boxOf(&item(0, 0)), QRectF(51, 101, 98, 98));
    EXPECT_EQ(item(0, 1).x(), 149);
}

TEST_F(RealObjectFamily, ACellTakesThePicturesProportions)
{
    folder().write(u"things/library.xml"_s, R"(<library><clip name="tub" width="100" height="50"/></library>)");
    change(ChartAssetManager::instance().assetStorage, QHash<QString, Ref<ArtworkLibrary>>());
    loadLibrary(resourceRoot(), u"things"_s,
        [](const LoadedLibrary& loaded) { ChartAssetManager::instance().assetStorage.insert(u"things"_s, loaded.library); });
    // The library is handed over in a callback, so time must run on before the chart can find the
    // clip by its name.
    headless.settle();
    headless.advance(20);
    show<Pictures>({ .rows = { "1" }, .size = { 200, 300 } }, [](VOChartData& data) {
        data.assetsValied = true;
        data.voMcAssetsProperties.assetSource = u"things"_s;
        data.voMcAssetsProperties.mcItems = { u"tub"_s };
    });
    // The clip is 100 by 50, so the cell is twice as wide as it is high.
    EXPECT_EQ(boxOf(&item(0)), QRectF(2, 101, 196, 98));
    EXPECT_NE(item(0).chartGraphics(), nullptr);
}

TEST_F(RealObjectFamily, ValuesMayStandInCalloutsAndRowsBeyondTheColoursAreBlack)
{
    show<Pictures>({ .rows = { "1", "2" }, .layout = "<value show='true' hPosition='center' vPosition='top' callout='true'/>" },
        [](VOChartData& data) { data.seriesColors = { 0x336699 }; });
    EXPECT_EQ(item(0).chartValue()->parent(), item(0).chartCallout());
    const QRectF callout = boxOf(item(0).chartCallout());
    EXPECT_EQ(callout.bottom(), boxOf(&item(0)).top() - 5);
    EXPECT_EQ(headless.pixel(int(callout.left()) + 5, int(callout.center().y())), 0x336699u);
    EXPECT_EQ(item(1).color(), 0u);
}
