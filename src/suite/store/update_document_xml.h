#pragma once

#include "runtime/event/event_dispatcher.h"
#include "runtime/net/form.h"
#include "suite/constants/air_web_constants.h"
#include "suite/store/file_record.h"

namespace rillex::suite {

enum class WriteBack { No, Yes }; // to the outside service that the document came from

// Sends one save to the server: its changes, the shared resources, its files, and then the word to write it back. It tells
// AIRWebConstants::EVENT_SAVE_COMPLETE, or EVENT_SAVE_FAILED with the record of the first reply that was no success.
class UpdateDocumentXML : public EventDispatcher {
public:
    QString saveServiceName = AIRWebConstants::URL_SAVE_DOCUMENT_RESOURCE_ZIP;
    Callback<> changesArrived; // the rest of the save may still fail

    void saveAllChanges(const QString& documentId, const ChangedData& save, WriteBack writeBack = WriteBack::No, const Form& variables = {});
    void saveToExternalService();

private:
    using Step = void (UpdateDocumentXML::*)();

    void sendChanges();
    void changesTaken();
    void sendResourcesCopy();
    void sendFiles();
    void writeBackIfAsked();
    void complete();
    void send(const QString& command, const Form& query, const Form& body, Step next);

    QString _documentId;
    QString _userId; // who is signed in from the beginning to the end, or the rest isn't sent
    ChangedData _save;
    WriteBack _writeBack = WriteBack::No;
    Form _variables;
};

} // namespace rillex::suite
