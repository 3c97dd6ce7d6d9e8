/*
 * Draws a picture into a bitmap of its slot's size and keeps the result in a cache. The key is
 * made of the picture, the box in whole pixels and the transform from placeInBox(), so a change to
 * one of them leads to a new drawing. The bitmaps share their pixels with the cache, which is how
 * releaseUnusedBitmaps() can tell whether somebody still holds one.
 */
#include "stacks/filler/boxed_picture.h"

#include "runtime/paint/image_memory.h"
#include "runtime/paint/paint_list.h"
#include "runtime/paint/picture_fit.h"
#include "runtime/xml/author_log.h"

#include <QCache>

namespace rillex::stacks {

namespace {

constexpr int longestSide = 4096;

struct Drawn {
    qint64 picture;
    QSize box;
    QTransform place;
    bool operator==(const Drawn&) const = default;
};

size_t qHash(const Drawn& drawn, size_t seed = 0)
{
    return qHashMulti(seed, drawn.picture, drawn.box, drawn.place);
}

// A side of 5000 becomes 4096 and a negative one 0, which generateBitmap() answers with a null
// image.
QSize wholePixels(QSizeF box)
{
    return { std::clamp(toInteger(box.width()), 0, longestSide), std::clamp(toInteger(box.height()), 0, longestSide) };
}

// A bitmap of 1920 by 1080 costs 8101, so six of them fit.
QCache<Drawn, QImage> cache(48 * 1024); // kilobytes

} // namespace

QTransform placeInBox(const Xml& entry, QSize picture, QSizeF box)
{
    if (const int type = entry.integer(u"scaleTypeIndex"_s, -1); type != -1)
        return fitPicture(ImageScale(type), picture, box, wholePixels(box));
    if (const auto stored = placeOfImageClip(entry.attribute(u"imageClip"_s)))
        return *stored;
    // The larger scale covers both sides: a picture of 200 by 100 in a box of 100 by 100 keeps its
    // size, and its right half is cut off.
    const double scale = std::max(box.width() / picture.width(), box.height() / picture.height());
    return QTransform::fromScale(scale, scale);
}

QImage generateBitmap(const QImage& picture, const Xml& entry, QSizeF box)
{
    const Drawn key { picture.cacheKey(), wholePixels(box), placeInBox(entry, ownSize(picture), box) };
    if (key.box.isEmpty())
        return {};
    if (const QImage* known = cache.object(key))
        return *known;

    QImage bitmap = newHeldImage(key.box, QImage::Format_RGB32);
    // The failure isn't cached, so the next call tries again.
    if (bitmap.isNull()) {
        logFault(entry, u"There is no room for one more picture of this size"_s);
        return {};
    }
    PaintList list(bitmap.rect());
    list.add(picture, key.place, {}, bitmap.rect());
    paint(list, bitmap, { bitmap.rect() }, 0xffffffff);
    // The cache owns this second QImage, not the pixels alone. A bitmap that costs more than the
    // whole cache is dropped at once, but the caller's remains valid.
    cache.insert(key, new QImage(bitmap), bitmap.sizeInBytes() / 1024 + 1);
    return bitmap;
}

void releaseUnusedBitmaps()
{
    for (const Drawn& key : cache.keys()) {
        // Detached means that no other QImage shares the pixels. keys() is a list of its own, so
        // entries can be removed on the way.
        if (cache.object(key)->isDetached())
            cache.remove(key);
    }
}

} // namespace rillex::stacks
