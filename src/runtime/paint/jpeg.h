#pragma once

#include <QImage>

namespace rillex {

// The image as a JPEG file of a quality from 0 to 100; nothing when it can't be written.
QByteArray encodeJpeg(const QImage& image, int quality);

} // namespace rillex
