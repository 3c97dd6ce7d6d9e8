/*
 * Collects a name, a mobile number, an email and a password entered twice, checks them and sends
 * them to create an account. The fields are set in createFields and cleared in removeAllItems;
 * checking and sending belong between the two. After an accepted request, registered hands the
 * mobile number and the password to the listeners of REGISTRATION_SUCCESS.
 */
#include "app/screens/account/user_registration_screen.h"

#include "app/screens/common/forms/d_text_field.h"
#include "custom/events/editor_event.h"
#include "runtime/net/form.h"

namespace rillex::app {

UserRegistrationScreen::UserRegistrationScreen() : RegistrationForm(TITLE, u"REGISTER"_s, u"REGISTERING USER..."_s) {}

void UserRegistrationScreen::createFields()
{
    tiUserName = createTextField(u"Enter Name"_s);
    tiMobileNumber = createTextField(u"Enter Mobile Number"_s);
    tiUserEmail = createTextField(u"Enter Email"_s);
    tiPassword = createTextField(u"Enter Password..."_s, Masked::Yes);
    tiRePassword = createTextField(u"Enter Password Again..."_s, Masked::Yes);
}

void UserRegistrationScreen::removeAllItems()
{
    RegistrationForm::removeAllItems();
    tiUserName = tiMobileNumber = tiUserEmail = tiPassword = tiRePassword = nullptr;
}

// The email is not asked for here: it may be empty and is sent as it is.
QString UserRegistrationScreen::firstMistake() const
{
    const QString password = tiPassword->enteredText();
    if (tiUserName->enteredText().isEmpty())
        return u"User name vannot be empty!"_s;
    if (tiMobileNumber->enteredText().isEmpty())
        return u"Enter valid mobile number"_s;
    if (password.isEmpty())
        return u"Password field empty"_s;
    // Comes after the check for an empty password, so two empty fields do not pass as a match.
    return tiRePassword->enteredText() == password ? QString() : u"Passwords are not matching"_s;
}

void UserRegistrationScreen::send()
{
    request(u"createUser.php"_s,
        {
            { u"userName"_s, tiUserName->enteredText() },
            { u"mobilePhone"_s, tiMobileNumber->enteredText() },
            { u"password"_s, tiPassword->enteredText() },
            { u"email"_s, tiUserEmail->enteredText() },
        },
        READY_NOTE);
}

void UserRegistrationScreen::registered()
{
    // Both texts are read before the event goes out, so a listener may remove the form.
    dispatch<custom::EditorEvent>(
        REGISTRATION_SUCCESS, record({ { u"mobile"_s, tiMobileNumber->enteredText() }, { u"password"_s, tiPassword->enteredText() } }));
}

} // namespace rillex::app
