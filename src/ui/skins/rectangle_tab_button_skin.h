#pragma once

#include "ui/skins/styled_button_skin.h"

namespace rillex::ui {

// Draws the buttons of tab bars and button bars, whose place in the bar decides which corners are round. The icon stands
// before the label or, by the style "iconPlacement", above it.
class RectangleTabButtonSkin : public StyledButtonSkin {
protected:
    Spacing spacing(const Record&) const override { return { .labelRoom = 8, .iconLeft = 10, .iconRight = 10 }; }
    Places layoutElementsWithIcon(const Contents& contents) const override;
    void layoutContents(double width, double height) override;
    void drawState(const Record& entry, double width, double height) override;

private:
    bool stacks() const;
};

} // namespace rillex::ui
