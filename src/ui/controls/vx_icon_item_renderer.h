#pragma once

#include "runtime/component/item_renderer.h"
#include "runtime/component/styled_text.h"

namespace rillex::ui {

// A row with an icon, a bold label, and a line of description where the item has one. The item's "icon" is a display
// object, or the name of a symbol. Colours are palette names.
class VXIconItemRenderer : public ItemRenderer {
public:
    // Set by the list's row factory
    QString selectedIconColor = u"primary"_s; // "": its own colours
    QString iconColor = u"grey700"_s;
    bool retainIcondefaultColor = true; // in either state
    bool expandOnRollOver = false;      // the label shows under the pointer only
    bool showDivider = false;
    QString textStyleName = u"itemLabelLarge"_s;
    QString iconType; // "chart", "diagram" and "microchart" show nothing but the icon
    int backgroundAlpha = 1; // 0: no background
    QString listItemStyle = u"fillLightDropDownList"_s;
    QString descriptionField;
    Ref<DisplayObject> selectorIndicator; // marks the selected row, in the place of a background

    void setData(const Value& data) override;

protected:
    void createChildren() override;
    void drawBackground(double width, double height) override;
    void layoutContents(double width, double height) override;

private:
    void showIcon(const Value& icon);

    Ref<StyledText> _description; // children, where the item has them
    Ref<DisplayObject> _icon;
};

} // namespace rillex::ui
