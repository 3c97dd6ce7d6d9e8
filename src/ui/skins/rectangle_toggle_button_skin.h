#pragma once

#include "ui/skins/styled_button_skin.h"

namespace rillex::ui {

// Draws a VXToggleButton. In a tab bar, a filled one is underlined instead.
class RectangleToggleButtonSkin : public StyledButtonSkin {
protected:
    Spacing spacing(const Record&) const override { return { .labelRoom = 4, .iconLeft = 7, .iconRight = 7 }; }
    Ref<Record> entry() const override { return VXStyleUtils::getButtonStyle(styleName(), ButtonKind::Toggle); }
    void drawState(const Record& entry, double width, double height) override;
};

} // namespace rillex::ui
