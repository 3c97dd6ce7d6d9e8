#include "app/screens/common/device_screen.h"

#include "app/device_orders.h"
#include "app/screens/common/device_row.h"
#include "app/screens/common/user_alerts_controller.h"
#include "runtime/time/clock.h"
#include "suite/model/manage_model.h"

namespace rillex::app {

using custom::Input;

static constexpr qint64 shortAbsence = 60; // seconds

DeviceScreen::DeviceScreen() : CustomSprite(Input::On, Input::On)
{
    addEventListener(Event::Deactivate, { this, [this](Event&) { _leftAt = Clock::today(); } });
    addEventListener(Event::Activate, { this, &DeviceScreen::peopleCameBack });
}

void DeviceScreen::peopleCameBack()
{
    if (stage() && std::abs(_leftAt.secsTo(Clock::today())) > shortAbsence) // the clock may have been set back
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
