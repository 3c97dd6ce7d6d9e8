/*
 * Rates how well two colours can be told apart, as the ratio of their relative luminances, and
 * finds a shade of a colour that reaches a wanted ratio. The search blends the colour towards
 * black and white with seenThrough() and rates each blend with contrastOf().
 */
#include "runtime/paint/contrast.h"

#include "runtime/paint/color_transform.h"

namespace rillex {

static double luminanceOf(quint32 color)
{
    const auto linear = [](int channel) {
        const double part = channel / 255.0;
        return part <= 0.04045 ? part / 12.92 : std::pow((part + 0.055) / 1.055, 2.4);
    };
    return 0.2126 * linear(qRed(color)) + 0.7152 * linear(qGreen(color)) + 0.0722 * linear(qBlue(color));
}

double contrastOf(quint32 one, quint32 other)
{
    const auto [darker, lighter] = std::minmax({ luminanceOf(one), luminanceOf(other) });
    return (lighter + 0.05) / (darker + 0.05);
}

double contrastOf(quint32 color, const QList<quint32>& ground)
{
    // An empty ground leaves this largest double, which passes as enough contrast.
    double least = std::numeric_limits<double>::max();
    for (const quint32 behind : ground)
        least = std::min(least, contrastOf(color, behind));
    return least;
}

quint32 seenThrough(quint32 color, double alpha, quint32 behind)
{
    return ColorTransform::tint(color, alpha).apply(behind, 1).rgb() & 0xFFFFFF;
}

quint32 shadeThatStandsOut(quint32 color, quint32 behind, double contrast)
{
    constexpr int steps = 20;
    constexpr quint32 black = 0x000000;
    constexpr quint32 white = 0xFFFFFF;
    // Step 0 is the colour itself. The last blend tried is 19/20, so pure black and white are left
    // to the fallback.
    for (int step = 0; step < steps; ++step) {
        for (const quint32 end : { black, white }) {
            const quint32 shade = seenThrough(end, double(step) / steps, color);
            if (contrastOf(shade, behind) >= contrast)
                return shade;
        }
    }
    return contrastOf(white, behind) > contrastOf(black, behind) ? white : black;
}

} // namespace rillex
