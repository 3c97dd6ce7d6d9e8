#include "app/screens/common/device_screen.h"

#include "app/device_orders.h"
#include "app/screens/common/user_alerts_controller.h"
#include "suite/model/manage_model.h"

namespace rillex::app {

using custom::Input;

DeviceScreen::DeviceScreen() : CustomSprite(Input::On, Input::On) {}

void DeviceScreen::switchDevice(const Value& device, const QString& command, const Callback<>& failed)
{
    giveOrder(u"pushDeviceCommand.php"_s, { { u"deviceID"_s, device[u"ID"_s] }, { u"command"_s, command } }, [failed](const OrderOutcome& outcome) {
        if (outcome.isDone())
            return;
        UserAlertsController::instance().show({}, {}, outcome.complaint());
        failed();
    });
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
