/*
 * Turns the child elements of a theme's description into filters, in the same order. filterOf()
 * picks the filter by the element's local name and sets the members special to it, then
 * completed() adds blur, strength, quality and, where there is one, the direction. Elements of
 * other names are left out without notice.
 */
#include "runtime/display/filter_description.h"

namespace rillex {

namespace {

double finiteOrZero(double number)
{
    return std::isfinite(number) ? number : 0;
}

// Any other type, or none, gives the side that is usual for the caller's effect.
FilterSide sideOf(const Xml& effect, FilterSide usual)
{
    const QString type = effect.attribute(u"type"_s);
    return type == u"inner" ? FilterSide::Inner : type == u"outer" ? FilterSide::Outer : type == u"full" ? FilterSide::Full : usual;
}

QList<GradientStop> stopsOf(const Xml& effect)
{
    const QStringList colors = effect.attribute(u"color"_s).split(u',');
    const QStringList alphas = effect.attribute(u"alpha"_s).split(u',');
    const QStringList ratios = effect.attribute(u"ratio"_s).split(u',');
    QList<GradientStop> stops;
    // The colours decide how many stops there are. value() answers an empty string where a shorter
    // list has ended, so alphas and ratios may be fewer.
    for (qsizetype i = 0; i < colors.size(); ++i) {
        const double alpha = std::clamp(finiteOrZero(toNumber(alphas.value(i))), 0.0, 1.0);
        // Ratios run from 0 to 255: 51 becomes 0.2. finiteOrZero() comes before the clamp, which
        // would pass NaN on; it also makes an infinite number 0 instead of 1.
        stops.append({ toColor(colors[i]), alpha, std::clamp(finiteOrZero(toNumber(ratios.value(i))) / 255, 0.0, 1.0) });
    }
    return stops;
}

// Reads what all effects have, and the direction of those that have one.
template <typename Kind>
Kind completed(Kind filter, const Xml& effect)
{
    filter.blurX = finiteOrZero(effect.number(u"blurX"_s));
    filter.blurY = finiteOrZero(effect.number(u"blurY"_s));
    filter.strength = finiteOrZero(effect.number(u"strength"_s));
    filter.quality = effect.integer(u"quality"_s);
    // Decided at compile time for each kind of filter: one without a distance could not be
    // compiled with these lines. A kind that has a distance must have an angle too.
    if constexpr (requires { filter.distance; }) {
        filter.distance = finiteOrZero(effect.number(u"distance"_s));
        filter.angle = finiteOrZero(effect.number(u"angle"_s));
    }
    return filter;
}

std::optional<Filter> filterOf(const Xml& effect)
{
    const auto color = [&](const QString& name) { return toColor(effect.attribute(name)); };
    const auto alpha = [&](const QString& name) { return std::clamp(effect.number(name), 0.0, 1.0); };
    const QString kind = effect.localName();
    if (kind == u"dropShadow" || kind == u"innerShadow")
        return completed(ShadowFilter { .color = color(u"color"_s), .alpha = alpha(u"alpha"_s), .inner = kind == u"innerShadow" }, effect);
    if (kind == u"glow") {
        // A glow knows only inner or not, so "full" ends up as an outer one.
        const bool inner = sideOf(effect, FilterSide::Outer) == FilterSide::Inner;
        return completed(GlowFilter { .color = color(u"color"_s), .alpha = alpha(u"alpha"_s), .inner = inner }, effect);
    }
    if (kind == u"bevel") {
        return completed(BevelFilter { .highlightColor = color(u"highlightcolor"_s),
                             .highlightAlpha = alpha(u"highlightalpha"_s),
                             .shadowColor = color(u"shadowcolor"_s),
                             .shadowAlpha = alpha(u"shadowalpha"_s),
                             .side = sideOf(effect, FilterSide::Inner) },
            effect);
    }
    if (kind == u"gradientBevel")
        return completed(GradientBevelFilter { .stops = stopsOf(effect), .side = sideOf(effect, FilterSide::Inner) }, effect);
    if (kind == u"gradientGlow")
        return completed(GradientGlowFilter { .stops = stopsOf(effect), .side = sideOf(effect, FilterSide::Outer) }, effect);
    return std::nullopt;
}

} // namespace

QList<Filter> filtersFrom(const Xml& description)
{
    QList<Filter> filters;
    for (const Xml& effect : description.elements()) {
        if (const std::optional<Filter> filter = filterOf(effect))
            filters.append(*filter);
    }
    return filters;
}

bool isGlobalFilter(const Xml& description)
{
    return description.flag(u"isGlobalFilter"_s);
}

} // namespace rillex
