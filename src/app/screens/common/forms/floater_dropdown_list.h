#pragma once

#include "app/screens/common/forms/vo_floater_dropdown_item.h"
#include "app/screens/common/menu_row.h"
#include "custom/view/controls/base_callout.h"

namespace rillex {
class DataEvent;
}

namespace rillex::app {

// A row of the list.
class FloaterDropdownListItem : public MenuRow {
public:
    FloaterDropdownListItem();

    VOFloaterDropdownItem* voData() const { return _voData.get(); }
    void setVoData(const Ref<VOFloaterDropdownItem>& item);

    inline static const QString BUTTON_CLICK = u"FloaterDropdownListItemClickEvent"_s; // { value, index, voData }, bubbles

protected:
    void clickComplete() override;

private:
    Ref<VOFloaterDropdownItem> _voData;
};

// The entries of a drop-down button, in a panel whose arrow points at the button.
class FloaterDropdownList : public custom::BaseCallout {
public:
    FloaterDropdownList();

    void setDataProvider(const FloaterDropdownItems& items); // once the list is shown
    void setTextPaddingLeft(int x); // of the rows that are built from now on; -1: behind the icon
    void setArrowX(int tip);
    bool boolArrowPointingUp() const { return _boolArrowPointingUp; }
    void setBoolArrowPointingUp(bool up);
    FloaterDropdownListItem* getItemAt(int index) const { return _rows.value(index).get(); }

    void resize() override;
    void removeAllItems() override;
    const PropertyTable& properties() const override;

    inline static const QString VALUE_CHANGE = u"FloaterDropdownListIndexChangeEvent"_s; // { index, value, voData }

protected:
    void createCalloutItems() override;
    void createBorder() override;
    void selectedIndexChanged() override;
    void drawBG() override;

private:
    void changed();
    void itemClickHandler(DataEvent& event);

    bool _boolArrowPointingUp = true;
    int _textPaddingLeft = -1;
    int _arrowX = -1; // in the middle
    Ref<custom::CustomSprite> _content;
    Ref<custom::CustomShape> _arrow;
    QList<Ref<FloaterDropdownListItem>> _rows;
};

} // namespace rillex::app
