#pragma once

#include "runtime/storage/folder.h"

#include <QByteArray>
#include <QList>

#include <functional>
#include <memory>
#include <utility>

struct zip;
struct zip_source;

namespace rillex {

class FileWriter;

struct PackedFile {
    QString name;
    qint64 size; // unpacked
};

// Why these files are too many or too large for a document; "" when they aren't. Asked before an archive is read, and also before one is
// written, since that must open again.
QString excessOf(const QList<PackedFile>& files);

// Reads a zip archive that lies in memory or in a folder.
class ZipReader {
public:
    explicit ZipReader(const QByteArray& archive);
    ZipReader(const Folder& folder, const QString& name); // the file must stay as it is

    bool isValid() const { return _zip != nullptr; } // an invalid one holds nothing
    int count() const;
    QString name(int index) const; // of a folder with "/" at its end
    int indexOf(const QString& name) const; // -1 when there is none
    qint64 size(int index) const; // unpacked; -1 when that can't be told
    // Nothing when the file is damaged or larger than that.
    std::optional<QByteArray> read(int index, qint64 largest = 256 << 20) const;
    // For files that may be larger than memory. False when it is damaged, and when "take" has had enough.
    bool readPieces(int index, const std::function<bool(QByteArrayView)>& take) const;
    // Visits every entry in its order, until "visit" tells that it couldn't read one. None is visited where the archive would unpack to
    // more than a document may hold. Returns what is wrong; else "".
    [[nodiscard]] QString forEach(const std::function<bool(int index, const QString& name)>& visit) const;

private:
    void open(zip_source* source);

    struct Release {
        void operator()(zip* archive) const;
    };
    QByteArray _archive;
    std::unique_ptr<zip, Release> _zip;
};

// Makes a zip archive, file after file.
class ZipWriter {
public:
    bool add(const QString& name, const QByteArray& content); // false when the archive can't hold it
    // A file that may be larger than memory. It goes to the target at once, after all that has been written before.
    bool addFile(const QString& name, const Folder& folder, const QString& file, FileWriter& target);
    qint64 size() const; // of the archive as it is now
    // A large archive need not lie in memory: these are its next bytes, and archive() gives only those that follow them.
    QByteArrayList takeWritten() { return std::exchange(_pieces, {}); }
    QByteArray archive() const;

private:
    struct Content;
    bool addHeader(const QString& name, const Content& content);

    QByteArrayList _pieces;
    qint64 _filesSize = 0;
    QByteArray _directory;
    int _count = 0;
};

struct ZipEntry {
    QString name;
    QByteArray content;
};

// The archive of these files; empty when it can't be made.
QByteArray zipped(const QList<ZipEntry>& files);

} // namespace rillex
