#pragma once

#include "custom/model/vo/vo_component_style.h"
#include "custom/view/controls/custom_sprite.h"

namespace rillex::custom {

// The box of a check box, with its tick.
class CheckMark : public CustomSprite {
public:
    // Of the style's extra colours, the first fills a ticked box, the second one under the pointer, and the third one while
    // it is pressed.
    void draw(const VOButtonState& state, const VOComponentStyle& style, int border, int cornerRadius);

    void resize() override;
    void removeAllItems() override;

protected:
    void createChildren() override;

private:
    Ref<DisplayObject> _tick;
};

} // namespace rillex::custom
