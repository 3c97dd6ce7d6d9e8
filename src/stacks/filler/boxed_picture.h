#pragma once

#include "runtime/xml/xml.h"

#include <QImage>

namespace rillex::stacks {

// Where a picture lies in the box of its slot, by its entry's "scaleTypeIndex", else by its "imageClip". Without both it
// covers the box from the top left corner.
QTransform placeInBox(const Xml& entry, QSize picture, QSizeF box);

// The picture as its slot shows it: as large as the box, and white where it doesn't reach. What was drawn is kept for the
// next time, since each playback fills its design anew.
QImage generateBitmap(const QImage& picture, const Xml& entry, QSizeF box);
void releaseUnusedBitmaps(); // those that no slot shows

} // namespace rillex::stacks
