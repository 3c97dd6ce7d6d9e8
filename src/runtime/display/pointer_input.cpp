/*
 * Turns the host's reports about the pointer into events on the stage's objects. Each report with
 * a position first passes through arrive(); then reached() finds the target, event() builds the
 * event and, for most kinds, send() dispatches it and calls the object's own handling. A press is
 * remembered until its release or endPress(), and finishPress() decides what it amounted to.
 * Listeners may remove objects or change the tree at any time, so strong references span the
 * dispatches and targets are looked up again after them.
 */
#include "runtime/display/pointer_input.h"

#include "runtime/display/device.h"
#include "runtime/display/stage.h"
#include "runtime/display/text_field.h"
#include "runtime/time/clock.h"
#include "runtime/time/frames.h"

#include <QLineF>

namespace rillex {

// Presses that follow one another count as one gesture within this time and distance.
static constexpr double successionMilliseconds = 400;
static constexpr double successionDistance = 6; // at 160 dots per inch

// --- What the host tells

void PointerInput::press(QPointF position, Qt::KeyboardModifiers modifiers)
{
    const Ref<Stage> alive = &_stage;
    arrive(position, modifiers);
    _stage.dispatch(Stage::PressBegins);
    if (_over.get() != reached()) // a finger comes down without having moved there
        move(position, modifiers);

    // Looked up only now, because the listeners above may have changed what lies here.
    const Ref<InteractiveObject> target = reached();
    // The count and the button's state are set before the event is made: it copies the latter, and
    // listeners can ask for both.
    countPress(target);
    _buttonDown = true;
    _pressed = target;
    const Weak<InteractiveObject> focus = _stage.focus();
    const Ref<PointerEvent> down = event(PointerEvent::Down, target);
    target->dispatchEvent(down);
    if (_stage.focus() == focus.get() && target->stage() == &_stage) // else a listener has decided about the focus
        _stage.moveFocusByPress(target);
    // Not done by send(), as moving the focus has to come between the listeners and the object's
    // own handling.
    target->handlePointer(*down);
    if (down->isUpdateRequested())
        Frames::runNow();
}

void PointerInput::move(QPointF position, Qt::KeyboardModifiers modifiers)
{
    const Ref<Stage> alive = &_stage;
    arrive(position, modifiers);
    const Ref<InteractiveObject> target = reached();
    const Ref<InteractiveObject> pressed = _pressed.lock();
    // Listeners hear of the move where the pointer is, while the handling goes to the pressed
    // object, even far outside it.
    send(event(PointerEvent::Move, target), target, pressed ? pressed : target);
    hover(reached()); // listeners may have moved something along with the pointer
}

void PointerInput::release(QPointF position, Qt::KeyboardModifiers modifiers)
{
    const Ref<Stage> alive = &_stage;
    arrive(position, modifiers);
    _dragged = nullptr;
    hover(reached());

    const Ref<InteractiveObject> target = reached();
    // Taken out before anything is sent, so listeners of the release no longer find a press to
    // end.
    const Ref<InteractiveObject> pressed = std::exchange(_pressed, {}).lock();
    // Outside the stage reached() gives the stage itself, so without this a press on the empty
    // stage would count as a click wherever it was released.
    const bool inside = isInside();
    _buttonDown = false;
    send(event(PointerEvent::Up, target), target, pressed ? pressed : target);
    // A listener may have taken the pressed object off the stage.
    if (pressed && pressed->stage() == &_stage)
        finishPress(pressed, inside ? target.get() : nullptr);
}

// Released outside the pressed object, or nowhere, it gets UpOutside; on the object itself, a
// click. On one of its descendants, neither is sent.
void PointerInput::finishPress(InteractiveObject* pressed, InteractiveObject* releasedOn)
{
    if (!releasedOn || !releasedOn->isWithin(pressed)) {
        send(event(PointerEvent::UpOutside, pressed), pressed);
    } else if (releasedOn == pressed) {
        // Counts 1, 2, 3, 4 give a click, a double click, a click and a double click.
        const bool isDouble = pressed->acceptsDoubleClick() && _pressCount % 2 == 0;
        send(event(isDouble ? PointerEvent::DoubleClick : PointerEvent::Click, pressed), pressed);
    }
}

void PointerInput::wheel(QPointF position, double notches, Qt::KeyboardModifiers modifiers)
{
    const Ref<Stage> alive = &_stage;
    arrive(position, modifiers);
    const Ref<InteractiveObject> target = reached();
    const Ref<PointerEvent> turned = event(PointerEvent::Wheel, target);
    turned->delta = notches;
    send(turned, target);
}

void PointerInput::leave()
{
    const Ref<Stage> alive = &_stage;
    hover(nullptr);
    _stage.dispatch(Event::PointerLeave);
}

void PointerInput::endPress()
{
    if (!_buttonDown)
        return;
    const Ref<Stage> alive = &_stage;
    _buttonDown = false;
    _dragged = nullptr;
    // The next press starts counting at 1 again.
    _lastPressed = nullptr;
    const Ref<InteractiveObject> pressed = std::exchange(_pressed, {}).lock();
    hover(nullptr);
    if (pressed && pressed->stage() == &_stage)
        finishPress(pressed, nullptr);
}

// --- Where it is

void PointerInput::arrive(QPointF position, Qt::KeyboardModifiers modifiers)
{
    _position = position;
    _modifiers = modifiers;
    pullDragged();
}

bool PointerInput::isInside() const
{
    // QRectF counts its edges as inside.
    return QRectF(QPointF(), _stage.size()).contains(_position);
}

// A pressed pointer is followed beyond the stage's edges, where nothing but the stage itself is reached.
InteractiveObject* PointerInput::reached() const
{
    InteractiveObject* found = isInside() ? _stage.objectAt(_position) : nullptr;
    return found ? found : &_stage;
}

// Tells what the pointer has left and entered since the last time.
void PointerInput::hover(InteractiveObject* now)
{
    const Ref<InteractiveObject> entered = now;
    const Ref<InteractiveObject> left = _over.lock();
    if (left == entered && (entered || _entered.isEmpty())) // what was under the pointer may be gone, and its parents not
        return;

    // Gathered before _entered is replaced, and held strongly until the events are out. Between
    // two buttons in different panels, the old button and its panel are left, the new ones
    // entered, each innermost first; their common ancestors get no event.
    std::vector<Ref<InteractiveObject>> leaving;
    for (const Weak<InteractiveObject>& object : std::as_const(_entered)) {
        if (object && !(now && now->isWithin(object.get())))
            leaving.emplace_back(object.get());
    }
    std::vector<Ref<InteractiveObject>> entering;
    QList<Weak<InteractiveObject>> path;
    for (InteractiveObject* object = now; object; object = object->parent()) {
        if (!_entered.contains(Weak<InteractiveObject>(object)))
            entering.emplace_back(object);
        path.append(object);
    }
    // Stored before the first event, so a listener that causes another hover() starts from the new
    // state.
    _over = now;
    _entered = path;

    if (left)
        send(event(PointerEvent::Out, left, now), left);
    for (const Ref<InteractiveObject>& object : leaving)
        send(event(PointerEvent::RollOut, object, now), object);
    // A listener of the events before may have removed it from the stage.
    if (entered && entered->stage())
        send(event(PointerEvent::Over, entered, left), entered);
    for (const Ref<InteractiveObject>& object : entering) {
        if (object->stage())
            send(event(PointerEvent::RollOver, object, left), object);
    }
}

void PointerInput::countPress(InteractiveObject* target)
{
    const double now = Clock::now();
    const InteractiveObject* last = _lastPressed.get();
    // The first press may have opened a text field inside the object, which then receives the
    // second one. The two still belong together.
    const bool hasOpenedText = last && last->acceptsDoubleClick() && as<TextField>(target) && target->isWithin(last);
    // Measured from the press just before, not from the first: presses 300 milliseconds apart go
    // on counting, while a gap of 500 starts again at 1.
    const bool follows = (last == target || hasOpenedText) && now - _pressTime <= successionMilliseconds
        && QLineF(_pressPosition, _position).length() <= Device::current().pixels(successionDistance);
    _pressCount = follows ? _pressCount + 1 : 1;
    _lastPressed = target;
    _pressTime = now;
    _pressPosition = _position;
}

// --- Events

Ref<PointerEvent> PointerInput::event(const QString& type, const InteractiveObject* target, InteractiveObject* related) const
{
    // These do not bubble, since hover() sends one to each ancestor concerned; bubbling would
    // repeat them.
    const bool rolls = type == PointerEvent::RollOver || type == PointerEvent::RollOut;
    const bool scrolls = type == PointerEvent::Wheel;
    auto event = make<PointerEvent>(type, _position, rolls ? Bubbles::No : Bubbles::Yes, scrolls ? Cancelable::Yes : Cancelable::No);
    event->localPosition = target->fromStage(_position);
    event->buttonDown = _buttonDown;
    event->modifiers = _modifiers;
    event->relatedObject = related;
    return event;
}

void PointerInput::send(const Ref<PointerEvent>& event, InteractiveObject* target, InteractiveObject* handler)
{
    // Preventing the default skips the object's own handling. Among the events made here, only the
    // wheel's is cancelable.
    if (!target->dispatchEvent(event).defaultPrevented)
        (handler ? handler : target)->handlePointer(*event);
    if (event->isUpdateRequested())
        Frames::runNow();
}

} // namespace rillex
