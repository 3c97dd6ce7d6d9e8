/*
 * Turns the filters of the artwork into those of the runtime. Each getFilter() starts from a
 * runtime filter with its defaults, and blurred() and standard() lay the artwork's values over it,
 * layer by layer, so that a missing blur, angle, distance or strength keeps the default of that
 * kind. Numbers are brought into range on the way. The property tables here follow the same
 * layers, each built on that of its base.
 */
#include "fxg/paints/filters.h"

namespace rillex::fxg {

// More than this would only cost time and memory: three passes already look like any number of them.
static constexpr double farthest = 255;
static constexpr double mostPasses = 3;

static double reachOr(double value, double missing)
{
    // The missing value is put in before the clamp, which would let not a number through: 400
    // gives 255, -400 gives -255.
    return std::clamp(valueOr(value, missing), -farthest, farthest);
}

// --- Blur

template <typename Kind>
Kind BlurFilter::blurred(Kind filter) const
{
    // Negative blur means none: -4 gives 0.
    filter.blurX = std::max(0.0, reachOr(blurX, filter.blurX));
    filter.blurY = std::max(0.0, reachOr(blurY, filter.blurY));
    // Whole passes from 1 to 3: 0 gives 1, 2.9 gives 2, and a missing one 2.
    filter.quality = int(std::clamp(valueOr(quality, 2), 1.0, mostPasses));
    return filter;
}

Filter BlurFilter::getFilter() const
{
    return blurred(rillex::BlurFilter());
}

const PropertyTable& BlurFilter::properties() const
{
    static const PropertyTable table(FXGFilter::properties(),
        {
            field<&BlurFilter::blurX>(u"blurX"_s),
            field<&BlurFilter::blurY>(u"blurY"_s),
            field<&BlurFilter::quality>(u"quality"_s),
        });
    return table;
}

// --- What has a direction

template <typename Kind>
Kind FXGStandardFilterBase::standard(Kind filter) const
{
    // Taken and returned by value with its own type, so each kind keeps its defaults and its
    // further fields.
    filter = blurred(filter);
    // Keeps the sign: 765 gives 45, -450 gives -90.
    filter.angle = std::fmod(valueOr(angle, filter.angle), 360);
    // May be negative, unlike the strength below.
    filter.distance = reachOr(distance, filter.distance);
    filter.strength = std::max(0.0, reachOr(strength, filter.strength));
    filter.knockout = knockout;
    return filter;
}

FilterSide FXGStandardFilterBase::side(FilterSide missing) const
{
    using enum FilterSide;
    // Case counts: Inner with a capital falls back to the kind's own side, as do words other than
    // these three.
    return type == u"inner" ? Inner : type == u"outer" ? Outer : type == u"full" ? Full : missing;
}

const PropertyTable& FXGStandardFilterBase::properties() const
{
    static const PropertyTable table(BlurFilter::properties(),
        {
            field<&FXGStandardFilterBase::angle>(u"angle"_s),
            field<&FXGStandardFilterBase::distance>(u"distance"_s),
            field<&FXGStandardFilterBase::strength>(u"strength"_s),
            field<&FXGStandardFilterBase::knockout>(u"knockout"_s),
            field<&FXGStandardFilterBase::type>(u"type"_s),
        });
    return table;
}

Filter DropShadowFilter::getFilter() const
{
    auto filter = standard(ShadowFilter());
    filter.color = color & 0xffffff;
    filter.alpha = validAlpha(alpha);
    // Decides the side here; type isn't read for this filter.
    filter.inner = inner;
    filter.hideObject = hideObject;
    return filter;
}

const PropertyTable& DropShadowFilter::properties() const
{
    static const PropertyTable table(FXGStandardFilterBase::properties(),
        {
            field<&DropShadowFilter::color>(u"color"_s),
            field<&DropShadowFilter::alpha>(u"alpha"_s),
            field<&DropShadowFilter::inner>(u"inner"_s),
            field<&DropShadowFilter::hideObject>(u"hideObject"_s),
        });
    return table;
}

Filter BevelFilter::getFilter() const
{
    auto filter = standard(rillex::BevelFilter());
    filter.highlightColor = highlightColor & 0xffffff;
    filter.highlightAlpha = validAlpha(highlightAlpha);
    filter.shadowColor = shadowColor & 0xffffff;
    filter.shadowAlpha = validAlpha(shadowAlpha);
    filter.side = side(FilterSide::Inner);
    return filter;
}

const PropertyTable& BevelFilter::properties() const
{
    static const PropertyTable table(FXGStandardFilterBase::properties(),
        {
            field<&BevelFilter::highlightColor>(u"highlightColor"_s),
            field<&BevelFilter::highlightAlpha>(u"highlightAlpha"_s),
            field<&BevelFilter::shadowColor>(u"shadowColor"_s),
            field<&BevelFilter::shadowAlpha>(u"shadowAlpha"_s),
        });
    return table;
}

Filter GradientBevelFilter::getFilter() const
{
    auto filter = standard(rillex::GradientBevelFilter());
    filter.stops = gradientStops(entries);
    filter.side = side(FilterSide::Inner);
    return filter;
}

Filter GradientGlowFilter::getFilter() const
{
    auto filter = standard(rillex::GradientGlowFilter());
    filter.stops = gradientStops(entries);
    // The glow lies outside unless the type says otherwise; both bevels start inside.
    filter.side = side(FilterSide::Outer);
    return filter;
}

// --- Colour matrix

Filter ColorMatrixFilter::getFilter() const
{
    rillex::ColorMatrixFilter filter;
    // Empty parts are kept, so a comma after the twentieth number makes 21 parts and throws.
    const QStringList numbers = matrix.split(u',');
    if (numbers.size() != qsizetype(filter.matrix.size()))
        throw Error(u"ColorMatrixFilter requires a comma-delimited list of 20 doubles that comprise a 4x5 matrix applied to the rendered element "_s);
    // The size check above keeps this inside the matrix. A part that isn't a number counts as 0.
    std::transform(numbers.cbegin(), numbers.cend(), filter.matrix.begin(), [](const QString& number) { return valueOr(toNumber(number), 0); });
    return filter;
}

const PropertyTable& ColorMatrixFilter::properties() const
{
    static const PropertyTable table(FXGFilter::properties(),
        {
            field<&ColorMatrixFilter::matrix>(u"matrix"_s),
        });
    return table;
}

} // namespace rillex::fxg
