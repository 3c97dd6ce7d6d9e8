#pragma once

#include "runtime/storage/folder.h"

#include <QSaveFile>

namespace rillex {

// Writes a file piece by piece. Until finish() has succeeded, the file that bore the name stays as it was.
class FileWriter {
public:
    FileWriter(const Folder& folder, const QString& name);

    void add(QByteArrayView bytes);
    bool finish(); // false when anything could not be written

private:
    QSaveFile _file; // writes beside the old file, syncs and renames
    bool _isWhole = false;
};

} // namespace rillex
