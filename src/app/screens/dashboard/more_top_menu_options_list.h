#pragma once

#include "app/screens/common/menu_row.h"

namespace rillex {
class DataEvent;
}

namespace rillex::app {

// A row of the menu. Its entry is a record { icon, label, data }.
class MoreTopMenuOptionsListItem : public MenuRow {
public:
    MoreTopMenuOptionsListItem();

    void setObjData(const Ref<Record>& entry);

    inline static const QString BUTTON_CLICK = u"MoreTopMenuOptionsListItemClickEvent"_s; // { type: the entry's data }, bubbles

protected:
    void clickComplete() override;

private:
    Ref<Record> objData;
};

// A menu of texts, as high as its rows. An entry whose data is "divider" takes no place.
class MoreTopMenuOptionsList : public custom::CustomSprite {
public:
    MoreTopMenuOptionsList();

    void setDataProvider(const Ref<List>& entries);

    void resize() override;
    void removeAllItems() override;

    inline static const QString VALUE_CHANGE = u"MoreTopMenuOptionsListIndexChangeEvent"_s; // { type: the chosen entry's data }
    inline static const QString HEIGHT_CHANGE = u"MoreTopMenuOptionsListHeightChangeEvent"_s;

protected:
    void createChildren() override;

private:
    void createRows();
    void itemClickHandler(DataEvent& event);

    int intItemH;
    int intPaddingV;
    Ref<List> _dataProvider;
    custom::CustomSprite* _content = nullptr; // a child that holds the rows
};

} // namespace rillex::app
