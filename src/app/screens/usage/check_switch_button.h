#pragma once

#include "custom/view/controls/button_base_sprite.h"

namespace rillex::app {

// One position of a switch: a knob at its left or its right end. It takes presses anywhere on it.
class CheckSwitchButton : public custom::ButtonBaseSprite {
public:
    CheckSwitchButton();

    void setAlignPosition(const QString& position); // "L", or any other for the right end
    void removeAllItems() override;

protected:
    void createButtonItems() override;
    void resizeChildren() override;
    void drawBG() override;
    void clickComplete() override;

private:
    QString _alignPosition = u"R"_s;
    int intKnobSize;
    custom::CustomShape* shKnob = nullptr; // a child
};

} // namespace rillex::app
