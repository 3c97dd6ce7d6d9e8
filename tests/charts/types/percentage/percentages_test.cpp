/*
 * Checks charts that show one value as a share of a hundred: drawn sectors, pieces pulled out of a
 * pie, and clips that stop on a frame. Still cases call show() and sample pixels by radius and
 * angle or read the clip's frame. Moving ones go on with begin(), advanceTo() and playToEnd(), and
 * some compare the times of several values.
 */
#include "charts/types/percentage/object_frame_chart.h"
#include "charts/types/percentage/object_sector_chart.h"
#include "charts/types/single_series_stage.h"

using namespace rillex;
using namespace rillex::charts;

using Percentages = SingleSeriesStage;

TEST_F(Percentages, TheSectorIsItsShareOfAHundred)
{
    show("piePercentageChart", { "25" });
    // A quarter runs from 270 to 360 degrees, so 355 is just inside it and 5 just outside.
    EXPECT_EQ(pixelAt(0, 0.5, 355), color(0));
    EXPECT_EQ(pixelAt(0, 0.5, 5), ground());
    // More than a hundred is held at the full circle, 270 + 360 = 630. The ring is filled at 0.8
    // of the radius up to its last degrees and open at 0.3.
    show("doughnutPercentageChart", { "150" });
    EXPECT_EQ(item(0).endAngle(), 630);
    EXPECT_EQ(pixelAt(0, 0.8, 265), color(0));
    EXPECT_EQ(pixelAt(0, 0.3, 265), ground());
    show("piePercentagePatternChart", { "25" });
    // Here the rest of the circle has the plain colour and the sector is the part that differs.
    EXPECT_NE(pixelAt(0, 0.5, 315), color(0));
    EXPECT_EQ(pixelAt(0, 0.5, 45), color(0));
}

TEST_F(Percentages, TheLegendCountsAlongAndEndsAsItRead)
{
    for (const char* name : { "piePercentageChart", "piePercentagePatternChart", "singleOrange", "realViewPercentage3DPieChart", "gaugeTank" }) {
        SCOPED_TRACE(name);
        show(name, { "33.9" }, "prefix='~'");
        begin();
        EXPECT_EQ(legendValue(), u"~0%");
        advanceTo(0.8);
        // Takes off the leading ~ and the closing percent sign, so "~12%" is read as 12.
        const double counted = toNumber(legendValue().mid(1).chopped(1));
        EXPECT_GT(counted, 0);
        EXPECT_LT(counted, 33);
        playToEnd();
        EXPECT_EQ(legendValue(), u"~33.9%");
    }
}

TEST_F(Percentages, APieceIsPulledOutOfTheRestByTheSameStepsForEveryValue)
{
    show("realObjectPercentagePieChart", { "25" });
    // The middle of the quarter is at 315 degrees. Moving out by 20 along it gives 20 * cos 45 =
    // 14.14 to the right and as much upward.
    EXPECT_NEAR(drawing(0).x(), 14.14, 0.01);
    EXPECT_NEAR(drawing(0).y(), -14.14, 0.01);
    EXPECT_NE(pixelAt(0, 0.5, 315), ground());
    EXPECT_NE(pixelAt(0, 0.5, 135), ground());
    // 273 degrees would be inside the quarter if it had not been pulled out; now the gap is there.
    EXPECT_EQ(pixelAt(0, 0.5, 273), ground());
    begin();
    EXPECT_EQ(pixelAt(0, 0.5, 135), ground());
    const double seconds = playToEnd();

    // The whole pie must take as long as the quarter did, so the time does not grow with the
    // value.
    show("realObjectPercentagePieChart", { "100" });
    begin();
    EXPECT_EQ(pixelAt(0, 0.5, 135), ground());
    EXPECT_NEAR(playToEnd(), seconds, 0.02);

    show("realObjectPercentagePieChart", { "0.2" }); // nothing is left to open
    begin();
    EXPECT_NEAR(playToEnd(), seconds - 1.2, 0.03);
}

TEST_F(Percentages, ASectorAloneRevealsItsPartUnderTheOverlay)
{
    show("singlePieChickenPizza", { "25" });
    EXPECT_NE(pixelAt(0, 0.3, 315), ground());
    EXPECT_EQ(pixelAt(0, 0.3, 45), ground());
    view().setSize(300, 200);
    // The overlay is found by its place directly above the series, and it has to be centred in the
    // resized view.
    const DisplayObject* overlay = view().childAt(view().childIndex(&series()) + 1);
    EXPECT_NEAR(overlay->width(), 430, 0.01);
    EXPECT_EQ(QPointF(overlay->x(), overlay->y()), QPointF(150, 100));
}

TEST_F(Percentages, ClipsStopOnTheFrameOfTheValue)
{
    // For the orange the frame is the value rounded up plus one, as frames count from 1: 33.3
    // gives 34 + 1 = 35, and 140 is held at 100 and gives 101.
    const std::tuple<QByteArray, QByteArray, int> cases[] { { "singleOrange", "0", 1 }, { "singleOrange", "33.3", 35 }, { "singleOrange", "57", 58 },
        { "singleOrange", "140", 101 }, { "realObjectPercentage3DPieChart", "33", 34 }, { "realViewPercentage3DPieChart", "50", 50 } };
    for (const auto& [name, value, frame] : cases) {
        show(name, { value });
        EXPECT_EQ(item(0).chartMovieClipItem()->currentFrame(), frame) << name.data() << value.data();
    }
}

TEST_F(Percentages, ReversedClipsPlayBackwardToWhereTheyRest)
{
    // The entry is put in front of the existing assets before show(), so that the chart is built
    // with the reversed clips.
    prepend(model.xmlMcAssets, "<chart id='realViewPercentage3DPieChart'><asset assetSource='waterPie' assets='water' reverse='true'/></chart>");
    show("realViewPercentage3DPieChart", { "33" });
    const Clip* clips[] { item(0).chartMovieClipItem(), itemAs<Pie3DItem>(0).objectClip() };
    begin();
    for (const auto& [seconds, frame] : { std::pair(0.0, 100), { 0.5, 85 }, { 3.0, 66 } }) {
        advanceTo(seconds);
        // Both clips have to run in step. The comparison serves as the tolerance: one frame at 0.5
        // seconds, none at the start and at the end.
        for (const Clip* clip : clips)
            EXPECT_NEAR(clip->currentFrame(), frame, seconds == 0.5);
    }
    EXPECT_EQ(endings, 1);
}

TEST_F(Percentages, ThePieIsPushedToTheFreeSideAndLiesBehindWhenThatIsFar)
{
    show("realViewPercentage3DPieChart", { "50" });
    // Half the circle from 270 degrees on is the right side, so the drawing moves left by a tenth
    // of the radius.
    EXPECT_NEAR(drawing(0).x(), item(0).centerPoint().x() - 0.1 * item(0).radius(), 0.01);
    // The change lies between 59 and 60. A lower child index is painted earlier and is therefore
    // behind.
    for (const auto& [value, isBehind] : { std::pair("59", false), { "60", true } }) {
        show("realViewPercentage3DPieChart", { value });
        EXPECT_EQ(item(0).childIndex(&drawing(0)) < item(0).childIndex(itemAs<Pie3DItem>(0).objectClip()), isBehind);
    }
}
