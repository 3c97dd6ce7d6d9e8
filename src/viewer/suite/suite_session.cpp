/*
 * Carries one document of the suite through the viewer: it sets up storage and sign-in, opens the
 * document, fetches pictures it lacks, saves it and follows its saves to the server. Most steps
 * end in an event of _controller, whose listener starts the next. An opening runs from openPath
 * through readContent to documentLoaded, which takes in waiting saves, fetches media and ends in
 * finishOpening. A save hands its request to the controller and then replays the queue, whose
 * outcome reaches replayEnded and deliveryFailed. These paths share _parts for the shown text,
 * _unpackaged for media that the document's file still lacks, and _refusal for the server's last
 * objection.
 */
#include "viewer/suite/suite_session.h"

#include "runtime/host/invocations.h"
#include "runtime/net/http.h"
#include "runtime/object/attempt.h"
#include "runtime/paint/png.h"
#include "runtime/storage/scratch_folder.h"
#include "runtime/storage/stored_record.h"
#include "runtime/xml/document_parts.h"
#include "suite/constants/jw_event_constants.h"
#include "suite/constants/manage_constants.h"
#include "suite/model/manage_model.h"
#include "suite/panels/custom_alert.h"
#include "suite/requests/apps_info_controller.h"
#include "suite/requests/command.h"
#include "suite/requests/suite_request.h"
#include "suite/requests/ui_event.h"
#include "suite/requests/validate_login.h"
#include "suite/requests/validate_response.h"
#include "suite/store/air_web_utils.h"
#include "suite/store/offline_queue.h"
#include "suite/store/own_files.h"

namespace rillex::viewer {

using namespace suite;
using namespace AIRWebConstants;

static const QString contentName = u"content.xml"_s;
static const QString manifestName = u"META-INF/manifest.xml"_s;

static ManageModel& model()
{
    return ManageModel::instance();
}

// Written on a successful login that brings a password, and read by signInAgain to repeat that
// login without asking anybody.
static Ref<StoredRecord> storedAccount()
{
    return StoredRecord::open(ManageConstants::SO_USER_DATA, Secrecy::Sealed);
}

// Whole files, so that sending them twice does no harm.
static ChangedData changesOf(const DocumentParts& parts)
{
    ChangedData changed { Xml::element(u"changes"_s) };
    for (const auto& [path, xml] : { std::pair(contentName, parts.content), std::pair(manifestName, parts.manifest) }) {
        // A document without a manifest yields a single file element rather than an empty second
        // one.
        if (!xml)
            continue;
        Xml file = changed.changes.append(u"file"_s);
        file.setAttribute(u"path"_s, path);
        file.setText(xml.toString());
    }
    return changed;
}

// --- The start

SuiteSession::SuiteSession()
{
    const Folder home = _outerStorage.application.folder(u"viewer"_s);
    const Folder lasting = _outerStorage.application.folder(u"viewer-suite"_s);
    // Whoever gets this lock works in the lasting folder. A further viewer gets no lock and works
    // in a scratch folder of its own, but shares the settings and the docs folder.
    _firstViewer = FolderLock::take(lasting);
    Storage own = _outerStorage;
    own.settings = _outerStorage.application;
    own.application = _firstViewer ? lasting : claimScratchFolder(home);
    Storage::setCurrent(own);
    if (!_firstViewer)
        ownFiles::learnFrom(lasting);

    model().strAppType = ManageConstants::APP_TYPE_PRESENTATION;
    model().appVersionType = ManageConstants::APP_VERSION_AIR;
    _controller = make<AIRWebController>();
    _controller->appName = u"viewer"_s;
    _controller->documentsDirectory = lasting.folder(u"docs"_s); // what is saved outlasts a second viewer's storage
    // Two viewers must not work on one queue, so only the holder of the lock keeps it. mayEdit and
    // isReadOnly hold a second viewer back from a server's document accordingly.
    _controller->keepsQueue = bool(_firstViewer);
    _controller->setDocumentFile(contentName, {});
    _controller->setDocumentFile(u"manifest.xml"_s, u"META-INF/"_s);
    _controller->setTemporaryFolder(AIRWebUtils::workingFolder());
    _controller->checkContent = [this](const Value& xmlData) { readContent(xmlData); };
    // An accepted save proves the session good, so a later time-out may renew it once more. While
    // other saves of this document still wait, the refusal stays, as it may be about one of those.
    _controller->offlineSaveAccepted = { this, [this] {
                                            _hasRenewedSession = false;
                                            if (offlineQueue::holds(model().strDocId()))
                                                return;
                                            _refusal.clear();
                                            deliveryChanged();
                                        } };
    // All of this belongs to the document that is being left. An original or a set-apart file that
    // survived here would be offered for the next one.
    _controller->addEventListener(EVENT_DOC_LOAD_INIT, { this, [this](Event&) {
                                                            _awaitsWriteBack = false;
                                                            _isWritingBack = false;
                                                            _refusal.clear();
                                                            _original = {};
                                                            _looksForOriginal = false;
                                                            _apart = {};
                                                        } });
    _controller->addEventListener(EVENT_DOC_XML_LOADED, { this, &SuiteSession::documentLoaded });
    // Comes both when the net goes and when it returns; signInAgain itself turns back while there
    // is none.
    _controller->addEventListener(EVENT_NET_STATUS_CHANGE, { this, [this](Event&) { signInAgain(); } });
    AppsInfoController::instance().addEventListener(JWEventConstants::EVENT_APPS_INFO_COMPLETE, { this, [this](Event&) {
                                                                                                     _knowsServer = true;
                                                                                                     signInAgain();
                                                                                                 } });
    _controller->addEventListener(EVENT_OFFLINE_UPDATE_ENDED, { this, &SuiteSession::replayEnded });
    _controller->addEventListener(EVENT_SAVES_SET_APART, { this, &SuiteSession::savesSetApart });
    for (const QString& type : { EVENT_SAVE_COMPLETE, EVENT_SAVE_FAILED })
        _controller->addEventListener(type, { this, &SuiteSession::writeBackEnded });
    // A failed login matters here only if replayEnded asked for it to rescue a delivery. The flag
    // is used up, so the failure of somebody else's later login isn't told as a failed save.
    ValidateLogin::instance().addEventListener(JWEventConstants::EVENT_LOGIN_FAILURE, { this, [this](Event& event) {
                                                                                           if (std::exchange(_hasRenewedSession, false))
                                                                                               deliveryFailed({ dataOf(event) });
                                                                                       } });
    ValidateLogin::instance().addEventListener(
        JWEventConstants::EVENT_LOGIN_SUCCESS, { this, [](Event& event) {
                                                    // A login without a password leaves the stored
                                                    // account as it was. The site is kept with it, so
                                                    // that the account can be matched with the server it
                                                    // belongs to.
                                                    if (const Value login = dataOf(event); login[u"password"_s].toFlag())
                                                        storedAccount()->set({ { u"userName"_s, login[u"userName"_s] },
                                                            { u"userPass"_s, login[u"password"_s] }, { u"site"_s, siteOf(model().serviceAddress) } });
                                                } });
}

// The first viewer clears just its working folder, since its storage has to last; a further one
// drops its whole scratch storage. This must come before the outer storage is put back, or
// storage() would name that one.
SuiteSession::~SuiteSession()
{
    (_firstViewer ? AIRWebUtils::workingFolder() : storage()).remove();
    Storage::setCurrent(_outerStorage);
}

void SuiteSession::start(const Callback<>& started)
{
    // The event may come more than once, but started runs only the first time. _isStarted also
    // opens the way for signInAgain, which refuses until then.
    _controller->addEventListener(EVENT_APPLICATION_INIT_COMPLETE, { this, [this, started](Event&) {
                                                                        if (!std::exchange(_isStarted, true))
                                                                            started();
                                                                    } });
    invocations::add({}); // without a file: what the viewer opens need not be of the suite's own kind
    _controller->initApplication();
}

// --- The session

bool SuiteSession::signInAgain()
{
    // Answers true if a login is under way or has now been sent, so true doesn't mean that it
    // succeeded. A login already running is awaited, and the stored account is tried only if that
    // one fails.
    if (ValidateLogin& signIn = ValidateLogin::instance(); signIn.isUnderWay()) { // maybe somebody else's
        signIn.whenAnswered({ this, [this] {
                                 if (!ValidateLogin::instance().isLoggedIn)
                                     signInAgain();
                             } });
        return true;
    }
    const Ref<StoredRecord> account = storedAccount();
    // The stored password is sent only when all of this holds. Several events call here in no
    // fixed order, and the one that fulfils the last condition gets through.
    if (!_isStarted || !_knowsServer || !model().isNetStatus || account->isEmpty() || !AIRWebController::isAccountOfThisServer())
        return false;
    ValidateLogin::instance().loginUser((*account)[u"userName"_s].toText(), (*account)[u"userPass"_s].toText());
    return true;
}

// The answer is never empty, because an empty _refusal means that nothing was refused.
static QString reasonOf(const Value& failure)
{
    const QString reason = failure[u"message"_s].toText();
    return reason.isEmpty() ? u"The server has refused it"_s : reason;
}

void SuiteSession::replayEnded(Event& event)
{
    const Reply failure { dataOf(event) };
    if (!offlineQueue::holds(model().strDocId()))
        _refusal.clear();
    // No record means that the replay went well. Only then may a service's document be written
    // back, since the server needs the new state first.
    if (failure.record.isNone()) {
        _isRetrying = false;
        const bool isOwnSave = _savedBy.isEmpty() || _savedBy == model().strUserId(); // else the next person would be asked
        // The order of the tests counts: without a login the wish to write back is left standing
        // for a later replay. With one it is used up, even if the save was another person's.
        if (ValidateLogin::instance().isLoggedIn && std::exchange(_awaitsWriteBack, false) && isOwnSave) {
            // Set before the save begins, because writeBackEnded ignores an ending that comes
            // while this is false.
            _isWritingBack = true;
            _controller->initFileSave({ .toServer = true, .fileName = model().strDocName() }); // which asks
        }
        return deliveryChanged();
    }
    const bool isTimeOut = failure.record[u"type"_s].toText() == ValidateResponse::STR_SESSION_TIME_OUT;
    // One renewal for each run of time-outs: the first sets the flag and signs in, a second
    // directly after it finds the flag set, clears it and is reported. Without this a server that
    // keeps ending sessions would cause logins without end.
    _hasRenewedSession = isTimeOut && !_hasRenewedSession && signInAgain();
    if (!_hasRenewedSession)
        deliveryFailed(failure);
}

// A server that fails for a moment is asked again, and people are told only once.
void SuiteSession::deliveryFailed(const Reply& failure)
{
    constexpr double pause = 60'000;
    // The first failure finds _isRetrying false and is told. The retry sets it, so if that fails
    // too, it stays quiet and only starts the pause again. A refusal is told each time and starts
    // no retry, since asking again wouldn't change the answer.
    const bool isKnown = std::exchange(_isRetrying, false) && !failure.isRefusal();
    if (!failure.isRefusal())
        _retry.start(pause, { this, &SuiteSession::retry });
    // A lost connection is no verdict on the save, so it leaves _refusal alone and has the net's
    // state looked at instead.
    if (failure.isConnectionLost()) {
        _controller->checkNetStatus();
    } else {
        const QString reason = reasonOf(failure.record);
        log(u"A save still waits for the server: "_s + reason);
        const Value document = failure.record[u"docId"_s]; // none where no save gets through
        // A failure that names no document concerns this one only if it has a save waiting. One
        // that names another document is logged but not shown as this one's refusal.
        if (document.isNone() ? offlineQueue::holds(model().strDocId()) : document.toText() == model().strDocId())
            _refusal = reason;
    }
    if (!isKnown)
        deliveryChanged();
}

void SuiteSession::retry()
{
    if (!model().isNetStatus || !ValidateLogin::instance().isLoggedIn) // the saves go when that changes
        return;
    // Must be set before the replay, as deliveryFailed reads it to tell a repeated failure from a
    // new one.
    _isRetrying = true;
    _controller->replayOfflineSaves();
}

void SuiteSession::writeBackEnded(const Event& event)
{
    // Ordinary saves end with the same two events; the flag singles out the one that replayEnded
    // began.
    if (!std::exchange(_isWritingBack, false))
        return;
    if (event.type() == EVENT_SAVE_FAILED)
        _refusal = reasonOf(dataOf(event));
    deliveryChanged();
}

void SuiteSession::savesSetApart(const Event& event)
{
    const Value told = dataOf(event);
    // Kept for other documents as well; takeWord hands them out one by one, while
    // takeWordOfOpening picks those of the open document.
    _news.append({ told[u"docId"_s].toText(), told[u"message"_s].toText() });
    if (told[u"docId"_s].toText() == model().strDocId()) {
        // Where the open document's saves now lie. goOnApart moves over to that file, and a
        // successful save forgets it.
        _apart = LocalFile(told[u"file"_s].toText());
        _apartMark = { _apart.folder(), _apart.name() };
        _awaitsWriteBack = false; // the server holds somebody else's
    }
    deliveryChanged();
}

// --- A copy and its original

void SuiteSession::askAboutOriginal()
{
    if (_original || _looksForOriginal || !_controller->isUndecidedCopy())
        return;
    // Keeps a second search from starting while one runs, and lets delivery() say that a question
    // may still come.
    _looksForOriginal = true;
    _controller->findOriginal({ this, [this](const Xml& docInfo) {
                                   _looksForOriginal = false;
                                   // If no original is found this stays empty and takeWord asks
                                   // nothing. deliveryChanged is still due, because the search has
                                   // ended.
                                   _original = docInfo;
                                   deliveryChanged();
                               } });
}

static FileRecords mediaNamedIn(const Xml& content, const Folder& working, const std::function<bool(const QString& name)>& isWanted)
{
    FileRecords files;
    for (const QString& name : AIRWebUtils::findNamedFiles(content, working)) {
        if (isWanted(name))
            files.append({ name, AIRWebUtils::readBytes(working, name) });
    }
    return files;
}

void SuiteSession::decideAboutOriginal(bool replacesIt)
{
    // Taken out before anything else, so that takeWord can't put the same question again.
    const Xml original = std::exchange(_original, {});
    if (!replacesIt) {
        _controller->keepAlone();
        return deliveryChanged();
    }
    // The original may lack any part of this copy, so everything goes along: text, manifest and
    // all media the text names, not just what changed last.
    ChangedData whole = changesOf(_parts);
    const auto all = [](const QString&) { return true; };
    if (const FileRecords files = mediaNamedIn(_parts.content, _controller->temporaryFolder(), all); !files.isEmpty())
        whole.files = files;
    _controller->joinOriginal(original, whole);
    // Comes after the joining, which may make this a service's document, and before
    // _awaitsWriteBack, which is taken from what it finds out.
    noteService();
    _savedBy = model().strUserId();
    _awaitsWriteBack = model().boolServiceDoc;
    deliveryChanged();
}

// News goes first, one piece at a time, and is gone once taken. The question about the original is
// only shown here: it comes again on each call until decideAboutOriginal has run.
std::optional<Word> SuiteSession::takeWord()
{
    if (!_news.isEmpty())
        return Word { _news.takeFirst().text, { { u"OK"_s } } };
    if (!_original)
        return {};
    const auto answer = [this](bool replacesIt) { return Callback<>(this, [this, replacesIt] { decideAboutOriginal(replacesIt); }); };
    const QString name = _original.child(u"document"_s).attribute(u"name"_s);
    return Word { u"This is a copy of %1. Replace that on the server too, also if it has been changed there since?"_s.arg(name),
        { { u"Replace"_s, answer(true), true }, { u"Only this file"_s, answer(false) } } };
}

std::optional<Word> SuiteSession::takeWordOfOpening()
{
    // News of other documents stays in the list for takeWord.
    const auto own = std::ranges::find(_news, model().strDocId(), &News::documentId);
    if (own == _news.end())
        return {};
    return Word { _news.takeAt(own - _news.begin()).text, { { u"OK"_s } } };
}

// --- Opening

// Answers the content's text.
static QString unpackParts(const DocumentParts& parts, const Folder& working)
{
    const QString content = parts.content.toString();
    AIRWebUtils::unpack(working, contentName, content.toUtf8());
    if (parts.manifest)
        AIRWebUtils::unpack(working, manifestName, parts.manifest.toString().toUtf8());
    return content;
}

// What lay there stays beside it, as "lake (before 1).jpg": it may be a photo that lies nowhere else.
static void exchange(const QString& name, const Folder& working, const Folder& folder)
{
    const std::optional<QByteArray> old = folder.read(name);
    // With an old file that can be read, equal bytes end it here. Without one, only a name that is
    // free in the folder goes on, and then nothing has to be kept.
    if (old ? old == working.read(name) : folder.has(name)) // what can't be read can't be kept either
        return;
    const qsizetype dot = name.lastIndexOf(u'.');
    // A dot counts only behind the last slash: "a.b/lake" has no ending and becomes "a.b/lake
    // (before 1)". With neither dot nor slash both searches give -1, and the whole name is taken.
    const qsizetype end = dot > name.lastIndexOf(u'/') ? dot : name.size();
    const auto kept = [&](int number) { return name.left(end) + u" (before %1)"_s.arg(number) + name.mid(end); };
    int number = 1;
    // If "lake (before 1).jpg" holds other bytes, number 2 is tried; if it holds the very same
    // ones, that name is used again and no further copy piles up.
    while (folder.has(kept(number)) && folder.read(kept(number)) != old) // else a save that broke off has kept it
        ++number;
    // The old bytes are written first. If that fails, the copy isn't tried and the file keeps its
    // content.
    if ((old && !folder.write(kept(number), *old)) || !working.copy(name, folder, name))
        throw Error(u"%1 can't be written"_s.arg(name));
}

void SuiteSession::openPath(const QString& path)
{
    const auto package = make<PackageStore>(path);
    // The controller calls these three when it needs them, and they share one package, so that
    // write and isChangedElsewhere judge the same file.
    const auto unpack = [this, path, package](const Folder& working) {
        // What is noted here and in the next two lines waits for documentLoaded, which takes it
        // away again.
        _path = path;
        _inFile = package->open(working);
        _textInFile = unpackParts(_inFile, working);
        if (const Folder asFolder(path); asFolder.has(DocPermissionEnforcer::fileName))
            asFolder.copyScratch(DocPermissionEnforcer::fileName, working, DocPermissionEnforcer::fileName);
        _controller->doPermissionCheckHandler();
    };
    const auto write = [this, path, package] {
        if (!_isSaving) // what only goes on to the server must not undo what another program has done to the file since
            return;
        const Folder asFolder(path);
        // Pictures go before the text: if one can't be exchanged, the error leaves the old text in
        // the folder and _exchanged filled, so the next save tries again.
        for (const QString& name : asFolder.exists() ? _exchanged : QStringList()) // else their old ones would go to the server one day
            exchange(name, _controller->temporaryFolder(), asFolder);
        _exchanged.clear();
        package->save(_parts, _unpackaged);
        if (asFolder.exists()) // only now: it tells which revision the text beside it is from, also when people put an older folder back
            _controller->temporaryFolder().copy(DocPermissionEnforcer::fileName, asFolder, DocPermissionEnforcer::fileName);
        _unpackaged.clear();
        _isFileUnseen = false;
    };
    // _isFileUnseen covers what the package can't know: that the shown text or a picture came from
    // elsewhere and differs from what the file holds.
    const auto isChangedElsewhere = [this, package] { return _isFileUnseen || package->isChangedElsewhere(); };
    _controller->initOpenFile({}, AIRWebController::Where::Device, LocalFile(path), { unpack, write, isChangedElsewhere });
}

bool SuiteSession::isServersDocument(const QString& path) const
{
    return _controller->standsForOriginal(LocalFile(path));
}

void SuiteSession::readContent(const Value& xmlData)
{
    const QString content = xmlData[u'/' + contentName].toText();
    const Value manifest = xmlData[u'/' + manifestName];
    // The same text needs no second parsing. Reusing the parsed content also lets documentLoaded
    // see at once that the file's own text is shown.
    const bool isFromFile = _inFile.content && content == _textInFile;
    Budget xmlParts(Charge::DocumentParts);
    const DocumentParts parts { isFromFile ? _inFile.content : parseXml(content, xmlParts),
        manifest.isNone() ? Xml() : parseXml(manifest.toText(), xmlParts), _inFile.fileSize };
    // Thrown before _parts is touched, so a foreign document doesn't replace the content held so
    // far.
    if (parts.content.localName() != u"slides"_s)
        throw Error(u"It is no presentation"_s);
    _parts = parts;
}

void SuiteSession::documentLoaded(Event& event)
{
    const Value answer = dataOf(event);
    // All three are emptied here, whatever the answer. The openPath further down sets them anew,
    // and takeQueuedSaves calls readContent, which must no longer take the file's size for that of
    // a newer text.
    const QString path = std::exchange(_path, {});
    const Xml contentInFile = std::exchange(_inFile, {}).content;
    const QString textInFile = std::exchange(_textInFile, {});
    if (answer[u"result"_s].toText() == ManageConstants::STR_SUCCESS) {
        _package = path.isEmpty() ? nullptr : make<PackageStore>(path);
        _unpackaged.clear();
        _exchanged.clear();
        attempt(u"reading the saves that wait"_s, [this] { takeQueuedSaves(); });
        const bool isFromFile = contentInFile && contentInFile == _parts.content;
        const bool isOtherText = !isFromFile && textInFile != _parts.content.toString();
        // The file holds another text than the one shown, from the server or from a waiting save.
        // Until a save has written it, the file counts as changed elsewhere.
        _isFileUnseen = _package && !model().strDocId().isEmpty() && isOtherText;
        _isTextSaved
            = !model().strDocId().isEmpty() && (_controller->isFileOutdated() || ownFiles::holdsText(_controller->currentLocalFile(), shownText()));
        return fetchMissingFiles();
    }
    if (answer[u"serverResult"_s][u"type"_s].toText() == ValidateResponse::STR_SESSION_TIME_OUT)
        signInAgain();
    // A server that can't say what the user may do, or can't send the document, is as good as none: the file knows what it said last.
    const bool isServersFault = answer[u"message"_s].isNone() && answer[u"msg"_s].toText() != STR_NO_READ_PERMISSION;
    // The net is declared away for one more try, so that the file is opened by what it holds. If
    // that try fails too, the flag is already false, and the failure is told instead of starting a
    // third.
    if (!path.isEmpty() && isServersFault && std::exchange(model().isNetStatus, false)) {
        openPath(path);
        model().isNetStatus = true;
        return;
    }
    if (answer[u"msg"_s].toText() == STR_NO_READ_PERMISSION)
        return opened(u"You may not read this document"_s);
    const QString reason = answer[u"message"_s].toText() + answer[u"serverResult"_s][u"message"_s].toText();
    opened(reason.isEmpty() ? u"The document can't be loaded from its server now"_s : reason);
}

// They may have come from another copy of the document. The next save holds whole files, and would undo them unseen.
void SuiteSession::takeQueuedSaves()
{
    const Folder& working = _controller->temporaryFolder();
    // Kept by path, so where several saves wait, the text read last replaces the earlier ones.
    const auto texts = make<Record>();
    for (const Folder& waiting : offlineQueue::savesOf(model().strDocId())) {
        const ChangedData save = offlineQueue::read(waiting);
        for (const Xml& file : save.changes.elements(u"file"_s))
            texts->set(u'/' + file.attribute(u"path"_s), file.text());
        for (const FileRecord& picture : save.files.value_or(FileRecords())) {
            // Needed by the next save into the document's file, which doesn't have these pictures
            // yet.
            _unpackaged.append({ picture.fileName, {}, picture.content().value_or(QByteArray()) });
            AIRWebUtils::unpack(working, picture.fileName, _unpackaged.last().bytes);
        }
    }
    // Saves that brought no text leave the content as it was loaded.
    if (!texts->has(u'/' + contentName))
        return;
    readContent(texts);
    unpackParts(_parts, working);
}

// An empty reply or a proxy's page would stay in the document's file for good.
static bool isMedia(const Asset& file)
{
    const QByteArray start = file.bytes.left(64).trimmed();
    return !file.isFault() && !start.isEmpty() && !start.startsWith('<');
}

// An older state of the file, put back, has others under the same names.
static QString nameWithSize(const Folder& working, const QString& name)
{
    return u"%1 %2"_s.arg(working.details(name).value_or(FileDetails()).size).arg(name);
}

// One that the server lacks is missed, and named, when its slide is drawn. In a newer revision other pictures may have come under old names.
void SuiteSession::fetchMissingFiles()
{
    const Folder& working = _controller->temporaryFolder();
    const LocalFile file = _controller->currentLocalFile();
    const QString revision = DocPermissionEnforcer::instance().timestamp;
    const bool isOutdated = _controller->isFileOutdated();
    // Files already found equal to the server's at this revision, which needn't be fetched once
    // more. The list grows in fetch and is noted when all are through.
    _compared = isOutdated ? ownFiles::comparedWith(file, revision) : QStringList();
    const QStringList news = isOutdated ? _controller->unsentNews() : QStringList(); // the next save would send them
    _fetching.begin({ this, [this, file, revision] {
                         if (!_compared.isEmpty())
                             ownFiles::noteCompared(file, revision, _compared);
                         finishOpening();
                     } });
    // Without a net, or for a document without an id, nothing is fetched and the opening goes
    // straight on.
    for (const QString& name : model().isNetStatus && !model().strDocId().isEmpty() ? AIRWebUtils::findNamedFiles(_parts.content) : QStringList()) {
        // A film that is already here isn't loaded again just because the file is outdated, unless
        // it is among the news that the next save would send.
        const bool isKnownFilm = name.startsWith(AIRWebUtils::videosFolder) && !news.contains(name);
        if (!working.has(name) || (isOutdated && !isKnownFilm && !_compared.contains(nameWithSize(working, name))))
            fetch(name, name, _fetching.part());
    }
    // Comes after the last part was given out, so that finishOpening can't run while names are
    // still being gone through.
    _fetching.close();
}

// There a film may also lie beside the pictures.
void SuiteSession::fetch(const QString& name, const QString& nameThere, const Callback<>& fetched)
{
    const QString address = commandAddress(URL_GET_DOC_RESOURCE, { { u"docId"_s, model().strDocId() }, { u"fileName"_s, nameThere } });
    const auto arrived = [this, working = _controller->temporaryFolder(), name, nameThere, fetched](const Asset& file) {
        // A film that isn't found under its full name is asked for once more without the folder.
        // Then nameThere differs from name, so there is no third request.
        if (fetched && !isMedia(file) && nameThere == name && name.startsWith(AIRWebUtils::videosFolder))
            return fetch(name, name.sliced(AIRWebUtils::videosFolder.size()), fetched);
        // Read before the new bytes are written, or the comparison below would find the file equal
        // to itself.
        const std::optional<QByteArray> known = working.read(name);
        if (fetched && known == file.bytes)
            _compared += nameWithSize(working, name);
        if (fetched && isMedia(file) && working.writeScratch(name, file.bytes)) {
            _unpackaged.append({ name, {}, file.bytes });
            if (known != file.bytes) { // also where a photo of that name only lies beside the document
                _exchanged += name;
                // A picture that was merely missing has no known bytes and doesn't count. Only one
                // that lay here with other bytes makes the file differ from what is shown.
                _isFileUnseen |= known && _package; // it may have been exchanged there, not on the server
            }
        }
        // Called after a fault as well, because the opening waits for each part and has to go on
        // without this one.
        fetched();
    };
    sendSuiteRequest(address, std::nullopt, { this, arrived });
}

void SuiteSession::finishOpening()
{
    noteService();
    // Only the first viewer's storage lasts, and a document opened from a path already has its
    // place.
    if (!model().strDocId().isEmpty() && !_package && _firstViewer && _controller->ownsFile())
        attempt(u"keeping the document on this device"_s, [this] { keepOnDevice(); });
    _controller->isDocOpen = true;
    opened({});
}

// Has to be called again whenever the document's information may have changed: after opening,
// joining an original or going on in another file. Without an id it doesn't count as a service's
// document, whatever is named there.
void SuiteSession::noteService()
{
    const QString service = DocPermissionEnforcer::instance().xmlDocInfo.child(u"document"_s).attribute(u"service"_s);
    model().boolServiceDoc = !model().strDocId().isEmpty() && !service.isEmpty();
    model().setStrExternalServiceName(service);
}

void SuiteSession::keepOnDevice()
{
    const LocalFile file = _controller->currentLocalFile();
    // If a local file exists, only the fetched media have to be put into it; otherwise the
    // document is saved whole.
    if (file && !_unpackaged.isEmpty())
        _controller->updateLocalFile(file.name());
    else
        _controller->initDocumentLocalSave();
    _unpackaged.clear();
    // Noted after the saving, when the current local file is the one just written. documentLoaded
    // compares with this mark at a later opening.
    if (_isTextSaved)
        ownFiles::noteText(_controller->currentLocalFile(), shownText());
}

// A mark made from the text, not the text itself. Noting and comparing both go through here, so
// they can't drift apart.
QString SuiteSession::shownText() const
{
    return offlineQueue::markOf(_parts.content.toString().toUtf8());
}

bool SuiteSession::mayEdit() const
{
    if (model().strDocId().isEmpty())
        return !_controller->isOnlyToRead();
    return _firstViewer && DocPermissionEnforcer::instance().isEdit;
}

bool SuiteSession::isReadOnly() const
{
    const bool isOfFirstViewer = !_firstViewer && !model().strDocId().isEmpty();
    const LocalFile file = _controller->currentLocalFile();
    // Without a package the local file is asked; with neither, nothing stands in the way of
    // writing.
    return isOfFirstViewer || (_package ? _package->isReadOnly() : file && PackageStore(file.path()).isReadOnly());
}

QString SuiteSession::name() const
{
    if (_package)
        return _package->name();
    return model().strDocName().isEmpty() ? u"Untitled"_s : model().strDocName();
}

DocumentParts SuiteSession::open(const Folder& working)
{
    DocumentParts parts = _parts;
    // Known only if the content came from a package. Otherwise it is added up anew on each call
    // from the working folder: the text at its size as sent, then each file it names.
    if (parts.fileSize > 0)
        return parts;
    const auto sizeOf = [&working](const QString& name) { return working.details(name).value_or(FileDetails()).size; };
    parts.fileSize = sizeAsSent(sizeOf(contentName));
    for (const QString& name : AIRWebUtils::findNamedFiles(_parts.content, working)) // the server sends each by itself
        parts.fileSize += sizeOf(name);
    return parts;
}

// --- Saving

// Only a server's document may have been changed by somebody else meanwhile. One of another service may still go back there.
bool SuiteSession::isSaved() const
{
    const QString documentId = model().strDocId();
    const LocalFile file = _controller->currentLocalFile();
    const Folder asFolder(file.path());
    // A document kept as a folder is there only if its content.xml is. So one deleted since the
    // last save counts as unsaved, and saving writes it again.
    const bool isThere = asFolder.exists() ? asFolder.has(contentName) : file.exists();
    return _isTextSaved && isThere && !documentId.isEmpty() && !model().boolServiceDoc && !isChangedElsewhere() && _unpackaged.isEmpty()
        && _controller->unsentNews().isEmpty() && !offlineQueue::holds(documentId);
}

void SuiteSession::goOnApart()
{
    // _apart is taken out, so the move happens once. Without the package, name() and isReadOnly()
    // then go by the controller's file.
    _controller->goOnIn(std::exchange(_apart, {}), _apartMark);
    _package = nullptr;
    noteService();
}

void SuiteSession::save(const DocumentParts& parts, const QList<presentation::ImageRecord>& newPictures)
{
    SaveRequest request { .fileName = model().strDocName().isEmpty() ? name() : model().strDocName(), .changed = changesOf(parts) };
    request.records.append({ contentName, parts.content });
    if (parts.manifest)
        request.records.append({ manifestName, parts.manifest });
    FileRecords pictures;
    for (const presentation::ImageRecord& picture : newPictures) {
        // Pictures that came as bytes are passed on unchanged; those held as pixels are turned
        // into PNG first.
        if (!nameBelow(picture.fileName).isEmpty())
            pictures.append({ picture.fileName, picture.isImageByteArray() ? picture.bytes : encodePng(picture.data) });
    }
    request.records += pictures;
    // Added after the records were filled: these files already lie in the working folder, and only
    // the server still lacks them.
    if (const QStringList news = _controller->unsentNews(); !news.isEmpty())
        pictures += mediaNamedIn(parts.content, _controller->temporaryFolder(), [&news](const QString& name) { return news.contains(name); });
    if (!pictures.isEmpty())
        request.changed.files = pictures;
    _parts = parts;
    // If the save fails these stay in the list, so the next try still writes them.
    _unpackaged += newPictures;

    std::optional<QString> fault;
    // The listener writes into a local variable, so it is tied to an object that ends with this
    // method.
    const auto listening = make<Object>();
    _controller->addEventListener(EVENT_SAVE_FAILED, { listening.get(), [&fault](Event& event) { fault = dataOf(event)[u"message"_s].toText(); } });
    // Lets openPath's write callback touch the file. The flag is lowered, and fault read, right
    // after the call, so this relies on the file being written before initFileSave returns.
    _isSaving = true;
    _controller->initFileSave(request);
    _isSaving = false;
    if (fault)
        throw Error(*fault);
    _apart = {};
    _isTextSaved = true;
    _unpackaged.clear();
    _savedBy = model().strUserId();
    // Must stand before deliver(), because replayEnded reads it to decide on the write-back.
    _awaitsWriteBack = model().boolServiceDoc;
    deliver();
    askAboutOriginal();
}

void SuiteSession::deliver()
{
    // A new save starts afresh: the old refusal no longer applies, and a failure from now on is
    // told again.
    _refusal.clear();
    _isRetrying = false;
    if (model().isNetStatus && !model().strDocId().isEmpty())
        _controller->replayOfflineSaves();
}

// Who has no server waits for none.
Delivery SuiteSession::delivery() const
{
    const bool isQueued = !model().strDocId().isEmpty() && !model().serviceAddress.isEmpty() && offlineQueue::holds(model().strDocId());
    // The same conditions on which replayEnded starts the write-back, so the wait doesn't seem
    // over between the delivery and that question.
    const bool willAsk = _awaitsWriteBack && model().isNetStatus && ValidateLogin::instance().isLoggedIn;
    return { .isWaiting = isQueued || _isWritingBack || willAsk,
        .isServerAway = !model().isNetStatus,
        .isAsking = _original || (_isWritingBack && CustomAlert::isDisplayed()),
        .mayAsk = _looksForOriginal,
        .refusal = _refusal };
}

} // namespace rillex::viewer
