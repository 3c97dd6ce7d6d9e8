#pragma once

#include "runtime/storage/folder.h"

#include <QFile>
#include <QSaveFile>

namespace rillex {

// Writes a file piece by piece. Until finish() has succeeded, the file that bore the name stays as it was.
class FileWriter {
public:
    enum class Use { Kept, Scratch }; // scratch is written at once, and far quicker: nobody reads it after a crash

    static constexpr qsizetype longestName = 248; // in bytes: what is kept is first written under a longer one

    FileWriter(const Folder& folder, const QString& name, Use use = Use::Kept);

    bool add(QByteArrayView bytes); // false once anything could not be written
    bool finish();
    std::function<bool(QByteArrayView)> taker(); // add(), for readPieces()

private:
    QSaveFile _file; // writes beside the old file, syncs and renames
    QFile _scratch;
    QFileDevice& _target;
    bool _isWhole = false;
};

} // namespace rillex
