#pragma once

#include "runtime/event/event_dispatcher.h"
#include "runtime/net/form.h"
#include "runtime/storage/file_mark.h"
#include "runtime/storage/storage.h"
#include "suite/constants/air_web_constants.h"
#include "suite/store/doc_permission_enforcer.h"
#include "suite/store/document_xml_loader.h"
#include "suite/store/file_record.h"
#include "suite/store/offline_queue.h"
#include "suite/store/recent_documents.h"

namespace rillex {
class AvailabilityMonitor;
class DisplayObject;
class FileDragEvent;
struct Invocation;
} // namespace rillex

namespace rillex::suite {

class FileUploader;
class OfflineUpdateController;
class SaveDataMac;
class UpdateDocumentXML;
enum class WriteBack;

// What a host asks to have saved.
struct SaveRequest {
    bool saveAs = false;
    bool toServer = false;
    QString fileName {};     // without one, people are asked
    FileRecords records {};  // for the working folder
    ChangedData changed {};  // for the server
    Value callback {};       // both come back with the answer
    Value arguments {};
    Form variables {};
};

// Keeps the document that is open on the device, and the folders around it. A start, an open and a save each end in one
// event of AIRWebConstants; the host begins no second open or save before that.
class AIRWebController : public EventDispatcher {
public:
    AIRWebController();
    ~AIRWebController() override;

    // --- What the application decides
    bool handleThirdpartyReloginOutSide = false; // it renews a stored Google sign-in itself
    bool skipLoginCheck = false; // a file that it was started with opens without an account too
    bool isDocOpen = false; // a document is open: more can be dropped then
    QString saveServiceName = AIRWebConstants::URL_SAVE_DOCUMENT_RESOURCE_ZIP;
    QString appName; // its packages on the server for files: the whole one, and the one for an update
    QString appUpdateName;
    Folder appStorageDirectory = Storage::current().application; // for the list of recent documents
    Folder documentsDirectory = Storage::current().application.folder(u"docs"_s); // for those that have no file yet
    bool keepsQueue = true; // else another program does, and the server's documents are read only there

    // The files of a document, in the order in which they are asked for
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

    // --- The application and its window
    void setAppStage(DisplayObject* root); // on a desktop its window fills the screen and takes dropped files
    void setAlertStage(DisplayObject* root); // for an application that keeps its window as it is
    void setLocalization(const QString& code);
    void closeApp();
    void minimizeApp();
    void maximizeApp();
    void restoreApp();
    void moveApp();

    // --- The start: configuration, network, update, resources, sign-in, queued saves
    void initApplication();
    void checkNetStatus(); // now, instead of at the monitor's next look
    static bool isAccountOfThisServer(); // else nobody is signed in with the stored one: its password is another server's
    void replayOfflineSaves(); // the open document's first; ends in EVENT_OFFLINE_UPDATE_ENDED; after one that runs, another follows
    Callback<> offlineSaveAccepted;

    // --- Documents on the device. Those that write throw an Error.
    void addFileEntry(const QString& name, const QString& path) { _recent.add(name, LocalFile(path)); }
    void getRecentDocumentsList();
    const LocalFile& currentLocalFile() const { return _open.file; }
    bool isFileChangedElsewhere() const; // since it was opened or saved: the next save will replace it
    bool isFileOutdated() const { return _open.isFileOutdated; } // the server had a newer one when it was opened
    QStringList unsentNews() const; // the pictures that the file of a server's document has got since: the server may lack them
    bool isOnlyToRead() const { return _open.isOnlyToRead; } // the file holds a save that waits for another server
    void updateLocalFile(const QString& name, const QHash<QString, QString>& properties = {});
    void updateLocalFileData(const FileRecords& records);
    static void updateFolderContent(const FileRecords& records, const Folder& folder) { writeFileRecords(records, folder); }
    static QString validateDocName(const QString& name) { return withoutOwnExtension(name); }

    // --- Opening
    enum class Where { Server, Device };
    // For a document that the host keeps in a form of its own, which is never uploaded. The first two may throw an Error.
    struct OpenHandler {
        std::function<void(const Folder& working)> unpack; // and then calls doPermissionCheckHandler()
        std::function<void()> write;                       // in the place of the document's file
        std::function<bool()> isChangedElsewhere;          // since the host opened or wrote it
    };
    // Looks at the texts of a document before it takes the place of the open one; an Error that it throws fails the open.
    std::function<void(const Value& xmlData)> checkContent;
    // On the device, no file means a new document. A file stands for the server's document that it names only where it is what this
    // device keeps for it. An open that fails leaves the document that was open as it was.
    bool standsForOriginal(const LocalFile& file) const;
    void initOpenFile(const QString& documentId, Where where, const LocalFile& file = {}, const OpenHandler& handler = {});
    void doPermissionCheckHandler(const QString& documentId = {}); // else of the document that is being opened
    void initOpenLocalFile(const QString& name); // of the list
    void openLocalFile(const LocalFile& file); // opens, imports or uploads it, by its extension
    void browseOpenLocalFile();
    void browseOpenLocalFileDragDrop(); // the file that was dropped last
    void addNativeDraghandeler(DisplayObject* target);

    // --- Saving
    void initFileSave(const SaveRequest& save);
    void initDocumentGUIDSave(const FileRecords& records); // to the server, without an answer
    void initDocumentLocalSave(); // where the device has no file of the document, or an older one
    bool ownsFile() const; // the open document's: one that lies elsewhere changes only when people save it

    // A file that is only a copy of a server's document can take its place there too, once people have said so.
    bool isUndecidedCopy() const; // and the server can be asked
    void findOriginal(const Callback<const Xml& /*docInfo*/>& found); // none unless the user may edit it
    void keepAlone();
    void joinOriginal(const Xml& docInfo, const ChangedData& whole);
    void goOnIn(const LocalFile& file, const FileMark& mark); // what is open is that document from now on, and none of the server's

    // --- Whole documents, on the device and on the server. Their events, of JWEventConstants, say "Success" or "Fault".
    // With an identifier, the device's file is the one that carries it, whatever its name.
    void renameDocument(const QString& name, const QString& newName, const QString& documentId);
    void deleteDocument(const QString& name, const QString& documentId);
    void duplicateDocument(const QString& name, const QString& newName, const QString& documentId);
    void exportToExternalService(const QString& exportFileName, const QByteArray& bytes);
    void sendDocAlert(const QString& action);
    // Of the kind "pptl" or any other. The callback gets the new document's identifier; a failure is EVENT_SAVE_FAILED.
    void importFileToWeb(const QString& kind, const LocalFile& file, const Callback<const QString&>& uploaded = {});

private:
    // The document that is open, beyond what ManageModel and the permissions say of it
    struct OpenDocument {
        LocalFile file {};
        FileMark mark {};
        QString documentId {}; // of the server's document that the file stands for
        QString originalId {}; // of the one that it is only a copy of
        bool isOnlyToRead = false;
        bool isFileOutdated = false; // the server has a newer one
        OpenHandler handler {};
    };
    // All that makes a document the open one, kept while another tries to take its place
    struct Identity {
        OpenDocument open;
        QString documentId;
        QString name;
        Permissions permissions;
        Xml docInfo;
        QString timestamp;
        QString folder {}; // where its files wait meanwhile
    };
    Identity identity() const;
    void resume(const Identity& former);

    // The start
    void configurationLoaded(const Value& loaded);
    void announceStatus(bool isAvailable);
    void checkForUpdate();
    void copyResources();
    void initInvokeComplete(const Invocation& invocation);
    void initLogin();
    void loginSuccess();
    void loginFailure();
    void proceedWithoutAccount();
    void proceedOffline();
    void loginProceed();
    void replayEnded(const Value& failure);
    void setApart(const QString& documentId, const Xml& docInfo);
    LocalFile writeApart(const Folder& draft, const Folder& folder, const QString& name) const;

    // Dropped files
    void fileDragIn(FileDragEvent& drag);
    void fileDragDrop(FileDragEvent& drag);
    void loadLocalImageFile(const LocalFile& file);

    // Opening
    void beginOpen();
    bool isOurs(const LocalFile& file) const; // in the documents folder
    bool isKeptFor(const LocalFile& file, const QString& documentId) const;
    LocalFile localCopyOf(const QString& name, const QString& documentId) const;
    void permissionsCame(const Value& answer);
    void endOpen(const Ref<Record>& answer);
    void failOpen(const QString& code, std::initializer_list<Record::Entry> more = {});

    // Saving
    LocalFile fileFor(const QString& name) const;
    LocalFile newFile(const Folder& folder, const QString& name) const;
    void browseFileSave(const SaveRequest& save);
    void saveCopy(SaveRequest save, const QString& path);
    bool writeLocally(const SaveRequest& save); // false after it has told of its failure
    void deliver(const SaveRequest& save);
    void completeOnDevice(const SaveRequest& save);
    void uploadFirst(const SaveRequest& save);
    void sendToServer(const SaveRequest& save, WriteBack writeBack);
    void completeServerSave(const SaveRequest& save);
    bool attemptSave(const std::function<void()>& write);
    offlineQueue::Origin originOf(const SaveRequest& save) const;

    // Whole documents
    void finishOnServer(const QString& event, const QString& command, const Form& query);

    QList<DocumentFile> _documentFiles;
    QHash<QString, bool> _importTypes;
    Folder _temporaryFolder;
    Weak<DisplayObject> _appStage;
    QString _localization;

    QString _resourceVersion;
    Ref<AvailabilityMonitor> _monitor;
    bool _hasAskedForAppsInfo = false;
    bool _isFirstRun = true;
    bool _isSigningIn = false; // for an invocation
    LocalFile _invokedFile;
    Ref<OfflineUpdateController> _replay;
    bool _replaysAgain = false;
    QSet<QString> _freshSaves; // folders in the queue that are on their way at once
    bool _proceedsAfterReplay = false;

    RecentDocuments _recent;
    OpenDocument _open;
    std::optional<Identity> _former; // while an open is under way
    LocalFile _chosenFile;
    Ref<FileUploader> _chooser;
    Ref<FileUploader> _uploader;
    Ref<SaveDataMac> _saveBridge;
    Ref<UpdateDocumentXML> _saver;
};

} // namespace rillex::suite
