#pragma once

#include "ui/controls/vx_button_bar.h"

namespace rillex::ui {

// Tabs with a line beneath them. An item is a text, an icon, or a record with a "label" and an "icon".
class VXTabBar : public VXButtonBar {
public:
    explicit VXTabBar(const QString& styleName = u"popupTabBar"_s);

    QString iconPlacement = u"left"_s; // or "top"
    bool drawBottomBorder = true;

    // The selected tab stays enabled.
    bool isEnabled() const override { return _tabsEnabled; }
    void setEnabled(bool enabled) override;

protected:
    void updateDisplayList(double width, double height) override;
    void showItem(VXToggleButton& button, const Value& item) override;
    quint32 selectedTextColorOf(const Record& entry) const override;
    void drawBG() override;

private:
    bool _tabsEnabled = true;
    double _total = 0;
};

} // namespace rillex::ui
