#include "suite/store/own_files.h"

#include "runtime/storage/crypto.h"
#include "runtime/storage/storage.h"
#include "runtime/storage/stored_record.h"
#include "runtime/storage/zip_archive.h"
#include "suite/store/air_web_utils.h"
#include "suite/store/doc_permission_enforcer.h"

namespace rillex::suite::ownFiles {

static const QString recordName = u"OwnFiles"_s;
static const QString markKey = u"mark"_s;
static const QString revisionKey = u"revision"_s;

static Ref<StoredRecord> ties()
{
    return StoredRecord::open(recordName);
}

static Xml infoIn(const LocalFile& file)
{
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

// How its file is now, or all those of a folder.
static QString markOf(const LocalFile& file)
{
    const Folder asFolder(file.path());
    const Folder home = asFolder.exists() ? asFolder : file.folder();
    QString mark;
    for (const QString& name : asFolder.exists() ? AIRWebUtils::findFolderEntries(asFolder) : QStringList { file.name() }) {
        const FileDetails details = home.details(name).value_or(FileDetails());
        mark += u"%1 %2 "_s.arg(details.size).arg(details.modified.toMSecsSinceEpoch());
    }
    return sha1(mark);
}

static QString folderKey(const QString& documentId, const Folder& folder)
{
    return documentId + u" in "_s + folder.path();
}

void tie(const LocalFile& file, const QString& documentId, Tie tie)
{
    if (tieOf(file, documentId) == tie)
        return;
    ties()->set(file.path(), record({ { u"document"_s, documentId }, { u"isJoined"_s, tie == Tie::Joined }, { markKey, markOf(file) } }));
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
    if (const auto entry = known.as<Record>(); entry && entry->get(key) != value) {
        entry->set(key, value);
        ties()->set(file.path(), known);
    }
}

// Older versions have noted no mark, and kept old photos: those must not go to the server.
bool hasNews(const LocalFile& file, const QString& documentId)
{
    const QString mark = (*ties())[file.path()][markKey].toText();
    return tieOf(file, documentId) == Tie::Joined && !mark.isEmpty() && mark != markOf(file);
}

void noteSent(const LocalFile& file)
{
    note(file, markKey, markOf(file));
}

// Beside the one that the file names: another file may have come in its place since.
void noteRevision(const LocalFile& file, const QString& documentId, const QString& revision)
{
    if (tieOf(file, documentId) == Tie::Joined)
        note(file, revisionKey, record({ { DocPermissionEnforcer::revisionIn(infoIn(file)), revision } }));
}

QString revisionOf(const LocalFile& file, const QString& documentId, const QString& written)
{
    const Value later = tieOf(file, documentId) == Tie::Joined ? (*ties())[file.path()][revisionKey][written] : Value();
    return later.isNone() ? written : later.toText();
}

void follow(const LocalFile& file, const LocalFile& renamed)
{
    if (const Value known = (*ties())[file.path()]; !known.isNone())
        ties()->set({ { file.path(), {} }, { renamed.path(), known } }); // they may be the same
}

void learnFrom(const Folder& storage)
{
    const QString file = u"records/%1.json"_s.arg(recordName);
    if (storage.has(file))
        storage.copy(file, Storage::current().application, file);
}

} // namespace rillex::suite::ownFiles
