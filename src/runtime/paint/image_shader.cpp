#include "runtime/paint/pixels.h"
#include "runtime/paint/shader.h"

namespace rillex {
namespace {

const QRgb* rowOf(const QImage& image, int y)
{
    return reinterpret_cast<const QRgb*>(image.constScanLine(y));
}

int wrapped(int place, int size)
{
    const int rest = place % size;
    return rest < 0 ? rest + size : rest;
}

// An image at its own size on whole pixels.
class PlainImageShader : public Shader {
public:
    PlainImageShader(const ImagePaint& paint, QPoint origin) : _image(paint.image), _origin(origin), _repeat(paint.repeat) {}

    const QRgb* colors(int x, int y, int length, QRgb* buffer) const override
    {
        x -= _origin.x();
        y -= _origin.y();
        const QRgb* row = rowOf(_image, _repeat ? wrapped(y, _image.height()) : std::clamp(y, 0, _image.height() - 1));
        if (x >= 0 && x + length <= _image.width())
            return row + x;
        for (int i = 0; i < length; ++i)
            buffer[i] = row[_repeat ? wrapped(x + i, _image.width()) : std::clamp(x + i, 0, _image.width() - 1)];
        return buffer;
    }

private:
    QImage _image;
    QPoint _origin;
    bool _repeat;
};

class ImageShader : public Shader {
public:
    ImageShader(const ImagePaint& paint, const QTransform& imageToDevice) : _paint(paint), _intoImage(imageToDevice.inverted()) {}

    const QRgb* colors(int x, int y, int length, QRgb* buffer) const override
    {
        // Places are counted in 256ths of the image's pixels, from the middle of the first one when colours are mixed.
        const QPointF start = _intoImage.map(QPointF(x + 0.5, y + 0.5)) - (_paint.smooth ? QPointF(0.5, 0.5) : QPointF());
        for (int i = 0; i < length; ++i) {
            const int across = toFixed(start.x() + i * _intoImage.m11());
            const int down = toFixed(start.y() + i * _intoImage.m12());
            buffer[i] = _paint.smooth ? blended(across, down) : rowOf(_paint.image, rowAt(down >> 8))[columnAt(across >> 8)];
        }
        return buffer;
    }

private:
    static int toFixed(double place)
    {
        constexpr double farthest = 1 << 21;
        return int(std::floor(std::min(std::max(-farthest, place), farthest) * 256));
    }

    int columnAt(int x) const { return inside(x, _paint.image.width()); }
    int rowAt(int y) const { return inside(y, _paint.image.height()); }
    int inside(int place, int size) const
    {
        if (place >= 0 && place < size)
            return place;
        return _paint.repeat ? wrapped(place, size) : std::clamp(place, 0, size - 1);
    }

    QRgb blended(int across, int down) const
    {
        const QRgb* upper = rowOf(_paint.image, rowAt(down >> 8));
        const QRgb* lower = rowOf(_paint.image, rowAt((down >> 8) + 1));
        const int left = columnAt(across >> 8);
        const int right = columnAt((across >> 8) + 1);
        const uint part = across & 255;
        return mixed(mixed(upper[left], upper[right], part), mixed(lower[left], lower[right], part), down & 255);
    }

    ImagePaint _paint;
    QTransform _intoImage;
};

} // namespace

std::unique_ptr<Shader> Shader::make(const ImagePaint& paint, const QTransform& toDevice)
{
    const QTransform imageToDevice = QTransform(paint.matrix) * toDevice;
    if (paint.image.isNull() || !imageToDevice.isInvertible())
        return nullptr;
    const QPointF origin(imageToDevice.dx(), imageToDevice.dy());
    const QPoint pixel = origin.toPoint();
    if (imageToDevice.type() <= QTransform::TxTranslate && (!paint.smooth || origin == pixel))
        return std::make_unique<PlainImageShader>(paint, pixel);
    return std::make_unique<ImageShader>(paint, imageToDevice);
}

} // namespace rillex
