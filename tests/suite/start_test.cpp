/*
 * Runs whole program starts through the Store fixture and checks what they leave behind. A test
 * first prepares what the start will find, such as server faults, a stored account, a document or
 * an update package, then calls launch(), and compares the events from answers() with the login,
 * the stored records and the files on disk. Settings, the program path and the current window are
 * shared by the process, so the tests that change them set them back at the end.
 */
#include "publisher.h"
#include "store_fixture.h"

#include "runtime/host/desktop_window.h"
#include "runtime/host/updater.h"
#include "suite/requests/document_list_controller.h"

namespace rillex::suite {

TEST_F(Store, StartsWithTheStoredAccountAndKeepsItUnlessItIsRefused)
{
    // A wrong password is the one case that empties the stored account. When the server breaks
    // off, garbles or refuses, the sign-in fails but the account stays for a later start, and an
    // empty getAppsInfoX.do does not even hinder the sign-in.
    const struct {
        QStringList faults;
        QString password;
        bool isSignedIn;
        bool isKept;
    } cases[] {
        { {}, u"water"_s, true, true },
        { {}, u"wrong"_s, false, false },
        { { u"--break"_s, u"loginX.do"_s }, u"water"_s, false, true },
        { { u"--garble"_s, u"loginX.do"_s }, u"water"_s, false, true },
        { { u"--refuse"_s, u"getAuthKeyX.do"_s }, u"water"_s, false, true },
        { { u"--empty"_s, u"getAppsInfoX.do"_s }, u"water"_s, true, true },
    };
    for (const auto& [faults, password, isSignedIn, isKept] : cases) {
        SCOPED_TRACE(qPrintable(faults.join(u' ') + password));
        server.start(faults);
        // Stored again for each case, as the wrong password before may have emptied the record,
        // and before launch(), which signs in with it.
        storeAccount(u"asha"_s, password);
        launch();
        EXPECT_EQ(answers(), u"applicationInitComplete"_s);
        EXPECT_EQ(data[u"type"_s].toText(), u"showSplashScreen"_s);
        EXPECT_EQ(login.isLoggedIn, isSignedIn);
        EXPECT_EQ(account()->isEmpty(), !isKept);
    }
}

TEST_F(Store, StartsOfflineAndOpensTheFileAmongItsOptions)
{
    const LocalFile plan = document(u"plan.pptl"_s);
    // The flag is set in the callback because launch() makes a new controller; one set on an
    // earlier controller would be lost. The server is never started in this test.
    launch({ u"--edit"_s, u"--open"_s, plan.path() }, [this] { controller->skipLoginCheck = true; });
    EXPECT_EQ(answers(), u"applicationInitComplete docXMLLoaded"_s);
    EXPECT_EQ(data[u"xmlData"_s][u"/content.xml"_s].toText(), u"old"_s);
    EXPECT_TRUE(Storage::current().application.has(u"resources/common/logo.png"_s));

    for (const QString& code : { u"../../config/config"_s, u"xx"_s, u"en"_s, u"en"_s })
        controller->setLocalization(code);
    // Four calls may give just one event: answers() joins the names with blanks, so a second load
    // would show as the word repeated.
    EXPECT_EQ(answers(), u"xmlLanguageLoaded"_s);
}

TEST_F(Store, SignsInWithGoogleListsDocumentsAndForgetsAllAtLogout)
{
    server.start();
    launch();
    EXPECT_EQ(model.intUploadWaitTime, 60);
    EXPECT_EQ(model.arrChannels.value(1).channelURI, u"/news"_s);
    overrideSetting(u"google-token-host"_s, server.address);
    login.initGoogleLogin(u"code-nobody"_s);
    // Called to let the sign-in run to its end; the events it returns do not matter here.
    answers();
    EXPECT_FALSE(login.isLoggedIn);
    login.initGoogleLogin(u"code-bob"_s);
    answers();
    overrideSetting(u"google-token-host"_s, {});
    EXPECT_EQ(model.strUserName, u"bob"_s);

    QStringList firsts;
    const auto list = make<DocumentListController>();
    list->addEventListener(
        u"result"_s, [&](Event& event) { firsts += dataOf(event)[u"xmlResult"_s].toXml().descendant(u"document"_s).attribute(u"id"_s); });
    // The same question asked twice must go on from notes to rules rather than begin again. Folder
    // 12 gives a result without a document, which is recorded as an empty id.
    for (const int folder : { 0, 0, 12 }) {
        list->getDocumentList({ .docType = u"ppt"_s, .sortBy = u"name"_s, .folderId = folder });
        answers();
    }
    EXPECT_EQ(firsts, QStringList({ u"notes"_s, u"rules"_s, {} }));

    // Signs in with Keep::Yes so that there is a stored record for the logout to empty.
    login.loginUser(u"bob"_s, u"water"_s, ValidateLogin::Keep::Yes);
    answers();
    const auto kept = StoredRecord::open(u"JWUserData"_s, Secrecy::Sealed);
    EXPECT_FALSE(kept->isEmpty());
    login.logoutUser();
    EXPECT_TRUE(kept->isEmpty());
    // onServer() turns a fault into an empty text, so an empty text here means that the document
    // is no longer handed out.
    EXPECT_EQ(onServer(u"notes"_s), QString()) << "the session's cookie is gone";
}

TEST_F(Store, PutsOnlyANewerProgramThatThePublisherHasSignedInItsPlace)
{
    const QByteArray program = "the new program";
    // Signed by a different Publisher from the one below, so the content is right and the
    // signature is not.
    const QByteArray forged = Publisher().sign("viewer 1.5\n" + program);
    const Publisher publisher;
    const auto package = [&publisher](const QByteArray& content) { return content + publisher.sign(content); };
    const QByteArray update = package("viewer 1.5\n" + program);

    server.start();
    // The first two packages fail on their signature. The next four are properly signed, but their
    // first line names no program and version, names another program, or gives 1.1 where 1.2 is
    // running. The last two rows hold the same 1.5 package, which is taken by 1.0 and not by
    // 1.0.1.
    const struct {
        QByteArray package;
        QString running;
        bool isInstalled;
    } cases[] {
        { QByteArray(update).replace("new", "bad"), u"1.0"_s, false },
        { "viewer 1.5\n" + program + forged, u"1.0"_s, false },
        { package("PK a library of designs\n"), u"1.0"_s, false },
        { package(program), u"1.0"_s, false },
        { package("editor 1.5\n" + program), u"1.0"_s, false },
        { package("viewer 1.1\n" + program), u"1.2"_s, false },
        { update, u"1.0.1"_s, false },
        { update, u"1.0"_s, true },
    };
    for (const auto& each : cases) {
        const Folder updates(server.data.filePath(u"updates"_s));
        updates.write(u"viewer"_s, each.package);
        // Says 1.5 in all cases, even for the package that holds 1.1, so the package's own first
        // line has to decide there.
        updates.write(u"viewer.version"_s, "1.5");
        disk.write(u"program"_s, "old");
        QCoreApplication::setApplicationVersion(each.running);
        updater::setProgram(disk.pathOf(u"program"_s));
        launch({}, [this] { controller->appName = u"viewer"_s; });
        EXPECT_EQ(answers(), u"applicationInitComplete"_s);
        // What is installed is the bare program, without the version line before it and the
        // signature after it.
        EXPECT_EQ(disk.read(u"program"_s), each.isInstalled ? program : "old");
    }
    overrideSetting(u"publisher-key"_s, {});
    updater::setProgram({});
}

TEST_F(Store, RestoresItsWindowInTheMiddleOfTheScreen)
{
    struct : DesktopWindow {
        void minimize() override {}
        void maximize() override {}
        void restore(const QRect& given) override { place = given; }
        QSize screenSize() const override { return { 1920, 1080 }; }
        void followPointer() override {}
        void quit() override {}
        QRect place;
    } window;
    launch();
    controller->restoreApp(); // without one
    DesktopWindow::current = &window;
    controller->restoreApp();
    // The window is a local object, so the pointer must be cleared before the test returns.
    DesktopWindow::current = nullptr;
    // A window of 800 by 600 in the middle of 1920 by 1080: (1920 - 800) / 2 = 560 and (1080 -
    // 600) / 2 = 240.
    EXPECT_EQ(window.place, QRect(560, 240, 800, 600));
}

} // namespace rillex::suite
