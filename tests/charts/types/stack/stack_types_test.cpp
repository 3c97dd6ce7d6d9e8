/*
 * Checks how stacked and waterfall charts turn rows of numbers into rectangles, names and grid
 * values, and how those rectangles move while the chart enters. A test shows a chart of a chosen
 * size and measures its shapes at rest, then may play the entrance and stop partway to measure
 * again. The expected coordinates follow from the values: pixels per unit are the plot's length
 * divided by the total that the scale covers.
 */
#include "charts/parts/chart_scene.h"
#include "charts/types/stack/bar_waterfall_chart.h"
#include "charts/types/stack/stacked_bar_horizontal_chart.h"
#include "charts/types/stack/stacked_bar_vertical_chart.h"
#include "charts/types/stack/waterfall_chart.h"

using namespace rillex;
using namespace rillex::charts;

namespace {

const QByteArray grows = "<item><animation duration='1'/></item>";
const QByteArray grid = "<grid show='true' gridLine='true' gridValue='true' vLineCount='5'/>";

class Stacks : public ChartScene {
protected:
    // In a box of 120
    template <typename View>
    void showColumns(const QList<QByteArray>& rows)
    {
        show<View>({ .rows = rows, .animation = grows, .chartName = "columnStacked", .size = { 200, 131 } });
    }

    // Lists the upper edges of one row's segments in item order. y grows downward, so a later
    // segment, stacked higher, has the smaller number.
    QList<double> tops(int row) const
    {
        QList<double> found;
        for (const BaseSeriesItem* segment : chart->arrItems[row]->arrItems)
            found += segment->chartGraphics()->bounds().top();
        return found;
    }

    QString lastOf(const QList<Weak<DisplayObject>>& values) const { return as<TextFieldSprite>(values.constLast().get())->text(); }
};

} // namespace

TEST_F(Stacks, ShareOneScaleOrEachFillTheBox)
{
    showColumns<StackedBarVerticalChartTavro>({ "10,20,30", "5,5,5" });
    // The larger total, 60, fills the 120 pixels, so a unit is 2 pixels: 10, 20 and 30 take 20, 40
    // and 60 and end at 100, 60 and 0.
    EXPECT_EQ(tops(0), QList<double>({ 100, 60, 0 }));
    EXPECT_EQ(tops(1), QList<double>({ 110, 100, 90 }));
    showColumns<StackedPercentageBarVerticalChartTavro>({ "10,20,30", "5,5,5" });
    // By percentage the row is scaled to its own total of 15, so each 5 takes a third of the box,
    // 40 pixels.
    EXPECT_EQ(tops(1), QList<double>({ 80, 40, 0 }));
    showColumns<StackedBarVerticalChartTavro>({ "0.25,0.5" });
    EXPECT_EQ(tops(0), QList<double>({ 80, 0 }));
    showColumns<StackedBarVerticalChartTavro>({ "0,0" });
    // A zero still gets one pixel, so the segments end at 119 and 118.
    EXPECT_EQ(tops(0), QList<double>({ 119, 118 }));
}

TEST_F(Stacks, SegmentsGrowFromTheirOwnBase)
{
    showColumns<StackedBarVerticalChartTavro>({ "10,20,30" });
    play();
    advanceTo(0.5);
    // Halfway through the one second the third segment has half of its 60 pixels but already
    // stands on 60, where the second ends at rest.
    EXPECT_EQ(shape(0, 2).bottom(), 60);
    EXPECT_NEAR(shape(0, 2).height(), 30, 1);

    show<StackedBarHorizontalChartTavro>({ .rows = { "10,30" }, .animation = grows, .chartName = "barStacked" });
    const QRectF second = shape(0, 1);
    EXPECT_EQ(second.left(), shape(0, 0).right());
    EXPECT_NEAR(second.width(), 3 * shape(0, 0).width(), 3);
    play();
    advanceTo(0.5);
    EXPECT_EQ(shape(0, 1).left(), second.left());
    EXPECT_NEAR(shape(0, 1).width(), second.width() / 2, 3);
}

TEST_F(Stacks, CountTheirGridUpToTheTotalAndShowNamesButNoValues)
{
    Scene scene { .rows = { "10,20,30", "5,5,5" }, .chartName = "columnStacked" };
    scene.layout = grid + "<label show='true' hPosition='center' vPosition='bottom'/><value show='true' hPosition='center' vPosition='top'/>";
    show<StackedBarVerticalChartTavro>(scene);
    // The axis runs to the largest row total, 10 + 20 + 30, not to the largest single value.
    EXPECT_EQ(lastOf(data->arrHGridValue), u"60");
    EXPECT_FALSE(item(0).chartValue());
    EXPECT_GE(boxOf(item(1).chartLabel()).top(), shape(1).bottom());
    EXPECT_NEAR(boxOf(item(1).chartLabel()).center().x(), shape(1).center().x(), 1);

    scene.chartName = "barStackedPercentage";
    scene.layout = grid + "<label show='true' hPosition='left' vPosition='middle'/>";
    show<StackedPercentageBarHorizontalChartTavro>(scene);
    EXPECT_EQ(lastOf(data->arrVGridValue), u"100");
    EXPECT_LE(boxOf(item(1).chartLabel()).right(), shape(1).left());
    EXPECT_NEAR(shape(1, 2).right(), shape(0, 2).right(), 3);
}

TEST_F(Stacks, AWaterfallsBlocksSpanThePlotAndSlideDownIntoPlace)
{
    const QByteArray inset = "<value show='true' hPosition='center' vPosition='top' inset='true'/>";
    show<WaterfallChartTavro>(
        { .rows = { "0.1", "2.9", "5", "1.9", "0.1" }, .layout = inset, .animation = grows, .chartName = "columnWaterfall", .size = { 500, 425 } });
    // The values add up to 10 over 400 pixels, so a unit is 40: 0.1 takes 4, and 2.9 takes 116 and
    // starts where the first block ends.
    EXPECT_EQ(shape(1), QRectF(100, 4, 100, 116));
    EXPECT_EQ(shape(2), QRectF(200, 120, 100, 200));
    EXPECT_EQ(shape(4).bottom(), 400);
    EXPECT_NEAR(boxOf(item(2).chartValue()).center().y(), 220, 1);
    EXPECT_EQ(boxOf(item(0).chartValue()).top(), 4) << "below a thin block at the top";
    EXPECT_EQ(boxOf(item(4).chartValue()).bottom(), 396) << "and above any other";
    play();
    advanceTo(0.5);
    EXPECT_NEAR(shape(2).top(), 60, 2);
    EXPECT_NEAR(shape(2).height(), 100, 2);
}

TEST_F(Stacks, ABarWaterfallEntersRowAfterRow)
{
    show<BarWaterfallChartTavro>(
        { .rows = { "300", "500", "200" }, .layout = "<value show='true' inset='true'/>", .chartName = "barWaterfall", .size = { 486, 300 } });
    // The total of 1000 covers 400 pixels from x 86, so 300 takes 120 and the next bar starts at
    // 206. Rows climb from the bottom.
    EXPECT_EQ(shape(0), QRectF(86, 200, 120, 100));
    EXPECT_EQ(shape(1), QRectF(206, 100, 200, 100));
    EXPECT_GT(item(1).chartValue()->width(), item(1).chartValue()->textWidth()) << "three digits are not cut";
    const QRectF value = boxOf(item(1).chartValue());
    play();
    advanceTo(0.9);
    EXPECT_EQ(shape(1).left(), 206);
    EXPECT_TRUE(shape(2).isEmpty());
    advanceTo(3);
    ASSERT_EQ(endings.size(), 1);
    EXPECT_NEAR(endings[0], 2, 0.02);
    EXPECT_EQ(boxOf(item(1).chartValue()), value);
}
