/*
 * Plays the packaged entrances of pies, funnels, pyramids and Venn charts and checks start
 * positions, a few moments on the way and the total time. showPack() sets up chart, size and
 * animation entry, begin() starts the entrance, advanceTo() moves to a moment and playToEnd()
 * gives the time of the ending. The last case goes without a pack and calls show() itself.
 */
#include "charts/types/single_series_stage.h"

using namespace rillex;
using namespace rillex::charts;

namespace {

class Packs : public SingleSeriesStage {
protected:
    // The letter goes into the pack's name, so 'A' becomes animationAPack. The item's entry is put
    // into the chart's data after show() and setSize(), so begin() has to come later than this
    // call.
    void showPack(char pack, const QByteArray& name, const QList<QByteArray>& values, const QByteArray& itemEntry = "<animation duration='1'/>")
    {
        show(name, values, "valueShowFormat='none' animationPack='animation" + QByteArray(1, pack) + "Pack'");
        view().setSize(400, 300);
        view().voData()->animationData = xmlOf("<definition><item>" + itemEntry + "</item></definition>");
    }
};

} // namespace

TEST_F(Packs, SlicesTurnInOneAfterAnotherAndTheLateOnesOpen)
{
    showPack('A', "pieChart", { "1", "1", "2" });
    begin();
    EXPECT_NEAR(drawing(0).x(), -73.2, 0.1);
    EXPECT_NEAR(drawing(0).y(), 95.1, 0.1);
    // The shares are 90, 90 and 180 degrees from 270 on, so the second slice has its full end, 270
    // + 180 = 450, from the start. The third begins closed, with both angles equal.
    EXPECT_EQ(item(1).endAngle(), 450);
    EXPECT_EQ(item(2).endAngle(), item(2).startAngle());
    // By now the second slice has left its starting turn of -30 while the third still waits in it.
    advanceTo(0.15);
    EXPECT_GT(drawing(1).rotation(), -30);
    EXPECT_EQ(drawing(2).rotation(), -30);
    EXPECT_NEAR(playToEnd(), 0.63, 0.02);

    showPack('A', "halfPieChart", { "1", "1" });
    begin();
    EXPECT_EQ(item(1).endAngle(), 270);
    EXPECT_NEAR(playToEnd(), 1.08, 0.02);
}

TEST_F(Packs, SlicesZoomAboutTheCentreWithTheirPictures)
{
    showPack('B', "realObjectPieChart", { "1", "1" });
    const Clip& picture = *item(0).chartMovieClipItem();
    // The resting width has to be read before begin(), which already enlarges the picture to 1.4.
    const double width = picture.width();
    begin();
    for (const auto& [seconds, scale] : { std::pair(0.0, 1.4), { 1.0, 0.6 }, { 2.1, 1.0 } }) {
        advanceTo(seconds);
        EXPECT_NEAR(drawing(0).scaleX(), scale, 0.02);
        // The picture is a clip of its own, so it must follow the slice's scale exactly and keep
        // its centre in the middle of 400 by 300.
        EXPECT_NEAR(picture.width() / width, drawing(0).scaleX(), 1e-6);
        EXPECT_NEAR(picture.x(), 200, 1);
        EXPECT_NEAR(picture.y(), 150, 1);
    }

    showPack('B', "halfPieChart", { "1", "1", "1", "1", "1" }); // by its own time
    begin();
    EXPECT_NEAR(playToEnd(), 1.2, 0.02);
}

TEST_F(Packs, FunnelsSlideInOrFallAndSettle)
{
    showPack('A', "funnelChart", { "1", "1" });
    begin();
    // Neighbouring layers come from opposite sides.
    EXPECT_EQ(drawing(0).x(), 50);
    EXPECT_EQ(drawing(1).x(), -50);

    showPack('B', "funnelChart", { "1", "1", "1", "1" }, "<animation duration='1' delay='0' indivitualDelay='0.1'/>");
    begin();
    EXPECT_EQ(drawing(0).y(), -50);
    // With 0.1 seconds between layers the fourth runs 0.3 behind the first, so it is still higher
    // when the first has come to 16.5.
    advanceTo(1.55);
    EXPECT_EQ(drawing(0).y(), 16.5);
    EXPECT_LT(drawing(3).y(), 16);
    EXPECT_NEAR(playToEnd(), 2.6, 0.02);
}

TEST_F(Packs, PyramidsGrowFromTheTopDown)
{
    // Pack A grows the layers out of the middle of the 400 by 300 view, pack B out of its lower
    // right corner.
    for (const auto& [pack, start] : { std::pair('A', QPointF(200, 150)), { 'B', QPointF(400, 300) } }) {
        showPack(pack, "pyramidChart", { "1", "1", "1", "1" });
        begin();
        EXPECT_EQ(QPointF(item(3).x(), item(3).y()), start);
        advanceTo(0.6);
        // The last row is the top layer and grows first; the first row is still at scale 0 when
        // the last is nearly full.
        EXPECT_GT(item(3).scaleX(), 0.9);
        EXPECT_EQ(item(0).scaleX(), 0);
        EXPECT_NEAR(playToEnd(), 1.167, 0.02);
    }
}

TEST_F(Packs, OnlyAKindInTheEntrysChildrenReplacesTheirOwnEntrance)
{
    // A kind written on the entry itself changes nothing: the set is opaque and displaced from the
    // start, as the pack has it.
    showPack('A', "stackedVennChart", { "100", "30" }, "<animation animationType='fadeIn' duration='1'/>");
    begin();
    EXPECT_EQ(drawing(0).alpha(), 1);
    EXPECT_NEAR(drawing(0).x(), 15.91, 0.01);
    EXPECT_NEAR(drawing(0).y(), -7.44, 0.01);

    // The same kind as a child takes over: the set starts transparent, is never turned by the
    // pack, and takes the entry's one second.
    showPack('A', "stackedVennChart", { "100", "30" }, "<animation animationType='fadeIn' duration='1'><kind animationType='fadeIn'/></animation>");
    begin();
    EXPECT_EQ(drawing(0).alpha(), 0);
    EXPECT_NEAR(playToEnd(), 1, 0.02);
    EXPECT_EQ(drawing(0).rotation(), 0);
}

TEST_F(Packs, WithoutAPackAllLayersRushInBehindTheOutline)
{
    for (const auto& [name, y] : { std::pair("funnelChart", 525), { "pyramidChart", -975 } }) {
        show(name, { "1", "1" });
        view().setSize(400, 300);
        begin();
        EXPECT_EQ(QPointF(series().x(), series().y()), QPointF(-300, y));
        advanceTo(0.5);
        // The layers start far outside the view. The point near the left edge lies outside the
        // outline and must stay empty while they move, whereas the one inside already shows them.
        EXPECT_EQ(pixelOf(view(), { 10, 150 }), ground());
        EXPECT_NE(pixelOf(view(), { 200, 200 }), ground());
    }
}
