/*
 * Declares a display object whose bounds and painting come from a single QImage.
 */
#pragma once

#include "runtime/display/display_object.h"

namespace rillex {

// Shows a picture at its own size.
class Bitmap : public DisplayObject {
public:
    Bitmap() = default;
    explicit Bitmap(const QImage& image) : _image(image) {}

    const QImage& image() const { return _image; }
    void setImage(const QImage& image);
    bool coversItself(QPointF point) const override;

protected:
    QRectF ownBounds() const override;
    void paintItself(PaintList& list, const QTransform& toDevice, const ColorTransform& colors, const QRect& clip) const override;

private:
    // QImage shares its pixels between copies until one is written to, so holding it by value is
    // cheap.
    QImage _image;
};

} // namespace rillex
