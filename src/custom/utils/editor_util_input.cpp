/*
 * Bundles event, focus, tween and list helpers, with the listener functions ignoring a null stage.
 * What an add function registers has to be taken off by its remove counterpart with the same
 * handler and capture. Both release functions walk one shared list of types, so a type added there
 * is registered and removed alike.
 */
#include "custom/utils/editor_util.h"
#include "runtime/display/stage.h"
#include "runtime/time/tween.h"

namespace rillex::custom {

void EditorUtil::stopEventPropagation(Event& event)
{
    event.stopImmediatePropagation();
}

void EditorUtil::focusOutTextInput(Event* event, Stage* stage)
{
    if (event)
        event->preventDefault();
    if (stage)
        stage->setFocus(nullptr);
}

static const QStringList& releaseTypes()
{
    // A drag may end without an Up, when the pointer leaves or the application is deactivated. One
    // drag can also bring several of these, so a handler has to bear a second call or remove
    // itself at the first.
    static const QStringList types { Event::Deactivate, Event::PointerLeave, PointerEvent::Up };
    return types;
}

void EditorUtil::addMouseReleaseEvents(Stage* stage, const EventListener& handler, Capture capture)
{
    if (!stage)
        return;
    for (const QString& type : releaseTypes())
        stage->addEventListener(type, handler, capture);
}

void EditorUtil::removeMouseReleaseEvents(Stage* stage, const EventListener& handler, Capture capture)
{
    if (!stage)
        return;
    for (const QString& type : releaseTypes())
        stage->removeEventListener(type, handler, capture);
}

void EditorUtil::addMouseMoveEvent(Stage* stage, const EventListener& handler, Capture capture)
{
    if (stage)
        stage->addEventListener(PointerEvent::Move, handler, capture);
}

void EditorUtil::removeMouseMoveEvent(Stage* stage, const EventListener& handler, Capture capture)
{
    if (stage)
        stage->removeEventListener(PointerEvent::Move, handler, capture);
}

void EditorUtil::killTweens(DisplayObject* object)
{
    stopTweens(object);
    stopTweensOfChildren(as<Sprite>(object));
}

Ref<List> EditorUtil::cloneArray(const List* list)
{
    if (!list || list->isEmpty())
        return {};
    // The cast is there because the Value is built from a non-const pointer; callers get the deep
    // copy, not the list they passed.
    return Value(const_cast<List*>(list)).deepCopy().as<List>();
}

} // namespace rillex::custom
