/*
 * Finds, reads, writes, copies and removes what lies below a folder. Names pass through pathOf(),
 * which splits them into levels, checks links on the way and gives an empty path for a name that
 * leads out; the other methods take that as a failure. Writing goes through FileWriter, and copies
 * stream from readPieces() into one. A Folder holds nothing but its path, so each call looks at
 * the disk anew.
 */
#include "runtime/storage/folder.h"

#include "runtime/storage/file_writer.h"

#include <QDir>
#include <QFileInfo>

#include <ftw.h>
#include <sys/mman.h>

#include <filesystem>

namespace rillex {

static constexpr int deepest = 32; // names may come from elsewhere, and each level costs a look at the disk

// The levels of a name, or none when it is no name of something below a folder.
static QStringList levelsOf(const QString& name)
{
    // A null character would end the path early where the system takes it as a C string.
    const QString path = QDir::fromNativeSeparators(name);
    if (path.contains(QChar::Null) || QDir::isAbsolutePath(path))
        return {};
    QStringList levels = path.split(u'/', Qt::SkipEmptyParts);
    levels.removeAll(u"."_s);
    // A ".." is refused even where it would stay inside, as in "a/../b". The "." levels are gone
    // by now and do not count towards the limit.
    return levels.contains(u".."_s) || levels.size() > deepest ? QStringList() : levels;
}

QString nameBelow(const QString& name)
{
    return levelsOf(name).join(u'/');
}

static bool isBelow(const QString& path, const QString& root)
{
    // With the slash, "/data/ab" is not taken to be below "/data/a". A folder is not below itself.
    return path.startsWith(root.endsWith(u'/') ? root : root + u'/');
}

// However deep it is: std::filesystem::remove_all() opens a file for each level, and gives up when there are too many.
static bool removeAll(const QString& path)
{
    constexpr int mostOpen = 16;
    const auto removeOne = [](const char* name, const struct stat*, int, FTW*) { return ::remove(name) == 0 || errno == ENOENT ? 0 : -1; };
    // FTW_DEPTH visits a folder after its content, when it is empty and can go. FTW_PHYS removes
    // links instead of following them. What is gone already counts as removed.
    return ::nftw(QFile::encodeName(path).constData(), removeOne, mostOpen, FTW_DEPTH | FTW_PHYS) == 0 || errno == ENOENT;
}

static constexpr qint64 largePage = 2 << 20;

// Into the system's large pages: the faults of small ones would take ten times as long as the reading.
static std::optional<QByteArray> readLarge(QFile& file)
{
    QByteArray content(file.size(), Qt::Uninitialized);
    // madvise() wants an address on a page boundary, so this is the distance to the next large
    // one: from an address at 5 MiB it is 1 MiB, to 6 MiB.
    const qint64 lead = qint64(-reinterpret_cast<quintptr>(content.data()) % largePage);
    madvise(content.data() + lead, size_t(std::max<qint64>(content.size() - lead, 0)), MADV_HUGEPAGE); // only a wish
    // A file that has become shorter since its size was asked gives nothing, as the rest of the
    // array was never filled.
    return file.read(content.data(), content.size()) == content.size() ? std::optional(content) : std::nullopt;
}

bool Folder::exists() const
{
    return !_path.isEmpty() && QFileInfo(_path).isDir();
}

bool Folder::create() const
{
    return !_path.isEmpty() && QDir().mkpath(_path);
}

bool Folder::remove() const
{
    return !_path.isEmpty() && removeAll(_path);
}

QString Folder::pathOf(const QString& name) const
{
    const QStringList levels = levelsOf(name);
    if (_path.isEmpty() || levels.isEmpty())
        return {};
    QString path = _path.endsWith(u'/') ? _path.chopped(1) : _path;
    for (const QString& level : levels) {
        path += u'/' + level;
        // Each level is checked, since a link in the middle leads out as well as one at the end. A
        // level that does not exist yet passes, so that new files can be named. A link to nowhere
        // has an empty canonical path and is refused.
        const QFileInfo place(path);
        if (place.isSymbolicLink() && !isBelow(place.canonicalFilePath(), QFileInfo(_path).canonicalFilePath()))
            return {};
    }
    return path;
}

bool Folder::has(const QString& name) const
{
    return QFileInfo::exists(pathOf(name));
}

QStringList Folder::files() const
{
    // The check also keeps out an empty path, for which QDir would list the working directory.
    return exists() ? QDir(_path).entryList(QDir::Files | QDir::Hidden | QDir::NoSymLinks, QDir::Name) : QStringList();
}

QStringList Folder::folders() const
{
    return exists() ? QDir(_path).entryList(QDir::Dirs | QDir::Hidden | QDir::NoSymLinks | QDir::NoDotAndDotDot, QDir::Name) : QStringList();
}

std::optional<FileDetails> Folder::details(const QString& name) const
{
    const QFileInfo file(pathOf(name));
    if (!file.isFile())
        return std::nullopt;
    const QDateTime created = file.birthTime(); // not every disk knows it
    return FileDetails { file.size(), file.lastModified(), created.isValid() ? created : file.lastModified() };
}

std::optional<QByteArray> Folder::read(const QString& name) const
{
    const QString path = pathOf(name);
    QFile file(path);
    if (path.isEmpty() || !file.open(QIODevice::ReadOnly))
        return std::nullopt;
    // From two large pages on, at least one whole aligned page fits, wherever the array starts.
    return file.size() < 2 * largePage ? file.readAll() : readLarge(file);
}

bool Folder::readPieces(const QString& name, const std::function<bool(QByteArrayView)>& take) const
{
    constexpr qint64 pieceSize = 1 << 20;
    const QString path = pathOf(name);
    QFile file(path);
    if (path.isEmpty() || !file.open(QIODevice::ReadOnly | QIODevice::Unbuffered))
        return false;
    // At least one byte, because reading into an empty array would look like the end of the file.
    // A file of 300 bytes gets an array of 300, one of 5 MiB is read in pieces of 1 MiB.
    QByteArray piece(std::clamp<qint64>(file.size(), 1, pieceSize), Qt::Uninitialized);
    qint64 count = 0;
    // Each piece overwrites the one before: "take" must use or copy the bytes before it returns.
    while ((count = file.read(piece.data(), piece.size())) > 0) {
        if (!take(QByteArrayView(piece).first(count)))
            return false;
    }
    // 0 is the end of the file, -1 an error.
    return count == 0;
}

bool Folder::write(const QString& name, const QByteArray& content) const
{
    FileWriter file(*this, name);
    // The result can be ignored: the writer remembers a failure, and finish() reports it.
    file.add(content);
    return file.finish();
}

bool Folder::writeScratch(const QString& name, const QByteArray& content) const
{
    FileWriter file(*this, name, FileWriter::Use::Scratch);
    file.add(content);
    return file.finish();
}

bool Folder::copyScratch(const QString& name, const Folder& target, const QString& newName) const
{
    FileWriter file(target, newName, FileWriter::Use::Scratch);
    return readPieces(name, file.taker()) && file.finish();
}

bool Folder::remove(const QString& name) const
{
    const QString path = pathOf(name);
    // An empty name has an empty path too, so it cannot remove this folder itself.
    return !path.isEmpty() && removeAll(path);
}

bool Folder::copy(const QString& name, const Folder& target, const QString& newName) const
{
    if (!QFileInfo(pathOf(name)).isDir()) {
        FileWriter file(target, newName);
        // When reading fails, finish() is not reached and the old target file stays.
        return readPieces(name, file.taker()) && file.finish();
    }
    const Folder source = folder(name);
    const Folder copied = target.folder(newName);
    // A folder copied into itself, as "a" to "a/b", would meet its own copy and go on copying
    // that.
    if (isBelow(copied.path(), source.path()))
        return false;
    bool done = copied.create();
    // The copy stands before "done", so that one failure does not keep the remaining files from
    // being copied.
    for (const QString& file : source.files())
        done = source.copy(file, copied, file) && done;
    for (const QString& inner : source.folders())
        done = source.copy(inner, copied, inner) && done;
    return done;
}

bool Folder::move(const QString& name, const Folder& target, const QString& newName) const
{
    const QString from = pathOf(name);
    const QString to = target.pathOf(newName);
    if (from.isEmpty() || to.isEmpty() || !target.create())
        return false;
    std::error_code error;
    std::filesystem::rename(QFileInfo(from).filesystemFilePath(), QFileInfo(to).filesystemFilePath(), error);
    // A rename cannot cross file systems. The source is removed only after a complete copy.
    if (error == std::errc::cross_device_link) // what people save may lie on a card
        return copy(name, target, newName) && remove(name);
    return !error;
}

} // namespace rillex
