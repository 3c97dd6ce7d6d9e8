#pragma once

#include "custom/view/controls/button_base_sprite.h"

namespace rillex::custom {

// An icon, in its own colours at rest and in the state's font colour otherwise. Its click carries "selected", "data" and
// "index".
class IconButtonSprite : public ButtonBaseSprite {
public:
    IconButtonSprite();

    DisplayObject* icon() const { return initialized ? _icon.get() : nullptr; }
    void setIcon(const Ref<DisplayObject>& icon) { exchangeIcon(_icon, icon, 0); }
    double iconWidth() const { return icon() ? _icon->width() : 0; }
    double iconHeight() const { return icon() ? _icon->height() : 0; }

    void setChangeSelectedStateOnClick(bool changes) { _changeSelectedStateOnClick = changes; }
    void setBoolBubbleEvent(bool bubbles) { _boolBubbleEvent = bubbles; } // the click

    bool boolIconColorTransform() const { return _boolIconColorTransform; }
    void setBoolIconColorTransform(bool tint) { redrawWith(_boolIconColorTransform, tint); }
    bool boolAlphaInteraction() const { return _boolAlphaInteraction; }
    void setBoolAlphaInteraction(bool follow) { redrawWith(_boolAlphaInteraction, follow); } // the icon's opacity follows the state
    void setAlphaValues(double normal, double hover, double down, double selected = 1);
    bool boolDrawDefaultBG() const { return _boolDrawDefaultBG; }
    void setBoolDrawDefaultBG(bool draw) { redrawWith(_boolDrawDefaultBG, draw); }
    bool hasBG() const { return _hasBG; }
    void setHasBG(bool background) { redrawWith(_hasBG, background); } // only a note; the background shows by the switch above

    void updateColorStyles() override;
    void removeAllItems() override;

protected:
    void createButtonItems() override;
    void resizeChildren() override;
    void clickComplete() override;

    Ref<DisplayObject> _icon;
    bool _hasBG = false;
    bool _boolBubbleEvent = false;
    bool _boolAlphaInteraction = false;
    bool _boolIconColorTransform = true;
    bool _changeSelectedStateOnClick = true;
    double numAlphaSelected = 1;
    double numAlphaNormal = 1;
    double numAlphaHover = 0.7;
    double numAlphaDown = 0.5;
};

} // namespace rillex::custom
