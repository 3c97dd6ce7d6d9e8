/*
 * Ties the shared scroll bar and its thumb to the horizontal direction, so that content size means
 * width and the bar moves the content sideways.
 */
#pragma once

#include "custom/view/scroller/scrollbar/sprite_scroll_bar.h"
#include "custom/view/scroller/scrollbar/sprite_scroll_bar_thumb.h"

namespace rillex::custom {

class HorizontalSpriteScrollBarThumb : public SpriteScrollBarThumb {
public:
    HorizontalSpriteScrollBarThumb() : SpriteScrollBarThumb(Qt::Horizontal) {}
};

class HorizontalSpriteScrollBar : public SpriteScrollBar {
public:
    HorizontalSpriteScrollBar() : SpriteScrollBar(Qt::Horizontal) {}

    double contentWidth() const { return contentSize(); }
    void setContentWidth(double size) { setContentSize(size); } // not larger than the bar: no thumb

protected:
    // The base calls this from createChildren, not from its constructor, where this override would
    // not yet be reached.
    Ref<SpriteScrollBarThumb> createThumb() const override { return make<HorizontalSpriteScrollBarThumb>(); }
    void scrollTo(Scrollable& content, double position) const override { content.setHorizontalScrollPosition(position); }
};

} // namespace rillex::custom
