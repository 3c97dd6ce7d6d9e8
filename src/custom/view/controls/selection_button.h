#pragma once

#include "custom/model/editor_style_model.h"
#include "custom/view/controls/labelled_button.h"

namespace rillex::custom {

// A mark with a label beside it: what check boxes and radio buttons share. The mark grows with the label.
//
// Buttons know no groups: the owner of radio buttons hears the click and takes the selection from the others.
class SelectionButton : public LabelledButton {
public:
    void setLabelGap(int gap) { resizeWith(intGap, gap); } // in pixels
    void setHAlignLeft(bool left); // the mark before the label, or behind it at the right edge

    void updateColorStyles() override;
    void removeAllItems() override;

protected:
    explicit SelectionButton(EditorStyle style);

    void createButtonItems() override;
    void resizeChildren() override;
    void drawBG() override;

    virtual Ref<CustomSprite> createMark() = 0;
    virtual void drawMark() = 0;
    virtual VOButtonState labelState() const { return voState(); } // whose colour the label takes

    int intTickW; // the smallest side of the mark
    bool _hAlignLeft = true;
    Ref<CustomSprite> spMark;
};

} // namespace rillex::custom
