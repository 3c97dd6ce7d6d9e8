#pragma once

#include "custom/view/scroller/sprite_scroller.h"

namespace rillex::app {

// Scrolls a form that is taller than the screen, and keeps the field that people type in within view.
class FormScroller : public custom::SpriteScroller {
public:
    FormScroller();

    void setContentHeight(double height);
    void reveal(const DisplayObject* element); // as little as possible

protected:
    void createChildren() override;

private:
    void revealFocus();
};

} // namespace rillex::app
