#pragma once

#include "ui/controls/choice_looks.h"

namespace rillex::ui {

// The check box of the UI, always 14 pixels high. VXStyleUtils::createVXCheckBox() makes it.
class VXCheckBox : public CheckBox, public ChoiceLooks {
public:
    VXCheckBox();

    void move(double x, double y) override; // on whole pixels
    void setHeight(double height) override;
    void setToolTip(const QString& text) override;

private:
    void registerHighlightable(Event& event);
};

} // namespace rillex::ui
