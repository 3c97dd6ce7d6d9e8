#pragma once

#include "custom/view/controls/selection_button.h"

namespace rillex::custom {

// A circle that a click selects, and its label. Its click has no data and comes only when it was not selected.
class RadioButtonSprite : public SelectionButton {
public:
    RadioButtonSprite();

protected:
    Ref<CustomSprite> createMark() override;
    void drawMark() override;
    void clickComplete() override;

    int intSelectedDotSize;
};

} // namespace rillex::custom
