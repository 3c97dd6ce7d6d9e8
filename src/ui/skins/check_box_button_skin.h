/*
 * Fetches the toggle looks for a check box and draws its mark from them or from the control's own
 * colours.
 */
#pragma once

#include "ui/skins/choice_skin.h"

namespace rillex::ui {

// Draws a VXCheckBox.
class CheckBoxButtonSkin : public ChoiceSkin {
protected:
    Ref<Record> entry() const override { return VXStyleUtils::getButtonStyle(styleName(), ButtonKind::Toggle); }
    void drawAdvancedBackground(const Record& entry, double side) override;
    void drawNormalBackground(double width, double height) override;
};

} // namespace rillex::ui
