#include "runtime/storage/zip_archive.h"
#include "suite/constants/document_list_constants.h"
#include "suite/constants/jw_event_constants.h"
#include "suite/constants/manage_constants.h"
#include "suite/model/manage_model.h"
#include "suite/requests/command.h"
#include "suite/requests/file_uploader.h"
#include "suite/requests/time_stamp.h"
#include "suite/requests/ui_event.h"
#include "suite/store/air_web_controller.h"
#include "suite/store/air_web_utils.h"
#include "suite/store/offline_queue.h"
#include "suite/store/own_files.h"

#include <QUrl>

namespace rillex::suite {

using namespace AIRWebConstants;
using namespace JWEventConstants;
using namespace ManageConstants;

static bool reachesServer(const QString& documentId)
{
    return !documentId.isEmpty() && ManageModel::instance().isNetStatus;
}

static Value outcome(bool isDone)
{
    return isDone ? STR_SUCCESS : STR_FAULT;
}

// Beside a file and with its extension; none where the name is no name, or is taken.
static LocalFile freePlace(const LocalFile& beside, const QString& name)
{
    const LocalFile file(beside.folder(), withoutOwnExtension(name) + u'.' + beside.extension());
    return withoutOwnExtension(name).isEmpty() || file.folder().has(file.name()) ? LocalFile() : file;
}

// Without its identity: else saving the copy would write over the original on the server.
static bool copyDocument(const LocalFile& original, const LocalFile& copy)
{
    try {
        ZipWriter archive;
        bool isWhole = true;
        AIRWebUtils::forEachEntry(original.read().value_or(QByteArray()), [&](const QString& name, const QByteArray& content) {
            isWhole = isWhole && (name == DocPermissionEnforcer::fileName || archive.add(name, content));
        });
        return isWhole && copy.folder().write(copy.name(), archive.archive());
    } catch (const Error&) {
        return false;
    }
}

void AIRWebController::finishOnServer(const QString& event, const QString& command, const Form& query)
{
    sendCommand(command, query, {}, { this, [this, event](const Reply& reply) { dispatch<UIEvent>(event, reply.outcome()); } });
}

void AIRWebController::renameDocument(const QString& name, const QString& newName, const QString& documentId)
{
    const LocalFile file = localCopyOf(name, documentId);
    const bool keepsItsFile = withoutOwnExtension(file.name()) == withoutOwnExtension(newName);
    const LocalFile renamed = keepsItsFile ? file : freePlace(file, newName);
    const bool isRenamed = file.exists() && renamed && file.folder().move(file.name(), renamed.folder(), renamed.name());
    if (isRenamed) {
        _recent.rename(file, newName, renamed);
        ownFiles::follow(file, renamed);
        offlineQueue::follow(file.path(), renamed.path());
    }
    if (isRenamed && file == _open.file) {
        _open.file = renamed;
        ManageModel::instance().setStrDocName(newName);
    }
    if (reachesServer(documentId) && (isRenamed || !file.exists()))
        finishOnServer(EVENT_RENAME_DOC_COMPLETE, STR_URL_RENAME_DOC, { { u"docId"_s, documentId }, { u"newName"_s, newName } });
    else
        dispatch<UIEvent>(EVENT_RENAME_DOC_COMPLETE, outcome(isRenamed));
}

void AIRWebController::deleteDocument(const QString& name, const QString& documentId)
{
    const LocalFile file = localCopyOf(name, documentId);
    const bool isDeleted = file.exists() && file.folder().remove(file.name());
    if (isDeleted)
        _recent.remove(file);
    if (!reachesServer(documentId)) {
        dispatch<UIEvent>(EVENT_DELETE_DOC_COMPLETE, outcome(isDeleted));
        return;
    }
    const Form query { { u"docIds"_s, documentId }, { u"v"_s, TimeStamp::getTimeStamp() } };
    sendCommand(DocumentListConstants::STR_URL_DELETE_DOCUMENT, query, {},
        { this, [this, documentId](const Reply& reply) {
             while (reply.isSuccess() && offlineQueue::holds(documentId) && offlineQueue::remove(offlineQueue::oldest(documentId))) {}
             dispatch<UIEvent>(EVENT_DELETE_DOC_COMPLETE, reply.outcome());
         } });
}

void AIRWebController::duplicateDocument(const QString& name, const QString& newName, const QString& documentId)
{
    const LocalFile file = localCopyOf(name, documentId);
    const LocalFile copy = freePlace(file, newName);
    const bool isCopied = file.exists() && copy && copyDocument(file, copy);
    if (isCopied)
        _recent.add(newName, copy);
    if (reachesServer(documentId) && (isCopied || !file.exists())) {
        finishOnServer(EVENT_DUPLICATE_DOC_COMPLETE, STR_URL_CLONE_DOC,
            { { u"docID"_s, documentId }, { u"docName"_s, name }, { u"docType"_s, ManageModel::instance().strAppType },
                { u"v"_s, TimeStamp::getTimeStamp() } });
    } else {
        dispatch<UIEvent>(EVENT_DUPLICATE_DOC_COMPLETE, outcome(isCopied));
    }
}

void AIRWebController::importFileToWeb(const QString& kind, const LocalFile& file, const Callback<const QString&>& uploaded)
{
    const ManageModel& model = ManageModel::instance();
    const bool isOwnKind = kind == u"pptl"_s;
    const QString session = u";jsessionid="_s + QString::fromLatin1(QUrl::toPercentEncoding(model.strSessionId));
    const QString address = commandAddress(
        (isOwnKind ? URL_FIRST_UPLOAD_AIR_DOC : STR_URL_UPLOADDOC) + session, { { u"docName"_s, file.name() }, { u"docType"_s, model.strAppType } });

    const auto uploader = _uploader = make<FileUploader>();
    listenOnce(*uploader, { EVENT_REQ_RESULT, EVENT_REQ_FAULT, EVENT_REQ_TIMEOUT }, { this, [this, uploaded](Event& event) {
                                                                                         const Reply reply { dataOf(event) };
                                                                                         const QString documentId
                                                                                             = reply.xml().child(u"doc"_s).attribute(u"id"_s);
                                                                                         if (reply.isSuccess() && !documentId.isEmpty() && uploaded)
                                                                                             uploaded(documentId);
                                                                                         else
                                                                                             dispatch<UIEvent>(EVENT_SAVE_FAILED, reply.record);
                                                                                     } });
    uploader->initUpload(address, isOwnKind ? u"PPTLFile"_s : u"theFile"_s, file.path());
}

void AIRWebController::sendDocAlert(const QString& action)
{
    const ManageModel& model = ManageModel::instance();
    sendCommand(URL_DOCALERT,
        { { u"docId"_s, model.strDocId() }, { u"action"_s, action }, { u"via"_s, model.appVersionType == APP_VERSION_AIR ? 1 : 0 } }, {});
}

void AIRWebController::exportToExternalService(const QString& exportFileName, const QByteArray& bytes)
{
    const ManageModel& model = ManageModel::instance();
    if (!DocPermissionEnforcer::instance().isEdit) {
        dispatch<UIEvent>(EVENT_EXTERNAL_EXPORT_COMPLETE, STR_FAULT);
        return;
    }
    const Form body { { u"docId"_s, model.strDocId() }, { u"sourceName"_s, model.strExternalServiceName() }, { u"exportFileName"_s, exportFileName },
        { u"exportFile"_s, base64Lines(bytes) } };
    sendCommand(URL_EXPORT_EXTERNAL_SERVICE, { { u"timeStamp"_s, TimeStamp::getTimeStamp() } }, body,
        { this, [this](const Reply& reply) { dispatch<UIEvent>(EVENT_EXTERNAL_EXPORT_COMPLETE, reply.outcome()); } });
}

} // namespace rillex::suite
