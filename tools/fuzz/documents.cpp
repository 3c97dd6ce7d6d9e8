/*
 * Tries out the package store and the suite's session with invented input. readPackage() writes an
 * archive, unpacks it, opens and saves it, and opens it again to compare. readReplies() takes its
 * input as a script of server replies and walks through start, login, open, save, rename and
 * delete. Requests end up in sendRequest() below, which queues a ScriptedTransfer; answerAll()
 * delivers the replies until the queue is empty. Script and request count are static and are set
 * afresh for each script.
 */
#include "seeds.h"
#include "target.h"

#include "runtime/host/headless_stage.h"
#include "runtime/net/http.h"
#include "runtime/object/attempt.h"
#include "runtime/storage/settings.h"
#include "runtime/storage/storage.h"

#include "suite/constants/jw_event_constants.h"
#include "suite/requests/validate_login.h"
#include "suite/store/air_web_utils.h"
#include "viewer/suite/suite_session.h"

namespace rillex::fuzz {

using namespace viewer;

namespace {

// --- Packages

QByteArrayList packageSeeds()
{
    QByteArrayList seeds;
    for (const QString& path : seedPaths(u"content.xml"_s)) {
        const Folder folder = repository().folder(path.section(u'/', 0, -2));
        const Xml files = Xml::element(u"files"_s);
        for (const QString& name : suite::AIRWebUtils::findFolderEntries(folder))
            appendFile(files, name, name == u"content.xml" ? "<slides><slide><image path='a.png'/></slide></slides>" : *folder.read(name));
        // The same files go in twice, as XML and as a finished archive. readPackage() finds no
        // files in the latter and takes its bytes as they are.
        seeds << files.toString().toUtf8() << zipped(filesIn(files));
    }
    return seeds;
}

// Gives content and manifest as one text, or an empty one if the package can't be opened; the
// caller then has nothing to compare.
QString contentOfPackage(const Folder& place, const Folder& working, bool saves)
{
    const auto store = make<PackageStore>(place.pathOf(u"package"_s));
    DocumentParts parts;
    if (!attempt(u"opening"_s, [&] { parts = store->open(working); }))
        return {};
    // A package that doesn't open is no finding, but one that opened and can't be saved is.
    if (saves)
        expect(attempt(u"saving"_s, [&] { store->save(parts, {}); }), "a package that opens can be saved");
    return parts.content.toString() + parts.manifest.toString();
}

void readPackage(const QByteArray& input)
{
    const Folder place = Storage::current().documents;
    const Folder inner = place.folder(u"inner"_s);
    const QList<ZipEntry> files = filesIn(tryParseXml(QString::fromUtf8(input)));
    // Emptied before the package is written: remains of the input before would spoil the count of
    // files at the end.
    place.remove();
    place.writeScratch(u"package"_s, files.isEmpty() ? input : zipped(files));

    attempt(u"unpacking"_s, [&] { suite::AIRWebUtils::doFileUnzip(place, u"package"_s, inner.folder(u"suite"_s)); });
    // The second opening has a working folder of its own, so it can't live on what the first one
    // left there and has to read the saved package.
    if (const QString content = contentOfPackage(place, inner.folder(u"first"_s), true); !content.isEmpty())
        expect(contentOfPackage(place, inner.folder(u"second"_s), false) == content, "a package opens as it was saved");
    // Expected are the package itself as the one file, no loose files in "inner", and there at
    // most the folders "suite", "first" and "second".
    expect(place.files().size() == 1 && inner.files().isEmpty() && inner.folders().size() <= 3, "no file leaves its folder");
}

// --- The suite's replies: see seeds/replies.xml.

class ScriptedTransfer : public HttpTransfer {
public:
    // Static, because sendRequest() is given nothing but the request and its callbacks;
    // readReplies() sets both before the session starts.
    static inline Xml script;
    static inline int requests = 0;

    ScriptedTransfer(const QString& address, const Callback<const HttpReply&>& finished) : _finished(finished)
    {
        // Stops a script whose replies call forth new requests without end: request 999 still
        // passes, request 1000 fails.
        expect(++requests < 1000, "the requests come to an end");
        // Cuts off the query, then anything from a semicolon, then the folders:
        // "x/y/open;id=3?n=1" becomes "open".
        const QString command = address.section(u'?', 0, 0).section(u';', 0, 0).section(u'/', -1);
        const Xml reply = script.childWith(u"to"_s, command);
        const QList<ZipEntry> files = filesIn(reply);
        // A command the script doesn't know gets 404, a known one without a status 200. A reply
        // that lists files is sent as an archive of them.
        _reply = { reply.integer(u"status"_s, reply ? 200 : 404), files.isEmpty() ? contentOf(reply) : zipped(files) };
    }

    void cancel() override { _finished = {}; }
    bool isUnderWay() const override { return bool(_finished); }
    // The callback is taken out before it is called, so that isUnderWay() is already false while
    // it runs.
    void finish() { std::exchange(_finished, {})(_reply); }

private:
    Callback<const HttpReply&> _finished;
    HttpReply _reply;
};

QList<Ref<ScriptedTransfer>> transfers;

void answerAll()
{
    // A reply may lead to new requests, at once or after a load, so things settle before each look
    // at the queue. The transfer leaves the queue before it finishes, as finishing may add to it.
    for (HeadlessStage::settle(60'000); !transfers.isEmpty(); HeadlessStage::settle(60'000))
        transfers.takeFirst()->finish();
}

// Runs one operation to its end.
void expectOneOf(EventDispatcher& source, const QStringList& endings, const char* what, const std::function<void()>& begin)
{
    const auto listening = make<Object>();
    int count = 0;
    for (const QString& type : endings)
        source.addEventListener(type, { listening.get(), [&count](Event&) { ++count; } });
    begin();
    answerAll();
    // Endings are counted together: 0 means the operation hung, 2 that it ended twice or reported
    // both success and failure.
    expect(count == 1, what);
}

void readReplies(const QByteArray& input)
{
    using namespace suite;
    using namespace AIRWebConstants;
    using namespace JWEventConstants;

    ScriptedTransfer::script = tryParseXml(QString::fromUtf8(input));
    ScriptedTransfer::requests = 0;
    if (!ScriptedTransfer::script)
        return;
    // Clears what an earlier input stored, so that the first open below doesn't meet its copy.
    Storage::current().application.remove();
    overrideSetting(u"suite-service"_s, u"https://suite.invalid/"_s);
    HeadlessStage headless({ .size = { 16, 16 } });
    const auto session = make<SuiteSession>();
    AIRWebController& controller = session->controller();
    ValidateLogin& login = ValidateLogin::instance();
    QStringList faults;
    session->opened = [&faults](const QString& fault) { faults.append(fault); };

    expectOneOf(controller, { EVENT_APPLICATION_INIT_COMPLETE }, "the start ends", [&] { session->start({}); });
    expectOneOf(login, { EVENT_LOGIN_SUCCESS, EVENT_LOGIN_FAILURE }, "signing in ends", [&] { login.loginUser(u"asha"_s, u"water"_s); });
    for (int time = 1; time <= 2; ++time) { // the second time there is a copy on the device
        expectOneOf(
            controller, { EVENT_DOC_XML_LOADED }, "an open ends", [&] { controller.initOpenFile(u"plan"_s, AIRWebController::Where::Server); });
        expect(faults.size() == time, "the viewer hears of an open once");
        // Saving makes sense only after an open without fault. It may fail, as the script can
        // refuse it, so the result of attempt() isn't checked.
        if (faults.last().isEmpty())
            attempt(u"saving"_s, [&] { session->save(session->open({}), { { u"new.png"_s, {}, "picture" } }); });
        answerAll();
    }
    expectOneOf(controller, { EVENT_RENAME_DOC_COMPLETE }, "renaming ends", [&] { controller.renameDocument({}, u"Other"_s, u"plan"_s); });
    expectOneOf(controller, { EVENT_DELETE_DOC_COMPLETE }, "deleting ends", [&] { controller.deleteDocument({}, u"plan"_s); });
    // The login is one shared instance that outlives this input; without signing out, the next
    // input would start with this one's user.
    login.logoutUser();
}

} // namespace

const Target packageTarget { "package", Target::Input::Xml, packageSeeds, readPackage };
const Target repliesTarget { "replies", Target::Input::Xml, [] { return seedFiles(u"replies.xml"_s); }, readReplies };

} // namespace rillex::fuzz

// In the place of the runtime's: whatever address an input names, nothing leaves this process.
rillex::Ref<rillex::HttpTransfer> rillex::sendRequest(
    const HttpRequest& request, const Callback<const HttpReply&>& finished, const Callback<const HttpProgress&>&)
{
    // The transfer is held by the queue and the caller alike. Its reply waits for answerAll(), so
    // the callback never runs before this function has returned.
    return fuzz::transfers.emplace_back(make<fuzz::ScriptedTransfer>(request.address, finished));
}
