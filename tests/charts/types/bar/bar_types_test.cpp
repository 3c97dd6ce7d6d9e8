/*
 * Shows whole charts of several bar types and checks where shapes, tracks, values and labels end
 * up. Most tests fill a scene with rows, layout and size, show it as a given chart type and
 * compare bounds or pixels. Animated ones then start play and move the clock to chosen seconds.
 * Scenes that are reused keep their earlier settings until a test changes them.
 */
#include "charts/parts/chart_scene.h"
#include "charts/types/bar/bar_3d_chart.h"
#include "charts/types/bar/bar_vertical_negative_chart.h"
#include "charts/types/bar/bubble_chart.h"
#include "charts/types/bar/filler_chart.h"
#include "charts/types/bar/slider_horizontal_chart.h"
#include "charts/types/bar/slider_vertical_chart.h"

using namespace rillex;
using namespace rillex::charts;

namespace {

const QByteArray grows = "<item><animation duration='1'/></item>";

class BarTypes : public ChartScene {
protected:
    QRectF track(int row) const { return item(row).chartBackground()->boundsIn(chart); }
    QRectF valueBox(int row) const { return item(row).chartValue()->rectBounds(); }
};

} // namespace

TEST_F(BarTypes, BoxesFanOutFromTheMiddleRow)
{
    show<Bar3DVerticalChartTavro>({ .rows = { "10", "10", "10" }, .chartName = "column3D", .size = { 600, 210 } });
    // Three columns share 600 pixels, 200 for each, and an 80 wide column is centred in the first:
    // 60 to 140.
    EXPECT_EQ(shape(0), QRectF(60, 10, 80, 200)) << "no thicker than 80";
    // Brightness in tenths of the row's own colour: 10 is the plain front, lower numbers are
    // shaded faces. The left column shows its right side, the right column its left side, and the
    // middle one only its top.
    const auto shade = [this](int row, int x, int y) { return qRound(10.0 * qGray(headless.pixel(x, y)) / qGray(data->seriesColors[row])); };
    EXPECT_EQ(QList<int>({ shade(0, 65, 100), shade(0, 135, 100), shade(0, 100, 15) }), QList<int>({ 10, 7, 8 }));
    EXPECT_EQ(QList<int>({ shade(1, 262, 100), shade(1, 338, 100), shade(1, 300, 15) }), QList<int>({ 10, 10, 8 }));
    EXPECT_EQ(QList<int>({ shade(2, 465, 100), shade(2, 535, 100), shade(2, 500, 15) }), QList<int>({ 7, 10, 8 }));

    show<Bar3DHorizontalChartTavro>({ .rows = { "100", "2" }, .chartName = "bar3D", .size = { 320, 200 } });
    EXPECT_EQ(QList<int>({ shade(0, 100, 115), shade(0, 100, 185), shade(0, 292, 150) }), QList<int>({ 10, 7, 8 }));
    EXPECT_EQ(QList<int>({ shade(1, 3, 12), shade(1, 3, 88) }), QList<int>({ 10, 10 })) << "a stub has no faces";

    show<Bar3DHorizontalChartTavro>({ .rows = QList<QByteArray>(12, "100"), .chartName = "bar3D", .size = { 320, 240 } });
    // The first row is the lowest, so its top is compared with the bottom of the second.
    EXPECT_GE(shape(0).top() - shape(1).bottom(), 3);
}

TEST_F(BarTypes, AFillerWaitsForItsTrack)
{
    // The track takes twice as long as the filler, so the chart is finished after 2 seconds, not
    // 1.
    const QByteArray animation = grows + "<itemBg><animation duration='2'/></itemBg>";
    show<FillerVerticalChartTavro>({ .rows = { "10", "40" }, .animation = animation, .chartName = "columnFiller" });
    EXPECT_EQ(track(0), QRectF(40, 10, 120, 200));
    play();
    EXPECT_TRUE(track(0).isEmpty());
    advanceTo(1.5);
    EXPECT_NEAR(track(0).height(), 150, 2);
    // The filler is 10 / 40 of the 200 pixel track, 50 pixels, measured from the foot at 210.
    EXPECT_EQ(shape(0), QRectF(40, 160, 120, 50));
    EXPECT_TRUE(endings.isEmpty());
    advanceTo(3);
    ASSERT_EQ(endings.size(), 1);
    EXPECT_NEAR(endings[0], 2, 0.02);
}

TEST_F(BarTypes, FillersOutlineDifferentShapes)
{
    show<FillerVerticalChartTavro>({ .rows = { "10", "40" }, .attributes = "appearance='Outline'", .chartName = "columnFiller" });
    // In columns the outline goes to the track and the filler stays solid. In bars below it is the
    // filler that is outlined: its end at 10 / 40 of 400 = 100 has the series colour, while points
    // inside and beyond it look the same.
    EXPECT_EQ(headless.pixel(100, 190), data->seriesColors[0]);
    EXPECT_EQ(headless.pixel(100, 100), 0xffffffu);
    EXPECT_EQ(headless.pixel(40, 100), data->voThemes.fontColorLegends);

    show<FillerHorizontalChartTavro>(
        { .rows = { "10", "40" }, .attributes = "appearance='Outline'", .chartName = "barFiller", .size = { 420, 200 } });
    EXPECT_EQ(track(0), QRectF(0, 117, 400, 66));
    EXPECT_EQ(headless.pixel(50, 150), headless.pixel(300, 150));
    EXPECT_EQ(headless.pixel(100, 150), data->seriesColors[0]);
}

TEST_F(BarTypes, CirclesStandAtTheirValuesAndBubblesGrowFromACorner)
{
    const Scene scene { .rows = { "0", "20", "40" }, .layout = "<items gap='0'/>", .animation = grows, .chartName = "bubbles", .size = { 300, 210 } };
    const auto circle = [this](int row) { return shape(row).toRect(); };
    show<BubbleChartTavro>(scene);
    // A bubble's value sets its height and its size: 0, 20 and 40 give diameters of 20, 60 and
    // 100, so even zero stays visible. While growing, the top left corner stays in place.
    EXPECT_EQ(circle(0), QRect(40, 189, 20, 20));
    EXPECT_EQ(circle(1), QRect(120, 100, 60, 60));
    EXPECT_EQ(circle(2), QRect(200, 10, 100, 100));
    play();
    advanceTo(0.5);
    EXPECT_EQ(circle(2).topLeft(), QPoint(200, 10));
    EXPECT_NEAR(circle(2).width(), 50, 2);

    show<ScatterChartTavro>(scene);
    // Scatter circles have one size, 14, whatever the value.
    EXPECT_EQ(circle(0), QRect(43, 195, 14, 14));
    play();
    advanceTo(0.6);
    // These grow around their centre: after 0.6 seconds 14 has become about 8, still centred on x
    // 150.
    EXPECT_EQ(circle(1), QRect(146, 106, 8, 8));
}

TEST_F(BarTypes, ASmallBubbleLeavesItsNameInSight)
{
    show<BubbleChartTavro>({ .rows = { "1", "40" },
        .layout = "<items gap='0'/><label show='true' hPosition='center' vPosition='bottom'/>",
        .chartName = "bubbles",
        .size = { 300, 300 } });
    EXPECT_GE(item(0).chartLabel()->textField()->boundsIn(chart).top(), shape(0).bottom());
    EXPECT_LE(item(0).chartLabel()->textField()->boundsIn(chart).bottom(), 300);
}

TEST_F(BarTypes, ColumnsRiseFromZeroOrHangBelowIt)
{
    Scene scene { .rows = { "60", "-20" }, .layout = "<items gap='0'/>", .animation = grows, .chartName = "columnAcrossZero", .size = { 200, 212 } };
    show<BarVerticalNegativeChartTavro>(scene);
    // The values span 80 units over 200 pixels, 2.5 each: 60 gives 150 and 20 gives 50. Two pixels
    // between the feet are left free, so the hanging column starts at 152.
    EXPECT_EQ(shape(0), QRectF(0, 0, 100, 150));
    EXPECT_EQ(shape(1), QRectF(100, 152, 100, 50));
    play();
    advanceTo(0.5);
    EXPECT_EQ(shape(0).bottom(), 150);
    EXPECT_EQ(shape(1).top(), 152);
    EXPECT_NEAR(shape(1).height(), 25, 1);

    scene.rows = { "-40", "-20" };
    show<BarVerticalNegativeChartTavro>(scene);
    // With only negative values the columns hang from the top, and 40 units fill the 200 pixels,
    // so 20 takes 100.
    EXPECT_EQ(shape(1), QRectF(100, 2, 100, 100));
}

TEST_F(BarTypes, ValuesAcrossZeroStandAtTheFarEndOfTheirColumns)
{
    Scene scene { .rows = { "60", "-40", "1" }, .chartName = "columnAcrossZero", .size = { 300, 400 } };
    scene.layout = "<value show='true' hPosition='center' vPosition='top'/><grid show='true' axisLine='true' axisThickness='2'/>";
    show<BarVerticalNegativeChartTavro>(scene);
    const auto column = [this](int row) { return item(row).chartGraphics()->bounds(); };
    // "top" means the far end of a column, so the value of a negative one stands below it.
    EXPECT_EQ(valueBox(0).bottom(), column(0).top());
    EXPECT_EQ(valueBox(1).top(), column(1).bottom());
    EXPECT_EQ(boxOf(data->arrAxisLine.at(0).get()).top(), shape(0).bottom());

    scene.layout = "<value show='true' hPosition='center' vPosition='top' inset='true'/>";
    show<BarVerticalNegativeChartTavro>(scene);
    EXPECT_TRUE(column(0).contains(valueBox(0)));
    EXPECT_TRUE(column(1).contains(valueBox(1)));
    EXPECT_EQ(valueBox(2).bottom(), column(2).top()) << "too short to hold it";
    EXPECT_EQ(item(2).chartValue()->fontColor(), data->voThemes.outerColorValueLabels[2]);
}

TEST_F(BarTypes, UprightValuesStandClearOfColumnsThatRiseOrHang)
{
    // Twelve rows of three values make 36 columns, too narrow for values written across, so they
    // are turned upright. The first value is negative and has to clear its column at the bottom.
    show<BarVerticalNegativeChartTavro>({ .rows = QList<QByteArray>(12, "-4989,4264,127"),
        .layout = "<value show='true' hPosition='center' vPosition='top'/>",
        .attributes = "prefix='€'",
        .chartName = "columnAcrossZero",
        .size = { 1000, 450 } });
    ASSERT_TRUE(chart->areValuesUpright());
    for (const int index : { 0, 1, 2 }) {
        const QRectF value = item(0, index).chartValue()->textField()->boundsIn(chart), column = shape(0, index);
        EXPECT_NEAR(index == 0 ? value.top() - column.bottom() : column.top() - value.bottom(), 2, 1) << index;
    }
}

TEST_F(BarTypes, KnobsStandAtTheirValuesAndCarryThem)
{
    Scene scene { .rows = { "50", "100" },
        .layout = "<items gap='0'/><value show='true' hPosition='center' vPosition='top' inset='true'/>",
        .chartName = "columnSlideCircle",
        .size = { 200, 300 } };
    show<SliderVerticalChartTavro>(scene);
    EXPECT_EQ(track(0).toRect(), QRectF(42.5, 50, 15, 200).toRect());
    // A value of 50 out of 100 puts the knob's centre at y 150, halfway along the track. The knob
    // is 80 across, so the shape starts at 110, and it reaches down to the foot of the track at
    // 250.
    EXPECT_EQ(shape(0).toRect(), QRect(10, 110, 80, 140));
    EXPECT_NEAR(boxOf(item(0).chartValue()).center().y(), 150, 1);
    scene.chartName = "columnSlideRoundedRect";
    show<SliderVerticalChartTavro>(scene);
    EXPECT_EQ(shape(1).toRect(), QRect(126, 10, 48, 240));
    scene.attributes = "suffix=' kg'";
    show<SliderVerticalChartTavro>(scene);
    // The longer text still has to fit the knob, which is 48 wide.
    EXPECT_LE(item(1).chartValue()->textWidth(), 48);
    // The scene is used again below, where a suffix would widen the values.
    scene.attributes.clear();

    scene.layout = "<items gap='0'/><value show='true' hPosition='right' vPosition='middle'/>";
    scene.chartName = "barSlideCircle";
    scene.size = { 400, 80 };
    show<SliderHorizontalChartTavro>(scene);
    // The centre of a knob stands at its value, so at the maximum half its 40 pixels stick out
    // past the track.
    EXPECT_NEAR(shape(1).right(), track(1).right() + 20, 0.01);
    EXPECT_NEAR(shape(0).right(), track(0).center().x() + 20, 1);
    EXPECT_GE(boxOf(item(0).chartValue()).left(), shape(0).right()) << "a value beside its knob stands clear of it";

    scene.size = { 300, 400 };
    show<SliderHorizontalChartTavro>(scene);
    // Rows are 200 high here. Knobs sized by the row alone would use up much of the 300 pixel
    // width and leave hardly any track.
    EXPECT_GT(track(1).width(), 2 * track(1).height()) << "two knobs leave a narrow chart its length";
}
