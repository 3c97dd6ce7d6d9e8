#pragma once

#include "custom/model/vo/vo_component_style.h"
#include "custom/view/controls/custom_sprite.h"

namespace rillex {
class TextField;
}

namespace rillex::custom {

class IconButtonSprite;

// A label between a button that goes back and one that goes on: what the month's and the year's have in common.
class DateStepper : public CustomSprite {
public:
    ~DateStepper() override;

    void resize() override;
    void removeAllItems() override;

protected:
    explicit DateStepper(const QString& changeEvent); // its data's "next" tells the way; the owner decides what comes

    void createChildren() override;
    void setLabel(const QString& label);

private:
    IconButtonSprite* addButton(const QString& icon);
    void buttonClicked(Event& event);

    QString _changeEvent;
    QString _label;
    int intButtonW;
    int intTextGap;
    int intTextOffsetH;
    Ref<IconButtonSprite> btnPrev;
    Ref<IconButtonSprite> btnNext;
    Ref<TextField> textDisplay;
};

} // namespace rillex::custom
