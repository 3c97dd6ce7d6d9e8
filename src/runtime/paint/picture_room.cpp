/*
 * Keeps count, across threads, of the memory that pictures take beyond a multiple of their file
 * size, and ties each share to a picture's lifetime.
 */
#include "runtime/paint/picture_room.h"

#include <algorithm>
#include <atomic>

namespace rillex {

static constexpr qint64 usualGrowth = 16; // from the file to the picture
static constexpr qint64 mostCounted = 400 << 20;
static std::atomic<qint64> counted = 0;

std::shared_ptr<const PictureRoom> PictureRoom::claim(qint64 bytes, qint64 fileSize)
{
    // A file of 1 MB may grow to 16 MB for free; at 20 MB, 4 are counted.
    const std::shared_ptr<const PictureRoom> room(new PictureRoom(std::max<qint64>(0, bytes - usualGrowth * fileSize)));
    // Adding and comparing use one atomic result, so two threads can't both take the last room. A
    // refused claim gives its share back as "room" is destroyed.
    return (counted += room->_counted) <= mostCounted ? room : nullptr;
}

PictureRoom::~PictureRoom()
{
    counted -= _counted;
}

qint64 worthOf(const QByteArray& file)
{
    constexpr qsizetype sampleSize = 32 * 1024; // of each third; packing looks back no further
    const bool isSmall = file.size() <= 2 * sampleSize;
    const QByteArray sample = isSmall ? file : file.mid(file.size() / 3, sampleSize) + file.mid(file.size() / 3 * 2, sampleSize);
    // Packing can enlarge a sample, hence the limit of 1 below.
    const double packed = double(qCompress(sample, 1).size()) / std::max<qsizetype>(1, sample.size());
    return qint64(std::min(1.0, packed) * file.size());
}

QImage keeping(const std::shared_ptr<const PictureRoom>& room, QImage&& picture)
{
    // Members go in reverse order: the pixels are freed before their share is.
    struct Kept {
        std::shared_ptr<const PictureRoom> room;
        QImage picture;
    };
    if (picture.isNull())
        return {};
    auto* kept = new Kept { room, std::move(picture) };
    return QImage(
        kept->picture.bits(), kept->picture.width(), kept->picture.height(), kept->picture.bytesPerLine(), kept->picture.format(),
        [](void* self) { delete static_cast<Kept*>(self); }, kept);
}

} // namespace rillex
