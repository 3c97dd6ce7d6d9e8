#include "viewer/package_store.h"

#include "runtime/paint/png.h"
#include "runtime/storage/zip_archive.h"

#include <QFileInfo>

namespace rillex::viewer {

namespace {

const QString contentName = u"content.xml"_s;
const QString manifestName = u"META-INF/manifest.xml"_s;
const QString videosFolder = u"videos/"_s;
constexpr qint64 largestPackage = qint64(2) << 30; // unpacked
constexpr int deepestFolder = 8;

QStringList filesBelow(const Folder& folder, int depth = 0)
{
    QStringList names = folder.files();
    for (const QString& inner : depth < deepestFolder ? folder.folders() : QStringList()) {
        for (const QString& name : filesBelow(folder.folder(inner), depth + 1))
            names.append(inner + u'/' + name);
    }
    return names;
}

bool isVideo(const QString& name)
{
    return name.endsWith(u".mp4", Qt::CaseInsensitive) || name.endsWith(u".flv", Qt::CaseInsensitive);
}

QByteArray asFile(const Xml& root)
{
    return "<?xml version=\"1.0\" encoding=\"UTF-8\"?>\n" + root.toString().toUtf8() + '\n';
}

} // namespace

PackageStore::PackageStore(const QString& path) : _path(path)
{
    const QFileInfo given(path);
    const QFileInfo target(given.exists() ? given.canonicalFilePath() : given.absoluteFilePath());
    _folder = Folder(target.isDir() ? target.filePath() : target.path());
    _file = target.isDir() ? QString() : target.fileName();
}

QString PackageStore::name() const
{
    return _file.isEmpty() || _file == contentName ? _folder.path().section(u'/', -1) : _file;
}

void PackageStore::fail(const QString& reason) const
{
    throw Error(_path + u": "_s + reason);
}

// --- Opening

DocumentParts PackageStore::open(const Folder& working)
{
    _working = working;
    const auto bytes = _file.isEmpty() ? QByteArray() : _folder.read(_file);
    if (!bytes)
        fail(_folder.has(_file) ? u"it can't be read"_s : u"there is no such file or folder"_s);
    const DocumentParts parts = _file.isEmpty() ? openFolder() : bytes->startsWith("PK") ? openArchive(*bytes) : openBareContent(*bytes);
    if (parts.content.localName() != u"slides")
        fail(u"it is no presentation: its root is <%1>, not <slides>"_s.arg(parts.content.name()));
    return parts;
}

DocumentParts PackageStore::openArchive(const QByteArray& archive)
{
    _form = Form::Archive;
    const ZipReader zip(archive);
    if (zip.indexOf(contentName) < 0)
        fail(zip.isValid() ? u"it is no package: it holds no content.xml"_s : u"it is no package: the archive is damaged"_s);
    DocumentParts parts;
    qint64 room = largestPackage;
    for (int index = 0; index < zip.count(); ++index) {
        const QString name = nameBelow(zip.name(index));
        if (name.isEmpty() || zip.name(index).endsWith(u'/'))
            continue;
        const auto bytes = zip.read(index, room);
        if (!bytes)
            fail(u"its %1 is damaged or too large"_s.arg(name));
        room -= bytes->size();
        if (name == contentName) {
            parts.content = parse(*bytes, name);
        } else if (name == manifestName) {
            parts.manifest = parse(*bytes, name);
        } else if (!_otherFiles.contains(name)) {
            bringAlong(name, *bytes);
        }
    }
    return parts;
}

DocumentParts PackageStore::openFolder()
{
    _form = Form::Folder;
    const auto content = _folder.read(contentName);
    if (!content)
        fail(u"it is no package: it holds no content.xml"_s);
    DocumentParts parts { parse(*content, contentName) };
    for (const QString& name : filesBelow(_folder)) {
        const auto bytes = name == contentName ? std::nullopt : _folder.read(name);
        if (bytes && name == manifestName)
            parts.manifest = parse(*bytes, name);
        else if (bytes)
            bringAlong(name, *bytes);
    }
    return parts;
}

// Anything may lie beside a bare file: only what it names comes along.
DocumentParts PackageStore::openBareContent(const QByteArray& content)
{
    _form = Form::BareContent;
    if (!content.left(256).contains('<'))
        fail(u"it is no package, and no XML either"_s);
    const DocumentParts parts { parse(content, {}) };
    QSet<QString> names;
    for (const Xml& node : parts.content.descendants()) {
        for (const auto& [attribute, value] : node.attributes()) {
            if (value.contains(u'.') && std::isnan(toNumber(value)))
                names.insert(isVideo(value) && _folder.has(videosFolder + value) ? videosFolder + value : value);
        }
    }
    for (const QString& name : std::as_const(names)) {
        if (const auto bytes = _folder.read(name))
            bringAlong(name, *bytes);
    }
    return parts;
}

void PackageStore::bringAlong(const QString& name, const QByteArray& bytes)
{
    const bool isStrayVideo = isVideo(name) && !name.startsWith(videosFolder);
    _otherFiles.append(name);
    if (!_working.writeScratch(name, bytes) || (isStrayVideo && !_working.writeScratch(videosFolder + name, bytes)))
        fail(u"its %1 can't be put into %2"_s.arg(name, _working.path()));
}

Xml PackageStore::parse(const QByteArray& bytes, const QString& part) const
{
    try {
        return parseXml(bytes);
    } catch (const XmlError& error) {
        fail(part.isEmpty() ? error.message() : part + u": "_s + error.message());
    }
}

// --- Saving

void PackageStore::save(const DocumentParts& parts, const QList<presentation::ImageRecord>& newPictures)
{
    QList<ZipEntry> files; // the content comes last: it must never name a picture that isn't there
    for (const presentation::ImageRecord& picture : newPictures) {
        if (_otherFiles.contains(picture.fileName) || std::ranges::count(files, picture.fileName, &ZipEntry::name) > 0
            || nameBelow(picture.fileName).isEmpty())
            continue;
        files.append({ picture.fileName, picture.isImageByteArray() ? picture.bytes : encodePng(picture.data) });
    }
    const QList<ZipEntry> pictures = files;
    for (const ZipEntry& picture : pictures) { // whole or not at all, since later saves take them from there
        if (!_working.write(picture.name, picture.content))
            fail(u"its %1 can't be put into %2"_s.arg(picture.name, _working.path()));
    }
    if (parts.manifest && _form != Form::BareContent)
        files.append({ manifestName, asFile(parts.manifest) });
    files.append({ _form == Form::BareContent ? _file : contentName, asFile(parts.content) });

    if (_form == Form::Archive) {
        for (const QString& name : std::as_const(_otherFiles)) {
            const auto bytes = _working.read(name);
            if (!bytes)
                fail(u"its %1 has gone from %2"_s.arg(name, _working.path()));
            files.append({ name, *bytes });
        }
        files = { { _file, zipped(files) } };
    }
    for (const ZipEntry& file : std::as_const(files)) {
        if (file.content.isEmpty() || !_folder.write(file.name, file.content))
            fail(u"%1 can't be written"_s.arg(file.name));
    }
    for (const ZipEntry& picture : pictures)
        _otherFiles.append(picture.name);
}

} // namespace rillex::viewer
