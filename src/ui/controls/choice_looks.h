#pragma once

#include "ui/controls/styled_button.h"

namespace rillex::ui {

// What the skins read of a check box or a radio button.
class ChoiceLooks : public ButtonLooks {
public:
    QString backgroundColor = u"white"_s;
    QString textColor; // of a radio button that is not selected
    double labelOpacity = notANumber;
    // The whole control in the styles "normalColor" and "selectionColor"; without it, a box or a disc before the label.
    bool drawNormalBackground = true;
    QString selectedIconColor; // in a normal background
};

} // namespace rillex::ui
