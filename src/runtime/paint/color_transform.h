#pragma once

#include <QColor>
#include <QImage>

namespace rillex {

// What every pixel of a subtree goes through: each channel times its multiplier, plus its offset (-255 to 255).
struct ColorTransform {
    double redMultiplier = 1;
    double greenMultiplier = 1;
    double blueMultiplier = 1;
    double alphaMultiplier = 1;
    double redOffset = 0;
    double greenOffset = 0;
    double blueOffset = 0;
    double alphaOffset = 0;

    // Everything in one colour, with its own alpha.
    static ColorTransform solid(quint32 color) { return tint(color, 1); }
    // From the own colours (0) to the one colour (1).
    static ColorTransform tint(quint32 color, double amount);
    static ColorTransform fade(double alpha) { return { .alphaMultiplier = alpha }; }

    bool operator==(const ColorTransform&) const = default;
    bool isIdentity() const { return *this == ColorTransform(); }
    bool changesColors() const; // more than the alpha

    // This one first, then the outer one.
    ColorTransform within(const ColorTransform& outer) const;
    QColor apply(const QColor& color) const;
    QColor apply(quint32 color, double alpha) const; // 0xRRGGBB
    QRgb toPixel(quint32 color, double alpha = 1) const { return qPremultiply(apply(color, alpha).rgba()); }
    QImage apply(const QImage& image) const;

    static ColorTransform between(const ColorTransform& from, const ColorTransform& to, double part);
};

} // namespace rillex
