#include "runtime/paint/image_cache.h"

#include "runtime/paint/bands.h"
#include "runtime/paint/image_memory.h"
#include "runtime/paint/pixels.h"

#include <QCache>

namespace rillex {

namespace {

struct ImageForm {
    qint64 image;
    ColorTransform colors;
    int halvings;
    bool operator==(const ImageForm&) const = default;
};

size_t qHash(const ImageForm& form, size_t seed = 0)
{
    const ColorTransform& colors = form.colors;
    return qHashMulti(seed, form.image, form.halvings, colors.redMultiplier, colors.greenMultiplier, colors.blueMultiplier, colors.alphaMultiplier,
        colors.redOffset, colors.greenOffset, colors.blueOffset, colors.alphaOffset);
}

struct Prepared {
    QImage image;
    bool wasUsed = true; // since the last trim
};

constexpr int mostKilobytes = 64 * 1024;
constexpr int mostHalvingsAtOnce = 4; // the sum of 16 by 16 pixels just fits into a spread channel
constexpr int largeBytes = 256 * 1024;
QCache<ImageForm, Prepared> cache(mostKilobytes);

} // namespace

// Each pixel is the mean of a square. Going there by halves would take a larger picture on the way.
static QImage halved(const QImage& image, int times)
{
    QImage result = newImage({ std::max(image.width() >> times, 1), std::max(image.height() >> times, 1) }, image.format());
    const Pixels source(image);
    const Surface target(result);
    const int side = 1 << times;
    const quint64 half = quint64(side * side / 2) * 0x0001000100010001;
    const int width = result.width();
    const int lastColumn = image.width() - 1;
    const int lastRow = image.height() - 1;
    inBands({ width * side * side, result.height() }, 1, [=](int begin, int end) {
        std::vector<quint64> sums(width);
        for (int y = begin; y < end; ++y) {
            std::ranges::fill(sums, half);
            for (int down = 0; down < side; ++down) {
                const QRgb* row = source.row(std::min(y * side + down, lastRow));
                for (int x = 0; x < width * side; x += 2)
                    sums[x >> times] += spread(row[std::min(x, lastColumn)]) + spread(row[std::min(x + 1, lastColumn)]);
            }
            std::ranges::transform(sums, target.row(y), [times](quint64 sum) { return gather((sum >> 2 * times) & 0x00ff00ff00ff00ff); });
        }
    });
    return result;
}

// A tint that is tweened would leave a picture behind with each frame: of a large image, only the latest stays.
static void forgetOtherTints(qint64 image)
{
    for (const ImageForm& form : cache.keys()) {
        if (form.image == image && !form.colors.isIdentity())
            cache.remove(form);
    }
}

static QImage cachedImage(const QImage& image, const ColorTransform& colors, int halvings)
{
    if (halvings == 0 && colors.isIdentity() && hasPaintFormat(image))
        return image;

    const ImageForm form { image.cacheKey(), colors, halvings };
    if (Prepared* known = cache.object(form)) {
        known->wasUsed = true;
        return known->image;
    }
    QImage made;
    if (!colors.isIdentity()) {
        const QImage plain = cachedImage(image, {}, halvings);
        if (plain.sizeInBytes() > largeBytes)
            forgetOtherTints(form.image);
        made = colors.apply(plain);
    } else if (halvings > 0) {
        const int times = std::min(halvings, mostHalvingsAtOnce);
        made = halved(cachedImage(image, {}, halvings - times), times);
    } else {
        made = inPaintFormat(image);
    }
    cache.insert(form, new Prepared { made }, made.sizeInBytes() / 1024 + 1);
    return made;
}

QImage preparedImage(const QImage& image, const ColorTransform& colors, double scale)
{
    int halvings = 0;
    for (int size = std::max(image.width(), image.height()); size > 1 && scale <= 0.5; size /= 2) {
        scale *= 2;
        ++halvings;
    }
    return cachedImage(image, colors, halvings);
}

void trimPreparedImages()
{
    cache.setMaxCost(mostKilobytes / 6); // only for a moment, to drop all but the latest
    cache.setMaxCost(mostKilobytes);
    // A picture that is loaded again is another image, so the forms of a released one would never be asked for.
    for (const ImageForm& form : cache.keys()) {
        if (!std::exchange(cache.object(form)->wasUsed, false))
            cache.remove(form);
    }
}

} // namespace rillex
