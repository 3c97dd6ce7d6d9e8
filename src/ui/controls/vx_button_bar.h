#pragma once

#include "runtime/component/component.h"
#include "ui/controls/vx_toggle_button.h"

namespace rillex::ui {

// A row of buttons, of which one can be selected. It has no event of its own: the clicks of its buttons pass through it,
// and selectedIndex() is up to date by then.
class VXButtonBar : public Component, public Highlightable {
public:
    VXButtonBar();

    // Set before the items, or before the bar is first shown
    QString buttonStyle = u"solid_grey700_default_rect"_s;
    bool useTabButtonStyle = true;
    bool autoSize = true; // buttons as wide as their content; otherwise all of one width
    QString textColor = u"black"_s;
    quint32 selectedTextColor;
    quint32 normalColor;
    quint32 rollOverColor = 0;
    quint32 selectionColor = 0;
    int gap = 0; // besides the pixel by which neighbours overlap
    QString horizontalAlign = u"left"_s; // or "center", for buttons as wide as their content
    std::function<void()> drawBackgroundFuncion;
    double cornerRadius = 10;

    List* dataProvider() const { return _dataProvider.get(); }
    void setDataProvider(const Ref<List>& items); // set it again after a change inside it
    int selectedIndex() const { return _selectedIndex; } // -1: none
    void setSelectedIndex(int index);
    QString selectedLabel() const;
    VXToggleButton* getItemAt(int index) const { return as<VXToggleButton>(childAt(index)); } // null where there is none
    void enableItemAt(int index);
    void disableItemAt(int index);
    double barWidth() const { return _barWidth; } // up to the end of the last button

protected:
    void createChildren() override;
    void updateDisplayList(double width, double height) override;
    virtual void drawChildren();
    virtual void showItem(VXToggleButton& button, const Value& item);
    virtual quint32 selectedTextColorOf(const Record& entry) const;
    virtual void drawBG();
    double layoutButtons(double spacing, const QString& align); // answers the sum of their widths and gaps

private:
    void buttonClicked(Event& event);

    Ref<List> _dataProvider;
    int _selectedIndex = -1;
    double _barWidth = notANumber;
};

} // namespace rillex::ui
