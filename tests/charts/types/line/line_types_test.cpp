/*
 * Lays out line, curve, dashed, area and across-zero charts on a headless stage and checks where
 * their dots, segments, texts and pixels stand at chosen moments. A typical case calls show(),
 * keeps the resting positions it needs, then play() and advanceTo(), and reads the recorded
 * endings. Resting positions have to be read before play(), because the dots themselves move
 * during an entrance. Still cases leave out play() and read the layout directly.
 */
#include "charts/parts/chart_scene.h"
#include "charts/types/line/curve_line_chart.h"
#include "charts/types/line/line_chart.h"
#include "charts/types/line/line_negative_chart.h"
#include "charts/view/editing/chart_selector.h"

using namespace rillex;
using namespace rillex::charts;

namespace {

// One second for each item, so that moments in the entrance can be worked out from the row number.
const QByteArray grows = "<item><animation duration='1'/></item>";
const QByteArray values = "<value show='true' hPosition='center' vPosition='top'/>";

class LineTypes : public ChartScene {
protected:
    LineTypes()
    {
        preloadPointClips({});
        HeadlessStage::settle();
    }

    // The dot's own origin in chart coordinates. It needs a point object, which a line drawn with
    // header='true' lacks, so such cases work with segment() instead.
    QPointF dot(int row, int line = 0) const { return item(row, line).mcPointObject()->mapTo(chart, {}); }
    double drawnPart(int row, int line = 0) const { return item<PointItem>(row, line).numPointInterpolateValue(); }
    // Takes chart coordinates as stage coordinates and rounds to the nearest whole pixel.
    quint32 pixel(QPointF point) { return headless.pixel(qRound(point.x()), qRound(point.y())); }
};

} // namespace

TEST_F(LineTypes, AreDrawnSegmentBySegmentAndLineByLine)
{
    show<LineChartTavro>({ .rows = { "10,20", "40,30", "20,10" }, .animation = grows, .chartName = "lineSolid" });
    // The middle between two neighbouring dots of the second line lies on its segment, so the
    // series colour must be there before anything plays.
    EXPECT_EQ(pixel((dot(0, 1) + dot(1, 1)) / 2), data->seriesColors[1]);
    play();
    // Each segment takes one second after the one before it: at 1.5 the first is complete, the
    // second is half drawn and the third has not begun.
    advanceTo(1.5);
    EXPECT_EQ(drawnPart(0), 1);
    EXPECT_NEAR(drawnPart(1), 0.5, 0.04);
    EXPECT_EQ(item(1).mcPointObject()->alpha(), 1);
    EXPECT_EQ(item(2).mcPointObject()->alpha(), 0);
    // The second line waits for the whole first line, so nothing of it is drawn yet.
    EXPECT_TRUE(shape(0, 1).isEmpty());
    advanceTo(7);
    ASSERT_EQ(endings.size(), 1);
    // Two lines of three rows at one second each make 6 seconds. The clock was moved to 7 so that
    // the ending is surely past.
    EXPECT_NEAR(endings[0], 6, 0.12);
    EXPECT_EQ(item(0).mcPointObject()->currentFrame(), 30);
}

TEST_F(LineTypes, TheArrowHeadRidesTheTipAndPointsAlongIt)
{
    show<LineChartTavro>({ .rows = { "40", "20", "20" }, .animation = grows, .attributes = "header='true'", .chartName = "lineSolid" });
    const DisplayObject& head = *data->lineHeader.get();
    const QLineF first = item<PointItem>(0).segment();
    EXPECT_FALSE(item(0).mcPointObject());
    // The last two values are equal, so the line ends level. The head is turned by 90 against the
    // direction of its segment, which leaves exactly 90 here.
    EXPECT_NEAR(head.rotation(), 90, 1e-6) << "also before any entrance";
    play();
    advanceTo(0.5);
    // Halfway through the first second the tip is at the middle of the first segment, give or take
    // 4 pixels.
    EXPECT_LT(QLineF(head.mapTo(&item(0), {}), first.center()).length(), 4);
    // QLineF counts angles counter-clockwise while the stage turns clockwise, hence 360 minus the
    // angle. A segment falling by 30 degrees has the angle 330 and gives a rotation of 120.
    EXPECT_NEAR(head.rotation(), 90 + 360 - first.angle(), 0.5);
}

TEST_F(LineTypes, DashesStopShortOfTheDots)
{
    show<DashLineChartTavro>({ .rows = { "10", "10" }, .chartName = "lineDashed" });
    QString run;
    // Looks at x = 116, 124, 132, 140 and 148 on a level line. Anything that is not white counts
    // as ink, and the gaps at both ends of the run are what keep the dashes off the dots.
    for (int x = 116; x < 156; x += 8)
        run += pixel({ double(x), dot(0).y() }) == 0xffffff ? u'.' : u'#';
    EXPECT_EQ(run, u".#.#.");
}

TEST_F(LineTypes, ACurveIsTheSameHoweverFastItWasDrawn)
{
    for (const bool animates : { true, false }) {
        show<CurveLineChartTavro>({ .rows = { "0", "40", "10" }, .attributes = "header='true'", .chartName = "lineCurved", .size = { 600, 210 } },
            [&](VOChartData& data) { data.setBoolAnimation(animates); });
        // A deep copy, since it has to outlast the drawing that follows.
        const QImage atRest = headless.picture().copy();
        const QLineF ends = item<PointItem>(0).segment();
        EXPECT_EQ(pixel(item(0).toStage(ends.pointAt(0.25))), 0xffffffu) << "it is no straight line";
        play();
        advanceTo(5);
        ASSERT_EQ(endings.size(), 1);
        // Time follows length here: each segment is cut to whole pixels, 250 of them take a
        // second, and the last value adds 0.4. A line of 500 pixels would end at 2.4 seconds, and
        // at 0 without animation.
        const double pixels = std::trunc(ends.length()) + std::trunc(item<PointItem>(1).segment().length());
        EXPECT_NEAR(endings[0], animates ? pixels / 250 + 0.4 : 0, 0.06) << "the last value fades in later than the line ends";
        EXPECT_TRUE(headless.picture() == atRest);
    }
}

TEST_F(LineTypes, AnAreaRisesInAWaveWithItsEdgesJoined)
{
    show<AreaChartTavro>({ .rows = { "0", "50", "100" }, .animation = grows, .chartName = "areaFilled" });
    // The first value is 0, so rest[0] also gives the height from which the others rise.
    const QList<QPointF> rest { dot(0), dot(1), dot(2) };
    play();
    advanceTo(1);
    EXPECT_NEAR(dot(1).y(), (rest[0].y() + rest[1].y()) / 2, 2);
    // Both neighbours must take their edge from the same moving dot; if either used the resting
    // height, a step would show between them.
    EXPECT_EQ(shape(0).top(), dot(1).y());
    EXPECT_EQ(shape(1).top(), std::min(dot(1).y(), dot(2).y()));
    // A moment at which the second dot has arrived and the third is still below its place, which
    // shows that the rows do not move together.
    advanceTo(1.78);
    EXPECT_EQ(dot(1), rest[1]);
    EXPECT_GT(dot(2).y(), rest[2].y());
    advanceTo(3);
    ASSERT_EQ(endings.size(), 1);
    EXPECT_NEAR(endings[0], 2.5, 0.02);
}

TEST_F(LineTypes, AnAreaHasNoSeamsWhereItsRowsMeetBetweenPixels)
{
    // Half a pixel of offset puts the border between two rows inside a pixel column, where two
    // softened edges could let the ground through.
    show<AreaChartTavro>({ .rows = { "90", "100", "80" }, .chartName = "areaFilled" })->setX(0.5);
    headless.advance(40);
    const QPoint inside = (dot(1) + QPointF(0, 40)).toPoint();
    const quint32 fill = headless.pixel(inside.x() - 10, inside.y());
    EXPECT_NE(fill, 0xffffffu);
    // Thirteen neighbouring pixels across the border must equal the one taken 10 to the left, well
    // inside the first area.
    for (int aside = -6; aside <= 6; ++aside)
        EXPECT_EQ(headless.pixel(inside.x() + aside, inside.y()), fill) << aside;
}

TEST_F(LineTypes, AnAreasCalloutGoesBelowOnlyWhereItWouldCrossTheTop)
{
    show<AreaChartTavro>({ .rows = { "0", "10", "100" }, .chartName = "areaFilled", .size = { 900, 400 } });
    // The value 10 leaves room for the place 145 above its dot. The dot of 100 is too near the top
    // for that, so its callout goes 30 below.
    EXPECT_EQ(item(1).getHighlightCalloutPosition(200, 100).y, dot(1).y() - 145);
    EXPECT_EQ(item(2).getHighlightCalloutPosition(200, 100).y, dot(2).y() + 30);
}

TEST_F(LineTypes, ACalloutThatGivesWayStaysNearItsPoint)
{
    show<LineChartTavro>({ .rows = { "1340", "5820", "960", "3275", "4410" },
        .layout = "<value show='true' hPosition='center' vPosition='top' callout='true'/>",
        .attributes = "suffix=' L'",
        .chartName = "lineSolid",
        .size = { 700, 300 } });
    for (int row = 0; row < 5; ++row) {
        const QRectF callout = boxOf(item<PointItem>(row).chartCallout());
        // The gap between callout and dot may be at most the callout's own height. A callout
        // reaching below its dot gives a negative gap and passes too.
        EXPECT_LE(dot(row).y() - callout.bottom(), callout.height()) << row;
    }
}

TEST_F(LineTypes, AValueThatMovesOntoAnAreaHasAGroundOfItsOwn)
{
    // The dip between two high neighbours in a narrow chart pushes the middle value under its dot
    // and onto the area, where it gets a child named tag as its ground. The first value needs
    // none.
    show<AreaChartTavro>({ .rows = { "99", "20", "99" }, .layout = values, .chartName = "areaFilled", .size = { 160, 300 } });
    EXPECT_GT(boxOf(item(1).chartValue()).top(), dot(1).y());
    EXPECT_TRUE(item(1).chartValue()->childNamed(u"tag"_s));
    EXPECT_FALSE(item(0).chartValue()->childNamed(u"tag"_s));
}

TEST_F(LineTypes, TheNextRowsAreaCoversNoValue)
{
    show<AreaChartTavro>({ .rows = { "9110", "9190", "10470", "11010", "11370", "13200", "13630", "14690" },
        .layout = values,
        .attributes = "suffix=' kWh'",
        .chartName = "areaFilled",
        .size = { 250, 500 } });
    int onAreas = 0;
    // The last row is left out because it has no next row to hide.
    for (int row = 0; row < 7; ++row) {
        const TextFieldSprite& value = *item(row).chartValue();
        if (!value.childNamed(u"tag"_s))
            continue;
        const QRectF text = boxOf(value.textField());
        const auto pixels = [&] {
            QList<quint32> along;
            for (double x = text.left() + 4; x < text.right() - 4; ++x)
                along.append(pixel({ x, text.center().y() }));
            return along;
        };
        // The text is read with the next row shown and again with it hidden. Equal pixels mean
        // that its area was not painted over the text. The row is shown again afterwards, so the
        // following pass starts from the full chart.
        const QList<quint32> shown = pixels();
        chart->arrItems[row + 1]->setVisible(false);
        EXPECT_EQ(pixels(), shown) << row;
        chart->arrItems[row + 1]->setVisible(true);
        ++onAreas;
    }
    // Values without a tag are skipped, so this makes sure that at least one was compared.
    EXPECT_GT(onAreas, 0);
}

TEST_F(LineTypes, AcrossZeroTheFurthestValueReachesTheEdge)
{
    show<LineNegativeChartTavro>({ .rows = { "0.4", "-0.3" }, .chartName = "lineAcrossZero", .size = { 400, 226 } });
    ASSERT_EQ(item(0).height(), 200);
    // The furthest value, 0.4, takes the upper 100 of 200 and puts zero at 100; then -0.3 lies 0.3
    // / 0.4 * 100 = 75 below it, at 175. The rows are 200 wide, with centres at 100 and 300.
    EXPECT_EQ(item<PointItem>(0).segment(), QLineF(100, 0, 300, 175));

    const Scene scene { .rows = { "4", "-4", "1" },
        .layout = values + "<label show='true' hPosition='center' vPosition='bottom'/>",
        .chartName = "areaAcrossZero",
        .size = { 600, 400 } };
    for (const bool isArea : { true, false }) {
        // The casts to void give both branches of the conditional one type.
        isArea ? void(show<AreaNegativeChartTavro>(scene)) : void(show<LineNegativeChartTavro>(scene));
        // Texts stand on the side that points away from zero: above a positive dot, below a
        // negative one.
        EXPECT_LT(boxOf(item(0).chartValue()).bottom(), dot(0).y());
        EXPECT_GT(boxOf(item(1).chartValue()).top(), dot(1).y());
        for (int row = 0; row < 2; ++row) {
            EXPECT_TRUE(chart->rectBounds().contains(boxOf(item(row).chartValue())));
            EXPECT_FALSE(boxOf(item(row).chartLabel()).intersects(boxOf(item(row).chartValue())));
            EXPECT_NEAR(boxOf(item(row).chartLabel()).center().x(), dot(row).x(), 1);
        }
    }
}

TEST_F(LineTypes, AnAreaAcrossZeroGrowsOutOfTheZeroLine)
{
    show<AreaNegativeChartTavro>({ .rows = { "4", "-4" }, .chartName = "areaAcrossZero" });
    // 4 and -4 are equally far from zero, so the zero line is midway between their resting dots.
    const double zero = (dot(0).y() + dot(1).y()) / 2, lowest = dot(1).y();
    play();
    EXPECT_NEAR(dot(1).y(), zero, 1);
    advanceTo(0.8);
    EXPECT_LT(dot(0).y(), zero);
    EXPECT_GT(dot(1).y(), zero);
    EXPECT_LT(dot(1).y(), lowest);
}

TEST_F(LineTypes, ADotAcrossZeroCanBePicked)
{
    show<LineNegativeChartTavro>({ .rows = { "4", "-2" }, .chartName = "lineAcrossZero" })->setIsEditable(true);
    headless.click(dot(1).x(), dot(1).y());
    EXPECT_TRUE(item(1).selected());
    headless.click(dot(0).x(), dot(0).y());
    EXPECT_TRUE(item(0).selected());
    EXPECT_FALSE(item(1).selected());
    // The selector is one shared instance, so the selection is dropped here lest it reach into the
    // next case.
    ChartSelector::instance().setSelectedItem(nullptr);
}
