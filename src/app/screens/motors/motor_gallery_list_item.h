#pragma once

#include "app/device_reading.h"
#include "custom/view/controls/custom_sprite.h"

namespace rillex {
class TextField;
}

namespace rillex::app {

class LoginButton;

// A motor, the state that the service reported for it, and the button that asks for the other one. The row itself switches
// nothing: it sends VALUE_CHANGE, which bubbles, with the wanted state as "selected". From then on it is pending, as it is
// until the service has told a state at all, and it asks until that says something else. Any other state is read anew every
// five minutes.
class MotorGalleryListItem : public custom::CustomSprite {
public:
    MotorGalleryListItem();

    const Value& dataProvider() const { return _dataProvider; }
    void setDataProvider(const Value& motor); // asks for its state

    void resize() override;
    void removeAllItems() override;

    inline static const QString VALUE_CHANGE = u"ExpandableCheckBoxRowSidePanelClickEvent"_s;

protected:
    void createChildren() override;

private:
    enum class State { Pending, Off, On };
    void askForState();
    void stateCame(const Ref<List>& commands);
    void showState(State state);
    void switchMotor(Event& event);
    void setHovered(bool hovered);
    void drawBackground();

    Value _dataProvider;
    State _state = State::Pending;
    State _lastKnown = State::Pending; // the last one that the service told; pending until then
    DeviceReading _reading;
    bool _isHovered = false;

    // Children
    DisplayObject* iconDocument = nullptr;
    TextField* textName = nullptr;
    TextField* textCapacity = nullptr; // what the motor does
    LoginButton* chkSprite = nullptr;
};

} // namespace rillex::app
