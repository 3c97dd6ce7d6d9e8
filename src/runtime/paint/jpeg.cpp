/*
 * Encodes an image as JPEG in memory, with a buffer as file.
 */
#include "runtime/paint/jpeg.h"

#include <QBuffer>

namespace rillex {

QByteArray encodeJpeg(const QImage& image, int quality)
{
    QBuffer file;
    return image.save(&file, "jpeg", quality) ? file.data() : QByteArray();
}

} // namespace rillex
