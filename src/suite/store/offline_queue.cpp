#include "suite/store/offline_queue.h"

#include "runtime/storage/storage.h"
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

static Folder folderOf(const QString& documentId)
{
    return documentId.contains(u'/') || documentId != nameBelow(documentId) ? Folder() : root().folder(documentId);
}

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
    if (!storage.move(aside, folderOf(documentId), name))
        throw Error(u"The save can't be kept for the server"_s);
}

bool holds(const QString& documentId)
{
    return !numbersIn(folderOf(documentId)).isEmpty();
}

QStringList documents()
{
    QStringList waiting;
    for (const QString& documentId : root().folders()) {
        if (holds(documentId))
            waiting += documentId;
        else
            root().remove(documentId);
    }
    return waiting;
}

QList<Folder> savesOf(const QString& documentId)
{
    const Folder document = folderOf(documentId);
    QList<Folder> saves;
    for (const qint64 number : numbersIn(document))
        saves += document.folder(prefix + QString::number(number));
    return saves;
}

Folder oldest(const QString& documentId)
{
    const QList<qint64> numbers = numbersIn(folderOf(documentId));
    return numbers.isEmpty() ? Folder() : folderOf(documentId).folder(prefix + QString::number(numbers.first()));
}

ChangedData read(const Folder& save)
{
    ChangedData data { .changes = AIRWebUtils::readXMLFile(save, changesFile), .resourcesCopy = AIRWebUtils::readXMLFile(save, copyFile) };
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
    return true;
}

} // namespace rillex::suite::offlineQueue
