#pragma once

#include <QPainterPath>

namespace rillex {

// The dashes along a path. The pattern holds the lengths of dash and gap in turn, and each contour begins "offset" into it.
// A pattern without any length, or far too fine for the path, leaves the path whole.
QPainterPath dashed(const QPainterPath& path, const QList<double>& pattern, double offset = 0, double tolerance = 0.05);

} // namespace rillex
