#pragma once

#include "app/screens/common/headed_screen.h"

#include <QDateTime>

namespace rillex {
class TextField;
}

namespace rillex::app {

class CustomFormField;
class FormScroller;
class LoginButton;
class PopupDateSelector;

// The charges of one period, which the service makes bills of. Everything goes out as it was entered.
class BillingScreen : public HeadedScreen {
public:
    BillingScreen();
    ~BillingScreen() override;

    void resize() override;
    void removeAllItems() override;

protected:
    void createChildren() override;

private:
    void createFields();
    LoginButton* addButton(const QString& label, const QString& name, void (BillingScreen::*tapped)(Event&));
    void submit(Event& event);
    void chooseDate(Event& event);
    void dateChosen(Event& event);
    void layOutForm(double width, double height);

    QDateTime _startDate; // of the period; both are the moment of opening until the user chooses others
    QDateTime _endDate;
    QByteArray _sending; // the bill that is under way

    // Children
    TextField* textTitle = nullptr;
    FormScroller* _form = nullptr;
    QList<CustomFormField*> _fields; // in the order of their parameters
    LoginButton* btnStartDate = nullptr;
    LoginButton* btnEndDate = nullptr;
    LoginButton* btnSubmit = nullptr;

    Weak<PopupDateSelector> _dates; // while they are open
};

} // namespace rillex::app
