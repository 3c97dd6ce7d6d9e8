/*
 * Draws column and bar charts from small scenes and measures what comes out: the rectangles of the
 * items, the boxes of their names and values, and single pixels where a scale is broken. A scene
 * goes in through show, which draws the default chart unless a bar type is named; shape, item,
 * boxOf and data then read that chart. A later show puts another chart in its place, so a
 * rectangle needed for comparison is copied before it. For entrances the order is show, play,
 * advanceTo, and endings holds the seconds at which the chart reported its end.
 */
#include "charts/parts/chart_scene.h"
#include "charts/types/bar/bar_horizontal_chart.h"
#include "charts/types/bar/bar_horizontal_inverse_chart.h"

using namespace rillex;
using namespace rillex::charts;

namespace {

using BandSeries = ChartScene;

const QByteArray axis = "<grid show='true' gridValue='true' type='none'/>";
const QByteArray namesAndValues = "<label show='true' hPosition='left' vPosition='middle'/><value show='true' hPosition='right' vPosition='middle'/>";

} // namespace

TEST_F(BandSeries, TheGroupWidensWithTheGapAndWithManyRows)
{
    // The chart is 100 wide for each row, so the widths read as percentages of a row's room. Two
    // values share a group of 80, which leaves 40 for each. With a gap of 1 the group takes 60 at
    // 7 rows and 78 at 12; at 10 rows it is 60 + 18 / 3 = 66.
    const struct {
        int rows;
        QByteArray values;
        QByteArray gap;
        int width;
    } cases[] {
        { 4, "1", "0.5", 80 },
        { 4, "1,2", "1", 40 },    // several values take 0.8
        { 7, "1", "1", 60 },
        { 10, "1", "1", 66 },     // a third of the way to 0.78
        { 12, "1", "1", 78 },
    };
    for (const auto& [rows, values, gap, width] : cases) {
        show({ .rows = QList<QByteArray>(rows, values), .layout = "<items gap='" + gap + "'/>", .size = { rows * 100, 210 } });
        EXPECT_NEAR(shape(0).width(), width, 1) << rows << ' ' << values.data();
    }
}

TEST_F(BandSeries, RowsOfDifferentLengthsShareOneScale)
{
    // Both shapes stand for 40, one as the third value of its row and one alone in its row.
    // Comparing whole sizes covers the length and the thickness, so a short row may not spread its
    // item over the room of the values it lacks.
    show({ .rows = { "10,20,40", "40" }, .layout = "<value show='true' hPosition='center' vPosition='top'/>" });
    EXPECT_EQ(shape(1).size(), shape(0, 2).size());

    show<BarHorizontalChartTavro>({ .rows = { "10,20,40", "40" }, .layout = namesAndValues, .chartName = "barRectangle", .size = { 400, 600 } });
    EXPECT_EQ(shape(1).size(), shape(0, 2).size());
}

TEST_F(BandSeries, IconsShareAnItemsThickness)
{
    // Width, number of icons, and their size in whole pixels: the icons divide the thickness, as
    // in 130 / 3 = 43.
    const int cases[][3] { { 30, 1, 30 }, { 100, 2, 50 }, { 130, 3, 43 }, { 250, 5, 50 } };
    for (const auto [width, count, size] : cases) {
        show({ .rows = { "1" }, .layout = "", .size = { width, 210 } });
        EXPECT_EQ(data->objBarIcon.iconSet, count);
        EXPECT_EQ(data->objBarIcon.iconSize, size);
    }
}

TEST_F(BandSeries, TheLargestValueFillsTheRangeWithABreakAlsoUnderARaisedMaximum)
{
    // Below the break 4 and 2 keep one scale of 40 pixels a unit, hence 160 and 80, while 5200
    // takes the full 200. A custom maximum of 20000 must not lower any of them.
    for (const QByteArray range : { "", "rangeType='custom' maxValue='20000'" }) {
        show({ .rows = { "5200", "4", "2" }, .layout = "<items gap='1'/>" + axis, .attributes = range, .size = { 300, 210 } });
        EXPECT_EQ(shape(0).height(), 200);
        EXPECT_EQ(shape(1).height(), 160);
        EXPECT_EQ(shape(2).height(), 80);
        // Three rows in 300 pixels put the middle of the first column at x 50. The break is white
        // at y 47 and the column has its colour again 4 pixels above and below.
        EXPECT_EQ(headless.pixel(50, 47), 0xffffffu);
        EXPECT_EQ(headless.pixel(50, 43), data->seriesColors[0]);
        EXPECT_EQ(headless.pixel(50, 51), data->seriesColors[0]);
    }
}

TEST_F(BandSeries, WithoutAnAxisNoScaleIsCut)
{
    // On an unbroken scale 4 would be 200 * 4 / 5200, about 0.15 pixels high; an item that has a
    // value still gets one pixel.
    show({ .rows = { "5200", "4" }, .size = { 200, 210 } });
    EXPECT_EQ(shape(0).height(), 200);
    EXPECT_EQ(shape(1).height(), 1);
}

TEST_F(BandSeries, AnEntranceEndsWithTheSlowestRow)
{
    show({ .rows = { "40", "1" },
        .layout = "<value show='true' hPosition='center' vPosition='top'/>",
        .animation = "<item><animation duration='2'/></item><value><animation animationType='moveAlongBtoT' duration='2'/></value>" });
    // The clock runs a second past the expected end, so a second report would be counted too.
    play();
    advanceTo(3);
    ASSERT_EQ(endings.size(), 1);
    EXPECT_NEAR(endings[0], 2, 0.04);
}

TEST_F(BandSeries, TheBreakOpensAfterTheEntranceAndLeavesAnInsetValueWhole)
{
    show<BarHorizontalChartTavro>({ .rows = { "4", "5000" },
        .layout = "<value show='true' hPosition='left' vPosition='middle' inset='true'/>" + axis,
        .animation = "<item><animation duration='1'/></item>",
        .chartName = "barRectangle",
        .size = { 320, 200 } });
    // One pixel inside the corner of the value's box the bar must show its own colour; white there
    // would mean that the break cuts through the value.
    const QPoint underValue = boxOf(item(1).chartValue()).topLeft().toPoint() + QPoint(1, 1);
    EXPECT_EQ(headless.pixel(underValue.x(), underValue.y()), data->seriesColors[1]);
    play();
    // The second row lies in the upper half, around y 50. Shortly before the item's second is over
    // the bar is whole at x 242, later the break is there. The end at 1.2 includes 0.2 seconds
    // after the bar has grown.
    advanceTo(0.95);
    EXPECT_EQ(headless.pixel(242, 50), data->seriesColors[1]);
    advanceTo(2);
    EXPECT_EQ(headless.pixel(242, 50), 0xffffffu);
    ASSERT_EQ(endings.size(), 1);
    EXPECT_NEAR(endings[0], 1.2, 0.04);
}

TEST_F(BandSeries, InverseBarsAndTheirLabelsAreTheMirrorOfBars)
{
    // Mirroring turns x into 600 - x, so the former right edge of a label gives its new left edge,
    // while y and size stay.
    for (const QByteArray values : { "40", "40,10" }) {
        const Scene scene { .rows = { values, "20" }, .layout = namesAndValues, .chartName = "barRectangle", .size = { 600, 200 } };
        show<BarHorizontalChartTavro>(scene);
        const QRectF bar = shape(1);
        const QRectF label = boxOf(item(1).chartLabel());
        EXPECT_LE(label.right(), bar.left());

        show<BarHorizontalInverseChartTavro>(scene);
        EXPECT_EQ(shape(1).right(), 600 - bar.left()) << values.data();
        EXPECT_EQ(boxOf(item(1).chartLabel()), QRectF(600 - label.right(), label.y(), label.width(), label.height())) << values.data();
        EXPECT_EQ(boxOf(item(1).chartValue()).right(), shape(1).left() - 5);
    }
}

TEST_F(BandSeries, ARowOfValuesAboveTheBarsTakesFromTheirThickness)
{
    show<BarHorizontalChartTavro>({ .rows = { "1,2,3,4" },
        .layout = "<items gap='0.5'/><value show='true' hPosition='center' vPosition='top' itemBasedHPos='true'/>",
        .chartName = "barRectangle",
        .size = { 400, 200 } });
    // Within a row the first value is uppermost and each further bar starts 31 lower, which puts
    // the fourth at 54 + 93 = 147.
    EXPECT_EQ(shape(0, 0).top(), 54);
    EXPECT_EQ(shape(0, 3).top(), 54 + 3 * 31);
}

TEST_F(BandSeries, AHighlightsCalloutStaysInsideTheChart)
{
    // Packs position, side and vertical place into one text, so that a failure shows them all
    // together.
    const auto placeOf = [this](int row) {
        const CalloutPlace place = item(row).getHighlightCalloutPosition(100, 60);
        return u"%1 %2 %3 %4"_s.arg(place.x).arg(place.y).arg(place.pointerSide, place.calloutVPos);
    };
    show({ .rows = { "4", "20", "0", "40" } });
    EXPECT_EQ(placeOf(0), u"80 130 left bottom"_s);
    EXPECT_EQ(placeOf(1), u"180 80 left middle"_s);
    EXPECT_EQ(placeOf(3), u"220 30 right top"_s);

    // A width of 320 leaves room for a box of 100 at x 200. The last row is the uppermost, so its
    // box goes below the bar.
    show<BarHorizontalChartTavro>({ .rows = { "2", "30", "60" }, .chartName = "barRectangle", .size = { 320, 300 } });
    EXPECT_EQ(placeOf(0), u"10 157 top left"_s);
    EXPECT_EQ(placeOf(1), u"100 57 top center"_s);
    EXPECT_EQ(placeOf(2), u"200 83 bottom right"_s);
}

TEST_F(BandSeries, WrappedNamesAreWholeWhicheverIsTheWidest)
{
    // Each name has at most 75 pixels. The first is the longer text but can wrap between words;
    // the second is a single word and has to fit on one line.
    show({ .rows = { "1", "2" }, .layout = "<label show='true' hPosition='center' vPosition='bottom'/>", .size = { 150, 500 } },
        [](VOChartData& data) { data.seriesNames = { u"Up the old mill lane"_s, u"Waterworks"_s }; });
    EXPECT_EQ(item(1).chartLabel()->numLines(), 1);
    EXPECT_GT(item(0).chartLabel()->numLines(), 1);
    EXPECT_LE(item(0).chartLabel()->textHeight(), item(0).chartLabel()->height());
}

TEST_F(BandSeries, ValuesCanBeReadHoweverNarrowTheirItemsAre)
{
    const QByteArray above = "<value show='true' hPosition='center' vPosition='top'/>";
    const auto check = [this](const char* kind) {
        // Holds the digits met so far, so each new value is compared with all earlier ones. The 3
        // pixels taken off each side keep the empty margin of a text field from counting as an
        // overlap.
        QList<QRectF> values;
        for (const BaseSeries* row : chart->arrItems) {
            for (const BaseSeriesItem* item : row->arrItems) {
                const TextFieldSprite& value = *item->chartValue();
                const QRectF digits = value.textField()->boundsIn(chart).adjusted(3, 3, -3, -3);
                EXPECT_GE(value.fontSize(), 10) << kind;
                EXPECT_TRUE(boxOf(&value).contains(digits)) << kind << ' ' << value.text().toStdString() << digits << boxOf(&value);
                EXPECT_TRUE(std::ranges::none_of(values, [&](const QRectF& other) { return other.intersects(digits); })) << kind;
                values.append(digits);
            }
        }
    };
    // Thirty values share 600 pixels, at most 20 for each, though a text such as 4100 with its
    // suffix needs more. Lying bars get 450 / 30 = 15 pixels of height at most.
    const Scene scene { .rows = QList<QByteArray>(10, "4100,800,3"), .layout = above, .attributes = "suffix=' hrs'", .size = { 600, 400 } };
    show(scene);
    check("column");
    Scene lying { .rows = scene.rows, .layout = namesAndValues, .attributes = scene.attributes, .chartName = "barRectangle", .size = { 600, 450 } };
    show<BarHorizontalChartTavro>(lying);
    check("bar");
    show<BarHorizontalInverseChartTavro>(lying);
    check("inverse bar");
}
