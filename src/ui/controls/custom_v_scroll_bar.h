#pragma once

#include "runtime/component/scroll_bar.h"

namespace rillex::ui {

// An upright scroll bar. Each turn of the wheel scrolls by the same distance, however fast it was.
class CustomVScrollBar : public ScrollBar {
public:
    CustomVScrollBar() : ScrollBar(Direction::Vertical) { setStyle(u"movementDelta"_s, 50); }

protected:
    double wheelDistance(double notches) const override { return ScrollBar::wheelDistance(notches > 0 ? 1 : notches < 0 ? -1 : 0); }
};

} // namespace rillex::ui
