/*
 * Checks charts that show a value with a picture clip, which is moved to the value, filled up to
 * it or set to a frame. A test calls show() with a chart's name and rows, in some cases after
 * useAsset() has replaced the clip, and placed() then gives one row a fixed size and value edge.
 * Clips are measured in their item's coordinates, and entrances by frame numbers and by the
 * seconds that finish() returns.
 */
#include "charts/types/picture/picture_stage.h"

using namespace rillex;
using namespace rillex::charts;

namespace {

class ClipCharts : public PictureStage {
protected:
    // Goes up to the series item that holds the part, so that pieces nested inside a clip can also
    // be compared with the item's own width, height and label.
    QRectF boundsOf(const DisplayObject* part) { return part->boundsIn(part->ancestor<BaseSeriesItem>()); }
};

} // namespace

TEST_F(ClipCharts, APictureEndsAtItsValueAndIsStretchedOnlyWhereItIsTooShort)
{
    show("columnWaterTower", { "1" });
    // With the value at y = 500 the picture keeps its height of 520 and hangs out below the item's
    // foot at 600. With the value at 20 it would end at 540, short of the foot, so it is stretched
    // to 580.
    placed(0, { 100, 600 }, 500);
    EXPECT_EQ(boundsOf(&clip(0)), QRectF(4, 500, 92, 520));
    placed(0, { 100, 600 }, 20);
    EXPECT_EQ(boundsOf(&clip(0)), QRectF(4, 20, 92, 580));
    // The mask is the item's own area and hides what hangs out below the foot.
    EXPECT_EQ(clip(0).mask()->bounds(), QRectF(0, 0, 100, 600));

    show("barTrain", { "1" });
    placed(0, { 1000, 60 }, 300);
    // The train's right end is at its value, -600 + 900 = 300, and the rest runs out past the base
    // on the left.
    EXPECT_EQ(boundsOf(&clip(0)), QRectF(-600, 3, 900, 54));

    show("columnPositionAnimatedPlane", { "1" });
    placed(0, { 100, 270 }, 70);
    EXPECT_EQ(boundsOf(&clip(0)), QRectF(20, 70, 60, 270));
}

TEST_F(ClipCharts, ABottleIsSlimmerBeforeItHidesItsNeighbour)
{
    show("columnBottleSizes", QList<QByteArray>(6, "50"), {}, { 400, 480 });
    // The distance between the left edges of two neighbouring items is the room that a bottle has
    // before it covers the next one.
    EXPECT_LT(boundsOf(&clip(0)).width(), item(1).mapTo(&series(), {}).x() - item(0).mapTo(&series(), {}).x());
    EXPECT_NEAR(boundsOf(&clip(0)).height(), item(0).height(), 2);
}

TEST_F(ClipCharts, AValueStandsCloseAboveAGlassThatIsLowInItsNarrowColumn)
{
    show("columnGlass", QList<QByteArray>(7, "50"), "layoutMap='vesselFrames'", { 480, 540 });
    // Positive as long as the label ends above the glass; both are measured within the same item.
    const double gap = boundsOf(&clip(0)).top() - item(0).chartValue()->rectBounds().bottom();
    EXPECT_GE(gap, 0);
    EXPECT_LT(gap, 20);
}

TEST_F(ClipCharts, AHoseIsNoThickerThanItsBar)
{
    show("barHose", QList<QByteArray>(10, "50"), {}, { 1600, 400 });
    EXPECT_LE(boundsOf(&clip(0)).height(), item(0).height());
    EXPECT_NEAR(boundsOf(&clip(0)).width(), item(0).width(), 1);
}

TEST_F(ClipCharts, PicturesWithoutABreakHaveAnEvenGridUnderALimitCut)
{
    for (const QByteArray name : { "columnGlass", "columnTree", "columnCoins", "barHose" }) {
        SCOPED_TRACE(name.data());
        show(name, { "4", "5000", "2" }, "showGrid='true' gridValue='true' gridLine='true'");
        // The labels of both directions are joined, so that one check serves the columns and the
        // horizontal hose.
        QStringList grid;
        for (const Weak<DisplayObject>& label : data().arrVGridValue + data().arrHGridValue)
            grid += as<TextFieldSprite>(label.get())->text();
        EXPECT_EQ(grid.join(u' '), u"1K 2K 3K 4K 5K"_s);
        // On a scale up to 5000 both 4 and 2 come to less than a thousandth, so the two labels
        // have to sit at practically the same place in their items.
        EXPECT_LT(QLineF(item(0).chartValue()->rectBounds().center(), item(2).chartValue()->rectBounds().center()).length(), 2);
    }
}

TEST_F(ClipCharts, TheGridReadsWhereThePicturesEndHoweverNarrowTheyAre)
{
    for (const QByteArray name : { "columnGlass", "columnTree" }) {
        show(name, { "50", "60", "100", "80", "10", "30", "60" });
        const BaseSeriesItem& full = item(2);
        // The item's foot in the chart's coordinates, from which lengthInGrid() is subtracted
        // below.
        const double base = full.mapTo(full.chart(), { 0, full.height() }).y();
        const DisplayObject* colored = clip(2).childNamed(ChartConstants::STR_COLOR_OBJ);
        // A clip with a coloured part keeps its full outline, so the mask of that part tells where
        // the value ends. Without such a part the clip itself ends there.
        const QRectF shown = (colored ? *colored->mask() : clip(2)).boundsIn(full.chart());
        EXPECT_NEAR(base - full.chart()->lengthInGrid(100), shown.top(), 3) << name.data();
    }
}

TEST_F(ClipCharts, EveryVesselIsFilledFromItsBaseUpToItsValue)
{
    for (const QByteArray name : { "columnRainGauge", "columnBottle", "columnHydrant", "columnTumbler", "columnCistern", "columnBottleSizes",
             "gaugeSightGlass", "barGlassPipe", "barRiver", "barArrow", "barDropRow" }) {
        show(name, { "80", "80", "80", "80", "80" }, outOf100);
        const BaseSeriesItem& vessel = item(0);
        // Takes a share of the scale counted from the base and looks for the series colour in
        // steps of 5% across the vessel. One hit is enough, since a vessel need not be filled over
        // its whole width.
        const auto isFilledAt = [&](double share) { // anywhere across it
            const quint32 color = data().seriesColors[0];
            for (double across = 0; across < 1; across += 0.05) {
                // Bars run along x from the left. For the others the share is turned round,
                // because y grows downwards: 0.78 is read at 0.22 of the height.
                const QPointF point = name.startsWith("bar") ? QPointF(share, across) : QPointF(across, 1 - share);
                if (pixelIn(vessel, { point.x() * vessel.width(), point.y() * vessel.height() }) == color)
                    return true;
            }
            return false;
        };
        // The three shares bracket a value of 80: near the base, just below the level and just
        // above it.
        EXPECT_TRUE(isFilledAt(0.04)) << name.data();
        EXPECT_TRUE(isFilledAt(0.78)) << name.data();
        EXPECT_FALSE(isFilledAt(0.84)) << name.data();
    }
}

TEST_F(ClipCharts, AFrameOfNinePiecesKeepsItsCorners)
{
    show("columnCistern", { "1" });
    placed(0, { 60, 300 }, 0);
    // The corners stay 16 x 16 and the pieces between them take the rest: 60 - 32 = 28 across and
    // 300 - 32 = 268 down.
    const std::pair<QString, QRectF> pieces[] { { u"topright"_s, { 44, 0, 16, 16 } }, { u"bottomleft"_s, { 0, 284, 16, 16 } },
        { u"bottomright"_s, { 44, 284, 16, 16 } }, { u"right"_s, { 44, 16, 16, 268 } }, { u"bottom"_s, { 16, 284, 28, 16 } },
        { u"center"_s, { 16, 16, 28, 268 } } };
    for (const auto& [name, area] : pieces)
        EXPECT_EQ(boundsOf(clip(0).descendantNamed(name)).toRect(), area.toRect()) << name.toStdString();
}

TEST_F(ClipCharts, AVesselWaitsForItsOwnEntrance)
{
    useAsset("barVerticalFillScaleChart", "assetSource='framePictures' assets='mcCoins' initFrame='2,500'");
    show("columnRainGauge", { "1" });
    chart->playAnimation();
    EXPECT_EQ(clip(0).currentFrame(), 2);
    // From frame 2 to frame 100 there are 98 steps at 30 a second, about 3.27 seconds, after a
    // wait of 0.1.
    EXPECT_NEAR(finish(), 0.1 + 98 / 30.0, 0.06);
    EXPECT_EQ(clip(0).currentFrame(), 100);
}

TEST_F(ClipCharts, TheFrameStandsForTheValue)
{
    // Zero stands at frame 1, not 0. The silver coins go in tens: 4 is raised to 10, 79 is lowered
    // to 70. A reversed clip counts back from its end, so 25 on the tree's 200 frames gives 200 -
    // 50 + 1 = 151.
    const struct {
        QByteArray type, asset, value;
        int frame;
    } cases[] {
        { "barVerticalMovieClipChart", "assets='mcCoins'", "29", 28 },
        { "barVerticalMovieClipChart", "assets='mcGlass'", "0", 1 },
        { "realObjectVerticalBarChart", "assets='mcTree' reverse='true'", "25", 151 },
        { "silverCoinVerticalChart", "assets='mcCoins'", "0", 1 },
        { "silverCoinVerticalChart", "assets='mcCoins'", "4", 10 },
        { "silverCoinVerticalChart", "assets='mcCoins'", "79", 70 },
        { "multiShapeComparisonChart", "assets='mcBuckets'", "35", 6 },
        { "multiShapeComparisonChart", "assets='mcBuckets' reverse='true'", "35", 14 },
        { "barHorizontalMovieClipChart", "assets='mcHose' initFrame='1,10'", "29", 38 },
        { "barHorizontalMovieClipChart", "assets='mcCoins' initFrame='1,10'", "100", 100 },
        { "appleComparisonChart", "assets='mcHose'", "0.1", 2 },
        { "appleComparisonChart", "assets='mcBuckets' reverse='true'", "100", 1 },
    };
    for (const auto& [type, asset, value, frame] : cases) {
        useAsset(type, "assetSource='framePictures' " + asset);
        show(type, { value }, outOf100);
        EXPECT_EQ(clip(0).currentFrame(), frame) << (type + ' ' + asset).data();
    }
}

TEST_F(ClipCharts, CoinsAreSteppedUpAndAllValuesWaitForTheHighestStack)
{
    show("columnCoins", { "100", "30" });
    EXPECT_NEAR(item(1).chartValue()->rectBounds().bottom(), boundsOf(&clip(1)).top(), 6);
    EXPECT_LT(boundsOf(&clip(1)).height(), boundsOf(&clip(0)).height() / 2);

    chart->playAnimation();
    headless.advance(300 + 1000);
    // After the first 300 ms the stack of 100 is one second into a run of two, hence frame 50. The
    // stack of 30 has already reached its end, but its label is still hidden because it waits for
    // the higher one.
    EXPECT_NEAR(clip(0).currentFrame(), 50, 2);
    EXPECT_EQ(clip(1).currentFrame(), 30);
    EXPECT_EQ(item(1).chartValue()->alpha(), 0);
    // finish() returns what is left after the 1.3 seconds already played. The whole is 0.3 + 2 for
    // the highest stack, then 0.1 and 0.35 until the values have appeared.
    EXPECT_NEAR(finish() + 1.3, 2.3 + 0.1 + 0.35, 0.06);
}

TEST_F(ClipCharts, AReversedClipStepsDownAndAMovedOneKeepsItsFrame)
{
    useAsset("realObjectVerticalBarChart", "assetSource='framePictures' assets='mcTree' reverse='true'");
    show("columnTree", { "50" }, outOf100);
    chart->playAnimation();
    // Reversed, the entrance begins at the last frame and steps down from there.
    EXPECT_EQ(clip(0).currentFrame(), 200);

    show("columnCoins", { "50" }, outOf100 + "layoutMap='frameColumnsRising' style='risingStyle'");
    chart->playAnimation();
    // In this style the clip has the frame of its value from the start and only its place is
    // animated, beginning 30 pixels below the item's foot.
    EXPECT_EQ(clip(0).currentFrame(), 50);
    EXPECT_EQ(clip(0).y(), item(0).height() + 30);
    finish();
    EXPECT_EQ(item(0).childAt(0)->alpha(), 1); // the shadow
}

TEST_F(ClipCharts, BarsPlayUpToTheirValuesInTurnAndTheValuesFollow)
{
    show("barHose", { "50", "21" }, outOf100);
    // Read before the entrance starts, because that moves the label 20 pixels to the left until
    // its turn comes.
    const double place = item(1).chartValue()->x();
    chart->playAnimation();
    headless.advance(200);
    EXPECT_EQ(clip(1).alpha(), 0);
    headless.advance(560);
    // 760 ms in, the second bar is still on its way to frame 21 and its label has not moved yet.
    EXPECT_NEAR(clip(1).currentFrame(), 16, 1);
    EXPECT_EQ(item(1).chartValue()->x(), place - 20);
    EXPECT_NEAR(finish() + 0.76, 2 + 1, 0.06); // the longer bar ends last
}
