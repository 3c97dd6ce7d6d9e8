/*
 * Applies a list of filters to a premultiplied image, each on the result of the one before.
 * applyFilters() and filterReach() pick the apply() and reach() overload for the kind in each
 * variant. Shadows, glows and bevels share one path: shadeOf() takes the image's alpha, moved and
 * blurred, a table turns shade into colour, and a mixing step joins that with the object's own
 * pixel. A glow is first turned into a shadow and a bevel into a gradient bevel, so a change to
 * the latter reaches both.
 */
#include "runtime/paint/filter.h"

#include "runtime/paint/bands.h"
#include "runtime/paint/blur.h"
#include "runtime/paint/color_transform.h"
#include "runtime/paint/image_memory.h"
#include "runtime/paint/pixels.h"
#include "runtime/paint/shader.h"

#include <QtMath>

#include <numeric>

namespace rillex {

// Each kind of filter has two functions: reach() and apply().

// --- Blur

static BoxBlur blurOf(const auto& filter)
{
    return { filter.blurX, filter.blurY, std::clamp(filter.quality, 1, 15) };
}

static int reach(const BlurFilter& filter)
{
    const QSize blur = blurOf(filter).reach();
    return std::max(blur.width(), blur.height());
}

static void apply(QImage& image, const BlurFilter& filter)
{
    blurOf(filter).apply(image);
}

// --- Shadow and glow

static QPoint offsetOf(const auto& filter)
{
    constexpr double farthest = 4096; // the image grows by as much
    const double angle = qDegreesToRadians(filter.angle);
    // Angle 0 points right and 90 down, as y grows downwards. A distance of 4 at 45 degrees gives
    // 2.83 each way, rounded to (3, 3). An angle or distance that isn't a number ends as no
    // offset.
    const QPointF offset = QPointF(std::cos(angle), std::sin(angle)) * std::clamp(filter.distance, -farthest, farthest);
    return std::isnan(offset.x()) ? QPoint() : offset.toPoint();
}

static int reachOfMoved(const auto& filter)
{
    const QSize blur = blurOf(filter).reach();
    const QPoint offset = offsetOf(filter);
    // Added per axis: a blur that reaches 4 both ways and an offset of (3, 3) need 7 pixels.
    return std::max(blur.width() + std::abs(offset.x()), blur.height() + std::abs(offset.y()));
}

static int reach(const ShadowFilter& filter)
{
    return reachOfMoved(filter);
}

// How opaque the image is, moved and blurred.
static QImage shadeOf(const QImage& image, QPoint offset, const BoxBlur& blur)
{
    QImage shade = newImage(image.size(), QImage::Format_Alpha8);
    uchar* bits = shade.bits();
    // The part of the shade that the moved image still covers. With an offset of (3, 3), pixel
    // (10, 10) takes the alpha from (7, 7), and what moves past the edge is lost. If nothing
    // overlaps, every row stays 0.
    const QRect area = image.rect().translated(offset) & image.rect();
    forEachRow(shade.size(), [&](int y) {
        uchar* row = bits + y * shade.bytesPerLine();
        std::fill_n(row, shade.width(), 0);
        if (y < area.top() || y > area.bottom())
            return;
        const QRgb* from = Pixels(image).row(y - offset.y()) + area.left() - offset.x();
        std::transform(from, from + area.width(), row + area.left(), [](QRgb pixel) { return uchar(qAlpha(pixel)); });
    });
    blur.apply(shade);
    return shade;
}

// Each pixel becomes what mix() makes of it and of the shade there.
static void mixWithShade(QImage& image, const QImage& shade, const auto& mix)
{
    const Surface surface(image);
    forEachRow(image.size(), [&, width = image.width()](int y) {
        QRgb* pixels = surface.row(y);
        std::transform(pixels, pixels + width, shade.constScanLine(y), pixels, mix);
    });
}

static void apply(QImage& image, const ShadowFilter& filter)
{
    const QImage shade = shadeOf(image, offsetOf(filter), blurOf(filter));
    std::array<QRgb, 256> colors; // for each value of the shade
    const QRgb full = ColorTransform().toPixel(filter.color, filter.alpha);
    for (int value = 0; value < 256; ++value) {
        // An inner shadow falls in from outside the shape, so it is strong where the shade is
        // weak: a shade of 100 counts as 155.
        const int part = filter.inner ? 255 - value : value;
        colors[value] = scaled(full, uint(toByte(part * filter.strength)));
    }

    const auto combine = [&](auto&& mix) { mixWithShade(image, shade, [&](QRgb own, uchar value) { return mix(own, colors[value]); }); };
    const bool alone = filter.knockout || filter.hideObject;
    // An inner shadow without knockout keeps the object's alpha, up to rounding: with an own alpha
    // of 200 and a shadow alpha of 100, 78 and 122 add up to 200.
    if (filter.inner && alone)
        combine([](QRgb own, QRgb color) { return scaled(color, qAlpha(own)); });
    else if (filter.inner)
        combine([](QRgb own, QRgb color) { return scaled(color, qAlpha(own)) + scaled(own, 255 - qAlpha(color)); });
    else if (filter.knockout)
        combine([](QRgb own, QRgb color) { return scaled(color, 255 - qAlpha(own)); });
    else if (filter.hideObject)
        combine([](QRgb, QRgb color) { return color; });
    else
        combine([](QRgb own, QRgb color) { return own == 0 ? color : qAlpha(own) == 255 ? own : over(own, color); });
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

static void apply(QImage& image, const GlowFilter& filter)
{
    apply(image, asShadow(filter));
}

// --- Bevels and gradient glow

using Ramp = std::array<QRgb, 256>;

static Ramp rampOf(const QList<GradientStop>& stops)
{
    // Stays transparent when there are no stops, as make() then returns nothing.
    Ramp ramp {};
    // Draws the stops as a gradient 256 pixels wide and one high, one pixel for each place in the
    // ramp.
    const GradientPaint gradient { .stops = stops, .matrix = GradientPaint::fit({ 0, 0, double(ramp.size()), 1 }) };
    if (const auto shader = Shader::make(gradient, {}, {})) {
        const QRgb* colors = shader->colors(0, 0, int(ramp.size()), ramp.data());
        if (colors != ramp.data())
            std::copy_n(colors, ramp.size(), ramp.begin());
    }
    return ramp;
}

static QRgb combined(QRgb own, QRgb color, FilterSide side, bool knockout)
{
    switch (side) {
    case FilterSide::Inner:
        return scaled(color, qAlpha(own)) + (knockout ? 0 : scaled(own, 255 - qAlpha(color)));
    case FilterSide::Outer:
        return knockout ? scaled(color, 255 - qAlpha(own)) : over(own, color);
    case FilterSide::Full:
        break;
    }
    return knockout ? color : over(color, own);
}

static int reach(const GradientBevelFilter& filter)
{
    return reachOfMoved(filter);
}

static void apply(QImage& image, const GradientBevelFilter& filter)
{
    const BoxBlur blur = blurOf(filter);
    const QPoint offset = offsetOf(filter);
    // Both shades must be made before the loop below overwrites the alpha they are taken from.
    const QImage behind = shadeOf(image, offset, blur);
    const QImage before = shadeOf(image, -offset, blur);
    const Ramp ramp = rampOf(filter.stops);

    const Surface surface(image);
    forEachRow(image.size(), [&, width = image.width()](int y) {
        QRgb* pixels = surface.row(y);
        const uchar* shade = behind.constScanLine(y);
        const uchar* light = before.constScanLine(y);
        for (int x = 0; x < width; ++x) {
            // Without this check, empty space far from the object would take the ramp's middle
            // colour.
            const bool isReached = shade[x] || light[x] || qAlpha(pixels[x]);
            // A shade of 50 and a light of 200 at strength 1 give a slope of -0.59 and place 52,
            // on the highlight side. Equal values give 127, the middle.
            const double slope = (shade[x] - light[x]) * filter.strength / 255; // from -1, in the light, to 1
            const int place = int(127.5 + 127.5 * std::clamp(slope, -1.0, 1.0));
            pixels[x] = combined(pixels[x], isReached ? ramp[place] : 0, filter.side, filter.knockout);
        }
    });
}

static GradientBevelFilter withStops(const BevelFilter& filter)
{
    // Two stops share the middle, where both colours are transparent: the highlight fades out
    // before the shadow fades in, and the two never mix.
    return {
        .distance = filter.distance,
        .angle = filter.angle,
        .stops = {
            { filter.highlightColor, filter.highlightAlpha, 0 },
            { filter.highlightColor, 0, 0.5 },
            { filter.shadowColor, 0, 0.5 },
            { filter.shadowColor, filter.shadowAlpha, 1 },
        },
        .blurX = filter.blurX,
        .blurY = filter.blurY,
        .strength = filter.strength,
        .quality = filter.quality,
        .side = filter.side,
        .knockout = filter.knockout,
    };
}

static int reach(const BevelFilter& filter)
{
    return reachOfMoved(filter);
}

static void apply(QImage& image, const BevelFilter& filter)
{
    apply(image, withStops(filter));
}

static int reach(const GradientGlowFilter& filter)
{
    return reachOfMoved(filter);
}

static void apply(QImage& image, const GradientGlowFilter& filter)
{
    const QImage shade = shadeOf(image, offsetOf(filter), blurOf(filter));
    const bool isInner = filter.side == FilterSide::Inner;
    const Ramp ramp = rampOf(filter.stops);
    Ramp colors; // for each value of the shade
    // Strength pushes values towards the ramp's end: a shade of 50 at strength 2 reads place 100.
    for (int value = 0; value < 256; ++value)
        colors[value] = ramp[toByte((isInner ? 255 - value : value) * filter.strength)];
    // Otherwise an opaque first stop would fill the image up to its edges. An inner glow needs no
    // such end, as combined() cuts it to the object's alpha.
    if (!isInner)
        colors[0] = 0; // the glow has ended there

    mixWithShade(image, shade, [&](QRgb own, uchar value) { return combined(own, colors[value], filter.side, filter.knockout); });
}

// --- Colour matrix

static int reach(const ColorMatrixFilter&)
{
    return 0;
}

static void apply(QImage& image, const ColorMatrixFilter& filter)
{
    // Besides the time, this spares translucent pixels the loss of a round trip through plain
    // colours.
    if (filter == ColorMatrixFilter())
        return;
    const auto convert = [&filter](QRgb pixel) {
        const QRgb plain = qUnpremultiply(pixel);
        const auto channel = [&](size_t row) {
            // The fifth number is added whatever the pixel holds, so an alpha offset of 255 turns
            // even empty space opaque.
            const double* factors = &filter.matrix[5 * row];
            const double sum
                = factors[0] * qRed(plain) + factors[1] * qGreen(plain) + factors[2] * qBlue(plain) + factors[3] * qAlpha(plain) + factors[4];
            // Clamped first, so adding 0.5 rounds and 255 stays 255.
            return int(std::clamp(sum, 0.0, 255.0) + 0.5);
        };
        return qPremultiply(qRgba(channel(0), channel(1), channel(2), channel(3)));
    };
    const Surface surface(image);
    forEachRow(image.size(), [&](int y) { convertRow(surface.row(y), surface.row(y), image.width(), convert); });
}

// --- All of them

int filterReach(const QList<Filter>& filters)
{
    // Reaches add up, since each filter spreads what the one before already spread: 4 and 7 need
    // 11.
    return std::accumulate(filters.cbegin(), filters.cend(), 0,
        [](int sum, const Filter& filter) { return sum + std::visit([](const auto& kind) { return reach(kind); }, filter); });
}

int filterPasses(const QList<Filter>& filters)
{
    constexpr int ways = 2; // across and down
    const auto passes = [](const auto& filter) {
        // A quality of 3 costs 1 + 2 * 3 = 7 passes, with the same clamp as in blurOf(). Kinds
        // without a quality cost one.
        if constexpr (requires { filter.quality; })
            return 1 + ways * std::clamp(filter.quality, 1, 15);
        return 1;
    };
    return std::accumulate(filters.cbegin(), filters.cend(), 0, [&](int sum, const Filter& filter) { return sum + std::visit(passes, filter); });
}

void applyFilters(QImage& image, const QList<Filter>& filters)
{
    if (image.isNull())
        return;
    for (const Filter& filter : filters)
        std::visit([&](const auto& kind) { apply(image, kind); }, filter);
}

} // namespace rillex
