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

constexpr int mostKilobytes = 64 * 1024;
constexpr int largeBytes = 256 * 1024;
QCache<ImageForm, QImage> cache(mostKilobytes);

} // namespace

static QImage halved(const QImage& image)
{
    QImage result = newImage({ std::max(image.width() / 2, 1), std::max(image.height() / 2, 1) }, image.format());
    const Pixels source(image);
    const Surface target(result);
    const int right = image.width() > 1;
    forEachRow(result.size(), [&, width = result.width(), lastRow = image.height() - 1](int y) {
        const QRgb* upper = source.row(2 * y);
        const QRgb* lower = source.row(std::min(2 * y + 1, lastRow));
        QRgb* row = target.row(y);
        for (int x = 0; x < width; ++x) {
            const quint64 sum = spread(upper[2 * x]) + spread(upper[2 * x + right]) + spread(lower[2 * x]) + spread(lower[2 * x + right]);
            row[x] = gather(((sum + 0x0002000200020002) >> 2) & 0x00ff00ff00ff00ff);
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
    if (const QImage* known = cache.object(form))
        return *known;
    const bool isTinted = !colors.isIdentity();
    const QImage source = isTinted ? cachedImage(image, {}, halvings) : halvings > 0 ? cachedImage(image, {}, halvings - 1) : image;
    if (isTinted && source.sizeInBytes() > largeBytes)
        forgetOtherTints(form.image);
    const QImage made = isTinted ? colors.apply(source) : halvings > 0 ? halved(source) : inPaintFormat(source);
    cache.insert(form, new QImage(made), made.sizeInBytes() / 1024 + 1);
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
    cache.setMaxCost(mostKilobytes / 6);
    cache.setMaxCost(mostKilobytes);
}

} // namespace rillex
