#pragma once

#include "custom/view/controls/custom_sprite.h"

namespace rillex {
class TextField;
}

namespace rillex::app {

class MoreTopMenuOptionsList;

// The dashboard's menu: who is signed in, and below it what else there is to do. A choice is told by VALUE_CHANGE, which
// bubbles: "data" is "addDevice", "billing", "contact" or "logout".
class SidePanel : public custom::CustomSprite {
public:
    SidePanel();
    ~SidePanel() override;

    void updateData(const QString& name, const QString& mobile); // nothing unless there are both

    void resize() override;
    void removeAllItems() override;

    inline static const QString VALUE_CHANGE = u"SidePanelValueChange"_s;

protected:
    void createChildren() override;

private:
    void entryChosen(Event& event);

    QString _userName;
    QString _userMobile;

    // Children
    CustomSprite* spBaseScreen = nullptr;
    DisplayObject* userIcon = nullptr;
    TextField* textLabel = nullptr;
    TextField* textMobile = nullptr;
    MoreTopMenuOptionsList* ddlMoreOptions = nullptr;
};

} // namespace rillex::app
