#pragma once

#include "runtime/paint/drawing.h"

namespace rillex {

// The outline of a line along a path, to be filled by the winding rule. The tolerance is how far curves may be off.
QPainterPath widened(const QPainterPath& path, double width, const LineStyle& style, double tolerance);

} // namespace rillex
