#pragma once

#include "runtime/paint/color_transform.h"

#include <QImage>

namespace rillex {

// An image as painting wants it: in a format that it reads, with its colours transformed, and halved until it is less
// than twice as large as it is shown. What was made is kept for the next time. For the main thread.
QImage preparedImage(const QImage& image, const ColorTransform& colors, double scale);
void trimPreparedImages(); // only a few stay, of those that were used since the last time

} // namespace rillex
