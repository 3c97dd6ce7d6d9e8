#pragma once

#include "ui/controls/vx_component.h"
#include "ui/utils/popup_directions.h"

namespace rillex::ui {

class VXButton;
class VXMenuList;

// A button that shows the chosen item, and a list of all of them that opens beside it. An item is a record with a "label"
// and perhaps an "icon". Event::Change comes with each choice of the user.
class VXDropDownList : public VXComponent, public PopupDirections {
public:
    VXDropDownList();
    ~VXDropDownList() override;

    // Items and choice
    List* dataProvider() const { return _dataProvider.get(); }
    void setDataProvider(const Ref<List>& items) { _dataProvider = items; }
    int selectedIndex() const { return _selectedIndex; }
    void setSelectedIndex(int index);
    const Value& selectedItem() const { return _selectedItem; } // of the user's last choice
    void setSelectedItem(const Value& item) { _selectedItem = item; }
    bool commitSelectionToOpenButton = true;
    bool commitSelectionToLabel = true;
    bool bubbleListSelectionEvent = true;
    bool isPopupOpen() const { return _popup.get() != nullptr; }

    // The button. Without a label and an icon it begins with those of the selected item, or of the first one.
    const QString& label() const { return _label; }
    void setLabel(const QString& label);
    void setIcon(const Value& icon); // a display object, or the name of a symbol
    QString openButtonStyleName = u"lightDropDownButton"_s;
    bool autoSize = true; // as wide as its content
    void setDropdownButtonHeight(int height);
    void setToolTip(const QString& text) override;
    void setEnabled(bool enabled) override;
    double width() const override;
    void setWidth(double width) override;

    // The list; see VXMenuList
    QString popupDirection = POPUP_RIGHT_BOTTOM;
    int dropDownListWidth = 300;
    int dropDownListHeight = 200; // unless it is as high as all rows
    bool dropDownListHeightIsAuto = true;
    double rowHeight = 30;
    QString dropDownStyleName = u"fillLightDropDownList"_s;
    QString textAlign = u"left"_s;
    QString arrowPosition;
    QString title;
    QString titleStyle = u"captionText"_s;
    QString titleColor = u"primary"_s;
    QString description;
    QString descriptionColor = u"Netural04"_s;
    Ref<DisplayObject> selectorIndicator;
    QString dropDownListIconColor = u"battleShipGrey"_s;
    QString selectedIconColor;
    bool retainIcondefaultColor = true;

protected:
    void createChildren() override;
    void measure() override;
    void drawBG() override;

private:
    void toggle();
    void open();
    void close();
    void place();
    void pressedOutside();
    void choose(Event& event);

    Ref<List> _dataProvider;
    int _selectedIndex = -1;
    Value _selectedItem;
    QString _label;
    Value _icon;
    VXButton* _openButton = nullptr; // a child
    Ref<VXMenuList> _popup;          // while it is open
};

} // namespace rillex::ui
