#pragma once

#include "ui/skins/styled_button_skin.h"

namespace rillex::ui {

// Draws a VXButton of every shape but the circle: filled, outlined, or one half of a pair.
class RectangleButtonSkin : public StyledButtonSkin {
protected:
    Spacing spacing(const Record& entry) const override;
    void drawState(const Record& entry, double width, double height) override;

private:
    void drawNormalBackground(const Record& entry, const QRectF& box, const std::optional<CornerRadii>& corners);
    void drawStrokedBackground(const Record& entry, const QRectF& box);
    void drawPresentationButtonStyle(const Record& entry, const QRectF& box);
};

} // namespace rillex::ui
