/*
 * Remembers, in one stored record with an entry for each file path, which document a file belongs
 * to and what of it the server already has. An entry begins with tie; the functions that note
 * something later change single keys of it and do nothing where there is no entry. Pictures are
 * compared as lists of sizes and names, texts by their marks. When a file is renamed, follow has
 * to carry its entry along, since the path is the only way to it.
 */
#include "suite/store/own_files.h"

#include "runtime/storage/storage.h"
#include "runtime/storage/stored_record.h"
#include "runtime/storage/zip_archive.h"
#include "suite/store/air_web_utils.h"
#include "suite/store/doc_permission_enforcer.h"

namespace rillex::suite::ownFiles {

static const QString recordName = u"OwnFiles"_s;
static const QString picturesKey = u"pictures"_s;
static const QString textKey = u"text"_s;
static const QString revisionKey = u"revision"_s;
static const QString comparedKey = u"compared"_s;

static Ref<StoredRecord> ties()
{
    return StoredRecord::open(recordName);
}

static Xml infoIn(const LocalFile& file)
{
    // The path may lead to an unpacked package or to an archive, and both are read alike by the
    // callers.
    const Folder asFolder(file.path());
    std::optional<QByteArray> info;
    if (asFolder.exists()) {
        info = asFolder.read(DocPermissionEnforcer::fileName);
    } else if (file.exists()) {
        const ZipReader archive(file.folder(), file.name());
        info = archive.read(archive.indexOf(DocPermissionEnforcer::fileName));
    }
    return tryParseXml(QString::fromUtf8(info.value_or(QByteArray())));
}

QString originalOf(const LocalFile& file)
{
    return DocPermissionEnforcer::identityIn(infoIn(file)).value_or(QString());
}

// Another document may have taken the path since.
Tie tieOf(const LocalFile& file, const QString& documentId)
{
    const Value known = (*ties())[file.path()];
    if (known[u"document"_s].toText() != documentId)
        return Tie::Unknown;
    return known[u"isJoined"_s].toFlag() ? Tie::Joined : Tie::Alone;
}

// The names and sizes of its pictures and films. Its time changes also where the file is only copied or restored.
static QStringList picturesIn(const LocalFile& file)
{
    const Folder asFolder(file.path());
    QStringList pictures;
    // The size stands first so that nameOf can cut at the first space: "512 my photo.png" gives
    // back "my photo.png".
    const auto add = [&pictures](const QString& name, qint64 size) {
        if (!AIRWebUtils::isFolder(name) && !name.endsWith(u".xml"_s))
            pictures += u"%1 %2"_s.arg(size).arg(name);
    };
    if (asFolder.exists()) {
        const QString content = QString::fromUtf8(asFolder.read(u"content.xml"_s).value_or(QByteArray()));
        // In a folder only the files that content.xml names are counted, whereas an archive is
        // listed whole. A named file without details gets size 0.
        for (const QString& name : AIRWebUtils::findNamedFiles(tryParseXml(content), asFolder))
            add(name, asFolder.details(name).value_or(FileDetails()).size);
    } else {
        const ZipReader archive(file.folder(), file.name());
        for (int i = 0; i < archive.count(); ++i)
            add(archive.name(i), archive.size(i));
    }
    return pictures;
}

static QString nameOf(const QString& picture)
{
    return picture.section(u' ', 1);
}

static QString folderKey(const QString& documentId, const Folder& folder)
{
    return documentId + u" in "_s + folder.path();
}

void tie(const LocalFile& file, const QString& documentId, Tie tie)
{
    // Going on would replace the whole entry, and with it the noted text, revision and comparison,
    // and would count pictures as sent that are not.
    if (tieOf(file, documentId) == tie)
        return;
    ties()->set(
        file.path(), record({ { u"document"_s, documentId }, { u"isJoined"_s, tie == Tie::Joined }, { picturesKey, picturesIn(file).join(u'\n') } }));
    // This mark has a key of its own and isn't withdrawn here when the file is tied otherwise or
    // renamed.
    if (tie == Tie::Joined)
        ties()->set(folderKey(documentId, file.folder()), true);
}

bool wasJoinedIn(const Folder& folder, const QString& documentId)
{
    return ties()->has(folderKey(documentId, folder));
}

static void note(const LocalFile& file, const QString& key, const Value& value)
{
    const Value known = (*ties())[file.path()].deepCopy();
    // Nothing is stored where the value is the same already, or where the path has no entry.
    if (const auto entry = known.as<Record>(); entry && entry->get(key) != value) {
        entry->set(key, value);
        ties()->set(file.path(), known);
    }
}

// Older versions have noted nothing, and kept old photos: those must not go to the server.
QStringList newsIn(const LocalFile& file, const QString& documentId)
{
    const Value sent = (*ties())[file.path()][picturesKey];
    if (tieOf(file, documentId) != Tie::Joined || sent.isNone())
        return {};
    const QStringList known = sent.toText().split(u'\n');
    QStringList news;
    for (const QString& picture : picturesIn(file)) {
        // With "512 a.png" noted, a file that now has "600 a.png" reports a.png as news. Pictures
        // that have gone are not reported.
        if (!known.contains(picture))
            news += nameOf(picture);
    }
    return news;
}

void noteSent(const LocalFile& file)
{
    note(file, picturesKey, picturesIn(file).join(u'\n'));
}

void noteUnsent(const LocalFile& file, const QStringList& pictures)
{
    const Value known = (*ties())[file.path()][picturesKey];
    if (known.isNone())
        return;
    QStringList sent = known.toText().split(u'\n');
    // What is struck from the list counts as news again, so newsIn offers it the next time.
    sent.removeIf([&pictures](const QString& picture) { return pictures.contains(nameOf(picture)); });
    note(file, picturesKey, sent.join(u'\n'));
}

void noteText(const LocalFile& file, const QString& textMark)
{
    note(file, textKey, textMark);
}

bool holdsText(const LocalFile& file, const QString& textMark)
{
    return (*ties())[file.path()][textKey].toText() == textMark;
}

void noteSaved(const LocalFile& file, const QString& textMark)
{
    noteSent(file);
    noteText(file, textMark);
}

// Under the revision that the file names: if another file comes in its place, this is not for that one.
void noteRevision(const LocalFile& file, const QString& documentId, const QString& revision, const QString& textMark)
{
    // The text must still be the one that was sent: if the file has been saved again meanwhile,
    // the revision doesn't belong to what it holds now.
    if (tieOf(file, documentId) == Tie::Joined && (*ties())[file.path()][textKey].toText() == textMark)
        note(file, revisionKey, record({ { DocPermissionEnforcer::revisionIn(infoIn(file)), revision } }));
}

QString revisionOf(const LocalFile& file, const QString& documentId, const QString& written)
{
    // If the file names revision 4 and the server then made 5, the entry is 4 to 5: asked with 4
    // this gives 5, asked with 6 it gives 6 back.
    const Value later = tieOf(file, documentId) == Tie::Joined ? (*ties())[file.path()][revisionKey][written] : Value();
    return later.isNone() ? written : later.toText();
}

QStringList comparedWith(const LocalFile& file, const QString& revision)
{
    const QStringList noted = (*ties())[file.path()][comparedKey].toText().split(u'\n');
    // The first line is the revision compared with, the rest are pictures. Without a note that
    // line is empty, so an empty revision must not match it.
    return !revision.isEmpty() && noted.first() == revision ? noted.sliced(1) : QStringList();
}

void noteCompared(const LocalFile& file, const QString& revision, const QStringList& pictures)
{
    note(file, comparedKey, (QStringList { revision } + pictures).join(u'\n'));
}

void follow(const LocalFile& file, const LocalFile& renamed)
{
    // The old path is emptied before the new one is filled, so that the entry survives where both
    // are the same.
    if (const Value known = (*ties())[file.path()]; !known.isNone())
        ties()->set({ { file.path(), {} }, { renamed.path(), known } }); // they may be the same
}

void learnFrom(const Folder& storage)
{
    const QString file = u"records/%1.json"_s.arg(recordName);
    // The record is taken over as a whole file, not entry by entry; a storage without one changes
    // nothing.
    if (storage.has(file))
        storage.copy(file, Storage::current().application, file);
}

} // namespace rillex::suite::ownFiles
