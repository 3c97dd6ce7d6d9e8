#pragma once

#include "custom/view/controls/selection_button.h"

namespace rillex::custom {

class CheckMark;

// A box that a click ticks or clears, and its label, which keeps its colour. Its click has no data.
class CheckBoxSprite : public SelectionButton {
public:
    CheckBoxSprite();

protected:
    Ref<CustomSprite> createMark() override;
    void drawMark() override;
    VOButtonState labelState() const override { return {}; }
    void clickComplete() override;
};

// The same without a label, in the middle of its area.
class CheckBoxSpriteIcon : public ButtonBaseSprite {
public:
    CheckBoxSpriteIcon();

    void removeAllItems() override;

protected:
    void createButtonItems() override;
    void resizeChildren() override;
    void drawBG() override;
    void clickComplete() override;

    int intTickW;
    Ref<CheckMark> spMark;
};

} // namespace rillex::custom
