#pragma once

#include "custom/view/controls/labelled_button.h"

namespace rillex::custom {

// A row of a drop-down list, which a click selects. Its click has no data and comes only when it was not selected.
class ButtonDropDownItem : public LabelledButton {
public:
    ButtonDropDownItem();

    DisplayObject* icon() const { return _icon.get(); }
    void setIcon(const Ref<DisplayObject>& icon) { exchangeIcon(_icon, icon, childCount()); }

    void updateColorStyles() override;
    void removeAllItems() override;

protected:
    void createButtonItems() override;
    void resizeChildren() override;
    void clickComplete() override;

    Ref<DisplayObject> _icon;
};

} // namespace rillex::custom
