#pragma once

#include "custom/view/controls/custom_sprite.h"

namespace rillex::app {

class CheckSwitchButton;

// A switch that is on or off. A tap turns it around and is told by EditorEventConstants::BUTTON_CLICK with the new state
// as "show"; what the program sets is not told.
class CheckSwitchSprite : public custom::CustomSprite {
public:
    CheckSwitchSprite();

    bool isSelected() const { return _selected; }
    void setSelected(bool selected);

    void resize() override;
    void removeAllItems() override;

protected:
    void createChildren() override;

private:
    CheckSwitchButton* addSegment(bool on);
    void tapped(Event& event);

    bool _selected = false;
    CheckSwitchButton* btnOff = nullptr; // both are children of the switch's size; only the one that counts shows
    CheckSwitchButton* btnOn = nullptr;
};

} // namespace rillex::app
