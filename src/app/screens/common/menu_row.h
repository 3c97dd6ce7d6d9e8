#pragma once

#include "custom/view/controls/labelled_button.h"

namespace rillex::app {

// A row of a menu or a list: a text, with an icon before it where there is one. Its highlight leaves a margin around itself.
class MenuRow : public custom::LabelledButton {
public:
    void setTextPaddingLeft(int indent) { resizeWith(intTextPaddingLeft, indent); } // of a text with an icon; -1: beside it
    void removeAllItems() override;

protected:
    MenuRow();

    void setIcon(const Ref<DisplayObject>& icon) { exchangeIcon(_icon, icon, 0); }
    void createButtonItems() override;
    void resizeChildren() override;
    void drawBG() override;

    Ref<DisplayObject> _icon;

private:
    int intTextPaddingLeft;
};

} // namespace rillex::app
