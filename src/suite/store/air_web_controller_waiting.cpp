#include "runtime/object/attempt.h"
#include "runtime/storage/storage.h"
#include "suite/model/manage_model.h"
#include "suite/requests/time_stamp.h"
#include "suite/requests/ui_event.h"
#include "suite/store/air_web_controller.h"
#include "suite/store/air_web_utils.h"
#include "suite/store/offline_update_controller.h"
#include "suite/store/own_files.h"

// The saves that wait for the server.
namespace rillex::suite {

using namespace AIRWebConstants;

static void noteRevision(const QString& documentId, const QString& revision)
{
    if (documentId != ManageModel::instance().strDocId())
        return;
    DocPermissionEnforcer::instance().timestamp = revision;
    DocPermissionEnforcer::instance().serversWordAt = TimeStamp::getTimeStamp();
}

void AIRWebController::replayOfflineSaves()
{
    _replaysAgain = bool(_replay);
    if (_replay)
        return;
    const auto replay = _replay = make<OfflineUpdateController>();
    replay->saveServiceName = saveServiceName;
    replay->documentFiles = _documentFiles;
    replay->isFresh = [this](const Folder& save) { return _freshSaves.contains(save.path()); };
    replay->setApart = [this](const QString& documentId, const Xml& docInfo) { setApart(documentId, docInfo); };
    replay->accepted = { this, [this](const Folder& save) {
                            _freshSaves.remove(save.path()); // a later one may get its name
                            offlineSaveAccepted();
                        } };
    replay->alteredTextCame = &noteRevision; // else the next save would take one's own text for somebody else's
    replay->revisionCame = { this, [](const QString& documentId, const QString& revision, const LocalFile& file, const QString& text) {
                                ownFiles::noteRevision(file, documentId, revision, text);
                                offlineQueue::setRevision(documentId, revision);
                                noteRevision(documentId, revision);
                            } };
    replay->initOfflineUpdate({ this, &AIRWebController::replayEnded }, ManageModel::instance().strDocId());
}

void AIRWebController::replayEnded(const Value& failure)
{
    _replay = nullptr;
    _freshSaves.clear(); // what failed must wait, and so must what somebody has left by signing out
    if (_replaysAgain)
        return replayOfflineSaves();
    const bool proceeds = std::exchange(_proceedsAfterReplay, false);
    dispatch<UIEvent>(EVENT_OFFLINE_UPDATE_ENDED, failure);
    if (proceeds)
        loginProceed();
}

// What the file of a save holds besides the save itself. It may be gone, or damaged since.
static void unpackBeside(const LocalFile& file, const Folder& target)
{
    const Folder asFolder(file.path());
    if (!asFolder.exists()) {
        attempt(u"reading "_s + file.name(), [&] { AIRWebUtils::doFileUnzip(file.folder(), file.name(), target); });
        return;
    }
    for (const QString& name :
        AIRWebUtils::findNamedFiles(tryParseXml(AIRWebUtils::readFile(asFolder, u"content.xml"_s).value_or(QString())), asFolder))
        asFolder.copyScratch(name, target, name);
}

// People look for it beside the file that they have opened.
LocalFile AIRWebController::writeApart(const Folder& draft, const Folder& folder, const QString& name) const
{
    if (folder.exists()) {
        const LocalFile file = newFile(folder, name);
        if (attempt(u"writing beside a document"_s, [&] { AIRWebUtils::doFileZip(draft, file.folder(), file.name()); }))
            return file;
    }
    const LocalFile file = newFile(documentsDirectory, name);
    AIRWebUtils::doFileZip(draft, file.folder(), file.name());
    return file;
}

// What waited becomes a document of its own, since somebody else has changed the original meanwhile. Where that is open, its host asks
// before the next save replaces what the server has now.
void AIRWebController::setApart(const QString& documentId, const Xml& docInfo)
{
    const QString name = docInfo.child(u"document"_s).attribute(u"name"_s);
    const QList<Folder> saves = offlineQueue::savesOf(documentId);
    const Folder draft = Storage::current().application.folder(u"OfflineData.apart"_s);
    if (!draft.remove() || !draft.create())
        throw Error(u"%1 can't be written"_s.arg(draft.path()));
    const LocalFile original(offlineQueue::originOf(saves.last()).file);
    unpackBeside(original, draft);
    QStringList unsent;
    for (const Folder& save : saves) {
        const FileRecords files = offlineQueue::filesOf(offlineQueue::read(save));
        writeFileRecords(files, draft);
        for (const FileRecord& file : files)
            unsent += file.fileName;
    }
    draft.remove(DocPermissionEnforcer::fileName);

    const LocalFile file = writeApart(draft, original.folder(), name + u" (my changes)"_s);
    draft.remove();
    _recent.add(file.name(), file);
    ownFiles::noteUnsent(original, unsent);
    for (const Folder& save : saves) {
        offlineQueue::remove(save);
        _freshSaves.remove(save.path());
    }
    noteRevision(documentId, DocPermissionEnforcer::revisionIn(docInfo));
    const QString message = u"Somebody else has changed %1. What was saved here meanwhile is now in %2."_s.arg(name, file.name());
    dispatch<UIEvent>(EVENT_SAVES_SET_APART, record({ { u"docId"_s, documentId }, { u"file"_s, file.path() }, { u"message"_s, message } }));
}

} // namespace rillex::suite
