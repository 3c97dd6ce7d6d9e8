#pragma once

#include "app/screens/account/registration_form.h"

namespace rillex::app {

class CustomFormField;

// Adds a device to the user's account: a tank, a sump, a motor or a usage meter.
class DeviceRegistrationScreen : public RegistrationForm {
public:
    DeviceRegistrationScreen();

    inline static const QString REGISTRATION_SUCCESS = u"RillexDeviceRegistrationuccessEvent"_s;

    void resize() override;
    void removeAllItems() override;

protected:
    void createFields() override;
    QString firstMistake() const override;
    void send() override;
    void registered() override;

private:
    QString dimension() const;

    DTextField* tiDeviceId = nullptr;
    CustomFormField* tiDevicePosition = nullptr; // the type
    CustomFormField* tiDeviceAlias = nullptr;
    DTextField* tiVolume = nullptr;
    DTextField* tiHeight = nullptr;
};

} // namespace rillex::app
