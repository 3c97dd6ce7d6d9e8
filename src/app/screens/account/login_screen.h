/*
 * Declares a login form of two fields that can be corrected while the login is under way.
 * canBeCorrected keeps them open during sending, takeBack cancels what was sent, and unanswered
 * adds the clearing of the password to what the base does.
 */
#pragma once

#include "app/screens/account/account_form.h"

namespace rillex {
class PointerEvent;
class Value;
} // namespace rillex

namespace rillex::app {

class EntryField;
class HiveCommand;

// Signs the user in.
class LoginScreen : public AccountForm {
public:
    LoginScreen();

    // Both are UIEvents.
    inline static const QString LOGIN_SUCCESS = u"RillexMobileLoginSuccessEvent"_s; // the user is remembered by now
    inline static const QString REGISTER_CLICK = u"RillexMobileRegisterClickEvent"_s;

    void removeAllItems() override;

protected:
    void createFields() override;
    void createMoreButtons() override;
    int layOutFields(double width) override;
    int plannedHeight() const override;
    QString firstMistake() const override;
    void send() override;

private:
    EntryField* createField(const QString& prompt);
    void drawRows(double width);
    void rowClicked(PointerEvent& event);
    void loginSuccessHandler(const Value& reply);
    void refused(const QString& message);
    void unanswered() override;
    bool canBeCorrected() const override { return true; }
    void takeBack();
    void registerHandler();

    // Does not keep the command alive. takeBack has to lock it, and gets null when it is gone.
    Weak<HiveCommand> _login;

    EntryField* tiUserName = nullptr;
    EntryField* tiPassword = nullptr;
};

} // namespace rillex::app
