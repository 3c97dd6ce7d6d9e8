#pragma once

#include <QImage>
#include <QTransform>

namespace rillex {

// The size that a picture's file says. A large photo has fewer pixels here, but its places, crops and sizes all count in these.
inline QSize ownSize(const QImage& picture)
{
    return picture.deviceIndependentSize().toSize();
}

// The codes of a document's "scaleTypeIndex"; any other shows the picture at its own size, in the middle.
enum class ImageScale { Cover = -1, FitToScreen, Actual, Stretch, FitToWidth, FitToHeight };

// Where a picture lies, from the corner of the area that shows it. Only stretching looks at the size of the whole element.
QTransform fitPicture(ImageScale scale, QSizeF picture, QSizeF area, QSizeF element = {});

// The same as an "imageClip" stores it: "x,y,scaleX,scaleY". Nothing for a text that doesn't begin with four usable numbers.
std::optional<QTransform> placeOfImageClip(const QString& clip);
QString imageClipOf(const QTransform& place);

} // namespace rillex
