#pragma once

#include <QDateTime>
#include <QString>
#include <QStringList>

#include <functional>
#include <optional>

namespace rillex {

struct FileDetails {
    qint64 size = 0;
    QDateTime modified;
    QDateTime created;
};

// A relative name without detours: "a//./b" is "a/b". Empty when it leads out (by ".." or from a root) or has over 32 levels.
QString nameBelow(const QString& name);

// A folder and what lies below it. Names are relative, with "/" between their levels. One that would lead out of the
// folder (by "..", as an absolute path or over a link) finds nothing and writes nothing.
class Folder {
public:
    Folder() = default; // nowhere: nothing is found there
    explicit Folder(const QString& path) : _path(path) {}

    const QString& path() const { return _path; }
    bool exists() const;
    bool create() const; // with the folders above it; true also when it exists
    bool remove() const; // with everything in it; links go, what they lead to stays

    Folder folder(const QString& name) const { return Folder(pathOf(name)); }
    QString pathOf(const QString& name) const; // "" when the name leads out
    bool has(const QString& name) const;
    QStringList files() const; // in the order of their names, without links
    QStringList folders() const;
    std::optional<FileDetails> details(const QString& name) const;

    std::optional<QByteArray> read(const QString& name) const;
    // For files that may be larger than memory. False when it wasn't read to its end, also since "take" has had enough.
    bool readPieces(const QString& name, const std::function<bool(QByteArrayView)>& take) const;
    // Creates the folders on the way. A crash leaves the old content or the new one, never a part.
    bool write(const QString& name, const QByteArray& content) const;
    bool writeScratch(const QString& name, const QByteArray& content) const; // far quicker, for what nobody reads after a crash
    bool copyScratch(const QString& name, const Folder& target, const QString& newName) const; // the same with a file's copy
    bool remove(const QString& name) const; // a file, or a folder with everything in it

    // A file, or a folder with everything in it. Files that are there already are replaced.
    bool copy(const QString& name, const Folder& target, const QString& newName) const;
    bool move(const QString& name, const Folder& target, const QString& newName) const;

private:
    QString _path;
};

} // namespace rillex
