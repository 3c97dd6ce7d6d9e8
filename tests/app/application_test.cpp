/*
 * Runs the whole application on a headless stage against a local HTTP server, and checks both what
 * can be read on the screen and what the service was asked. The fixture gives a test its own
 * storage folder, points the service setting at the server and launches the program; the test then
 * taps, types and lets time pass. Two clocks are at work: `advance` moves the stage's time for
 * motion and notices, while `settle` also waits for answers from the network. Storage, setting and
 * models are shared by the process, so the destructor puts the first two back.
 */
#include "app/base_application.h"
#include "app/device_orders.h"
#include "app/screens/common/user_alerts_controller.h"
#include "app/signed_in_user.h"
#include "app/vx_mobile_preloader.h"
#include "custom/utils/editor_util.h"
#include "local_server.h"
#include "presentation/model/jq_model.h"
#include "printers.h"
#include "runtime/host/browser.h"
#include "runtime/host/headless_stage.h"
#include "runtime/host/invocations.h"
#include "runtime/host/shown_texts.h"
#include "runtime/storage/settings.h"
#include "runtime/storage/storage.h"
#include "ui/model/vx_elements_model.h"

#include <gtest/gtest.h>

#include <QTemporaryDir>
#include <QUrl>
#include <QUrlQuery>

using namespace rillex;

namespace {

// Serves for any command a test has no answer for, because logins are judged by `success` and
// device commands by `status`. The user id 7 turns up again in what later requests carry.
const QByteArray accepted = R"({"status":0,"success":1,"userId":"7","results":[]})";

// The application as people use it, with a service that answers as a test wants it.
struct Application : testing::Test {
    // Storage and address are replaced before the launch, so that the program meets neither a user
    // stored on this machine nor its real service.
    Application()
    {
        Storage::setCurrent(Storage::below(Folder(_storage.path())));
        overrideSetting(u"service"_s, _server.address());
        start();
    }
    // The screen has to go first: whatever still runs on it would otherwise work on this machine's
    // storage. The server and the folder are members and outlive this body.
    ~Application() override
    {
        overrideSetting(u"service"_s, {});
        _screen.reset();
        Storage::setCurrent(Storage::ofThisMachine());
    }

    // Afresh, as after the end of the program. The looks are built once for all tests, at scale 1.
    void start()
    {
        begin();
        // A second takes the program past its loading texts and the splash screen to the first
        // screen people can use.
        _screen->advance(1000);
        settle();
    }
    // Leaves the stage's clock where it is, so that a test can watch the loading from its first
    // text. The storage is kept, which is why a user who is logged in is still known after another
    // start.
    void begin()
    {
        _screen.reset();
        _screen.emplace(HeadlessStage::Setup { .size = { 1200, 1920 }, .device = { u"Windows 11"_s, { 1200, 1920 }, 160 } });
        invocations::add({});
        launch(stage(), make<app::VXMobilePreloader>(), [this] { return make<app::Rillex>(stage().size()); });
    }

    Stage& stage() { return _screen->stage(); }
    // One round waits for the network and then gives the screen 50 ms to take up the answer.
    // Registration, for one, asks for `createUser.php` and then for `loginUser.php`. The three
    // rounds move the stage's clock by 150 ms, which counts where a test measures how long
    // something is shown.
    void settle()
    {
        for (int i = 0; i < 3; ++i) { // an answer may lead to the next request
            EXPECT_TRUE(HeadlessStage::settle());
            _screen->advance(50);
        }
    }
    // A failed assertion leaves this helper but not the test that called it, so the test goes on
    // and may report more failures.
    void press(const QString& key)
    {
        ASSERT_TRUE(_screen->key(key));
        settle();
    }
    // Takes the last of several equal texts: with the device form open over the dashboard, ADD
    // DEVICE is then the button of the form. It clicks in the middle of the part that can be seen,
    // since the middle of the whole box may be cut off. It also settles, so it is of no use while
    // an answer is to stay under way.
    void tap(const QString& text)
    {
        const auto texts = shownTexts(stage());
        const auto found = std::find_if(texts.crbegin(), texts.crend(), [&text](const ShownText& shown) { return shown.text == text; });
        ASSERT_NE(found, texts.crend()) << text.toStdString() << " is not on the screen";
        _screen->click(found->shown.center().x(), found->shown.center().y());
        settle();
    }
    // The prompt must still be on the screen. Once a field has content it is found by that content
    // instead. The focus stays in the field, so Enter can follow at once.
    void fill(const QString& prompt, const QString& text)
    {
        tap(prompt);
        _screen->type(text);
    }
    // Compares whole texts. A notice of several lines is found only with its line breaks and all
    // its lines.
    bool shows(const QString& text)
    {
        const auto texts = shownTexts(stage());
        return std::any_of(texts.cbegin(), texts.cend(), [&text](const ShownText& shown) { return shown.text == text; });
    }
    // On screens of every kind: no text is cut off at a side or by its field, and none lies over another.
    void expectWholeTexts()
    {
        for (const QSize& size : { QSize(480, 800), QSize(800, 480), QSize(1024, 768), QSize(1920, 1080), QSize(300, 500) }) {
            stage().resize(size);
            _screen->advance(50);
            const auto texts = shownTexts(stage());
            // An empty stage would pass the checks below without having shown anything.
            EXPECT_GT(texts.size(), 3);
            for (qsizetype i = 0; i < texts.size(); ++i) {
                const QRectF& box = texts[i].box;
                const QRectF onStage = box & QRectF({}, stage().size());
                // `shown` is what clipping leaves of `box`. Only widths are compared with the full
                // box, so a text may run out below, where a form can scroll. On a stage 480 wide,
                // a box from 400 to 500 keeps 80 of its 100 and fails.
                EXPECT_TRUE(texts[i].shown == onStage && onStage.width() == box.width()) << texts[i].text.toStdString() << " at " << size.width();
                for (qsizetype j = 0; j < i; ++j)
                    EXPECT_FALSE(box.intersects(texts[j].box))
                        << texts[i].text.toStdString() << " over " << texts[j].text.toStdString() << " at " << size.width();
            }
        }
        // Back to the size from `begin`, because tests go on to click at fixed places.
        stage().resize({ 1200, 1920 });
        _screen->advance(50);
    }
    // Needs the login screen with both prompts showing, thus with empty fields.
    void logIn()
    {
        fill(u"Enter User id..."_s, u"5550100"_s);
        fill(u"Enter Password..."_s, u"water"_s);
        press(u"Enter"_s);
    }

    // What the last request for a command carried
    QString asked(const QByteArray& command, const QString& parameter) const
    {
        // Later requests overwrite the value of earlier ones. The initial text tells a command
        // that was never sent from one whose parameter is empty or absent, as both of these give
        // an empty string.
        QString value = u"(never asked)"_s;
        for (const LocalServer::Request& request : _server.requests()) {
            const QUrl target = QUrl::fromEncoded(request.target);
            if (target.fileName() == QString::fromLatin1(command))
                value = QUrlQuery(target).queryItemValue(parameter, QUrl::FullyDecoded);
        }
        return value;
    }

    // The server's handler reads this while it answers, so tests change it between requests.
    QHash<QByteArray, QByteArray> answers; // by command, for those that are not accepted
    QByteArray slow; // a command that takes its time

    QTemporaryDir _storage;
    // Takes the last part of the path without the query: "/rilldynamic/loginUser.php?v=1" becomes
    // "loginUser.php".
    LocalServer _server { [this](const LocalServer::Request& request) {
        const QByteArray command = request.target.split('/').last().split('?').first();
        // These are real milliseconds, not the stage's. A test can therefore act on the screen in
        // the meantime, as long as it doesn't call `settle`.
        if (command == slow)
            std::this_thread::sleep_for(std::chrono::milliseconds(300));
        return LocalServer::ok(answers.value(command, accepted));
    } };
    std::optional<HeadlessStage> _screen;
};

TEST_F(Application, TellsHowFarItsStartHasCome)
{
    // The fixture has already run past the loading, so the program is started once more.
    begin();
    QStringList seen;
    for (int time = 0; time < 1500; time += 5) {
        const auto texts = shownTexts(stage());
        const QString first = texts.isEmpty() ? u"(the splash screen)"_s : texts.first().text;
        // Notes a text when it changes, which turns 300 samples into the sequence of texts. A text
        // has to last about 5 ms to be noticed for certain.
        if (!seen.endsWith(first))
            seen += first;
        _screen->advance(5);
    }
    EXPECT_EQ(seen,
        (QStringList { u"Loading...0"_s, u"Loading Assets...33%"_s, u"Loading Assets...66%"_s, u"Loading Assets...100%"_s, u"(the splash screen)"_s,
            u"Welcome to Rillex"_s }));
}

TEST_F(Application, KnowsItsUserUntilTheyLogOut)
{
    tap(u"LOGIN"_s);
    EXPECT_TRUE(shows(u"Enter valid user email"_s));

    answers["loginUser.php"] = R"({"success":0,"message":"Who are you?"})";
    logIn();
    // A refusal keeps the user id but empties the password, whose prompt is back. That is why the
    // next attempts fill in the password alone.
    EXPECT_TRUE(shows(u"Who are you?"_s) && shows(u"5550100"_s) && shows(u"Enter Password..."_s) && shows(u"LOG IN"_s));
    EXPECT_EQ(asked("loginUser.php", u"phonenumber"_s) + asked("loginUser.php", u"password"_s), u"5550100water"_s);

    // A reply that can't be read counts as a lost connection and not as a refusal.
    answers["loginUser.php"] = "nonsense";
    fill(u"Enter Password..."_s, u"water"_s);
    press(u"Enter"_s);
    EXPECT_TRUE(shows(u"Please check your internet connection."_s)) << "the service has refused nobody";

    answers.clear();
    fill(u"Enter Password..."_s, u"water"_s);
    press(u"Enter"_s);
    EXPECT_TRUE(shows(u"ADD DEVICE"_s));
    // The storage is the same, so the program must find its user there and skip the login.
    start();
    EXPECT_TRUE(shows(u"ADD DEVICE"_s));

    tap(u"ADD DEVICE"_s);
    invocations::add({}); // somebody starts it again
    EXPECT_TRUE(shows(u"Enter Device Id"_s));
    // Beside the dialog, which closes it.
    _screen->click(5, 5);
    settle();

    // Opens the menu. The second that follows lets it arrive before one of its entries is tapped.
    _screen->click(20, 20);
    _screen->advance(1000);
    tap(u"Logout"_s);
    EXPECT_TRUE(shows(u"Welcome to Rillex"_s));
    // Leaving the dashboard isn't enough: the stored user must be gone too, or this start would
    // bring them back.
    start();
    EXPECT_TRUE(shows(u"Welcome to Rillex"_s));
}

TEST_F(Application, TellsNoHouseholdWhatTheLastOneOrdered)
{
    answers["getDevices.php"] = R"({"status":0,"results":[{"ID":"M1","ALIAS":"Roof pump"}]})";
    answers["pushDeviceCommand.php"] = R"({"status":1,"message":"It runs dry"})";
    // Pressing Logout is the first step here that settles, so the order may still be unanswered
    // when the way back is clicked.
    const auto logOut = [this] {
        _screen->click(15, 24); // back
        _screen->click(20, 20);
        _screen->advance(1000);
        tap(u"Logout"_s);
    };
    logIn();
    tap(u"MOTOR"_s);
    _screen->advance(500); // a tap in haste would be one on the tile
    tap(u"OFF"_s);
    logOut();
    // A notice of an outcome comes up with a short delay, which 600 ms cover.
    _screen->advance(600);
    EXPECT_TRUE(shows(u"Roof pump: It runs dry"_s)) << "it is for whoever has just left";
    // Another user id makes this another household, which must not find the notice of user 7.
    answers["loginUser.php"] = R"({"success":1,"userId":"8"})";
    logIn();
    EXPECT_FALSE(shows(u"Roof pump: It runs dry"_s));

    slow = "pushDeviceCommand.php";
    tap(u"MOTOR"_s);
    _screen->advance(500);
    // Clicks without `tap`, because that would settle and wait for the answer. Here the user has
    // to change while the order is still under way.
    for (const ShownText& shown : shownTexts(stage())) {
        if (shown.text == u"OFF")
            _screen->click(shown.shown.center().x(), shown.shown.center().y());
    }
    // Changes the user directly, as the way through the menu would settle before the log out.
    app::forgetUser();
    app::rememberUser(u"9"_s, {}, false);
    settle();
    _screen->advance(600);
    EXPECT_EQ(asked("pushDeviceCommand.php", u"command"_s), u"1"_s);
    EXPECT_FALSE(shows(u"Roof pump: It runs dry"_s));
}

TEST_F(Application, FindsTheContactPageOnTheServicesSite)
{
    QStringList opened;
    setBrowser([&opened](const QString& address) { opened += address; });
    logIn();
    _screen->click(20, 20);
    _screen->advance(1000);
    tap(u"Contact us"_s);
    // The server's address ends with a slash, so the page is simply appended.
    EXPECT_EQ(opened, QStringList { _server.address() + u"contact/"_s });
    // The function set above refers to `opened`, which ends with this test.
    setBrowser({});
}

TEST_F(Application, GivesTheToolkitTheWordsOfItsLanguage)
{
    // A reference into the shared model: the words are exchanged in place and must be put back for
    // the tests that follow.
    auto& language = ui::VXElementsModel::instance().language;
    const auto back = record({ { u"title"_s, u"Zurück"_s }, { u"ttitle"_s, u"Zur Liste"_s } });
    const auto former = std::exchange(language, make<ui::VXLanguage>(record({ { u"panel"_s, record({ { u"back"_s, back } }) } })));
    // The second and third argument lead through the record, from "panel" to "back". The label is
    // read from `title` and the tooltip from `ttitle`, and both take precedence over the "Back"
    // that is passed in.
    EXPECT_EQ(custom::EditorUtil::getLabelEN(u"Back"_s, u"panel"_s, u"back"_s), u"Zurück"_s);
    EXPECT_EQ(custom::EditorUtil::getToolTipEN(u"Back"_s, u"panel"_s, u"back"_s), u"Zur Liste"_s);
    language = former;
}

TEST_F(Application, TakesNewUsersAndTheirDevices)
{
    tap(u"REGISTER"_s);
    _screen->click(20, 35); // beside the arrow
    EXPECT_TRUE(shows(u"Welcome to Rillex"_s)); // back again
    tap(u"REGISTER"_s);
    // Sixty characters, among them some with a meaning of their own in an address. They show that
    // the password is neither shortened nor split on its way, and that its field accepts the angle
    // brackets that the name field drops.
    const QString password = u"<Gar&ten#7%>"_s.repeated(5);
    const std::pair<QString, QString> fields[] { { u"Enter Name"_s, u"As<h>a"_s }, { u"Enter Mobile Number"_s, u"42"_s },
        { u"Enter Password..."_s, password }, { u"Enter Password Again..."_s, password } };
    const QStringList mistakes { u"User name vannot be empty!"_s, u"Enter valid mobile number"_s, u"Password field empty"_s,
        u"Passwords are not matching"_s };
    // Pass i submits the form with its first i fields filled and so meets the complaint about
    // field i. In the last pass the second password is still empty and differs from the first. The
    // form is complete only after the loop.
    for (int i = 0; i < 4; ++i) {
        tap(u"REGISTER"_s);
        EXPECT_TRUE(shows(mistakes[i])) << mistakes[i].toStdString();
        fill(fields[i].first, fields[i].second);
    }
    press(u"Enter"_s);
    EXPECT_EQ(asked("createUser.php", u"userName"_s), u"Asha"_s); // some characters can't be typed
    // Would read "(never asked)" had the request not gone out.
    EXPECT_EQ(asked("createUser.php", u"email"_s), u""_s);
    // The new account is logged in with the data just typed, and the device form follows without
    // another step.
    EXPECT_EQ(asked("loginUser.php", u"phonenumber"_s), u"42"_s);
    EXPECT_EQ(asked("createUser.php", u"password"_s), password);

    fill(u"Enter Device Id"_s, u"TG-7"_s);
    fill(u"Eg: Roof Tank"_s, u"Roof"_s);
    fill(u"Enter Volume"_s, u"12.9"_s);
    fill(u"Enter Height"_s, u"200"_s);
    // A refusal without a message gets a general text, and the form stays open with its content
    // for the second attempt.
    answers["addDeviceToUser.php"] = R"({"status":1})";
    press(u"Enter"_s);
    EXPECT_TRUE(shows(u"Some error occured.Please try again"_s));
    answers.clear();
    _screen->advance(1000); // a second of two quick taps would have the same outcome
    tap(u"ADD DEVICE"_s);
    // The fraction is cut off, not rounded: 12.9 becomes 12.
    EXPECT_EQ(asked("addDeviceToUser.php", u"dimension"_s), u"{\"volume\":12,\"height\":200}"_s);
    EXPECT_EQ(asked("addDeviceToUser.php", u"userID"_s), u"7"_s);
    EXPECT_TRUE(shows(u"USAGE"_s)); // the dashboard
}

TEST_F(Application, ShowsTheLoginWhenANewUserCantBeSignedIn)
{
    // The account is created, since `createUser.php` is still accepted, and only the login after
    // it fails. Registering again would be wrong, so people are sent to the login with a notice.
    answers["loginUser.php"] = "nonsense";
    tap(u"REGISTER"_s);
    fill(u"Enter Name"_s, u"Asha"_s);
    fill(u"Enter Mobile Number"_s, u"42"_s);
    fill(u"Enter Password..."_s, u"water"_s);
    fill(u"Enter Password Again..."_s, u"water"_s);
    press(u"Enter"_s);
    EXPECT_TRUE(shows(u"Your account is ready. Please log in."_s) && shows(u"LOGIN"_s));
}

TEST_F(Application, RefusesATankWithoutASize)
{
    logIn();
    tap(u"ADD DEVICE"_s);
    fill(u"Enter Device Id"_s, u"A1"_s);
    // The fields are checked in turn and one complaint is shown at a time, here about the type and
    // further down about the volume.
    press(u"Enter"_s);
    EXPECT_TRUE(shows(u"Device type cannot be empty!"_s));
    tap(u"Select Device Type"_s);
    stage().resize({ 400, 900 }); // the open list stays at its button
    _screen->advance(50);
    tap(u"Sump"_s);
    fill(u"Eg: Roof Tank"_s, u"Cellar"_s);
    press(u"Enter"_s);
    EXPECT_TRUE(shows(u"Device volume cannot be empty!"_s));
    fill(u"Enter Volume"_s, u"1000 L"_s);
    press(u"Enter"_s);
    EXPECT_TRUE(shows(u"Device volume must be a number above 0!"_s));
    // None of the refused attempts may have reached the service.
    EXPECT_EQ(asked("addDeviceToUser.php", u"alias"_s), u"(never asked)"_s);

    // The button now bears the chosen type, so this text opens the list again.
    tap(u"Sump"_s);
    tap(u"Motor"_s); // has no size
    // "1000 L" is still in the volume field. For a motor it is not checked, and both sizes go out
    // as 0.
    tap(u"ADD DEVICE"_s);
    EXPECT_EQ(asked("addDeviceToUser.php", u"dimension"_s) + asked("addDeviceToUser.php", u"deviceType"_s), u"{\"volume\":0,\"height\":0}motor"_s);
}

TEST_F(Application, ReadsTheThousandsOfAVolume)
{
    // Pairs what is typed with the litres to be sent, where 0 means refused. Groups of three
    // digits after one to three leading digits are thousands, so "1.500" is 1500. In "1500.000"
    // four digits lead, so the point starts a fraction. "0.750" is a fraction as well and leaves 0
    // litres.
    const std::pair<QString, int> volumes[] { { u"1.500"_s, 1500 }, { u"1,500"_s, 1500 }, { u"1 500"_s, 1500 }, { u"1.500.000"_s, 1'500'000 },
        { u"12.9"_s, 12 }, { u"1500.000"_s, 1500 }, { u"1,5"_s, 0 }, { u"0.750"_s, 0 } };
    answers["addDeviceToUser.php"] = R"({"status":1})"; // the form stays
    logIn();
    tap(u"ADD DEVICE"_s);
    fill(u"Enter Device Id"_s, u"TG-7"_s);
    fill(u"Eg: Roof Tank"_s, u"Roof"_s);
    // Unlike a volume, a height of "2.500" is not read as thousands: it goes out as 2.
    fill(u"Enter Height"_s, u"2.500"_s); // metres
    QString shown = u"Enter Volume"_s;
    for (const auto& [typed, litres] : volumes) {
        // The field is found by what it shows: its prompt at first, then the text of the pass
        // before. `exchange` hands out that text and keeps the new one for the next pass.
        tap(std::exchange(shown, typed));
        _screen->key(u"Ctrl+A"_s);
        _screen->type(typed);
        _screen->advance(1000); // else it may be the second of two quick taps
        press(u"Enter"_s);
        const bool isRefused = shows(u"Device volume must be a number above 0!"_s);
        EXPECT_EQ(isRefused, litres == 0) << typed.toStdString();
        // After a refusal the last request is still that of an earlier pass, so its volume says
        // nothing about this one.
        EXPECT_TRUE(isRefused || asked("addDeviceToUser.php", u"dimension"_s) == u"{\"volume\":%1,\"height\":2}"_s.arg(litres))
            << typed.toStdString();
    }
}

TEST_F(Application, TellsInPassingAndWhileItIsBusy)
{
    const auto isTold = [this] { return shows(u"Bill is updated"_s); };
    app::UserAlertsController& alerts = app::UserAlertsController::instance();
    alerts.show({}, {}, u"An older one"_s);
    _screen->advance(4000);
    // Replaces the older notice and gets its full time, though the first had used up 4 seconds. It
    // is still there after 4.7 seconds and gone after 4.9.
    alerts.show({}, {}, u"Bill is updated"_s);
    EXPECT_FALSE(shows(u"An older one"_s));
    _screen->advance(4700);
    EXPECT_TRUE(isTold());
    _screen->advance(200);
    EXPECT_FALSE(isTold());

    // Time on a hidden stage doesn't count for a notice, so even a minute leaves it waiting.
    stage().isHidden = true;
    alerts.show({}, {}, u"Bill is updated"_s);
    _screen->advance(60'000);
    stage().isHidden = false;
    EXPECT_TRUE(isTold()) << "it waits for somebody to look";
    _screen->advance(5000);
    EXPECT_FALSE(isTold());

    using app::OrderOutcome;
    const OrderOutcome lost { OrderOutcome::Kind::Unanswered };
    alerts.tellOutcome(u"Roof pump"_s, { OrderOutcome::Kind::Refused, u"It runs dry"_s });
    for (const QString& subject : { u"Garden pump"_s, u"Cellar pump"_s, u"Pond pump"_s, u"Billing"_s })
        alerts.tellOutcome(subject, lost);
    // The later outcome of a subject takes the place of its earlier one. Success clears the
    // complaint about the garden pump without a word, while billing has a text to show instead.
    alerts.tellOutcome(u"Billing"_s, {}, u"Bill is updated"_s); // at the second attempt
    alerts.tellOutcome(u"Garden pump"_s, {});
    // The last argument tells two subjects of the same name apart, so the name is listed twice
    // instead of once.
    alerts.tellOutcome(u"Pond pump"_s, lost, {}, u"another one of that name"_s);
    _screen->advance(600);
    // Subjects with the same complaint share a line, and a refusal with its own reason has a line
    // to itself.
    const QString outcomes = u"Roof pump: It runs dry\nCellar pump, Pond pump, Pond pump: "_s + lost.complaint() + u"\nBill is updated"_s;
    EXPECT_TRUE(shows(outcomes)) << "one outcome hides another";
    stage().resize({ 800, 480 });
    _screen->advance(50);
    EXPECT_TRUE(shows(outcomes)) << "it is lost when the screen is turned";
    stage().resize({ 1200, 1920 });
    // Long enough for the notice to end. The next one must then hold its own line alone.
    _screen->advance(11'000);
    alerts.tellOutcome(u"Billing"_s, {}, u"Bill is updated"_s);
    _screen->advance(600);
    EXPECT_TRUE(isTold()) << "what was read comes up again";
    _screen->advance(5000);

    presentation::EngineHost& host = presentation::JQModel::instance().main();
    host.showProgressBar();
    // A second call changes the text and doesn't count as another one to hide: a single
    // `hideProgressBar` ends both. Until then taps don't get through, so REGISTER leaves the
    // welcome screen in place.
    host.showProgressBar(u"Saving.."_s);
    tap(u"REGISTER"_s);
    EXPECT_TRUE(shows(u"Saving.."_s) && !shows(u"Loading.."_s) && shows(u"Welcome to Rillex"_s));
    host.hideProgressBar();
    tap(u"REGISTER"_s);
    EXPECT_FALSE(shows(u"Saving.."_s) || shows(u"Welcome to Rillex"_s));
}

TEST_F(Application, TellsOfALostBillAlsoWhenTheNextOneArrives)
{
    // Written by the test and read by the server's handler, hence atomic.
    std::atomic<bool> losesMay = true;
    const LocalServer service([&losesMay](const LocalServer::Request& request) {
        if (request.target.contains("comments=May") && losesMay)
            return LocalServer::Answer { "", LocalServer::Then::Close };
        return LocalServer::ok(request.target.contains("comments=June") ? R"({"status":1,"message":"Too early"})" : accepted);
    });
    logIn();
    _screen->click(20, 20);
    _screen->advance(1000);
    tap(u"View Bill"_s);
    // From here on requests go to the service above. The login had to come first, as it was meant
    // for the fixture's server. The base is kept without its final slash.
    presentation::JQModel::instance().strBaseURL = service.address().chopped(1);
    const auto placeOf = [this](const QString& text) {
        for (const ShownText& shown : shownTexts(stage())) {
            if (shown.text == text)
                return shown.shown.center();
        }
        return QPointF();
    };
    // Both places are noted while the field is empty, because its prompt can't be found once a
    // bill was typed.
    const QPointF field = placeOf(u"Enter your comments"_s);
    const QPointF button = placeOf(u"SUBMIT"_s);
    const auto isToldAfter = [&](const QStringList& bills, const QString& outcome) {
        // Nothing settles between the bills, so the second is submitted while the first may be
        // unanswered.
        for (const QString& bill : bills) {
            _screen->click(field.x(), field.y());
            _screen->key(u"Ctrl+A"_s);
            _screen->type(bill);
            _screen->click(button.x(), button.y());
        }
        settle();
        _screen->advance(1500);
        return shows(outcome);
    };
    const QString lost = u"Billing: "_s + app::OrderOutcome { app::OrderOutcome::Kind::Unanswered }.complaint();
    // April's success must not hide that May was lost, so both lines are shown. Sending May again
    // settles it. A refusal, in contrast, gives way to the next bill that is accepted, as July
    // shows after June.
    EXPECT_TRUE(isToldAfter({ u"May"_s, u"April"_s }, lost + u"\nBill is updated"_s));
    losesMay = false;
    EXPECT_TRUE(isToldAfter({ u"May"_s }, u"Bill is updated"_s)) << "it has arrived by now";
    EXPECT_TRUE(isToldAfter({ u"June"_s }, u"Billing: Too early"_s));
    EXPECT_TRUE(isToldAfter({ u"July"_s }, u"Bill is updated"_s)) << "the refused one is corrected";
}

TEST_F(Application, LetsPeopleGoWhileTheServiceIsSlow)
{
    const auto hasTiles = [this] {
        _screen->advance(50);
        return shows(u"MOTOR"_s);
    };
    logIn();
    tap(u"ADD DEVICE"_s);
    fill(u"Enter Device Id"_s, u"TG-7"_s);
    fill(u"Eg: Roof Tank"_s, u"Roof"_s);
    fill(u"Enter Volume"_s, u"900"_s);
    fill(u"Enter Height"_s, u"200"_s);
    slow = "addDeviceToUser.php";
    // Not `press`, which would wait for the slow answer. The click after it closes the form while
    // the request is under way.
    _screen->key(u"Enter"_s);
    _screen->click(5, 5);
    EXPECT_TRUE(hasTiles());
    settle();
    EXPECT_EQ(asked("addDeviceToUser.php", u"alias"_s), u"Roof"_s);
    EXPECT_TRUE(shows(u"Device is added"_s));

    answers["addDeviceToUser.php"] = R"({"status":1,"message":"Duplicate entry for key 2"})";
    tap(u"ADD DEVICE"_s);
    fill(u"Enter Device Id"_s, u"TG-8"_s);
    fill(u"Eg: Roof Tank"_s, u"Roof"_s);
    fill(u"Enter Volume"_s, u"900"_s);
    fill(u"Enter Height"_s, u"200"_s);
    _screen->key(u"Enter"_s);
    _screen->click(5, 5);
    settle();
    // The form is closed by now, so the notice has to name what it is about.
    EXPECT_TRUE(shows(u"Add Device: Some error occured.Please try again"_s)) << "the service's reason is not meant for people";

    slow = "getDeviceUsage2.php";
    const auto tapSlowly = [this](double x, double y) {
        _screen->click(x, y);
        _screen->advance(50);
    };
    for (const ShownText& shown : shownTexts(stage())) {
        if (shown.text == u"USAGE")
            tapSlowly(shown.shown.center().x(), shown.shown.center().y());
    }
    EXPECT_TRUE(shows(u"Loading.."_s) && !hasTiles());
    // While the page is loading its date can't be opened, so no OK button appears. The way back at
    // the top left has to work all the same.
    tapSlowly(600, 70); // a date
    EXPECT_FALSE(shows(u"OK"_s));
    tapSlowly(15, 24);
    EXPECT_TRUE(!shows(u"Loading.."_s) && hasTiles());
}

TEST_F(Application, LetsPeopleCorrectALoginThatIsUnderWay)
{
    slow = "loginUser.php";
    fill(u"Enter User id..."_s, u"555010"_s);
    fill(u"Enter Password..."_s, u"water"_s);
    _screen->key(u"Enter"_s);
    EXPECT_TRUE(shows(u"LOGGING IN..."_s));
    // A tap on the field gives up the login under way. It also settles, so the late answer arrives
    // and must not log anybody in.
    tap(u"555010"_s);
    EXPECT_TRUE(shows(u"LOG IN"_s)) << "it goes on as the one before";
    // The tap may have put the caret anywhere in the number, and the missing digit belongs at its
    // end.
    _screen->key(u"End"_s);
    _screen->type(u"0"_s);
    press(u"Enter"_s);
    EXPECT_TRUE(shows(u"ADD DEVICE"_s)) << "the password is gone";
    EXPECT_EQ(asked("loginUser.php", u"phonenumber"_s), u"5550100"_s);
}

TEST_F(Application, TellsOfANewAccountWhoeverLeavesBeforeTheLogin)
{
    slow = "loginUser.php";
    tap(u"REGISTER"_s);
    for (const auto& [prompt, text] : { std::pair(u"Enter Name"_s, u"Asha"_s), std::pair(u"Enter Mobile Number"_s, u"5550100"_s),
             std::pair(u"Enter Password..."_s, u"water"_s), std::pair(u"Enter Password Again..."_s, u"water"_s) })
        fill(prompt, text);
    _screen->key(u"Enter"_s);
    // Waits 150 real milliseconds: enough for the quick `createUser.php`, but not for the login,
    // which takes 300. The result is ignored because a request is expected to be open still.
    HeadlessStage::settle(150); // it is registered by now
    _screen->click(5, 5);
    settle();
    EXPECT_TRUE(shows(u"Your account is ready. Please log in."_s));
    logIn();
    EXPECT_FALSE(shows(u"Your account is ready. Please log in."_s));
}

TEST_F(Application, ShowsItsFormsWholeOnEveryScreen)
{
    // Long enough to need several lines on a narrow screen.
    answers["loginUser.php"] = R"({"message":"This account is locked after too many attempts. Please ask in the office of your community."})";
    logIn();
    expectWholeTexts();
    tap(u"REGISTER"_s);
    // The first tap opens the form, the second submits it empty, so that it is measured together
    // with a complaint.
    tap(u"REGISTER"_s);
    expectWholeTexts();
    _screen->click(5, 5);
    answers.clear();
    logIn();
    tap(u"ADD DEVICE"_s);
    tap(u"ADD DEVICE"_s);
    expectWholeTexts();
}

TEST_F(Application, TakesADeviceFromTheKeyboardAlone)
{
    // Four steps lead to the register button, and Space presses it.
    for (const QString& key : { u"Tab"_s, u"Tab"_s, u"Tab"_s, u"Tab"_s, u"Space"_s })
        press(key);
    EXPECT_TRUE(shows(u"User Registration"_s));
    _screen->click(5, 5);
    logIn();
    tap(u"ADD DEVICE"_s);
    press(u"Tab"_s);
    _screen->type(u"A1"_s);
    // The arrows end on the sump, and the last Tab goes on to the name.
    for (const QString& key : { u"Tab"_s, u"Up"_s, u"Down"_s, u"Down"_s, u"Tab"_s })
        press(key);
    for (const QString& text : { u"Cellar"_s, u"900"_s, u"100"_s }) {
        _screen->type(text);
        press(u"Tab"_s);
    }
    press(u"Space"_s); // on the button
    EXPECT_EQ(asked("addDeviceToUser.php", u"deviceType"_s) + asked("addDeviceToUser.php", u"alias"_s), u"sumpCellar"_s);
    EXPECT_EQ(asked("addDeviceToUser.php", u"dimension"_s), u"{\"volume\":900,\"height\":100}"_s);
}

TEST_F(Application, KeepsTheFieldInViewThatPeopleTypeIn)
{
    tap(u"REGISTER"_s);
    stage().resize({ 700, 300 }); // a keyboard takes the room
    for (int i = 0; i < 12; ++i) { // through the form and round again
        // Six steps forwards and six back, so that the form has to scroll both ways.
        press(i < 6 ? u"Tab"_s : u"Shift+Tab"_s);
        const InteractiveObject* field = stage().focus();
        ASSERT_TRUE(field);
        // The field's upper left corner on the stage. With its height added it must end within the
        // 300 that are left.
        const QPointF corner = field->toStage({});
        EXPECT_TRUE(corner.y() >= 0 && corner.y() + field->height() <= 300) << i << ": " << corner.y();
    }
    // Scrolls far down. The arrow at the top must not move along with the form.
    _screen->wheel(350, 200, -99);
    _screen->click(5, 5); // the way back stays
    _screen->advance(20);
    EXPECT_TRUE(shows(u"Welcome to Rillex"_s));
}

} // namespace
