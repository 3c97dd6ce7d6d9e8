#pragma once

#include <QByteArray>
#include <QList>
#include <QString>

#include <memory>
#include <optional>
#include <utility>

struct zip;

namespace rillex {

// Reads a zip archive that lies in memory.
class ZipReader {
public:
    explicit ZipReader(const QByteArray& archive);

    bool isValid() const { return _zip != nullptr; } // an invalid one holds nothing
    int count() const;
    QString name(int index) const; // of a folder with "/" at its end
    int indexOf(const QString& name) const; // -1 when there is none
    // Nothing when the file is damaged or larger than that.
    std::optional<QByteArray> read(int index, qint64 largest = 256 << 20) const;

private:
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
    qint64 size() const; // of the archive as it is now
    // A large archive need not lie in memory: these are its next bytes, and archive() gives only those that follow them.
    QByteArrayList takeWritten() { return std::exchange(_pieces, {}); }
    QByteArray archive() const;

private:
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
