/*
 * Saves the open document, first into its file on the device, then to the server where the save
 * asks for it. initFileSave() runs writeLocally() and, if that works, deliver(), which picks one
 * end: a refusal, the queue, a first upload or a direct save. Changes go into the working folder,
 * and updateLocalFile() packs that into the file and renews _open. A save of a server's document
 * that has to wait is queued before the file is written. The last parts join a copy to its
 * original or leave it alone, and turn a save under another name into a document without an
 * identifier.
 */
#include "runtime/asset/class_registry.h"
#include "runtime/display/stage.h"
#include "suite/constants/jw_event_constants.h"
#include "suite/constants/manage_constants.h"
#include "suite/constants/save_constants.h"
#include "suite/constants/session_constants.h"
#include "suite/model/manage_model.h"
#include "suite/panels/custom_alert.h"
#include "suite/requests/command.h"
#include "suite/requests/file_uploader.h"
#include "suite/requests/time_stamp.h"
#include "suite/requests/ui_event.h"
#include "suite/requests/validate_login.h"
#include "suite/requests/validate_response.h"
#include "suite/store/air_web_controller.h"
#include "suite/store/air_web_utils.h"
#include "suite/store/offline_queue.h"
#include "suite/store/own_files.h"
#include "suite/store/save_data_mac.h"
#include "suite/store/update_document_files_zip.h"
#include "suite/store/update_document_xml.h"

namespace rillex::suite {

using namespace AIRWebConstants;

static ManageModel& model()
{
    return ManageModel::instance();
}

static bool mayChange()
{
    return model().strDocId().isEmpty() || DocPermissionEnforcer::instance().isEdit;
}

static bool reachesServer()
{
    return model().isNetStatus && ValidateLogin::instance().isLoggedIn;
}

// Later, somebody else may have saved, and the server is asked. The date counts: a computer that sleeps stops the clock.
static bool isFresh(double serversWordAt)
{
    constexpr double longest = 10'000;
    // An age of 4,000 is fresh and one of 12,000 isn't; a negative one, after the clock was set
    // back, isn't either.
    const double age = TimeStamp::getTimeStamp() - serversWordAt;
    return age >= 0 && age <= longest;
}

// A save overtakes none that wait.
static bool mustWait(const SaveRequest& save)
{
    return !save.toServer || !model().isNetStatus || offlineQueue::holds(model().strDocId());
}

static Ref<Record> callbackOf(const SaveRequest& save)
{
    return record({ { u"funcCallBack"_s, save.callback }, { u"arrCallBackArgs"_s, save.arguments } });
}

// --- The document's file

// The server's names may hold what no file's name can, or be longer.
static QString asFileName(const QString& name)
{
    constexpr qsizetype mostBytes = 200; // a number, the extension and what a write adds for a moment need room too
    QString fileName = name.left(mostBytes).replace(u'/', u'-');
    // The limit is in bytes: 200 times é takes 400 and is cut to 100 letters. A high surrogate
    // left at the end by a cut goes as well, since half a pair is no character.
    while (fileName.toUtf8().size() > mostBytes || (!fileName.isEmpty() && fileName.back().isHighSurrogate()))
        fileName.chop(1);
    return fileName;
}

// The file that was opened or chosen, unless the name is another one.
LocalFile AIRWebController::fileFor(const QString& name) const
{
    // The second test keeps a numbered file: if Plan was taken and the document Plan lies in Plan
    // 2, a save as Plan goes on into Plan 2 and doesn't start Plan 3.
    if (_open.file && (asFileName(validateDocName(name)) == validateDocName(_open.file.name()) || name == model().strDocName()))
        return _open.file;
    return newFile(_open.file ? _open.file.folder() : documentsDirectory, name);
}

// It never takes the place of another document.
LocalFile AIRWebController::newFile(const Folder& folder, const QString& name) const
{
    const QString base = asFileName(validateDocName(name));
    LocalFile file(folder, base + u'.' + model().appFileExtension());
    // Tries Plan, Plan 2, Plan 3 and so on until a name is free. Nothing is created here; the file
    // comes into being with the write.
    for (int number = 2; file.exists(); ++number)
        file = LocalFile(folder, u"%1 %2.%3"_s.arg(base, QString::number(number), model().appFileExtension()));
    return file;
}

bool AIRWebController::isFileChangedElsewhere() const
{
    return _open.handler.write ? _open.handler.isChangedElsewhere() : _open.mark.isOutdated(_open.file.folder(), _open.file.name());
}

QStringList AIRWebController::unsentNews() const
{
    return model().strDocId().isEmpty() ? QStringList() : ownFiles::newsIn(_open.file, model().strDocId());
}

void AIRWebController::updateLocalFile(const QString& name, const QHash<QString, QString>& properties)
{
    if (_open.handler.write)
        return _open.handler.write();
    const LocalFile file = fileFor(name);
    if (!file)
        throw Error(u"%1 can't be written"_s.arg(name));
    // Both are asked before the write, because afterwards the file exists. A file that is new, or
    // replaced by the server's newer state, holds nothing unsent; otherwise changes that the
    // server still lacks keep it from being noted as sent.
    const bool isFromServer = !file.exists() || _open.isFileOutdated;
    const bool isSent = isFromServer || ownFiles::newsIn(file, model().strDocId()).isEmpty();
    AIRWebUtils::doFileZip(_temporaryFolder, file.folder(), file.name());
    // The new mark keeps our own write from counting as one by another program. Fields not named
    // here fall back to their defaults, isFileOutdated among them, so originalId has to be carried
    // over by hand.
    _open = { .file = file, .mark = { file.folder(), file.name() }, .originalId = _open.originalId };
    if (!model().strDocId().isEmpty())
        ownFiles::tie(file, model().strDocId(), ownFiles::Tie::Joined);
    if (!model().strDocId().isEmpty() && isSent)
        ownFiles::noteSent(file);
    // A file that had to take another name is listed under that one, such as Plan 2, so that it
    // can be told from the Plan beside it.
    _recent.add(validateDocName(name) == validateDocName(file.name()) ? name : file.name(), file, properties);
}

void AIRWebController::updateLocalFileData(const FileRecords& records)
{
    updateFolderContent(records, _temporaryFolder);
    updateLocalFile(model().strDocName());
}

bool AIRWebController::ownsFile() const
{
    return !_open.file || isOurs(_open.file);
}

void AIRWebController::initDocumentLocalSave()
{
    if (_open.isFileOutdated || !_open.file.exists())
        updateLocalFile(_open.file ? _open.file.name() : model().strDocName());
}

// --- A save

void AIRWebController::initFileSave(const SaveRequest& save)
{
    if (save.saveAs || save.fileName.isEmpty())
        return browseFileSave(save);
    if (!mayChange() || _open.isOnlyToRead)
        dispatch<UIEvent>(EVENT_SAVE_FAILED, Reply::fault(STR_NO_READ_PERMISSION, u"This document may only be read"_s).record);
    else if (writeLocally(save))
        deliver(save);
}

bool AIRWebController::attemptSave(const std::function<void()>& write)
{
    // Runs write at once, so lambdas may capture by reference. An Error becomes EVENT_SAVE_FAILED
    // here, and a caller that gets false must stop without reporting it again.
    try {
        write();
        return true;
    } catch (const Error& error) {
        dispatch<UIEvent>(EVENT_SAVE_FAILED, Reply::fault(ValidateResponse::STR_LOCAL_FAILURE, error.message()).record);
        return false;
    }
}

offlineQueue::Origin AIRWebController::originOf(const SaveRequest& save) const
{
    if (_documentFiles.isEmpty())
        return {};
    const QString mainFile = _documentFiles.first().path + _documentFiles.first().fileName;
    // Must be read before updateFolderContent() changes the folder, or both marks would describe
    // the new text. A save that brings only a picture leaves the main file out of its records, and
    // textBefore and textAfter are then equal.
    const QByteArray before = _temporaryFolder.read(mainFile).value_or(QByteArray());
    const auto written = std::ranges::find(save.records, mainFile, &FileRecord::fileName);
    return { .revision = DocPermissionEnforcer::instance().timestamp,
        .textBefore = offlineQueue::markOf(before),
        .textAfter = offlineQueue::markOf(written == save.records.end() ? before : written->content().value_or(before)),
        .file = (_open.handler.write ? _open.file : fileFor(save.fileName)).path() };
}

// The queue comes first: a file that was ahead of it after a crash would hold changes that the server never hears of.
bool AIRWebController::writeLocally(const SaveRequest& save)
{
    const QString documentId = model().strDocId();
    const bool isQueued = !documentId.isEmpty() && mustWait(save);
    return attemptSave([&] {
        const offlineQueue::Origin origin = isQueued ? originOf(save) : offlineQueue::Origin();
        if (isQueued)
            offlineQueue::add(documentId, save.changed, origin);
        if (save.records.isEmpty() && _open.file.exists()) // it only goes to the server
            return;
        try {
            updateFolderContent(save.records, _temporaryFolder);
            updateLocalFile(save.fileName);
        } catch (const Error&) {
            // The entry just added is the last one. It has to go again, or the server would later
            // receive a save that was reported as failed.
            if (isQueued)
                offlineQueue::remove(offlineQueue::savesOf(documentId).last());
            throw;
        }
        if (isQueued)
            ownFiles::noteSaved(_open.file, origin.textAfter);
        // Only a save that waits alone, with a recent word of the server, is marked as fresh;
        // behind an older one it has to wait its turn. announceStatus() clears the marks when the
        // connection goes.
        const QList<Folder> waiting = isQueued ? offlineQueue::savesOf(documentId) : QList<Folder>();
        if (waiting.size() == 1 && reachesServer() && isFresh(DocPermissionEnforcer::instance().serversWordAt)) // it goes at once
            _freshSaves.insert(waiting.first().path());
    });
}

void AIRWebController::deliver(const SaveRequest& save)
{
    const bool isOnServer = !model().strDocId().isEmpty();
    if (!isOnServer)
        model().setStrDocName(_open.file.name());
    const auto refuse
        = [this](const QString& type, const QString& reason) { dispatch<UIEvent>(EVENT_SAVE_FAILED, Reply::fault(type, reason).record); };
    if (!isOnServer && save.toServer && !model().isNetStatus)
        return refuse(SessionConstants::STR_MSG_CHECK_CONNECTION, u"The server is away, so the document was not uploaded"_s);
    // After a pack the mark is new, so this matters for a save without records, which would upload
    // the file as it lies on the disk.
    if (!isOnServer && save.toServer && isFileChangedElsewhere())
        return refuse(ValidateResponse::STR_LOCAL_FAILURE, u"Another program has changed %1: open it anew first"_s.arg(_open.file.name()));
    // Asked again after writeLocally(): a save queued there now waits, so it is complete on the
    // device and leaves with the replay. The direct ways below are for saves that find none
    // waiting before them.
    if (mustWait(save))
        return completeOnDevice(save);
    if (!isOnServer)
        return _open.handler.write ? completeOnDevice(save) : uploadFirst(save);
    if (!model().boolServiceDoc || !_appStage || !_appStage->stage())
        return sendToServer(save, WriteBack::No);
    const auto answered = [this, save](Event& event) {
        sendToServer(save, static_cast<CloseEvent&>(event).detail == CustomAlert::YES ? WriteBack::Yes : WriteBack::No);
    };
    CustomAlert::show(*_appStage->stage(),
        { .text = u"Would you like to save a copy of this file back to %1 ?"_s.arg(model().strExternalServiceName()),
            .title = u"Save to source"_s,
            .flags = CustomAlert::YES | CustomAlert::NO,
            .closeHandler = { this, answered } });
}

void AIRWebController::completeOnDevice(const SaveRequest& save)
{
    const bool isOnServer = !model().strDocId().isEmpty();
    if (isOnServer && save.toServer && reachesServer())
        replayOfflineSaves();
    // Sent without waiting for the end of the replay. The keys funcCall and funcArgs differ from
    // those of callbackOf(), so listeners have to know both forms.
    dispatch<UIEvent>(EVENT_SAVE_COMPLETE, record({ { u"funcCall"_s, save.callback }, { u"funcArgs"_s, save.arguments } }));
}

// The file is written once more, with the identity that the server gave it.
void AIRWebController::uploadFirst(const SaveRequest& save)
{
    const auto identified = [this, save](Event& event) {
        if (dataOf(event)[u"result"_s].toText() != ManageConstants::STR_SUCCESS)
            dispatch<UIEvent>(EVENT_SAVE_FAILED, dataOf(event)[u"serverresult"_s]);
        else if (attemptSave([this] { updateLocalFile(_open.file.name()); }))
            completeServerSave(save);
    };
    // The order counts: the identifier is set first, then the permissions are fetched, and only
    // then is the file packed again, so that updateLocalFile() can tie it to the document.
    // Clearing originalId ends the question whether it is a copy.
    importFileToWeb(u"pptl"_s, _open.file, { this, [this, identified](const QString& documentId) {
                                                model().setStrDocId(documentId);
                                                _open.originalId.clear();
                                                listenOnce(DocPermissionEnforcer::instance(), { EVENT_PERMISSION_LOADED }, { this, identified });
                                                DocPermissionEnforcer::instance().getDocumentPermissions(documentId);
                                            } });
}

void AIRWebController::sendToServer(const SaveRequest& save, WriteBack writeBack)
{
    const auto saver = _saver = make<UpdateDocumentXML>();
    saver->saveServiceName = saveServiceName;
    saver->addEventListener(EVENT_SAVE_COMPLETE, { this, [this, save](Event&) { completeServerSave(save); } });
    saver->addEventListener(EVENT_SAVE_FAILED, { this, [this](Event& event) { dispatch<UIEvent>(EVENT_SAVE_FAILED, dataOf(event)); } });
    saver->saveAllChanges(model().strDocId(), save.changed, writeBack, model().boolServiceDoc ? Form() : save.variables);
}

void AIRWebController::completeServerSave(const SaveRequest& save)
{
    const Ref<Record> answer = callbackOf(save); // the saver's listener holds the request
    _saver = nullptr;
    dispatch<UIEvent>(EVENT_SAVE_COMPLETE, answer);
}

void AIRWebController::initDocumentGUIDSave(const FileRecords& records)
{
    if (!records.isEmpty() && mayChange())
        make<UpdateDocumentFilesZip>(model().strDocId())->initSave(records);
}

// --- A copy and its original

bool AIRWebController::isUndecidedCopy() const
{
    return keepsQueue && reachesServer() && !_open.originalId.isEmpty() && ownFiles::tieOf(_open.file, _open.originalId) == ownFiles::Tie::Unknown;
}

void AIRWebController::findOriginal(const Callback<const Xml&>& found)
{
    // The identifier is kept from the time of asking. If a document with another original is open
    // when the answer comes, or the user may not edit, found gets an empty Xml, as after a
    // failure.
    const auto answered = [this, found, original = _open.originalId](const Reply& reply) {
        const Xml info = reply.isSuccess() ? reply.xml() : Xml();
        const bool mayEdit = info.child(u"permissions"_s).attribute(u"edit"_s) == u"true"_s;
        found(mayEdit && original == _open.originalId ? info : Xml());
    };
    DocPermissionEnforcer::ask(_open.originalId, { this, answered });
}

void AIRWebController::keepAlone()
{
    // From now on isKeptFor() says no for this file, so it opens as a document of its own, and
    // isUndecidedCopy() no longer holds for it.
    ownFiles::tie(_open.file, _open.originalId, ownFiles::Tie::Alone);
}

void AIRWebController::joinOriginal(const Xml& docInfo, const ChangedData& whole)
{
    const QString original = std::exchange(_open.originalId, {});
    ownFiles::tie(_open.file, original, ownFiles::Tie::Joined);
    model().setStrDocId(original);
    DocPermissionEnforcer::instance().take(docInfo);
    attemptSave([&] {
        // A request without records makes textAfter the mark of the main file as it lies in the
        // working folder, which is the copy's present text.
        offlineQueue::Origin origin = originOf({ .fileName = model().strDocName() });
        origin.textBefore.clear(); // the server has never had the copy's text
        offlineQueue::add(original, whole, origin);
        ownFiles::noteSaved(_open.file, origin.textAfter);
    });
    replayOfflineSaves();
}

// --- Under another name

void AIRWebController::browseFileSave(const SaveRequest& save)
{
    const QString extension = model().appFileExtension();
    _saveBridge = nullptr;
    if (!model().boolMacAppStoreVersion || !isClassRegistered(SaveDataMac::extensionId)) { // without its extension nobody would answer
        const FileQuestion question { FileQuestion::Purpose::Save, save.saveAs ? u"Save As"_s : u"Save"_s, { { extension, u"*."_s + extension } },
            extension };
        return fileDialog::ask(question, { this, [this, save](const QString& path) { saveCopy(save, path); } });
    }
    const auto bridge = _saveBridge = make<SaveDataMac>();
    bridge->addEventListener(
        SaveExtension::StatusEvent, { this, [this, save](Event& status) { saveCopy(save, dataOf(status)[u"path"_s].toText()); } });
    bridge->saveFileBa(extension);
}

// The copy is nobody's but the user's. Where it can't be written, the original stays the open document.
void AIRWebController::saveCopy(SaveRequest save, const QString& path)
{
    if (path.isEmpty()) {
        dispatch<UIEvent>(EVENT_SAVE_CANCELLED, callbackOf(save));
        return;
    }
    // Kept for the way back: the identity for resume(), and the content of the permissions file,
    // which is removed before the pack so that the copy doesn't carry it.
    const Identity original = identity();
    const auto docInfo = _temporaryFolder.read(DocPermissionEnforcer::fileName);
    _chosenFile = LocalFile(validateDocName(path) + u'.' + model().appFileExtension());
    // A bare _open drops the original's handler, so updateLocalFile() packs the folder into a file
    // instead of calling the handler's write().
    _open = { .file = _chosenFile };
    save.fileName = _open.file.name();
    save.variables = {};
    const bool isWritten = attemptSave([&] {
        try {
            _temporaryFolder.remove(DocPermissionEnforcer::fileName);
            updateFolderContent(save.records, _temporaryFolder);
            updateLocalFile(save.fileName);
        } catch (const Error&) {
            if (docInfo)
                _temporaryFolder.write(DocPermissionEnforcer::fileName, *docInfo);
            resume(original);
            throw;
        }
    });
    if (!isWritten)
        return;
    goOnIn(_open.file, _open.mark);
    deliver(save);
}

void AIRWebController::goOnIn(const LocalFile& file, const FileMark& mark)
{
    _temporaryFolder.remove(DocPermissionEnforcer::fileName);
    // resume() serves for a fresh start as well: no identifier, no timestamp and all five
    // permissions granted, as no server rules over this file.
    resume({ .open = { .file = file, .mark = mark },
        .documentId = {},
        .name = file.name(),
        .permissions = { true, true, true, true, true },
        .docInfo = {},
        .timestamp = {} });
    // Not part of the identity, so it is reset here; otherwise a later save could ask to write
    // back to the original's service.
    model().boolServiceDoc = false;
}

} // namespace rillex::suite
