#pragma once

#include "custom/model/editor_style_model.h"
#include "custom/view/controls/icon_button_sprite.h"
#include "custom/view/controls/label_button_sprite.h"

namespace rillex::custom {

// Buttons of one height, whose border is thicker, or there at all, only in some states. A disabled one keeps the border of
// its other flags.
template <typename Kind>
class GreyButton : public Kind {
protected:
    explicit GreyButton(EditorStyle style);

    void drawBorder() override;
    virtual int borderIn(ControlState state) const = 0; // its thickness
    virtual CornerRadii borderRadii() const;

    int intNormalBorder;
};

class GreyGhostIconButton : public GreyButton<IconButtonSprite> {
public:
    GreyGhostIconButton();

protected:
    int borderIn(ControlState state) const override { return state == ControlState::Normal ? intNormalBorder : intBorder; }
};

class DarkGreyIconButton : public GreyButton<IconButtonSprite> {
public:
    DarkGreyIconButton();

protected:
    int borderIn(ControlState state) const override { return state == ControlState::MouseOver ? intBorder : 0; }
};

class GreyGhostLabelButton : public GreyButton<LabelButtonSprite> {
public:
    GreyGhostLabelButton();

protected:
    int borderIn(ControlState state) const override { return state == ControlState::Normal ? intNormalBorder : intBorder; }
    CornerRadii borderRadii() const override { return cornerRadii(); }
};

class DarkGreyLabelButton : public GreyButton<LabelButtonSprite> {
public:
    DarkGreyLabelButton();

protected:
    int borderIn(ControlState state) const override { return state == ControlState::Normal ? 0 : intBorder; }
};

} // namespace rillex::custom
