/*
 * Checks text from font lookup through layout to the glyph masks that get painted. Text is laid
 * out into runs, and the shared glyph cache gives a mask for a glyph at a size and origin; the
 * tests look at the ink in these masks or at measured widths. Fonts added by a test are registered
 * under a family name, so the tests use names that no other one relies on.
 */
#include "printers.h"
#include "runtime/text/fonts.h"
#include "runtime/text/glyphs.h"
#include "runtime/text/text_layout.h"

#include <QFile>

#include <gtest/gtest.h>

using namespace rillex;

namespace {

std::shared_ptr<const TextLayout> layOut(const QString& text, const TextFormat& format = {})
{
    // A single format covers the whole text: the standard one, with the given fields laid over it.
    return TextLayout::make({ text, { { 0, text.size(), TextFormat::standard().with(format) } } });
}

// Where the middle of a glyph's ink comes to lie when its origin is there.
QPointF inkCenter(const GlyphRun& run, QPointF origin)
{
    // The mean of the pixel centres, weighted by coverage. It reads one byte per pixel, so it
    // suits glyphs without own colors, and a glyph without ink would divide by zero.
    const GlyphMask* mask = GlyphCache::instance().mask(run, run.glyphs[0], run.size, origin);
    QPointF sum;
    double ink = 0;
    for (int y = 0; y < mask->coverage.height(); ++y) {
        for (int x = 0; x < mask->coverage.width(); ++x) {
            const double part = mask->coverage.constScanLine(y)[x];
            sum += QPointF(x + 0.5, y + 0.5) * part;
            ink += part;
        }
    }
    // The mask's offset counts from the whole pixel at or below the origin. For x = -3.4 that is
    // -4, and the remaining 0.6 is already in the mask.
    return sum / ink + mask->offset + QPointF(std::floor(origin.x()), std::floor(origin.y()));
}

TEST(Glyphs, FollowTheirOrigin)
{
    const auto layout = layOut(u"o"_s, { .size = 14 });
    const GlyphRun& run = layout->runs()[0];
    const QPointF atZero = inkCenter(run, {});
    // Sideways the ink follows fractions of a pixel, within a tolerance that leaves room for a few
    // fixed steps.
    for (const double x : { 0.1, 0.3, 0.5, 0.7, 0.95, -3.4 })
        EXPECT_NEAR(inkCenter(run, { x, 0 }).x(), atZero.x() + x, 0.15) << x;
    // Upwards and downwards it moves by whole pixels only: 0.7 shifts it by 1, -1.4 by -1.
    for (const double y : { 0.2, 0.7, -1.4 })
        EXPECT_NEAR(inkCenter(run, { 0, y }).y(), atZero.y() + std::round(y), 1e-6) << y;
    // The outline has to lie where the mask does, or text would shift when painted the other way.
    EXPECT_NEAR(run.outline().boundingRect().center().x(), atZero.x() + run.positions[0].x(), 0.1);
}

// Also where no face on the machine has the characters.
TEST(Glyphs, ShowEveryCharacter)
{
    // Among them are a private use character and the object replacement character, for which
    // something visible is still expected.
    for (const QString& text :
        { u"₹"_s, u"ü"_s, u"\u0928\u092e\u0938\u094d\u0924\u0947"_s, u"\u4e2d"_s, u"\u0645\u0631"_s, u"\U0001F4A7"_s, u"\ue123"_s, u"\ufffc"_s }) {
        const auto layout = layOut(text, { .family = u"no such family"_s, .size = 20 });
        EXPECT_GT(layout->width(), 1) << text.toStdString();
        bool shows = false;
        for (const GlyphRun& run : layout->runs()) {
            // One glyph with ink is enough, since others in a run may rightly be blank.
            for (const quint32 glyph : run.glyphs)
                shows = shows || !GlyphCache::instance().mask(run, glyph, run.size, {})->coverage.isNull();
        }
        EXPECT_TRUE(shows) << text.toStdString();
    }
}

// The caret stops between some of them.
TEST(Glyphs, ShowAllPartsOfASyllable)
{
    qsizetype glyphs = 0;
    const auto layout = layOut(u"\u1010\u102d\u102f\u1037"_s);
    for (const GlyphRun& run : layout->runs())
        glyphs += run.glyphs.size();
    // The syllable has four characters; a font may join some, but a base letter alone would mean
    // that marks were lost.
    EXPECT_GE(glyphs, 3);
}

// Phones write some of them with an emoji's mark.
TEST(Glyphs, OfPlainSignsTakeTheTextsColor)
{
    EXPECT_FALSE(layOut(u"♠\uFE0F"_s)->runs()[0].hasOwnColors());
}

// Its font has only a one, a key, and the picture of both.
TEST(Glyphs, ShowAnEmojiOfSeveralCharacters)
{
    const char font[]
        = "AAAD3HjarVJBaBNBFH2zu5pNTFNaKwYRu4iIYkttESlS0CRbazTE0ESwvdg1BpPStatGyM1SEBQU9OLBg8d6UEQ8ihdRUG+9KUEoVVBvXrTUg13fTJawHqQgfvj/vz"
          "9v5u2fnQ8BYBPmoGN/Jm2XVl8tTwLaAa7+yqRzmWRiyAN0WZ8eK55KP/CfbWV9k3XhZHFgKNU33QsIi/VU2XW81MLSB9aSH6lWnHP9bz+/IX5OP1jlQsRdSxB/p++q"
          "uvVGdIUIYo4h5joND0ZB1kmGjRcct2Lci99lLTVy3uzlOvukaT0MFmTv9EdPmvfPdI78gG5KEl8mFr+Gc2A6tADxTGRmLR7iBP401uzDkKeiK+I2Nii8nkmV9r7DNK"
          "ZB69Nf91vQWvdvm6b6BHoYhcoG9sh/wSzIUs33W6q+7y8u9YY617BDnjKiXLOUjsQaEqzymEWdbiHDOEO/RDwKl2gaNYyjgvO4QsYho69zT/KmiYj828dvFPJjHbFt"
          "MeKO7DF7nFmum6a8ygl3L6cBXVk7VWo0y6tX58W+s8nJbjzdfvHFnUM7l6VadjRvP05Pzf+T5Pt3m69tGYz3R2EN1MT15sOX/0PyVkty+FstdeT1x91hyeD+wWsPq1"
          "cM5seE2f5FYUxWN01LyKwoga7QpBTpC/SfSiXGV+yDsI/mStyp9vDF1aSXy66nZFtzbyhWKL3uIBtqyjXIb4nfhPqKWw==";
    // qUncompress expects the length of the data in four bytes before the compressed stream, so
    // the text must be encoded with them.
    ASSERT_TRUE(fonts::add(u"Emoji"_s, qUncompress(QByteArray::fromBase64(font))));
    const auto layout = layOut(u"1\uFE0F\u20E3"_s, { .size = 20 });
    EXPECT_LT(layout->height(), 40);
    // One run with one glyph shows that the three characters were joined and not drawn one by one.
    ASSERT_EQ(layout->runs().size(), 1);
    const GlyphRun& run = layout->runs()[0];
    EXPECT_EQ(run.glyphs.size(), 1);
    EXPECT_FALSE(GlyphCache::instance().mask(run, run.glyphs[0], run.size, {})->coverage.allGray()); // nor empty
    // Without the enclosing key, U+20E3, the digit stays ordinary text even though the emoji font
    // has a one.
    EXPECT_FALSE(layOut(u"1\uFE0F"_s)->runs()[0].hasOwnColors());
    EXPECT_TRUE(layOut(u"\u0928 1\uFE0F\u20E3"_s, { .bold = true })->runs().back().hasOwnColors()); // also beside Hindi
}

TEST(Fonts, AreFoundByName)
{
    // The width of a word at a large size serves as a fingerprint of the face, since the faces
    // compared here differ in it.
    const auto width = [](const QString& family, bool bold = false) {
        return measureText(u"Settings"_s, { .family = family, .size = 100, .bold = bold }).width();
    };
    const double regular = width(u"Roberto_Regular"_s);
    const double bold = width(u"Roberto_Bold"_s);
    EXPECT_NE(regular, bold);
    EXPECT_NE(regular, width(u"Roberto_Medium"_s));
    EXPECT_EQ(width(u"Roberto_MediumCFF"_s), width(u"Roberto_Medium"_s));
    EXPECT_EQ(width(u"Roberto_Regular"_s, true), bold);
    // An unknown family falls back to the regular face.
    EXPECT_EQ(width(u"no such family"_s), regular);

    QFile file(u":/fonts/Roboto-Bold.ttf"_s);
    ASSERT_TRUE(file.open(QIODevice::ReadOnly));
    EXPECT_FALSE(fonts::isRegistered(u"Headline"_s));
    EXPECT_EQ(width(u"Headline"_s), regular);
    EXPECT_TRUE(fonts::add(u"Headline"_s, file.readAll()));
    // The same text was measured under this name just before, so adding a font must also outdate
    // any remembered result.
    EXPECT_EQ(width(u"Headline"_s), bold);
    EXPECT_FALSE(fonts::add(u"Broken"_s, "no font"));
    file.seek(0);
    // The start of the file is valid and only the last 100 bytes are absent, so a look at the
    // header would not be enough to refuse it.
    EXPECT_FALSE(fonts::add(u"Broken"_s, file.read(file.size() - 100)));
    EXPECT_FALSE(fonts::isRegistered(u"Broken"_s));
}

} // namespace
