#pragma once

#include "runtime/component/skin.h"
#include "ui/controls/custom_v_scroll_bar.h"

namespace rillex::ui {

// The two bars of a scroller. They lie over its content.
class ScrollBarSkin : public Skin {
public:
    ScrollBarSkin();
    DisplayObject* part(const QString& name) const override;

private:
    CustomVScrollBar* _verticalScrollBar; // children
    ScrollBar* _horizontalScrollBar;
};

} // namespace rillex::ui
