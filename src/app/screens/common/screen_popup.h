#pragma once

#include "runtime/component/component.h"

namespace rillex::app {

class LoginButton;

// A panel that covers most of a screen and keeps the user from the rest. Its only way out is the "OK" button in the band at
// its lower edge; whoever opened the panel closes it then.
class ScreenPopup : public Component {
public:
    ScreenPopup();
    ~ScreenPopup() override;

    void openOver(Sprite* screen);
    void fitTo(const Sprite* screen); // again when the screen's size changes
    virtual void close();

protected:
    void createChildren() override;
    void updateDisplayList(double width, double height) override;
    virtual void confirm() = 0; // "OK" was tapped

    static int scaled(double designSize);

private:
    LoginButton* _confirm = nullptr; // a child
};

} // namespace rillex::app
