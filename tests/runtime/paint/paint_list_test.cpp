/*
 * Checks what a PaintList shows once painted, pixel by pixel. Drawings, images, text and cut-outs
 * are added with a transform and a clip, then paint() fills given parts of an image over a
 * background colour; pictureOf() shortens this for one drawing. Ink in the expected rows is
 * darkness, 0 for white and 255 for black, so partial values show how much of a pixel is covered.
 * Further tests look at parts against the whole, painting with a busy thread pool, and the
 * estimated cost of items.
 */
#include "picture.h"
#include "runtime/text/fonts.h"
#include "runtime/text/text_layout.h"

#include <QSemaphore>
#include <QThreadPool>

#include <gtest/gtest.h>

using namespace rillex;

namespace {

QPainterPath rectangle(const QRectF& box)
{
    QPainterPath path;
    path.addRect(box);
    return path;
}

QPainterPath ellipse(const QRectF& box)
{
    QPainterPath path;
    path.addEllipse(box);
    return path;
}

QImage checkered(QSize size)
{
    QImage image(size, QImage::Format_ARGB32_Premultiplied);
    for (int y = 0; y < size.height(); ++y) {
        for (int x = 0; x < size.width(); ++x)
            image.setPixel(x, y, (x + y) % 2 ? 0xff2060a0 : 0x40400000);
    }
    return image;
}

// One of everything, larger than a tile.
struct Scene {
    Scene()
    {
        using Gradient = GradientPaint;
        const QRectF box(20, 10, 700, 180);
        const QList<GradientStop> stops { { 0xff0000, 1, 0 }, { 0x00ff00, 0.5, 0.3 }, { 0x0000ff, 1, 1 } };
        drawing = Drawing::of({
            Figure::fill(ellipse(box), Gradient { .stops = stops, .matrix = Gradient::fit(box, 0.5) }),
            Figure::fill(ellipse(box.translated(9.3, 5.7)),
                Gradient { .kind = Gradient::Kind::Radial,
                    .stops = stops,
                    .matrix = Gradient::fit({ 99, 9, 70, 50 }),
                    .spread = Gradient::Spread::Reflect,
                    .focalPoint = 0.6 }),
            Figure::fill(
                ellipse({ 300, 20, 200, 150 }), ImagePaint { .image = checkered({ 7, 5 }), .matrix = QTransform().rotate(30), .smooth = true }),
            Figure::stroke(ellipse({ 5.5, 3.25, 800, 190 }), { .width = 7.3, .paint = SolidPaint { 0x102030, 0.7 } }),
            Figure::fill(rectangle({ 500, 50, 60, 80 }), SolidPaint { 0x204060, 0.5 }),
        });
    }

    void write(PaintList& list, const QRect& clip) const
    {
        list.add(drawing, QTransform().rotate(3), {}, clip);
        list.add(cover, {}, {}, clip); // hides some tiles whole, and some in part
        list.add(image, QTransform::fromTranslate(60, 110), ColorTransform::fade(0.5), clip);
        list.add(image, QTransform::fromTranslate(500, 10).rotate(10).scale(3, 2), ColorTransform::tint(0xff0000, 0.5), clip);
        // RGB32 has no alpha, so the see-through pixels become solid and the enlarged image can
        // hide what lies below.
        const QImage opaque = image.convertToFormat(QImage::Format_RGB32);
        list.add(opaque, QTransform::fromTranslate(520, 100).rotate(-8).scale(7, 5), {}, clip); // hides tiles too
        list.add(opaque, QTransform::fromTranslate(-10, 120).scale(7, 5), ColorTransform::fade(0.9), clip); // and this does not
    }

    Drawing drawing;
    Drawing cover = Drawing::of({ Figure::fill(rectangle({ 90, 20, 400, 130 }), SolidPaint { 0x406020 }) });
    QImage image = checkered({ 40, 30 });
};

TEST(PaintList, PaintsPartsLikeTheWhole)
{
    const Scene scene;
    for (const QImage::Format format : { QImage::Format_RGB32, QImage::Format_ARGB32_Premultiplied }) {
        QImage whole(830, 260, format);
        PaintList everything(whole.rect());
        scene.write(everything, whole.rect());
        paint(everything, whole, { whole.rect() }, 0xff808080);

        QList<QRect> parts;
        QImage expected(whole.size(), format);
        expected.fill(0xff123456);
        // Parts are 83 wide and start every 97 pixels, so strips of 14 between them must keep the
        // old colour. The first begins at -5 and the last, at 771, ends at 853, so both reach past
        // the edges of the image.
        for (int x = -5; x < 830; x += 97) {
            const QRect part(x, 31 + x / 20, 83, 171);
            parts.append(part);
            for (int y = part.top(); y <= part.bottom(); ++y) {
                for (int column = std::max(part.left(), 0); column <= std::min(part.right(), 829); ++column)
                    expected.setPixel(column, y, whole.pixel(column, y));
            }
        }
        QImage image(whole.size(), format);
        image.fill(0xff123456);
        paint(everything, image, parts, 0xff808080);
        EXPECT_TRUE(image == expected);
    }
}

TEST(PaintList, KeepsWithinClips)
{
    const Drawing drawing = Drawing::of({ Figure::fill(ellipse({ -100, -100, 300, 300 }), SolidPaint {}) });
    QImage image(8, 4, QImage::Format_RGB32);
    PaintList list(image.rect());
    list.add(drawing, {}, {}, { 2, 1, 3, 100 });
    list.add(drawing, {}, {}, { 20, 1, 3, 100 });
    // The second clip starts at x = 20, outside the 8 pixels of the list, so nothing is added for
    // it.
    EXPECT_EQ(list.items().size(), 1u);
    paint(list, image, { image.rect() }, 0xffffffff);
    EXPECT_EQ(inkOfRow(image, 0), std::vector<int>(8, 0));
    // The clip is 3 pixels wide from x = 2, and begins at row 1, which is why row 0 stays blank.
    EXPECT_EQ(inkOfRow(image, 1), (std::vector { 0, 0, 255, 255, 255, 0, 0, 0 }));
}

TEST(PaintList, CoversPixelsInPart)
{
    // A ring is two contours in one fill; edges between pixels show as their share.
    QPainterPath ring = rectangle({ 1, 1, 6.5, 5 });
    ring.addPath(rectangle({ 2.25, 2, 4, 3 }));
    const QImage image = pictureOf(Drawing::of({ Figure::fill(ring, SolidPaint {}) }), { 9, 7 });
    // The ring ends at x = 7.5, so column 7 is half covered: 128.
    EXPECT_EQ(inkOfRow(image, 1), (std::vector { 0, 255, 255, 255, 255, 255, 255, 128, 0 }));
    // The hole runs from 2.25 to 6.25: column 2 keeps a quarter, 64, and column 6 three quarters,
    // 191.
    EXPECT_EQ(inkOfRow(image, 3), (std::vector { 0, 255, 64, 0, 0, 0, 191, 128, 0 }));

    QPainterPath triangle;
    triangle.moveTo(0, 0);
    triangle.lineTo(4, 0);
    triangle.lineTo(0, 4); // closed by the fill
    const QImage half = pictureOf(Drawing::of({ Figure::fill(triangle, SolidPaint {}) }), { 5, 4 });
    // Between y = 1 and 2 the slanted edge goes from x = 3 to 2, so column 2 is half covered.
    EXPECT_EQ(inkOfRow(half, 1), (std::vector { 255, 255, 128, 0, 0 }));
}

TEST(PaintList, StrokesAsWideAsTheScaleAsks)
{
    using Scaling = LineStyle::Scaling;
    struct Case {
        double width;
        double scale;
        Scaling scaling;
        bool snapping;
        std::vector<int> ink; // across a level line at y = 4
    };
    // The scale moves the line's middle as well as its width: at 1.5 the middle lies at y = 6, and
    // a width of 2 covers 4.5 to 7.5. Without scaling the width stays 2 and covers 5 to 7.
    // Snapping turns two half covered rows into one full row, and a width of 0 still draws a line
    // one pixel thick.
    const Case cases[] = {
        { 2, 1, Scaling::Normal, false, { 0, 0, 0, 255, 255, 0, 0, 0 } },
        { 1, 1, Scaling::Normal, false, { 0, 0, 0, 128, 128, 0, 0, 0 } },
        { 1, 1, Scaling::Normal, true, { 0, 0, 0, 0, 255, 0, 0, 0 } },
        { 2, 1.5, Scaling::Normal, false, { 0, 0, 0, 0, 128, 255, 255, 128 } },
        { 2, 1.5, Scaling::None, false, { 0, 0, 0, 0, 0, 255, 255, 0 } },
        { 1, 0.75, Scaling::Normal, true, { 0, 0, 0, 255, 0, 0, 0, 0 } }, // never thinner than a pixel
        { 0, 1.5, Scaling::Normal, true, { 0, 0, 0, 0, 0, 0, 255, 0 } },
    };
    // Both ends lie outside the 3 columns shown, so caps do not affect column 1.
    QPainterPath path(QPointF(-10, 4));
    path.lineTo(50, 4);
    for (const Case& line : cases) {
        const LineStyle style { .width = line.width, .pixelSnapping = line.snapping, .scaling = line.scaling };
        const QImage image = pictureOf(Drawing::of({ Figure::stroke(path, style) }), { 3, 8 }, QTransform::fromScale(line.scale, line.scale));
        EXPECT_EQ(inkOfColumn(image, 1), line.ink) << line.width << " at " << line.scale;
    }
}

TEST(PaintList, EndsAndJoinsLines)
{
    using Caps = LineStyle::Caps;
    using Joints = LineStyle::Joints;
    QPainterPath corner(QPointF(3, 9));
    corner.lineTo(3, 3);
    corner.lineTo(9, 3);
    struct Case {
        Caps caps;
        Joints joints;
        double miterLimit;
        int cornerInk; // of the outermost pixel
        int endInk;    // behind the end
    };
    // At a right angle the miter is 1.41 times the width, so a limit of 3 keeps the tip and 1.2
    // cuts it. Square caps reach half the width, 2 pixels, beyond the end at x = 9 and so cover
    // column 10.
    const Case cases[] = {
        { Caps::None, Joints::Miter, 3, 255, 0 },
        { Caps::Square, Joints::Miter, 1.2, 0, 255 }, // bevelled beyond the limit
        { Caps::None, Joints::Bevel, 3, 0, 0 },
    };
    for (const Case& line : cases) {
        const LineStyle style { .width = 4, .caps = line.caps, .joints = line.joints, .miterLimit = line.miterLimit };
        const QImage image = pictureOf(Drawing::of({ Figure::stroke(corner, style) }), { 12, 12 });
        EXPECT_EQ(inkOfRow(image, 1)[1], line.cornerInk);
        EXPECT_EQ(inkOfRow(image, 2)[10], line.endInk);
        EXPECT_EQ(inkOfRow(image, 4)[4], 255);
        EXPECT_EQ(inkOfRow(image, 6)[6], 0);
    }
    // A line around a small circle leaves no hole where its inner side would turn over.
    const QImage disc = pictureOf(Drawing::of({ Figure::stroke(ellipse({ 8, 8, 4, 4 }), { .width = 10 }) }), { 20, 20 });
    // Half the width of 10 added to the radius of 2 gives 7, so the disc spans 3 to 17. Column 3
    // misses only the sliver outside the curve, and columns 4 to 15 are solid.
    const std::vector<int> ink = inkOfRow(disc, 10);
    EXPECT_EQ(std::vector(ink.begin() + 4, ink.begin() + 16), std::vector(12, 255));
    EXPECT_NEAR(ink[3], 249, 4);
}

TEST(PaintList, SpreadsGradients)
{
    using Gradient = GradientPaint;
    const QRectF box(0, 0, 100, 10);
    struct Case {
        Gradient::Kind kind;
        Gradient::Spread spread;
        double focalPoint;
        std::vector<int> ink; // at 5, 25, 45, 65 and 95
    };
    // From white to black between 20 and 60, or from 40 to both sides.
    const Case cases[] = {
        { Gradient::Kind::Linear, Gradient::Spread::Pad, 0, { 0, 35, 163, 255, 255 } },
        { Gradient::Kind::Linear, Gradient::Spread::Repeat, 0, { 163, 35, 163, 35, 227 } },
        { Gradient::Kind::Linear, Gradient::Spread::Reflect, 0, { 92, 35, 163, 220, 28 } },
        { Gradient::Kind::Radial, Gradient::Spread::Pad, 0, { 255, 185, 71, 255, 255 } },
        { Gradient::Kind::Radial, Gradient::Spread::Pad, 0.5, { 255, 209, 38, 255, 255 } },
    };
    // Colours are taken at pixel centres. At x = 25 the linear gradient is at 5.5 / 40, giving 35.
    // At x = 5 it is at -0.36, which Pad holds at 0, Repeat turns into 0.64 (163) and Reflect into
    // 0.36 (92).
    for (const Case& shown : cases) {
        // A focal point of 0.5 moves the start of the radial gradient from x = 40 to 50. At 45.5
        // it has gone 4.5 of the 30 pixels to the left rim, which gives 38.
        const Gradient gradient { .kind = shown.kind,
            .stops = { { 0xffffff, 1, 0 }, { 0, 1, 1 } },
            .matrix = Gradient::fit({ 20, -15, 40, 40 }),
            .spread = shown.spread,
            .focalPoint = shown.focalPoint };
        const std::vector<int> ink = inkOfRow(pictureOf(Drawing::of({ Figure::fill(rectangle(box), gradient) }), { 100, 10 }), 5);
        const size_t places[] = { 5, 25, 45, 65, 95 };
        for (size_t i = 0; i < 5; ++i)
            EXPECT_NEAR(ink[places[i]], shown.ink[i], 3) << int(shown.kind) << int(shown.spread) << shown.focalPoint << " at " << places[i];
    }
}

TEST(PaintList, TransformsColorsOfEverythingAlike)
{
    // The tint works first and the fade around it second: (0, 80, 200) goes half way to red.
    const ColorTransform colors = ColorTransform::tint(0xff0000, 0.5).within(ColorTransform::fade(0.5));
    QImage image(10, 10, QImage::Format_ARGB32);
    image.fill(0xff0050c8);
    const Paint paints[] = {
        SolidPaint { 0x0050c8 },
        GradientPaint { .stops = { { 0x0050c8, 1, 0 }, { 0x0050c8, 1, 1 } }, .matrix = GradientPaint::fit({ 0, 0, 10, 10 }) },
        ImagePaint { .image = image },
    };
    const auto compare = [&](const QImage& shown) {
        const QColor pixel = shown.pixelColor(5, 5);
        EXPECT_NEAR(pixel.red(), 191, 1); // (128, 40, 100) at half strength on white
        EXPECT_NEAR(pixel.green(), 148, 1);
        EXPECT_NEAR(pixel.blue(), 178, 1);
    };
    for (const Paint& paint : paints)
        compare(pictureOf(Drawing::of({ Figure::fill(ellipse({ 0, 0, 10, 10 }), paint) }), { 10, 10 }, {}, colors));
    // An image added by itself must take the same colours as one used as paint.
    QImage target(10, 10, QImage::Format_RGB32);
    PaintList list(target.rect());
    list.add(image, {}, colors, target.rect());
    paint(list, target, { target.rect() }, 0xffffffff);
    compare(target);
}

TEST(PaintList, ShowsImagesSharplyAtTheirOwnSize)
{
    const QImage image = checkered({ 6, 6 });
    QImage target(10, 10, QImage::Format_ARGB32_Premultiplied);
    PaintList list(target.rect());
    // An image that is only moved goes to the nearest whole pixel, here (2, 2), and so keeps its
    // pixels unchanged.
    list.add(image, QTransform::fromTranslate(1.6, 2.3), {}, target.rect());
    paint(list, target, { target.rect() }, 0);
    EXPECT_TRUE(target.copy(2, 2, 6, 6) == image);

    // Far smaller, all pixels still count.
    QImage stripes(64, 64, QImage::Format_RGB32);
    // Each column of the small image stands for 8 of these, 7 white and 1 black: 7/8 of 255 is
    // 223. Picking single pixels would give all white or all black.
    for (int x = 0; x < 64; ++x) {
        for (int y = 0; y < 64; ++y)
            stripes.setPixel(x, y, x % 8 ? 0xffffffff : 0xff000000);
    }
    PaintList small(target.rect());
    small.add(stripes, QTransform::fromScale(0.125, 0.125), {}, target.rect());
    paint(small, target, { target.rect() }, 0xffffffff);
    for (int x = 0; x < 8; ++x)
        EXPECT_NEAR(qRed(target.pixel(x, 4)), 223, 2);
}

TEST(PaintList, MixesTheNeighboursOfATurnedImage)
{
    QImage ramps(16, 16, QImage::Format_RGB32); // red grows to the right, green downwards
    for (int y = 0; y < 16; ++y) {
        for (int x = 0; x < 16; ++x)
            ramps.setPixel(x, y, qRgb(16 * x, 16 * y, 255 - 16 * x));
    }
    // Qt applies the last call first: the image is scaled, then turned, then moved.
    const QTransform place = QTransform::fromTranslate(30, -10).rotate(25).scale(4.3, 3.1);
    const Figure all = Figure::fill(rectangle({ 0, 0, 90, 70 }), ImagePaint { .image = ramps, .matrix = place, .repeat = false, .smooth = true });
    const QImage shown = pictureOf(Drawing::of({ all }), { 90, 70 });
    for (int y = 0; y < shown.height(); ++y) {
        for (int x = 0; x < shown.width(); ++x) {
            // Takes the centre of the shown pixel back into the image; the half is taken off
            // because image pixel 0 has its centre at 0.5. Without repeating, the outermost pixels
            // go on beyond the border, hence the clamp to 0 to 15.
            const QPointF inside = place.inverted().map(QPointF(x + 0.5, y + 0.5)) - QPointF(0.5, 0.5);
            ASSERT_NEAR(qRed(shown.pixel(x, y)), 16 * std::clamp(inside.x(), 0.0, 15.0), 1.5) << x << ", " << y;
            ASSERT_NEAR(qGreen(shown.pixel(x, y)), 16 * std::clamp(inside.y(), 0.0, 15.0), 1.5) << x << ", " << y;
            // Blue falls as red grows, so this fails if the channels are mixed with different
            // weights.
            ASSERT_NEAR(qBlue(shown.pixel(x, y)), 255 - qRed(shown.pixel(x, y)), 2) << x << ", " << y;
        }
    }
}

TEST(PaintList, PlacesTextHoweverItIsDrawn)
{
    fonts::addBuiltIn();
    const auto layout = [](double size) {
        const TextFormat format = TextFormat::standard().with({ .family = u"Roberto_Regular"_s, .size = size, .color = 0xff0000 });
        return TextLayout::make({ .text = u"Hill"_s, .formats = { { 0, 4, format } } });
    };
    struct Case {
        double size;
        QTransform place;
    };
    // Moved by fractions, enlarged, stretched one way, turned and very large: place and strength
    // must come out right in each case.
    const Case cases[] = {
        { 20, QTransform::fromTranslate(30.3, 20) },
        { 20, QTransform::fromTranslate(30, 20).scale(2.5, 2.5) },
        { 20, QTransform::fromTranslate(30, 20).scale(4, 1) },
        { 20, QTransform::fromTranslate(80, 20).rotate(90) },
        { 90, QTransform::fromTranslate(10, 10) },
    };
    for (const Case& shown : cases) {
        const auto text = layout(shown.size);
        QImage image(300, 200, QImage::Format_ARGB32_Premultiplied);
        PaintList list(image.rect());
        list.add(text->runs(), shown.place, ColorTransform::fade(0.5), image.rect());
        paint(list, image, { image.rect() }, 0);

        QRect ink;
        uint strongest = 0;
        for (int y = 0; y < image.height(); ++y) {
            for (int x = 0; x < image.width(); ++x) {
                const QRgb pixel = image.pixel(x, y);
                if (qAlpha(pixel) > 30)
                    ink |= QRect(x, y, 1, 1);
                // Alpha is the highest byte, so the greatest number is the most opaque pixel. Red
                // at half strength is 0x80800000; more would mean that something was painted
                // twice.
                strongest = std::max(strongest, pixel);
            }
        }
        const QRectF expected = shown.place.map(text->runs().front().outline()).boundingRect();
        EXPECT_NEAR(ink.left(), expected.left(), 1.1);
        EXPECT_NEAR(ink.top(), expected.top(), 1.1);
        // QRect::right() is the last pixel itself, not the edge after it, so add 1.
        EXPECT_NEAR(ink.right() + 1, expected.right(), 1.1);
        EXPECT_NEAR(ink.bottom() + 1, expected.bottom(), 1.1);
        EXPECT_EQ(strongest, 0x80800000u);
    }
}

TEST(PaintList, CutsOutWithSoftEdges)
{
    QImage image(4, 2, QImage::Format_RGB32);
    image.fill(0xffff0000);
    QImage cut(8, 2, QImage::Format_ARGB32_Premultiplied);
    PaintList list(cut.rect());
    // The path ends at x = 2.5 and y = 1: column 2 is half covered and row 1 is left out.
    list.addCutOut(image, {}, rectangle({ 1, 0, 1.5, 1 }), {}, cut.rect());
    // This path covers the whole picture, so the image's own border cuts: placed at 3 and 4 wide,
    // it ends after column 6.
    list.addCutOut(image, { 3, 1 }, ellipse({ -50, -50, 100, 100 }), {}, cut.rect());
    paint(list, cut, { cut.rect() }, 0);
    EXPECT_EQ(cut.pixel(6, 1), 0xffff0000);
    EXPECT_EQ(cut.pixel(7, 1), 0u); // beyond the image
    EXPECT_EQ(cut.pixel(0, 0), 0u);
    EXPECT_EQ(cut.pixel(1, 0), 0xffff0000);
    EXPECT_EQ(qAlpha(cut.pixel(2, 0)), 128);
    EXPECT_EQ(cut.pixel(1, 1), 0u);
}

TEST(PaintList, PaintsWhileThePoolIsBusy)
{
    QThreadPool* pool = QThreadPool::globalInstance();
    const int threads = pool->maxThreadCount();
    const Scene scene;
    const auto picture = [&scene] {
        QImage image(830, 260, QImage::Format_RGB32);
        PaintList list(image.rect());
        scene.write(list, image.rect());
        paint(list, image, { image.rect() }, 0xffffffff);
        return image;
    };
    const QImage expected = picture();

    // Every thread of the pool waits, while this one wants to paint.
    QSemaphore started, release, done;
    std::atomic<int> right = 0;
    for (int i = 0; i < threads; ++i) {
        pool->start([&] {
            started.release();
            release.acquire();
            QImage image(830, 260, QImage::Format_RGB32);
            PaintList list(image.rect());
            list.add(scene.drawing, QTransform().rotate(3), {}, image.rect());
            paint(list, image, { image.rect() }, 0xffffffff); // and then all paint at once
            // Turned back by 3 degrees this pixel lies near y = -17, above each shape of the
            // drawing, so it must be background.
            right += image.pixel(700, 20) == 0xffffffff;
            done.release();
        });
    }
    // Waits until each pool thread is held, so that the next painting finds none free. If paint()
    // waited for one, this would hang, since they are released only after it.
    started.acquire(threads);
    EXPECT_TRUE(picture() == expected);
    release.release(threads);
    done.acquire(threads);
    EXPECT_EQ(right, threads);
}

TEST(PaintList, PaintsPicturesOfAnyScale)
{
    QImage red({ 4, 4 }, QImage::Format_RGB32);
    red.fill(0xffff0000);
    for (const double scale : { -1e308, 1e308, 1e-300, std::numeric_limits<double>::infinity() }) {
        // Such scales push the matrix or its inverse far out of the range of pixel positions;
        // painting must still end with the image's colour or the background.
        const QTransform place = QTransform().translate(10, 4).rotate(30).scale(scale, 2);
        const Figure all = Figure::fill(rectangle({ 0, 0, 20, 20 }), ImagePaint { .image = red, .matrix = place, .smooth = true });
        const QRgb pixel = pictureOf(Drawing::of({ all }), { 20, 20 }).pixel(9, 9);
        EXPECT_TRUE(pixel == 0xffff0000 || pixel == 0xffffffff) << scale; // its colour, or nothing
    }
}

} // namespace

TEST(PaintList, KnowsWhatALineTakesToPaint)
{
    const auto costOfLine = [](int turns, bool isBent) {
        // Runs back and forth between x = 0 and 1000, so more turns add lines but no area.
        QPainterPath path(QPointF(0, 50));
        for (int turn = 1; turn <= turns; ++turn) {
            const QPointF end(turn % 2 * 1000, 50);
            isBent ? path.quadTo(QPointF(500, 90), end) : path.lineTo(end);
        }
        const Drawing line = Drawing::of({ Figure::stroke(path, { .width = 9 }) });
        PaintList list(QRect(0, 0, 1000, 100));
        list.add(line, {}, {}, list.area());
        return costOf(list.items().front());
    };
    // An estimate from the painted area alone would give both about the same.
    EXPECT_GT(costOfLine(1000, false), 100 * costOfLine(1, false));
    EXPECT_GT(costOfLine(1000, true), costOfLine(1000, false) * 3 / 2) << "a curve is made of many lines";
}

TEST(PaintList, LargeTextCostsAsMuchAsItsLinesDo)
{
    fonts::addBuiltIn();
    const TextFormat format = TextFormat::standard().with({ .family = u"Roberto_Regular"_s, .size = 70 });
    const auto costOfLines = [&format](int lines) {
        const auto layout = TextLayout::make({ .text = u"Water is life for all\n"_s.repeated(lines), .formats = { { 0, 22 * lines, format } } });
        PaintList list(QRect(0, 0, 1920, 1080));
        list.add(layout->runs(), {}, {}, list.area());
        // The start is a qint64 because accumulate() sums in the type of its start value.
        return std::accumulate(
            list.items().cbegin(), list.items().cend(), qint64(0), [](qint64 sum, const PaintItem& item) { return sum + costOf(item); });
    };
    // The cost has to grow in step with the lines; 15 instead of 12 leaves some room.
    EXPECT_LT(costOfLines(12), 15 * costOfLines(1));
}

TEST(PaintList, MakesNoOutlinesOfLettersOutOfSight)
{
    fonts::addBuiltIn();
    const TextFormat format = TextFormat::standard().with({ .family = u"Roberto_Regular"_s, .size = 90 });
    const auto layout = TextLayout::make({ .text = u"Water is life "_s.repeated(100), .formats = { { 0, 1400, format } } });
    PaintList list(QRect(0, 0, 500, 100));
    list.add(layout->runs(), {}, {}, list.area());
    ASSERT_FALSE(list.items().empty());
    // Some letters past the edge at 500 are allowed, but not the outline of the whole text.
    EXPECT_LT(list.items().front().figure->path.boundingRect().right(), 1000);
}
