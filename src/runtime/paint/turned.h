#pragma once

#include <QImage>
#include <QImageIOHandler>

namespace rillex {

// A picture in a format that painting reads, as its camera was held: mirrored first, then turned by a quarter.
QImage turned(const QImage& picture, QImageIOHandler::Transformations turn);

} // namespace rillex
