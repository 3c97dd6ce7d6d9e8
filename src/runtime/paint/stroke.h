#pragma once

#include "runtime/paint/drawing.h"

namespace rillex {

// The outline of a line as it is shown through a matrix. Lines are never thinner than a pixel.
QPainterPath strokeOutline(const QPainterPath& path, const LineStyle& line, const QTransform& toDevice = {});

// How far, in pixels, the outline of a curve may be from the true one.
double strokeTolerance(const LineStyle& line, const QTransform& toDevice);

// How far a line may reach beyond its path, at most.
double strokeReach(const LineStyle& line, const QTransform& toDevice = {});

} // namespace rillex
