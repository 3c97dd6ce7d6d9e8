#pragma once

#include "custom/view/controls/icon_button_sprite.h"

namespace rillex::custom {

// An icon on a disc.
class RoundIconButtonSprite : public IconButtonSprite {
protected:
    void drawBG() override;
    void drawBorder() override;

private:
    int radius() const;
};

} // namespace rillex::custom
