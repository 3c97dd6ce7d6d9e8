#pragma once

#include "runtime/event/event_dispatcher.h"
#include "runtime/net/form.h"
#include "suite/constants/air_web_constants.h"
#include "suite/model/manage_model.h"
#include "suite/store/file_record.h"

namespace rillex::suite {

struct Reply;

// Sends changed files of a document in archives of some two megabytes, one after another, as long as one user is signed in. It tells
// AIRWebConstants::EVENT_SAVE_COMPLETE or EVENT_SAVE_FAILED with the last reply's record, and lives until then.
class UpdateDocumentFilesZip : public EventDispatcher {
public:
    explicit UpdateDocumentFilesZip(const QString& documentId, const QString& userId = ManageModel::instance().strUserId())
        : _documentId(documentId), _userId(userId)
    {
    }

    QString saveServiceName = AIRWebConstants::URL_SAVE_DOCUMENT_RESOURCE_ZIP;
    Form data; // the caller's variables, of which "slideCount" goes along

    void initSave(const FileRecords& records, const Form& variables = {});

    // The archive of the records from "next" on, as far as they make one chunk; "next" moves on. Empty when it can't be made.
    static QByteArray packChunk(const FileRecords& records, qsizetype& next);

private:
    void sendChunk();
    void answered(const Reply& reply);

    QString _documentId;
    QString _userId;
    FileRecords _records;
    qsizetype _next = 0;
};

} // namespace rillex::suite
