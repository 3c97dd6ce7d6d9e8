// The pointer on a scroller: hover, wheel, and a touch from the press until the content rests.

#include "custom/view/scroller/sprite_scroll_event.h"
#include "custom/view/scroller/sprite_scroller.h"
#include "custom/view/scroller/throw_effect.h"
#include "custom/view/scroller/touch_scroll_helper.h"
#include "runtime/display/device.h"

namespace rillex::custom {

// The helper divides 1000 by this, so during a drag the content moves about every 33 ms at the
// fastest.
static constexpr int MAX_DRAG_RATE = 30;
static constexpr double minSlopInches = 0.079365;
// What a millisecond leaves of the speed. At 0.998 a throw has lost half of it after about 346 ms.
static constexpr double throwEffectDecelFactor = 0.998;

// --- Listening

void SpriteScroller::enableScroll()
{
    // Over and RollOut only drive the bars. The wheel is taken in the capture phase, so the
    // scroller has it before the elements under the pointer do.
    addEventListener(PointerEvent::Over, { this, &SpriteScroller::mouseOverHandler });
    addEventListener(PointerEvent::RollOut, { this, &SpriteScroller::rollOutHandler });
    addEventListener(PointerEvent::Wheel, { this, &SpriteScroller::mouseWheelHandler }, Capture::Yes);
    if (boolTouchScroll)
        addEventListener(PointerEvent::Down, { this, &SpriteScroller::mouseDownScrollHandler });
}

// Ends a scroll under way without SCROLL_COMPLETE. The flag must be cleared before
// rollOutHandler(), because hideScrollBars() leaves the bars alone while a scroll runs.
void SpriteScroller::disableScroll()
{
    removeEventListener(PointerEvent::Over, { this, &SpriteScroller::mouseOverHandler });
    removeEventListener(PointerEvent::RollOut, { this, &SpriteScroller::rollOutHandler });
    removeEventListener(PointerEvent::Wheel, { this, &SpriteScroller::mouseWheelHandler }, Capture::Yes);
    removeEventListener(PointerEvent::Down, { this, &SpriteScroller::mouseDownScrollHandler });
    stopAnimations();
    if (touchScrollHelper)
        touchScrollHelper->endTouchScroll();
    setScrolling(false);
    rollOutHandler(); // nobody tells when the pointer leaves
}

// --- The state of a scroll

void SpriteScroller::scrollBegin()
{
    // Told once per scroll: a wheel step during a throw finds the flag set, so it takes over
    // without a second SCROLL_BEGIN.
    if (!_isScrolling)
        dispatch<SpriteScrollEvent>(SpriteScrollerEventConstants::SCROLL_BEGIN, Value(), boolBubbleEvent ? Bubbles::Yes : Bubbles::No);
    stopAnimations(); // whoever scrolls now takes over from a throw
    setScrolling(true);
}

// The common end of a wheel step, a tap and a throw. Both flags go, the scroller's and the
// helper's, before the bars are asked to hide and the listeners are told.
void SpriteScroller::scrollComplete()
{
    stopAnimations();
    setScrolling(false);
    if (touchScrollHelper)
        touchScrollHelper->endTouchScroll();
    hideScrollBars();
    dispatchScroll(SpriteScrollerEventConstants::SCROLL_COMPLETE);
}

void SpriteScroller::setScrolling(bool scrolling)
{
    _isScrolling = scrolling;
    if (viewport)
        viewport->setChildrenAcceptPointer(!scrolling);
}

// Stays true through the throw that follows the release, since the helper keeps its flag until
// endTouchScroll().
bool SpriteScroller::isTouchScrolling() const
{
    return touchScrollHelper && touchScrollHelper->isScrolling();
}

void SpriteScroller::stopAnimations()
{
    if (throwEffect)
        throwEffect->stop();
}

// --- Hover and wheel

void SpriteScroller::mouseOverHandler()
{
    _isMouseOver = true;
    setScrollBarAlpha(1);
}

void SpriteScroller::rollOutHandler()
{
    _isMouseOver = false;
    hideScrollBars();
}

void SpriteScroller::hideScrollBars()
{
    if (!_isScrolling && !_isMouseOver)
        setScrollBarAlpha(0);
}

// Each wheel event is a whole scroll with its begin and end. Only the sign of delta counts: with
// an offset of 20, a position of 100 becomes 80 for a delta of 3, and 120 for -3.
void SpriteScroller::mouseWheelHandler(PointerEvent& event)
{
    scrollBegin();
    const int step = event.delta > 0 ? -intMouseWheelScrollOffset : intMouseWheelScrollOffset;
    setVerticalScrollPosition(toInteger(verticalScrollPosition() + step));
    scrollComplete();
}

// --- Touch

void SpriteScroller::createTouchScrollHelper()
{
    touchScrollHelper = make<TouchScrollHelper>();
    touchScrollHelper->maxScrollRate = MAX_DRAG_RATE;
    touchScrollHelper->scrollBeginFunction = { this, &SpriteScroller::scrollBegin };
    touchScrollHelper->dragFunction = { this, &SpriteScroller::performDrag };
    touchScrollHelper->mouseUpFunction = { this, &SpriteScroller::mouseUpScrollHandler };
    touchScrollHelper->throwFunction = { this, &SpriteScroller::performThrow };
}

void SpriteScroller::beginScroll(const PointerEvent* press)
{
    if (_isScrolling)
        scrollComplete(); // the finger holds what was thrown
    if (!press || !touchScrollHelper)
        return;
    // Read after scrollComplete(), so a caught throw counts from where it was stopped.
    // performDrag() subtracts the whole way from these positions, not step by step, so steps left
    // out by the rate limit lose nothing.
    _beforeTouchScroll = { _horizontal.position, _vertical.position };
    touchScrollHelper->canScrollHorizontally = canScrollHorizontally();
    touchScrollHelper->canScrollVertically = canScrollVertically();
    // The slop is the same length on a finger at every density: at 160 dpi, 0.079365 * 160 = 12.7
    // gives 13 pixels.
    touchScrollHelper->scrollSlop = roundHalfUp(minSlopInches * Device::current().dpi);
    touchScrollHelper->startScrollWatch(*press, stage());
}

// Finishes a tap, which never began a scroll. After a drag the flag is set and nothing happens
// here; performThrow() follows and sees to the end.
void SpriteScroller::mouseUpScrollHandler()
{
    if (!_isScrolling)
        scrollComplete();
}

void SpriteScroller::performDrag(QPointF offset)
{
    // A finger that moves down lowers the position: from 200, a way of 50 leads to 150.
    const QPointF way = inOwnCoordinates(offset);
    setHorizontalScrollPosition(_beforeTouchScroll.x() - toInteger(way.x()));
    setVerticalScrollPosition(_beforeTouchScroll.y() - toInteger(way.y()));
}

void SpriteScroller::performThrow(QPointF velocity)
{
    if (!stage()) {
        scrollComplete();
        return;
    }
    // Compared in stage pixels, before the conversion. A velocity of (0.5, 0.8) becomes (0, 0.8);
    // a tie goes vertically.
    if (canScrollHorizontally() && canScrollVertically()) { // only the way that it mostly goes
        const bool isHorizontal = std::abs(velocity.x()) > std::abs(velocity.y());
        velocity = isHorizontal ? QPointF(velocity.x(), 0) : QPointF(0, velocity.y());
    }
    velocity = inOwnCoordinates(velocity);

    // Made once and used again, so that the end listener is added a single time. The two
    // directions below are set anew for each throw.
    if (!throwEffect) {
        throwEffect = make<ThrowEffect>();
        throwEffect->target = this;
        throwEffect->decelerationFactor = throwEffectDecelFactor;
        throwEffect->addEventListener(Motion::End, { this, &SpriteScroller::scrollComplete });
    }
    const auto direction = [](const QString& property, const Range& range, double speed) {
        return ThrowEffect::Direction { range.canScroll ? property : QString(), speed, range.position, range.minimum, range.maximum };
    };
    throwEffect->x = direction(HORIZONTAL_SCROLL_POSITION, _horizontal, velocity.x());
    throwEffect->y = direction(VERTICAL_SCROLL_POSITION, _vertical, velocity.y());
    // Without a path no Motion::End would come, so a finger that rested within the range ends the
    // scroll here.
    if (throwEffect->setup())
        throwEffect->play();
    else
        scrollComplete();
}

} // namespace rillex::custom
