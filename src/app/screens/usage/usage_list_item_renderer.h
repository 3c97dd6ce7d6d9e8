#pragma once

#include "app/device_reading.h"
#include "app/screens/common/device_row.h"

namespace rillex::app {

class CheckSwitchHeader;
class LoginButton;

// A meter: what it counted last and in all, a switch for its motor, and the way to its chart. Taps are told by VALUE_CHANGE,
// which bubbles, with the switch's new state as "selected" or with "analytics" as "data". There is no switch while nobody knows
// how the motor stands.
class UsageListItemRenderer : public DeviceRow {
public:
    void setData(const Value& meter) override; // asks for the motor's state
    void forgetUsage(); // what it shows is that of other dates
    void switchFailed(); // the motor may stand as it did before the tap

    inline static const QString VALUE_CHANGE = u"ExpandableCheckBoxRowSidePanelClickEvent"_s;

protected:
    void createChildren() override;
    void layoutContents(double width, double height) override;

private:
    void showMeter();
    void askForState();
    void stateCame(const Ref<List>& commands);
    void showSwitch(bool isKnown);
    void switchTapped(Event& event);
    void analyticsTapped(Event& event);

    DeviceReading _reading;

    // Children
    TextField* textName = nullptr;
    TextField* textLastUsage = nullptr;
    TextField* textTotal = nullptr;
    TextField* textStatus = nullptr;
    CheckSwitchHeader* uiSwitch = nullptr;
    LoginButton* btnAnalytics = nullptr;
};

} // namespace rillex::app
