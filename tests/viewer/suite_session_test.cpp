/*
 * Runs a SuiteSession, mostly against a SuiteServer that the test starts, stops or tells to
 * misbehave, and checks that saves arrive, that nobody's work is silently replaced and that people
 * are told what they must know. The fixture's helpers sign in, open a document by its id or by a
 * path, put an editing viewer on the stage and play the part of colleagues, other devices and
 * other programs. Actions merely begin something; settle() lets requests run their course and
 * advance() lets a waiting time pass, so what stands between two such calls happens while work is
 * still under way. Sign-in, offline queue and storage are reached through globals and outlast a
 * single session, which is how a test can imitate a restart.
 */
#include "viewer/suite/suite_session.h"

#include "runtime/net/http.h"
#include "runtime/storage/stored_record.h"
#include "suite/model/manage_model.h"
#include "suite/panels/custom_alert.h"
#include "suite/requests/command.h"
#include "suite/requests/suite_request.h"
#include "suite/requests/ui_event.h"
#include "suite/requests/validate_login.h"
#include "suite/store/offline_queue.h"
#include "suite/store/own_files.h"
#include "suite_server.h"
#include "viewer/editing/editor.h"
#include "viewer_fixture.h"

namespace rillex::viewer {

struct Session : ViewerFixture {
    ~Session() override
    {
        // Viewers were opened with the session, so they go first. The logout comes while the
        // session still exists, and is needed because ValidateLogin is a singleton that outlives
        // this fixture and would carry its user into the next test.
        headless->removeChildren();
        suite::ValidateLogin::instance().logoutUser();
        session = nullptr;
    }

    // Imitates a new start of the program. Cookies go, so the server can't recognise the former
    // session, but what lies in storage stays, and with it a stored sign-in and saves that wait.
    void launch()
    {
        // A plain assignment would make the new session while the old one still lives, and a
        // session that begins beside another one gets a storage of its own, as
        // WhatASecondViewerSavedOutlastsIt shows.
        session = nullptr;
        forgetCookies();
        session = make<SuiteSession>();
        // An empty text means that the opening has succeeded, any other text is what went wrong.
        // Before the first answer the optional has no value, so "not answered yet" can't pass for
        // success.
        session->opened = [this](const QString& answer) { fault = answer; };
        session->start({});
        headless.settle(60'000);
    }

    // loginUser and initOpenFile return before the server has answered, hence the settle after
    // each: the opening needs the cookie of a finished sign-in. The session is a new one
    // afterwards, so a pointer or reference into the former one must not be used any more.
    void signInAndOpen(const QString& documentId)
    {
        launch();
        suite::ValidateLogin::instance().loginUser(u"asha"_s, u"water"_s);
        headless.settle(60'000);
        session->controller().initOpenFile(documentId, suite::AIRWebController::Where::Server);
        headless.settle(60'000);
        // ASSERT_EQ returns from this helper but not from the test that called it, and it compiles
        // only in a function that returns void.
        ASSERT_EQ(fault, QString());
    }

    void edit(const QString& documentId)
    {
        // The rehearsal was made with a reference to the viewer and has to go before the stage is
        // cleared.
        rehearsal = nullptr;
        headless->removeChildren();
        signInAndOpen(documentId);
        startEditing();
    }

    // Unlike edit(), this stays in the running session with whoever is signed in, so launch() or
    // signInAndOpen() must have come before; otherwise session is null here.
    void editFile(const QString& name)
    {
        rehearsal = nullptr;
        headless->removeChildren();
        session->openPath(disk.pathOf(name));
        headless.settle(60'000);
        startEditing();
    }

    void startEditing()
    {
        viewer = Viewer::open(headless.stage(), session, { Viewer::Use::Edit });
        // The session's questions and messages are shown on this stage, where tap() and placeOf()
        // can find them.
        session->controller().setAlertStage(viewer);
        rehearsal = make<Rehearsal>(headless, *viewer);
        rehearsal->runUntil([this] { return viewer->show().hasArrived(); }, u"opening"_s);
        // The event is counted and nothing more: the viewer stays on the stage, so a test can ask
        // it to close again. The count runs on over several viewers, which is why loops reset it
        // with std::exchange.
        viewer->addEventListener(Viewer::Close, [this](Event&) { ++closings; });
    }

    // Puts the title straight into the XML of the shown document and hands that to the session,
    // without typing. There is no settle at the end, so callers can close, sign out or stop the
    // server while the save is still on its way.
    void save(const QString& title)
    {
        viewer->show().slide()->getSlideElementXML(u"titletext"_s).setText(title);
        session->save({ viewer->show().document().xml() }, {});
    }

    // As somebody else, whom this device doesn't hear of
    void saveElsewhere(const QString& title, const QString& more = {})
    {
        const QString text = QString::fromUtf8(content(slide(title, more))).toHtmlEscaped();
        suite::sendCommand(u"updateDocXMLResources.do"_s, {},
            { { u"docId"_s, u"plan"_s }, { u"resourceInfo"_s, u"<c><file path='content.xml'>%1</file></c>"_s.arg(text) } });
        headless.settle(60'000);
    }

    void exchangePhotoElsewhere(const QByteArray& photo) { exchangeElsewhere(u"lake.jpg"_s, photo); }

    // Replaces or adds one file of "plan" on the server. The service takes a zip archive as base64
    // text, here with a single entry, and the document's XML is not touched.
    void exchangeElsewhere(const QString& name, const QByteArray& bytes)
    {
        const QString files = suite::base64Lines(zipped({ { name, bytes } }));
        suite::sendCommand(u"saveDocResourceZip.do"_s, { { u"docId"_s, u"plan"_s } }, { { u"fileContent"_s, files } });
        headless.settle(60'000);
    }

    // Asks with the cookies that the device has at that moment, so false may mean that the file is
    // absent or that the server no longer knows who asks. The sign-out test relies on the second
    // meaning.
    bool isOnServer(const QString& name, const QString& documentId = u"plan"_s)
    {
        bool isThere = false;
        const QString address = suite::commandAddress(u"getDocResource.do"_s, { { u"docId"_s, documentId }, { u"fileName"_s, name } });
        // The callback writes into a local variable, so the reply has to come during the settle
        // below and not after this function has returned.
        suite::sendSuiteRequest(address, std::nullopt, [&isThere](const Asset& file) { isThere = !file.isFault(); });
        headless.settle(60'000);
        return isThere;
    }

    void typeInto(const QString& text, const QString& typed)
    {
        tap(text);
        // The tap puts the cursor into the text; selecting everything first makes the typing
        // replace the old words instead of adding to them.
        headless.key(u"Ctrl+A"_s);
        headless.type(typed);
    }

    // By another program, into this device's file, where there is no server
    DocumentParts pastePump(const QString& more = {})
    {
        // Needs an open document, whose local file it takes. A separate PackageStore with a
        // working folder of its own writes the file behind the session's back, as another program
        // would.
        const auto elsewhere = make<PackageStore>(session->controller().currentLocalFile().path());
        DocumentParts parts = elsewhere->open(disk.folder(u"elsewhere"_s));
        parts.content = parseXml(content(slide(u"Pump"_s, u"<image path='pump.jpg'/>"_s + more)));
        elsewhere->save(parts, { { u"pump.jpg"_s, {}, "a photo" } });
        // The caller gets the same parts that were written, so it can save that text through the
        // session later without handing over the picture's bytes.
        return parts;
    }

    // Reads through the session, so it tells what a viewer would show: the server's text or the
    // local file's, whichever the session has chosen.
    QString title() { return session->open({}).content.descendant(u"titletext"_s).text(); }

    // As on another device
    QString titleOnServer(const QString& documentId)
    {
        // Signs in as asha in a new session, after the viewer is closed and the local documents
        // are gone, so the title can't come from a file kept here. A save that still waits in the
        // offline queue survives this and is sent: AFileKnowsItsOwnSaveOnTheServer calls this
        // while one is waiting.
        rehearsal = nullptr;
        headless->removeChildren();
        Storage::current().application.remove(u"docs"_s);
        signInAndOpen(documentId);
        return title();
    }

    SuiteServer server;
    Ref<SuiteSession> session;
    std::optional<QString> fault;
    int closings = 0;
};

TEST_F(Session, AChangeWithItsPictureArrivesAfterServerAndViewerHaveBothEnded)
{
    server.start();
    signInAndOpen(u"plan"_s);
    EXPECT_TRUE(session->controller().temporaryFolder().has(u"lake.jpg"_s)) << "pictures are fetched";
    // The server goes before the save, so the text and its picture can only be put in the offline
    // queue.
    server.stop();
    session->save({ parseXml(content(slide(u"Changed"_s, u"<image path='new.png'/>"_s))) }, { { u"new.png"_s, {}, png(0xff0000) } });
    headless.settle(60'000);

    server.start();
    // Nobody calls loginUser or opens a document here: the start alone has to sign in and deliver
    // what waits, which the empty queue on the next line proves.
    launch();
    EXPECT_TRUE(suite::offlineQueue::documents().isEmpty());
    Storage::current().application.remove(u"docs"_s); // as on another device
    signInAndOpen(u"plan"_s);
    EXPECT_EQ(session->open({}).content.descendant(u"titletext"_s).text(), u"Changed"_s);
    EXPECT_EQ(session->controller().temporaryFolder().read(u"new.png"_s), png(0xff0000));
}

TEST_F(Session, SignsInAgainWhenItsSessionHasEndedOrTheServerReturns)
{
    server.start();
    signInAndOpen(u"plan"_s);
    const DocumentParts parts { parseXml(content(slide(u"Changed"_s))) };
    // Three rounds, because a session that could sign in again just once would pass a single one.
    for (int timeOut = 1; timeOut <= 3; ++timeOut) {
        server.start(); // which forgets all sessions
        session->save(parts, {});
        headless.settle(60'000);
        EXPECT_FALSE(suite::offlineQueue::holds(u"plan"_s)) << timeOut;
    }

    server.stop();
    session->save(parts, {});
    headless.settle(60'000);
    server.start();
    // Nothing tells the session that the server is back. It finds out by trying again after a
    // while, and six seconds are enough for that try to fall due.
    headless.advance(6000);
    headless.settle(60'000);
    EXPECT_FALSE(suite::offlineQueue::holds(u"plan"_s));

    // The right to edit depends on the document: the same user in the same sign-in may change
    // "plan" but not "rules".
    signInAndOpen(u"rules"_s);
    EXPECT_FALSE(session->mayEdit());
}

TEST_F(Session, SignsInWhereTheServerSaysThatItIs)
{
    server.start();
    signInAndOpen(u"rules"_s);
    server.stop();
    overrideSetting(u"suite-service"_s, QString(server.address).replace(u"127.0.0.1"_s, u"localhost"_s));
    // The flag lives in a singleton and launch() doesn't reset it, while a program that has just
    // been started would begin with false.
    suite::ValidateLogin::instance().isLoggedIn = false;
    launch(); // without the server, which calls itself 127.0.0.1
    server.start();
    headless.advance(6000);
    headless.settle(60'000);
    ASSERT_TRUE(suite::ValidateLogin::instance().isLoggedIn);
    session->controller().initOpenFile(u"plan"_s, suite::AIRWebController::Where::Server);
    headless.settle(60'000);
    EXPECT_EQ(fault, QString());
}

TEST_F(Session, TheStoredPasswordGoesOnlyToItsOwnServer)
{
    server.start();
    signInAndOpen(u"plan"_s);
    // Tells whether a start signs in by itself when the stored password is noted for the given
    // site. User and flag are cleared first, so that true can come from nothing but this start.
    const auto signIn = [this](const QString& site) {
        StoredRecord::open(u"JWAIRStatus"_s, Secrecy::Sealed)->set(u"site"_s, site);
        suite::ManageModel::instance().clearUser();
        suite::ValidateLogin::instance().isLoggedIn = false;
        launch();
        return suite::ValidateLogin::instance().isLoggedIn;
    };
    const QString own = (*StoredRecord::open(u"JWAIRStatus"_s, Secrecy::Sealed))[u"site"_s].toText();
    const QString other = u"https://suite.example.org:443"_s;
    // The other site comes first on purpose: refusing it must leave the stored record usable, as
    // the next line signs in with the same password.
    EXPECT_FALSE(signIn(other));
    EXPECT_TRUE(signIn(own));
    EXPECT_TRUE(signIn({})) << "as an older version has stored it";
    // Without the server nobody can be signed in, yet the user's id must be known, since waiting
    // saves belong to an account.
    server.stop();
    signIn(other);
    EXPECT_EQ(suite::ManageModel::instance().strUserId(), u"id-asha"_s) << "whose the work is that waits here";
}

TEST_F(Session, ASaveGoesOutUnderNoOtherAccountWhoseSignInBreaksOff)
{
    // The number after # counts calls: asha's sign-in is the first loginX.do, bob's the second.
    // When that one breaks off, the device has bob's cookie already while asha is still the user,
    // so a save sent as things stand would go out under his name.
    server.start({ u"--break"_s, u"loginX.do#2"_s }); // behind the new session's cookie
    signInAndOpen(u"plan"_s);
    suite::ValidateLogin::instance().loginUser(u"bob"_s, u"water"_s);
    headless.settle(60'000);
    session->save({ parseXml(content(slide(u"Hers"_s))) }, {});
    headless.settle(60'000);
    EXPECT_EQ(session->delivery().refusal, QString());
    EXPECT_FALSE(suite::offlineQueue::holds(u"plan"_s));
}

TEST_F(Session, NobodyIsSignedInAgainWhileSomebodyElseSignsIn)
{
    server.start();
    signInAndOpen(u"plan"_s);
    suite::ValidateLogin::instance().loginUser(u"bob"_s, u"water"_s);
    // There is deliberately no settle before this. A returning line makes the session sign its
    // user in again, and that would be asha as long as bob's sign-in isn't finished; his must win.
    session->controller().dispatch<suite::UIEvent>(suite::AIRWebConstants::EVENT_NET_STATUS_CHANGE); // the line was away for a moment
    headless.settle(60'000);
    EXPECT_EQ(suite::ManageModel::instance().strUserName, u"bob"_s);
}

TEST_F(Session, WhoSignsOutDuringASignInStaysSignedOutAndNoSaveWaitsForEver)
{
    suite::ValidateLogin& signIn = suite::ValidateLogin::instance();
    const auto doubleClick = [&signIn] {
        for (int time = 0; time < 2; ++time)
            signIn.loginUser(u"bob"_s, u"water"_s);
    };
    const auto outside = [&signIn] { signIn.initGoogleLogin(u"code-bob"_s); };
    // How a sign-in begins, and how long it runs before the sign-out. Where each reply takes 50
    // milliseconds, 0 is before the first one and 75 is after the first but before a second that
    // follows it.
    const std::pair<std::function<void()>, int> cases[] { { doubleClick, 0 }, { doubleClick, 75 }, { outside, 0 } };
    server.start({ u"--slow"_s, u"50"_s });
    overrideSetting(u"google-token-host"_s, server.address);
    signInAndOpen(u"plan"_s);
    for (const auto& [begin, milliseconds] : cases) {
        begin();
        // This save is made in the middle of a sign-in and so has to wait for its outcome. Signing
        // out ends that sign-in without one, and the last check of the loop shows that the save is
        // sent all the same once asha is back.
        session->save({ parseXml(content(slide(u"Hers"_s))) }, {});
        headless.settle(milliseconds);
        signIn.logoutUser();
        headless.settle(60'000);
        // A reply that arrives after the sign-out must not complete the sign-in. User, stored
        // record and cookie are checked one by one, because each of them alone could bring bob
        // back.
        EXPECT_FALSE(signIn.isLoggedIn);
        EXPECT_TRUE(StoredRecord::open(u"JWAIRStatus"_s, Secrecy::Sealed)->isEmpty()) << "else the next start signs in";
        EXPECT_FALSE(isOnServer(u"content.xml"_s, u"notes"_s)) << "the cookie is forgotten";
        signIn.loginUser(u"asha"_s, u"water"_s);
        headless.settle(60'000);
        EXPECT_FALSE(suite::offlineQueue::holds(u"plan"_s));
    }
    overrideSetting(u"google-token-host"_s, {});
}

TEST_F(Session, ALineThatBreaksDuringASignInCostsNobodyTheSession)
{
    const auto lineComesBack = [this] { session->controller().dispatch<suite::UIEvent>(suite::AIRWebConstants::EVENT_NET_STATUS_CHANGE); };
    // The first sign-in succeeds. The second, started when the line comes back, and the third both
    // break off, so the last part of the test needs yet another attempt to succeed.
    server.start({ u"--break"_s, u"loginX.do#2"_s, u"--break"_s, u"loginX.do#3"_s });
    signInAndOpen(u"plan"_s);
    lineComesBack();
    headless.settle(60'000);
    session->controller().initOpenFile(u"plan"_s, suite::AIRWebController::Where::Server);
    headless.settle(60'000);
    // Asha's second sign-in has failed, but she had a valid session before it. Opening the
    // document proves that the failure has not thrown that away.
    EXPECT_EQ(fault, QString()) << "the former session is hers too";

    suite::ValidateLogin::instance().isLoggedIn = false; // as after a start without a server
    // Two events in a row, with no settle between them: the second one comes while the first one's
    // sign-in is still running.
    lineComesBack();
    lineComesBack();
    headless.settle(60'000);
    EXPECT_TRUE(suite::ValidateLogin::instance().isLoggedIn);
}

TEST_F(Session, ClosingWaitsForTheServerAndSaysSoWhenASaveStaysBehind)
{
    server.start();
    edit(u"plan"_s);
    const auto saveAndClose = [&](const QString& title) {
        save(title);
        // Taken before the settle, because the answer at that moment is the point: false means
        // "not yet", and the viewer sends Close by itself once the save has arrived.
        const bool mayClose = viewer->mayClose();
        headless.settle(60'000);
        return mayClose;
    };

    EXPECT_FALSE(saveAndClose(u"Sent"_s)) << "the request has not gone out";
    EXPECT_EQ(closings, 1);
    EXPECT_FALSE(suite::offlineQueue::holds(u"plan"_s));

    server.start({ u"--refuse"_s, u"updateDocXMLResources.do=2:ISD011"_s });
    // A restarted server has forgotten its sessions. Signing in first makes sure that the save is
    // refused for the reason given above and not for want of a session.
    suite::ValidateLogin::instance().loginUser(u"asha"_s, u"water"_s);
    headless.settle(60'000);
    saveAndClose(u"Refused"_s);
    EXPECT_EQ(closings, 1);
    // The star marks a document whose changes have not reached the server. It has to stay after a
    // refusal, and the save stays in the queue.
    EXPECT_TRUE(viewer->title().startsWith(u'*'));
    EXPECT_TRUE(suite::offlineQueue::holds(u"plan"_s));
    // Ends this attempt to close, so that the next one starts afresh.
    tap(u"Cancel"_s);

    server.stop();
    saveAndClose(u"Nobody hears"_s);
    // A server that is away gives no answer that could end the wait. After some seconds the viewer
    // asks instead of closing by itself, so the count is still 1 until somebody taps Close.
    headless.advance(11'000);
    EXPECT_EQ(closings, 1);
    tap(u"Close"_s);
    EXPECT_EQ(closings, 2);
}

TEST_F(Session, WhoDropsTheLastChangesHearsThatEarlierOnesStillWait)
{
    layOverResources({}); // real elements, in the place of the fakes
    server.start();
    edit(u"plan"_s);
    server.stop();
    save(u"Earlier"_s);
    headless.settle(60'000);
    tap(u"A document that the whole committee keeps"_s);
    headless.type(u"Later"_s);
    EXPECT_FALSE(viewer->mayClose());
    // This drops "Later", but "Earlier" still waits in the queue, so the viewer has one more thing
    // to say and doesn't close yet.
    tap(u"Don't save"_s);
    EXPECT_EQ(closings, 0);
    EXPECT_FALSE(viewer->mayClose()); // as the session's end asks once more
    // The changes were turned down and the closing is still undecided. An automatic save now would
    // store just what was refused, so the editor has to keep them unsaved.
    viewer->saveUnasked();
    EXPECT_TRUE(viewer->editor()->hasChanges()) << "nobody wants them";
    tap(u"Don't save"_s);
    tap(u"Close"_s);
    EXPECT_EQ(closings, 1);

    EXPECT_FALSE(viewer->mayClose());
    tap(u"Don't save"_s);
    tap(u"Cancel"_s);
    // Cancel takes back the whole closing, the refusal of the changes included. They are ordinary
    // unsaved work again, and the same call that did nothing above now saves them.
    viewer->saveUnasked();
    EXPECT_FALSE(viewer->editor()->hasChanges()) << "people go on with them";
}

TEST_F(Session, ClosingSendsWhatAnAccidentHasLeftBehind)
{
    // The connection breaks, the reply is empty or the reply is unreadable. In none of these cases
    // does the device know whether the save arrived, so it has to keep it and send it again.
    for (const QString& accident : { u"--break"_s, u"--empty"_s, u"--garble"_s }) {
        SCOPED_TRACE(accident.toStdString());
        // Just the first call goes wrong, and the count starts anew with the server. The save uses
        // that call up, so what the closing sends is the second call and gets through.
        server.start({ accident, u"updateDocXMLResources.do#1"_s });
        edit(u"plan"_s);
        save(accident);
        headless.settle(60'000);
        EXPECT_TRUE(suite::offlineQueue::holds(u"plan"_s));
        EXPECT_FALSE(viewer->mayClose());
        headless.settle(60'000);
        // Reads the count and sets it back to 0 for the next accident.
        EXPECT_EQ(std::exchange(closings, 0), 1);
        EXPECT_FALSE(suite::offlineQueue::holds(u"plan"_s));
    }
}

TEST_F(Session, ASaveForWhichNobodyCanBeSignedInIsToldOfAndTriedAgain)
{
    server.start();
    edit(u"plan"_s);
    // Two things come together: the save finds its session gone, and the sign-in that should renew
    // it is refused once. The save for "Second" then causes another sign-in, after which both
    // saves can leave the queue.
    server.start({ u"--refuse"_s, u"loginX.do#1"_s }); // the old session is forgotten
    save(u"First"_s);
    headless.settle(60'000);
    EXPECT_TRUE(viewer->title().startsWith(u'*'));
    EXPECT_TRUE(placeOf(u"OK"_s));
    tap(u"OK"_s);
    save(u"Second"_s);
    headless.settle(60'000);
    EXPECT_FALSE(viewer->title().startsWith(u'*'));
    EXPECT_FALSE(suite::offlineQueue::holds(u"plan"_s));
}

TEST_F(Session, AnErrorOfTheServerIsToldUnlikeALostConnection)
{
    server.start();
    edit(u"plan"_s);
    session->controller().saveServiceName = u"tooLarge.do"_s; // which it answers with a status
    // The picture matters: it makes the save use the service for files, whose name was exchanged
    // on the line above.
    session->save({ viewer->show().document().xml() }, { { u"new.png"_s, {}, png(0xff0000) } });
    headless.settle(60'000);
    EXPECT_TRUE(session->delivery().refusal.contains(u"404"_s));
    EXPECT_TRUE(placeOf(u"OK"_s));
    EXPECT_TRUE(suite::offlineQueue::holds(u"plan"_s));

    tap(u"OK"_s);
    // Long enough for another try, which meets the same error. The queue keeps trying, but the
    // message must not come back each time.
    headless.advance(61'000);
    headless.settle(60'000);
    EXPECT_FALSE(placeOf(u"OK"_s)) << "it is told once";
    session->controller().saveServiceName = suite::AIRWebConstants::URL_SAVE_DOCUMENT_RESOURCE_ZIP;
    headless.advance(61'000);
    headless.settle(60'000);
    EXPECT_FALSE(suite::offlineQueue::holds(u"plan"_s)) << "nobody has to save again";
    EXPECT_FALSE(placeOf(u"OK"_s)) << "and nobody hears of the old error";
}

TEST_F(Session, ADamagedSaveHoldsUpNoLaterOne)
{
    server.start();
    edit(u"plan"_s);
    server.stop();
    const QString picture = u"<image path='new.png'/>"_s;
    session->save({ parseXml(content(slide(u"First"_s, picture))) }, { { u"new.png"_s, {}, png(0xff0000) } });
    const Folder waiting = suite::offlineQueue::oldest(u"plan"_s);
    // Cut to 100 bytes, the noted text is no complete XML any more, while the picture in the same
    // folder is left as it was.
    waiting.write(u"changes.xml"_s, waiting.read(u"changes.xml"_s)->first(100));
    server.start();
    headless.advance(6000);
    headless.settle(60'000);
    EXPECT_TRUE(viewer->title().startsWith(u'*')) << "it can't be sent";

    // The text names new.png, but the list of pictures is empty. The bytes were handed over with
    // the first save alone, so they have to be taken over from it although its text can't be sent.
    session->save({ parseXml(content(slide(u"Second"_s, picture))) }, {});
    headless.settle(60'000);
    EXPECT_FALSE(suite::offlineQueue::holds(u"plan"_s));
    Storage::current().application.remove(u"docs"_s); // as on another device
    signInAndOpen(u"plan"_s);
    EXPECT_EQ(session->open({}).content.descendant(u"titletext"_s).text(), u"Second"_s);
    EXPECT_EQ(session->controller().temporaryFolder().read(u"new.png"_s), png(0xff0000)) << "the damaged save's picture was whole";
}

TEST_F(Session, ClosingWaitsForTheAnswerWhetherToSaveToTheSource)
{
    // The service takes the first document that is offered to it and refuses the second, which
    // gives one closing that succeeds and one that has to stop.
    server.start({ u"--refuse"_s, u"updateServiceDocX.do#2"_s });
    edit(u"report"_s); // which came from an outside service
    save(u"One"_s);
    EXPECT_FALSE(viewer->mayClose());
    headless.settle(60'000);
    EXPECT_FALSE(suite::offlineQueue::holds(u"report"_s));
    // Elsewhere a closing gives up its wait for the server after some seconds. Here the save has
    // arrived and a question is open, and time alone must not answer it.
    headless.advance(30'000); // to think about it
    EXPECT_EQ(closings, 0);
    tap(u"Yes"_s);
    headless.settle(60'000);
    EXPECT_EQ(closings, 1);

    save(u"Two"_s);
    EXPECT_FALSE(viewer->mayClose());
    headless.settle(60'000);
    tap(u"Yes"_s);
    headless.settle(60'000);
    EXPECT_EQ(closings, 1) << "the service has refused it";
    EXPECT_TRUE(placeOf(u"OK"_s));
}

TEST_F(Session, WhoSignsOutDuringASaveIsAskedAboutItsSourceOnceTheyAreBackAndNobodyElseIs)
{
    server.start();
    // In both rounds edit() signs asha in, so the save is hers. Bob comes first and must not see a
    // question about her document; when she returns herself, it is put to her.
    for (const QString& next : { u"bob"_s, u"asha"_s }) {
        edit(u"report"_s);
        save(u"Signed out before "_s + next);
        suite::ValidateLogin::instance().logoutUser();
        headless.settle(60'000);
        EXPECT_FALSE(suite::CustomAlert::isDisplayed());
        // With nobody signed in there is no one to ask, so the viewer may close at once.
        EXPECT_TRUE(viewer->mayClose());
        suite::ValidateLogin::instance().loginUser(next, u"water"_s);
        headless.settle(60'000);
        EXPECT_EQ(suite::CustomAlert::isDisplayed(), next == u"asha") << next.toStdString();
    }
}

TEST_F(Session, ACopyIsOnlyItselfUntilPeopleJoinItWithItsOriginal)
{
    server.start();
    signInAndOpen(u"plan"_s);
    // Both copies are taken before "Newer" is saved and therefore hold an older state than the
    // server. That makes it visible whether opening a copy shows its own text or the original's.
    for (const QString& name : { u"alone.pptl"_s, u"joined.pptl"_s })
        disk.write(name, *session->controller().currentLocalFile().read());
    session->save({ parseXml(content(slide(u"Newer"_s))) }, {});
    headless.settle(60'000);

    const QString only = u"Only this file"_s;
    editFile(u"alone.pptl"_s);
    EXPECT_NE(title(), u"Newer"_s);
    save(u"Mine"_s);
    headless.settle(60'000);
    // The question has only just appeared, so this key was meant for the text. The same key counts
    // as an answer once the question has stood for a second.
    headless.key(u"Enter"_s); // by somebody who types on
    ASSERT_TRUE(placeOf(only));
    headless.advance(1000);
    headless.key(u"Enter"_s);
    save(u"Mine again"_s);
    headless.settle(60'000);
    EXPECT_FALSE(placeOf(only)) << "it was answered";

    editFile(u"joined.pptl"_s);
    session->save({ parseXml(content(slide(u"Ours"_s, u"<image path='new.png'/>"_s))) }, { { u"new.png"_s, {}, png(0xff0000) } });
    headless.settle(60'000);
    headless.advance(600); // nobody answers that by accident
    tap(u"Replace"_s);
    headless.settle(60'000);
    // Opened afresh, so that the answer must have been noted for the file and not just remembered
    // by the session.
    editFile(u"joined.pptl"_s);
    save(u"Ours again"_s);
    headless.settle(60'000);
    EXPECT_FALSE(placeOf(only));
    EXPECT_EQ(titleOnServer(u"plan"_s), u"Ours again"_s);
    EXPECT_EQ(session->controller().temporaryFolder().read(u"new.png"_s), png(0xff0000));
    // The joined copy has replaced the original on the server twice by now. The file that was to
    // stay on its own still shows its own text.
    editFile(u"alone.pptl"_s);
    EXPECT_EQ(title(), u"Mine again"_s);
}

TEST_F(Session, ACopyReplacesItsOriginalAsAWholeAlsoWhereAnAnswerGetsLost)
{
    const QString photo = u"<image path='lake.jpg'/>"_s;
    server.start();
    signInAndOpen(u"plan"_s);
    // The copy and the original name their photo alike but will hold different bytes, so comparing
    // names is not enough to see that the photo has to be sent too.
    session->save({ parseXml(content(slide(u"Ours"_s, photo))) }, { { u"lake.jpg"_s, {}, "the copy's" } });
    headless.settle(60'000);
    disk.write(u"copy.pptl"_s, *session->controller().currentLocalFile().read());
    exchangePhotoElsewhere("the original's");
    // The server stores the text but its reply never arrives. To the device the save has failed,
    // so it sends it again, and by then the server's state is newer through this very save; that
    // must not be taken for somebody else's change.
    server.start({ u"--lose-reply"_s, u"updateDocXMLResources.do#1"_s });
    launch();
    suite::ValidateLogin::instance().loginUser(u"asha"_s, u"water"_s);
    headless.settle(60'000);
    editFile(u"copy.pptl"_s);
    save(u"The copy"_s);
    headless.settle(60'000);
    headless.advance(600);
    tap(u"Replace"_s);
    headless.settle(60'000);
    headless.advance(61'000); // it is sent again
    headless.settle(60'000);
    server.start();
    EXPECT_EQ(titleOnServer(u"plan"_s), u"The copy"_s);
    EXPECT_EQ(session->controller().temporaryFolder().read(u"lake.jpg"_s), "the copy's");
}

TEST_F(Session, PeopleHearWhereTheirSavesAreWhenSomebodyElseHasChangedTheDocument)
{
    server.start();
    edit(u"plan"_s);
    // The open viewer still has the older text, so the save that waits below is based on a state
    // that the server no longer has.
    saveElsewhere(u"Theirs"_s);
    server.stop();
    headless.advance(31'000); // it is noticed
    headless.settle(60'000);
    save(u"Waited"_s);
    server.start();
    headless.advance(6000);
    headless.settle(60'000);
    // The waiting save may not replace "Theirs", so it is put into a document of its own, and the
    // message has to name that document or nobody would find the work.
    const auto texts = shownTexts(headless.stage());
    EXPECT_TRUE(std::ranges::any_of(texts, [](const ShownText& shown) { return shown.text.contains(u"Our water plan (my changes)"_s); }));
    tap(u"OK"_s);
    EXPECT_TRUE(session->isChangedElsewhere()) << "the next save replaces what nobody has seen here";
    EXPECT_EQ(titleOnServer(u"plan"_s), u"Theirs"_s);
}

TEST_F(Session, ATalkBeginsOnceItsSpeakerKnowsThatItShowsSomebodyElsesText)
{
    const auto close = [this] {
        rehearsal = nullptr;
        headless->removeChildren();
    };
    server.start();
    edit(u"plan"_s);
    saveElsewhere(u"Theirs"_s);
    server.stop();
    headless.advance(31'000); // it is noticed
    headless.settle(60'000);
    save(u"Mine"_s);
    close();
    server.start();
    launch();
    // "rules" serves for comparison: nobody has changed it, so its talk begins at once. For "plan"
    // the message comes first and the show stands still until OK is tapped.
    for (const QString& documentId : { u"rules"_s, u"plan"_s }) {
        close();
        session->controller().initOpenFile(documentId, suite::AIRWebController::Where::Server);
        headless.settle(60'000);
        viewer = Viewer::open(headless.stage(), session, {});
        rehearsal = make<Rehearsal>(headless, *viewer);
        rehearsal->runUntil([this] { return viewer->show().hasArrived(); }, documentId);
        const bool isToldFirst = documentId == u"plan"_s;
        EXPECT_EQ(placeOf(u"OK"_s).has_value(), isToldFirst);
        // Holds if exactly one of the two is true: either the talk runs or there is something to
        // be told first.
        EXPECT_NE(viewer->show().isRunning(), isToldFirst);
    }
    tap(u"OK"_s);
    EXPECT_TRUE(viewer->show().isRunning());
    EXPECT_TRUE(viewer->mayClose()) << "there is nothing left to tell";
}

// After a lunch break, in a folder that was opened by its path and in a document from the list
TEST_F(Session, WhoKeepsBothGoesOnInWhatWasSetApart)
{
    layOverResources({});
    server.start();
    signInAndOpen(u"plan"_s);
    for (const QString& name : { u"content.xml"_s, u"docInfo.xml"_s, u"lake.jpg"_s })
        disk.write(u"talk/"_s + name, *session->controller().temporaryFolder().read(name));
    // Adds a slide that names a text file as its picture. Such a file lies in the folder but is no
    // medium, and it must not get into the document that is set apart.
    disk.write(u"talk/content.xml"_s, disk.read(u"talk/content.xml"_s)->replace("</slides>", "<slide><image path='notes.txt'/></slide></slides>"));
    disk.write(u"talk/notes.txt"_s, "private");
    const Folder hidden = Storage::current().application.folder(u"docs"_s);
    // Marks the folder as the same document as the server's, so a save goes there without the
    // question that an unknown copy would cause.
    suite::ownFiles::tie(suite::LocalFile(disk.pathOf(u"talk"_s)), u"plan"_s, suite::ownFiles::Tie::Joined);
    // The title at the opening, and the one that a colleague saves meanwhile. The second round
    // begins with "Theirs", because that is what the first has left on the server.
    const std::pair<QString, QString> shownAndTheirs[] { { u"A document that the whole committee keeps"_s, u"Theirs"_s },
        { u"Theirs"_s, u"Later"_s } };
    for (const auto& [shown, theirs] : shownAndTheirs) {
        const bool isByPath = theirs == u"Theirs"_s;
        isByPath ? editFile(u"talk"_s) : edit(u"plan"_s);
        headless.advance(3'600'000);
        saveElsewhere(theirs, u"<image path='lake.jpg'/>"_s);
        typeInto(shown, u"Mine"_s);
        strike(u"Ctrl+S"_s);
        headless.settle(60'000);
        // The first save has met the colleague's change and tells of it. The text is then changed
        // once more, so that the closing has something to ask about.
        tap(u"OK"_s);
        typeInto(u"Mine"_s, u"Mine too"_s);
        EXPECT_FALSE(viewer->mayClose());
        tap(u"Save"_s);
        // This tap comes too soon after the one before and must not count. Neither must the Enter
        // a second later, as this question has no answer that a key may choose by chance.
        tap(u"Keep both"_s); // with the second click of a double one
        headless.advance(1000);
        headless.key(u"Enter"_s); // by somebody who types on
        EXPECT_EQ(closings, 0);
        tap(u"Keep both"_s);
        headless.settle(60'000);
        EXPECT_EQ(std::exchange(closings, 0), 1);
        // For a folder that was opened by its path, the new file lies beside it on the disk. For a
        // document from the server's list there is no such place, so it lies among the hidden
        // local documents.
        const suite::LocalFile apart(isByPath ? disk : hidden, u"Our water plan (my changes).pptl"_s);
        const ZipReader files(apart.read().value_or(QByteArray()));
        EXPECT_TRUE(files.read(files.indexOf(u"content.xml"_s)).value_or("").contains("Mine too"));
        EXPECT_GE(files.indexOf(u"lake.jpg"_s), 0);
        EXPECT_LT(files.indexOf(u"notes.txt"_s), 0);
        // From here on the session works in the new file; otherwise the next save would raise the
        // same conflict again.
        EXPECT_EQ(session->controller().currentLocalFile().path(), apart.path());
        EXPECT_TRUE(session->name().contains(u"(my changes)"_s));
        EXPECT_EQ(titleOnServer(u"plan"_s), theirs);
    }
}

TEST_F(Session, ASaveWithoutAnEditSendsNoOldState)
{
    const auto saveUnchanged = [this] {
        strike(u"Ctrl+S"_s);
        headless.settle(60'000);
    };
    server.start();
    edit(u"plan"_s);
    saveElsewhere(u"Theirs"_s);
    // The viewer still shows the old title. Sending it because somebody pressed Ctrl+S without a
    // change would undo the colleague's work.
    saveUnchanged();
    for (int time = 0; time < 2; ++time) {
        EXPECT_EQ(titleOnServer(u"plan"_s), u"Theirs"_s);
        edit(u"plan"_s); // from the server, and then from the file that was kept
    }

    const suite::LocalFile file = session->controller().currentLocalFile();
    // A save without an edit sends nothing, but it still has to make sure that the local file
    // exists.
    file.folder().remove(file.name());
    saveUnchanged();
    EXPECT_TRUE(file.exists());
    pastePump();
    edit(u"plan"_s);
    saveUnchanged();
    EXPECT_EQ(titleOnServer(u"plan"_s), u"Pump"_s) << "what another program has written here has yet to be sent";

    edit(u"report"_s); // which came from an outside service
    saveUnchanged();
    EXPECT_TRUE(suite::CustomAlert::isDisplayed()) << "it can still go back there";
}

TEST_F(Session, FetchesFilmsTooAndTakesNoOtherReplyForAFile)
{
    server.start();
    signInAndOpen(u"plan"_s);
    // The text says a.mp4 while the file is handed over as videos/a.mp4: films are looked for in
    // the videos folder.
    session->save({ parseXml(content(slide(u"Film"_s, u"<pvideo type='mp4' url='a.mp4'/>"_s))) }, { { u"videos/a.mp4"_s, {}, "film" } });
    headless.settle(60'000);
    Storage::current().application.remove(u"docs"_s);
    for (const QString& fault : { u"--empty"_s, u"--garble"_s }) {
        // Without a number after the name the fault applies to each call. An empty or unreadable
        // reply must leave the film missing, since storing it would look like a film that is
        // there.
        server.start({ fault, u"getDocResource.do"_s });
        signInAndOpen(u"plan"_s);
        EXPECT_FALSE(session->controller().temporaryFolder().has(u"videos/a.mp4"_s)) << qPrintable(fault);
    }
    server.start();
    signInAndOpen(u"plan"_s);
    server.stop();
    // There is no server now, so the film can only come from what the previous opening has kept.
    launch();
    session->controller().initOpenFile(u"plan"_s, suite::AIRWebController::Where::Server);
    EXPECT_EQ(session->controller().temporaryFolder().read(u"videos/a.mp4"_s), "film") << "it was kept on the device";
}

TEST_F(Session, AllThatADocumentNamesComesAlongFromAFolderAndFromTheServer)
{
    const QByteArray xml
        = content(slide(u"A"_s, uR"xml(<image path="Photo of May"/><image path="Pump 12:30 &amp; well.png"/><pvideo type="mp4" url="rain.MOV"/>
        <pvideo type="mp4" url="videos/tank.mp4"/><zavadovData><Graphic><BitmapGraphic source="@Embed('Pictures/old well.jpg')"/>
        <BitmapGraphic source="Pictures/new%20well.jpg"/></Graphic></zavadovData>)xml"_s));
    // The name of each file and, where it differs, the name under which the slides look for it. A
    // film's url gets videos/ put before it: rain.MOV is found as videos/rain.MOV, and
    // videos/tank.mp4 as videos/videos/tank.mp4. The other names show that &amp;, @Embed('...')
    // and %20 are resolved before a file is looked for.
    const std::pair<QString, QString> files[] { { u"Pump 12:30 & well.png"_s, {} }, { u"Pictures/old well.jpg"_s, {} },
        { u"Pictures/new well.jpg"_s, {} }, { u"videos/rain.MOV"_s, {} }, { u"videos/tank.mp4"_s, u"videos/videos/tank.mp4"_s } };
    const auto expectAll = [&] {
        // Each file holds its own name as its content, so two files that were mixed up would show
        // as well as one that is missing.
        for (const auto& [name, nameForSlides] : files)
            EXPECT_EQ(session->controller().temporaryFolder().read(nameForSlides.isEmpty() ? name : nameForSlides), name.toUtf8());
    };
    disk.write(u"talk/content.xml"_s, xml);
    disk.write(u"talk/Photo of May"_s, png(0xff0000));
    QList<presentation::ImageRecord> pasted;
    for (const auto& [name, nameForSlides] : files) {
        disk.write(u"talk/"_s + name, name.toUtf8());
        pasted.append({ name, {}, name.toUtf8() });
    }
    server.start();
    signInAndOpen(u"plan"_s);
    session->save({ parseXml(xml) }, pasted);
    headless.settle(60'000);
    Storage::current().application.remove(u"docs"_s); // as on another device
    signInAndOpen(u"plan"_s);
    expectAll();
    session->openPath(disk.pathOf(u"talk"_s));
    expectAll();
    EXPECT_TRUE(session->controller().temporaryFolder().has(u"Photo of May"_s)) << "there a picture needs no ending";
}

TEST_F(Session, APhotoThatWasPastedWhereThereIsNoServerReachesColleaguesWithTheNextSave)
{
    server.start();
    signInAndOpen(u"plan"_s);
    const DocumentParts parts = pastePump();
    signInAndOpen(u"plan"_s);
    EXPECT_EQ(title(), u"Pump"_s);
    // The list of pictures is empty, since the session was never handed this photo. It has to
    // notice by itself that the local file holds one that the server lacks.
    session->save(parts, {});
    headless.settle(60'000);
    server.stop();
    session->save(parts, {});
    // The same text is saved again, and the photo has reached the server by now, so the waiting
    // save carries the text alone.
    EXPECT_FALSE(suite::offlineQueue::read(suite::offlineQueue::oldest(u"plan"_s)).files) << "it was sent already";

    server.start();
    EXPECT_EQ(titleOnServer(u"plan"_s), u"Pump"_s);
    EXPECT_EQ(session->controller().temporaryFolder().read(u"pump.jpg"_s), "a photo");
}

TEST_F(Session, ATextThatNamesItsOwnFileIsSavedAsAnyOther)
{
    // The document's own text file is called content.xml too. This mention must not make the save
    // treat that file as one of the pictures that go along.
    const QString note = u"<note text='content.xml'/>"_s;
    server.start();
    signInAndOpen(u"plan"_s);
    pastePump(note);
    signInAndOpen(u"plan"_s);
    session->save({ parseXml(content(slide(u"Well"_s, u"<image path='pump.jpg'/>"_s + note))) }, {});
    headless.settle(60'000);
    EXPECT_EQ(titleOnServer(u"plan"_s), u"Well"_s);
}

TEST_F(Session, WhatReplacesSomebodyElsesChangesTakesItsPhotosAlong)
{
    server.start();
    signInAndOpen(u"plan"_s);
    // The text names two photos: pump.jpg, which the server doesn't have, and lake.jpg, which a
    // colleague is about to exchange.
    DocumentParts parts = pastePump(u"<image path='lake.jpg'/>"_s);
    signInAndOpen(u"plan"_s);
    saveElsewhere(u"Theirs"_s);
    exchangePhotoElsewhere("theirs");
    server.stop();
    headless.advance(31'000); // it is noticed
    headless.settle(60'000);
    session->save(parts, {});
    server.start();
    headless.advance(6000);
    headless.settle(60'000);
    ASSERT_TRUE(session->isChangedElsewhere()) << "the save was set apart";
    // This second save is allowed to replace the colleague's text. It brings pump.jpg along, but
    // nobody has changed lake.jpg here, so the colleague's photo stays.
    session->save(parts, {});
    headless.settle(60'000);
    EXPECT_EQ(titleOnServer(u"plan"_s), u"Pump"_s);
    EXPECT_EQ(session->controller().temporaryFolder().read(u"pump.jpg"_s), "a photo");
    EXPECT_EQ(session->controller().temporaryFolder().read(u"lake.jpg"_s), "theirs");
}

// What is saved in the office, and worked on at home in the same file, has only one author.
TEST_F(Session, AFileKnowsItsOwnSaveOnTheServer)
{
    // Changes the text in the local file and leaves the rest as it was, so the file still notes
    // the server revision that it came from. The session judges by that note whether the file or
    // the server is ahead.
    const auto workAtHome = [this](const QString& title) {
        const auto elsewhere = make<PackageStore>(session->controller().currentLocalFile().path());
        DocumentParts parts = elsewhere->open(disk.folder(title));
        parts.content = parseXml(content(slide(title)));
        elsewhere->save(parts, {});
    };
    server.start();
    signInAndOpen(u"plan"_s);
    server.hold(); // as for a large photo
    session->save({ parseXml(content(slide(u"Office"_s))) }, {});
    // The reply to the save is five seconds late. The revision in it has to find its way into the
    // file even so, or "Home" would look like work on an outdated state.
    headless.advance(5000);
    server.goOn();
    headless.settle(60'000);
    workAtHome(u"Home"_s);
    signInAndOpen(u"plan"_s);
    EXPECT_EQ(title(), u"Home"_s);

    session->save({ parseXml(content(slide(u"Office again"_s))) }, {});
    headless.settle(60'000);
    workAtHome(u"Train"_s);
    server.stop();
    launch();
    session->controller().initOpenFile(u"plan"_s, suite::AIRWebController::Where::Server);
    // Saved without a server, on top of a file that another program has changed since the last
    // save. The two states follow one another, so the waiting save may go to the server as it is.
    session->save({ parseXml(content(slide(u"Train again"_s))) }, {});
    server.start();
    EXPECT_EQ(titleOnServer(u"plan"_s), u"Train again"_s) << "it is not set apart";

    edit(u"plan"_s);
    // Runs at the very moment of closing, so whatever the file has to learn from the server must
    // have been written before that.
    viewer->addEventListener(Viewer::Close, [this](Event&) { server.stop(); }); // nothing is heard after that
    save(u"Last in the office"_s);
    viewer->mayClose();
    headless.settle(60'000);
    ASSERT_EQ(closings, 1);
    workAtHome(u"Weekend"_s);
    server.start();
    edit(u"plan"_s);
    EXPECT_EQ(title(), u"Weekend"_s) << "closing waits until the file knows";

    // Now both sides have moved on from the same state, the file and the server, and the server's
    // text is the one that is shown.
    workAtHome(u"Home"_s);
    saveElsewhere(u"Theirs"_s);
    edit(u"plan"_s);
    EXPECT_EQ(title(), u"Theirs"_s) << "somebody else's is shown";
}

TEST_F(Session, APhotoThatWasExchangedUnderItsNameReachesWhoeverHasTheOldOne)
{
    // Restarts the server with the given faults and opens the document as after a new start. The
    // server keeps its documents through this and forgets just its sessions.
    const auto open = [this](const QStringList& faults) {
        server.start(faults);
        signInAndOpen(u"plan"_s);
        return session->controller().temporaryFolder().read(u"lake.jpg"_s);
    };
    const auto old = open({});
    exchangePhotoElsewhere("newer");
    // The new photo arrives unreadable. The old one from the device stays in use and must not be
    // noted as the current one, as the next opening has to fetch again.
    EXPECT_EQ(open({ u"--garble"_s, u"getDocResource.do"_s }), old) << "better than none";
    exchangePhotoElsewhere("newest");
    EXPECT_EQ(open({}), "newest");
    server.stop();
    launch();
    session->controller().initOpenFile(u"plan"_s, suite::AIRWebController::Where::Server);
    EXPECT_EQ(session->controller().temporaryFolder().read(u"lake.jpg"_s), "newest") << "it was kept on the device";
}

TEST_F(Session, ASaveLeavesAPhotoThatOnlySomebodyElseHasExchanged)
{
    // Writes the same bytes once more. The file looks freshly written although nothing in it has
    // changed, so that alone must not make its photo count as an edit.
    const auto restore = [](const suite::LocalFile& file) { file.folder().write(file.name(), *file.read()); };
    const auto forgetPictures = [](const suite::LocalFile& file) { // as an older version has noted it
        StoredRecord::open(u"OwnFiles"_s)->set(file.path(), record({ { u"document"_s, u"plan"_s }, { u"isJoined"_s, true } }));
    };
    for (const std::function<void(const suite::LocalFile&)>& accident : { std::function(restore), std::function(forgetPictures) }) {
        server.start();
        signInAndOpen(u"plan"_s);
        accident(session->controller().currentLocalFile());
        exchangePhotoElsewhere("newer");
        server.stop();
        launch();
        session->controller().initOpenFile(u"plan"_s, suite::AIRWebController::Where::Server);
        session->save({ parseXml(content(slide(u"Ours"_s, u"<image path='lake.jpg'/>"_s))) }, {});
        server.start();
        EXPECT_EQ(titleOnServer(u"plan"_s), u"Ours"_s);
        EXPECT_EQ(session->controller().temporaryFolder().read(u"lake.jpg"_s), "newer");
        // Puts a different photo on the server, so that the next round again opens with one that
        // "newer" then replaces.
        exchangePhotoElsewhere("old");
    }
}

TEST_F(Session, AnOldPhotoInPlaceOfOneThatCouldNotBeFetchedIsNotSent)
{
    server.start();
    signInAndOpen(u"plan"_s);
    pastePump();
    exchangePhotoElsewhere("newer");
    // The text comes but the newer photo doesn't, so the local file's old lake.jpg fills its place
    // in the working folder.
    server.start({ u"--garble"_s, u"getDocResource.do"_s });
    signInAndOpen(u"plan"_s);
    session->save({ parseXml(content(slide(u"Ours"_s, u"<image path='lake.jpg'/>"_s))) }, {});
    headless.settle(60'000);
    server.start();
    EXPECT_EQ(titleOnServer(u"plan"_s), u"Ours"_s);
    EXPECT_EQ(session->controller().temporaryFolder().read(u"lake.jpg"_s), "newer");
}

TEST_F(Session, OnlyThePicturesAndFilmsThatLieBesideADocumentAreSent)
{
    server.start();
    signInAndOpen(u"plan"_s);
    disk.write(u"talk/docInfo.xml"_s, *session->controller().temporaryFolder().read(u"docInfo.xml"_s));
    // Three names for three cases: an ending that belongs to no picture, no ending at all but the
    // bytes of a PNG, and a picture's ending with other bytes. The first file stays here, the
    // other two are sent.
    disk.write(u"talk/content.xml"_s, content(slide(u"Ours"_s, u"<image path='notes.txt'/><image path='Photo of May'/><image path='pump.jpg'/>"_s)));
    const auto writeBeside = [this](const QByteArray& more) {
        disk.write(u"talk/notes.txt"_s, "private" + more);
        disk.write(u"talk/Photo of May"_s, png(0xff0000) + more);
        disk.write(u"talk/pump.jpg"_s, "a photo" + more);
    };
    const auto expectOnlyMedia = [this] {
        headless.settle(60'000);
        EXPECT_FALSE(isOnServer(u"notes.txt"_s));
        EXPECT_TRUE(isOnServer(u"Photo of May"_s));
        EXPECT_TRUE(isOnServer(u"pump.jpg"_s));
    };
    writeBeside({});
    editFile(u"talk"_s);
    save(u"Joined"_s);
    headless.settle(60'000);
    headless.advance(600);
    tap(u"Replace"_s);
    expectOnlyMedia();
    // The folder is joined by now and is saved without a question. Files that have changed since
    // must pass the same selection as before.
    writeBeside("and more");
    editFile(u"talk"_s);
    save(u"Changed since"_s);
    expectOnlyMedia();
}

TEST_F(Session, AFolderTakesAPhotoThatWasExchangedOnTheServer)
{
    server.start();
    signInAndOpen(u"plan"_s);
    for (const QString& name : { u"content.xml"_s, u"docInfo.xml"_s, u"lake.jpg"_s })
        disk.write(u"talk/"_s + name, *session->controller().temporaryFolder().read(name));
    suite::ownFiles::tie(suite::LocalFile(disk.pathOf(u"talk"_s)), u"plan"_s, suite::ownFiles::Tie::Joined);
    const auto old = disk.read(u"talk/lake.jpg"_s);
    exchangePhotoElsewhere("newest");
    session->openPath(disk.pathOf(u"talk"_s));
    headless.settle(60'000);
    EXPECT_TRUE(session->isChangedElsewhere()) << "the photo in the folder may be the one that people want";
    // Saves what is shown without an edit. That is enough to bring the folder up to date with the
    // photo fetched from the server.
    session->save(session->open({}), {});
    headless.settle(60'000);
    EXPECT_EQ(disk.read(u"talk/lake.jpg"_s), "newest") << "the next changes in the folder would bring the old one back";
    EXPECT_EQ(disk.read(u"talk/lake (before 1).jpg"_s), old) << "it may be a photo that lies nowhere else";

    // No slide names this file yet, so it has nothing to do with the document. It gets in the way
    // only when a colleague's text brings a photo of the same name, and then it is put aside under
    // a new name and not overwritten.
    disk.write(u"talk/well.jpg"_s, "only beside it");
    exchangeElsewhere(u"well.jpg"_s, "a colleague's");
    saveElsewhere(u"Theirs"_s, u"<image path='well.jpg'/>"_s);
    session->openPath(disk.pathOf(u"talk"_s));
    headless.settle(60'000);
    session->save(session->open({}), {});
    EXPECT_EQ(disk.read(u"talk/well.jpg"_s), "a colleague's");
    EXPECT_EQ(disk.read(u"talk/well (before 1).jpg"_s), "only beside it");
}

TEST_F(Session, AFileFetchesThePhotosOfANewerRevisionOnceAndNoFilmThatItHas)
{
    const QString name = u"talk.pptl"_s;
    const QString media = u"<image path='lake.jpg'/><pvideo type='mp4' url='tank.mp4'/>"_s;
    const auto open = [&](const QStringList& faults) {
        server.start(faults);
        launch();
        suite::ValidateLogin::instance().loginUser(u"asha"_s, u"water"_s);
        headless.settle(60'000);
        // An earlier opening may have left an empty text here, with which the check below would
        // pass although this opening still waits.
        fault.reset();
        session->openPath(disk.pathOf(name));
        headless.settle(5000);
        EXPECT_EQ(fault, QString()) << "it waits for a file";
        return session->controller().temporaryFolder().read(u"lake.jpg"_s);
    };
    server.start();
    signInAndOpen(u"plan"_s);
    session->save({ parseXml(content(slide(u"Ours"_s, media))) }, { { u"tank.mp4"_s, {}, "a film" } });
    headless.settle(60'000);
    // A reference into the present session's folder. It is read just below, before open() lets
    // that session go.
    const Folder& working = session->controller().temporaryFolder();
    QList<ZipEntry> files;
    // The film lies at the top of the package here, not under videos/. After a save it must still
    // be there once, and not be stored a second time under the other name.
    for (const QString& each : { u"content.xml"_s, u"docInfo.xml"_s, u"lake.jpg"_s, u"tank.mp4"_s })
        files.append({ each, *working.read(each) });
    disk.write(name, zipped(files));
    suite::ownFiles::tie(suite::LocalFile(disk, name), u"plan"_s, suite::ownFiles::Tie::Joined);

    const QString silent = u"--silent"_s;
    const QString anyFile = u"getDocResource.do"_s;
    const auto old = open({});
    // The server doesn't answer requests for files at all. The opening still ends within five
    // seconds, which shows that it asks for none when the photos are those of the file's revision.
    EXPECT_EQ(open({ silent, anyFile }), old);
    exchangePhotoElsewhere("newer");
    EXPECT_EQ(open({ u"--garble"_s, anyFile }), old);
    // Opening alone doesn't rewrite the file, so the newer photo is fetched on both rounds. The
    // save below puts it into the file, after which the silent server no longer matters.
    for (int time = 0; time < 2; ++time)
        EXPECT_EQ(open({}), "newer") << "the file still has the old one";
    session->save(session->open({}), {});
    EXPECT_EQ(ZipReader(disk, name).indexOf(u"videos/tank.mp4"_s), -1) << "it holds that film already";
    EXPECT_EQ(open({ silent, anyFile }), "newer");
}

TEST_F(Session, AFilmThatWasCutAnewInAFolderReplacesNoneOfSomebodyElseUnasked)
{
    const QString film = u"videos/tank.mp4"_s;
    server.start();
    signInAndOpen(u"plan"_s);
    session->save({ parseXml(content(slide(u"Ours"_s, u"<pvideo type='mp4' url='tank.mp4'/>"_s))) }, { { film, {}, "a film" } });
    headless.settle(60'000);
    for (const QString& name : { u"content.xml"_s, u"docInfo.xml"_s, film })
        disk.write(u"talk/"_s + name, *session->controller().temporaryFolder().read(name));
    suite::ownFiles::tie(suite::LocalFile(disk.pathOf(u"talk"_s)), u"plan"_s, suite::ownFiles::Tie::Joined);
    exchangeElsewhere(film, "theirs");
    // Now the film differs on both sides from the one last saved. Theirs is shown, and the session
    // must report the conflict, as the next save would decide between the two.
    disk.write(u"talk/"_s + film, "cut anew");
    session->openPath(disk.pathOf(u"talk"_s));
    headless.settle(60'000);
    EXPECT_EQ(session->controller().temporaryFolder().read(film), "theirs");
    EXPECT_TRUE(session->isChangedElsewhere()) << "the next save replaces one of them";
}

// From a backup, a stick or version control
TEST_F(Session, AnOlderStateOfAFolderThatIsPutBackHidesNothingNewerOnTheServer)
{
    const auto open = [this] {
        session->openPath(disk.pathOf(u"talk"_s));
        headless.settle(60'000);
        return title();
    };
    server.start();
    signInAndOpen(u"plan"_s);
    for (const QString& name : { u"content.xml"_s, u"docInfo.xml"_s })
        disk.write(u"talk/"_s + name, *session->controller().temporaryFolder().read(name));
    suite::ownFiles::tie(suite::LocalFile(disk.pathOf(u"talk"_s)), u"plan"_s, suite::ownFiles::Tie::Joined);
    disk.copy(u"talk"_s, disk, u"backup"_s);

    saveElsewhere(u"Theirs"_s);
    EXPECT_EQ(open(), u"Theirs"_s);
    disk.remove(u"talk/content.xml"_s);
    // A folder called content.xml makes writing the text impossible, so the save fails halfway.
    disk.write(u"talk/content.xml/full"_s, "No room for the text");
    EXPECT_THROW(session->save({ parseXml(content(slide(u"Ours"_s))) }, {}), Error);
    // docInfo.xml is written after the text. The other way round, a failed save would leave an old
    // text that claims the newest revision, and the next opening would trust it.
    EXPECT_EQ(disk.read(u"talk/docInfo.xml"_s), disk.read(u"backup/docInfo.xml"_s)) << "it never names a newer revision than the text has";
    disk.remove(u"talk/content.xml"_s);
    session->save({ parseXml(content(slide(u"Theirs and ours"_s))) }, {});
    headless.settle(60'000);
    EXPECT_EQ(open(), u"Theirs and ours"_s);

    // Text and docInfo.xml return together, so the folder truthfully names an old revision and the
    // server's newer text is shown.
    disk.copy(u"backup"_s, disk, u"talk"_s);
    EXPECT_EQ(open(), u"Theirs and ours"_s);
    EXPECT_TRUE(session->isChangedElsewhere()) << "the next save would replace what was put back";
}

TEST_F(Session, WhatASecondViewerSavedOutlastsIt)
{
    const Storage outer = Storage::current();
    launch();
    const Storage first = Storage::current();
    // The outer storage is put back, so that the second session finds the same place as the first
    // did and has to notice that it is taken.
    Storage::setCurrent(outer);
    auto second = make<SuiteSession>();
    ASSERT_NE(second->storage().path(), first.application.path());
    second->controller().initOpenFile({}, suite::AIRWebController::Where::Device);
    second->save({ parseXml(content(slide(u"Mine"_s))) }, {});
    const suite::LocalFile file = second->controller().currentLocalFile();
    second = nullptr;
    // The fixture's own session is the first one, and it has to find its storage again for the
    // rest of the test.
    Storage::setCurrent(first);
    EXPECT_TRUE(file.exists());
}

TEST_F(Session, ASecondViewerTellsThatItOnlyShowsTheServersDocuments)
{
    server.start();
    const Storage outer = Storage::current();
    launch();
    // This reference keeps the first session alive. edit() starts a new one and lets go of the
    // member session, which would otherwise end the first and make the second the sole viewer.
    const Ref<SuiteSession> first = session;
    const Storage firsts = Storage::current();
    Storage::setCurrent(outer);
    edit(u"plan"_s);
    // Use::Edit was asked for, but there is no editor, as two programs must not both write the
    // local files. The message says why.
    EXPECT_FALSE(viewer->editor());
    EXPECT_TRUE(placeOf(u"OK"_s));

    // The second viewer and its session have to end before the first one's storage is made the
    // current one again.
    headless->removeChildren();
    session = nullptr;
    Storage::setCurrent(firsts);
}

TEST_F(Session, KnowsAtTheOpeningWhenAFilesNameIsTooLongForASave)
{
    launch();
    for (const int length : { 248, 249 }) {
        // The empty text is padded with x to length - 5 characters, and .pptl adds the other five:
        // 243 + 5 = 248 can still be saved, 244 + 5 = 249 can't.
        const QString name = u"%1.pptl"_s.arg(u""_s, length - 5, u'x');
        disk.write(name, zipped({ { u"content.xml"_s, content(slide(u"Long"_s)) } }));
        session->controller().initOpenFile({}, suite::AIRWebController::Where::Device, suite::LocalFile(disk, name));
        headless.settle(60'000);
        EXPECT_EQ(session->isReadOnly(), length == 249);
    }
}

TEST_F(Session, KnowsWhenAnotherProgramHasWrittenTheFile)
{
    server.start();
    signInAndOpen(u"report"_s); // which came from an outside service
    const suite::LocalFile kept = session->controller().currentLocalFile();
    EXPECT_FALSE(session->isChangedElsewhere());
    // Written past the session, with a text that it has never seen. Comparing the file with what
    // was last read or written gives the change away.
    kept.folder().write(kept.name(), zipped({ { u"content.xml"_s, content(slide(u"Theirs"_s)) } }));
    EXPECT_TRUE(session->isChangedElsewhere());

    const QByteArray theirs = content(slide(u"Theirs"_s));
    disk.write(u"talk/content.xml"_s, content(slide(u"Old"_s)));
    disk.write(u"talk/docInfo.xml"_s, session->controller().temporaryFolder().read(u"docInfo.xml"_s).value_or(""));
    session->openPath(disk.pathOf(u"talk"_s));
    headless.settle(60'000);
    session->save({ parseXml(content(slide(u"New"_s))) }, {});
    EXPECT_FALSE(session->isChangedElsewhere());
    EXPECT_TRUE(disk.read(u"talk/content.xml"_s)->contains("New"));
    disk.write(u"talk/content.xml"_s, theirs);
    EXPECT_TRUE(session->isChangedElsewhere());
    headless.settle(60'000); // the save arrives, and the service is offered it
    EXPECT_FALSE(suite::offlineQueue::holds(u"report"_s));
    // The server's reply comes after the other program has written the file. Whatever the session
    // notes then, it must not put its own text back over theirs.
    EXPECT_EQ(disk.read(u"talk/content.xml"_s), theirs);
}

// Slides are added in a text editor, also to a document that the server keeps.
TEST_F(Session, AFileThatTheServersVersionHidesIsNotReplacedUnasked)
{
    server.start();
    signInAndOpen(u"plan"_s);
    disk.write(u"talk/content.xml"_s, content(slide(u"Old"_s)));
    disk.write(u"talk/docInfo.xml"_s, session->controller().temporaryFolder().read(u"docInfo.xml"_s).value_or(""));
    const auto reopen = [this] {
        session->openPath(disk.pathOf(u"talk"_s));
        headless.settle(60'000);
        return session->isChangedElsewhere();
    };
    const auto save = [this] {
        session->save({ parseXml(content(slide(u"Ours"_s))) }, {});
        headless.settle(60'000);
    };
    reopen();
    save();
    headless.settle(60'000);
    // The folder isn't tied to the server's document yet, so its first save asks what it should be
    // to the original.
    ASSERT_TRUE(session->delivery().isAsking);
    session->takeWord()->answers.first().chosen(); // it replaces the original
    headless.settle(60'000);
    EXPECT_FALSE(reopen()) << "the server and the file have the same";
    // Two situations before the slide is added by hand: once a colleague has saved after us, once
    // our own save still waits because the server is away. In both the next save could wipe out
    // the added slide, so the session must warn first; the save after that warning settles the
    // matter.
    for (const bool isAway : { false, true }) {
        if (isAway)
            server.stop();
        save();
        if (!isAway)
            saveElsewhere(u"Theirs"_s);
        disk.write(u"talk/content.xml"_s, content(slide(u"Ours"_s) + slide(u"Added"_s)));
        EXPECT_TRUE(reopen()) << isAway;
        save();
        EXPECT_FALSE(session->isChangedElsewhere());
    }
}

TEST_F(Session, AFolderIsSavedAsAFolder)
{
    disk.write(u"talk/content.xml"_s, content(slide(u"Old"_s)));
    launch();
    session->openPath(disk.pathOf(u"talk"_s));
    // This opening fails, and the fault names the path. The folder opened before stays the current
    // document, for the save below still goes into talk.
    session->openPath(disk.pathOf(u"absent"_s));
    EXPECT_TRUE(fault->contains(u"absent"_s));
    session->save({ parseXml(content(slide(u"New"_s))) }, { { u"new.png"_s, {}, png(0) } });
    // The folder stays a folder, with the new picture beside the text and no package or leftover
    // of the writing in it.
    EXPECT_EQ(disk.folder(u"talk"_s).files(), QStringList({ u"content.xml"_s, u"new.png"_s }));
    EXPECT_TRUE(disk.read(u"talk/content.xml"_s)->contains("New"));
}

} // namespace rillex::viewer
