#pragma once

#include "custom/view/controls/button_base_sprite.h"

namespace rillex {
class TextField;
}

namespace rillex::custom {

// A button that shows its label. Unless a kind decides otherwise, a click turns the selection around, where there is one,
// and carries "selected" and "data".
class LabelledButton : public ButtonBaseSprite {
public:
    LabelledButton();
    ~LabelledButton() override;

    void updateColorStyles() override;
    void updateData() override;
    void removeAllItems() override;

protected:
    void createButtonItems() override;
    void clickComplete() override;
    double labelHeight() const; // of its text, as the next one
    double labelWidth() const;

    Ref<TextField> textDisplay;
};

} // namespace rillex::custom
