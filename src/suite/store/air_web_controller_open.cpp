/*
 * Brings documents, pictures and other files of the device or the server into the suite. An open
 * runs from initOpenFile() through beginOpen(), which puts the former working folder aside, to the
 * permission check, the load of the document's XML and endOpen(). Failures on that way go through
 * failOpen(), and endOpen() then brings back the folder and the identity kept in _former. The
 * answers come as events, so _open and _former carry the state from one step to the next. Chosen
 * and dropped files are sorted by their pattern before they are opened, imported or uploaded.
 */
#include "custom/model/guid.h"
#include "runtime/asset/asset_loader.h"
#include "runtime/display/display_object.h"
#include "runtime/host/file_drop.h"
#include "runtime/object/boxed.h"
#include "runtime/storage/zip_archive.h"
#include "suite/constants/jw_event_constants.h"
#include "suite/constants/manage_constants.h"
#include "suite/constants/session_constants.h"
#include "suite/model/manage_model.h"
#include "suite/requests/file_uploader.h"
#include "suite/requests/ui_event.h"
#include "suite/store/air_web_controller.h"
#include "suite/store/air_web_utils.h"
#include "suite/store/offline_queue.h"
#include "suite/store/own_files.h"

#include <QUrl>

namespace rillex::suite {

using namespace AIRWebConstants;

static QString ownPattern()
{
    return u"*."_s + ManageModel::instance().appFileExtension();
}

// --- Into the working folder

AIRWebController::Identity AIRWebController::identity() const
{
    const DocPermissionEnforcer& permissions = DocPermissionEnforcer::instance();
    const ManageModel& model = ManageModel::instance();
    // A snapshot for resume(). A further part of the identity has to be added to both methods, or
    // a failed open would leave it changed.
    return { _open, model.strDocId(), model.strDocName(), permissions, permissions.xmlDocInfo, permissions.timestamp };
}

void AIRWebController::resume(const Identity& former)
{
    DocPermissionEnforcer& permissions = DocPermissionEnforcer::instance();
    _open = former.open;
    ManageModel::instance().setStrDocId(former.documentId);
    ManageModel::instance().setStrDocName(former.name);
    static_cast<Permissions&>(permissions) = former.permissions;
    permissions.xmlDocInfo = former.docInfo;
    permissions.timestamp = former.timestamp;
    // An earlier word of the server must not count as new: with 0 its age in isFresh() is the
    // whole present time stamp, far beyond the limit of 10,000.
    permissions.serversWordAt = 0;
}

// What an earlier run has left there, and can't be removed, must not stand in the way.
static QString nameAside(const Folder& storage)
{
    const QString first = u"nivraTemp.before"_s;
    QString name = first;
    // Goes on only while a folder can't be removed and is still there: with a stuck
    // nivraTemp.before the next tries are nivraTemp.before2 and nivraTemp.before3. The name
    // returned is free for the move in beginOpen().
    for (int number = 2; !storage.remove(name) && storage.has(name); ++number)
        name = first + QString::number(number);
    return name;
}

void AIRWebController::beginOpen()
{
    const Folder& storage = Storage::current().application;
    // Of several opens that overlap, only the first puts the folder aside. While _former is set,
    // the working folder holds a half-opened document, which must not replace the one to go back
    // to.
    if (!_former) {
        Identity former = identity();
        former.folder = nameAside(storage);
        // The throw comes before _former is set and _open is emptied, so endOpen() finds nothing
        // to bring back and the open document stays as it was.
        if (AIRWebUtils::workingFolder().exists() && !storage.move(AIRWebUtils::workingFolderName, storage, former.folder))
            throw Error(u"The working folder can't be put aside"_s);
        _former = former;
    }
    setTemporaryFolder(AIRWebUtils::workingFolder());
    _open = {};
}

bool AIRWebController::isOurs(const LocalFile& file) const
{
    return file == LocalFile(documentsDirectory, file.name());
}

bool AIRWebController::isKeptFor(const LocalFile& file, const QString& documentId) const
{
    using ownFiles::Tie;
    // A noted tie decides at once: Joined is yes, Alone is no. Unknown is a no outside
    // documentsDirectory; inside it the file counts as kept unless another one there is noted as
    // joined to the same document.
    const Tie tie = ownFiles::tieOf(file, documentId);
    if (tie != Tie::Unknown || !isOurs(file))
        return tie == Tie::Joined;
    // Older versions have noted nothing. Where another file is noted, this one was copied, or put aside under a name of its own.
    return !ownFiles::wasJoinedIn(documentsDirectory, documentId);
}

bool AIRWebController::standsForOriginal(const LocalFile& file) const
{
    const QString original = ownFiles::originalOf(file);
    return !original.isEmpty() && isKeptFor(file, original);
}

// Without an identifier the name finds any document of the device. For the server's there is only what this device keeps for it.
LocalFile AIRWebController::localCopyOf(const QString& name, const QString& documentId) const
{
    if (documentId.isEmpty()) {
        const LocalFile named = _recent.fileOf(name);
        return named.exists() ? named : LocalFile();
    }
    LocalFile latest;
    // Without a queue the list is empty, and the document comes from the server. Otherwise the
    // latest by its time of change wins among the files kept for the identifier; those whose
    // waiting saves belong to another account or address are passed over.
    for (const QString& each : keepsQueue ? documentsDirectory.files() : QStringList()) {
        const LocalFile file(documentsDirectory, each);
        if (ownFiles::originalOf(file) == documentId && isKeptFor(file, documentId)
            && offlineQueue::holderOf(documentId, file) == offlineQueue::Holder::Nobody
            && (!latest || latest.details()->modified < file.details()->modified))
            latest = file;
    }
    return latest;
}

void AIRWebController::initOpenFile(const QString& documentId, Where where, const LocalFile& file, const OpenHandler& handler)
{
    using offlineQueue::Holder;
    const QString original = where == Where::Device ? ownFiles::originalOf(file) : QString();
    const bool isKept = !original.isEmpty() && isKeptFor(file, original);
    const Holder holder = isKept ? offlineQueue::holderOf(original, file) : Holder::Nobody;
    // The second call can't come back here: with Where::Server the original is empty, so the
    // holder is Nobody. Neither the file nor the handler goes along, and localCopyOf() passes this
    // file over as well.
    if (holder == Holder::OtherAccount) // what somebody else has saved there is nobody's business
        return initOpenFile(original, Where::Server);

    dispatch<UIEvent>(EVENT_DOC_LOAD_INIT);
    try {
        beginOpen();
        const bool isNew = where == Where::Device && !file;
        _open.file = where == Where::Device ? file : localCopyOf({}, documentId);
        _open.isOnlyToRead = holder == Holder::OtherAddress;
        // The original of a device's file goes into one of two fields. A file kept for d1 and open
        // to changes gets documentId d1, and the permissions are asked for under it; a loose or
        // read-only copy gets originalId d1 and is opened without an identifier.
        if (where == Where::Server)
            _open.documentId = documentId;
        else
            (isKept && !_open.isOnlyToRead ? _open.documentId : _open.originalId) = original;
        if (_open.file || isNew)
            ManageModel::instance().setStrDocName(_open.file.name());
        const LocalFile source = isNew ? LocalFile(u":/assets/templates/NewTemplate.zip"_s) : _open.file;
        // The handler takes over the rest: nothing goes on here after unpack(), so the open ends
        // only once the permission check follows or a failure is reported. No mark is taken
        // either, as isFileChangedElsewhere() asks a handler that can write.
        if (source && handler.unpack) {
            _open.handler = handler;
            return handler.unpack(_temporaryFolder);
        }
        if (source && !source.exists())
            throw Error(u"There is no such file"_s);
        if (!source && documentId.isEmpty())
            throw Error(u"There is no such document"_s);
        // Taken before the file is read, so that a change by another program during the unpacking
        // still counts as one.
        _open.mark = { _open.file.folder(), _open.file.name() };
        if (source)
            AIRWebUtils::doFileUnzip(source.folder(), source.name(), _temporaryFolder);
    } catch (const Error& error) {
        return failOpen(STR_DOC_NOT_AVAILABLE, { { u"message"_s, error.message() } });
    }
    doPermissionCheckHandler();
}

void AIRWebController::doPermissionCheckHandler(const QString& documentId)
{
    DocPermissionEnforcer& permissions = DocPermissionEnforcer::instance();
    listenOnce(permissions, { EVENT_PERMISSION_LOADED }, { this, [this](Event& event) { permissionsCame(dataOf(event)); } });
    permissions.getDocumentPermissions(documentId.isEmpty() ? _open.documentId : documentId, _open.file);
}

void AIRWebController::permissionsCame(const Value& answer)
{
    const DocPermissionEnforcer& permissions = DocPermissionEnforcer::instance();
    const bool isAnswered = answer[u"result"_s].toText() == ManageConstants::STR_SUCCESS;
    const bool isRefused = answer[u"xmlResult"_s].toXml().attribute(u"code"_s) == SessionConstants::STR_RESPONSE_CODE_NO_PERMISSION;
    // A refusal is looked for first, since it may come with a result that isn't a success and
    // would pass for a missing document below. An answer that grants neither reading nor public
    // access counts as one too.
    if (isRefused || (isAnswered && !permissions.isRead && !permissions.isPublic))
        return failOpen(STR_NO_READ_PERMISSION, { { u"docId"_s, answer[u"docId"_s] } });
    if (!isAnswered)
        return failOpen(STR_DOC_NOT_AVAILABLE, { { u"serverResult"_s, answer[u"serverresult"_s] } });

    _open.isFileOutdated = answer[u"serverUpdate"_s].toFlag();
    if (_open.isFileOutdated && !ownsFile())
        _open.mark = {}; // what it holds isn't shown
    ManageModel::instance().setStrDocId(answer[u"docId"_s].toText());
    DocumentXMLLoader& loader = DocumentXMLLoader::instance();
    listenOnce(loader, { EVENT_DOC_XML_LOADED, EVENT_DOC_XML_LOAD_FAILURE },
        { this, [this](Event& event) {
             const bool isLoaded = event.type() == EVENT_DOC_XML_LOADED;
             endOpen(
                 record({ { u"result"_s, isLoaded ? ManageConstants::STR_SUCCESS : ManageConstants::STR_FAULT }, { u"xmlData"_s, dataOf(event) } }));
         } });
    using From = DocumentXMLLoader::From;
    loader.initLoad(ManageModel::instance().strDocId(), _documentFiles, _open.isFileOutdated ? From::Server : From::WorkingFolder);
}

void AIRWebController::failOpen(const QString& code, std::initializer_list<Record::Entry> more)
{
    const Ref<Record> answer = record(more);
    answer->set(u"result"_s, ManageConstants::STR_FAULT);
    answer->set(u"msg"_s, code);
    endOpen(answer);
}

void AIRWebController::endOpen(const Ref<Record>& answer)
{
    // Content that fails the check turns a success into a fault: failOpen() calls this method
    // again, the result then isn't a success, and the check isn't repeated.
    if (answer->get(u"result"_s).toText() == ManageConstants::STR_SUCCESS && checkContent) {
        try {
            checkContent(answer->get(u"xmlData"_s));
        } catch (const Error& error) {
            return failOpen(STR_DOC_NOT_AVAILABLE, { { u"message"_s, error.message() } });
        }
    }
    const Folder& storage = Storage::current().application;
    // Emptied before the event goes out, so an open begun by a listener puts the folder aside
    // anew.
    const auto former = std::exchange(_former, {});
    if (former && answer->get(u"result"_s).toText() != ManageConstants::STR_SUCCESS) {
        AIRWebUtils::workingFolder().remove();
        // Where no working folder existed before the open, there is nothing to move back, and an
        // empty one is made.
        if (!storage.move(former->folder, storage, AIRWebUtils::workingFolderName))
            AIRWebUtils::workingFolder().create();
        resume(*former);
    } else if (former) {
        storage.remove(former->folder);
    }
    dispatch<UIEvent>(EVENT_DOC_XML_LOADED, answer);
}

// --- Files of the device

void AIRWebController::getRecentDocumentsList()
{
    dispatch<UIEvent>(EVENT_DOCS_LIST_LOADED, _recent.xml());
}

void AIRWebController::initOpenLocalFile(const QString& name)
{
    if (const LocalFile file = _recent.fileOf(name))
        return initOpenFile({}, Where::Device, file);
    dispatch<UIEvent>(EVENT_DOC_LOAD_INIT);
    failOpen(STR_DOC_NOT_AVAILABLE);
}

void AIRWebController::openLocalFile(const LocalFile& file)
{
    // Three ways by pattern: a local import is read and handed over as bytes, an own document is
    // opened, and anything else is uploaded and reported under its new identifier. A type entered
    // in _importTypes as false counts as no import.
    if (_importTypes.value(file.pattern())) {
        loadAsset(file.folder().path(), file.name(),
            { this, [this, file](const Asset& asset) {
                 if (asset.isFault())
                     return failOpen(STR_DOC_NOT_AVAILABLE, { { u"message"_s, asset.fault } });
                 dispatch<UIEvent>(EVENT_LOCAL_IMPORT_LOADED,
                     record({ { u"fileData"_s, boxed(asset.bytes) }, { u"filePath"_s, QUrl::fromLocalFile(file.path()).toString() },
                         { u"fileName"_s, file.name() }, { u"ext"_s, file.extension() } }));
             } });
    } else if (file.pattern() == ownPattern()) {
        initOpenFile({}, Where::Device, file);
    } else {
        importFileToWeb(u"misc"_s, file,
            { this, [this](const QString& documentId) { dispatch<UIEvent>(EVENT_SAVE_COMPLETE, record({ { u"docId"_s, documentId } })); } });
    }
}

void AIRWebController::browseOpenLocalFile()
{
    const ManageModel& model = ManageModel::instance();
    QList<FileFilter> filters = model.isNetStatus ? model.getSupportedImports() : QList<FileFilter>();
    if (model.appVersionType == ManageConstants::APP_VERSION_AIR)
        filters += { u"Local files"_s, (QStringList(ownPattern()) + _importTypes.keys(true)).join(u';') + u';' };
    const auto chooser = _chooser = make<FileUploader>(FileUploader::Load::Nothing);
    // The listener goes through _chooser rather than holding the chooser itself, which would then
    // keep itself alive.
    chooser->addEventListener(JWEventConstants::EVENT_FILE_SELECTED, { this, [this](Event&) {
                                                                          _chosenFile = LocalFile(_chooser->fileUpload);
                                                                          browseOpenLocalFileDragDrop();
                                                                      } });
    chooser->openBrowseDialogue(filters);
}

void AIRWebController::browseOpenLocalFileDragDrop()
{
    if (const LocalFile file = _chosenFile)
        openLocalFile(file);
}

// --- Dropped files

static QString serverImports()
{
    const ManageModel& model = ManageModel::instance();
    return model.isNetStatus ? model.getSupportedImportTypes().value_or(QString()) : QString();
}

void AIRWebController::addNativeDraghandeler(DisplayObject* target)
{
    if (!target)
        return;
    target->addEventListener(FileDragEvent::Enter, { this, &AIRWebController::fileDragIn });
    target->addEventListener(FileDragEvent::Drop, { this, &AIRWebController::fileDragDrop });
}

void AIRWebController::fileDragIn(FileDragEvent& drag)
{
    const QStringList accepted { isDocOpen ? ManageModel::getSupportedAssets() : QString(), serverImports(), getImportLocalType().join(u','),
        ownPattern() };
    // Just one file at a time is accepted. The result is added with |=, so what another listener
    // has accepted stays accepted.
    drag.isAccepted |= drag.paths.size() == 1 && accepted.join(u", "_s).contains(LocalFile(drag.paths.first()).pattern());
}

void AIRWebController::fileDragDrop(FileDragEvent& drag)
{
    drag.stopPropagation(); // the stage listens too
    _chosenFile = LocalFile(drag.paths.value(0));
    const QString pattern = _chosenFile.pattern();
    const bool isForServer = serverImports().contains(pattern);
    // A pattern listed for both the server's imports and the pictures is treated as an import.
    // Offline the first list is empty, and the same file is placed as a picture.
    if (!isForServer && ManageModel::getSupportedAssets().contains(pattern))
        return loadLocalImageFile(_chosenFile);
    if (isForServer || getImportLocalType().join(u',').contains(pattern) || pattern == ownPattern()) {
        dispatch<UIEvent>(EVENT_FILE_DRAG_DROP,
            record({ { u"type"_s, STR_FILE_LOCAL_OPEN }, { u"ext"_s, _chosenFile.extension() }, { u"fileName"_s, _chosenFile.name() } }));
    }
}

void AIRWebController::loadLocalImageFile(const LocalFile& file)
{
    loadPicture(file.folder().path(), file.name(),
        { this, [this, file](const Asset& asset) {
             if (asset.isFault())
                 return;
             // The new identifier keeps two drops of a.png apart: both have a.png as fileName, but
             // different paths under Pictures/.
             dispatch<UIEvent>(EVENT_FILE_DRAG_DROP,
                 record({ { u"type"_s, STR_FILE_IMAGE }, { u"path"_s, u"Pictures/"_s + custom::GUID::create() + u'.' + file.extension() },
                     { u"bmpd"_s, boxed(asset.picture) }, { u"fileName"_s, file.name() } }));
         } });
}

} // namespace rillex::suite
