#include "suite/store/offline_queue.h"

#include "runtime/object/log.h"
#include "runtime/storage/storage.h"
#include "suite/model/manage_model.h"
#include "suite/store/air_web_utils.h"

namespace rillex::suite::offlineQueue {

static const QString prefix = u"update"_s;
static const QString changesFile = u"changes.xml"_s;
static const QString copyFile = u"resourcesCopy.xml"_s;
static const QString aside = u"OfflineData.aside"_s; // a save on its way in or out

static Folder root()
{
    return Storage::current().application.folder(u"OfflineData"_s);
}

bool takes(const QString& documentId)
{
    constexpr qsizetype longestName = 255;
    return !documentId.isEmpty() && !documentId.contains(u'/') && documentId == nameBelow(documentId) && documentId.toUtf8().size() <= longestName;
}

static Folder folderOf(const QString& documentId)
{
    return takes(documentId) ? root().folder(documentId) : Folder();
}

// --- Whose a save is

static QString noteName(const QString& documentId, const QString& save)
{
    return u"OfflineOwners/%1/%2"_s.arg(documentId, save);
}

static QByteArray ownerNow()
{
    const ManageModel& model = ManageModel::instance();
    return model.strUserId().isEmpty() ? QByteArray() : u"%1\n%2"_s.arg(model.strUserId(), model.serviceAddress).toUtf8();
}

static bool isOwn(const QString& documentId, const QString& save)
{
    const auto owner = Storage::current().application.read(noteName(documentId, save));
    return !owner || *owner == ownerNow();
}

// --- The folders

static QList<qint64> numbersIn(const Folder& document)
{
    QList<qint64> numbers;
    for (const QString& name : document.folders()) {
        if (const int number = name.mid(prefix.size()).toInt(); number > 0 && name == prefix + QString::number(number))
            numbers += number;
    }
    std::ranges::sort(numbers);
    return numbers;
}

// Numbered from the highest one, so that it never lands among the files of another save.
Folder nextFolder(const QString& documentId)
{
    const Folder document = folderOf(documentId);
    const QList<qint64> numbers = numbersIn(document);
    return document.create() ? document.folder(prefix + QString::number(numbers.isEmpty() ? 1 : numbers.last() + 1)) : Folder();
}

void add(const QString& documentId, const ChangedData& save)
{
    const Folder& storage = Storage::current().application;
    const QString name = nextFolder(documentId).path().section(u'/', -1);
    const Folder draft = storage.folder(aside);
    if (name.isEmpty() || !draft.remove() || !draft.create())
        throw Error(u"The save can't be kept for the server"_s);
    writeFileRecords(save.files.value_or(FileRecords()), draft);
    if (draft.has(changesFile) || draft.has(copyFile))
        throw Error(u"A document's file can't be named %1 or %2"_s.arg(changesFile, copyFile));
    writeFileRecords({ { changesFile, save.changes }, { copyFile, save.resourcesCopy } }, draft);
    const QString note = noteName(documentId, name);
    if (ownerNow().isEmpty() ? !storage.remove(note) : !storage.write(note, ownerNow()))
        throw Error(u"The save can't be kept for the server"_s);
    if (!storage.move(aside, folderOf(documentId), name))
        throw Error(u"The save can't be kept for the server"_s);
}

bool holds(const QString& documentId)
{
    return !oldest(documentId).path().isEmpty();
}

QStringList documents()
{
    QStringList waiting;
    for (const QString& documentId : root().folders()) {
        if (holds(documentId))
            waiting += documentId;
        else if (numbersIn(folderOf(documentId)).isEmpty())
            root().remove(documentId);
    }
    return waiting;
}

QList<Folder> savesOf(const QString& documentId)
{
    const Folder document = folderOf(documentId);
    QList<Folder> saves;
    for (const qint64 number : numbersIn(document)) {
        if (const QString name = prefix + QString::number(number); isOwn(documentId, name))
            saves += document.folder(name);
    }
    return saves;
}

Folder oldest(const QString& documentId)
{
    const Folder document = folderOf(documentId);
    for (const qint64 number : numbersIn(document)) {
        if (const QString name = prefix + QString::number(number); isOwn(documentId, name))
            return document.folder(name);
    }
    return {};
}

// A damaged one may not hold up those behind it, which bring the document's texts anew.
static Xml readText(const Folder& save, const QString& name)
{
    try {
        return AIRWebUtils::readXMLFile(save, name);
    } catch (const Error& error) {
        const Folder document(save.path().section(u'/', 0, -2));
        if (save.path().endsWith(prefix + QString::number(numbersIn(document).last())))
            throw Error(u"The save that waits on this device is damaged. Saving once more replaces it."_s);
        log(u"The damaged %1 of an earlier save is left out: %2"_s.arg(name, error.message()));
        return {};
    }
}

ChangedData read(const Folder& save)
{
    ChangedData data { .changes = readText(save, changesFile), .resourcesCopy = readText(save, copyFile) };
    FileRecords files;
    for (const QString& name : AIRWebUtils::findFolderEntries(save)) {
        if (name != changesFile && name != copyFile)
            files.append({ name, AIRWebUtils::readBytes(save, name) });
    }
    if (!files.isEmpty())
        data.files = files;
    return data;
}

bool remove(const Folder& save)
{
    const Folder& storage = Storage::current().application;
    const Folder document(save.path().section(u'/', 0, -2));
    if (!storage.remove(aside) || !document.move(save.path().section(u'/', -1), storage, aside))
        return false;
    storage.remove(aside);
    storage.remove(noteName(document.path().section(u'/', -1), save.path().section(u'/', -1)));
    return true;
}

} // namespace rillex::suite::offlineQueue
