// The input half of a stage: the host's pointer and keys, and the keyboard focus.

#include "runtime/display/pointer_input.h"
#include "runtime/display/stage.h"

namespace rillex {

// --- The pointer

void Stage::pointerDown(QPointF position, Qt::KeyboardModifiers modifiers)
{
    _pointer->press(position, modifiers);
}

void Stage::pointerMove(QPointF position, Qt::KeyboardModifiers modifiers)
{
    _pointer->move(position, modifiers);
}

void Stage::pointerUp(QPointF position, Qt::KeyboardModifiers modifiers)
{
    _pointer->release(position, modifiers);
}

void Stage::pointerWheel(QPointF position, double notches, Qt::KeyboardModifiers modifiers)
{
    _pointer->wheel(position, notches, modifiers);
}

void Stage::pointerLeave()
{
    _pointer->leave();
}

bool Stage::showsHandCursor() const
{
    const InteractiveObject* object = _pointer->over() ? _pointer->reached() : nullptr;
    // Climbs from what the pointer reaches, so the content of a button shows the button's hand. An
    // object that takes the focus on a press ends the climb: a field inside a button keeps its own
    // cursor.
    while (object && !object->hasHandCursor() && !object->takesFocusOnPress())
        object = object->parent();
    return object && object->hasHandCursor();
}

bool Stage::showsTextCursor() const
{
    const InteractiveObject* object = _pointer->over() ? _pointer->reached() : nullptr;
    // The hand goes first, so the two cursors are not asked for at once.
    return object && object->takesFocusOnPress() && !object->hasHandCursor();
}

QPointF DisplayObject::pointerPosition() const
{
    // Without a stage the answer is the origin.
    return _stage ? fromStage(_stage->pointer().position()) : QPointF();
}

// --- The window

void Stage::activate()
{
    if (std::exchange(_active, true))
        return;
    // Keeps the stage until the end of the call, even if a listener drops the last reference to
    // it.
    const Ref<Stage> alive = this;
    if (const Ref<InteractiveObject> focus = _focus.lock())
        focus->keyboardArrived(FocusCause::Program);
    broadcast(Event::Activate);
}

void Stage::deactivate()
{
    // The focus itself stays where it is while the window is inactive. Its owner is only told that
    // the keyboard leaves, and activate() gives the keyboard back to it.
    if (!std::exchange(_active, false))
        return;
    const Ref<Stage> alive = this;
    _pointer->endPress();
    if (const Ref<InteractiveObject> focus = _focus.lock())
        focus->keyboardLeaving();
    broadcast(Event::Deactivate);
}

// --- Keys

void Stage::keyDown(int key, const QString& text, Qt::KeyboardModifiers modifiers)
{
    const Ref<Stage> alive = this;
    const auto event = make<KeyEvent>(KeyEvent::Down, key, text, modifiers);
    // Listeners hear the tab key like any other and can keep it for themselves by preventing the
    // default.
    sendKey(event);
    const bool walks = key == Qt::Key_Tab || key == Qt::Key_Backtab;
    // Shift with Tab and the separate Backtab key both walk backwards. With Control, Alt or Meta
    // the key leaves the focus alone.
    if (walks && !event->isDefaultPrevented() && !(modifiers & (Qt::ControlModifier | Qt::AltModifier | Qt::MetaModifier)))
        moveFocusByTab(key == Qt::Key_Backtab || modifiers.testFlag(Qt::ShiftModifier));
}

void Stage::keyUp(int key, const QString& text, Qt::KeyboardModifiers modifiers)
{
    const Ref<Stage> alive = this;
    sendKey(make<KeyEvent>(KeyEvent::Up, key, text, modifiers));
}

void Stage::sendKey(const Ref<KeyEvent>& event)
{
    // Without a focus the stage itself gets the keys.
    const Ref<InteractiveObject> target = _focus ? _focus.lock() : Ref<InteractiveObject>(this);
    target->dispatchEvent(event);
    if (event->isDefaultPrevented())
        return;
    // Printable text goes to whoever has the focus after the listeners ran: if one of them answers
    // "/" by focusing a search field, the "/" is typed there. Other keys and releases stay with
    // the first target, and are dropped if it has lost the focus meanwhile.
    const bool types = event->type() == KeyEvent::Down && !event->text.isEmpty() && event->text.front().isPrint();
    if (types && _focus) // also where the key itself has brought the focus there
        _focus.lock()->handleKey(*event);
    else if (target->hasFocus() || target == this)
        target->handleKey(*event);
}

// --- Focus

bool InteractiveObject::hasFocus() const
{
    return stage() && stage()->focus() == this;
}

void Stage::setFocus(InteractiveObject* object)
{
    if (!object)
        rememberStop(_focus.get());
    if (!object || object->stage() == this)
        changeFocus(object, object, FocusCause::Program);
}

// Asks the object that would lose the focus.
bool Stage::mayChangeFocus(const QString& changeEvent, InteractiveObject* related)
{
    const Ref<InteractiveObject> focus = _focus.lock();
    return !focus || !focus->dispatch<FocusEvent>(changeEvent, related, Cancelable::Yes).defaultPrevented;
}

void Stage::changeFocus(InteractiveObject* to, InteractiveObject* related, FocusCause cause)
{
    // The steps below can run foreign code that moves the focus again. That inner call then does
    // the whole change, and this one stops as soon as _focus is no longer what it left there.
    const Ref<Stage> alive = this;
    const Ref<InteractiveObject> former = _focus.lock();
    const Ref<InteractiveObject> next = to;
    if (former == next)
        return;
    // Told before _focus changes, so the former object can still finish its input as the focused
    // one.
    if (former && _active)
        former->keyboardLeaving();
    if (_focus.get() != former) // what it still had to say has moved the focus on
        return;

    // Equal to the listener that an earlier call added, being made of the same object and method,
    // so it can be removed by value.
    const EventListener left(this, &Stage::focusLeavesStage);
    // Set before the events, so listeners of Out find the new focus already in place.
    _focus = to;
    if (former) {
        former->removeEventListener(Event::RemovedFromStage, left);
        former->dispatch<FocusEvent>(FocusEvent::Out, related);
    }
    if (!next || _focus.get() != next)
        return;
    next->addEventListener(Event::RemovedFromStage, left);
    next->dispatch<FocusEvent>(FocusEvent::In, former);
    // In an inactive window the keyboard arrives later, by activate().
    if (_focus.get() == next && _active)
        next->keyboardArrived(cause);
}

void Stage::focusLeavesStage()
{
    // Runs on RemovedFromStage, which is told while the object still has its stage.
    changeFocus(nullptr, nullptr, FocusCause::Program);
}

// Who walks on by the tab key, after a button, a choice in a pop-up or a form that was sent, finds the next field and not the first one.
void Stage::rememberStop(InteractiveObject* used)
{
    if (_tabScope) // a pop-up, which takes its stops with it
        return;
    InteractiveObject* stop = used;
    while (stop && !stop->takesTab())
        stop = stop->parent();
    // Without a stop around the used object the focused one is remembered; with neither, the
    // former stop is kept.
    if (stop || _focus)
        _lastStop = stop ? stop : _focus.get();
}

// The focus goes to the nearest object around the press that wants it; a press anywhere else takes it away.
void Stage::moveFocusByPress(InteractiveObject* pressed)
{
    rememberStop(pressed);
    InteractiveObject* taker = pressed;
    // The climb also ends at the object that has the focus, so a press inside it doesn't take the
    // focus away.
    while (taker && !taker->takesFocusOnPress() && _focus != taker)
        taker = taker->parent();
    const Ref<InteractiveObject> next = taker;
    if (_focus == taker || !mayChangeFocus(FocusEvent::PointerChange, pressed))
        return;
    // Listeners that were asked may have removed the object from the stage.
    if (!next || next->stage() == this)
        changeFocus(next, pressed, FocusCause::Pointer);
}

static void collectTabStops(InteractiveObject* object, QList<InteractiveObject*>& stops)
{
    // An invisible object hides its whole subtree from the tab key, while one that takes no
    // pointer is only left out itself.
    if (!object->isVisible())
        return;
    if (object->takesTab() && object->acceptsPointer())
        stops.append(object);
    const auto* container = as<Sprite>(object);
    if (!container || !container->childrenAcceptPointer() || !container->childrenTakeTab)
        return;
    for (const Ref<DisplayObject>& child : container->children()) {
        if (auto* inner = as<InteractiveObject>(child.get()))
            collectTabStops(inner, stops);
    }
}

QList<InteractiveObject*> Stage::tabOrder() const
{
    QList<InteractiveObject*> stops;
    Sprite* scope = _tabScope.get();
    // A scope that has left this stage no longer limits the walk.
    collectTabStops(scope && scope->stage() == this ? scope : const_cast<Stage*>(this), stops);
    // Stops of equal index keep the order of the tree. As unsigned, -1 is the largest number:
    // indices -1, 2, 1 are walked as 1, 2, -1.
    std::stable_sort(stops.begin(), stops.end(), [](const InteractiveObject* one, const InteractiveObject* other) {
        return unsigned(one->tabIndex()) < unsigned(other->tabIndex()); // -1 comes last
    });
    return stops;
}

void Stage::moveFocusByTab(bool backwards)
{
    const QList<InteractiveObject*> stops = tabOrder();
    if (stops.isEmpty())
        return;
    const qsizetype current = stops.indexOf(_focus ? _focus.get() : _lastStop.get());
    const qsizetype step = backwards ? -1 : 1;
    // Without a known stop the walk begins at the first, or backwards at the last. Otherwise it
    // goes round: from 0 of three stops backwards, (0 - 1 + 3) % 3 gives 2.
    const qsizetype next = current < 0 ? (backwards ? stops.size() - 1 : 0) : (current + step + stops.size()) % stops.size();
    // Held by a reference, since the question that follows may run listeners that remove it.
    const Ref<InteractiveObject> stop = stops.at(next);
    if (_focus.get() != stop && mayChangeFocus(FocusEvent::KeyChange, stop) && stop->stage() == this)
        changeFocus(stop, stop, FocusCause::Tab);
}

} // namespace rillex
