#pragma once

#include <QTransform>

namespace rillex::diagrams {

// The codes of an item's "scaleTypeIndex"; any other shows the picture at its own size, in the middle.
enum class ImageScale { Cover = -1, FitToScreen, Actual, Stretch, FitToWidth, FitToHeight };

// Where a picture lies, from the corner of the area that shows it. Only stretching looks at the size of the whole element.
QTransform fitPicture(ImageScale scale, QSizeF picture, QSizeF area, QSizeF element = {});

} // namespace rillex::diagrams
