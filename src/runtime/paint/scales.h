#pragma once

#include <QTransform>

#include <cmath>

namespace rillex {

// How long one unit along each axis becomes through a matrix.
struct Scales {
    explicit Scales(const QTransform& matrix)
        : horizontal(std::sqrt(matrix.m11() * matrix.m11() + matrix.m12() * matrix.m12())),
          vertical(std::sqrt(matrix.m21() * matrix.m21() + matrix.m22() * matrix.m22()))
    {
    }

    double larger() const { return std::max(horizontal, vertical); }
    double smaller() const { return std::min(horizontal, vertical); }

    double horizontal;
    double vertical;
};

} // namespace rillex
