/*
 * Checks how orders reach the service: one after the other for a device, side by side for
 * different devices, and without repeating one whose answer was lost. `giveOrder` and `submitForm`
 * report to a callback with an outcome, and `afterOrders` runs something once a device has no
 * order left. The tests count the requests at a local server whose address they put into the
 * shared model. Log lines are swallowed where failures are provoked.
 */
#include "app/device_orders.h"
#include "local_server.h"
#include "presentation/model/jq_model.h"
#include "printers.h"
#include "runtime/host/headless_stage.h"
#include "runtime/object/log.h"

#include <gtest/gtest.h>

#include <QGuiApplication>
#include <QTimer>
#include <QWindow>

using namespace rillex;
using namespace rillex::app;

namespace {

TEST(DeviceOrders, GoOutOnceAndForEachDeviceInTheirOrder)
{
    LocalServer server([](const LocalServer::Request& request) -> LocalServer::Answer {
        if (request.target.contains("command=first")) { // the network is slow with it, and loses the answer
            std::this_thread::sleep_for(std::chrono::milliseconds(200));
            return { "", LocalServer::Then::Close };
        }
        // An answer without a status tells nothing about the order, so it counts as unanswered.
        if (request.target.contains("command=vague"))
            return LocalServer::ok("{}");
        return LocalServer::ok(request.target.contains("command=second") ? R"({"status":1,"message":"Too late"})" : R"({"status":"0"})");
    });
    presentation::JQModel::instance().strBaseURL = server.address().chopped(1);
    setLogSink([](const QString&) {});

    QMap<QString, QStringList> heard; // of each device
    const auto order = [&heard](const QString& device, const QString& command) {
        giveOrder(u"pushDeviceCommand.php"_s, { { u"deviceID"_s, device }, { u"command"_s, command } },
            [&heard, device, command](const OrderOutcome& outcome) { heard[device] += command + u": "_s + outcome.complaint(); });
    };
    order(u"A"_s, u"first"_s);
    order(u"A"_s, u"second"_s);
    order(u"B"_s, u"other"_s);
    order(u"B"_s, u"vague"_s);
    // Runs after both orders of A, even though the first was lost and the second refused. C has no
    // orders, so its function runs within the call.
    afterOrders(u"A"_s, [&heard] { heard[u"A"_s] += u"done"_s; });
    afterOrders(u"C"_s, [&heard] { heard[u"C"_s] += u"nothing to do"_s; });
    EXPECT_EQ(heard.keys(), QStringList { u"C"_s }) << "all others wait";
    EXPECT_TRUE(HeadlessStage::settle());
    setLogSink(nullptr);

    const QString lost = OrderOutcome { OrderOutcome::Kind::Unanswered }.complaint();
    EXPECT_EQ(heard[u"A"_s], (QStringList { u"first: "_s + lost, u"second: Too late"_s, u"done"_s }));
    EXPECT_EQ(heard[u"B"_s], (QStringList { u"other: "_s, u"vague: "_s + lost }));
    // The lost order was not sent again: the device may have carried it out.
    EXPECT_EQ(server.requests().size(), 4);
}

TEST(DeviceOrders, ArriveThoughTheWindowIsClosedAtOnce)
{
    LocalServer server([](const LocalServer::Request&) {
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
        return LocalServer::ok(R"({"status":0})");
    });
    presentation::JQModel::instance().strBaseURL = server.address().chopped(1);
    QWindow window;
    window.show();
    // Fires once the event loop runs. The second order still waits for the first when the window
    // closes, so the loop has to go on until both have gone out, or OFF would be lost.
    QTimer::singleShot(0, &window, [&window] {
        for (const QString& command : { u"ON"_s, u"OFF"_s })
            giveOrder(u"pushDeviceCommand.php"_s, { { u"deviceID"_s, u"A"_s }, { u"command"_s, command } }, {});
        window.close();
    });
    QGuiApplication::exec();
    ASSERT_EQ(server.requests().size(), 2);
    EXPECT_TRUE(server.requests().last().target.contains("command=OFF"));
}

TEST(DeviceOrders, TwoQuickTapsSubmitAFormOnce)
{
    LocalServer server([](const LocalServer::Request&) { return LocalServer::Answer { "", LocalServer::Then::Close }; });
    presentation::JQModel::instance().strBaseURL = server.address().chopped(1);
    setLogSink([](const QString&) {});
    HeadlessStage screen { { .size = { 100, 100 } } };
    int complaints = 0;
    // Submits a bill after a pause on the stage's clock and returns how many requests the server
    // has had in total.
    const auto requestsAfter = [&](double pause, const QString& bill) {
        screen.advance(pause);
        submitForm(u"generateCommunityBill.php"_s, { { u"deviceID"_s, u"7"_s }, { u"motorBill"_s, bill } },
            [&complaints](const OrderOutcome& outcome) { complaints += !outcome.isDone(); });
        EXPECT_TRUE(HeadlessStage::settle());
        return server.requests().size();
    };
    EXPECT_EQ(requestsAfter(0, u"240"_s), 1);
    // The same content soon after is not sent again, but another bill is. The 240 after the 99
    // goes out, as only the latest submission counts for the comparison.
    EXPECT_EQ(requestsAfter(300, u"240"_s), 1) << "though the first got no answer";
    EXPECT_EQ(requestsAfter(300, u"99"_s), 2);
    EXPECT_EQ(requestsAfter(300, u"240"_s), 3);
    EXPECT_EQ(requestsAfter(2000, u"240"_s), 4) << "people may well want it again";
    // Five submissions led to four requests, yet each callback heard an outcome, including the one
    // that was held back.
    EXPECT_EQ(complaints, 5);

    const auto submit = [](const QString& bill, const Callback<const OrderOutcome&>& ended) {
        submitForm(u"generateCommunityBill.php"_s, { { u"deviceID"_s, u"7"_s }, { u"motorBill"_s, bill } }, ended);
    };
    // The callback submits 99 again when the first 99 has ended. By then 240 was the latest, so
    // this is a change and not a second tap: three more requests after the four.
    submit(u"99"_s, [&submit](const OrderOutcome&) { submit(u"99"_s, {}); });
    submit(u"240"_s, {});
    EXPECT_TRUE(HeadlessStage::settle());
    EXPECT_EQ(server.requests().size(), 7) << "changed, and changed back while that was under way";
    setLogSink(nullptr);
}

} // namespace
