#pragma once

#include "custom/events/editor_event.h"
#include "custom/view/controls/base_callout.h"
#include "custom/view/controls/custom_sprite.h"

#include <optional>

namespace rillex {
class TextField;
}

namespace rillex::custom {

class ColorDisc;
class CustomColorPaletteGallery;
class CustomColorPaletteItem;
class CustomColorPaletteSelector;
class HSliderSprite;
class NumericStepperHSprite;
class VOCustomColor;

// The colour picker: a callout that edits one or several colours of its owner, by the palette, by brightness and opacity,
// and by hexadecimal digits.
//
//     const auto picker = make<CustomColorPalette>();
//     picker->setData(make<List>(std::initializer_list<Value> { color }));
//     picker->addEventListener(CustomColorPalette::COLOR_SELECTED, { this, &Editor::colorChanged });
class CustomColorPalette : public BaseCallout {
public:
    CustomColorPalette();
    ~CustomColorPalette() override;

    // A list of VOCustomColor; the picker changes its entries in place.
    void setData(const Ref<List>& colors, bool hasOpacity = false);
    const Ref<List>& colors() const { return _colors; }
    CustomColorPaletteItem* getItemAt(int index) const; // of the palette

    // The arrow, on the top or the bottom, and where its tip is
    bool boolArrowPointingUp() const { return _boolArrowPointingUp; }
    void setBoolArrowPointingUp(bool up);
    void setArrowX(int x);

    void resize() override;
    void removeAllItems() override;
    const PropertyTable& properties() const override;

    // The user changed a colour. The data is the list; the colour's updatedProperty says what changed, until all have heard.
    inline static const QString COLOR_SELECTED = u"CustomColorPaletteSelectedEvent"_s;
    inline static const QString HEIGHT_CHANGED = u"ColorPaletteHeightChangeEvent"_s;

protected:
    void createCalloutItems() override;
    void createBorder() override;
    void updateData() override;
    void addEvents() override;
    void removeEvents() override;
    void drawBG() override;

private:
    // An icon and a label at the left; the control stands at the right.
    struct Row {
        Ref<CustomSprite> view;
        Ref<DisplayObject> icon;
        Ref<TextField> label;
    };
    Row createRow(const QString& icon, const QString& label);
    void createTextEditor();
    int placeRow(const Row& row, int y) const;
    void placeControls() const;
    void placeArrow();

    void edit(const QString& property, const std::function<void(VOCustomColor&)>& change);
    void paletteColorSelected(EditorEvent& event);
    void selectorChanged(EditorEvent& event);
    void brightnessChanged(Event& event);
    void opacityChanged(Event& event);

    void listenWhileEditing(bool listen);
    void focusInHandler(Event& event);
    void keyDownHandler(KeyEvent& event);
    void finishEditing(Event& event);

    Ref<List> _colors;
    Ref<VOCustomColor> _voColor; // the edited one
    int _selectedColorIndex = 0;
    bool _hasOpacity = true;
    bool _boolArrowPointingUp = true;
    std::optional<int> _intArrowX; // its left edge; in the middle until it is set

    int intHeaderH;
    int intRowH;
    int intTextIconGapH;
    int intTextEditorPadding;

    Ref<CustomSprite> spContents; // everything but the arrow
    Ref<CustomColorPaletteSelector> spSelectedColorNavigator;
    Ref<CustomColorPaletteGallery> spGallery;
    Row spBrightness;
    Row spOpacity;
    Row spHexEditor;
    Ref<NumericStepperHSprite> nsBrightness;
    Ref<HSliderSprite> hsliderOpacity;
    Ref<TextField> tiColorEditor;
    Ref<ColorDisc> shHexColor;
    Ref<CustomShape> shHexEditorBG; // while it is typed into
    Ref<CustomShape> shArrow;
};

} // namespace rillex::custom
