#pragma once

#include "runtime/paint/drawing.h"

#include <QImage>

#include <array>

namespace rillex {

// Lengths are stage pixels: an object's own scale does not widen its filters.
struct BlurFilter {
    double blurX = 4;
    double blurY = 4;
    int quality = 1; // passes: 1 is a box, 3 nearly a Gaussian
    bool operator==(const BlurFilter&) const = default;
};

struct ShadowFilter {
    double distance = 4;
    double angle = 45; // degrees
    quint32 color = 0;
    double alpha = 1;
    double blurX = 4;
    double blurY = 4;
    double strength = 1;
    int quality = 1;
    bool inner = false;
    bool knockout = false;
    bool hideObject = false;
    bool operator==(const ShadowFilter&) const = default;
};

struct GlowFilter {
    quint32 color = 0xff0000;
    double alpha = 1;
    double blurX = 6;
    double blurY = 6;
    double strength = 2;
    int quality = 1;
    bool inner = false;
    bool knockout = false;
    bool operator==(const GlowFilter&) const = default;
};

// Where the filters below show: inside what they are applied to, around it, or both.
enum class FilterSide { Inner, Outer, Full };

// Edges that face the light shine, those behind lie in the shade.
struct BevelFilter {
    double distance = 4;
    double angle = 45; // the way of the light, in degrees
    quint32 highlightColor = 0xffffff;
    double highlightAlpha = 1;
    quint32 shadowColor = 0;
    double shadowAlpha = 1;
    double blurX = 4;
    double blurY = 4;
    double strength = 1;
    int quality = 1;
    FilterSide side = FilterSide::Inner;
    bool knockout = false;
    bool operator==(const BevelFilter&) const = default;
};

// The same with colours from the brightest light (0) over what faces neither way (0.5) to the deepest shade (1).
struct GradientBevelFilter {
    double distance = 4;
    double angle = 45;
    QList<GradientStop> stops {};
    double blurX = 4;
    double blurY = 4;
    double strength = 1;
    int quality = 1;
    FilterSide side = FilterSide::Inner;
    bool knockout = false;
    bool operator==(const GradientBevelFilter&) const = default;
};

// A glow with colours from its end (0) to where it is brightest (1).
struct GradientGlowFilter {
    double distance = 4;
    double angle = 45;
    QList<GradientStop> stops {};
    double blurX = 4;
    double blurY = 4;
    double strength = 1;
    int quality = 1;
    FilterSide side = FilterSide::Outer;
    bool knockout = false;
    bool operator==(const GradientGlowFilter&) const = default;
};

// Red, green, blue and alpha of each pixel become the sum of its red, green, blue and alpha, each times a number, and of an
// offset (-255 to 255): a row of five numbers for each.
struct ColorMatrixFilter {
    std::array<double, 20> matrix { 1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0 };
    bool operator==(const ColorMatrixFilter&) const = default;
};

using Filter = std::variant<BlurFilter, ShadowFilter, GlowFilter, BevelFilter, GradientBevelFilter, GradientGlowFilter, ColorMatrixFilter>;

// How far the filters look around a pixel for what colours it, and so how far they reach beyond what they are applied to.
int filterReach(const QList<Filter>& filters);

// How much work they are, in times that they go over each pixel.
int filterPasses(const QList<Filter>& filters);

// Applies them one after another to a premultiplied image that has room for their reach. Safe in any thread.
void applyFilters(QImage& image, const QList<Filter>& filters);

} // namespace rillex
