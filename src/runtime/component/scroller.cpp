/*
 * Scrolls one child, the view, by finger, wheel and bars, and lays the bars over it. A press adds
 * listeners to the stage; their moves become a drag once the finger has gone far enough, and the
 * release removes them and may start a throw. The throw is a tween of the scroller's own scrollX
 * and scrollY, whose setters pass each value on to the viewport, so press() halts it by stopping
 * the tweens. scrolls() decides from the styles and sizes which directions a finger moves and
 * which bars are seen.
 */
#include "runtime/component/scroller.h"

#include "runtime/component/skin.h"
#include "runtime/display/device.h"
#include "runtime/display/stage.h"
#include "runtime/object/properties.h"
#include "runtime/time/clock.h"
#include "runtime/time/timer.h"
#include "runtime/time/tween.h"

namespace rillex {

// At 160 dots per inch
static constexpr double dragThreshold = 10; // pixels before a press becomes a drag
// A release at this speed or below leaves the content where the finger put it.
static constexpr double slowestThrow = 0.1; // pixels a millisecond

static constexpr double throwSeconds = 0.8;

namespace {

// Two thin bars that lie over the content.
class PlainScrollerSkin : public Skin {
public:
    PlainScrollerSkin()
    {
        // The skin is given the whole size of the scroller, so it must not take presses that are
        // meant for the content.
        setAcceptsPointer(false);
        _vertical = addChild(make<ScrollBar>(ScrollBar::Direction::Vertical));
        _horizontal = addChild(make<ScrollBar>(ScrollBar::Direction::Horizontal));
    }

    DisplayObject* part(const QString& name) const override
    {
        return name == u"verticalScrollBar"_s ? _vertical : name == u"horizontalScrollBar"_s ? _horizontal : nullptr;
    }

private:
    ScrollBar* _vertical;
    ScrollBar* _horizontal;
};

} // namespace

Scroller::Scroller()
{
    addEventListener(PointerEvent::Wheel, { this, &Scroller::wheel });
    addEventListener(PointerEvent::Down, { this, &Scroller::press });
}

Ref<Skin> Scroller::createDefaultSkin()
{
    return make<PlainScrollerSkin>();
}

QStringList Scroller::partNames() const
{
    return { u"verticalScrollBar"_s, u"horizontalScrollBar"_s };
}

void Scroller::partAdded(const QString& name, DisplayObject* part)
{
    // A skin and a viewport can come in either order: a bar that arrives later gets the viewport
    // here, and one that is already there gets it in showViewport().
    auto* bar = as<ScrollBar>(part);
    (name == u"verticalScrollBar"_s ? _vertical : _horizontal) = bar;
    if (bar)
        bar->setViewport(viewport());
}

void Scroller::showViewport(const Ref<Component>& view, Viewport* viewport)
{
    if (view == _view)
        return;
    if (_view)
        removeChild(_view);
    // _view keeps the object alive and _viewport is the same object seen as a viewport, so both
    // must change together.
    _view = view;
    _viewport = viewport;
    if (view) {
        if (auto* group = as<Group>(view.get()))
            group->setClips(true);
        addChildAt(view, 0); // the bars lie above it
        // Content that grows or shrinks can change whether a bar is needed, and that is decided in
        // updateDisplayList().
        view->addEventListener(Viewport::ContentChanged, { static_cast<Component*>(this), &Component::invalidateDisplayList });
    }
    for (ScrollBar* bar : { _vertical.get(), _horizontal.get() }) {
        if (bar)
            bar->setViewport(viewport);
    }
    invalidateSize();
    invalidateDisplayList();
}

// --- Layout

bool Scroller::scrolls(Qt::Orientation orientation) const
{
    const bool vertical = orientation == Qt::Vertical;
    const QString policy = style(vertical ? u"verticalScrollPolicy"_s : u"horizontalScrollPolicy"_s).toText();
    // "off" wins over everything, and without a viewport nothing scrolls. "on" scrolls even where
    // the content fits; any other policy compares sizes. With content of 300 by 500 in a scroller
    // of 300 by 400, only the vertical direction scrolls.
    if (!viewport() || policy == u"off"_s)
        return false;
    const QSizeF content = _viewport->contentSize();
    return policy == u"on"_s || (vertical ? content.height() > height() : content.width() > width());
}

void Scroller::measure()
{
    // The bars add nothing to the size, since they lie over the view and take no room beside it.
    if (_view)
        setMeasuredSize(_view->preferredWidth(), _view->preferredHeight());
}

void Scroller::updateDisplayList(double width, double height)
{
    SkinnableComponent::updateDisplayList(width, height);
    graphics().clear();
    graphics().beginFill(0, 0); // a finger can start between the elements too
    graphics().drawRect(0, 0, width, height);
    graphics().endFill();
    // The view gets the full size, bars or not, so width() and height() are also the visible part
    // of the content that scrolls() and wayTo() reckon with.
    if (_view)
        _view->setActualSize(width, height);
    if (ScrollBar* bar = _vertical.get()) {
        // A hidden bar is still sized and placed.
        bar->setVisible(scrolls(Qt::Vertical));
        bar->setActualSize(bar->preferredWidth(), height);
        bar->move(width - bar->preferredWidth(), 0);
    }
    if (ScrollBar* bar = _horizontal.get()) {
        bar->setVisible(scrolls(Qt::Horizontal));
        bar->setActualSize(width, bar->preferredHeight());
        bar->move(0, height - bar->preferredHeight());
    }
}

QPointF Scroller::wayTo(const QRectF& area) const
{
    if (!viewport())
        return {};
    // Works on one axis. With 100 visible from 50 on, an area of 20 to 40 gives 20, one of 140 to
    // 180 gives 80, and one of 60 to 90 stays at 50. An area longer than the visible part, such as
    // 60 to 200, is shown from its start.
    const auto nearest = [](double current, double visible, double start, double end) {
        if (start < current || end - start > visible)
            return start;
        return std::max(current, end - visible);
    };
    const QPointF position = _viewport->scrollPosition();
    return QPointF(nearest(position.x(), width(), area.left(), area.right()), nearest(position.y(), height(), area.top(), area.bottom())) - position;
}

void Scroller::reveal(const QRectF& area)
{
    // Goes straight to the viewport without asking scrolls(), so code can reveal an area even
    // where the policy is "off".
    if (viewport())
        _viewport->setScrollPosition(_viewport->scrollPosition() + wayTo(area));
}

// --- Wheel and finger

void Scroller::wheel(PointerEvent& event)
{
    // The horizontal bar gets the wheel only where nothing scrolls vertically. The bar turns
    // notches into pixels, so without a bar the wheel does nothing here.
    ScrollBar* bar = scrolls(Qt::Vertical) || !_horizontal ? _vertical.get() : _horizontal.get();
    if (bar)
        bar->handleWheel(event);
}

void Scroller::press(PointerEvent& event)
{
    // Must be read before the tweens are stopped, or a caught throw could not be told from a plain
    // press.
    _holdsThrow = _isRolling && isTweening(this);
    stopTweens(this);
    if (!viewport() || !stage() || (!scrolls(Qt::Vertical) && !scrolls(Qt::Horizontal)))
        return;
    // Kept in the scroller's own coordinates, so that the content follows the finger also where
    // the scroller is scaled.
    _pressedAt = _lastPoint = fromStage(event.stagePosition);
    _scrollAtPress = _viewport->scrollPosition();
    _lastTime = Clock::now();
    _velocity = {};
    _dragging = false;
    _view->setChildrenAcceptPointer(!_holdsThrow); // also after a press whose release went to another one
    // Listening on the stage keeps the drag going when the finger leaves the scroller.
    stage()->addEventListener(PointerEvent::Move, { this, &Scroller::drag }, Capture::Yes);
    for (const QString& type : { PointerEvent::Up, Event::Deactivate })
        stage()->addEventListener(type, { this, &Scroller::endDrag }, Capture::Yes);
}

void Scroller::drag(PointerEvent& event)
{
    if (!viewport())
        return;
    const QPointF point = fromStage(event.stagePosition);
    const QPointF way = point - _pressedAt;
    // The threshold is in pixels of the screen, so it is compared with the way on the stage, while
    // the content moves by the way in local coordinates.
    const QPointF moved = event.stagePosition - toStage(_pressedAt);
    const double threshold = Device::current().pixels(dragThreshold);
    // A direction that does not scroll starts no drag: a sideways swipe over a vertical list
    // remains a press.
    const bool farEnough
        = (scrolls(Qt::Vertical) && std::abs(moved.y()) >= threshold) || (scrolls(Qt::Horizontal) && std::abs(moved.x()) >= threshold);
    if (!_dragging && !farEnough)
        return;
    // The move that crosses the threshold only starts the drag; scrolling begins with the next
    // one.
    if (!std::exchange(_dragging, true)) {
        _pressedAt = point; // the content does not jump by the threshold
        _view->setChildrenAcceptPointer(false); // what was pressed is not clicked any more
        return;
    }
    const double now = Clock::now();
    // Two moves at the same time would divide by zero. The later one leaves _lastPoint alone, so
    // its way counts in the next measurement.
    if (now > _lastTime) {
        // Smooths uneven moves by weighting the newest with 0.6. From rest, 20 pixels in 10
        // milliseconds give 2 * 0.6 = 1.2, and the same again gives 1.2 * 0.4 + 1.2 = 1.68.
        _velocity = _velocity * 0.4 + (point - _lastPoint) / (now - _lastTime) * 0.6;
        _lastPoint = point;
        _lastTime = now;
    }
    // Reckoned from the position at the press and not from the last move, so no rounding adds up.
    // The content goes against the finger, hence the minus.
    _viewport->setScrollPosition({ scrolls(Qt::Horizontal) ? _scrollAtPress.x() - way.x() : _scrollAtPress.x(),
        scrolls(Qt::Vertical) ? _scrollAtPress.y() - way.y() : _scrollAtPress.y() });
    event.requestUpdate();
}

void Scroller::endDrag(Event& event)
{
    // Taken from the event, since the scroller may have left the stage during the drag and stage()
    // would then be null.
    event.currentTargetAs<Stage>()->removeEventListenersOf(this);
    const bool wasDragging = std::exchange(_dragging, false);
    // After a plain tap the children still accept the pointer, so there is nothing to restore.
    if (!_view || (!wasDragging && !_holdsThrow))
        return;
    // The release itself must still miss the content.
    callLater(0, { _view.get(), [view = _view.get()] { view->setChildrenAcceptPointer(true); } });
    if (!wasDragging)
        return;
    // A resting finger sends no moves, so _velocity would still hold the speed from before the
    // rest.
    const bool rested = Clock::now() - _lastTime > 100;
    if (!rested && std::hypot(_velocity.x(), _velocity.y()) > Device::current().pixels(slowestThrow))
        throwContent(_velocity);
}

void Scroller::throwContent(QPointF velocity)
{
    // A cubic ease-out starts three times as fast as the whole way's mean.
    const QPointF way = velocity * (throwSeconds * 1000 / 3);
    // The start for noteRoll(), which takes the first frame as rolling only if it moved the
    // content from here.
    _rolledTo = _viewport->scrollPosition();
    _isRolling = false;
    // Finger speed of 1.5 pixels a millisecond gives a way of 1.5 * 800 / 3 = 400 pixels. Both
    // names must match those in properties().
    tween(this, throwSeconds, { { u"scrollX"_s, scrollX() - way.x() }, { u"scrollY"_s, scrollY() - way.y() } },
        { .ease = ease::powerOut(3), .onUpdate = { this, &Scroller::noteRoll } });
}

void Scroller::noteRoll()
{
    const QPointF before = std::exchange(_rolledTo, { scrollX(), scrollY() });
    _isRolling = _rolledTo != before;
}

void Scroller::setScrollX(double x)
{
    // A throw sets both axes in each frame; the one that does not scroll is ignored here.
    if (viewport() && scrolls(Qt::Horizontal))
        _viewport->setScrollPosition({ x, scrollY() });
}

void Scroller::setScrollY(double y)
{
    if (viewport() && scrolls(Qt::Vertical))
        _viewport->setScrollPosition({ scrollX(), y });
}

const PropertyTable& Scroller::properties() const
{
    static const PropertyTable table(SkinnableComponent::properties(),
        {
            accessor<&Scroller::scrollX, &Scroller::setScrollX>(u"scrollX"_s),
            accessor<&Scroller::scrollY, &Scroller::setScrollY>(u"scrollY"_s),
        });
    return table;
}

} // namespace rillex
