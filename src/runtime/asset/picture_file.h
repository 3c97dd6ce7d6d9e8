#pragma once

#include <QByteArray>

namespace rillex {

// The PNG without texts, profiles and all else that its pixels don't need: a few kilobytes of those can unpack to any size.
QByteArray withoutNotes(const QByteArray& png);

// A JPEG that is sent scan after scan. Its decoder holds the whole picture in a form of its own, and goes through it with each scan.
struct JpegScans {
    int count = 0;
    qint64 bytesHeld = 0; // 0 where a single scan holds all
};
JpegScans scansOf(const QByteArray& jpeg);

} // namespace rillex
