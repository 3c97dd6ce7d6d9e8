// The pointer on a button, from its arrival to the click, and the tooltip that it opens.

#include "custom/events/editor_event.h"
#include "custom/events/editor_event_constants.h"
#include "custom/utils/editor_util.h"
#include "custom/view/controls/button_base_sprite.h"
#include "custom/view/controls/custom_tool_tip.h"
#include "runtime/display/stage.h"
#include "runtime/time/tween.h"

namespace rillex::custom {

// --- Listening

void ButtonBaseSprite::listenForPointer()
{
    addEventListener(PointerEvent::RollOver, { this, &ButtonBaseSprite::rollOverHandler });
    addEventListener(PointerEvent::RollOut, { this, &ButtonBaseSprite::rollOutHandler });
    listenForPress();
}

void ButtonBaseSprite::listenForPress()
{
    if (_enabled) // a listener may have switched the button off
        addEventListener(PointerEvent::Down, { this, &ButtonBaseSprite::mouseDownHandler });
}

void ButtonBaseSprite::ignorePresses()
{
    removeEventListener(PointerEvent::Down, { this, &ButtonBaseSprite::mouseDownHandler });
}

void ButtonBaseSprite::addMouseReleaseEvents()
{
    // Up and Out are heard only during a press, so a release whose press began elsewhere makes no
    // click.
    addEventListener(PointerEvent::Up, { this, &ButtonBaseSprite::mouseUpHandler });
    addEventListener(PointerEvent::Out, { this, &ButtonBaseSprite::mouseOutHandler });
}

void ButtonBaseSprite::removeMouseReleaseEvents()
{
    removeEventListener(PointerEvent::Up, { this, &ButtonBaseSprite::mouseUpHandler });
    removeEventListener(PointerEvent::Out, { this, &ButtonBaseSprite::mouseOutHandler });
}

void ButtonBaseSprite::removeEvents()
{
    removeEventListener(PointerEvent::RollOver, { this, &ButtonBaseSprite::rollOverHandler });
    removeEventListener(PointerEvent::RollOut, { this, &ButtonBaseSprite::rollOutHandler });
    ignorePresses();
    // Ends a running press too: a button that is switched off while it is held down makes no click
    // on release.
    removeMouseReleaseEvents();
}

// --- The pointer

void ButtonBaseSprite::rollOverHandler(Event& event)
{
    _isMouseOver = true;
    redraw();
    // Opened before the event goes out, so that a listener that switches the button off also
    // closes the tooltip, through setEnabled().
    showToolTip();
    dispatch<EditorEvent>(EditorEventConstants::BUTTON_ROLL_OVER, &event);
}

void ButtonBaseSprite::rollOutHandler(Event& event)
{
    _isMouseOver = false;
    redraw();
    removeToolTip();
    dispatch<EditorEvent>(EditorEventConstants::BUTTON_ROLL_OUT, &event);
}

void ButtonBaseSprite::mouseDownHandler(Event&)
{
    // No second press can begin until this one ends in mouseUpHandler() or mouseOutHandler().
    ignorePresses();
    removeToolTip();
    _isMouseDown = true;
    _isMouseOver = false;
    redraw();
    dispatch<EditorEvent>(EditorEventConstants::BUTTON_MOUSE_DOWN);
    // A listener may have switched the button off just now. setEnabled() has then removed the
    // listeners already, and adding these would let a disabled button be clicked.
    if (_enabled)
        addMouseReleaseEvents();
}

// The press is given up: from now on only a new one counts.
void ButtonBaseSprite::mouseOutHandler(Event&)
{
    removeMouseReleaseEvents();
    removeToolTip();
    _isMouseDown = _isMouseOver = false;
    redraw();
    // Only the press needs its listener back; RollOver and RollOut stayed on all the time.
    listenForPress();
}

void ButtonBaseSprite::mouseUpHandler(Event&)
{
    removeMouseReleaseEvents();
    // Hover goes as well, although the pointer is still there, so the button looks left alone
    // until the next RollOver.
    _isMouseDown = _isMouseOver = false;
    redraw();
    // Comes before BUTTON_MOUSE_UP, so listeners of that event find the selection that the click
    // has made.
    clickComplete();
    dispatch<EditorEvent>(EditorEventConstants::BUTTON_MOUSE_UP);
    listenForPress();
}

void ButtonBaseSprite::clickComplete()
{
    // clickAutomation() gets here without a release, so press and tooltip are cleared here too.
    _isMouseDown = false;
    removeToolTip();
    redraw();
}

// --- The tooltip

void ButtonBaseSprite::showToolTip()
{
    removeToolTip();
    if (_toolTip.isEmpty() || !stage())
        return;
    uiToolTip = make<CustomToolTip>();
    uiToolTip->setAlpha(0);
    popups::add(uiToolTip, root());
    // Added before the label is set, because the label can change the size. While the tooltip has
    // no valid size positionToolTip() does nothing, and this event gives it another chance.
    uiToolTip->addEventListener(CustomToolTip::SIZE_CHANGED, { this, &ButtonBaseSprite::positionToolTip });
    uiToolTip->setLabel(_toolTip);
    positionToolTip();
    // The delay of 0.5 and the fade of 0.3 make it fully visible after 0.8. If the pointer leaves
    // within the delay, it goes without having been seen.
    tween(uiToolTip, 0.3, { { u"alpha"_s, 1 } }, { .delay = 0.5 });
}

void ButtonBaseSprite::removeToolTip()
{
    // The member is emptied first, so a call that comes back here during the removal finds nothing
    // left to do.
    const auto toolTip = std::exchange(uiToolTip, {});
    if (!toolTip)
        return;
    EditorUtil::killTweens(toolTip);
    toolTip->removeAllItems();
    popups::remove(toolTip);
}

// Below the button, or above it where the stage ends, and never beyond the stage's sides.
void ButtonBaseSprite::positionToolTip()
{
    if (!uiToolTip || !uiToolTip->isValidSize() || !isValidSize() || !stage() || !parent())
        return;
    const int gap = scaled(1);
    const double width = uiToolTip->width();
    const double height = uiToolTip->height();
    const double stageWidth = stage()->width();
    const auto onStage = [this](double besideX, double besideY) { return parent()->toStage({ x() + besideX, y() + besideY }); };

    // A button of 80 by 30 at (100, 50) with a tooltip of 40 by 20 and a gap of 1 gives (120, 81),
    // or a y of 29 when it has to go above.
    const QPointF below = onStage((unscaledWidth - width) * 0.5, unscaledHeight + gap);
    int tipX = toInteger(below.x());
    int tipY = toInteger(below.y());
    const bool fitsBelow = tipY + height <= stage()->height();
    if (!fitsBelow)
        tipY = toInteger(onStage(0, -height - gap).y());
    // First try to line up the right edges of tooltip and button.
    if (tipX + width > stageWidth)
        tipX = toInteger(onStage(unscaledWidth - width, 0).x());
    if (tipX < 0)
        tipX = gap;
    // Needed again when the button itself sticks out. On a stage 300 wide, a button of 60 at x 260
    // and a tooltip of 40 give 270, then 280, and at last 300 - 40 - 1 = 259.
    if (tipX + width > stageWidth)
        tipX = toInteger(stageWidth - width - gap);
    uiToolTip->move(tipX, tipY);
    // The arrow gets the middle of the button, not of the tooltip, which may have been pushed
    // sideways.
    uiToolTip->setArrowDetails(toInteger(onStage(unscaledWidth * 0.5, 0).x()), fitsBelow);
}

} // namespace rillex::custom
