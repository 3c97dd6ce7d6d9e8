#pragma once

#include "runtime/component/list_view.h"
#include "ui/popup/vx_popup_base.h"

namespace rillex::ui {

// A floating list of choices with icons, with a title above and a description below. It fades in. Event::Change comes when
// the user has chosen another item, unless a VXDropDownList has opened it.
//
// What it shows is set before it is opened.
class VXMenuList : public VXPopupBase {
public:
    VXMenuList();

    Ref<List> dataProvider;
    QString labelField = u"label"_s;
    QString descriptionField = u"hint"_s; // an item's second line
    std::function<Ref<ItemRenderer>()> listItemRenderer; // else VXIconItemRenderer
    double rowHeight = 30;
    QString dropDownStyleName = u"fillLightDropDownList"_s;
    QString textStyleName = u"dropdownListLabel"_s;
    QString textAlign = u"left"_s;
    QString fontWeight = u"bold"_s;
    QString dropDownListIconColor = u"battleShipGrey"_s; // unless icons keep their own
    QString selectedIconColor;
    bool retainIcondefaultColor = true;
    bool showDivider = false;
    Ref<DisplayObject> selectorIndicator;
    bool dropDownListHeightIsAuto = true; // as high as all rows; otherwise the list scrolls
    QString description;
    QString descriptionColor;
    bool shadowVisible = true;
    double bgAlpha = 1; // without an arrow

    int selectedIndex() const { return _list ? _list->selectedIndex() : _selectedIndex; }
    void setSelectedIndex(int index);
    Value selectedItem() const { return _list ? _list->selectedItem() : Value(); }

    int getAvailableListHeight() const;
    void closePopup();

protected:
    void createChildren() override;
    void updateDisplayList(double width, double height) override;
    void createTitleDisplay() override;
    void drawBG() override;
    void drawCalloutBgStyle() override;
    void applyDropShadow() override;

private:
    void createList();
    void createDescription();
    Ref<ItemRenderer> createRow() const;
    double heightBesideList() const;
    void applyHeight();
    void fadeIn();

    int _selectedIndex = -1;
    ListView* _list = nullptr; // children
    TextField* _description = nullptr;
};

} // namespace rillex::ui
