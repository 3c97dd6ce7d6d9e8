#include "app/screens/common/device_screen.h"

#include "app/device_orders.h"
#include "app/screens/common/device_row.h"
#include "app/screens/common/user_alerts_controller.h"
#include "runtime/display/pointer_input.h"
#include "runtime/display/stage.h"
#include "runtime/event/input_events.h"
#include "runtime/time/clock.h"
#include "runtime/time/timer.h"
#include "suite/model/manage_model.h"

namespace rillex::app {

using custom::Input;

static constexpr qint64 shortAbsence = 60; // seconds
static constexpr double tapMilliseconds = 500; // for two in a row
static constexpr double pressMilliseconds = 100; // until the press that activates a window has arrived there

DeviceScreen::DeviceScreen() : CustomSprite(Input::On, Input::On)
{
    addEventListener(Event::Deactivate, { this, [this](Event&) { _leftAt = Clock::today(); } });
    addEventListener(Event::Activate, { this, &DeviceScreen::peopleCameBack });
}

void DeviceScreen::peopleCameBack()
{
    if (!stage() || std::abs(_leftAt.secsTo(Clock::today())) <= shortAbsence) // the clock may have been set back
        return;
    takeToday();
    callLater(pressMilliseconds, { this, &DeviceScreen::readOnceReleased });
}

// The tap that brought people back may be meant for a row.
void DeviceScreen::readOnceReleased()
{
    if (!stage())
        return;
    if (stage()->pointer().isButtonDown())
        return callLater(pressMilliseconds, { this, &DeviceScreen::readOnceReleased });
    readAnew();
}

void DeviceScreen::switchDevice(const Value& device, const QString& command, const Callback<>& failed)
{
    const auto ended = [name = DeviceRow::title(device), id = device[u"ID"_s].toText(), failed](const OrderOutcome& outcome) {
        if (outcome.isDone())
            return; // what was told of an earlier order stays to be read
        UserAlertsController::instance().tellOutcome(name, outcome, {}, id);
        failed();
    };
    giveOrder(u"pushDeviceCommand.php"_s, { { u"deviceID"_s, device[u"ID"_s] }, { u"command"_s, command } }, ended);
}

void DeviceScreen::ignoreSecondTap(EventDispatcher* control)
{
    const EventListener ignore { control, [](Event& press) { press.stopImmediatePropagation(); } };
    control->addEventListener(PointerEvent::Down, ignore, Capture::Yes);
    callLater(tapMilliseconds, { control, [control, ignore] { control->removeEventListener(PointerEvent::Down, ignore, Capture::Yes); } });
}

QString DeviceScreen::userId()
{
    return suite::ManageModel::instance().strUserId();
}

void DeviceScreen::removeAllItems()
{
    _reading.stop();
    CustomSprite::removeAllItems();
}

} // namespace rillex::app
