#pragma once

#include "app/device_reading.h"
#include "custom/view/controls/custom_sprite.h"

#include <QDateTime>

namespace rillex::app {

// What all screens of devices have in common: they read what they show from the service until the user leaves. Whoever comes back
// to the application after a while, with a phone from the pocket or a laptop that slept, finds what is true by then.
class DeviceScreen : public custom::CustomSprite {
public:
    DeviceScreen();

    void removeAllItems() override;

    // The second tap of a double tap is not meant for what the first one has brought there: presses count from half a second on.
    static void ignoreSecondTap(EventDispatcher* control);

protected:
    // People hear of it when the service didn't do it, wherever they are by then; `failed` only tells the one who asked.
    static void switchDevice(const Value& device, const QString& command, const Callback<>& failed = {});
    static QString userId();
    virtual void takeToday() {} // at once, for whoever came back; what stands there is read anew a moment later
    virtual void readAnew() {} // what stands there is old

    DeviceReading _reading;

private:
    void peopleCameBack();
    void readOnceReleased();

    QDateTime _leftAt; // the application, not the screen
};

} // namespace rillex::app
