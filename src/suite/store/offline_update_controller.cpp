#include "suite/store/offline_update_controller.h"

#include "runtime/storage/stored_record.h"
#include "suite/requests/command.h"
#include "suite/requests/ui_event.h"
#include "suite/requests/validate_response.h"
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
    ChangedData save;
    try {
        save = offlineQueue::read(_save);
    } catch (const Error& error) {
        return failed(Reply::fault(ValidateResponse::STR_LOCAL_FAILURE, error.message()).record);
    }
    const auto saver = _saver = make<UpdateDocumentXML>();
    if (!saveServiceName.isEmpty())
        saver->saveServiceName = saveServiceName;
    saver->addEventListener(AIRWebConstants::EVENT_SAVE_COMPLETE, { this, &OfflineUpdateController::saved });
    saver->addEventListener(AIRWebConstants::EVENT_SAVE_FAILED, { this, [this](Event& event) { failed(dataOf(event)); } });
    saver->saveAllChanges(_documentId, save);
}

void OfflineUpdateController::saved()
{
    accepted();
    if (offlineQueue::remove(_save))
        sendNext();
    else
        failed(Reply::fault(ValidateResponse::STR_LOCAL_FAILURE, u"A save that was sent can't be taken from the queue"_s).record);
}

void OfflineUpdateController::failed(const Value& failure)
{
    lastReplay()->set(u"failed"_s, _documentId);
    if (const Ref<Record> told = failure.as<Record>())
        told->set(u"docId"_s, _documentId);
    std::exchange(_ended, {})(failure);
}

} // namespace rillex::suite
