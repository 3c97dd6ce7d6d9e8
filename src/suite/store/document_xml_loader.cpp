/*
 * Fetches the texts of a document, from the working folder or as a zip from the server, and hands
 * them on in one event as a record from path to content. Downloaded entries are also unpacked into
 * the working folder. Both ways pass their gathering to tell(), which turns an Error into the
 * failure event. The permissions must be loaded before a download, as the request carries their
 * timestamp.
 */
#include "suite/store/document_xml_loader.h"

#include "runtime/object/boxed.h"
#include "suite/constants/air_web_constants.h"
#include "suite/model/manage_model.h"
#include "suite/requests/command.h"
#include "suite/requests/suite_request.h"
#include "suite/requests/ui_event.h"
#include "suite/store/air_web_utils.h"
#include "suite/store/doc_permission_enforcer.h"

namespace rillex::suite {

class DocumentXMLLoader::SingletonLock {};

DocumentXMLLoader& DocumentXMLLoader::instance()
{
    static const SingletonLock lock;
    static const auto only = make<DocumentXMLLoader>(&lock);
    return *only;
}

DocumentXMLLoader::DocumentXMLLoader(const SingletonLock* lock)
{
    if (!lock)
        throw Error(u"Invalid Singleton access. Use DocumentXMLLoader._instance"_s);
}

void downloadDocument(const QString& documentId, const QString& revision, const QList<DocumentFile>& files, const Callback<const Asset&>& downloaded)
{
    Form variables { { u"docId"_s, documentId }, { u"v"_s, revision } };
    for (qsizetype i = 0; i < files.size(); ++i) {
        variables.add(u"resourcePath[%1]"_s.arg(i), files[i].path + files[i].fileName);
        variables.add(u"filter[%1]"_s.arg(i), u"include"_s);
    }
    sendSuiteRequest(commandAddress(AIRWebConstants::URL_DOWNLOAD_DOCUMENT_RESOURCEZIP), variables, downloaded);
}

static Ref<Record> readLocally(const QList<DocumentFile>& files)
{
    const auto texts = make<Record>();
    for (const auto& [fileName, path] : files) {
        const auto text = AIRWebUtils::readFile(AIRWebUtils::workingFolder(), path + fileName);
        // A missing file keeps its key with a null value, so the listener can tell which one is
        // absent. The leading slash belongs to the key, not to the path on disk.
        texts->set(u'/' + path + fileName, text ? Value(*text) : Value());
    }
    return texts;
}

void DocumentXMLLoader::initLoad(const QString& documentId, const QList<DocumentFile>& files, From from)
{
    // Capturing by reference works because tell() calls the function before it returns.
    if (documentId.isEmpty() || from == From::WorkingFolder)
        return tell([&files] { return readLocally(files); });
    downloadDocument(documentId, DocPermissionEnforcer::instance().timestamp, files, { this, &DocumentXMLLoader::downloaded });
}

void DocumentXMLLoader::downloaded(const Asset& archive)
{
    tell([&archive] {
        const auto texts = make<Record>();
        AIRWebUtils::forEachEntry(archive.bytes, [&texts](const QString& name, const QByteArray& content) {
            // The slash is cut only for the disk; the record keeps the name as the archive has it.
            // If a later entry fails, those unpacked before it stay in the folder.
            AIRWebUtils::unpack(AIRWebUtils::workingFolder(), name.startsWith(u'/') ? name.sliced(1) : name, content);
            const bool isSource = ManageModel::instance().boolServiceDoc && name.contains(AIRWebConstants::STR_EXTERNAL_IMPORT_FILENAME);
            texts->set(name, isSource ? boxed(content) : QString::fromUtf8(content));
        });
        return texts;
    });
}

void DocumentXMLLoader::tell(const std::function<Ref<Record>()>& gather)
{
    Ref<Record> texts;
    try {
        texts = gather();
    } catch (const Error&) {
        dispatch<UIEvent>(AIRWebConstants::EVENT_DOC_XML_LOAD_FAILURE);
        return;
    }
    // This stands outside the try block, so that an Error from a listener isn't reported as a
    // failed load. An empty record is sent as null.
    dispatch<UIEvent>(AIRWebConstants::EVENT_DOC_XML_LOADED, texts->size() > 0 ? Value(texts) : Value());
}

} // namespace rillex::suite
