#pragma once

#include <QByteArray>
#include <QImage>

namespace rillex {

// The image as a PNG file, made quickly rather than small; nothing when it can't be written.
QByteArray encodePng(const QImage& image);

} // namespace rillex
