/*
 * Checks image filters by running them over a white square that spans pixels 20 to 39 both ways in
 * a clear image, then reading back single pixels or the extent of what is visible. Pixels are
 * premultiplied, so a half transparent red reads 0x80800000.
 */
#include "runtime/paint/filter.h"

#include <gtest/gtest.h>

using namespace rillex;

namespace {

// A white square of 20 pixels in the middle of 60.
QImage filtered(const QList<Filter>& filters)
{
    QImage image(60, 60, QImage::Format_ARGB32_Premultiplied);
    // A new QImage holds undefined pixels, so clear it before drawing the square.
    image.fill(0);
    for (int y = 20; y < 40; ++y) {
        for (int x = 20; x < 40; ++x)
            image.setPixel(x, y, 0xffffffff);
    }
    applyFilters(image, filters);
    return image;
}

QRect inkOf(const QImage& image)
{
    // Starts null; uniting a null rectangle with a pixel gives that pixel, and an image without
    // ink returns null.
    QRect ink;
    for (int y = 0; y < image.height(); ++y) {
        for (int x = 0; x < image.width(); ++x) {
            if (qAlpha(image.pixel(x, y)))
                ink |= QRect(x, y, 1, 1);
        }
    }
    return ink;
}

TEST(Filter, ReachesAsFarAsItSays)
{
    const QList<Filter> lists[] = {
        { BlurFilter { 4, 7 } },
        { BlurFilter { 5, 1, 2 } },
        { ShadowFilter { .distance = 6, .angle = 0, .blurX = 3, .blurY = 3 } },
        { GlowFilter { .strength = 4 } },
        { ShadowFilter { .distance = 5, .angle = 180, .blurX = 1, .blurY = 1 }, BlurFilter { 3, 3 } },
        { BevelFilter { .distance = 6, .angle = 0, .blurX = 3, .blurY = 3, .side = FilterSide::Full } },
        { GradientGlowFilter { .distance = 4, .angle = 90, .stops = { { 0, 1, 0 }, { 0, 1, 1 } } } },
        { ColorMatrixFilter {} },
    };
    for (const QList<Filter>& filters : lists) {
        const QRect ink = inkOf(filtered(filters));
        // Pixels 20 to 39 are the square itself, so each difference is how far ink got on one
        // side. The largest of the four must equal filterReach() exactly, and is 0 for the default
        // colour matrix.
        EXPECT_EQ(std::max({ 20 - ink.left(), 20 - ink.top(), ink.right() - 39, ink.bottom() - 39 }), filterReach(filters));
    }
    for (const Filter& inner : { Filter(ShadowFilter { .inner = true }), Filter(BevelFilter {}) })
        EXPECT_EQ(inkOf(filtered({ inner })), QRect(20, 20, 20, 20));
}

TEST(Filter, BlursEvenly)
{
    const QImage image = filtered({ BlurFilter { 4, 1 } });
    std::vector<int> edge;
    for (int x = 17; x < 23; ++x)
        edge.push_back(qAlpha(image.pixel(x, 30)));
    // A width of 4 takes three whole pixels and half of one at either end. At x = 18 only the
    // outer half reaches the square, 1/8 of 255, and at x = 19 it is 3/8, or 96.
    EXPECT_EQ(edge, (std::vector { 0, 32, 96, 159, 223, 255 }));
    EXPECT_EQ(image.pixel(30, 20), 0xffffffff);
    EXPECT_EQ(image.pixel(30, 19), 0u);
}

TEST(Filter, PlacesShadowsAndGlows)
{
    // Ten pixels to the right, sharp: looked at in the object, where both lie, in the shadow and on the object's left edge.
    const ShadowFilter shadow { .distance = 10, .angle = 0, .color = 0xff0000, .blurX = 0, .blurY = 0 };
    const auto with = [shadow](auto&& change) {
        ShadowFilter changed = shadow;
        change(changed);
        return changed;
    };
    constexpr QRgb none = 0, white = 0xffffffff, red = 0xffff0000;
    struct Case {
        ShadowFilter filter;
        QRgb left, middle, right;
    };
    // The shadow covers x from 30 to 49, so 22 shows the object alone, 35 both and 45 the shadow
    // alone. An inner shadow falls inside instead, on the 10 pixels from 20 to 29. Alpha and
    // strength multiply: 0.5 by 0.5 gives 64, or 0x40.
    const Case cases[] = {
        { shadow, white, white, red },
        { with([](auto& filter) { filter.knockout = true; }), none, none, red },
        { with([](auto& filter) { filter.hideObject = true; }), none, red, red },
        { with([](auto& filter) { filter.inner = true; }), red, white, none },
        { with([](auto& filter) { filter.inner = filter.knockout = true; }), red, none, none },
        { with([](auto& filter) { filter.alpha = 0.5; }), white, white, 0x80800000 },
        { with([](auto& filter) { filter.alpha = 0.5, filter.strength = 0.5; }), white, white, 0x40400000 },
    };
    for (const Case& shown : cases) {
        const QImage image = filtered({ shown.filter });
        EXPECT_EQ(image.pixel(22, 30), shown.left);
        EXPECT_EQ(image.pixel(35, 30), shown.middle);
        EXPECT_EQ(image.pixel(45, 30), shown.right);
    }

    const QImage glow = filtered({ GlowFilter { .blurX = 5, .blurY = 5, .strength = 1 } });
    EXPECT_EQ(glow.pixel(30, 30), white);
    EXPECT_NEAR(qAlpha(glow.pixel(19, 30)), 102, 1); // two of five pixels lie inside
    EXPECT_EQ(qAlpha(glow.pixel(40, 30)), qAlpha(glow.pixel(19, 30)));
}

TEST(Filter, LightsOneEdgeAndShadesTheOther)
{
    // Light from the left, sharp: looked at outside and inside the left edge, in the middle, inside and outside the right edge.
    constexpr QRgb none = 0, white = 0xffffffff, red = 0xffff0000, green = 0xff00ff00, blue = 0xff0000ff;
    const BevelFilter plain { .distance = 4, .angle = 0, .highlightColor = 0xff0000, .shadowColor = 0x0000ff, .blurX = 0, .blurY = 0 };
    const auto with = [plain](FilterSide side, bool knockout) {
        BevelFilter changed = plain;
        changed.side = side;
        changed.knockout = knockout;
        return changed;
    };
    const QList<GradientStop> colors { { 0xff0000, 1, 0 }, { 0x00ff00, 1, 0.5 }, { 0x0000ff, 1, 1 } };
    const GradientBevelFilter gradient { .distance = 4, .angle = 0, .stops = colors, .blurX = 0, .blurY = 0 };
    // With a shift of 25, wider than the 20 pixels of the square, no edge is lit or shaded, and
    // the middle stop colours it whole.
    const GradientBevelFilter past { .distance = 25, .angle = 0, .stops = colors, .blurX = 0, .blurY = 0 }; // the whole square
    struct Case {
        Filter filter;
        std::array<QRgb, 5> colors;
    };
    const Case cases[] = {
        { plain, { none, red, white, blue, none } },
        { with(FilterSide::Inner, true), { none, red, none, blue, none } },
        { with(FilterSide::Outer, false), { red, white, white, white, blue } },
        { with(FilterSide::Full, false), { red, red, white, blue, blue } },
        { gradient, { none, red, green, blue, none } },
        { past, { none, green, green, green, none } },
    };
    for (const Case& shown : cases) {
        const QImage image = filtered({ shown.filter });
        // With a distance of 4 the bands are 16 to 19 and 20 to 23 on the left, 36 to 39 and 40 to
        // 43 on the right; each place lies in one of them or in the flat middle.
        constexpr std::array places { 18, 21, 30, 38, 41 };
        for (size_t i = 0; i < places.size(); ++i) {
            const QRgb found = image.pixel(places[i], 30);
            for (const int shift : { 0, 8, 16, 24 })
                EXPECT_NEAR((found >> shift) & 255, (shown.colors[i] >> shift) & 255, 2) << &shown - cases << " at " << places[i];
        }
    }
}

TEST(Filter, GlowsInColorsFromItsEndInwards)
{
    const QList<GradientStop> colors { { 0xff0000, 0, 0 }, { 0xff0000, 1, 0.5 }, { 0x0000ff, 1, 1 } };
    const QImage image = filtered({ GradientGlowFilter { .distance = 0, .stops = colors, .blurX = 11, .blurY = 1, .strength = 2 } });
    EXPECT_EQ(image.pixel(30, 30), 0xffffffff);
    // Five of the 11 blurred pixels around x = 19 lie inside; at strength 2 that is 0.91, near the
    // blue stop. At x = 17 it is 3 of 11, or 0.55, just past red, and at x = 13 none.
    EXPECT_GT(qBlue(image.pixel(19, 30)), 200); // right at the edge it is brightest
    EXPECT_GT(qRed(image.pixel(17, 30)), qBlue(image.pixel(17, 30)));
    EXPECT_EQ(image.pixel(13, 30), 0u);
}

TEST(Filter, MixesChannelsByAMatrix)
{
    // Red becomes half the red and 64; alpha is halved.
    const ColorMatrixFilter matrix { { 0.5, 0, 0, 0, 64, 0, 0, 0, 0, 0, 0, 0, 1, 0, -55, 0, 0, 0, 0.5, 0 } };
    // The stored colours are scaled by the halved alpha; dividing it out costs a little precision,
    // hence the margin of 2. Blue is 255 - 55 = 200.
    const QRgb pixel = qUnpremultiply(filtered({ matrix }).pixel(30, 30));
    EXPECT_NEAR(qRed(pixel), 192, 2);
    EXPECT_EQ(qGreen(pixel), 0);
    EXPECT_NEAR(qBlue(pixel), 200, 2);
    EXPECT_EQ(qAlpha(pixel), 128);
    EXPECT_EQ(filtered({ ColorMatrixFilter() }), filtered({}));
}

} // namespace
