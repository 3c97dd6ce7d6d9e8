#pragma once

#include "custom/events/editor_event.h"
#include "custom/view/controls/custom_sprite.h"

namespace rillex::custom {

class ColorSelectorButton;

// A row of round buttons, one for each of several colours, to choose the one that is edited.
class CustomColorPaletteSelector : public CustomSprite {
public:
    CustomColorPaletteSelector();
    ~CustomColorPaletteSelector() override;

    void setData(const Ref<List>& colors, int selectedIndex); // of VOCustomColor
    int selectedIndex() const { return _selectedIndex; }
    void setSelectedIndex(int index);

    void resize() override;
    void removeAllItems() override;

    inline static const QString COLOR_SELECTED = u"CustomColorPaletteSelectorsSelectEvent"_s; // bubbles; the data's "index"

protected:
    void createChildren() override;

private:
    void updateData();
    void buttonClicked(EditorEvent& event);

    Ref<List> _colors;
    int _selectedIndex = -1;
    QList<Ref<ColorSelectorButton>> arrItems;
    int intButtonSize;
    int intGap;
};

} // namespace rillex::custom
