#pragma once

#include "ui/controls/styled_button.h"

namespace rillex::ui {

// A button that stays down. VXStyleUtils::createVXToggleButton() makes it.
class VXToggleButton : public StyledButton<ToggleButton> {
public:
    VXToggleButton() : StyledButton(u"black"_s) {}

    void setSelectionColor(const QString& name); // the style "selectionColor"
    const PropertyTable& properties() const override;

    QString positionInButtonBar = u"middle"_s; // "first", "middle" or "last"

    // Kept for their owners
    bool drawNormalBackground = true;
    Ref<DisplayObject> selectedIcon;
    QString selectedIconColor = u"blue"_s;
    QString selectedTextColor;

    inline static const QString BTN_SHAPE_ROUNDED_RECT = u"roundedRect"_s;
    inline static const QString BTN_SHAPE_RECT = u"rect"_s;
    inline static const QString BTN_SHAPE_ROUNDED = u"rounded"_s;
    inline static const QString BTN_SHAPE_CIRCLE = u"circle"_s;
    static constexpr int BTN_HEIGHT_36 = 36;
    static constexpr int BTN_HEIGHT_40 = 40;
    static constexpr int BTN_HEIGHT_48 = 36; // lower than its name says, and than a VXButton's
};

} // namespace rillex::ui
