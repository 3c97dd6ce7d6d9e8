#pragma once

#include <QImage>

namespace rillex {

struct DecodedPicture {
    QImage picture {};
    QString fault {};
};

// The picture of a PNG, JPEG or GIF file, upright and in a format that painting reads. One of too many pixels is made smaller: its
// ownSize() stays. Safe in any thread.
DecodedPicture decodePicture(const QByteArray& file);

} // namespace rillex
