/*
 * Runs the application's screens on a headless stage against a local HTTP server and compares the
 * texts shown, the queries sent and the events raised. A test sets the answer for a command, opens
 * a screen, taps or moves the stage clock, and settles so that replies and frames are worked off
 * before it looks. The stage clock moves at the test's word, which lets hours of polling pass at
 * once. The models are shared singletons, so the fixture sets them before a test and resets some
 * of them after it.
 */
#include "app/app_model.h"
#include "app/device_measuring_utils.h"
#include "app/screens/billing/billing_screen.h"
#include "app/screens/dashboard/dash_board_screen.h"
#include "app/screens/dashboard/side_panel.h"
#include "app/screens/motors/motor_gallery.h"
#include "app/screens/tanks/device_gallery.h"
#include "app/screens/usage/check_switch_header.h"
#include "app/screens/usage/custom_line_chart.h"
#include "app/screens/usage/usage_screen.h"
#include "custom/events/editor_event.h"
#include "custom/events/editor_event_constants.h"
#include "custom/model/editor_model.h"
#include "local_server.h"
#include "presentation/model/jq_model.h"
#include "printers.h"
#include "runtime/component/style_manager.h"
#include "runtime/display/clip.h"
#include "runtime/host/headless_stage.h"
#include "runtime/host/shown_texts.h"
#include "runtime/object/activity.h"
#include "runtime/object/json.h"
#include "runtime/time/frames.h"
#include "suite/model/manage_model.h"
#include "ui/model/vx_elements_model.h"
#include "ui/utils/vx.h"

#include <gtest/gtest.h>

#include <QUrl>
#include <QUrlQuery>

using namespace rillex;
using namespace rillex::app;

namespace {

// The level is the distance from the top of the tank down to the water: current = volume * (height
// - level) / height. For 1000 and 200 a level of 50 gives 750, or 75%. A level of 50.9 counts as
// 50; with its fraction it would give 745.5.
TEST(TankCapacity, FollowsFromTheDistanceToTheWater)
{
    const struct {
        QString dimensions;
        Value level;
        double current;
        int percent;
    } cases[] {
        { u"{\"volume\":1000,\"height\":200}"_s, u"50"_s, 750, 75 }, { u"{\"volume\":1000,\"height\":200}"_s, 0, 1000, 100 },
        { u"{\"volume\":1000,\"height\":200}"_s, 250, -250, -25 }, // below the tank: as it was told
        { u"{\"volume\":1000,\"height\":200}"_s, u"50.9"_s, 750, 75 },
        { u"{\"volume\":1000,\"height\":100}"_s, 71, 290, 29 }, // 28.999999999999996 in binary
        { u"{\"volume\":0,\"height\":0}"_s, 5, 0, 0 }, // a motor
    };
    for (const auto& [dimensions, level, current, percent] : cases) {
        const TankCapacity tank = DeviceMeasuringUtils::getTankCapacity(record({ { u"DIM"_s, dimensions }, { u"currentlevel"_s, level } }));
        EXPECT_DOUBLE_EQ(tank.current, current) << dimensions.toStdString();
        EXPECT_EQ(tank.percent(), percent) << dimensions.toStdString();
        EXPECT_TRUE(tank.isMeasured);
    }
    // A level that is missing or no number, or dimensions without a height, must leave the tank
    // unmeasured, which the screens show as dots and not as 0%.
    const QString tank = cases[0].dimensions;
    const std::pair<QString, Value> unknown[] { { tank, {} }, { tank, u""_s }, { tank, u"?"_s }, { u"7"_s, 5 }, { u"oops"_s, 5 },
        { u"{\"volume\":1000}"_s, 5 } };
    for (const auto& [dimensions, level] : unknown) {
        const Value device = record({ { u"DIM"_s, dimensions }, { u"currentlevel"_s, level } });
        EXPECT_FALSE(DeviceMeasuringUtils::getTankCapacity(device).isMeasured) << dimensions.toStdString();
    }
}

// Counts who keeps the user waiting.
struct Host : Object, presentation::EngineHost {
    // A count and not a flag, since requests may overlap. Tests expect it back at 0: a forgotten
    // hide leaves it above, a surplus one below.
    void showProgressBar(const QString&) override { ++busy; }
    void hideProgressBar() override { --busy; }
    int busy = 0;
};

template <typename Screen>
Ref<custom::CustomSprite> listOf(const QString& deviceType)
{
    const auto screen = make<Screen>();
    screen->setDeviceType(deviceType);
    return screen;
}

Ref<custom::CustomSprite> screenNamed(const QString& name)
{
    if (name == u"tanks")
        return listOf<DeviceGallery>(u"tank"_s);
    if (name == u"motors")
        return listOf<MotorGallery>(u"motor"_s);
    if (name == u"usage")
        return make<UsageScreen>();
    if (name == u"billing")
        return make<BillingScreen>();
    return make<DashBoardScreen>();
}

// One screen after another, before a service that answers as a test wants it.
struct DeviceScreens : testing::Test {
    // Gives the shared models the state the tests assume: a factor of 1, user 7, and the server
    // and host of this fixture. Those members are constructed before this body runs.
    DeviceScreens()
    {
        ui::VXElementsModel::instance().init(StyleManager::instance());
        custom::EditorModel::instance().fnGetColor = ui::VX::gtClr;
        custom::EditorModel::instance().setAppScaleFactor(1);
        presentation::JQModel::instance().strBaseURL = server.address().chopped(1);
        presentation::JQModel::instance().setMain(host);
        suite::ManageModel::instance().setStrUserId(u"7"_s);
    }
    ~DeviceScreens() override
    {
        // The screen goes first, while the server, stage and host it uses still exist. The host is
        // then taken out of the shared model because it belongs to this fixture.
        leave();
        AppModel::instance().isCommunityApp = false;
        presentation::JQModel::instance().setMain(nullptr);
    }

    void open(const QString& name)
    {
        enter(name);
        settle();
        stage.advance(500); // until then a tap may be the second one on what led here
    }
    void enter(const QString& name) // the service has not answered yet
    {
        leave();
        view = screenNamed(name);
        // Writes down what the screen tells the application: the type, a space, then the device
        // and data fields. A missing field adds nothing, so a click on the back arrow is listed as
        // backClickEvent with a space at its end.
        for (const QString& type : { HeadedScreen::BACK_CLICK_EVENT, DashBoardScreen::SELECT_DEVICE_TEM, SidePanel::VALUE_CHANGE }) {
            view->addEventListener(type, { &stage.stage(), [this](Event& event) {
                                              const Value& data = static_cast<custom::EditorEvent&>(event).data;
                                              told += event.type() + u' ' + data[u"device"_s].toText() + data[u"data"_s].toText();
                                          } });
        }
        const auto fit = [this] { view->setSize(stage->width(), stage->height()); };
        stage->addEventListener(Event::Resize, { view.get(), [fit](Event&) { fit(); } });
        fit();
        stage->addChild(view);
    }
    void leave()
    {
        if (!view)
            return;
        view->removeAllItems();
        view->removeFromParent();
        view = nullptr;
    }
    void settle()
    {
        // Each round moves the stage clock by 20 ms, so one settle costs 60 ms and open 560 ms.
        // Tests near a time limit have to count that in.
        for (int i = 0; i < 3; ++i) { // an answer may lead to the next request
            EXPECT_TRUE(HeadlessStage::settle());
            stage.advance(20);
        }
    }
    QStringList texts()
    {
        QStringList all;
        for (const ShownText& shown : shownTexts(stage.stage()))
            all += shown.text;
        return all;
    }
    // The centre is that of the part in view, so a partly clipped text can still be hit. For a
    // missing text the test fails but goes on, and a click at (-1, -1) falls outside the stage.
    QPointF middleOf(const QString& text)
    {
        const auto all = shownTexts(stage.stage());
        const auto found = std::find_if(all.cbegin(), all.cend(), [&text](const ShownText& shown) { return shown.text == text; });
        EXPECT_NE(found, all.cend()) << text.toStdString() << " is not on the screen";
        return found == all.cend() ? QPointF(-1, -1) : found->shown.center();
    }
    void tap(const QString& text)
    {
        const QPointF place = middleOf(text);
        stage.click(place.x(), place.y());
        settle();
    }

    QPointF meterSwitch() // of the first meter
    {
        const auto all = shownTexts(stage.stage());
        const auto status = std::find_if(all.cbegin(), all.cend(), [](const ShownText& shown) { return shown.text.startsWith(u"Status"_s); });
        EXPECT_NE(status, all.cend());
        return status == all.cend() ? QPointF() : QPointF(status->shown.right() + 30, status->shown.center().y());
    }

    // What the requests for a command carried since the last look, without their time stamps
    QStringList asked(const QString& command)
    {
        // seen holds, by command, the length of the server's whole request list at the last look,
        // not the number of matching requests. With 5 requests then, this look starts at index 5.
        // A call whose result is thrown away thus discards what came before.
        QStringList queries;
        const auto requests = server.requests();
        for (qsizetype i = seen.value(command); i < requests.size(); ++i) {
            const QUrl target = QUrl::fromEncoded(requests.at(i).target);
            QUrlQuery query(target);
            query.removeQueryItem(u"v"_s);
            if (target.fileName() == command)
                queries += query.toString(QUrl::FullyDecoded);
        }
        seen.insert(command, requests.size());
        return queries;
    }

    // A command without an entry is answered with status 0 and no results. This member stands
    // before the server, whose handler reads it: destruction runs in reverse, so the server ends
    // first.
    QHash<QByteArray, QByteArray> answers; // by command
    LocalServer server { [this](const LocalServer::Request& request) {
        return LocalServer::ok(answers.value(request.target.split('/').last().split('?').first(), R"({"status":0,"results":[]})"));
    } };
    QHash<QString, qsizetype> seen;
    HeadlessStage stage { { .size = { 800, 900 } } };
    Ref<Host> host = make<Host>();
    Ref<custom::CustomSprite> view;
    QStringList told;
};

// --- The dashboard

TEST_F(DeviceScreens, DashboardShowsOneTankAfterAnother)
{
    // The user's details can't be read here, yet the tanks have to appear. Garden has 83 of 120
    // left, 69.17%, shown as 69%; the dimensions of Broken can't be parsed, which gives dots.
    answers["getLoggedInUserDetails.php"] = "no JSON";
    answers["getDevices.php"] = R"({"status":"0","results":[
        {"ALIAS":"Roof","DIM":"{\"volume\":1000,\"height\":200}","currentlevel":"50"},
        {"ALIAS":"Garden","DIM":"{\"volume\":500,\"height\":120}","currentlevel":37},
        {"ALIAS":"Broken","DIM":"?","currentlevel":37}]})";
    open(u"dashboard"_s);
    const auto* drop = [this] {
        Clip* found = nullptr;
        for (const Ref<DisplayObject>& child : as<Sprite>(view->childAt(0))->children())
            found = found ? found : as<Clip>(child.get());
        return as<Clip>(found->descendantNamed(u"water_drop_anim"_s));
    }();
    EXPECT_EQ(asked(u"getDevices.php"_s), QStringList { u"deviceType=tank&userID=7"_s });
    EXPECT_TRUE(texts().contains(u"75%"_s) && texts().contains(u"Roof"_s));
    // 75% stands at frame 15 and 69% at frame 13: one frame for 5%, with the fraction of 13.8
    // dropped.
    EXPECT_EQ(drop->currentFrame(), 15);
    stage.advance(1500);
    EXPECT_FALSE(Frames::isRequested()) << "the water has come to rest";

    // A tank stays for about six seconds. The list is asked for again when the third has had its
    // turn, so no request falls between and a single one follows the last.
    stage.advance(6000);
    EXPECT_TRUE(texts().contains(u"69%"_s) && texts().contains(u"Garden"_s));
    EXPECT_EQ(drop->currentFrame(), 13);
    stage.advance(6000);
    EXPECT_TRUE(texts().contains(u"..."_s) && texts().contains(u"Broken"_s));
    EXPECT_EQ(asked(u"getDevices.php"_s), QStringList());
    stage.advance(6000);
    settle();
    EXPECT_EQ(asked(u"getDevices.php"_s).size(), 1);
    EXPECT_TRUE(texts().contains(u"Roof"_s));

    stage->isHidden = true;
    stage.advance(30'000);
    settle();
    EXPECT_EQ(asked(u"getDevices.php"_s), QStringList());
    EXPECT_TRUE(texts().contains(u"Roof"_s));
    stage->isHidden = false;
    stage.advance(6000);
    EXPECT_TRUE(texts().contains(u"Garden"_s));

    leave();
    stage.advance(7000);
    settle();
    EXPECT_EQ(asked(u"getDevices.php"_s), QStringList());
}

TEST_F(DeviceScreens, DashboardAsksAgainWhenTheServiceFails)
{
    answers["getDevices.php"] = "no JSON";
    open(u"dashboard"_s);
    const auto askedWithin = [this](double milliseconds) {
        asked(u"getDevices.php"_s);
        stage.advance(milliseconds);
        settle();
        return asked(u"getDevices.php"_s).size();
    };
    // open has used 560 ms, so with the settles this look falls about 5.6 seconds after the
    // failure and the next about 7.2 seconds after it. The repeated request has to lie between.
    EXPECT_EQ(askedWithin(5000), 0);
    EXPECT_EQ(askedWithin(1500), 1);
    answers["getDevices.php"] = R"({"status":0,"results":[{"ALIAS":"Roof","DIM":"{\"volume\":1000,\"height\":200}","currentlevel":"50"}]})";
    askedWithin(12000);
    EXPECT_TRUE(texts().contains(u"Roof"_s));

    answers["getDevices.php"] = R"({"status":1})";
    askedWithin(6000);
    answers["getDevices.php"] = R"({"status":0,"results":[{"ALIAS":"Garden","DIM":"{}"}]})";
    askedWithin(6000);
    EXPECT_TRUE(texts().contains(u"Garden"_s) && texts().contains(u"..."_s)) << "nobody has measured it";

    // An empty list is an answer too: the last tank leaves the screen, and the dashboard still
    // asks once in the next six seconds.
    answers["getDevices.php"] = R"({"status":0,"results":[]})";
    askedWithin(6000);
    EXPECT_FALSE(texts().contains(u"Garden"_s) || texts().contains(u"..."_s));
    EXPECT_EQ(askedWithin(6000), 1);
}

// A choice is reported as an event and the change of screen is left to the application, so the
// dashboard stays on the stage throughout. Closing the panel, resizing and tapping an item that is
// chosen already add no event.
TEST_F(DeviceScreens, DashboardLeadsToTheOthers)
{
    answers["getLoggedCommunityDetails.php"] = R"({"status":0,"results":[{"USER_NAME":"Lake View","MOBILE_PHONE":"5550200"}]})";
    AppModel::instance().isCommunityApp = true;
    open(u"dashboard"_s);
    stage.click(45, 45); // a finger that misses the button
    stage.advance(100);
    EXPECT_TRUE(texts().contains(u"Lake View"_s) && texts().contains(u"5550200"_s));
    tap(u"Generate Bill"_s);
    stage.click(700, 20); // beside the panel, which goes
    stage.advance(500);
    EXPECT_FALSE(texts().contains(u"Lake View"_s));
    stage->resize({ 1200, 900 });
    stage.advance(20);
    EXPECT_FALSE(texts().contains(u"Lake View"_s)) << "it stays away from a wider screen";
    tap(u"ADD DEVICE"_s);
    tap(u"ADD DEVICE"_s); // chosen already
    EXPECT_EQ(told, (QStringList { u"SidePanelValueChange billing"_s, u"selectDeviceItemEvent ADD DEVICE"_s }));
}

TEST_F(DeviceScreens, RepliesThatComeTooLateChangeNothing)
{
    answers["getLoggedInUserDetails.php"] = R"({"status":0,"results":[{"USER_NAME":"Asha","MOBILE_PHONE":"5550100"}]})";
    answers["getDevices.php"] = answers["getDeviceUsage2.php"] = R"({"status":0,"results":[{"ID":"A","ALIAS":"Roof","DIM":"{}"}]})";
    for (const QString& name : { u"dashboard"_s, u"tanks"_s, u"motors"_s, u"usage"_s }) {
        const auto before = server.requests().size();
        enter(name);
        leave();
        EXPECT_FALSE(Activity::isUnderWay()) << name.toStdString() << " takes back what it asked";
        settle();
        stage.advance(30'000);
        settle();
        // A request may have reached the server before it was taken back, so two are allowed.
        // Thirty seconds would cover several retries, and a timer left behind would exceed that.
        EXPECT_LE(server.requests().size(), before + 2) << name.toStdString();
        EXPECT_EQ(texts(), QStringList());
        EXPECT_EQ(host->busy, 0);
    }
}

TEST_F(DeviceScreens, ShowWhatIsTrueToThoseWhoComeBack)
{
    // Volume and height are both 100, so the percentage shown is 100 - level: 40 gives 60% and 80
    // gives 20%.
    const auto tank = [](int level) {
        return QByteArray(R"({"status":0,"results":[{"ID":"A","ALIAS":"Roof","DIM":"{\"volume\":100,\"height\":100}","currentlevel":%1}]})")
            .replace("%1", QByteArray::number(level));
    };
    // Hides the stage before the clock moves, so the time passes unseen. The tap on ANALYTICS
    // further down goes without the final 500 ms and so counts as the one that brings people back.
    const auto awayFor = [this](double seconds) {
        stage->deactivate();
        stage->isHidden = true;
        stage.advance(1000 * seconds);
        stage->isHidden = false;
        stage->activate();
        stage.advance(500); // what they came back with, a tap, goes first
    };
    for (const auto& [screen, before, after] : { std::tuple(u"dashboard"_s, u"60%"_s, u"20%"_s), std::tuple(u"tanks"_s, u"60%"_s, u"20%"_s),
             std::tuple(u"motors"_s, u"OFF"_s, u"ON"_s), std::tuple(u"usage"_s, u"Total : 5 litres"_s, u"Total : 9 litres"_s) }) {
        const auto serve = [&](int level, const QByteArray& command, const QByteArray& litres) {
            answers["getDevices.php"] = tank(level);
            answers["getDeviceCommand.php"] = R"({"results":[{"STATUS":"C","COMMAND":)" + command + "}]}";
            answers["getDeviceUsage2.php"]
                = R"({"results":[{"ID":"B","deviceusage":[{"lastpingedon":"2024-03-14 09:00:00","currentlevel":)" + litres + "}]}]}";
        };
        serve(40, "0", "5");
        open(screen);
        EXPECT_TRUE(texts().contains(before)) << screen.toStdString();
        serve(80, "1", "9");
        awayFor(120);
        // awayFor doesn't settle, so the new answers aren't worked off yet. The motor screen must
        // have dropped its old state already; the others may still show theirs.
        EXPECT_FALSE(screen == u"motors"_s && texts().contains(before)) << "nobody knows how it stands by now";
        settle();
        EXPECT_TRUE(texts().contains(after) && !texts().contains(before)) << screen.toStdString();
    }
    asked(u"getDeviceUsage2.php"_s);
    awayFor(5);
    settle();
    EXPECT_EQ(asked(u"getDeviceUsage2.php"_s), QStringList());
    EXPECT_TRUE(texts().contains(u"End date 15/3/2024"_s));
    answers["getDeviceUsage2.php"] = "sorry";
    awayFor(120);
    settle();
    EXPECT_TRUE(texts().contains(u"Total : 9 litres"_s)) << "the dates are the same";
    // The clock starts at noon on 14 March 2024 and the range reaches a day to either side, so two
    // days later its end moves from the 15th to the 17th. The reply is still unreadable, which
    // leaves dots.
    awayFor(2 * 24 * 3600);
    settle();
    EXPECT_TRUE(texts().contains(u"End date 17/3/2024"_s)) << "the last days, not those before they left";
    EXPECT_TRUE(texts().contains(u"..."_s) && !texts().contains(u"Total : 9 litres"_s)) << "that was of other dates";
    answers["getDeviceUsage.php"] = R"({"results":[{"ID":"B","deviceusage":[{"lastpingedon":"2024-03-18 09:00:00","currentlevel":3}]}]})";
    stage->deactivate();
    stage.advance(2 * 24 * 3600 * 1000.0);
    stage->activate();
    tap(u"ANALYTICS"_s);
    EXPECT_TRUE(texts().contains(u"3 litres"_s)) << "the chart is of today, also for the tap that brought them back";
    tap(u"OK"_s);

    answers["getDevices.php"] = "sorry";
    open(u"motors"_s);
    answers["getDevices.php"] = tank(0);
    awayFor(120);
    settle();
    EXPECT_TRUE(texts().contains(u"Roof"_s));
}

// The second half of a double tap on a tile must switch nothing, while a tap that brings the
// application to the front counts as one order. Motors and meters have to behave alike.
TEST_F(DeviceScreens, SwitchAMotorForEachTapThatIsMeantForIt)
{
    answers["getDevices.php"] = answers["getDeviceUsage2.php"] = R"({"status":0,"results":[{"ID":"A","ALIAS":"Pump"}]})";
    for (const QString& name : { u"motors"_s, u"usage"_s }) {
        enter(name);
        settle();
        const QPointF place = name == u"motors"_s ? middleOf(u"OFF"_s) : meterSwitch();
        const auto ordersOfATap = [&](double milliseconds = 0) {
            stage.press(place.x(), place.y());
            stage.advance(milliseconds);
            settle();
            stage.release(place.x(), place.y());
            settle();
            return asked(u"pushDeviceCommand.php"_s).size();
        };
        // With enter and settle in place of open, 260 ms have passed here, too few for a tap to
        // count. The 500 ms below carry the next one past the limit.
        stage.advance(200);
        EXPECT_EQ(ordersOfATap(), 0) << name.toStdString() << ": it was the second one on the tile";
        stage.advance(500);
        EXPECT_EQ(ordersOfATap(), 1) << name.toStdString();

        const auto comeBack = [this] {
            stage->deactivate();
            settle();
            stage.advance(120'000);
            stage->activate();
        };
        for (const double milliseconds : { 0, 700 }) {
            comeBack();
            EXPECT_EQ(ordersOfATap(milliseconds), 1) << name.toStdString() << ": it brought the application back";
        }
        comeBack();
        // 150, 60 and 250 ms make 460 since the return. This tap isn't the one that woke the
        // application and still has to count, although 500 ms aren't over.
        stage.advance(150);
        settle();
        stage.advance(250);
        EXPECT_EQ(ordersOfATap(100), 1) << name.toStdString() << ": the keyboard had brought it back";
    }
}

TEST_F(DeviceScreens, TakeBackWhatTheirRowsAsked)
{
    // Lists 21 rows and stays silent when their state is asked for, so those requests stay open
    // until leave takes them back.
    LocalServer service([](const LocalServer::Request& request) {
        if (request.target.contains("getDeviceCommand"))
            return LocalServer::Answer { "", LocalServer::Then::StaySilent };
        return LocalServer::ok(R"({"results":[)" + QByteArray(R"({"ID":"A"},)").repeated(20) + R"({"ID":"B"}]})");
    });
    presentation::JQModel::instance().strBaseURL = service.address().chopped(1);
    for (const QString& name : { u"motors"_s, u"usage"_s }) {
        enter(name);
        HeadlessStage::settle(300);
        stage.advance(20); // the rows come with the next frame
        EXPECT_TRUE(Activity::isUnderWay());
        leave();
        EXPECT_FALSE(Activity::isUnderWay()) << name.toStdString();
    }
}

TEST_F(DeviceScreens, ShowTheirControlsOnEveryScreen)
{
    const struct {
        QString name;
        QSize size;
        double scale;
        QStringList controls;
    } screens[] {
        { u"dashboard"_s, { 480, 800 }, 1.28, { u"TANK"_s, u"USAGE"_s } },
        { u"dashboard"_s, { 800, 480 }, 1.28, { u"TANK"_s, u"USAGE"_s } },
        { u"dashboard"_s, { 960, 540 }, 1.875, { u"TANK"_s, u"USAGE"_s } }, // a quarter of a desktop
        { u"dashboard"_s, { 500, 700 }, 1.875, { u"TANK"_s, u"USAGE"_s } },
        { u"usage"_s, { 480, 800 }, 1.28, { u"Start date 13/3/2024"_s, u"End date 15/3/2024"_s } },
        { u"billing"_s, { 480, 800 }, 1.28, { u"Start Date"_s, u"End Date"_s, u"SUBMIT"_s } },
        { u"billing"_s, { 1920, 1080 }, 1.875, { u"SUBMIT"_s } },
    };
    for (const auto& [name, size, scale, controls] : screens) {
        custom::EditorModel::instance().setAppScaleFactor(scale);
        stage->resize(size);
        open(name);
        QStringList whole;
        for (const ShownText& shown : shownTexts(stage.stage())) {
            // Equal boxes mean that nothing clips the text, and the second condition that it lies
            // within the stage. A label half out of view doesn't count.
            if (shown.shown == shown.box && QRectF(QPointF(), size).contains(shown.box))
                whole += shown.text;
        }
        for (const QString& control : controls)
            EXPECT_TRUE(whole.contains(control)) << name.toStdString() << ' ' << size.width() << ' ' << control.toStdString();
    }
}

TEST_F(DeviceScreens, LongNamesEndBesideTheControls)
{
    answers["getDevices.php"] = answers["getDeviceUsage2.php"]
        = R"({"status":0,"results":[{"ID":"A","ALIAS":")" + QByteArray("Pump ").repeated(50) + R"("}]})";
    const std::pair<QString, QString> screens[] { { u"tanks"_s, u"..."_s }, { u"motors"_s, u"OFF"_s } };
    for (const auto& [name, control] : screens) {
        open(name);
        double nameEnd = 0;
        double controlStart = 0;
        for (const ShownText& shown : shownTexts(stage.stage())) {
            if (shown.text.startsWith(u"Pump Pump"_s) && shown.text.endsWith(u'…'))
                nameEnd = shown.shown.right();
            if (shown.text == control)
                controlStart = shown.shown.left();
        }
        EXPECT_GT(nameEnd, 500) << name.toStdString();
        EXPECT_LT(nameEnd, controlStart) << name.toStdString();
    }
}

TEST_F(DeviceScreens, LongNamesCanBeToldApart)
{
    const auto device = [](const QString& owner, const QString& name) {
        return record({ { u"ALIAS"_s, name }, { u"USER_DETAILS"_s, record({ { u"USER_NAME"_s, owner } }) } });
    };
    const QString owner = u"Nikhil Deshpande-Krishnamurthy"_s;
    const QString fromTheRight = u"خزان الماء الكبير على السطح "_s;
    const Ref<List> devices = list({ device(owner, u"Roof"_s), device({}, fromTheRight.repeated(9)) });
    answers["getDevices.php"] = answers["getDeviceUsage2.php"] = toJson(record({ { u"status"_s, 0 }, { u"results"_s, devices } })).toUtf8();
    AppModel::instance().isCommunityApp = true;
    stage->resize({ 400, 700 });
    for (const QString& screen : { u"tanks"_s, u"usage"_s }) {
        open(screen);
        EXPECT_TRUE(texts().contains(owner + u" - Roof"_s)) << screen.toStdString();
        // The name is read from right to left, and what is cut must be its end in reading order.
        // If nothing was shortened, value(0) is empty and the check below fails.
        const QString shortened = texts().filter(u"…"_s).value(0);
        EXPECT_TRUE(shortened.startsWith(fromTheRight)) << screen.toStdString() << ": " << shortened.toStdString();
    }
}

// --- Tanks

TEST_F(DeviceScreens, TanksTellWhatTheyHold)
{
    // Lake exceeds what a 32-bit integer holds, and its numbers must be written out in digits.
    // Cellar has dimensions that can't be parsed and an owner without a name, so no dash precedes
    // its title.
    answers["getDevices.php"] = R"({"status":0,"results":[
        {"ALIAS":"Roof","DIM":"{\"volume\":1000,\"height\":200}","currentlevel":50,"USER_DETAILS":{"USER_NAME":"Asha"}},
        {"ALIAS":"Lake","DIM":"{\"volume\":6000000000,\"height\":200}","currentlevel":100},
        {"ALIAS":"Cellar","DIM":"{","USER_DETAILS":{"USER_NAME":""}}]})";
    AppModel::instance().isCommunityApp = true;
    open(u"tanks"_s);
    EXPECT_EQ(asked(u"getDevices.php"_s), QStringList { u"deviceClass=tank&userID=7&isCommunity=true"_s });
    EXPECT_EQ(texts(),
        (QStringList { u"Asha - Roof"_s, u"Capacity 1000 liters"_s, u"Currently 750 liters"_s, u"75%"_s, u"Lake"_s, u"Capacity 6000000000 liters"_s,
            u"Currently 3000000000 liters"_s, u"50%"_s, u"Cellar"_s, u"Capacity ..."_s, u"No data available"_s, u"..."_s }));
    AppModel::instance().isCommunityApp = false;
    open(u"tanks"_s);
    EXPECT_EQ(texts().first(), u"Roof"_s);

    // Keeps the good answer while one with status 1 takes its place. That one lists a device too,
    // which must not be shown: the status decides.
    const QByteArray tanks = std::exchange(answers["getDevices.php"], R"({"status":1,"results":[{"ALIAS":"Roof"}]})");
    open(u"tanks"_s);
    EXPECT_EQ(texts(), QStringList { u"The service doesn't answer. It is asked again."_s });
    answers["getDevices.php"] = tanks;
    stage.advance(6000);
    settle();
    EXPECT_EQ(texts().first(), u"Roof"_s);
    stage.click(10, 20);
    EXPECT_EQ(told, QStringList { u"backClickEvent "_s });
}

TEST_F(DeviceScreens, TanksAreReadAnewWhereTheyWereScrolledTo)
{
    const auto tanksAt = [](const QByteArray& level) {
        const QByteArray tank = R"({"ALIAS":"Roof","DIM":"{\"volume\":1000,\"height\":100}","currentlevel":)" + level + "}";
        return R"({"status":0,"results":[)" + (tank + ',').repeated(40) + R"({"ALIAS":"Last"}]})";
    };
    answers["getDevices.php"] = tanksAt("40");
    open(u"tanks"_s);
    stage.wheel(400, 400, -100);
    stage.advance(20);
    EXPECT_TRUE(texts().contains(u"Currently 600 liters"_s) && texts().contains(u"Last"_s));
    answers["getDevices.php"] = tanksAt("90");
    // Five minutes bring a new request. The level goes from 40 to 90, so 600 liters become 100,
    // and Last still in view shows that the list kept its scroll position.
    stage.advance(300'000);
    settle();
    EXPECT_TRUE(texts().contains(u"Currently 100 liters"_s) && texts().contains(u"Last"_s));
}

// --- Motors

TEST_F(DeviceScreens, MotorsArePendingUntilTheServiceKnowsTheirState)
{
    // The status is matched in either case, and COMMAND may be a number or a string. The first
    // entry decides, whatever follows it. No entry means off, while a P, an unreadable reply or
    // null results leave the motor pending.
    const QByteArray isOn = R"({"results":[{"STATUS":"c","COMMAND":1}]})";
    answers["getDevices.php"] = R"({"status":0,"results":[{"ID":"A","ALIAS":"Pump"}]})";
    const std::pair<QByteArray, QStringList> states[] {
        { isOn, { u"Pump"_s, u"MOTOR IS ON"_s, u"ON"_s } },
        { R"({"results":[{"STATUS":"C","COMMAND":"0"},{"STATUS":"P"}]})", { u"Pump"_s, u"MOTOR IS OFF"_s, u"OFF"_s } },
        { R"({"results":[]})", { u"Pump"_s, u"MOTOR IS OFF"_s, u"OFF"_s } },
        { R"({"results":[{"STATUS":"p","COMMAND":1}]})", { u"Pump"_s, u"WAITING FOR RESPONSE"_s, u"PENDING"_s } },
        { "sorry", { u"Pump"_s, u"WAITING FOR RESPONSE"_s, u"PENDING"_s } },
        { R"({"status":0,"results":null})", { u"Pump"_s, u"WAITING FOR RESPONSE"_s, u"PENDING"_s } },
    };
    for (const auto& [reply, expected] : states) {
        answers["getDeviceCommand.php"] = reply;
        open(u"motors"_s);
        QStringList shown = texts();
        shown.removeAll({});
        EXPECT_EQ(shown, expected) << reply.constData();
    }

    answers["getDeviceCommand.php"] = isOn;
    open(u"motors"_s);
    answers["getDeviceCommand.php"] = R"({"results":[{"STATUS":"P","COMMAND":0}]})";
    tap(u"ON"_s);
    tap(u"PENDING"_s);
    EXPECT_EQ(asked(u"pushDeviceCommand.php"_s), QStringList { u"deviceID=A&command=0"_s });
    answers["getDeviceCommand.php"] = R"({"results":[{"STATUS":"C","COMMAND":0}]})";
    // The pending state is read again after about six seconds: some 5.2 seconds after the tap on
    // ON the old text stands, at 6.2 the new state is in.
    stage.advance(5000);
    settle();
    EXPECT_TRUE(texts().contains(u"WAITING FOR RESPONSE"_s));
    stage.advance(1000);
    settle();
    EXPECT_TRUE(texts().contains(u"MOTOR IS OFF"_s));
}

TEST_F(DeviceScreens, MotorsAreReadAnewAndATapMeansWhatItsButtonSaid)
{
    // The handler runs on the server's thread beside the test, hence the atomics. isOn is the
    // motor as the service knows it, isSound whether replies can be read, and isBusy holds an
    // order back until the test lets it go.
    std::atomic<bool> isOn = false;
    std::atomic<bool> isSound = true;
    std::atomic<bool> isBusy = false;
    LocalServer service([&](const LocalServer::Request& request) {
        if (request.target.contains("pushDeviceCommand")) {
            while (isBusy)
                std::this_thread::sleep_for(std::chrono::milliseconds(1));
            isOn = request.target.contains("command=1");
        }
        return LocalServer::ok(!isSound                     ? "sorry"
                : request.target.contains("getDevices.php") ? R"({"status":0,"results":[{"ID":"A","ALIAS":"Pump"}]})"
                : isOn                                      ? R"({"status":0,"results":[{"STATUS":"C","COMMAND":1}]})"
                                                            : R"({"status":0,"results":[{"STATUS":"C","COMMAND":0}]})");
    });
    presentation::JQModel::instance().strBaseURL = service.address().chopped(1);
    const auto pass = [this](double seconds) {
        stage.advance(1000 * seconds);
        settle();
    };
    open(u"motors"_s);
    const QPointF place = middleOf(u"OFF"_s);
    // With the 60 ms of a settle the second click comes 360 ms after the first and is ignored. The
    // third comes 360 ms after the second and counts, so an ignored click starts no new wait.
    for (const auto& [milliseconds, becomesOn] : { std::pair(0, true), { 300, true }, { 300, false } }) {
        stage.advance(milliseconds);
        stage.click(place.x(), place.y());
        settle();
        EXPECT_EQ(isOn, becomesOn) << "a double tap is one order, and a later one another";
    }
    pass(1);
    // The motor changes without an order from here. The screen reads the state about once in five
    // minutes, so after 291 seconds the old text stands and ten more bring the new one.
    isOn = true;
    pass(290);
    EXPECT_TRUE(texts().contains(u"MOTOR IS OFF"_s));
    pass(10);
    EXPECT_TRUE(texts().contains(u"MOTOR IS ON"_s));
    isSound = false;
    const auto before = service.requests().size();
    // Ten minutes in steps of six seconds, the pace at which a failed first request is repeated.
    // Two requests are just those of the five minute rhythm.
    for (int i = 0; i < 100; ++i)
        pass(6);
    EXPECT_EQ(service.requests().size(), before + 2) << "a failure hastens nothing";

    isSound = true;
    isOn = false; // somebody else was there
    const QPointF button = middleOf(u"ON"_s);
    pass(290);
    // The state is read between press and release, so the button changes from ON to OFF under the
    // finger. The order follows what it said at the press; by the new label it would switch the
    // motor on.
    stage.press(button.x(), button.y());
    pass(10);
    stage.release(button.x(), button.y());
    settle();
    EXPECT_FALSE(isOn) << "it said ON";
    EXPECT_TRUE(texts().contains(u"MOTOR IS OFF"_s));

    // isBusy holds back the order alone, so the button stays on PENDING. It has to be cleared
    // before the full settle, which expects the stage to come to rest.
    isBusy = true;
    stage.advance(300'000); // the answer is on its way
    stage.click(button.x(), button.y());
    HeadlessStage::settle(150);
    EXPECT_TRUE(texts().contains(u"PENDING"_s)) << "what it tells is old";
    isBusy = false;
    settle();
    EXPECT_TRUE(texts().contains(u"MOTOR IS ON"_s));
    // service is a local variable and ends before the fixture's destructor runs, so the screen
    // that uses it is left here.
    leave();
}

// --- Usage

TEST_F(DeviceScreens, UsageCountsWhatLiesInItsRange)
{
    // Of Kitchen's readings 12.5 and 10.2 count: 22.7, shown as 22. The one at 12:00 on the 13th
    // lies exactly on the start of the range and is left out, as are the unreadable time and the
    // null level. Last usage is the last entry of the list, 10.2, although 12.5 has the later
    // time.
    answers["getDeviceUsage2.php"] = R"({"results":[
        {"ID":"M1","ALIAS":"Kitchen","USER_ID":"9","deviceusage":[
            {"lastpingedon":"2024-03-13 12:00:00","currentlevel":1000},
            {"lastpingedon":"2024-03-14 09:00:00","currentlevel":12.5},
            {"lastpingedon":"yesterday","currentlevel":1000},
            {"lastpingedon":"2024-03-14 08:30:00","currentlevel":null},
            {"lastpingedon":"2024-03-14 08:00:00.0","currentlevel":"10.2"}]},
        {"ID":"M2","ALIAS":"Bath"},
        {"ID":"M3","ALIAS":"Town","deviceusage":[
            {"lastpingedon":"2024-03-14 08:00:00","currentlevel":2000000000},
            {"lastpingedon":"2024-03-14 09:00:00","currentlevel":2000000000}]}]})";
    answers["getDeviceCommand.php"] = R"({"results":[{"STATUS":"C"}]})";
    open(u"usage"_s);
    const QString range = u"startDate=2024-03-13 12:00:00&endDate=2024-03-15 12:00:00&userID=7&isCommunity=false"_s;
    EXPECT_EQ(asked(u"getDeviceUsage2.php"_s), QStringList { range });
    EXPECT_EQ(host->busy, 0);
    for (const QString& text : { u"Start date 13/3/2024"_s, u"End date 15/3/2024"_s, u"Last usage : 10.2 litres"_s, u"Total : 22 litres"_s,
             u"Total : 4000000000 litres"_s, u"Last usage : No data availbe"_s, u"Total : No data available"_s })
        EXPECT_TRUE(texts().contains(text)) << text.toStdString();

    answers["getDeviceUsage2.php"] = "sorry"; // what was there stays
    // An hour later the request goes out again with the same range, though the clock now says
    // 13:00. An unreadable reply leaves the totals, since they still belong to the dates shown.
    stage.advance(3600000);
    settle();
    EXPECT_EQ(asked(u"getDeviceUsage2.php"_s), QStringList { range });
    EXPECT_TRUE(texts().contains(u"Total : 22 litres"_s));
    EXPECT_EQ(host->busy, 0);

    tap(u"Start date 13/3/2024"_s);
    // Without a choice OK takes the time of the stage clock, 13:00 on the 14th; minutes aren't
    // padded, hence 13:0. The reply is still unreadable, so dots replace the totals of the old
    // dates.
    tap(u"OK"_s);
    EXPECT_TRUE(texts().contains(u"14/3/2024 13:0"_s));
    EXPECT_TRUE(texts().contains(u"..."_s) && !texts().contains(u"Total : 22 litres"_s)) << "that was of other dates";
    EXPECT_EQ(asked(u"getDeviceUsage2.php"_s).value(0).left(30), u"startDate=2024-03-14 13:00:00&"_s);
}

TEST_F(DeviceScreens, UsageIsThatOfTheRangeChosenLast)
{
    // Replies for the first range are held for 200 ms, so the one for the range chosen later
    // overtakes them. Shown in order of arrival, Old would replace New.
    LocalServer service([](const LocalServer::Request& request) {
        const bool isFirstRange = request.target.contains("startDate=2024-03-13");
        if (isFirstRange)
            std::this_thread::sleep_for(std::chrono::milliseconds(200));
        return LocalServer::ok(isFirstRange ? R"({"results":[{"ID":"M1","ALIAS":"Old"}]})" : R"({"results":[{"ID":"M1","ALIAS":"New"}]})");
    });
    presentation::JQModel::instance().strBaseURL = service.address().chopped(1);
    open(u"usage"_s);
    tap(u"Start date 13/3/2024"_s);
    stage.advance(3600000); // the hourly request is still under way
    tap(u"OK"_s);
    EXPECT_TRUE(texts().contains(u"New"_s) && !texts().contains(u"Old"_s));
    EXPECT_EQ(host->busy, 0);
    leave();
}

TEST_F(DeviceScreens, UsageSwitchesTheMotorOfAMeter)
{
    answers["getDeviceUsage2.php"] = R"({"results":[{"ID":"M2","ALIAS":"Bath"}]})";
    answers["getDeviceCommand.php"] = R"({"results":[{"STATUS":"C"}]})";
    open(u"usage"_s);
    const QPointF place = meterSwitch();
    const auto color = [&] { return stage.pixel(int(place.x()) + 10, int(place.y())); };
    for (int i = 0; i < 2; ++i) {
        stage.click(place.x(), place.y());
        const quint32 wished = color();
        settle();
        EXPECT_NE(color(), wished) << "it is pale until the service has answered";
    }
    EXPECT_EQ(asked(u"pushDeviceCommand.php"_s), (QStringList { u"deviceID=M2&command=ON"_s, u"deviceID=M2&command=OFF"_s }));

    // A P without a command counts as on, one with a command as what it ordered. The empty entry
    // makes the results list empty, which counts as off. Meters are sent ON and OFF, where the
    // motor list sends 1 and 0.
    const std::pair<QByteArray, QString> states[] {
                                                    // and what the next tap asks for
        { R"({"STATUS":"p"})", u"OFF"_s },
        { R"({"STATUS":"P","COMMAND":"OFF"})", u"ON"_s }, // not carried out yet
        { R"({"STATUS":"C","COMMAND":1})", u"OFF"_s },
        { "", u"ON"_s },
    };
    for (const auto& [state, command] : states) {
        answers["getDeviceCommand.php"] = R"({"results":[)" + state + "]}";
        open(u"usage"_s);
        stage.click(place.x(), place.y());
        settle();
        EXPECT_EQ(asked(u"pushDeviceCommand.php"_s), QStringList { u"deviceID=M2&command="_s + command }) << state.constData();
    }
}

// The state asked for after the first order says on, yet it arrives when the second tap has
// already asked for off. If the switch took it over, the third tap would ask for OFF again and not
// for ON.
TEST_F(DeviceScreens, AnOldStateSwitchesNoMeterBack)
{
    std::atomic<bool> isOn = false;
    QStringList orders;
    LocalServer service([&](const LocalServer::Request& request) {
        const bool isOrder = request.target.contains("pushDeviceCommand");
        const bool wasOn = isOn;
        if (isOrder) {
            isOn = request.target.contains("command=ON");
            orders += isOn ? u"ON"_s : u"OFF"_s;
        }
        if (wasOn) // the state takes a while, and the order that follows it even longer
            std::this_thread::sleep_for(std::chrono::milliseconds(isOrder ? 600 : 100));
        return LocalServer::ok(request.target.contains("getDeviceUsage2") ? R"({"results":[{"ID":"M2","ALIAS":"Bath"}]})"
                : wasOn                                                   ? R"({"status":0,"results":[{"COMMAND":1}]})"
                                                                          : R"({"status":0,"results":[{"COMMAND":0}]})");
    });
    presentation::JQModel::instance().strBaseURL = service.address().chopped(1);
    open(u"usage"_s);
    const QPointF place = meterSwitch();
    for (int i = 0; i < 3; ++i) {
        stage.click(place.x(), place.y());
        // The first wait, 50 ms, ends before the state has come after 100, so the second tap finds
        // it still under way. The 300 ms after the second tap let it arrive while the second
        // order, which takes 600, is unanswered.
        HeadlessStage::settle(i == 0 ? 50 : 300);
    }
    settle();
    EXPECT_EQ(orders, (QStringList { u"ON"_s, u"OFF"_s, u"ON"_s }));
    leave();
}

TEST_F(DeviceScreens, UsageShowsTheChartOfTheTappedMeter)
{
    QByteArray samples;
    // One reading a minute from 13:00 on the 13th, with levels 0 to 149, so a level names its
    // place in the row. The chart keeps the latest hundred, 50 to 149.
    for (int i = 0; i < 150; ++i) {
        const QDateTime time = QDateTime(QDate(2024, 3, 13), QTime(13, 0)).addSecs(60 * i);
        samples += (i ? "," : "") + QByteArray(R"({"lastpingedon":")") + time.toString(u"yyyy-MM-dd HH:mm:ss"_s).toLatin1() + R"(","currentlevel":")"
            + QByteArray::number(i) + "\"}";
    }
    answers["getDeviceUsage2.php"] = R"({"results":[{"ID":"M2","ALIAS":"Bath","USER_ID":"9"}]})";
    // M1 comes first, so the readings must be picked by the tapped meter's ID and not by position.
    // The request carries the meter's USER_ID 9, not user 7.
    answers["getDeviceUsage.php"] = R"({"results":[{"ID":"M1","deviceusage":[]},{"ID":"M2","deviceusage":[)" + samples + "]}]}";
    open(u"usage"_s);
    tap(u"ANALYTICS"_s);
    EXPECT_EQ(stage->size(), QSize(900, 800)) << "turned to landscape";
    EXPECT_EQ(asked(u"getDeviceUsage.php"_s), QStringList { u"userID=9&isCommunity=false"_s });
    EXPECT_EQ(host->busy, 0);
    EXPECT_TRUE(texts().contains(u"149 litres"_s)); // the latest is in view
    stage.wheel(400, 400, 10000); // to the oldest of the latest hundred
    stage.advance(20);
    EXPECT_TRUE(texts().contains(u"50 litres"_s));
    EXPECT_FALSE(texts().contains(u"49 litres"_s));
    tap(u"OK"_s);
    EXPECT_EQ(stage->size(), QSize(800, 900));
    EXPECT_FALSE(texts().contains(u"OK"_s));

    // One reading, and then two within the same second, give the time axis a length of zero or
    // nearly so. The value must still be drawn in view.
    for (const QByteArray again : { "", R"(,{"lastpingedon":"2024-03-14 08:00:00.4","currentlevel":7})" }) {
        answers["getDeviceUsage.php"]
            = R"({"results":[{"ID":"M2","deviceusage":[{"lastpingedon":"2024-03-14 08:00:00","currentlevel":7})" + again + "]}]}";
        tap(u"ANALYTICS"_s);
        EXPECT_TRUE(texts().contains(u"7 litres"_s)) << "a single reading is out of sight" << again.toStdString();
        tap(u"OK"_s);
    }

    answers["getDeviceUsage.php"] = R"({"results":[{"ID":"M1","deviceusage":[)" + samples + "]}]}"; // another one's
    tap(u"ANALYTICS"_s);
    EXPECT_TRUE(texts().contains(u"No data available"_s));
    tap(u"OK"_s);

    const QByteArray none = std::exchange(answers["getDeviceUsage.php"], "sorry");
    tap(u"ANALYTICS"_s);
    EXPECT_TRUE(texts().contains(u"The service doesn't answer. It is asked again."_s));
    EXPECT_EQ(host->busy, 0);
    answers["getDeviceUsage.php"] = none;
    stage.advance(6000);
    settle();
    EXPECT_TRUE(texts().contains(u"No data available"_s));
    tap(u"OK"_s);
}

TEST_F(DeviceScreens, ASwitchTellsWhatPeopleDoAndNotWhatTheProgramSets)
{
    QStringList heard;
    const auto row = make<CheckSwitchHeader>();
    row->setSize(48, 32);
    row->addEventListener(custom::EditorEventConstants::BUTTON_CLICK,
        { &stage.stage(), [&heard](Event& event) { heard += static_cast<custom::EditorEvent&>(event).data[u"show"_s].toText(); } });
    stage->addChild(row);
    // Setting the switch from code raises no BUTTON_CLICK, so a screen can show a new state
    // without sending it back as an order.
    row->setSelected(true);
    row->setSelected(false);
    EXPECT_EQ(heard, QStringList());
    stage.click(35, 16);
    EXPECT_TRUE(row->isSelected());
    stage.click(35, 16);
    stage.press(35, 16);
    stage.move(300, 16); // it is called off
    stage.release(300, 16);
    row->setEnabled(false);
    stage.click(35, 16);
    EXPECT_EQ(heard, (QStringList { u"true"_s, u"false"_s }));
}

// --- Bills

TEST_F(DeviceScreens, BillGoesOutAsItWasEntered)
{
    open(u"billing"_s);
    tap(u"SUBMIT"_s);
    tap(u"SUBMIT"_s); // in haste
    // Noon on 14 March 2024, where the stage clock starts; dates that nobody has chosen go out as
    // the current time. The second tap repeats the same bill and sends nothing.
    const QString now = QString::number(QDateTime(QDate(2024, 3, 14), QTime(12, 0)).toSecsSinceEpoch());
    EXPECT_EQ(asked(u"generateCommunityBill.php"_s),
        QStringList { u"deviceID=7&motorBill=&tankerBill=&govtBill=&miscBill=&fixedBill=&comments=&startDate=%1&endDate=%1"_s.arg(now) });

    const double fields = middleOf(u"Enter your comments"_s).x();
    const std::pair<QString, QString> entries[] { { u"Motor Electricity Charges"_s, u"240"_s }, { u"Tanker Charges"_s, u"1100"_s },
        { u"Water Supply Charges"_s, u"95.50"_s }, { u"Miscellaneous Charges"_s, u"12"_s }, { u"Fixed Charges"_s, u"300"_s },
        { u"Comments"_s, u"March"_s } };
    for (const auto& [label, text] : entries) {
        stage.click(fields, middleOf(label).y());
        stage.type(text);
    }
    tap(u"End Date"_s);
    tap(QLocale().toString(QDate(2024, 3, 15), u"ddd d MMM yyyy"_s));
    tap(u"OK"_s); // while the wheel still turns
    EXPECT_TRUE(texts().contains(u"Start Date"_s) && texts().contains(u"15/3/2024 12:0"_s));
    tap(u"SUBMIT"_s);
    EXPECT_EQ(asked(u"generateCommunityBill.php"_s), QStringList()) << "it was the second tap on OK";
    stage.advance(500);
    tap(u"SUBMIT"_s);
    const QString bill = asked(u"generateCommunityBill.php"_s).value(0);
    EXPECT_TRUE(bill.contains(u"&motorBill=240&tankerBill=1100&govtBill=95.50&miscBill=12&fixedBill=300&comments=March&"_s)) << bill.toStdString();
}

TEST_F(DeviceScreens, BillCanBeCorrectedWhileItIsSent)
{
    open(u"billing"_s);
    const QPointF field = middleOf(u"Enter your comments"_s);
    const QPointF submit = middleOf(u"SUBMIT"_s);
    // The third bill equals the first but not the one before it, so it has to go out too. Four
    // clicks on SUBMIT for the same entry count once.
    const QStringList bills { u"100"_s, u"100 and 200"_s, u"100"_s };
    for (const QString& bill : bills) {
        stage.click(field.x(), field.y());
        stage.key(u"Ctrl+A"_s);
        stage.type(bill);
        for (int tap = 0; tap < 4; ++tap)
            stage.click(submit.x(), submit.y());
    }
    settle();
    QStringList sent;
    for (const QString& query : asked(u"generateCommunityBill.php"_s))
        sent += QUrlQuery(query).queryItemValue(u"comments"_s, QUrl::FullyDecoded);
    EXPECT_EQ(sent, bills);
}

TEST_F(DeviceScreens, TypingGoesOnBehindWhatWasPressed)
{
    open(u"billing"_s);
    tap(u"Enter your comments"_s);
    stage.type(u"March"_s);
    tap(u"Start Date"_s);
    tap(u"OK"_s);
    // The focus is back on the button of the start date once the picker has closed: the first Tab
    // leads to the end date, the second to SUBMIT. The second Return stands for the key's repeat;
    // the bill goes out on release, so holding the key sends nothing.
    for (const int key : { Qt::Key_Tab, Qt::Key_Tab, Qt::Key_Return, Qt::Key_Return }) // past the other date, and held
        stage->keyDown(key, {});
    settle();
    EXPECT_TRUE(asked(u"generateCommunityBill.php"_s).isEmpty());
    stage->keyUp(Qt::Key_Return, {});
    settle();
    EXPECT_TRUE(asked(u"generateCommunityBill.php"_s).value(0).contains(u"&comments=March&"_s));
}

TEST_F(DeviceScreens, BillCanBeScrolledOnceTheScreenIsTurned)
{
    open(u"billing"_s);
    EXPECT_TRUE(texts().contains(u"SUBMIT"_s));
    // At a height of 300 SUBMIT lies below the edge and texts() leaves it out. The wheel brings it
    // back in small notches, with 50 ms of frames after each.
    stage->resize({ 900, 300 });
    stage.advance(20);
    EXPECT_FALSE(texts().contains(u"SUBMIT"_s));
    for (int notch = 0; notch < 20; ++notch) {
        stage.wheel(400, 200, -3);
        stage.advance(50);
    }
    EXPECT_TRUE(texts().contains(u"SUBMIT"_s));
}

} // namespace
