#pragma once

#include "custom/view/controls/icon_button_sprite.h"

namespace rillex::table {

// Sticks out of a selected header cell, and asks for more room on its side.
class TableHeaderResizerButton : public custom::IconButtonSprite {
public:
    explicit TableHeaderResizerButton(Qt::Edge side);

protected:
    void drawBG() override;

private:
    const Qt::Edge _side;
};

} // namespace rillex::table
