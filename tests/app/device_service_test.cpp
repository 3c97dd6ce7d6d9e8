/*
 * Checks the way of a command to the service and back, and then what is stored about the service
 * and its user. `Screen` listens as a real screen would and writes down results and faults, while
 * `DeviceService` collects the log, so that tests can also see that no password gets into it.
 * Answers come from local servers, including ones that fail, stay silent or hang up. The later
 * tests work on a temporary storage, and restore a user after the models were emptied, as a
 * restart would.
 */
#include "app/app_model.h"
#include "app/device_service.h"
#include "app/signed_in_user.h"
#include "local_server.h"
#include "presentation/model/jq_model.h"
#include "printers.h"
#include "runtime/host/headless_stage.h"
#include "runtime/object/log.h"
#include "runtime/storage/settings.h"
#include "runtime/storage/storage.h"
#include "runtime/storage/stored_record.h"
#include "suite/constants/jw_event_constants.h"
#include "suite/model/manage_model.h"
#include "suite/requests/ui_event.h"

#include <gtest/gtest.h>

#include <QDeadlineTimer>
#include <QRegularExpression>
#include <QSemaphore>
#include <QTemporaryDir>

using namespace rillex;
using namespace rillex::app;
using suite::JWEventConstants::EVENT_REQ_FAULT;
using suite::JWEventConstants::EVENT_REQ_RESULT;

namespace {

// A screen that sends commands: it writes down what it hears, and may fail over a result.
struct Screen : Object {
    void succeeded(suite::UIEvent& event)
    {
        // Written down before the error is thrown, so that a test sees the result as well as the
        // fault that follows.
        heard += event.type();
        data += event.data;
        if (fails)
            throw Error(u"this reply is beyond me"_s);
    }
    void failed(suite::UIEvent& event)
    {
        heard += event.type();
        data += event.data;
    }
    void send(const Ref<HiveCommand>& command)
    {
        // The listeners are added before the command starts, so that no answer can be missed.
        command->addEventListener(EVENT_REQ_RESULT, { this, &Screen::succeeded });
        command->addEventListener(EVENT_REQ_FAULT, { this, &Screen::failed });
        command->execute();
    }
    bool fails = false;
    QStringList heard;
    QList<Value> data;
};

struct DeviceService : testing::Test {
    DeviceService()
    {
        setLogSink([this](const QString& line) { logged += line; });
    }
    ~DeviceService() override { setLogSink(nullptr); }

    // Returns once the answer has arrived, so the caller can look at what was heard straight away.
    Ref<Screen> ask(const Ref<HiveCommand>& command, bool fails = false)
    {
        const auto screen = make<Screen>();
        screen->fails = fails;
        screen->send(command);
        EXPECT_TRUE(HeadlessStage::settle());
        return screen;
    }
    // The address has to come without its final slash.
    void setService(const QString& address) { presentation::JQModel::instance().strBaseURL = address; }
    QStringList logged;
};

TEST_F(DeviceService, IsAskedForACommandAtATime)
{
    LocalServer server([](const LocalServer::Request&) { return LocalServer::ok("{}"); });
    setService(server.address().chopped(1));
    const auto command = deviceCommand(u"loginUser.php"_s, { { u"phonenumber"_s, u"98 & 7"_s }, { u"password"_s, u"geheim"_s } });
    // A parameter set again replaces its value and keeps its place, so the request holds one
    // password.
    command->addParam(u"password"_s, u"é=?"_s);
    ask(command);
    ask(deviceCommand(u"getDevices.php"_s));
    // A command made without `deviceCommand` goes to another folder of the service, as the
    // expected addresses show.
    const auto other = make<HiveCommand>();
    other->command = u"ping.php"_s;
    ask(other);

    QStringList asked;
    // The number at the end differs from run to run, so its thirteen digits are replaced before
    // the comparison.
    for (const LocalServer::Request& request : server.requests())
        asked += QString::fromLatin1(request.method + ' ' + request.target).replace(QRegularExpression(u"v=\\d{13}$"_s), u"v=13 digits"_s);
    EXPECT_EQ(asked,
        (QStringList { u"GET /rilldynamic/loginUser.php?phonenumber=98%20%26%207&password=%C3%A9%3D%3F&v=13 digits"_s,
            u"GET /rilldynamic/getDevices.php?v=13 digits"_s, u"GET /Rill/ping.php?v=13 digits"_s }));
    EXPECT_TRUE(logged.isEmpty());
}

TEST_F(DeviceService, AnswersWithAResultOrAFault)
{
    const QHash<QByteArray, LocalServer::Answer> answers {
        { "record", LocalServer::ok("{}") },
        { "list", LocalServer::ok("[]") },
        { "text", LocalServer::ok("oops") },
        { "nothing", LocalServer::ok("") },
        { "error", LocalServer::answer("500 Internal Server Error", "sorry") },
        { "silent", { "", LocalServer::Then::StaySilent } },
        { "closed", { "", LocalServer::Then::Close } },
    };
    // "/rilldynamic/text?v=1" splits into an empty part, the folder and "text?v=1", so the name is
    // at index 2.
    LocalServer server([&answers](const LocalServer::Request& request) { return answers.value(request.target.split('/').at(2).split('?').at(0)); });
    setService(server.address().chopped(1));
    const auto answerTo = [this](const QString& name) {
        const auto command = deviceCommand(name, { { u"password"_s, u"geheim"_s } });
        // Keeps the wait for the silent server down to a second.
        command->idleSeconds = 1;
        return ask(command);
    };

    EXPECT_TRUE(answerTo(u"record"_s)->data.at(0).as<Record>());
    const auto result = answerTo(u"list"_s);
    EXPECT_TRUE(result->data.at(0).as<List>());
    EXPECT_EQ(result->heard, QStringList { u"result"_s });

    // A fault carries the text that came, even an empty one, and no value if there was no answer.
    const std::pair<QString, Value> faults[] { { u"text"_s, u"oops"_s }, { u"nothing"_s, u""_s }, { u"error"_s, u"sorry"_s }, { u"silent"_s, {} },
        { u"closed"_s, {} } };
    for (const auto& [command, data] : faults) {
        const auto fault = answerTo(command);
        EXPECT_EQ(fault->heard, QStringList { u"fault"_s }) << command.toStdString();
        EXPECT_TRUE(fault->data.value(0) == data) << command.toStdString();
    }
    // The limit on the whole time must end a command by itself, without help from the idle time.
    const auto endless = deviceCommand(u"silent"_s); // its idle time is far from over
    endless->longestSeconds = 1;
    EXPECT_EQ(ask(endless)->heard, QStringList { u"fault"_s });
    setService(u"http://127.0.0.1:1"_s); // nobody listens there
    const auto refused = answerTo(u"record"_s);
    EXPECT_EQ(refused->heard, QStringList { u"fault"_s });
    EXPECT_TRUE(refused->data.at(0).isNone());

    QStringList failed;
    for (const QString& line : std::as_const(logged))
        failed += line.section(u':', 0, 0);
    // The part before the colon is the command. Those that succeeded are missing, so the single
    // "record" stems from the refused connection.
    EXPECT_EQ(failed.join(u' '), u"text nothing error silent closed silent record"_s);
    EXPECT_FALSE(logged.join(u' ').contains(u"geheim"_s));
}

TEST_F(DeviceService, TellsAScreenThatItsResultHandlerFailed)
{
    LocalServer server([](const LocalServer::Request&) { return LocalServer::ok("{\"status\":0}"); });
    setService(server.address().chopped(1));
    const auto screen = ask(deviceCommand(u"createUser.php"_s, { { u"password"_s, u"geheim"_s } }), true);
    // A handler that throws turns a result into a fault, so that a screen isn't left waiting. The
    // second event carries the reply as text.
    EXPECT_EQ(screen->heard, (QStringList { u"result"_s, u"fault"_s }));
    EXPECT_EQ(screen->data.at(1).toText(), u"{\"status\":0}"_s);
    EXPECT_FALSE(logged.join(u'\n').contains(u"geheim"_s));
}

TEST_F(DeviceService, ReadsWhatAScreenWaitsForBeforeTheStatesOfItsRows)
{
    const auto isUsage = [](const auto& request) { return request.target.contains("getDeviceUsage2"); };
    // The server's threads overtake one another. So all rows but the first six wait there until the usage was read, and together
    // no longer than the patience lasts.
    QSemaphore usageWasRead;
    std::atomic<int> rows = 0;
    const QDeadlineTimer patience(5000);
    LocalServer server([&](const LocalServer::Request& request) {
        // A usage request skips the count and releases the first permit. A waiting row that gets
        // it passes it on to the next, so one permit frees them in turn. Once the patience is over
        // `tryAcquire` fails and the row is answered without a release.
        if (isUsage(request) || (++rows > 6 && usageWasRead.tryAcquire(1, int(patience.remainingTime()))))
            usageWasRead.release();
        return LocalServer::ok("{}");
    });
    setService(server.address().chopped(1));
    for (int row = 0; row < 40; ++row)
        deviceCommand(u"getDeviceCommand.php"_s)->execute();
    ask(deviceCommand(u"getDeviceUsage2.php"_s));
    const auto requests = server.requests();
    // Forty rows were asked for earlier, yet the usage must overtake those still waiting for a
    // free place.
    EXPECT_LT(std::find_if(requests.cbegin(), requests.cend(), isUsage) - requests.cbegin(), 12) << "six at a time";
    EXPECT_EQ(requests.size(), 41);
}

// Used under two names below, so that the tests are reported by what they check. The folder is
// removed after the destructor has put the storage back.
struct OwnStorage : testing::Test {
    OwnStorage() { Storage::setCurrent(Storage::below(Folder(temporary.path()))); }
    ~OwnStorage() override { Storage::setCurrent(Storage::ofThisMachine()); }
    QTemporaryDir temporary;
};

using DeviceServiceAddress = OwnStorage;
using SignedInUser = OwnStorage;

TEST_F(DeviceServiceAddress, IsASettingThatMustBeSafe)
{
    // Without a setting there is no default to fall back on.
    EXPECT_THROW(deviceServiceAddress(), Error);
    // Plain http is accepted for this machine alone, and a host that merely begins with
    // "localhost" is another one. The rest lack a scheme, a host or a web address altogether.
    for (const QString& unsafe : { u"http://example.org"_s, u"http://localhost.example.org"_s, u"example.org"_s, u"file:///etc"_s, u"https://"_s }) {
        overrideSetting(u"service"_s, unsafe);
        EXPECT_THROW(deviceServiceAddress(), Error) << unsafe.toStdString();
    }
    // However many slashes end the setting, none is left, so that paths can be appended.
    overrideSetting(u"service"_s, u"https://example.org/water//"_s);
    EXPECT_EQ(deviceServiceAddress(), u"https://example.org/water"_s);
    overrideSetting(u"service"_s, u"http://127.0.0.1:8080/"_s);
    EXPECT_EQ(deviceServiceAddress(), u"http://127.0.0.1:8080"_s);
    overrideSetting(u"service"_s, {});
}

TEST_F(SignedInUser, IsKnownAfterARestartAndLeavesNothingBehind)
{
    const suite::ManageModel& model = suite::ManageModel::instance();
    EXPECT_FALSE(restoreUser());
    rememberUser(42, u"98765"_s, true);
    EXPECT_EQ(model.strUserId(), u"42"_s);

    // Empties the memory but not the storage, as a restart does. The flag is turned off so that
    // restoring has to turn it on again.
    suite::ManageModel::instance().clearUser();
    AppModel::instance().isCommunityApp = false;
    EXPECT_TRUE(restoreUser());
    EXPECT_EQ(model.strUserId(), u"42"_s);
    EXPECT_TRUE(AppModel::instance().isCommunityApp);

    suite::ManageModel::instance().strUserName = u"Asha"_s;
    forgetUser();
    EXPECT_EQ(model.strUserId() + model.strUserName, u""_s);
    EXPECT_FALSE(AppModel::instance().isCommunityApp);
    // Had the stored user been left, it would come back here.
    EXPECT_FALSE(restoreUser());
}

TEST_F(SignedInUser, IsSomebodyElseAtAnotherService)
{
    // Forgets the user in memory before asking, so that a known user can only come from the
    // storage.
    const auto isKnownAt = [](const QString& service) {
        suite::ManageModel::instance().clearUser();
        overrideSetting(u"service"_s, service);
        const bool isKnown = restoreUser();
        EXPECT_EQ(suite::ManageModel::instance().strUserId(), isKnown ? u"7"_s : u""_s);
        return isKnown;
    };
    // Two addresses on this machine count as the same service, whatever their port and whether by
    // name or number. Another host doesn't know the user, but the record stays for a return.
    overrideSetting(u"service"_s, u"http://localhost:41001"_s);
    rememberUser(7, u"5550100"_s, false);
    EXPECT_TRUE(isKnownAt(u"http://127.0.0.1:41999/"_s)) << "the stand-in has another port at each start";
    EXPECT_FALSE(isKnownAt(u"https://water.example.org"_s));
    EXPECT_TRUE(isKnownAt(u"http://localhost:41001"_s)) << "it is still stored";

    forgetUser();
    StoredRecord::open(u"RillexUser"_s)->set(u"userId"_s, 7); // from before the service was kept
    // A record without a service is accepted at whichever one is set.
    EXPECT_TRUE(isKnownAt(u"https://water.example.org"_s));
    overrideSetting(u"service"_s, {});
}

} // namespace
