/*
 * Keeps saves as numbered folders below each document until they are sent. A save is gathered in
 * one draft folder, gets its note in a separate place and is moved into the queue last; taking it
 * out goes through the same draft folder. What a caller gets to see is decided at each call, by
 * comparing the notes with the account and address that ManageModel has then, so a change of
 * account alters the answers but not the folders. The numbering, by contrast, counts everybody's
 * saves.
 */
#include "suite/store/offline_queue.h"

#include "runtime/object/log.h"
#include "runtime/storage/crypto.h"
#include "runtime/storage/storage.h"
#include "suite/model/manage_model.h"
#include "suite/store/air_web_utils.h"
#include "suite/store/own_files.h"

#include <QRegularExpression>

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
    // Counted in UTF-8 bytes, not characters: an identifier of 128 "é" has 256 bytes and is
    // refused.
    constexpr qsizetype longestName = 255;
    return !documentId.isEmpty() && !documentId.contains(u'/') && documentId == nameBelow(documentId) && documentId.toUtf8().size() <= longestName;
}

static Folder folderOf(const QString& documentId)
{
    return takes(documentId) ? root().folder(documentId) : Folder();
}

// --- Whose a save is, and what it began from

static const QString notesFolder = u"OfflineOwners"_s;

QString markOf(const QByteArray& text)
{
    const Xml xml = tryParseXml(QString::fromUtf8(text));
    // Writing the parsed XML out again evens out its formatting; text that doesn't parse is marked
    // as it stands. Latin-1 makes one character of each byte, so bytes that aren't valid UTF-8
    // still count.
    return sha1(QString::fromLatin1(xml ? xml.toString().toUtf8() : text));
}

// Lines of text. Those from before the origin was kept end after the address.
struct Note {
    QString account {}; // "" is everybody's
    QString address {}; // of its server, as it was written then
    Origin origin {};

    QByteArray toBytes() const
    {
        // The file comes last because a path may contain a line break: readNote takes all behind
        // the fifth break as the path.
        return QStringList { account, address, origin.revision, origin.textBefore, origin.textAfter, origin.file }.join(u'\n').toUtf8();
    }
};

static QString noteName(const QString& documentId, const QString& save)
{
    return notesFolder + u'/' + documentId + u'/' + save;
}

static QString noteName(const Folder& save)
{
    return noteName(save.path().section(u'/', -2, -2), save.path().section(u'/', -1));
}

static Note readNote(const QString& name)
{
    // A missing note gives empty fields, which holderOf takes for a save that is everybody's.
    const QString text = QString::fromUtf8(Storage::current().application.read(name).value_or(QByteArray()));
    const auto line = [&text](int number) { return text.section(u'\n', number, number); };
    return { line(0), line(1), { line(2), line(3), line(4), text.section(u'\n', 5) } };
}

// This machine has several names. An address that is missing is no sign of another server.
static bool isSameServer(const QString& one, const QString& other)
{
    const auto plain = [](const QString& address) {
        // The host must be followed by a colon, a slash or the end, so a longer name that merely
        // begins with "localhost" is left alone.
        static const QRegularExpression thisMachine(uR"(^(https?://)(localhost|127\.0\.0\.1|\[::1\])(?=[:/]|$))"_s);
        return address.toLower().replace(thisMachine, u"\\1localhost"_s);
    };
    return one.isEmpty() || other.isEmpty() || plain(one) == plain(other);
}

static Holder holderOf(const Note& note)
{
    const ManageModel& model = ManageModel::instance();
    // The account is asked first, so OtherAddress is only said of saves that are one's own or
    // everybody's. bringHere relies on this to leave other accounts' saves alone.
    if (!note.account.isEmpty() && note.account != model.strUserId())
        return Holder::OtherAccount;
    return isSameServer(note.address, model.serviceAddress) ? Holder::Nobody : Holder::OtherAddress;
}

static bool isOwn(const QString& documentId, const QString& save)
{
    return holderOf(readNote(noteName(documentId, save))) == Holder::Nobody;
}

// --- The folders

static QList<qint64> numbersIn(const Folder& document)
{
    QList<qint64> numbers;
    for (const QString& name : document.folders()) {
        // The name must be just what the number prints as: "update3" counts, while "update03" also
        // reads as 3 but is passed over, as is "update0".
        if (const int number = name.mid(prefix.size()).toInt(); number > 0 && name == prefix + QString::number(number))
            numbers += number;
    }
    // By number, since by name "update10" would come before "update9" and be sent too early.
    std::ranges::sort(numbers);
    return numbers;
}

// Numbered from the highest one, so that it never lands among the files of another save.
Folder nextFolder(const QString& documentId)
{
    const Folder document = folderOf(documentId);
    const QList<qint64> numbers = numbersIn(document);
    // With 1, 2 and 5 there, the next is 6. Only the document's folder is made here; documents()
    // clears it away if no save follows.
    return document.create() ? document.folder(prefix + QString::number(numbers.isEmpty() ? 1 : numbers.last() + 1)) : Folder();
}

void add(const QString& documentId, const ChangedData& save, const Origin& origin)
{
    const Folder& storage = Storage::current().application;
    const QString name = nextFolder(documentId).path().section(u'/', -1);
    const Folder draft = storage.folder(aside);
    // What an interrupted add or remove has left in the draft must go first, or its files would
    // become part of this save.
    if (name.isEmpty() || !draft.remove() || !draft.create())
        throw Error(u"The save can't be kept for the server"_s);
    writeFileRecords(save.files.value_or(FileRecords()), draft);
    // Checked before the two texts are written, since afterwards a document's file of that name
    // would be overwritten unnoticed.
    if (draft.has(changesFile) || draft.has(copyFile))
        throw Error(u"A document's file can't be named %1 or %2"_s.arg(changesFile, copyFile));
    writeFileRecords({ { changesFile, save.changes }, { copyFile, save.resourcesCopy } }, draft);
    const ManageModel& model = ManageModel::instance();
    const Note note { model.strUserId(), model.serviceAddress, origin };
    // The note comes before the move, so that the save never stands in the queue without one and
    // passes for everybody's. If the move fails, the next save gets the same number and overwrites
    // this note.
    if (!storage.write(noteName(documentId, name), note.toBytes()))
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
        // A document whose saves all belong to others is not listed, but its folder stays. Only
        // one without any numbered save is removed.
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
        // Nothing behind the newest save could bring the texts again, so it throws. Of update2 and
        // update3, a damaged update2 gives an empty text and the queue moves on, while a damaged
        // update3 stops it.
        if (save.path().endsWith(prefix + QString::number(numbersIn(document).last())))
            throw Error(u"The save that waits on this device is damaged. Saving once more replaces it."_s);
        log(u"The damaged %1 of an earlier save is left out: %2"_s.arg(name, error.message()));
        return {};
    }
}

static QStringList fileNamesIn(const Folder& save)
{
    QStringList names = AIRWebUtils::findFolderEntries(save);
    names.removeIf([](const QString& name) { return name == changesFile || name == copyFile; });
    return names;
}

ChangedData read(const Folder& save)
{
    ChangedData data { .changes = readText(save, changesFile), .resourcesCopy = readText(save, copyFile) };
    FileRecords files;
    for (const QString& name : fileNamesIn(save))
        files.append({ name, AIRWebUtils::readBytes(save, name) });
    // Without files the member stays absent, rather than holding an empty list.
    if (!files.isEmpty())
        data.files = files;
    return data;
}

FileRecords filesOf(const ChangedData& save)
{
    FileRecords files = save.files.value_or(FileRecords());
    // These are texts that lie within the changes themselves. A name that is also among the save's
    // files then appears twice, this one later.
    for (const Xml& file : save.changes.elements(u"file"_s))
        files.append({ file.attribute(u"path"_s), file.text().toUtf8() });
    return files;
}

QMultiHash<QString, QByteArray> picturesFor(const QString& documentId)
{
    QMultiHash<QString, QByteArray> pictures;
    for (const Folder& save : savesOf(documentId)) {
        // Two saves may bring different pictures of one name. Both are kept, so that a comparison
        // can accept either.
        for (const QString& name : fileNamesIn(save))
            pictures.insert(name, save.read(name).value_or(QByteArray()));
    }
    return pictures;
}

bool remove(const Folder& save)
{
    const Folder& storage = Storage::current().application;
    const Folder document(save.path().section(u'/', 0, -2));
    // False means that the save is still in the queue. Once it has been moved out it counts as
    // gone, even if deleting the draft fails, because the next add or remove clears that first.
    if (!storage.remove(aside) || !document.move(save.path().section(u'/', -1), storage, aside))
        return false;
    storage.remove(aside);
    // After the move, for the same reason that add writes it before: a queued save needs its note.
    storage.remove(noteName(save));
    return true;
}

Origin originOf(const Folder& save)
{
    return readNote(noteName(save)).origin;
}

// --- All saves of this device

// Calls "visit" for each, whoever's it is. Where that answers true, the note is written anew.
static void forEachNote(const std::function<bool(const QString& documentId, Note&)>& visit)
{
    for (const QString& documentId : root().folders()) {
        for (const qint64 number : numbersIn(folderOf(documentId))) {
            const QString name = noteName(documentId, prefix + QString::number(number));
            Note note = readNote(name);
            // One note that can't be written is logged and doesn't keep the others from being
            // visited.
            if (visit(documentId, note) && !Storage::current().application.write(name, note.toBytes()))
                log(u"%1 can't be written"_s.arg(name));
        }
    }
}

void setRevision(const QString& documentId, const QString& revision)
{
    forEachNote([&](const QString& each, Note& note) {
        // Set on every note that comes by, but only in memory: the answer below decides which of
        // them are written.
        note.origin.revision = revision;
        return each == documentId && holderOf(note) == Holder::Nobody;
    });
}

// Notes from before the file was kept mean the one that an older version has written.
static bool isFileOf(const Note& note, const QString& documentId, const LocalFile& file)
{
    return note.origin.file.isEmpty() ? ownFiles::tieOf(file, documentId) == ownFiles::Tie::Unknown : note.origin.file == file.path();
}

Holder holderOf(const QString& documentId, const LocalFile& file)
{
    for (const qint64 number : numbersIn(folderOf(documentId))) {
        const Note note = readNote(noteName(documentId, prefix + QString::number(number)));
        // One's own saves are skipped, so the answer is about the oldest foreign save that this
        // file holds.
        if (const Holder holder = holderOf(note); holder != Holder::Nobody && isFileOf(note, documentId, file))
            return holder;
    }
    return Holder::Nobody;
}

void follow(const QString& file, const QString& renamed)
{
    forEachNote([&](const QString&, Note& note) {
        const bool isMeant = note.origin.file == file;
        if (isMeant)
            note.origin.file = renamed;
        return isMeant;
    });
}

QStringList otherAddresses()
{
    QStringList addresses;
    forEachNote([&addresses](const QString&, const Note& note) {
        // Addresses are told apart by their exact spelling here, so one server written in two ways
        // is listed twice.
        if (holderOf(note) == Holder::OtherAddress && !addresses.contains(note.address))
            addresses += note.address;
        return false;
    });
    return addresses;
}

void bringHere()
{
    forEachNote([](const QString&, Note& note) {
        // Only the address changes; the origin stays, so the save is still compared with the
        // revision it began from. Afterwards holds() and oldest() find it.
        const bool isMeant = holderOf(note) == Holder::OtherAddress;
        if (isMeant)
            note.address = ManageModel::instance().serviceAddress;
        return isMeant;
    });
}

} // namespace rillex::suite::offlineQueue
