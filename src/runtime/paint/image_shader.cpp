#include "runtime/paint/four_pixels.h"
#include "runtime/paint/pixels.h"
#include "runtime/paint/shader.h"

namespace rillex {
namespace {

int wrapped(qint64 place, int size)
{
    const int rest = int(place % size);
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
        const QRgb* row = Pixels(_image).row(_repeat ? wrapped(y, _image.height()) : std::clamp(y, 0, _image.height() - 1));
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
    ImageShader(const ImagePaint& paint, const QTransform& imageToDevice)
        : _image(paint.image), _pixels(_image), _size(_image.size()), _repeat(paint.repeat), _smooth(paint.smooth)
    {
        const QTransform intoImage = imageToDevice.inverted();
        // Pixels are looked up by their middles; mixed colours count from the middles of the image's pixels, too.
        const QPointF origin = intoImage.map(QPointF(0.5, 0.5)) - (_smooth ? QPointF(0.5, 0.5) : QPointF());
        _column = { intoImage.m11(), intoImage.m21(), origin.x() };
        _row = { intoImage.m12(), intoImage.m22(), origin.y() };
    }

    const QRgb* colors(int x, int y, int length, QRgb* buffer) const override
    {
        qint64 column = _column.at(x, y);
        qint64 row = _row.at(x, y);
        for (int i = 0; i < length;) {
            const bool isPlain
                = _smooth && i + 4 <= length && hasNeighbours(column, row) && hasNeighbours(column + 3 * _column.right, row + 3 * _row.right);
            if (isPlain)
                put(buffer + i, fourMixedAt(column, row));
            else
                buffer[i] = _smooth ? mixedAt(column, row) : _pixels.row(rowAt(row >> Place::bits))[columnAt(column >> Place::bits)];
            const int done = isPlain ? 4 : 1;
            i += done;
            column += done * _column.right;
            row += done * _row.right;
        }
        return buffer;
    }

private:
    // One coordinate in the image for each device pixel, in whole steps, so that all tiles agree.
    struct Place {
        static constexpr int bits = 24;

        Place() = default;
        Place(double perColumn, double perRow, double origin)
            : right(toFixed(perColumn, 1 << 20)), down(toFixed(perRow, 1 << 20)), start(toFixed(origin, 1 << 30))
        {
        }
        static qint64 toFixed(double value, double most) { return std::llround(std::clamp(value, -most, most) * (1 << bits)); }
        qint64 at(int x, int y) const { return start + right * x + down * y; }

        qint64 right = 0;
        qint64 down = 0;
        qint64 start = 0;
    };

    int columnAt(qint64 x) const { return inside(x, _size.width()); }
    int rowAt(qint64 y) const { return inside(y, _size.height()); }
    int inside(qint64 place, int size) const
    {
        if (place >= 0 && place < size)
            return int(place);
        return _repeat ? wrapped(place, size) : place < 0 ? 0 : size - 1;
    }

    QRgb mixedAt(qint64 column, qint64 row) const
    {
        const qint64 x = column >> Place::bits;
        const qint64 y = row >> Place::bits;
        const QRgb* upper = _pixels.row(rowAt(y));
        const QRgb* lower = _pixels.row(rowAt(y + 1));
        const int left = columnAt(x);
        const int right = columnAt(x + 1);
        const uint part = uint(column >> (Place::bits - 8)) & 255;
        return mixed(mixed(upper[left], upper[right], part), mixed(lower[left], lower[right], part), uint(row >> (Place::bits - 8)) & 255);
    }

    // Whether all four pixels that are mixed there lie inside the image.
    bool hasNeighbours(qint64 column, qint64 row) const
    {
        return quint64(column >> Place::bits) < quint64(_size.width() - 1) && quint64(row >> Place::bits) < quint64(_size.height() - 1);
    }

    // As mixedAt() for this place and the next three, which all have their neighbours.
    Four fourMixedAt(qint64 column, qint64 row) const
    {
        const auto placeOf
            = [&](int step) { return _pixels.row(int((row + step * _row.right) >> Place::bits)) + ((column + step * _column.right) >> Place::bits); };
        const auto partsOf = [](qint64 place, qint64 step) {
            const Four places = quint32(place) + Four { 0, quint32(step), quint32(2 * step), quint32(3 * step) };
            return forBothChannels(places >> (Place::bits - 8) & 255);
        };
        const QRgb *first = placeOf(0), *second = placeOf(1), *third = placeOf(2), *fourth = placeOf(3);
        const EightChannels across = partsOf(column, _column.right);
        const auto mixedAcross = [&](qsizetype below) {
            const Four front = twoPairsAt(first + below, second + below);
            const Four back = twoPairsAt(third + below, fourth + below);
            const Four left = __builtin_shufflevector(front, back, 0, 2, 4, 6);
            const Four right = __builtin_shufflevector(front, back, 1, 3, 5, 7);
            return std::pair(mixed(evenChannels(left), evenChannels(right), across), mixed(oddChannels(left), oddChannels(right), across));
        };
        const auto [upperEven, upperOdd] = mixedAcross(0);
        const auto [lowerEven, lowerOdd] = mixedAcross(_pixels.bytesPerLine / qsizetype(sizeof(QRgb)));
        const EightChannels down = partsOf(row, _row.right);
        return joined(mixed(upperEven, lowerEven, down), mixed(upperOdd, lowerOdd, down));
    }

    QImage _image;
    Pixels _pixels;
    QSize _size;
    bool _repeat;
    bool _smooth;
    Place _column;
    Place _row;
};

} // namespace

std::unique_ptr<Shader> Shader::make(const ImagePaint& paint, const QTransform& toDevice)
{
    if (paint.mesh)
        return makeForMesh(paint, toDevice);
    const QTransform imageToDevice = QTransform(paint.matrix) * toDevice; // a copy: other threads look at the matrix, too
    if (paint.image.isNull() || !imageToDevice.isInvertible())
        return nullptr;
    const QPointF origin(imageToDevice.dx(), imageToDevice.dy());
    const QPoint pixel = countable(origin).toPoint();
    if (imageToDevice.type() <= QTransform::TxTranslate && (!paint.smooth || origin == pixel))
        return std::make_unique<PlainImageShader>(paint, pixel);
    return std::make_unique<ImageShader>(paint, imageToDevice);
}

} // namespace rillex
