#pragma once

#include "runtime/component/scroller.h"

namespace rillex::ui {

// The scroller of the UI.
class CustomScroller : public Scroller {
public:
    // How far to scroll until all of an element shows, which may lie at any depth in the viewport.
    QPointF getScrollPositionDeltaToAnyElement(const DisplayObject* element) const;

protected:
    Ref<Skin> createDefaultSkin() override;
};

} // namespace rillex::ui
