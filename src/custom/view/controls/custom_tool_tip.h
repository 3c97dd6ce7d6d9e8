#pragma once

#include "custom/view/controls/base_callout.h"
#include "custom/view/controls/custom_sprite.h"

namespace rillex {
class TextField;
}

namespace rillex::custom {

// One line of text in a panel whose arrow points at what it describes.
class CustomToolTip : public BaseCallout {
public:
    CustomToolTip();

    const QString& label() const { return _label; }
    void setLabel(const QString& label);
    void setArrowDetails(int stageX, bool top); // where the arrow points, and from which edge

    void resize() override;
    void removeAllItems() override;

    inline static const QString SIZE_CHANGED = u"CustomToolTipSizeChangeEvent"_s;

protected:
    void createCalloutItems() override;
    void createBorder() override;
    void drawBG() override;

    int intPaddingH;
    int intPaddingV;
    int intTextOffsetW;
    int intTextOffsetH;
    QString _label;
    std::optional<int> _intArrowX; // on the stage; the middle of the tooltip until it is known
    bool _boolArrowTop = true;
    Ref<CustomSprite> spTextContainer;
    Ref<TextField> textDisplay;
    Ref<CustomShape> shArrow;

private:
    void placeArrow();
};

} // namespace rillex::custom
