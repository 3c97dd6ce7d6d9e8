#pragma once

#include "app/screens/common/forms/vo_floater_dropdown_item.h"
#include "custom/view/controls/labelled_button.h"

namespace rillex {
class DataEvent;
}

namespace rillex::app {

class FloaterDropdownList;

// Shows the chosen entry of a list, and opens the list to choose another one; the arrow keys choose without it. It is as
// wide as what it shows.
class FloaterDropdownButton : public custom::LabelledButton {
public:
    FloaterDropdownButton();

    QString type; // a mark that goes along with each choice
    const FloaterDropdownItems& dataProvider() const { return _dataProvider; }
    void setDataProvider(const FloaterDropdownItems& items);
    int selectedIndex() const { return _selectedIndex; }
    void setSelectedIndex(int index);
    // Whether a choice stays and only another one is told; otherwise the button shows none and tells each.
    bool boolCheckSelectedIndex() const { return _boolCheckSelectedIndex; }
    void setBoolCheckSelectedIndex(bool selects);
    void setDropDownW(int width) { _dropDownW = width; } // of the list

    FloaterDropdownList* openList() const { return _list.get(); } // null while it is closed
    void closeDropDown();

    void updateData() override;
    void updateColorStyles() override;
    void resize() override;
    void removeAllItems() override;
    void handleKey(KeyEvent& event) override;

    inline static const QString VALUE_CHANGE = u"FloaterDropdownButtonValueChangeEvent"_s; // { index, value, voData, type }, bubbles
    inline static const QString WIDTH_CHANGE = u"FloaterDropdownButtonWidthChangeEvent"_s;

protected:
    void createButtonItems() override;
    void resizeChildren() override;
    void drawBG() override;
    void clickComplete() override;

private:
    void openDropDown();
    void positionDropDown();
    void valueChangeHandler(DataEvent& event);
    void choose(int index);

    FloaterDropdownItems _dataProvider;
    int _selectedIndex = 0;
    bool _boolCheckSelectedIndex = true;
    int _dropDownW;
    Ref<DisplayObject> _icon;
    Ref<DisplayObject> _arrow;
    Ref<FloaterDropdownList> _list;
};

} // namespace rillex::app
