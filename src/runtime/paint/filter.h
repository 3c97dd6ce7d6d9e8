#pragma once

#include <QImage>

#include <variant>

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

using Filter = std::variant<BlurFilter, ShadowFilter, GlowFilter>;

// How far the filters look around a pixel for what colours it, and so how far they reach beyond what they are applied to.
int filterReach(const QList<Filter>& filters);

// Applies them one after another to a premultiplied image that has room for their reach. Safe in any thread.
// "scale" is how many pixels of the image a stage pixel takes.
void applyFilters(QImage& image, const QList<Filter>& filters, double scale = 1);

} // namespace rillex
