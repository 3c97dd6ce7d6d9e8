/*
 * Draws and drives a scroll bar for a viewport without keeping a position of its own. Thumb,
 * paging, wheel and dragging are all reckoned from the viewport's current size, content and
 * position. User input goes through scrollBy() to the viewport, whose Scrolled event then has the
 * bar drawn again.
 */
#include "runtime/component/scroll_bar.h"

#include "runtime/display/stage.h"

namespace rillex {

static constexpr double wheelStep = 50;

ScrollBar::ScrollBar(Direction direction) : _direction(direction)
{
    // Presses land on the bar itself, and press() works out from the place whether the thumb was
    // hit.
    setChildrenAcceptPointer(false);
    addEventListener(PointerEvent::Down, { this, &ScrollBar::press });
}

void ScrollBar::setViewport(Viewport* viewport)
{
    // Otherwise the former view would go on redrawing this bar.
    if (Component* former = _view.get())
        former->removeEventListenersOf(this);
    _viewport = viewport;
    _view = viewport ? &viewport->view() : nullptr;
    if (Component* view = _view.get()) {
        for (const QString& type : { Viewport::Scrolled, Viewport::ContentChanged })
            view->addEventListener(type, { static_cast<Component*>(this), &Component::invalidateDisplayList });
    }
    invalidateDisplayList();
}

ScrollBar::Range ScrollBar::range() const
{
    const Component* view = _view.get();
    // _viewport is read only once _view has shown that the view still exists.
    if (!view)
        return {};
    const QSizeF content = _viewport->contentSize();
    const QPointF position = _viewport->scrollPosition();
    return _direction == Direction::Vertical ? Range { view->height(), content.height(), position.y() }
                                             : Range { view->width(), content.width(), position.x() };
}

// Empty when everything is visible.
QRectF ScrollBar::thumb() const
{
    const Range range = this->range();
    const double length = _direction == Direction::Vertical ? height() : width();
    const double shortest = 3 * (_direction == Direction::Vertical ? width() : height());
    // Also keeps the division below from a zero or negative divisor.
    if (range.content <= range.visible || range.visible <= 0 || length <= 0)
        return {};
    // In proportion to what is visible, but at least three times the bar's thickness and at most
    // the track. A track of 300 with 200 of 1000 visible gives 60; at position 400 the thumb
    // starts at 240 * 400 / 800 = 120.
    const double size = std::min(length, std::max(shortest, length * range.visible / range.content));
    const double position = (length - size) * range.position / (range.content - range.visible);
    return _direction == Direction::Vertical ? QRectF(0, position, width(), size) : QRectF(position, 0, size, height());
}

void ScrollBar::measure()
{
    SkinnableComponent::measure();
    if (!skin())
        setMeasuredSize(thickness, thickness);
}

void ScrollBar::updateDisplayList(double width, double height)
{
    SkinnableComponent::updateDisplayList(width, height);
    graphics().clear();
    graphics().beginFill(0, 0); // takes the pointer
    graphics().drawRect(0, 0, width, height);
    graphics().endFill();
    const QRectF bar = thumb().adjusted(1, 1, -1, -1);
    if (bar.isEmpty())
        return;
    const Value color = style(u"color"_s); // of the texts around it: it can be seen where they can
    graphics().beginFill(color.isNone() ? 0x7a7f7f : static_cast<quint32>(color.toInteger()), 0.6);
    graphics().drawRoundRect(bar.x(), bar.y(), bar.width(), bar.height(), std::min(bar.width(), bar.height()) / 2);
    graphics().endFill();
}

void ScrollBar::scrollBy(double pixels)
{
    if (!viewport())
        return;
    const QPointF way = _direction == Direction::Vertical ? QPointF(0, pixels) : QPointF(pixels, 0);
    _viewport->setScrollPosition(_viewport->scrollPosition() + way);
}

void ScrollBar::handleWheel(PointerEvent& event)
{
    // A turn that was already taken is left alone, and one taken here is marked, so nested
    // scrollers don't both move.
    if (!viewport() || event.isDefaultPrevented() || !isVisible() || !_view->isVisible())
        return;
    scrollBy(wheelDistance(event.delta));
    event.preventDefault();
}

double ScrollBar::wheelDistance(double notches) const
{
    const double step = style(u"movementDelta"_s).toNumber();
    // Positive notches lead back towards the start: 2 notches at the default step give -100. A
    // style that is missing or not above 0 falls back to that step.
    return -notches * (step > 0 ? step : wheelStep);
}

void ScrollBar::press(PointerEvent& event)
{
    const QRectF bar = thumb();
    if (bar.isEmpty() || !stage())
        return;
    event.stopPropagation(); // or the scroller would take it for a drag of its content
    const bool vertical = _direction == Direction::Vertical;
    const double place = vertical ? pointerPosition().y() : pointerPosition().x();
    const double start = vertical ? bar.top() : bar.left();
    const double end = vertical ? bar.bottom() : bar.right();
    if (place < start || place > end) {
        // Beside the thumb, a press moves by one visible length towards the pointer and starts no
        // drag.
        scrollBy(place < start ? -range().visible : range().visible);
        return;
    }
    // Where the thumb was gripped, so that it doesn't jump to the pointer on the first move.
    _grip = place - start;
    // On the stage, so that the drag goes on when the pointer leaves the bar.
    stage()->addEventListener(PointerEvent::Move, { this, &ScrollBar::drag }, Capture::Yes);
    for (const QString& type : { PointerEvent::Up, Event::Deactivate })
        stage()->addEventListener(type, { this, &ScrollBar::endDrag }, Capture::Yes);
}

void ScrollBar::drag(PointerEvent& event)
{
    const Range range = this->range();
    const bool vertical = _direction == Direction::Vertical;
    const QRectF bar = thumb();
    const double way = vertical ? height() - bar.height() : width() - bar.width();
    // The thumb fills the track and has nowhere to go; dividing by this would fail.
    if (way <= 0)
        return;
    const double place = (vertical ? pointerPosition().y() : pointerPosition().x()) - _grip;
    // The share of the way becomes a position, less the present one because scrollBy() takes a
    // distance. With a way of 240 and 800 to scroll, a place of 120 means 400.
    scrollBy(std::clamp(place / way, 0.0, 1.0) * (range.content - range.visible) - range.position);
    event.requestUpdate();
}

void ScrollBar::endDrag(Event& event)
{
    // Drops whatever this bar listens to on the stage, so a lasting listener there would be lost
    // too.
    event.currentTargetAs<Stage>()->removeEventListenersOf(this);
}

} // namespace rillex
