#pragma once

#include "custom/view/controls/custom_sprite.h"

namespace rillex {
class TextField;
}

namespace rillex::app {

class CheckSwitchSprite;

// A label with a switch at its right end. It tells of taps as the switch does.
class CheckSwitchHeader : public custom::CustomSprite {
public:
    CheckSwitchHeader();

    void setData(const QString& label, bool selected);
    bool isSelected() const { return _selected; }
    void setSelected(bool selected) { setData(_label, selected); }
    void setIsHeader(bool isHeader) { _isHeader = isHeader; } // the stronger label; before the row is shown

    void resize() override;
    void removeAllItems() override;

protected:
    void createChildren() override;

private:
    void tapped(Event& event);

    QString _label;
    bool _selected = false;
    bool _isHeader = true;
    TextField* textDisplay = nullptr; // a child, as the next one
    CheckSwitchSprite* uiSwitch = nullptr;
};

} // namespace rillex::app
