#pragma once

#include "custom/view/controls/button_base_sprite.h"

namespace rillex {
class TextField;
}

namespace rillex::app {

// A tile of the dashboard: an icon above its label. It can be chosen once, then it takes no more presses.
class CategoryItemButton : public custom::ButtonBaseSprite {
public:
    CategoryItemButton();
    ~CategoryItemButton() override;

    void setIconInstances(const Ref<DisplayObject>& normal, const Ref<DisplayObject>& selected);
    void setSelected(bool selected) override;
    void updateData() override;
    void updateColorStyles() override;
    void removeAllItems() override;

protected:
    void createButtonItems() override;
    void resizeChildren() override;
    void drawBG() override;
    void clickComplete() override;

private:
    void showIcon();

    Ref<TextField> textDisplay;
    Ref<DisplayObject> _iconValue;
    Ref<DisplayObject> _iconSelectedValue;
    Ref<DisplayObject> _icon; // the one that shows
    int intTextAvailH; // the band at the bottom that holds the label
};

} // namespace rillex::app
