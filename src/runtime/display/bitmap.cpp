/*
 * Bounds, hits and painting all follow from the one picture held; a null picture paints nothing.
 */
#include "runtime/display/bitmap.h"

#include "runtime/paint/paint_list.h"
#include "runtime/paint/picture_fit.h"

namespace rillex {

void Bitmap::setImage(const QImage& image)
{
    // Copies of a QImage that still share their data have equal keys, so setting the same picture
    // again changes nothing.
    if (image.cacheKey() == _image.cacheKey())
        return;
    contentWillChange();
    _image = image;
}

bool Bitmap::coversItself(QPointF point) const
{
    return ownBounds().contains(point);
}

QRectF Bitmap::ownBounds() const
{
    return { {}, ownSize(_image) };
}

void Bitmap::paintItself(PaintList& list, const QTransform& toDevice, const ColorTransform& colors, const QRect& clip) const
{
    if (!_image.isNull())
        list.add(_image, toDevice, colors, clip);
}

} // namespace rillex
