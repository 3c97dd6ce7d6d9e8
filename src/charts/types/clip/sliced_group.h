#pragma once

#include "runtime/display/sprite.h"

namespace rillex::charts {

// Stretches a group of up to nine pieces, named "topleft", "top" and so on to "bottomright", over a size, from its origin on. With all
// four corners it is a frame whose edges keep their thickness; else its ends keep their proportions, and its "center" stretches.
//
// In a lying chart, the ends of an upright group keep their size too.
void layOutSlices(const Sprite& group, QSizeF size, Qt::Orientation chartAxis);

} // namespace rillex::charts
