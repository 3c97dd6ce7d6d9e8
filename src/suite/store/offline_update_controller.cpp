#include "suite/store/offline_update_controller.h"

#include "runtime/asset/asset_loader.h"
#include "runtime/storage/stored_record.h"
#include "runtime/storage/zip_archive.h"
#include "runtime/time/clock.h"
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
    if (!offlineQueue::holds(_documentId))
        _documentId = nextDocument();
    if (_documentId.isEmpty())
        return std::exchange(_ended, {})({});
    _save = offlineQueue::oldest(_documentId);
    try {
        _data = offlineQueue::read(_save);
        isFresh(_save) || offlineQueue::originOf(_save).revision.isEmpty() ? send() : compareWithServer();
    } catch (const Error& error) {
        failed(Reply::fault(ValidateResponse::STR_LOCAL_FAILURE, error.message()).record);
    }
}

// --- Whether somebody else has changed the document meanwhile

void OfflineUpdateController::compareWithServer()
{
    const auto answered = [this](const Reply& reply) {
        if (!reply.isSuccess())
            return failed(reply.record);
        const Xml info = reply.xml();
        const QString revision = DocPermissionEnforcer::revisionIn(info);
        if (revision == offlineQueue::originOf(_save).revision)
            return send();
        downloadDocument(_documentId, revision, documentFiles, { this, [this, info](const Asset& archive) { compareTexts(info, archive); } });
    };
    DocPermissionEnforcer::ask(_documentId, { this, answered });
}

static std::optional<QByteArray> mainTextIn(const Asset& archive, const DocumentFile& main)
{
    const ZipReader files(archive.bytes);
    return files.read(files.indexOf(u'/' + main.path + main.fileName));
}

// The new revision may be this save itself, or the one before it, of which the server's answer got lost.
void OfflineUpdateController::compareTexts(const Xml& docInfo, const Asset& archive)
{
    const auto text = mainTextIn(archive, documentFiles.first());
    if (archive.isFault() || !text)
        return failed(Reply::of({ .bytes = archive.bytes, .fault = archive.isFault() ? archive.fault : u"The document can't be read"_s }).record);
    const QString mark = offlineQueue::markOf(*text);
    const offlineQueue::Origin origin = offlineQueue::originOf(_save);
    if (mark == origin.textBefore || mark == origin.textAfter)
        return send();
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
    _sentAt = Clock::now();
    const auto saver = _saver = make<UpdateDocumentXML>();
    if (!saveServiceName.isEmpty())
        saver->saveServiceName = saveServiceName;
    saver->addEventListener(AIRWebConstants::EVENT_SAVE_COMPLETE, { this, &OfflineUpdateController::saved });
    saver->addEventListener(AIRWebConstants::EVENT_SAVE_FAILED, { this, [this](Event& event) { failed(dataOf(event)); } });
    saver->saveAllChanges(_documentId, _data);
}

// The save leaves the queue when its file knows the new revision, since who closes the viewer waits only for that. Where the server took its
// time, as for a large photo, somebody else may have saved since, and the revision that it has now be theirs: only the text can tell.
void OfflineUpdateController::saved()
{
    constexpr double moment = 2000;
    const auto answered = [this](const Reply& reply) {
        const offlineQueue::Origin origin = offlineQueue::originOf(_save);
        const auto goOn = [this, revision = DocPermissionEnforcer::revisionIn(reply.xml()), file = LocalFile(origin.file)](bool isOwn) {
            if (isOwn)
                revisionCame(_documentId, revision, file);
            if (!offlineQueue::remove(_save))
                return failed(Reply::fault(ValidateResponse::STR_LOCAL_FAILURE, u"A save that was sent can't be taken from the queue"_s).record);
            accepted(_save);
            sendNext();
        };
        const bool isQuick = Clock::now() - _sentAt < moment;
        if (!reply.isSuccess() || isQuick || documentFiles.isEmpty())
            return goOn(reply.isSuccess() && isQuick);
        const auto compared = [this, goOn, text = origin.textAfter](const Asset& archive) {
            goOn(offlineQueue::markOf(mainTextIn(archive, documentFiles.first()).value_or(QByteArray())) == text);
        };
        downloadDocument(_documentId, DocPermissionEnforcer::revisionIn(reply.xml()), documentFiles, { this, compared });
    };
    DocPermissionEnforcer::ask(_documentId, { this, answered });
}

void OfflineUpdateController::failed(const Value& failure)
{
    lastReplay()->set(u"failed"_s, _documentId);
    if (const Ref<Record> told = failure.as<Record>())
        told->set(u"docId"_s, _documentId);
    std::exchange(_ended, {})(failure);
}

} // namespace rillex::suite
