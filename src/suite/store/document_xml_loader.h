#pragma once

#include "runtime/event/event_dispatcher.h"
#include "runtime/object/callback.h"

namespace rillex {
struct Asset;
}

namespace rillex::suite {

struct DocumentFile {
    QString fileName;
    QString path; // the folder inside the package
};

// Fetches these files of a document as one zip archive. Its names begin with "/".
void downloadDocument(const QString& documentId, const QString& revision, const QList<DocumentFile>& files, const Callback<const Asset&>& downloaded);

// Brings the files of a document: from the server, which also puts them into the working folder, or from that folder.
// It tells AIRWebConstants::EVENT_DOC_XML_LOADED with a record of the texts by their paths, each with a "/" in front, or
// EVENT_DOC_XML_LOAD_FAILURE.
class DocumentXMLLoader : public EventDispatcher {
public:
    enum class From { WorkingFolder, Server };

    static DocumentXMLLoader& instance();

    void initLoad(const QString& documentId, const QList<DocumentFile>& files, From from);

    class SingletonLock;
    explicit DocumentXMLLoader(const SingletonLock* lock);

private:
    void downloaded(const Asset& archive);
    void tell(const std::function<Ref<Record>()>& gather);
};

} // namespace rillex::suite
