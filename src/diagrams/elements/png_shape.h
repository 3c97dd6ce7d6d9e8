#pragma once

#include "diagrams/elements/draw_shape.h"

namespace rillex::diagrams {

// A shape whose artwork names a bitmap. It tells EVENT_PNG_SHAPE_CREATED when the bitmap is there or has failed, and
// EVENT_SHAPE_DRAWN once, after that.
class PNGShape : public DrawShape {
public:
    void setXmlFXG(const Xml& description) override;

private:
    void drawBitmap(const QImage& bitmap, const QRectF& box);
};

} // namespace rillex::diagrams
