/*
 * Reads a presentation from an archive, an unpacked folder or a bare XML file, and saves it in the
 * same form. The constructor splits the path into _folder and _file, and an empty _file stands for
 * a folder throughout. open() marks the files, finds the form, parses the texts and brings the
 * other files into the working folder, listing them in _otherFiles. save() relies on that form,
 * list and folder, so open() has to come before it. Saving renews the marks, so that
 * isChangedElsewhere() doesn't answer for the store's own writing.
 */
#include "viewer/package_store.h"

#include "presentation/model/document_constants.h"
#include "runtime/paint/png.h"
#include "runtime/storage/file_writer.h"
#include "runtime/xml/xml_writer.h"
#include "suite/store/air_web_utils.h"

#include <QFileInfo>

namespace rillex::viewer {

namespace {

const QString contentName = u"content.xml"_s;
const QString manifestName = u"META-INF/manifest.xml"_s;

QByteArray asFile(const QString& xml)
{
    return "<?xml version=\"1.0\" encoding=\"UTF-8\"?>\n" + xml.toUtf8() + '\n';
}

// To whoever may not enter a folder, all that lies in it seems absent.
bool mayEnter(QString folder)
{
    // Climbs to the nearest path that can be seen. If /a/b may not be entered, /a/b/c seems
    // absent, the climb ends at /a/b, and its missing execute right gives false.
    while (!QFileInfo::exists(folder))
        folder = QFileInfo(folder).path();
    return !QFileInfo(folder).isDir() || QFileInfo(folder).isExecutable();
}

} // namespace

PackageStore::PackageStore(const QString& path) : _path(path)
{
    const QFileInfo given(path);
    // An existing path is resolved through its links, so a save replaces the real file and not the
    // link to it. canonicalFilePath() is empty for a file that doesn't exist, hence the other
    // call.
    const QFileInfo target(given.exists() ? given.canonicalFilePath() : given.absoluteFilePath());
    _folder = Folder(target.isDir() ? target.filePath() : target.path());
    _file = target.isDir() ? QString() : target.fileName();
}

QString PackageStore::name() const
{
    // /talks/spring and /talks/spring/content.xml are both called spring; any other file goes by
    // its own name.
    return _file.isEmpty() || _file == contentName ? _folder.path().section(u'/', -1) : _file;
}

void PackageStore::fail(const QString& reason) const
{
    throw Error(_path + u": "_s + reason);
}

void PackageStore::failToRead(const QString& name, const QString& reasonIfAbsent) const
{
    // A file is called absent only where the folder may be entered and doesn't have it.
    fail(_folder.has(name) || !mayEnter(_folder.path()) ? u"it can't be read"_s : reasonIfAbsent);
}

// --- What other programs do to it

void PackageStore::mark(const QString& name)
{
    _marks[name] = FileMark(_folder, name);
}

bool PackageStore::isChangedElsewhere() const
{
    return std::ranges::any_of(_marks.asKeyValueRange(), [this](const auto& file) { return file.second.isOutdated(_folder, file.first); });
}

// A save puts a new file in the place of the old one.
bool PackageStore::isReadOnly() const
{
    const QFileInfo file(_folder.pathOf(_file.isEmpty() ? contentName : _file));
    // The name is measured in encoded bytes, not in characters: in UTF-8 an ü takes two.
    const bool hasRoom = QFile::encodeName(file.fileName()).size() <= FileWriter::longestName;
    return file.exists() && !(hasRoom && file.isWritable() && QFileInfo(file.path()).isWritable());
}

// --- Opening

DocumentParts PackageStore::open(const Folder& working)
{
    _working = working;
    for (const QString& name : _file.isEmpty() ? QStringList { contentName, manifestName } : QStringList { _file })
        mark(name); // before it is read, since it may be written meanwhile
    const QByteArray start = _file.isEmpty() ? QByteArray() : beginning();
    // The first bytes decide, not the ending of the file's name: a ZIP archive begins with PK, and
    // anything else is tried as XML.
    const DocumentParts parts = _file.isEmpty() ? openFolder() : start.startsWith("PK") ? openArchive() : openBareContent();
    if (parts.content.localName() != u"slides")
        fail(u"it is no presentation: its root is <%1>, not <slides>"_s.arg(parts.content.name()));
    bringFilmsToTheirFolder(parts.content);
    return parts;
}

QByteArray PackageStore::beginning() const
{
    QByteArray start;
    _folder.readPieces(_file, [&start](QByteArrayView piece) {
        // The first piece is enough, and returning false ends the reading, so a large archive
        // isn't read whole for this.
        start = piece.first(std::min<qsizetype>(piece.size(), 256)).toByteArray();
        return false;
    });
    // An empty file can be read and goes on to openBareContent(), which refuses it; only a failed
    // read ends here.
    if (start.isEmpty() && !_folder.read(_file))
        failToRead(_file, u"there is no such file or folder"_s);
    return start;
}

DocumentParts PackageStore::openArchive()
{
    _form = Form::Archive;
    const ZipReader zip(_folder, _file);
    if (zip.indexOf(contentName) < 0)
        fail(zip.isValid() ? u"it is no package: it holds no content.xml"_s : u"it is no package: the archive is damaged"_s);
    DocumentParts parts;
    parts.fileSize = _folder.details(_file).value_or(FileDetails()).size;
    Budget xmlParts(Charge::DocumentParts);
    QSet<QString> names; // of the first file of each name
    const QString fault = zip.forEach([&](int index, const QString& entry) {
        // The first entry of a name counts and later ones are passed over, as are folders and
        // entries for which nameBelow() gives nothing.
        const QString name = nameBelow(entry);
        if (name.isEmpty() || entry.endsWith(u'/') || names.contains(name))
            return true;
        names.insert(name);
        if (name != contentName && name != manifestName)
            return bringAlong(name, [&](const TakePiece& take) { return zip.readPieces(index, take); });
        const auto bytes = zip.read(index);
        if (bytes)
            (name == contentName ? parts.content : parts.manifest) = parse(*bytes, name, xmlParts);
        return bytes.has_value();
    });
    if (!fault.isEmpty())
        fail(fault);
    return parts;
}

DocumentParts PackageStore::openFolder()
{
    _form = Form::Folder;
    const auto content = _folder.read(contentName);
    if (!content)
        failToRead(contentName, u"it is no package: it holds no content.xml"_s);
    const auto manifest = _folder.read(manifestName);
    Budget xmlParts(Charge::DocumentParts);
    DocumentParts parts { parse(*content, contentName, xmlParts), manifest ? parse(*manifest, manifestName, xmlParts) : Xml(),
        sizeAsSent(content->size()) };
    bringNamedFiles(parts);
    return parts;
}

DocumentParts PackageStore::openBareContent()
{
    _form = Form::BareContent;
    const QByteArray content = _folder.read(_file).value_or(QByteArray());
    // Only the first 256 bytes are looked at. A file that could not be read is empty here and is
    // refused by the same test.
    if (!content.left(256).contains('<'))
        fail(u"it is no package, and no XML either"_s);
    Budget xmlParts(Charge::DocumentParts);
    DocumentParts parts { .content = parse(content, {}, xmlParts), .fileSize = sizeAsSent(content.size()) };
    bringNamedFiles(parts);
    return parts;
}

// Anything may lie beside a document, such as the raw film: only what it names comes along.
void PackageStore::bringNamedFiles(DocumentParts& parts)
{
    for (const QString& name : suite::AIRWebUtils::findNamedFiles(parts.content, _folder)) {
        if (name == contentName || name == manifestName || name == _file)
            continue;
        bringAlong(name, [&](const TakePiece& take) { return _folder.readPieces(name, take); });
        // The size grows with the named files, so the document is measured by what it needs and
        // not by its XML alone.
        parts.fileSize += _folder.details(name).value_or(FileDetails()).size;
    }
}

// False when the file can't be read.
bool PackageStore::bringAlong(const QString& name, const std::function<bool(const TakePiece&)>& readPieces)
{
    FileWriter file(_working, name, FileWriter::Use::Scratch);
    const bool isRead = readPieces(file.taker());
    if (!file.finish())
        fail(u"its %1 can't be put into %2"_s.arg(name, _working.path()));
    // Only files that were read get on the list, since saveArchive() fails over one that is
    // missing from the working folder.
    if (isRead)
        _otherFiles.append(name);
    return isRead;
}

// Slides look for them there alone.
void PackageStore::bringFilmsToTheirFolder(const Xml& content) const
{
    for (const Xml& film : content.descendants(presentation::Constants::STR_NODE_VIDEO)) {
        const QString name = film.attribute(u"url"_s);
        const QString nameForSlides = suite::AIRWebUtils::videosFolder + name;
        // A film "intro.mp4" is copied to videosFolder + "intro.mp4" unless that is there already;
        // one whose file is missing is passed over. The copy isn't entered in _otherFiles, so it
        // adds nothing to a save.
        if (!_working.has(nameForSlides) && _working.details(name) && !_working.copyScratch(name, _working, nameForSlides))
            fail(u"its %1 can't be put into %2"_s.arg(name, _working.path()));
    }
}

Xml PackageStore::parse(const QByteArray& bytes, const QString& part, Budget& parts) const
{
    try {
        return parseXml(bytes, parts);
    } catch (const XmlError& error) {
        fail(part.isEmpty() ? error.message() : part + u": "_s + error.message());
    }
}

// --- Saving

void PackageStore::save(const DocumentParts& parts, const QList<presentation::ImageRecord>& newPictures)
{
    QList<ZipEntry> files; // the content comes last: it must never name a picture that isn't there
    for (const presentation::ImageRecord& picture : newPictures) {
        // Names in _otherFiles are in the package already, and of two new pictures with one name
        // the first is taken.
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
    const auto withTexts = [&](const std::function<QString(const Xml&)>& write) {
        QList<ZipEntry> whole = files;
        if (parts.manifest && _form != Form::BareContent)
            whole.append({ manifestName, asFile(write(parts.manifest)) });
        // saveFiles() takes the last entry for the content, so nothing may be appended after it.
        whole.append({ _form == Form::BareContent ? _file : contentName, asFile(write(parts.content)) });
        return whole;
    };
    const QList<ZipEntry> inLines = withTexts(&writeXmlInLines);
    if (_form != Form::Archive) {
        saveFiles(inLines);
    } else if (excessWith(inLines).isEmpty()) {
        saveArchive(inLines);
    } else { // one that could just be opened has no room for the lines
        const QList<ZipEntry> dense = withTexts(&Xml::toString);
        if (const QString excess = excessWith(dense); !excess.isEmpty())
            fail(u"it could not be opened again: "_s + excess);
        saveArchive(dense);
    }
    // Only now, after the writing: if it failed with the names already on the list, the next save
    // would leave these pictures out.
    for (const ZipEntry& picture : pictures)
        _otherFiles.append(picture.name);
}

void PackageStore::saveFiles(const QList<ZipEntry>& files)
{
    const bool isGone = !_folder.has(files.last().name); // somebody has moved it, and what is saved now must be whole by itself
    for (const QString& name : isGone ? _otherFiles : QStringList()) {
        if (!_folder.has(name) && !_working.copy(name, _folder, name))
            fail(u"%1 can't be written"_s.arg(name));
    }
    for (const ZipEntry& file : files) {
        // The last entry is known by its address, which works because file is a reference into the
        // same list.
        const bool isText = file.name == manifestName || &file == &files.last();
        if (!isText && _folder.has(file.name)) // it is somebody's, though no slide named it
            continue;
        // Empty content is refused before it can replace a file that has something in it.
        if (file.content.isEmpty() || !_folder.write(file.name, file.content))
            fail(u"%1 can't be written"_s.arg(file.name));
        // Without a new mark, isChangedElsewhere() would take this save for somebody else's.
        if (_marks.contains(file.name))
            mark(file.name);
    }
}

QString PackageStore::excessWith(const QList<ZipEntry>& files) const
{
    QList<PackedFile> all;
    for (const ZipEntry& entry : files)
        all.append({ entry.name, entry.content.size() });
    // The other files count with their size in the working folder, which is the size before
    // packing, like that of the new entries.
    for (const QString& name : _otherFiles)
        all.append({ name, _working.details(name).value_or(FileDetails()).size });
    return excessOf(all);
}

void PackageStore::saveArchive(const QList<ZipEntry>& files)
{
    FileWriter file(_folder, _file);
    ZipWriter zip;
    bool isWhole = std::ranges::all_of(files, [&zip](const ZipEntry& entry) { return zip.add(entry.name, entry.content); });
    for (const QString& name : _otherFiles) {
        // The other files come from the working folder and not from the old archive, so one that
        // is missing there ends the save before finish().
        if (!_working.has(name))
            fail(u"its %1 has gone from %2"_s.arg(name, _working.path()));
        isWhole = isWhole && zip.addFile(name, _working, name, file);
    }
    file.add(zip.archive());
    // The order of this test matters: finish() isn't reached when an entry has failed to go in.
    if (!isWhole || !file.finish())
        fail(u"%1 can't be written"_s.arg(_file));
    mark(_file);
}

} // namespace rillex::viewer
