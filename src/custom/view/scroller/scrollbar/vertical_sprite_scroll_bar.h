/*
 * Ties the shared scroll bar and its thumb to the vertical direction, so that content size means
 * height and the bar moves the content up and down.
 */
#pragma once

#include "custom/view/scroller/scrollbar/sprite_scroll_bar.h"
#include "custom/view/scroller/scrollbar/sprite_scroll_bar_thumb.h"

namespace rillex::custom {

class VerticalSpriteScrollBarThumb : public SpriteScrollBarThumb {
public:
    VerticalSpriteScrollBarThumb() : SpriteScrollBarThumb(Qt::Vertical) {}
};

class VerticalSpriteScrollBar : public SpriteScrollBar {
public:
    VerticalSpriteScrollBar() : SpriteScrollBar(Qt::Vertical) {}

    double contentHeight() const { return contentSize(); }
    void setContentHeight(double size) { setContentSize(size); } // not larger than the bar: no thumb

protected:
    // Runs when the bar creates its children; the thumb has to be of the same orientation as the
    // bar.
    Ref<SpriteScrollBarThumb> createThumb() const override { return make<VerticalSpriteScrollBarThumb>(); }
    void scrollTo(Scrollable& content, double position) const override { content.setVerticalScrollPosition(position); }
};

} // namespace rillex::custom
