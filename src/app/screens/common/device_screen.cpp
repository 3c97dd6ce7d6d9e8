#include "app/screens/common/device_screen.h"

#include "suite/model/manage_model.h"

namespace rillex::app {

using custom::Input;

DeviceScreen::DeviceScreen() : CustomSprite(Input::On, Input::On) {}

void DeviceScreen::ask(const QString& command, const Form& parameters, const Callback<const Value&>& answered, const Callback<>& failed)
{
    const Callback<const Value&> answer(this, [this, answered](const Value& reply) {
        if (initialized)
            answered(reply);
    });
    const Callback<> fault(this, [this, failed] {
        if (initialized)
            failed();
    });
    askDeviceService(command, parameters, answer, fault);
}

QString DeviceScreen::userId()
{
    return suite::ManageModel::instance().strUserId();
}

void DeviceScreen::removeAllItems()
{
    initialized = false;
    CustomSprite::removeAllItems();
}

} // namespace rillex::app
