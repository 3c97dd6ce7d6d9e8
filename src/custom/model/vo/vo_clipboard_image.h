#pragma once

#include <QImage>
#include <QString>

namespace rillex::custom {

// A pasted picture, with the path that a cell or an element will know it by.
struct VOClipboardImage {
    QImage bmpd;
    QString imagePath;
    QString fileExtension;
    QString loadedFileName;

    bool isValidBitmap() const { return !bmpd.isNull(); }
    bool isValidPath() const { return !imagePath.isEmpty(); }
};

} // namespace rillex::custom
