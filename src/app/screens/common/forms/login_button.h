#pragma once

#include "custom/view/controls/button_sprite.h"

namespace rillex::app {

// The large orange button that says what a form does. With the keyboard's focus it is pressed by Enter and Space.
class LoginButton : public custom::ButtonSprite {
public:
    LoginButton();

    void changeColors(const std::array<quint32, 4>& colors); // normal, over, down and selected

    void handleKey(KeyEvent& event) override;

protected:
    void resizeChildren() override;
    void drawBG() override;

private:
    bool _isPressedByKey = false;
};

} // namespace rillex::app
