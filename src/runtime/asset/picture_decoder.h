#pragma once

#include <QImage>

namespace rillex {

// The picture of a PNG, JPEG or GIF file, upright and in a format that painting reads; null when it can't be shown. One of too many
// pixels is made smaller: its ownSize() stays. Safe in any thread.
QImage decodePicture(const QByteArray& file);

} // namespace rillex
