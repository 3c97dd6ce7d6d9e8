#pragma once

#include "custom/view/controls/icon_button_sprite.h"
#include "custom/view/controls/label_button_sprite.h"

namespace rillex::custom {

// Buttons of one height whose border is thicker, or there at all, only in some states.

class GreyGhostIconButton : public IconButtonSprite {
public:
    GreyGhostIconButton();

protected:
    void drawBorder() override;

    int intNormalBorder;
};

class DarkGreyIconButton : public IconButtonSprite {
public:
    DarkGreyIconButton();

protected:
    void drawBorder() override;
};

class GreyGhostLabelButton : public LabelButtonSprite {
public:
    GreyGhostLabelButton();

protected:
    void drawBorder() override;

    int intNormalBorder;
};

class DarkGreyLabelButton : public LabelButtonSprite {
public:
    DarkGreyLabelButton();

protected:
    void drawBorder() override;
};

} // namespace rillex::custom
