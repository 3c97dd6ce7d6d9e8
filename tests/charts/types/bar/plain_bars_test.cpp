/*
 * Checks where plain columns and horizontal bars lie, how they are painted and how they grow. A
 * test shows a Scene, compares each row's rectangle or single pixels with fixed coordinates, and
 * for an entrance calls play() first and then moves the clock with advanceTo(). The two horizontal
 * charts are given the same rows, so their expected rectangles differ by the side on which the
 * base lies.
 */
#include "charts/parts/chart_scene.h"
#include "charts/types/bar/bar_horizontal_chart.h"
#include "charts/types/bar/bar_horizontal_inverse_chart.h"

using namespace rillex;
using namespace rillex::charts;

namespace {

using PlainBars = ChartScene;

// The largest value spans 300 pixels, so 60 gives a width of 300, 30 gives 150 and the zero row
// gives 0.
const Scene bars { .rows = { "60", "30", "0" }, .chartName = "barRectangle", .size = { 320, 300 } };
const QByteArray grows = "<item><animation duration='1'/></item>";

} // namespace

TEST_F(PlainBars, ColumnsStandOnTheBaseInTheMiddleOfTheirSlots)
{
    show();
    // Tops and heights change by the same 50, so each bottom is at 210. Row 3, for one, is at
    // (320, 10) with a size of 60 x 200, which makes (350, 100) a point well inside it. A 60 pixel
    // column leaves 20 on both sides of its 100 pixel slot.
    for (int row = 0; row < 4; ++row)
        EXPECT_EQ(shape(row), QRectF(20 + 100 * row, 160 - 50 * row, 60, 50 + 50 * row));
    EXPECT_TRUE(chart->drawn());
    EXPECT_EQ(headless.pixel(350, 100), data->seriesColors[3]);
}

TEST_F(PlainBars, BarsRunFromTheirBaseWithTheFirstRowLowest)
{
    show<BarHorizontalChartTavro>(bars);
    EXPECT_EQ(shape(0), QRectF(0, 217, 300, 66));
    EXPECT_EQ(shape(1), QRectF(0, 117, 150, 66));
    EXPECT_EQ(shape(2).width(), 0);
    EXPECT_TRUE(chart->drawn());

    show<BarHorizontalInverseChartTavro>(bars);
    // Here the base is the right edge at x = 320: 20 + 300 and 170 + 150 both end there.
    EXPECT_EQ(shape(0), QRectF(20, 217, 300, 66));
    EXPECT_EQ(shape(1), QRectF(170, 117, 150, 66));
    EXPECT_TRUE(chart->drawn());
}

TEST_F(PlainBars, ZerosAreColumnsOfOnePixelAndStillPlay)
{
    show({ .rows = { "0", "0" },
        .layout = "<value show='true' hPosition='center' vPosition='top'/>",
        .animation = grows + "<value><animation animationType='moveAlongBtoT' duration='1'/></value>" });
    // A zero still has a height of 1 on the usual base at 210.
    EXPECT_EQ(shape(1).height(), 1);
    EXPECT_EQ(shape(1).bottom(), 210);
    play();
    advanceTo(3);
    // An ASSERT, since the next line reads endings[0]. Item and value have a duration of 1 each,
    // and an end near 1 rather than 2 shows that they run side by side.
    ASSERT_EQ(endings.size(), 1);
    EXPECT_NEAR(endings[0], 1, 0.02);
}

TEST_F(PlainBars, BarsGrowFromTheirBase)
{
    Scene scene = bars;
    scene.animation = grows;
    show<BarHorizontalChartTavro>(scene);
    play();
    advanceTo(0.5);
    EXPECT_NEAR(shape(0).right(), 150, 1);

    show<BarHorizontalInverseChartTavro>(scene);
    play();
    EXPECT_TRUE(shape(0).isEmpty());
    advanceTo(0.5);
    // Half of 300 is grown, so the left edge is at 320 - 150 = 170 while the right edge stays on
    // the base.
    EXPECT_NEAR(shape(0).left(), 170, 1);
    EXPECT_EQ(shape(0).right(), 320);
    advanceTo(1.1);
    EXPECT_EQ(shape(1), QRectF(170, 117, 150, 66));
}

TEST_F(PlainBars, AnInverseBarThatOvershootsStaysVisible)
{
    Scene scene = bars;
    scene.animation = "<item><animation duration='1' ease='Back.easeOut'/></item>";
    show<BarHorizontalInverseChartTavro>(scene);
    play();
    advanceTo(0.5);
    // Back.easeOut runs past its target before it settles. With the customary overshoot of 1.70158
    // it is at about 1.088 half way, which makes the bar about 326 wide.
    EXPECT_GT(shape(0).width(), 300);
}

TEST_F(PlainBars, OutlinesAreHollowAndCombinedColumnsTranslucent)
{
    show({ .attributes = "appearance='Outline'" });
    // The middle of the last column shows the white background, while x = 320 is on its left edge
    // and has the series colour.
    EXPECT_EQ(headless.pixel(350, 100), 0xffffffu);
    EXPECT_EQ(headless.pixel(320, 100), data->seriesColors[3]);

    show({}, [](VOChartData& data) { data.hasCombinationChart = true; });
    // Half transparent on white means the mean of the series' blue and 255.
    EXPECT_NEAR(qBlue(headless.pixel(350, 100)), (qBlue(data->seriesColors[3]) + 255) / 2, 1);
}

TEST_F(PlainBars, StripesCoverTheShapeOnlyInTheHighlightsColour)
{
    QImage pattern(2, 2, QImage::Format_ARGB32_Premultiplied);
    pattern.fill(Qt::black);
    for (const QByteArray appearance : { "Solid", "Outline" }) {
        show({ .attributes = "appearance='" + appearance + "'" });
        item(1).chartHighlightGraphics(pattern);
        // Row 1 covers y from 110 to 210, so the first point is inside it and the second 10 pixels
        // above. The pattern is black, yet the highlight's colour is expected: the pattern tells
        // where to paint, not in which colour.
        EXPECT_EQ(headless.pixel(150, 150), data->voThemes.voHighlight.highlightItemColor) << appearance.data();
        EXPECT_EQ(headless.pixel(150, 100), 0xffffffu);
    }
}
