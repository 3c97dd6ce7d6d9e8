#include "runtime/asset/picture_decoder.h"

#include "runtime/asset/picture_file.h"
#include "runtime/paint/bands.h"
#include "runtime/paint/image_memory.h"
#include "runtime/paint/picture_fit.h"
#include "runtime/paint/pixels.h"
#include "runtime/paint/turned.h"

#include <QBuffer>
#include <QImageReader>

#include <mutex>

namespace rillex {

namespace {

constexpr qint64 mostBytes = 128 << 20; // of a decoded picture
constexpr qint64 leastPixels = 1 << 18;
constexpr int scansOfDecoding = 16; // so many take as long as decoding the whole picture

qint64 pixelsOf(QSize size)
{
    return qint64(size.width()) * size.height();
}

int depthOf(QImage::Format format)
{
    return QImage::toPixelFormat(format).bitsPerPixel();
}

double ratioOf(QSize held, QSize own)
{
    return double(held.width()) / own.width();
}

// The more of the room is taken, the smaller photos are held, so that the last ones find some too.
qint64 pixelsForOne()
{
    constexpr qint64 ofLargeScreen = 6 << 20;
    constexpr qint64 oneOfMany = 1 << 20;
    const double taken = double(Held::total(Charge::HeldBytes)) / double(Budget::most(Charge::HeldBytes));
    return taken > 0.75 ? oneOfMany : taken > 0.5 ? ofLargeScreen : std::numeric_limits<qint64>::max();
}

// Halved until it fits: the decoder does that on its way. The shape stays true to the pixel, so that the own size can be told from it.
QSize bearableSize(QSize own, qint64 most)
{
    QSize held = own;
    while (pixelsOf(held) > most)
        held = { std::max(held.width() / 2, 1), std::max(held.height() / 2, 1) }; // rounded up, it would take the decoder's slow way
    while (held.width() > 1 && (QSizeF(held) / ratioOf(held, own)).toSize() != own)
        held = { held.width() - 1, qRound(own.height() * ratioOf(held - QSize(1, 0), own)) };
    return held;
}

// Band by band: converting it whole would take memory that is slow to fill.
QImage paintable(const QImage& picture)
{
    constexpr int bandHeight = 8;
    if (hasPaintFormat(picture))
        return picture;
    QImage result = newImage(picture.size(), picture.hasAlphaChannel() ? QImage::Format_ARGB32_Premultiplied : QImage::Format_RGB32);
    const Surface target(result);
    inBands(result.size(), bandHeight, [&](int begin, int end) {
        for (int top = begin; top < end; top += bandHeight) {
            const QImage band = picture.copy(0, top, picture.width(), std::min(bandHeight, end - top)).convertToFormat(result.format());
            std::copy_n(Pixels(band).row(0), band.width() * band.height(), target.row(top));
        }
    });
    return result;
}

const QString noPicture = u"This is no picture that can be shown"_s;

} // namespace

DecodedPicture decodePicture(const QByteArray& written)
{
    const QByteArray file = written.startsWith("\x89PNG") ? withoutNotes(written) : written;
    const JpegScans scans = written.startsWith("\xff\xd8") ? scansOf(written) : JpegScans();
    QBuffer buffer;
    buffer.setData(file);
    QImageReader reader(&buffer);
    const QByteArray format = reader.format();
    const QSize own = reader.size();
    // A damaged header has no size, and the reader's word on the format would be anything.
    if ((format != "png" && format != "jpeg" && format != "gif") || own.isEmpty())
        return { .fault = noPicture };

    const QImageIOHandler::Transformations turn = reader.transformation();
    QSize held = bearableSize(own, mostBytes / sizeof(QRgb) / (turn ? 2 : 1)); // turning takes as much again
    const bool shrinksByRows = format == "jpeg" || depthOf(reader.imageFormat()) == 32;
    if (held != own && !shrinksByRows && pixelsOf(own) * depthOf(reader.imageFormat()) / 8 > mostBytes)
        return { .fault = noPicture };
    static std::mutex scanning; // one after another, since the decoder's own form may take more than the picture
    std::unique_lock turnToScan(scanning, std::defer_lock);
    if (scans.bytesHeld > 0)
        turnToScan.lock();
    if (const qint64 most = pixelsForOne(); shrinksByRows && pixelsOf(held) > most)
        held = bearableSize(own, most);
    Held work(Charge::DecodedPixels, pixelsOf(own) + pixelsOf(own) * scans.count / scansOfDecoding);
    const Held scanned(Charge::HeldBytes, scans.bytesHeld);
    const auto hold = [&] { return Held(Charge::HeldBytes, pixelsOf(held) * sizeof(QRgb)); };
    Held bytes = hold();
    while (!bytes && shrinksByRows && pixelsOf(held) > leastPixels) {
        held = bearableSize(own, pixelsOf(held) / 4);
        bytes = hold();
    }
    if (!work || !scanned || !bytes)
        return { .fault = u"There is no room for one more picture of this size"_s };

    if (held != own && shrinksByRows)
        reader.setScaledSize(held);
    QImage picture = newImage(shrinksByRows ? held : own, reader.imageFormat()); // the reader fills an image that fits
    if (!reader.read(&picture))
        return { .fault = noPicture };
    if (picture.size() != held)
        picture = picture.scaled(held);
    picture = paintable(picture);
    picture = turned(picture, turn);
    picture = keeping(std::move(work), keeping(std::move(bytes), std::move(picture)));
    picture.setDevicePixelRatio(ratioOf(held, own));
    return { .picture = picture };
}

} // namespace rillex
