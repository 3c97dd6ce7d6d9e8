#include "runtime/paint/filter.h"

#include "runtime/paint/blur.h"
#include "runtime/paint/color_transform.h"
#include "runtime/paint/pixels.h"

#include <QtMath>

#include <numeric>

namespace rillex {

// Each kind of filter has two functions: reach() and apply().

// --- Blur

static BoxBlur blurOf(const auto& filter, double scale = 1)
{
    return { filter.blurX * scale, filter.blurY * scale, std::clamp(filter.quality, 1, 15) };
}

static int reach(const BlurFilter& filter)
{
    const QSize blur = blurOf(filter).reach();
    return std::max(blur.width(), blur.height());
}

static void apply(QImage& image, const BlurFilter& filter, double scale)
{
    blurOf(filter, scale).apply(image);
}

// --- Shadow and glow

static QPoint offsetOf(const ShadowFilter& filter, double scale = 1)
{
    const double angle = qDegreesToRadians(filter.angle);
    return (QPointF(std::cos(angle), std::sin(angle)) * filter.distance * scale).toPoint();
}

static int reach(const ShadowFilter& filter)
{
    const QSize blur = blurOf(filter).reach();
    const QPoint offset = offsetOf(filter);
    return std::max(blur.width() + std::abs(offset.x()), blur.height() + std::abs(offset.y()));
}

// How opaque the image is, moved and blurred.
static QImage shadeOf(const QImage& image, QPoint offset, const BoxBlur& blur)
{
    QImage shade(image.size(), QImage::Format_Alpha8);
    shade.fill(0);
    const QRect area = image.rect().translated(offset) & image.rect();
    for (int y = area.top(); y <= area.bottom(); ++y) {
        const QRgb* from = Pixels(image).row(y - offset.y()) + area.left() - offset.x();
        std::transform(from, from + area.width(), shade.scanLine(y) + area.left(), [](QRgb pixel) { return uchar(qAlpha(pixel)); });
    }
    blur.apply(shade);
    return shade;
}

static void apply(QImage& image, const ShadowFilter& filter, double scale)
{
    const QImage shade = shadeOf(image, offsetOf(filter, scale), blurOf(filter, scale));
    std::array<QRgb, 256> colors; // for each value of the shade
    const QRgb full = ColorTransform().toPixel(filter.color, filter.alpha);
    for (int value = 0; value < 256; ++value) {
        const int part = filter.inner ? 255 - value : value;
        colors[value] = scaled(full, uint(std::clamp(qRound(part * filter.strength), 0, 255)));
    }

    const auto combine = [&](auto&& mix) {
        const Surface surface(image);
        for (int y = 0; y < image.height(); ++y) {
            QRgb* pixels = surface.row(y);
            std::transform(pixels, pixels + image.width(), shade.constScanLine(y), pixels, [&](QRgb own, uchar value) { return mix(own, colors[value]); });
        }
    };
    const bool alone = filter.knockout || filter.hideObject;
    if (filter.inner && alone)
        combine([](QRgb own, QRgb color) { return scaled(color, qAlpha(own)); });
    else if (filter.inner)
        combine([](QRgb own, QRgb color) { return scaled(color, qAlpha(own)) + scaled(own, 255 - qAlpha(color)); });
    else if (filter.knockout)
        combine([](QRgb own, QRgb color) { return scaled(color, 255 - qAlpha(own)); });
    else if (filter.hideObject)
        combine([](QRgb, QRgb color) { return color; });
    else
        combine([](QRgb own, QRgb color) { return over(own, color); });
}

// A glow is a shadow that stays where it is.
static ShadowFilter asShadow(const GlowFilter& glow)
{
    return {
        .distance = 0,
        .color = glow.color,
        .alpha = glow.alpha,
        .blurX = glow.blurX,
        .blurY = glow.blurY,
        .strength = glow.strength,
        .quality = glow.quality,
        .inner = glow.inner,
        .knockout = glow.knockout,
    };
}

static int reach(const GlowFilter& filter)
{
    return reach(asShadow(filter));
}

static void apply(QImage& image, const GlowFilter& filter, double scale)
{
    apply(image, asShadow(filter), scale);
}

// --- All of them

int filterReach(const QList<Filter>& filters)
{
    return std::accumulate(filters.cbegin(), filters.cend(), 0, [](int sum, const Filter& filter) {
        return sum + std::visit([](const auto& kind) { return reach(kind); }, filter);
    });
}

void applyFilters(QImage& image, const QList<Filter>& filters, double scale)
{
    if (image.isNull())
        return;
    for (const Filter& filter : filters)
        std::visit([&](const auto& kind) { apply(image, kind, scale); }, filter);
}

} // namespace rillex
