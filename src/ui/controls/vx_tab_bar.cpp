/*
 * Shows items as tabs and draws a line one pixel high beneath them. The line is as wide as
 * layoutButtons() reports, so updateDisplayList() stores that total before it calls drawBG().
 */
#include "ui/controls/vx_tab_bar.h"

#include "ui/utils/vx_style_utils.h"

namespace rillex::ui {

VXTabBar::VXTabBar(const QString& styleName)
{
    setName(u"VXTabBar"_s);
    setStyleName(styleName);
}

quint32 VXTabBar::selectedTextColorOf(const Record& entry) const
{
    return VXStyleUtils::getColor(entry.get(u"selectedNormalState"_s)[u"contentColor"_s].toText());
}

void VXTabBar::showItem(VXToggleButton& button, const Value& item)
{
    button.setStyle(u"iconPlacement"_s, iconPlacement);
    // A display object becomes an icon without a label being set. What is neither that nor a
    // record is shown as text.
    if (item.as<DisplayObject>()) {
        button.setStyle(u"icon"_s, item);
    } else if (item.as<Record>()) {
        button.setLabel(item[u"label"_s].toText());
        button.setStyle(u"icon"_s, item[u"icon"_s]);
    } else {
        button.setLabel(item.toText());
    }
}

void VXTabBar::setEnabled(bool enabled)
{
    _tabsEnabled = enabled;
    // The loop ends at the first index without a tab. Of three tabs with index 1 selected,
    // disabling turns off 0 and 2.
    for (int i = 0; VXToggleButton* tab = getItemAt(i); ++i)
        tab->setEnabled(enabled || i == selectedIndex());
}

void VXTabBar::updateDisplayList(double, double)
{
    _total = layoutButtons(0, horizontalAlign);
    drawBG();
}

void VXTabBar::drawBG()
{
    graphics().clear();
    if (!drawBottomBorder)
        return;
    graphics().beginFill(normalColor);
    graphics().drawRect(0, std::trunc(height() - 1), _total, 1);
    graphics().endFill();
}

} // namespace rillex::ui
