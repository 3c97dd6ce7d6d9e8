/*
 * Packs file records into archives and sends them one at a time, each as base64 text in its own
 * request. sendChunk() packs from _next on, and answered() calls it again after a success until
 * the records are used up. The last reply or the first failure ends the run with one event.
 */
#include "suite/store/update_document_files_zip.h"

#include "runtime/storage/zip_archive.h"
#include "suite/requests/command.h"
#include "suite/requests/time_stamp.h"
#include "suite/requests/ui_event.h"
#include "suite/requests/validate_response.h"

namespace rillex::suite {

static constexpr qint64 chunkSize = 2'000'000; // the record that goes beyond it is the chunk's last

void UpdateDocumentFilesZip::initSave(const FileRecords& records, const Form& variables)
{
    _records = records;
    _next = 0;
    data = variables;
    sendChunk();
}

QByteArray UpdateDocumentFilesZip::packChunk(const FileRecords& records, qsizetype& next)
{
    ZipWriter chunk;
    // The size is tested before a record is added. Records that take 1.5, 1 and 1 MB in the
    // archive make one chunk of the first two, and the third waits for the next.
    while (next < records.size() && chunk.size() <= chunkSize) {
        const FileRecord& file = records.at(next++);
        const QByteArray content = file.content().value_or(QByteArray());
        // A record without a name or content is passed over, while one that the archive refuses
        // gives up the whole chunk.
        if (!file.fileName.isEmpty() && !content.isEmpty() && !chunk.add(file.fileName, content))
            return {};
    }
    return chunk.archive();
}

void UpdateDocumentFilesZip::sendChunk()
{
    const QByteArray chunk = packChunk(_records, _next);
    if (chunk.isEmpty())
        return answered(Reply::fault(ValidateResponse::STR_LOCAL_FAILURE, u"A file is too large to be sent"_s));
    Form query { { u"timeStamp"_s, TimeStamp::getTimeStamp() }, { u"docId"_s, _documentId } };
    for (const auto& [name, value] : std::as_const(data)) {
        if (name == u"slideCount"_s)
            query.set(name, value);
    }
    sendCommandOf(_userId, saveServiceName, query, { { u"fileContent"_s, base64Lines(chunk) } },
        [self = Ref(this)](const Reply& reply) { self->answered(reply); });
}

void UpdateDocumentFilesZip::answered(const Reply& reply)
{
    if (reply.isSuccess() && _next < _records.size())
        return sendChunk();
    dispatch<UIEvent>(reply.isSuccess() ? AIRWebConstants::EVENT_SAVE_COMPLETE : AIRWebConstants::EVENT_SAVE_FAILED, reply.record);
}

} // namespace rillex::suite
