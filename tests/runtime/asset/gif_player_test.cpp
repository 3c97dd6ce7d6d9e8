/*
 * Plays a film of two frames on a headless stage, whose clock the tests move by hand, and reads a
 * pixel after each step. Time counts for a player only while it is on the stage.
 */
#include "runtime/asset/gif_player.h"
#include "runtime/host/headless_stage.h"
#include "runtime/paint/png.h"
#include "runtime/storage/folder.h"

#include <gtest/gtest.h>

using namespace rillex;

TEST(GifPlayer, KeepsEachFrameForItsOwnTimeOverAndOverWhileItIsShown)
{
    HeadlessStage headless;
    const Ref<GifPlayer> player = GifPlayer::open(Folder(u":/films"_s).read(u"red_then_blue.gif"_s).value());
    ASSERT_TRUE(player);
    headless->addChild(player);
    // The pixel is read at 90, 110, 390, 410 and 810 ms. The frames therefore change near 100 and
    // 400 ms, and 810 lies just inside the third round.
    for (const auto& [wait, color] : { std::pair(90, 0xff0000u), { 20, 0x0000ffu }, { 280, 0x0000ffu }, { 20, 0xff0000u }, { 400, 0xff0000u } }) {
        headless.advance(wait);
        EXPECT_EQ(headless.pixel(2, 2), color);
    }
    player->removeFromParent();
    // Were it still running, it would be 210 ms into its round and blue.
    headless.advance(200);
    EXPECT_EQ(player->image().pixel(2, 2), 0xffff0000);
}

TEST(GifPlayer, OneThatDoesNotRepeatPlaysOnceEachTimeItIsShown)
{
    HeadlessStage headless;
    QByteArray bytes = Folder(u":/films"_s).read(u"red_then_blue.gif"_s).value();
    const Ref<GifPlayer> player = GifPlayer::open(bytes.remove(bytes.indexOf("\x21\xff\x0b"), 19)); // the block that asks for repeats
    ASSERT_TRUE(player);
    for (int showing = 0; showing < 2; ++showing) {
        headless->addChild(player);
        // At 450 ms a repeating film would be red again.
        for (const auto& [wait, color] : { std::pair(50, 0xff0000u), { 100, 0x0000ffu }, { 300, 0x0000ffu } }) {
            headless.advance(wait);
            EXPECT_EQ(headless.pixel(2, 2), color);
        }
        player->removeFromParent();
    }
}

TEST(GifPlayer, OpensNothingButGifs)
{
    EXPECT_FALSE(GifPlayer::open("GIF89a, and then nothing"));
    EXPECT_FALSE(GifPlayer::open(encodePng(QImage(4, 4, QImage::Format_RGB32))));
}
