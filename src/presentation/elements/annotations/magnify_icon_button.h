#pragma once

#include "custom/view/controls/round_icon_button_sprite.h"

namespace rillex::presentation {

// The handle on a magnifier's rim. It keeps the pointer's events from the glass that it lies on.
class MagnifyIconButton : public custom::RoundIconButtonSprite {
public:
    MagnifyIconButton();

    void setDraggable(bool draggable) { _draggable = draggable; } // the end of a press is its owner's business then

protected:
    void drawBG() override;
    void drawBorder() override;
    void mouseUpHandler(Event& event) override;

private:
    bool _draggable = false;
};

} // namespace rillex::presentation
