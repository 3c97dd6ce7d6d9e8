/*
 * Checks that memory handed out by newImage() belongs to one image at a time, through 60 random
 * rounds of release and renewal, and that the address sanitizer still notices writes past an image
 * or after its release.
 */
#include "runtime/paint/image_memory.h"

#include <gtest/gtest.h>

#include <random>

using namespace rillex;

TEST(ImageMemory, IsNeverSharedHoweverImagesComeAndGo)
{
    std::mt19937 random(1);
    std::array<QImage, 6> images;
    std::array<QRgb, 6> colors {};
    for (QRgb round = 1; round <= 60; ++round) {
        const size_t renewed = random() % images.size();
        images[renewed] = {};
        images[renewed] = newImage({ 1024, 200 + int(random() % 2000) }, QImage::Format_RGB32);
        images[renewed].fill(colors[renewed] = 0xff000000 | round);
        // Each image must still show its own round's colour; ones not made yet have height 0 and
        // are skipped.
        for (size_t i = 0; i < images.size(); ++i) {
            for (int y = images[i].height() - 1; y >= 0; y -= 7)
                ASSERT_EQ(images[i].pixel(1023, y), colors[i]) << "round " << round;
        }
    }
}

// Weak, so its address is null without the sanitizer.
extern "C" [[gnu::weak]] void __asan_init();

TEST(ImageMemoryDeathTest, TheSanitizerSeesAStrayWriteOfALargeImage)
{
    if (!__asan_init)
        GTEST_SKIP() << "it is not built in";
    const auto stray = [](qsizetype offset) {
        QImage image = newImage({ 200, 200 }, QImage::Format_RGB32);
        volatile uchar* pixels = image.bits();
        if (offset == 0)
            image = {};
        pixels[offset] = 1;
    };
    EXPECT_DEATH(stray(200 * 200 * 4), "heap-buffer-overflow");
    EXPECT_DEATH(stray(0), "heap-use-after-free");
}
