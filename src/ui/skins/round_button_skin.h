#pragma once

#include "ui/skins/styled_button_skin.h"

namespace rillex::ui {

// Draws a VXButton as a disc, as wide as the button, with the icon in its middle.
class RoundButtonSkin : public StyledButtonSkin {
protected:
    Spacing spacing(const Record&) const override { return {}; }
    void layoutContents(double width, double height) override;
    void drawState(const Record& entry, double width, double height) override;
};

} // namespace rillex::ui
