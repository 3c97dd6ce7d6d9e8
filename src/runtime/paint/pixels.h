#pragma once

#include <QImage>

namespace rillex {

// A channel's value, of whatever was computed for it.
inline int toByte(double value)
{
    return value > 0 ? qRound(std::min(value, 255.0)) : 0;
}

// Arithmetic on premultiplied pixels. Parts are of 255.

inline quint64 spread(QRgb pixel)
{
    return (quint64(pixel) | quint64(pixel) << 24) & 0x00ff00ff00ff00ff;
}
inline QRgb gather(quint64 channels)
{
    return QRgb(channels) | QRgb(channels >> 24);
}

inline QRgb scaled(QRgb pixel, uint part)
{
    quint64 channels = spread(pixel) * part;
    channels = (channels + ((channels >> 8) & 0x00ff00ff00ff00ff) + 0x0080008000800080) >> 8;
    return gather(channels & 0x00ff00ff00ff00ff);
}

inline QRgb over(QRgb upper, QRgb lower)
{
    return upper + scaled(lower, 255 - qAlpha(upper));
}

// From one pixel (0) to another (256).
inline QRgb mixed(QRgb one, QRgb other, uint part)
{
    const quint64 channels = spread(one) * (256 - part) + spread(other) * part;
    return gather((channels >> 8) & 0x00ff00ff00ff00ff);
}

// For a conversion that takes its time: neighbours are often alike.
template <typename Convert>
void convertRow(const QRgb* from, QRgb* to, int length, const Convert& convert)
{
    QRgb last = 0;
    QRgb converted = convert(last);
    for (int x = 0; x < length; ++x) {
        if (from[x] != last) {
            last = from[x];
            converted = convert(last);
        }
        to[x] = converted;
    }
}

// Cut far beyond every screen, so that it can be counted in pixels: artwork may be of any size.
inline QPointF countable(QPointF point)
{
    const auto cut = [](double place) {
        constexpr double farthest = 1 << 24;
        return place > -farthest ? std::min(place, farthest) : -farthest;
    };
    return { cut(point.x()), cut(point.y()) };
}

inline QRectF countable(const QRectF& area)
{
    return { countable(area.topLeft()), countable(area.bottomRight()) };
}

// The whole pixels that an area touches.
inline QRect pixelsOf(const QRectF& area)
{
    return countable(area).toAlignedRect();
}

// Each edge is rounded by itself, so that neighbours leave no seam.
inline QRect nearestPixels(const QRectF& area)
{
    return { countable(area.topLeft()).toPoint(), countable(area.bottomRight()).toPoint() - QPoint(1, 1) };
}

// The pixels of an image, to read.
struct Pixels {
    explicit Pixels(const QImage& image) : bits(image.constBits()), bytesPerLine(image.bytesPerLine()) {}
    const QRgb* row(int y) const { return reinterpret_cast<const QRgb*>(bits + y * bytesPerLine); }

    const uchar* bits;
    qsizetype bytesPerLine;
};

// The same to write to, side by side from several threads.
struct Surface {
    explicit Surface(QImage& image) : bits(image.bits()), bytesPerLine(image.bytesPerLine()) {}
    QRgb* row(int y) const { return reinterpret_cast<QRgb*>(bits + y * bytesPerLine); }

    uchar* bits;
    qsizetype bytesPerLine;
};

// The two forms that painting reads and writes.
inline bool hasPaintFormat(const QImage& image)
{
    return image.format() == QImage::Format_RGB32 || image.format() == QImage::Format_ARGB32_Premultiplied;
}

inline QImage inPaintFormat(const QImage& image)
{
    if (hasPaintFormat(image))
        return image;
    return image.convertToFormat(image.hasAlphaChannel() ? QImage::Format_ARGB32_Premultiplied : QImage::Format_RGB32);
}

} // namespace rillex
