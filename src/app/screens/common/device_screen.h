#pragma once

#include "app/device_service.h"
#include "custom/view/controls/custom_sprite.h"

namespace rillex::app {

// What all screens of devices have in common: they ask the service, and what it answers after the user has left changes
// nothing any more.
class DeviceScreen : public custom::CustomSprite {
public:
    DeviceScreen();

    void removeAllItems() override;

protected:
    void ask(const QString& command, const Form& parameters, const Callback<const Value&>& answered, const Callback<>& failed = {});
    static QString userId();
};

} // namespace rillex::app
