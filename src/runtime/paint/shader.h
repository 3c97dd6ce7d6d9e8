#pragma once

#include "runtime/paint/color_transform.h"
#include "runtime/paint/drawing.h"

namespace rillex {

// Gives the colours of a gradient or an image, pixel by pixel.
class Shader {
public:
    virtual ~Shader() = default;

    // The premultiplied colours of a piece of a row. "buffer" has room for them, but need not be used.
    virtual const QRgb* colors(int x, int y, int length, QRgb* buffer) const = 0;

    // Null when there is nothing to see.
    static std::unique_ptr<Shader> make(const GradientPaint& gradient, const QTransform& toDevice, const ColorTransform& colors);
    // The image is in a format that painting reads.
    static std::unique_ptr<Shader> make(const ImagePaint& image, const QTransform& toDevice);

private:
    static std::unique_ptr<Shader> makeForMesh(const ImagePaint& image, const QTransform& toDevice);
};

} // namespace rillex
