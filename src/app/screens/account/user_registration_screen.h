#pragma once

#include "app/screens/account/registration_form.h"

namespace rillex::app {

// Makes a new account.
class UserRegistrationScreen : public RegistrationForm {
public:
    UserRegistrationScreen();

    inline static const QString TITLE = u"User Registration"_s;
    inline static const QString READY_NOTE = u"Your account is ready. Please log in."_s; // for people who are not logged in by it
    inline static const QString REGISTRATION_SUCCESS = u"OrvaneMobileRegistrationuccessEvent"_s; // { mobile, password }

    void removeAllItems() override;

protected:
    void createFields() override;
    QString firstMistake() const override;
    void send() override;
    void registered() override;

private:
    DTextField* tiUserName = nullptr;
    DTextField* tiMobileNumber = nullptr;
    DTextField* tiUserEmail = nullptr;
    DTextField* tiPassword = nullptr;
    DTextField* tiRePassword = nullptr;
};

} // namespace rillex::app
