#pragma once

#include "ui/controls/choice_looks.h"
#include "ui/skins/styled_button_skin.h"

namespace rillex::ui {

// What the skins of check boxes and radio buttons have in common: a mark at the left edge, as wide as the control is high,
// with the icon over it and the label behind it.
class ChoiceSkin : public StyledButtonSkin {
protected:
    Spacing spacing(const Record&) const override { return {}; }
    void layoutContents(double width, double height) override;
    void drawState(const Record& entry, double width, double height) override;

    virtual void drawAdvancedBackground(const Record& entry, double side) = 0;
    virtual void drawNormalBackground(double width, double height) = 0;
    // The control's own colours, and what its state lays over them.
    struct NormalLook {
        FillStyle fill;
        FillStyle overlay;
    };
    NormalLook normalLook() const;

    const ChoiceLooks& choice() const;
    bool isSelected() const { return currentState().endsWith(u"AndSelected"_s); }
    quint32 colorStyle(const QString& key) const;
    quint32 selectedIconColor() const; // in a normal background
    void showIcon(quint32 color, double alpha); // invisible at 0
};

} // namespace rillex::ui
