#pragma once

#include "custom/view/controls/button_sprite.h"

namespace rillex::app {

// The large orange button that says what a form does.
class LoginButton : public custom::ButtonSprite {
public:
    LoginButton();

    void changeColors(const std::array<quint32, 4>& colors); // normal, over, down and selected

protected:
    void resizeChildren() override;
    void drawBG() override;
};

} // namespace rillex::app
