/*
 * Checks the scale factor chosen for a device from its system name, screen pixels and density,
 * then that the button size follows the factor once the editor model holds it. Desktops give 1
 * even at 220 dots, while phones and tablets vary.
 */
#include "app/scale_factor.h"
#include "custom/model/editor_constants.h"
#include "custom/model/editor_model.h"
#include "runtime/display/device.h"

#include <gtest/gtest.h>

using namespace rillex;

TEST(ScaleFactor, FollowsTheKindOfDeviceAndItsScreen)
{
    const std::pair<Device, double> cases[] {
        { { u"Windows 11"_s, { 3840, 2160 }, 160 }, 1 },
        { { u"macOS 14"_s, { 2880, 1800 }, 220 }, 1 },
        { { u"Android 13"_s, { 1080, 1920 }, 420 }, 2.375 }, // 5.2 inches
        { { u"Android 13"_s, { 1200, 1920 }, 240 }, 1.875 }, // 9.4 inches
        { { u"Android 13"_s, { 720, 1280 }, 240 }, 1.25 },   // 6.1 inches
        { { u"Android 13"_s, { 720, 1280 }, 320 }, 1.75 },
        { { u"Android 13"_s, { 540, 960 }, 240 }, 1.2 },
        { { u"Android 13"_s, { 480, 800 }, 160 }, 0.75 },
        { { u"iOS 17 iPad"_s, { 1536, 2048 }, 264 }, 2 },
        { { u"iOS 17 iPhone"_s, { 640, 1136 }, 326 }, 1.5 },
        { { u"iOS 17 iPhone"_s, { 320, 480 }, 163 }, 0.75 },
    };
    for (const auto& [device, factor] : cases)
        EXPECT_DOUBLE_EQ(app::scaleFactorFor(device), factor) << device.system.toStdString() << ' ' << device.screen.height();

    custom::EditorModel::instance().setAppScaleFactor(1.875);
    EXPECT_EQ(custom::EditorConstants::intButtonSize(), 45);
    // The editor model is one shared instance, so 1 is put back for the tests that run after this
    // one.
    custom::EditorModel::instance().setAppScaleFactor(1);
}
