#pragma once

#include <QImage>

namespace rillex::presentation {

// A picture of a document, for whoever packs it.
struct ImageRecord {
    QString fileName;
    QImage data {};
    QByteArray bytes {}; // as it was loaded, where that is known

    bool isImageByteArray() const { return !bytes.isEmpty(); }
};

} // namespace rillex::presentation
