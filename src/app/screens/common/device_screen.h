#pragma once

#include "app/device_reading.h"
#include "custom/view/controls/custom_sprite.h"

namespace rillex::app {

// What all screens of devices have in common: they read what they show from the service until the user leaves.
class DeviceScreen : public custom::CustomSprite {
public:
    DeviceScreen();

    void removeAllItems() override;

protected:
    // People hear of it when the service didn't do it, wherever they are by then; `failed` only tells the one who asked.
    static void switchDevice(const Value& device, const QString& command, const Callback<>& failed = {});
    static QString userId();

    DeviceReading _reading;
};

} // namespace rillex::app
