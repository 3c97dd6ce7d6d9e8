#pragma once

#include "runtime/event/event_dispatcher.h"
#include "runtime/storage/storage.h"
#include "suite/constants/air_web_constants.h"

namespace rillex {
class DisplayObject;
}

namespace rillex::suite {

// Keeps the document that is open on the device, and the folders around it.
class AIRWebController : public EventDispatcher {
public:
    // What the application decides
    bool handleThirdpartyReloginOutSide = false; // it renews a stored Google sign-in itself
    bool skipLoginCheck = false; // a file that it was started with opens without an account too
    bool isDocOpen = false; // a document is open: more can be dropped then
    QString saveServiceName = AIRWebConstants::URL_SAVE_DOCUMENT_RESOURCE_ZIP;
    QString appName; // its packages on the server for files: the whole one, and the one for an update
    QString appUpdateName;
    Folder appStorageDirectory = Storage::current().application; // for the list of recent documents
    Weak<DisplayObject> appStage; // its root

    // The files of a document, in the order in which they are asked for
    struct DocumentFile {
        QString fileName;
        QString path; // the folder inside the package
    };
    void setDocumentFile(const QString& fileName, const QString& path);
    const QList<DocumentFile>& documentFiles() const { return _documentFiles; }

    // Files of the device that can be imported, by patterns such as "*.pptx"
    void setImportLocalType(const QString& pattern, bool isEnabled = true);
    QStringList getImportLocalType() const { return _importTypes.keys(); } // switched off or not

    // Where the files of the open document lie. Setting it first deletes "nivraTemp/" in the application's storage with
    // everything in it, and makes the folder anew; Folder() leaves none.
    const Folder& temporaryFolder() const { return _temporaryFolder; }
    void setTemporaryFolder(const Folder& folder);

    // For the next save of a document that waits for the server. Nowhere for an identifier that can't name a folder.
    static Folder getOfflineUpdateFolder(const QString& documentId);

    // In front of the paths of the application's files and of resources that applications share
    static QString getRootPath();
    static QString getStoragePath();

private:
    QList<DocumentFile> _documentFiles;
    QHash<QString, bool> _importTypes;
    Folder _temporaryFolder;
};

} // namespace rillex::suite
