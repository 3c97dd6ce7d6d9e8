#include "suite/store/offline_update_controller.h"

#include "runtime/asset/asset_loader.h"
#include "runtime/storage/stored_record.h"
#include "runtime/storage/zip_archive.h"
#include "suite/model/manage_model.h"
#include "suite/requests/command.h"
#include "suite/requests/ui_event.h"
#include "suite/requests/validate_response.h"
#include "suite/store/doc_permission_enforcer.h"
#include "suite/store/offline_queue.h"
#include "suite/store/update_document_xml.h"

namespace rillex::suite {

// A replay begins behind the document that failed last, so that one which is refused for good holds up no other.
static Ref<StoredRecord> lastReplay()
{
    return StoredRecord::open(u"OfflineReplay"_s);
}

static QString nextDocument()
{
    QStringList waiting = offlineQueue::documents();
    waiting.sort();
    const auto behind = std::ranges::upper_bound(waiting, (*lastReplay())[u"failed"_s].toText());
    return behind == waiting.end() ? waiting.value(0) : *behind;
}

// The mark of the text that the server took last from this device, kept until the revision that it made is known, or nothing of the
// document waits. Where the line broke behind it, the server has that text beside older pictures.
static QString sentTextKey(const QString& documentId)
{
    return u"text that %1 sent to %2"_s.arg(ManageModel::instance().strUserId(), documentId);
}

static QString sentText(const QString& documentId)
{
    return (*lastReplay())[sentTextKey(documentId)].toText();
}

static void noteSentText(const QString& key, const QString& textMark)
{
    if ((*lastReplay())[key].toText() != textMark)
        lastReplay()->set(key, textMark);
}

OfflineUpdateController::OfflineUpdateController() = default;
OfflineUpdateController::~OfflineUpdateController() = default;

void OfflineUpdateController::initOfflineUpdate(const Callback<const Value&>& ended, const QString& first)
{
    _ended = ended;
    _documentId = first;
    sendNext();
}

void OfflineUpdateController::sendNext()
{
    if (!offlineQueue::holds(_documentId)) {
        noteSentText(sentTextKey(_documentId), {});
        _documentId = nextDocument();
    }
    if (_documentId.isEmpty())
        return std::exchange(_ended, {})({});
    _save = offlineQueue::oldest(_documentId);
    try {
        _data = offlineQueue::read(_save);
        const QString revision = offlineQueue::originOf(_save).revision;
        isFresh(_save) || revision.isEmpty() ? send() : compareWithServer(revision);
    } catch (const Error& error) {
        failed(Reply::fault(ValidateResponse::STR_LOCAL_FAILURE, error.message()).record);
    }
}

bool OfflineUpdateController::isNext() const
{
    return offlineQueue::oldest(_documentId).path() == _save.path();
}

// --- Whether somebody else has changed the document meanwhile

void OfflineUpdateController::compareWithServer(const QString& known)
{
    const auto answered = [this, known](const Reply& reply) {
        if (!isNext())
            return sendNext();
        if (!reply.isSuccess())
            return failed(reply.record);
        const Xml info = reply.xml();
        const QString revision = DocPermissionEnforcer::revisionIn(info);
        if (revision == known)
            return send();
        download(revision, documentFiles, [this, info](const Asset& archive) { compareTexts(info, archive); });
    };
    DocPermissionEnforcer::ask(_documentId, { this, answered });
}

static std::optional<QByteArray> mainTextIn(const Asset& archive, const DocumentFile& main)
{
    const ZipReader files(archive.bytes);
    return files.read(files.indexOf(u'/' + main.path + main.fileName));
}

void OfflineUpdateController::download(
    const QString& revision, const QList<DocumentFile>& files, const std::function<void(const Asset& archive)>& compare)
{
    const auto arrived = [this, compare](const Asset& archive) {
        if (!isNext())
            return sendNext();
        if (!archive.isFault() && mainTextIn(archive, documentFiles.first()))
            return compare(archive);
        failed(Reply::of({ .bytes = archive.bytes, .fault = archive.isFault() ? archive.fault : u"The document can't be read"_s }).record);
    };
    downloadDocument(_documentId, revision, files, { this, arrived });
}

// The new revision may be this save itself, or the one before it, of which the server's answer got lost.
void OfflineUpdateController::compareTexts(const Xml& docInfo, const Asset& archive)
{
    const QString mark = offlineQueue::markOf(*mainTextIn(archive, documentFiles.first()));
    const offlineQueue::Origin origin = offlineQueue::originOf(_save);
    const bool isOfOtherCopy = origin.textBefore.isEmpty() && mark == sentText(_documentId); // which this device has sent before
    if (mark != origin.textBefore && mark != origin.textAfter && !isOfOtherCopy)
        return putApart(docInfo);
    if (mark != origin.textBefore || mark == sentText(_documentId))
        return send();
    comparePictures(docInfo);
}

// Those of all its saves: once the first one is sent, the others go unasked.
void OfflineUpdateController::comparePictures(const Xml& docInfo)
{
    const auto ours = offlineQueue::picturesFor(_documentId);
    if (ours.isEmpty())
        return send();
    QList<DocumentFile> files = documentFiles;
    for (const QString& name : ours.uniqueKeys())
        files.append({ name, {} });
    download(DocPermissionEnforcer::revisionIn(docInfo), files, [this, docInfo, ours](const Asset& archive) {
        const ZipReader theirs(archive.bytes);
        const bool isAnyOther = std::ranges::any_of(ours.uniqueKeys(), [&](const QString& name) {
            const auto picture = theirs.read(theirs.indexOf(u'/' + name));
            return picture && !ours.contains(name, *picture);
        });
        if (isAnyOther)
            return putApart(docInfo);
        const QString revision = DocPermissionEnforcer::revisionIn(docInfo);
        offlineQueue::setRevision(_documentId, revision); // as good as what the saves began from; a full disk doesn't take it
        compareWithServer(revision); // films take long, and somebody may have saved meanwhile
    });
}

void OfflineUpdateController::putApart(const Xml& docInfo)
{
    try {
        setApart(_documentId, docInfo);
    } catch (const Error& error) {
        return failed(Reply::fault(ValidateResponse::STR_LOCAL_FAILURE, error.message()).record);
    }
    sendNext();
}

// --- Sending

void OfflineUpdateController::send()
{
    const auto saver = _saver = make<UpdateDocumentXML>();
    if (!saveServiceName.isEmpty())
        saver->saveServiceName = saveServiceName;
    saver->addEventListener(AIRWebConstants::EVENT_SAVE_COMPLETE, { this, &OfflineUpdateController::saved });
    saver->addEventListener(AIRWebConstants::EVENT_SAVE_FAILED, { this, [this](Event& event) { isNext() ? failed(dataOf(event)) : sendNext(); } });
    _sentTextKey = sentTextKey(_documentId);
    saver->changesArrived = { this, [this] { noteSentText(_sentTextKey, offlineQueue::originOf(_save).textAfter); } };
    saver->saveAllChanges(_documentId, _data);
}

// The save leaves the queue when its file knows the new revision, since who closes the viewer waits only for that. Somebody else may have
// saved meanwhile, and the revision that the server has now be theirs: only the text can tell.
void OfflineUpdateController::saved()
{
    const auto goOn = [this] {
        if (_save.exists() && !offlineQueue::remove(_save)) // it went with its document
            return failed(Reply::fault(ValidateResponse::STR_LOCAL_FAILURE, u"A save that was sent can't be taken from the queue"_s).record);
        if (Folder(_save.path().section(u'/', 0, -2)).folders().isEmpty())
            noteSentText(_sentTextKey, {}); // also of who has signed out meanwhile
        accepted(_save);
        sendNext();
    };
    const auto answered = [this, goOn](const Reply& reply) {
        if (!reply.isSuccess() || documentFiles.isEmpty() || !isNext())
            return goOn();
        const offlineQueue::Origin origin = offlineQueue::originOf(_save);
        const QString revision = DocPermissionEnforcer::revisionIn(reply.xml());
        const QString text = _data.changes ? origin.textAfter : origin.textBefore; // a damaged save brings none
        const auto compared = [this, goOn, revision, text, file = LocalFile(origin.file)](const Asset& archive) {
            const auto kept = isNext() ? mainTextIn(archive, documentFiles.first()) : std::nullopt;
            if (kept && offlineQueue::markOf(*kept) == text) {
                revisionCame(_documentId, revision, file, text);
                noteSentText(_sentTextKey, {});
            } else if (kept) {
                alteredTextCame(_documentId, revision);
            }
            goOn();
        };
        downloadDocument(_documentId, revision, documentFiles, { this, compared });
    };
    isNext() ? DocPermissionEnforcer::ask(_documentId, { this, answered }) : goOn();
}

void OfflineUpdateController::failed(const Value& failure)
{
    lastReplay()->set(u"failed"_s, _documentId);
    if (const Ref<Record> told = failure.as<Record>())
        told->set(u"docId"_s, _documentId);
    std::exchange(_ended, {})(failure);
}

} // namespace rillex::suite
