/*
 * Gives the painter a picture's colours for a run of device pixels in one row. Shader::make()
 * chooses the way: a mesh goes to its own shader, an image that is only moved by whole pixels is
 * read straight from its rows, and anything else is looked up through the inverse transform. That
 * last way steps through the image in fixed point; smooth images are mixed four pixels at a time
 * where all neighbours exist, and singly near the edges. The colours are at the returned pointer,
 * which need not be the buffer.
 */
#include "runtime/paint/four_pixels.h"
#include "runtime/paint/pixels.h"
#include "runtime/paint/shader.h"

namespace rillex {
namespace {

int wrapped(qint64 place, int size)
{
    // The remainder has the sign of the place: for a size of 5, -1 gives -1 and so 4, while -5
    // gives 0.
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
        // A run that lies inside the row is not copied. The pointer leads into the image's own
        // pixels, so it holds only as long as this shader keeps the image, and the buffer stays
        // untouched.
        if (x >= 0 && x + length <= _image.width())
            return row + x;
        // For a width of 10 and x = -2, four pixels come from columns 8, 9, 0, 1 when repeating,
        // and from 0, 0, 0, 1 otherwise.
        for (int i = 0; i < length; ++i)
            buffer[i] = row[_repeat ? wrapped(x + i, _image.width()) : std::clamp(x + i, 0, _image.width() - 1)];
        return buffer;
    }

private:
    QImage _image;
    QPoint _origin;
    bool _repeat;
};

// Of four places: the pixels there, and those to their right.
struct Neighbours {
    Four left;
    Four right;
};

Neighbours neighboursAt(const std::array<const QRgb*, 4>& places, qsizetype offset)
{
    const Four front = twoPairsAt(places[0] + offset, places[1] + offset);
    const Four back = twoPairsAt(places[2] + offset, places[3] + offset);
    // Pixels at the places stand at the even positions, their right neighbours at the odd ones.
    return { __builtin_shufflevector(front, back, 0, 2, 4, 6), __builtin_shufflevector(front, back, 1, 3, 5, 7) };
}

class ImageShader : public Shader {
public:
    ImageShader(const ImagePaint& paint, const QTransform& imageToDevice)
        : _image(paint.image), _pixels(_image), _size(_image.size()), _repeat(paint.repeat), _smooth(paint.smooth)
    {
        const QTransform intoImage = imageToDevice.inverted();
        // Pixels are looked up by their middles; mixed colours count from the middles of the image's pixels, too.
        const QPointF origin = intoImage.map(QPointF(0.5, 0.5)) - (_smooth ? QPointF(0.5, 0.5) : QPointF());
        // One device pixel to the right moves m11 columns and m12 rows in the image, one pixel
        // down m21 and m22.
        _column = { intoImage.m11(), intoImage.m21(), origin.x() };
        _row = { intoImage.m12(), intoImage.m22(), origin.y() };
    }

    const QRgb* colors(int x, int y, int length, QRgb* buffer) const override
    {
        // Whole numbers add up exactly, so stepping along the row gives the same places as at()
        // for each pixel, wherever a run begins.
        qint64 column = _column.at(x, y);
        qint64 row = _row.at(x, y);
        for (int i = 0; i < length;) {
            const int plain = _smooth ? plainRun(column, row, length - i) : 0;
            if (plain > 0)
                mixByFours(column, row, plain, buffer + i);
            else
                buffer[i] = _smooth ? mixedAt(column, row) : _pixels.row(rowAt(row >> Place::bits))[columnAt(column >> Place::bits)];
            // A single pixel was written when there was no plain run, so the loop moves on by at
            // least one.
            const int done = std::max(plain, 1);
            i += done;
            column += done * _column.right;
            row += done * _row.right;
        }
        return buffer;
    }

private:
    // One coordinate in the image for each device pixel, in whole steps, so that all tiles agree.
    struct Place {
        // With steps of at most 2^20 and 24 bits of fraction, each product with a coordinate below
        // 2^17 stays under 2^61, and the sum fits into 64 bits.
        static constexpr int bits = 24;

        Place() = default;
        Place(double perColumn, double perRow, double origin)
            : right(toFixed(perColumn, 1 << 20)), down(toFixed(perRow, 1 << 20)), start(toFixed(origin, 1 << 30))
        {
        }
        // Of a vast scale there may be no number left; other than std::clamp, std::fmin then gives one.
        static qint64 toFixed(double value, double most) { return std::llround(std::fmax(-most, std::fmin(value, most)) * (1 << bits)); }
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
        // Without repeating, the edge pixels go on outwards: -3 gives 0, and size + 2 gives size -
        // 1.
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
        // The upper 8 bits of the fraction are the weight of the right pixel: 0.75 gives 192. It
        // stays below 256, where the next column would take over.
        const uint part = uint(column >> (Place::bits - 8)) & 255;
        return mixed(mixed(upper[left], upper[right], part), mixed(lower[left], lower[right], part), uint(row >> (Place::bits - 8)) & 255);
    }

    // Whether all four pixels that are mixed there lie inside the image.
    bool hasNeighbours(qint64 column, qint64 row) const
    {
        // A negative place becomes a huge unsigned number, so one comparison checks both ends. An
        // image one pixel wide or high has no such place.
        return quint64(column >> Place::bits) < quint64(_size.width() - 1) && quint64(row >> Place::bits) < quint64(_size.height() - 1);
    }

    // A number of places from this one on that all have their neighbours; a multiple of four.
    int plainRun(qint64 column, qint64 row, int most) const
    {
        // The places lie on a straight line, so when the first and the last are inside, those
        // between are, too. A run of 20 that leaves the image is tried as 8, then 4, then given up
        // as 0.
        int run = hasNeighbours(column, row) ? most & ~3 : 0;
        while (run > 0 && !hasNeighbours(column + (run - 1) * _column.right, row + (run - 1) * _row.right))
            run = run / 2 & ~3;
        return run;
    }

    // As mixedAt(), for such a run.
    [[gnu::flatten]] void mixByFours(qint64 column, qint64 row, int length, QRgb* buffer) const
    {
        // Nothing is checked against the image's edges from here on; plainRun() has done that for
        // the whole run.
        const QRgb* pixels = _pixels.row(0);
        const qsizetype stride = _pixels.bytesPerLine / qsizetype(sizeof(QRgb));
        const qint64 columnStep = _column.right;
        const qint64 rowStep = _row.right;
        const auto next = [&] {
            const QRgb* place = pixels + (row >> Place::bits) * stride + (column >> Place::bits);
            column += columnStep;
            row += rowStep;
            return place;
        };
        const auto partsOf = [](qint64 place, qint64 step) {
            // Only the 24 bits of the fraction count, so it does no harm that the upper bits are
            // lost in 32.
            const Four places = quint32(place) + Four { 0, 1, 2, 3 } * quint32(step);
            return forBothChannels(places >> (Place::bits - 8) & 255);
        };
        for (int i = 0; i < length; i += 4) {
            // The weights come first, because next() moves column and row on. The braces below
            // call it from left to right, so weights and places belong to the same pixels.
            const EightChannels across = partsOf(column, columnStep);
            const EightChannels down = partsOf(row, rowStep);
            const std::array places { next(), next(), next(), next() };
            const Neighbours upper = neighboursAt(places, 0);
            const Neighbours lower = neighboursAt(places, stride);
            // Each pass mixes two of the four channels, which leaves them room to grow; the shift
            // by 8 brings the other two into place.
            const auto mix = [&](int shift) {
                const auto of = [shift](Four four) { return evenChannels(four >> shift); };
                return mixed(mixed(of(upper.left), of(upper.right), across), mixed(of(lower.left), of(lower.right), across), down);
            };
            put(buffer + i, joined(mix(0), mix(8)));
        }
    }

    // This must stay ahead of the pixels and the size, which are made from it in the order of
    // declaration.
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
    // The mesh shader calls make() again for its triangles, with a paint that has no mesh.
    if (paint.mesh)
        return makeForMesh(paint, toDevice);
    const QTransform imageToDevice = QTransform(paint.matrix) * toDevice; // a copy: other threads look at the matrix, too
    if (paint.image.isNull() || !imageToDevice.isInvertible())
        return nullptr;
    const QPointF origin(imageToDevice.dx(), imageToDevice.dy());
    const QPoint pixel = countable(origin).toPoint();
    // Without smoothing a shift of 10.3 is rounded to 10; with it, only a shift by whole pixels
    // may skip the mixing.
    if (imageToDevice.type() <= QTransform::TxTranslate && (!paint.smooth || origin == pixel))
        return std::make_unique<PlainImageShader>(paint, pixel);
    return std::make_unique<ImageShader>(paint, imageToDevice);
}

} // namespace rillex
