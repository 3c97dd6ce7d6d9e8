/*
 * Follows a reading that asks the service again at growing intervals until it gets a usable list,
 * then hands that over and stops. It runs on a stage's clock, so the test moves time by seconds
 * and counts requests.
 */
#include "app/device_reading.h"
#include "local_server.h"
#include "presentation/model/jq_model.h"
#include "printers.h"
#include "runtime/host/headless_stage.h"
#include "runtime/object/log.h"

#include <gtest/gtest.h>

using namespace rillex;
using namespace rillex::app;

namespace {

TEST(DeviceReading, AsksUntilItIsToldWhileSomebodyLooks)
{
    std::atomic<bool> isSound = false;
    LocalServer server([&isSound](const LocalServer::Request&) { return LocalServer::ok(isSound ? R"({"results":["A"]})" : R"({"results":null})"); });
    presentation::JQModel::instance().strBaseURL = server.address().chopped(1);
    HeadlessStage screen { { .size = { 100, 100 } } };
    QString told;
    std::optional<DeviceReading> reading(std::in_place);
    reading->start(&screen.stage(), u"getDevices.php"_s, {}, [&told](const Ref<List>& devices) { told += devices->at(0).toText(); });

    // Counts the stage's seconds until another request arrives. A result of 60 means that none
    // came.
    const auto secondsUntilAsked = [&] {
        EXPECT_TRUE(HeadlessStage::settle());
        const auto before = server.requests().size();
        int seconds = 0;
        for (; seconds < 60 && server.requests().size() == before; ++seconds) {
            screen.advance(1000);
            EXPECT_TRUE(HeadlessStage::settle());
        }
        return seconds;
    };
    EXPECT_EQ(secondsUntilAsked(), 6);
    EXPECT_EQ(secondsUntilAsked(), 12);
    EXPECT_EQ(secondsUntilAsked(), 20);
    // Nobody looks, so nothing is asked. Afterwards the interval stays at 20 seconds.
    screen->isHidden = true;
    EXPECT_EQ(secondsUntilAsked(), 60);
    screen->isHidden = false;
    EXPECT_EQ(secondsUntilAsked(), 20);
    isSound = true;
    // This request brings the list, and the next wait finds that the asking has ended.
    EXPECT_EQ(secondsUntilAsked(), 20);
    EXPECT_EQ(secondsUntilAsked(), 60) << "it knows";
    EXPECT_EQ(told, u"A"_s);

    reading->askAgain();
    // Ending the reading also cancels the request just asked for.
    reading.reset();
    EXPECT_EQ(secondsUntilAsked(), 60);
}

} // namespace
