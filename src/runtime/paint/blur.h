#pragma once

#include <QImage>

namespace rillex {

// Averages over a box whose sides may lie between two whole numbers, so that a growing blur grows smoothly.
struct BoxBlur {
    double width;
    double height;
    int passes;

    QSize reach() const; // how far a pixel spreads
    void apply(QImage& image) const; // premultiplied or Alpha8; nothing lies outside
};

} // namespace rillex
