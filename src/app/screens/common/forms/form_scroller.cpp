/*
 * Scrolls a form up and down and brings the focused field into view when it gets the focus or when
 * the content height is set. Both ways lead through revealFocus() to reveal(), which leaves the
 * position alone if the field already fits.
 */
#include "app/screens/common/forms/form_scroller.h"

#include "runtime/display/stage.h"

namespace rillex::app {

FormScroller::FormScroller()
{
    setCanScrollHorizontally(false);
}

void FormScroller::createChildren()
{
    SpriteScroller::createChildren();
    createScrollBars();
    enableScroll();
    addEventListener(FocusEvent::In, { this, &FormScroller::revealFocus }, Capture::Yes); // fields keep it to themselves
}

void FormScroller::setContentHeight(double height)
{
    setMaxVerticalScrollPosition(height - unscaledHeight);
    revealFocus(); // an on-screen keyboard may have taken the room
}

void FormScroller::revealFocus()
{
    const InteractiveObject* focus = stage() ? stage()->focus() : nullptr;
    if (focus && focus != this && focus->isWithin(this))
        reveal(focus);
}

void FormScroller::reveal(const DisplayObject* element)
{
    if (!viewport)
        return;
    // With a scale of 1, a field 40 high at 300 needs 280 to 360, so a view 200 high scrolls from
    // 0 to 160.
    const double around = scaled(20);
    const double top = element->mapTo(viewport, {}).y() - around;
    const double bottom = top + element->height() + 2 * around;
    if (top < verticalScrollPosition())
        doManualVerticalScroll(top);
    else if (bottom > verticalScrollPosition() + unscaledHeight)
        doManualVerticalScroll(bottom - unscaledHeight);
}

} // namespace rillex::app
