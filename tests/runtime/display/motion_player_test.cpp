/*
 * Plays keyframes on a scaled box and compares where it is shown with the place its layout gives
 * it. Each play() in the fixture makes a new player for the same box and counts the ends that are
 * told. Time passes only through the headless stage.
 */
#include "runtime/display/motion_player.h"

#include "runtime/display/shape.h"
#include "runtime/host/headless_stage.h"

#include <gtest/gtest.h>

namespace rillex {
namespace {

class MotionPlayers : public testing::Test {
protected:
    MotionPlayers()
    {
        box->graphics().beginFill(0);
        box->graphics().drawRect(0, 0, 40, 20);
        box->setScale(2);
        box->move(100, 100);
    }

    Ref<MotionPlayer> play(const QString& keys)
    {
        const auto player = make<MotionPlayer>(parseXml(uR"(<Motion duration="30.5">%1</Motion>)"_s.arg(keys)), box);
        player->play([this] { ++ends; });
        return player;
    }
    QRectF shown() const { return box->matrix().mapRect(box->bounds()); }

    HeadlessStage headless;
    Ref<Shape> box = make<Shape>();
    int ends = 0;
    const QRectF atRest { 100, 100, 80, 40 };
    const QString leave = uR"(<Keyframe index="0"/><Keyframe index="30" x="60" alpha="0"/>)"_s;
};

TEST_F(MotionPlayers, ScaleAndTurnAboutTheMiddleOfThePlace)
{
    // At rest the box is 80 by 40 about (140, 120). Half size and a quarter turn make it 20 by 40,
    // and y moves the middle to 130, hence the top at 110. This shows at once, though the first
    // keyframe is at 7.5.
    play(uR"(<Keyframe index="7.5" y="10" scale="0.5" rotation="90" alpha="0"/><Keyframe index="22.5"/>)"_s);
    EXPECT_EQ(shown(), QRectF(130, 110, 20, 40));
    // Half a second is frame 15, midway between the keyframes.
    headless.advance(500);
    EXPECT_NEAR(box->alpha(), 0.5, 0.04);
    EXPECT_NEAR(shown().center().x(), 140, 1e-9);
    headless.advance(600);
    EXPECT_EQ(shown(), atRest);
    EXPECT_EQ(ends, 1);
}

TEST_F(MotionPlayers, NeverAddUpButFollowTheLayout)
{
    play(leave);
    headless.advance(500);
    play(leave); // takes over, and the first tells no end
    headless.advance(2000);
    EXPECT_EQ(shown(), atRest.translated(60, 0));
    EXPECT_EQ(ends, 1);

    box->setY(10);
    play(uR"(<Keyframe index="0"/>)"_s);
    EXPECT_EQ(shown(), QRectF(100, 10, 80, 40));
}

TEST_F(MotionPlayers, EndEarlyWithoutAWord)
{
    const Ref<MotionPlayer> player = play(leave);
    headless.advance(500);
    player->finish();
    EXPECT_EQ(shown(), atRest.translated(60, 0));
    player->reset();
    EXPECT_EQ(std::pair(shown(), box->alpha()), std::pair(atRest, 1.0));
    headless.advance(2000);
    EXPECT_EQ(ends, 0);
}

} // namespace
} // namespace rillex
