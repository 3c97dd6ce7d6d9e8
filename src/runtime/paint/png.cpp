/*
 * Writes an image through a buffer in memory and hands back its bytes, or an empty array on
 * failure.
 */
#include "runtime/paint/png.h"

#include <QBuffer>
#include <QImageWriter>

namespace rillex {

QByteArray encodePng(const QImage& image)
{
    constexpr int lightCompression = 12; // of 100
    QBuffer file;
    QImageWriter writer(&file, "png");
    writer.setCompression(lightCompression);
    return writer.write(image) ? file.data() : QByteArray();
}

} // namespace rillex
