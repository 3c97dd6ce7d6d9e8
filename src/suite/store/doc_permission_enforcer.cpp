/*
 * Settles the rights and the revision of the document being opened by weighing the server's word
 * against the docInfo.xml in the working folder. A load reads the stored file, asks the server
 * when there is a network, and falls back on the stored word where that is enough. An accepted
 * answer sets the shared state that saving and downloading rely on, and the load ends with one
 * event. Saves that still wait count for more than the server's newer revision.
 */
#include "suite/store/doc_permission_enforcer.h"

#include "runtime/asset/asset_loader.h"
#include "suite/constants/air_web_constants.h"
#include "suite/constants/manage_constants.h"
#include "suite/constants/session_constants.h"
#include "suite/model/manage_model.h"
#include "suite/requests/command.h"
#include "suite/requests/time_stamp.h"
#include "suite/requests/ui_event.h"
#include "suite/requests/validate_response.h"
#include "suite/store/air_web_utils.h"
#include "suite/store/offline_queue.h"
#include "suite/store/own_files.h"

namespace rillex::suite {

class DocPermissionEnforcer::SingletonLock {};

DocPermissionEnforcer& DocPermissionEnforcer::instance()
{
    // The lock's type is complete only in this file, so other code can't make one, and the
    // constructor refuses a null pointer.
    static const SingletonLock lock;
    static const auto only = make<DocPermissionEnforcer>(&lock);
    return *only;
}

DocPermissionEnforcer::DocPermissionEnforcer(const SingletonLock* lock)
{
    if (!lock)
        throw Error(u"Invalid Singleton access. Use DocPermissionEnforcer._instance"_s);
}

// There are three results: the identifier, an empty string where the document has none yet, and
// nothing where the text describes no document or the offline queue doesn't take its identifier.
std::optional<QString> DocPermissionEnforcer::identityIn(const Xml& docInfo)
{
    const Xml document = docInfo.child(u"document"_s);
    if (!document && !docInfo.child(u"docinfo"_s))
        return std::nullopt;
    const QString id = document ? document.attribute(u"id"_s) : docInfo.child(u"docId"_s).text();
    return id.isEmpty() || offlineQueue::takes(id) ? std::optional(id) : std::nullopt; // else a file from elsewhere could never be saved
}

static Xml revisionNodeIn(const Xml& docInfo)
{
    // The revision lies in the first element below docinfo, whatever that is called. The node is
    // used for writing too, not just for reading.
    return docInfo.child(u"docinfo"_s).elements().value(0).child(u"tsRef"_s);
}

QString DocPermissionEnforcer::revisionIn(const Xml& docInfo)
{
    return revisionNodeIn(docInfo).text();
}

// A server that fails, or no longer has the document, takes nobody's own file away.
static bool isDecision(const Reply& reply)
{
    const QString type = reply.record[u"type"_s].toText();
    const bool isDenied = reply.xml().attribute(u"code"_s) == SessionConstants::STR_RESPONSE_CODE_NO_PERMISSION;
    return reply.isSuccess() || isDenied || type == ValidateResponse::STR_SESSION_TIME_OUT || type == ValidateResponse::STR_DUPLICATE_LOGIN;
}

void DocPermissionEnforcer::getDocumentPermissions(const QString& documentId, const LocalFile& file)
{
    _stored = tryParseXml(QString::fromUtf8(AIRWebUtils::workingFolder().read(fileName).value_or(QByteArray())));
    if (identityIn(_stored) != documentId) // a copy's word on its original
        _stored = {};
    // The revision noted for this very file takes precedence, with the stored one as the fallback.
    // It must be set before ownWord is made from _stored below.
    revisionNodeIn(_stored).setText(ownFiles::revisionOf(file, documentId, revisionIn(_stored)));
    xmlDocInfo = _stored;
    timestamp.clear();
    serversWordAt = 0;
    _documentId = documentId;
    if (_documentId.isEmpty()) {
        static_cast<Permissions&>(*this) = { true, true, true, true, true };
        return tell({ record({ { u"result"_s, ManageConstants::STR_SUCCESS } }) }, false);
    }

    const Reply ownWord = Reply::of({ .bytes = _stored.toString().toUtf8(), .fault = _stored ? QString() : u"The document is not on this device"_s });
    if (!ManageModel::instance().isNetStatus)
        return answered(ownWord, Source::Device);
    ask(_documentId, { this, [this, ownWord](const Reply& reply) {
                          // After a server error the stored word is enough. After a refusal it is
                          // enough only while saves wait for this document, since these would
                          // otherwise be out of reach. Without a stored word the server's failure
                          // is told as it is.
                          const bool isOwnWordEnough = _stored && (!isDecision(reply) || offlineQueue::holds(_documentId));
                          isOwnWordEnough && !reply.isSuccess() ? answered(ownWord, Source::Device) : answered(reply, Source::Server);
                      } });
}

void DocPermissionEnforcer::ask(const QString& documentId, const Callback<const Reply&>& answered)
{
    const Form query { { u"docId"_s, documentId }, { u"v"_s, TimeStamp::getTimeStamp() } };
    sendCommand(ManageConstants::STR_URL_GET_DOC_UNIFIEDDETAILS, query, {}, answered);
}

void DocPermissionEnforcer::answered(const Reply& reply, Source source)
{
    if (!reply.isSuccess())
        return tell(reply, false);
    const Xml info = reply.xml();
    const QList<Folder> ownWork = offlineQueue::savesOf(_documentId); // it is shown, whatever the server has, and began from an older revision
    // The last waiting save's base replaces the server's revision before the answer is stored and
    // taken, so that file and timestamp both name what the shown text began from.
    if (const QString base = ownWork.isEmpty() ? QString() : offlineQueue::originOf(ownWork.last()).revision; !base.isEmpty())
        revisionNodeIn(info).setText(base);
    if (source == Source::Server && !AIRWebUtils::workingFolder().write(fileName, info.toString().toUtf8()))
        return tell(Reply::fault(ValidateResponse::STR_LOCAL_FAILURE, u"%1 can't be written"_s.arg(fileName)), false);

    take(info);
    // It must follow take(), which has just set the time as if the server had spoken.
    if (source == Source::Device)
        serversWordAt = 0;
    // If the stored revision is r7 and the server names r9, an update is reported. With a save
    // waiting that reason falls away, but a working folder that had no document description still
    // counts as one.
    const bool isBehind = !revisionIn(_stored).isEmpty() && revisionIn(_stored) != timestamp && ownWork.isEmpty();
    tell(reply, source == Source::Server && (isBehind || !_stored.child(u"document"_s)));
}

void DocPermissionEnforcer::take(const Xml& info)
{
    const bool isStamped = info.child(u"document"_s) && !info.child(u"timestamp"_s).text().isEmpty();
    // The timestamp element only decides whether there is a revision at all; its value comes from
    // tsRef.
    timestamp = isStamped ? revisionIn(info) : QString();
    serversWordAt = TimeStamp::getTimeStamp();
    xmlDocInfo = info;
    ManageModel::instance().setStrDocName(info.child(u"document"_s).attribute(u"name"_s));
    applyPermissions(info.child(u"permissions"_s));
}

void DocPermissionEnforcer::tell(const Reply& reply, bool hasServerUpdate)
{
    const Ref<Record> answer = record(
        { { u"result"_s, reply.outcome() }, { u"docId"_s, _documentId.isEmpty() ? Value() : _documentId }, { u"serverUpdate"_s, hasServerUpdate } });
    if (!reply.isSuccess())
        answer->set(u"serverresult"_s, reply.record);
    if (reply.isRefusal())
        answer->set(u"xmlResult"_s, reply.xml());
    dispatch<UIEvent>(AIRWebConstants::EVENT_PERMISSION_LOADED, answer);
}

void DocPermissionEnforcer::applyPermissions(const Xml& permissions)
{
    const auto grants = [&permissions](const QString& right) { return permissions.attribute(right) == u"true"_s; };
    // The values go in by position, so their order must stay that of the fields in Permissions.
    // Only the exact text "true" grants a right; a missing attribute denies it.
    static_cast<Permissions&>(*this) = { grants(u"read"_s), grants(u"edit"_s), grants(u"clone"_s), grants(u"public"_s), grants(u"owner"_s) };
}

void DocPermissionEnforcer::clear()
{
    xmlDocInfo = {};
    applyPermissions({});
}

} // namespace rillex::suite
