#pragma once

#include <QTransform>

#include <cmath>

namespace rillex {

// How long one unit along each axis becomes through a matrix.
struct Scales {
    explicit Scales(const QTransform& matrix)
        : horizontal(std::hypot(matrix.m11(), matrix.m12()))
        , vertical(std::hypot(matrix.m21(), matrix.m22()))
    {
    }

    double larger() const { return std::max(horizontal, vertical); }

    double horizontal;
    double vertical;
};

} // namespace rillex
