/*
 * Feeds decodePicture() with files built in memory: photos in each orientation, very large
 * pictures, damaged files, and files swollen by chunks or scans. The result is either a picture or
 * a fault. A large picture may be held with fewer pixels, and ownSize() and painting must still go
 * by the size in the file.
 */
#include "printers.h"
#include "runtime/asset/picture_decoder.h"
#include "runtime/display/bitmap.h"
#include "runtime/display/sprite.h"
#include "runtime/host/headless_stage.h"
#include "runtime/paint/picture_fit.h"

#include <QBuffer>
#include <QImageReader>
#include <QImageWriter>
#include <QtEndian>

#include <gtest/gtest.h>

#include <malloc.h>

using namespace rillex;

namespace {

QByteArray encoded(const QImage& picture, const char* format)
{
    QBuffer buffer;
    picture.save(&buffer, format);
    return buffer.data();
}

// As a camera writes it that was held in that way, from 1 to 8.
QByteArray photo(const QImage& picture, int orientation)
{
    // Byte 28 of the tag is overwritten with the orientation. The tag goes in at offset 2, right
    // behind the two bytes that start a JPEG.
    const QByteArray tag = QByteArray::fromHex("ffe1002245786966000049492a0008000000010012010300010000000000000000000000");
    return encoded(picture, "jpeg").insert(2, QByteArray(tag).replace(28, 1, QByteArray(1, char(orientation))));
}

// Red, green, blue and white, from the top left on.
QImage quarters(QSize size)
{
    QImage picture(size, QImage::Format_RGB32);
    const std::array colors { 0xffff0000, 0xff00ff00, 0xff0000ff, 0xffffffff };
    // The index counts two for the lower half and one for the right half, so the lower left is 1 *
    // 2 + 0 = 2, blue.
    for (int y = 0; y < size.height(); ++y) {
        for (int x = 0; x < size.width(); ++x)
            picture.setPixel(x, y, colors[(y >= size.height() / 2) * 2 + (x >= size.width() / 2)]);
    }
    return picture;
}

} // namespace

TEST(PictureDecoder, PhotosStandUpright)
{
    const QImage stored = quarters({ 80, 48 });
    for (int orientation = 1; orientation <= 8; ++orientation) {
        const QByteArray file = photo(stored, orientation);
        QBuffer buffer;
        buffer.setData(file);
        QImageReader reader(&buffer);
        // Qt turns the photo by itself here and gives the measure for the decoder.
        reader.setAutoTransform(true);
        const QImage expected = reader.read();
        // Orientations 5 to 8 lay the picture on its side, so width and height change places.
        ASSERT_EQ(expected.size(), orientation < 5 ? QSize(80, 48) : QSize(48, 80));
        EXPECT_TRUE(decodePicture(file).picture == expected) << orientation;
    }
}

// Files of a few kilobytes, since their pixels are alike.
TEST(PictureDecoder, LargePhotosAreHeldSmallerAndKeepTheirSize)
{
    // An orientation of 0 means a PNG without a tag.
    const struct {
        QSize size;
        QImage::Format format;
        int orientation;
    } cases[] { { { 8000, 6000 }, QImage::Format_Grayscale8, 1 }, { { 8000, 6000 }, QImage::Format_Grayscale8, 6 },
        { { 7001, 5002 }, QImage::Format_Grayscale8, 1 }, { { 6001, 4001 }, QImage::Format_Grayscale8, 8 },
        { { 9001, 7000 }, QImage::Format_Mono, 0 } };
    for (const auto& [size, format, orientation] : cases) {
        SCOPED_TRACE(testing::Message() << size.width() << ' ' << orientation);
        QImage large(size, format);
        large.fill(Qt::white);
        const QImage picture = decodePicture(orientation ? photo(large, orientation) : encoded(large, "png")).picture;
        EXPECT_EQ(ownSize(picture), orientation > 4 ? size.transposed() : size);
        // The limit is 134,217,728 bytes. At four bytes a pixel, 8000 by 6000 would need
        // 192,000,000 and 7001 by 5002 still 140,076,008, so these have to shrink.
        EXPECT_LE(picture.sizeInBytes(), 128 << 20);
        // They must not shrink too far either: half of 5002 is 2501 and passes, a quarter would
        // not.
        EXPECT_GE(std::min(picture.width(), picture.height()), 2000);
        // Odd sizes do not divide evenly, so the last corner shows whether the edge was filled
        // too.
        EXPECT_EQ(picture.pixel(picture.width() - 1, picture.height() - 1), large.pixel(0, 0));
    }
}

TEST(PictureDecoder, WhatIsHeldSmallerIsPaintedAtItsOwnSize)
{
    const QImage whole = quarters({ 80, 48 });
    QImage held = quarters({ 40, 24 });
    // With half a pixel to the unit, 40 by 24 pixels cover 80 by 48 units, as the whole picture
    // does.
    held.setDevicePixelRatio(0.5);
    HeadlessStage headless;
    const auto shown = [&](const QImage& picture) {
        headless->removeChildren();
        headless->addChild(make<Bitmap>(picture))->move(10, 10);
        Graphics& graphics = headless->addChild(make<Sprite>())->graphics();
        // The matrix doubles the picture's own size, so a tile must be 160 by 96 for either
        // picture.
        graphics.beginFill(ImagePaint { .image = picture, .matrix = { 2, 0, 0, 2, 100, 10 }, .repeat = true });
        graphics.drawRect(100, 10, 300, 200);
        return headless.picture().copy();
    };
    const QImage expected = shown(whole);
    const QImage found = shown(held);
    for (int x = 5; x < 410; x += 10) { // the edges of the quarters are softer, and lie between these places
        for (int y = 5; y < 220; y += 10)
            EXPECT_EQ(found.pixel(x, y), expected.pixel(x, y)) << x << ' ' << y;
    }
}

TEST(PictureDecoder, DamagedFilesAreShownOrRefused)
{
    mallopt(M_PERTURB, 0xa5); // so that what a reader leaves unset is never 0 by chance
    for (const char* format : { "jpeg", "png" }) {
        const QByteArray whole = encoded(quarters({ 16, 16 }), format);
        int refused = 0;
        for (qsizetype at = 0; at < whole.size(); ++at) {
            // Each byte in turn becomes 0, then 255, then itself with its lowest bit flipped.
            for (const char damage : { '\0', '\xff', char(whole[at] ^ 1) }) {
                const DecodedPicture decoded = decodePicture(QByteArray(whole).replace(at, 1, QByteArray(1, damage)));
                // Exactly one of the two must be there, a picture or a fault.
                EXPECT_NE(decoded.picture.isNull(), decoded.fault.isEmpty()) << format << at;
                refused += decoded.picture.isNull();
            }
        }
        EXPECT_GT(refused, 0);
    }
    // The setting holds for the whole process, so it is taken back.
    mallopt(M_PERTURB, 0);
}

TEST(PictureDecoder, WhatThePixelsOfAPngDontNeedIsPassedOver)
{
    const QByteArray plain = encoded(quarters({ 80, 48 }), "png");
    const QImage expected = decodePicture(plain).picture;
    // A PNG starts with 8 bytes of signature. The header chunk follows with 4 bytes of length, 4
    // of type, 13 of data and 4 of checksum, and ends at 8 + 25 = 33.
    constexpr qsizetype behindHeader = 33, lengthAt = 8;
    // The length is right, 12 bytes, but neither the compressed text nor the checksum is valid.
    // Neither may matter, since no pixel depends on them.
    const QByteArray text = QByteArray("\0\0\0\x0c", 4) + "zTXt" + QByteArray("k\0\0no zlib!!", 12) + "sums";
    EXPECT_TRUE(decodePicture(QByteArray(plain).insert(behindHeader, text.repeated(1000))).picture == expected);
    for (const quint32 length : { 0u, 14u, 0x7fffffffu, 0xffffffffu }) { // whatever it says, nothing outside the file is read
        QByteArray damaged = plain;
        qToBigEndian(length, damaged.data() + lengthAt);
        EXPECT_FALSE(decodePicture(damaged).fault.isEmpty());
    }
}

TEST(PictureDecoder, PicturesMayComeInScansButNotInThousands)
{
    QBuffer buffer;
    QImageWriter writer(&buffer, "jpeg");
    writer.setProgressiveScanWrite(true);
    writer.write(quarters({ 1600, 960 }));
    const QByteArray file = buffer.data();
    EXPECT_EQ(decodePicture(file).picture.size(), QSize(1600, 960));

    const QByteArray scan = file.sliced(file.lastIndexOf("\xff\xda")).chopped(2); // the last one, without the end of the picture
    // The size of the picture stays the same, but each scan asks for another pass over its data,
    // so their number has to be limited too.
    EXPECT_TRUE(decodePicture(file.chopped(2) + scan.repeated(10'000) + "\xff\xd9").fault.contains(u"no room"_s));
}
