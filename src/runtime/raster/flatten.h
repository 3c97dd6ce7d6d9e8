#pragma once

#include <QPointF>

#include <cmath>

namespace rillex {

// Into so many lines a cubic curve is divided that stay within the tolerance of it.
inline int stepsOf(QPointF from, QPointF control1, QPointF control2, QPointF to, double tolerance)
{
    const QPointF bend1 = from - 2 * control1 + control2;
    const QPointF bend2 = control1 - 2 * control2 + to;
    const double bend = std::sqrt(std::max(QPointF::dotProduct(bend1, bend1), QPointF::dotProduct(bend2, bend2)));
    constexpr double mostSteps = 500;
    return int(std::min(mostSteps, std::sqrt(0.75 * bend / tolerance))) + 1;
}

// Hands over the points of lines that stay within the tolerance of a cubic curve, without its start.
template <typename LineTo>
void flatten(QPointF from, QPointF control1, QPointF control2, QPointF to, double tolerance, LineTo&& lineTo)
{
    const int steps = stepsOf(from, control1, control2, to, tolerance);
    const QPointF cubic = to - from + 3 * (control1 - control2);
    const QPointF square = 3 * (from - 2 * control1 + control2);
    const QPointF linear = 3 * (control1 - from);
    for (int i = 1; i < steps; ++i) {
        const double t = double(i) / steps;
        lineTo(((cubic * t + square) * t + linear) * t + from);
    }
    lineTo(to);
}

} // namespace rillex
