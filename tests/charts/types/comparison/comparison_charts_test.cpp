/*
 * Checks charts that set pictures side by side and show each value by a swept angle, by the
 * picture's size or by the level to which it is filled. The expected places are mostly shares of
 * an item's width, so they hold for whatever size the layout gives. Pixels tell what is coloured,
 * while the bounds of the shapes tell how large they are drawn.
 */
#include "charts/types/picture/picture_stage.h"

using namespace rillex;
using namespace rillex::charts;

namespace {

using Comparisons = PictureStage;

} // namespace

TEST_F(Comparisons, SlicesSweepFromTheStartAngleAlsoWhenThatIs0)
{
    // Both coordinates are shares of the width, y as well, so (0.5, 0.5) is the middle of a square
    // picture.
    const auto isColored = [this](double x, double y) { return pixelIn(item(0), QPointF(x, y) * item(0).width()) == data().seriesColors[0]; };
    show("comparisonPies", { "25" }, outOf100);
    EXPECT_TRUE(isColored(0.6, 0.4));
    EXPECT_FALSE(isColored(0.6, 0.6));

    prepend(model.xmlLayoutList, "<layout name='roundPlain'/>");
    show("comparisonRings", { "25" }, outOf100 + "offset='0.7'");
    // The coloured quarter is now at the lower right. The first point is 0.85 of the radius away
    // from the middle and the second 0.62, so the ring's offset of 0.7 lies between them and
    // leaves the second in the hole.
    EXPECT_TRUE(isColored(0.8, 0.8));
    EXPECT_FALSE(isColored(0.72, 0.72));
    EXPECT_NE(pixelIn(item(0), QPointF(0.2, 0.2) * item(0).width()), 0xffffffu); // the faint ring
    chart->playAnimation();
    EXPECT_FALSE(isColored(0.8, 0.8));
}

TEST_F(Comparisons, PicturesGrowWithTheirValueFromTheMiddleOfTheirFoot)
{
    // The number is the smallest share of the full size at which a value above zero is drawn. A
    // value of 1 beside 100 would otherwise be a picture of 0.01, too small to see.
    const std::pair<QByteArray, double> cases[] { { "objectComparisonCoinINR", 0.05 }, { "comparisonHouse", 0.1 } };
    for (const auto& [name, least] : cases) {
        show(name, { "100", "50", "1", "0" });
        const auto shape = [this](int row) { return item(row).chartGraphics()->boundsIn(&item(row)); };
        const double side = item(1).width();
        EXPECT_EQ(item(0).y(), item(1).y());
        // Half the value gives half the side: a quarter stays free on the left, the top is half
        // way down and the foot does not move.
        EXPECT_NEAR(shape(1).left(), side / 4, 1);
        EXPECT_NEAR(shape(1).top(), side / 2, 1);
        EXPECT_NEAR(shape(1).bottom(), side, 1);
        EXPECT_NEAR(shape(2).height(), least * side, 1);
        // The smallest size is not applied to zero, which draws nothing.
        EXPECT_TRUE(shape(3).isEmpty());
        EXPECT_NEAR(item(1).chartValue()->rectBounds().bottom(), side / 2, 7);
        chart->playAnimation();
        EXPECT_EQ(shape(0).height(), 0);
    }
}

TEST_F(Comparisons, LongWordsOfNamesStayWholeBelowNarrowPictures)
{
    const QByteArray rows = "<chart name='Subscriptions and donations' value='3'/><chart name='Grants from the parish council' value='2'/>"
                            "<chart name='Hall hire' value='1'/><chart name='Raffle' value='1'/><chart name='Interest' value='1'/>";
    for (const QByteArray name : { "comparisonJug", "objectComparisonMultipleApple", "comparisonDrop", "comparisonRings" }) {
        draw("chartName='" + name + "'", rows, { 370, 500 });
        save(name.data());
        const TextField& label = *item(0).chartLabel()->textField();
        // Measured in the label's present format, so the text may have been made smaller, but its
        // longest word must fit into the width without a break.
        EXPECT_GE(label.width(), measureText(u"Subscriptions"_s, label.format()).width()) << name.data();
        EXPECT_LE(label.textHeight(), item(0).chartLabel()->height()) << name.data();
    }
}

TEST_F(Comparisons, AVesselIsFullWhenItsValueIs)
{
    for (const QByteArray name : { "comparisonBucket", "comparisonJug" }) {
        show(name, { "25", "50", "75", "100" }, outOf100);
        for (int row = 0; row < 4; ++row) {
            // The picture is a square in the middle of a higher item, and top is the whole number
            // of pixels above it. The level is counted from the picture's top: 25 of 100 gives 3/4
            // of the side, 100 gives 0.
            const double side = item(row).width(), top = std::trunc((item(row).height() - side) / 2), level = side * (3 - row) / 4;
            // Darkness of a pixel, 0 for white, so that it serves whatever the colours are.
            const auto inkAt = [&](double y) { return 255 - qGray(pixelIn(item(row), { side * 0.38, top + y })); };
            EXPECT_GT(inkAt(level + 4), 50) << name.data() << row;
            // A full vessel has its level at the picture's top, and 4 pixels above that there is
            // no picture to compare.
            if (row == 3)
                continue;
            EXPECT_GT(inkAt(level - 4), 5) << name.data() << row << ": what is empty is a part of the vessel too";
            EXPECT_LT(inkAt(level - 4), inkAt(level + 4) / 2) << name.data() << row;
        }
    }
}

TEST_F(Comparisons, AnObjectFillsAnewAfterAResizeAndTakesTheIconThatItIsHanded)
{
    show("comparisonBucket", { "100", "50" });
    // Odd sizes bring out the rounding. The square of 101 begins at (201 - 101) / 2 = 50 and ends
    // at 151. Half of it, cut to 50 pixels, is filled from 101 down to 151.
    item(1).setSize(101, 201);
    EXPECT_EQ(shapeLayer(1)->bounds(), QRectF(0, 101, 101, 50));
    EXPECT_EQ(cellsOf(1).first()->rectBounds(), QRectF(0, 50, 101, 101));
    changeIcon(1, u"Sun"_s);
    EXPECT_EQ(cellsOf(1).first()->assetName(), u"Sun");
    // The new icon was meant for row 1, so row 0 must keep its own.
    EXPECT_EQ(cellsOf(0).first()->assetName(), u"fillBucket");
}
