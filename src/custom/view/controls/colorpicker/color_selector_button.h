#pragma once

#include "custom/view/controls/button_base_sprite.h"

namespace rillex::custom {

class ColorDisc;
class VOCustomColor;

// A round button that shows one of several colours, with a ring around the selected one.
class ColorSelectorButton : public ButtonBaseSprite {
public:
    ColorSelectorButton();
    ~ColorSelectorButton() override;

    VOCustomColor* voColor() const { return _voColor; }
    void setVoColor(const Ref<VOCustomColor>& color);

    void removeAllItems() override;

    inline static const QString COLOR_SELECTOR_CLICK = u"ColorSelectorClickEvent"_s; // bubbles; a click selected it, the data's "index"

protected:
    void createButtonItems() override;
    void resizeChildren() override;
    void drawBorder() override;
    void clickComplete() override;

private:
    Ref<VOCustomColor> _voColor;
    Ref<ColorDisc> shContent;
    int intColorSize;
};

} // namespace rillex::custom
