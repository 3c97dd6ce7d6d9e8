/*
 * Finds a screen's maker by name in a fixed table and calls it, so each successful call gives a
 * new screen.
 */
#include "app/screens/device_screens.h"

#include "app/screens/billing_screen.h"
#include "app/screens/dash_board_screen.h"
#include "app/screens/device_gallery.h"
#include "app/screens/motor_gallery.h"
#include "app/screens/usage_screen.h"

namespace rillex::app {

using Maker = Ref<custom::CustomSprite> (*)();

template <typename Screen>
static Ref<custom::CustomSprite> makeScreen()
{
    return make<Screen>();
}

template <typename Screen>
static Ref<custom::CustomSprite> makeList(const QString& deviceType)
{
    // The type must be set before the screen creates its children, since that is when the first
    // request goes out with it.
    const auto screen = make<Screen>();
    screen->setDeviceType(deviceType);
    return screen;
}

static const QHash<QString, Maker>& makers()
{
    static const QHash<QString, Maker> all {
        { u"dashboard"_s, makeScreen<DashBoardScreen> },
        { u"tanks"_s, [] { return makeList<DeviceGallery>(u"tank"_s); } },
        { u"motors"_s, [] { return makeList<MotorGallery>(u"motor"_s); } },
        { u"usage"_s, makeScreen<UsageScreen> },
        { u"billing"_s, makeScreen<BillingScreen> },
    };
    return all;
}

Ref<custom::CustomSprite> makeDeviceScreen(const QString& name)
{
    // For an unknown name value() gives a default Maker, which is a null pointer.
    const Maker maker = makers().value(name);
    return maker ? maker() : nullptr;
}

} // namespace rillex::app
