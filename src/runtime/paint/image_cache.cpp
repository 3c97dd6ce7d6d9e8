#include "runtime/paint/image_cache.h"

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
QCache<ImageForm, QImage> cache(mostKilobytes);

} // namespace

static QImage halved(const QImage& image)
{
    QImage result = newImage({ std::max(image.width() / 2, 1), std::max(image.height() / 2, 1) }, image.format());
    const Pixels source(image);
    const Surface target(result);
    const int right = image.width() > 1;
    for (int y = 0; y < result.height(); ++y) {
        const QRgb* upper = source.row(2 * y);
        const QRgb* lower = source.row(std::min(2 * y + 1, image.height() - 1));
        QRgb* row = target.row(y);
        for (int x = 0; x < result.width(); ++x) {
            const quint64 sum = spread(upper[2 * x]) + spread(upper[2 * x + right]) + spread(lower[2 * x]) + spread(lower[2 * x + right]);
            row[x] = gather(((sum + 0x0002000200020002) >> 2) & 0x00ff00ff00ff00ff);
        }
    }
    return result;
}

static QImage cachedImage(const QImage& image, const ColorTransform& colors, int halvings)
{
    if (halvings == 0 && colors.isIdentity() && hasPaintFormat(image))
        return image;

    const ImageForm form { image.cacheKey(), colors, halvings };
    if (const QImage* known = cache.object(form))
        return *known;
    const QImage made = halvings > 0 ? halved(cachedImage(image, colors, halvings - 1)) : colors.apply(inPaintFormat(image));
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
