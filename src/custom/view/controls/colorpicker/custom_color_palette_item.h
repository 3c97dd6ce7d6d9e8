#pragma once

#include "custom/view/controls/button_base_sprite.h"

namespace rillex::custom {

// A colour of the palette. It grows a little under the pointer.
class CustomColorPaletteItem : public ButtonBaseSprite {
public:
    CustomColorPaletteItem();

    quint32 color() const { return _color; }
    void setColor(quint32 color) { redrawWith(_color, color); }

    void removeAllItems() override;

    // They bubble; the data's "index" is the button's, its "color" that of the palette.
    inline static const QString COLOR_ITEM_MOUSE_OVER = u"ColorPaletteItemMouseOver"_s; // both
    inline static const QString COLOR_ITEM_MOUSE_OUT = u"ColorPaletteItemMouseOut"_s; // "index"
    inline static const QString COLOR_ITEM_SELECTED = u"ColorPaletteItemSelected"_s; // "color", for each click

protected:
    void createButtonItems() override;
    void drawBG() override;
    void rollOverHandler(Event& event) override;
    void rollOutHandler(Event& event) override;
    void clickComplete() override;

private:
    quint32 _color = 0xffffff;
    int intShadowDistance;
    Ref<CustomShape> shContent;
};

} // namespace rillex::custom
