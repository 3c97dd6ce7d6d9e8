/*
 * Runs one save as a chain in which each step starts the next. A step with nothing to send calls
 * its successor at once; otherwise send() does so when the reply is a success. The files go
 * through an UpdateDocumentFilesZip, whose two events continue the chain or end it. After a
 * failure no later step runs, and what the server took before isn't undone here.
 */
#include "suite/store/update_document_xml.h"

#include "suite/panels/jw_display_utils.h"
#include "suite/requests/command.h"
#include "suite/requests/time_stamp.h"
#include "suite/requests/ui_event.h"
#include "suite/store/update_document_files_zip.h"

namespace rillex::suite {

using namespace AIRWebConstants;

void UpdateDocumentXML::saveAllChanges(const QString& documentId, const ChangedData& save, WriteBack writeBack, const Form& variables)
{
    _documentId = documentId;
    // The user is noted once, so that each later request of this save is sent for the same one.
    _userId = ManageModel::instance().strUserId();
    _save = save;
    _writeBack = writeBack;
    _variables = variables;
    sendChanges();
}

void UpdateDocumentXML::sendChanges()
{
    if (!_save.changes)
        return sendResourcesCopy();
    Form body = _variables;
    body.set(u"docId"_s, _documentId);
    body.set(u"resourceInfo"_s, _save.changes.toString());
    send(URL_UPDATE_DOC_XML_RESOURCES, { { u"timeStamp"_s, TimeStamp::getTimeStamp() } }, body, &UpdateDocumentXML::changesTaken);
}

void UpdateDocumentXML::changesTaken()
{
    // This is told before the next request goes out, and only if there were changes to send.
    changesArrived();
    sendResourcesCopy();
}

void UpdateDocumentXML::sendResourcesCopy()
{
    if (!_save.resourcesCopy)
        return sendFiles();
    send(URL_COPY_COMMON_DOC_RESOURCES, { { u"timeStamp"_s, TimeStamp::getTimeStamp() } },
        { { u"docId"_s, _documentId }, { u"xmlContent"_s, _save.resourcesCopy.toString() } }, &UpdateDocumentXML::sendFiles);
}

void UpdateDocumentXML::sendFiles()
{
    if (!_save.files)
        return writeBackIfAsked();
    const auto files = make<UpdateDocumentFilesZip>(_documentId, _userId);
    files->saveServiceName = saveServiceName;
    // Both listeners must be there before initSave(), since a first chunk that can't be packed
    // fails during that call.
    files->addEventListener(EVENT_SAVE_COMPLETE, { this, &UpdateDocumentXML::writeBackIfAsked });
    files->addEventListener(EVENT_SAVE_FAILED, { this, [this](Event& event) { dispatch<UIEvent>(EVENT_SAVE_FAILED, dataOf(event)); } });
    files->initSave(*_save.files, _variables);
}

void UpdateDocumentXML::writeBackIfAsked()
{
    _writeBack == WriteBack::Yes ? saveToExternalService() : complete();
}

// Called on its own, it uses the document, user and picture that the last saveAllChanges() left.
void UpdateDocumentXML::saveToExternalService()
{
    Form body;
    // Without a picture the body stays empty, but the request is still sent, as it is what asks
    // for the write-back.
    if (!_save.picture.isNull())
        body.add(u"fileContent"_s, base64Lines(JWDisplayUtils::encodeBitmap(_save.picture, u"jpg"_s)));
    send(URL_UPDATE_SERVICEDOC, { { u"docId"_s, _documentId }, { u"v"_s, TimeStamp::getTimeStamp() } }, body, &UpdateDocumentXML::complete);
}

void UpdateDocumentXML::complete()
{
    dispatch<UIEvent>(EVENT_SAVE_COMPLETE);
}

void UpdateDocumentXML::send(const QString& command, const Form& query, const Form& body, Step next)
{
    sendCommandOf(_userId, command, query, body, { this, [this, next](const Reply& reply) {
                                                      if (reply.isSuccess())
                                                          (this->*next)();
                                                      else
                                                          dispatch<UIEvent>(EVENT_SAVE_FAILED, reply.record);
                                                  } });
}

} // namespace rillex::suite
