/*
 * Moves a document's files between a folder, a zip and memory, and finds the pictures and films
 * that its text names. Reads go through one helper that keeps a missing file apart from an
 * unreadable one. Zipping lists the folder, checks the sizes and then packs the files, while both
 * ways of unzipping share one walk over the archive that turns its fault into an Error. Names are
 * paths relative to a folder, and one that has no path in the target is passed over.
 */
#include "suite/store/air_web_utils.h"

#include "fxg/elements/pictures.h"
#include "runtime/storage/file_writer.h"
#include "runtime/storage/storage.h"
#include "runtime/storage/zip_archive.h"

#include <QRegularExpression>

namespace rillex::suite {

// Nothing means that the folder has no such file. A read that fails although the file is there
// throws, so that unreadable content isn't mistaken for an absent file.
static std::optional<QByteArray> contentOf(const Folder& folder, const QString& name)
{
    const auto content = folder.read(name);
    if (!content && folder.has(name))
        throw Error(u"The file %1 can't be read"_s.arg(name));
    return content;
}

Folder AIRWebUtils::workingFolder()
{
    return Storage::current().application.folder(workingFolderName);
}

QByteArray AIRWebUtils::readBytes(const Folder& folder, const QString& name)
{
    return contentOf(folder, name).value_or(QByteArray());
}

std::optional<QString> AIRWebUtils::readFile(const Folder& folder, const QString& name)
{
    const auto content = contentOf(folder, name);
    return content ? std::optional(QString::fromUtf8(*content)) : std::nullopt;
}

Xml AIRWebUtils::readXMLFile(const Folder& folder, const QString& name)
{
    const auto text = readFile(folder, name);
    return text ? parseXml(*text) : Xml();
}

QStringList AIRWebUtils::findFolderEntries(const Folder& folder)
{
    QStringList names = folder.files();
    for (const QString& inner : folder.folders()) {
        for (const QString& name : findFolderEntries(folder.folder(inner)))
            names += inner + u'/' + name;
    }
    return names;
}

// In a folder pictures may have any name, but to ask the disk for every cell of a large table takes long.
static bool mayNamePicture(const QString& attribute, const QString& value, bool isInFolder)
{
    static const QRegularExpression holder(u"path|image|icon|source"_s, QRegularExpression::CaseInsensitiveOption);
    static const QRegularExpression ending(uR"(\.(?:png|jpe?g|gif)$)"_s, QRegularExpression::CaseInsensitiveOption);
    if (isInFolder && holder.match(attribute).hasMatch())
        return true;
    // With a folder, a dot is enough unless the value is a number: 12.5 is dropped, while
    // photo.old is kept for the check on disk in findNamedFiles(). Without one there is no such
    // check, so the value must end like a picture: a.PNG passes, photo.old doesn't.
    return value.contains(u'.') && (isInFolder ? std::isnan(toNumber(value)) : ending.match(value).hasMatch());
}

// Else it links to a site for videos.
static bool isFilmFile(const Xml& node)
{
    const QString type = node.attribute(u"type"_s);
    return node.localName() == u"pvideo"_s && !type.isEmpty() && type != u"youtube"_s;
}

// By its ending or its first bytes, also one that can't be shown: people are told so. Whoever edits a document can name any file
// that lies beside it, and others are nobody's business.
static bool isPictureOrFilm(const Folder& folder, const QString& name)
{
    static const QRegularExpression ending(
        uR"(\.(?:png|jpe?g|gif|webp|tiff?|heic|bmp|svg|mp4|m4v|mov|flv|avi|webm|mkv|wmv|mpe?g)$)"_s, QRegularExpression::CaseInsensitiveOption);
    if (ending.match(name).hasMatch())
        return true;
    // Latin-1 makes one character of each byte, so this compares raw bytes, and the dot must also
    // match a line break among the four before ftyp. Those four and ftyp make eight, the longest
    // beginning needed, hence the limit below.
    static const QRegularExpression beginning(uR"(^(?:\x89PNG|\xff\xd8\xff|GIF8|FLV|.{4}ftyp))"_s, QRegularExpression::DotMatchesEverythingOption);
    QByteArray bytes;
    folder.readPieces(name, [&bytes](QByteArrayView piece) {
        bytes += piece.first(std::min<qsizetype>(piece.size(), 8));
        return false;
    });
    return beginning.match(QString::fromLatin1(bytes)).hasMatch();
}

QStringList AIRWebUtils::findNamedFiles(const Xml& content, const std::optional<Folder>& folder)
{
    QSet<QString> names;
    const auto add = [&names](const QString& path) {
        if (!path.contains(u"://"_s))
            names.insert(nameBelow(path.startsWith(u'/') ? path.sliced(1) : path));
    };
    for (const Xml& node : content.descendants()) {
        const bool isGraphic = node.localName() == u"BitmapGraphic"_s;
        const bool mayNameFilm = isFilmFile(node);
        for (const auto& [attribute, value] : node.attributes()) {
            const bool isFilm = mayNameFilm && attribute == u"url"_s;
            const QString path = isGraphic ? fxg::BitmapGraphic::pathOf(value) : value;
            if (isFilm)
                add(videosFolder + path);
            // With a folder a film's url is tried in two places: a.mp4 becomes videos/a.mp4 and
            // also a.mp4, and the filter below keeps what exists. Without a folder only
            // videos/a.mp4 is named.
            if (isFilm ? folder.has_value() : mayNamePicture(attribute, path, folder.has_value()))
                add(path);
        }
    }
    // Without a folder only empty names go. With one, details() is asked first, so that the many
    // values that name no file cost no attempt to read one.
    names.removeIf(
        [&folder](const QString& name) { return name.isEmpty() || (folder && !(folder->details(name) && isPictureOrFilm(*folder, name))); });
    return names.values();
}

void AIRWebUtils::doFileZip(const Folder& folder, const Folder& target, const QString& zipFile)
{
    const QStringList names = findFolderEntries(folder);
    QList<PackedFile> files;
    for (const QString& name : names)
        files.append({ name, folder.details(name).value_or(FileDetails()).size });
    // This comes before the writer is opened, so that a document beyond the limits fails before
    // its zip is begun.
    if (const QString excess = excessOf(files); !excess.isEmpty())
        throw Error(u"%1 could not be opened again: %2"_s.arg(zipFile, excess));
    FileWriter file(target, zipFile);
    ZipWriter archive;
    for (const QString& name : names) {
        const auto details = folder.details(name);
        // Only a known size of 0 counts as empty. A file without details goes to addFile(), whose
        // failure ends the zipping, instead of being packed as an empty one.
        const bool isEmpty = details && details->size == 0;
        if (!(isEmpty ? archive.add(name, "<EMPTY/>") : archive.addFile(name, folder, name, file)))
            throw Error(u"The folder can't be zipped"_s);
    }
    file.add(archive.archive());
    if (!file.finish())
        throw Error(u"%1 can't be written"_s.arg(zipFile));
}

// "visit" answers whether the entry could be read.
static void forEachIn(const ZipReader& archive, const std::function<bool(int index, const QString& name)>& visit)
{
    if (!archive.isValid())
        throw Error(u"This is no package"_s);
    if (const QString fault = archive.forEach(visit); !fault.isEmpty())
        throw Error(fault);
}

// What is unpacked is still in its archive after a crash.
void AIRWebUtils::doFileUnzip(const Folder& folder, const QString& zipFile, const Folder& target)
{
    const ZipReader archive(folder, zipFile);
    forEachIn(archive, [&](int index, const QString& name) {
        // True means passed over here, not unpacked: a name that leads out of the target doesn't
        // stop the entries after it.
        if (target.pathOf(name).isEmpty())
            return true;
        if (isFolder(name))
            return target.folder(name).create();
        FileWriter file(target, name, FileWriter::Use::Scratch);
        // The result is kept until finish() has answered, since the two failures differ: a disk
        // that refuses throws with the entry's name, while an unreadable entry is reported to the
        // walk.
        const bool isRead = archive.readPieces(index, file.taker());
        if (!file.finish())
            throw Error(u"%1 can't be written"_s.arg(name));
        return isRead;
    });
}

void AIRWebUtils::forEachEntry(const QByteArray& bytes, const std::function<void(const QString&, const QByteArray&)>& visit)
{
    constexpr qint64 largestFile = 512 << 20; // it lies in memory
    const ZipReader archive(bytes);
    forEachIn(archive, [&](int index, const QString& name) {
        const auto content = archive.read(index, largestFile);
        // An entry that can't be read within the 536870912 bytes is reported and not visited.
        // Those before it have been visited by then, so a visitor that writes files may leave a
        // part of them behind.
        if (content)
            visit(name, *content);
        return content.has_value();
    });
}

// What is unpacked is still in its archive after a crash.
void AIRWebUtils::unpack(const Folder& target, const QString& name, const QByteArray& content)
{
    if (!target.pathOf(name).isEmpty() && !(isFolder(name) ? target.folder(name).create() : target.writeScratch(name, content)))
        throw Error(u"%1 can't be written"_s.arg(name));
}

QString AIRWebUtils::writeFileToDisk(const Folder& folder, const QString& name, const QByteArray& content)
{
    const QString path = folder.pathOf(name);
    if (path.isEmpty())
        return {};
    if (!(isFolder(name) ? folder.folder(name).create() : folder.write(name, content)))
        throw Error(u"%1 can't be written"_s.arg(name));
    return isFolder(name) ? QString() : path;
}

QString AIRWebUtils::writeFileToDisk(const Folder& folder, const QString& name, const Xml& content)
{
    return writeFileToDisk(folder, name, content.toString().toUtf8());
}

} // namespace rillex::suite
