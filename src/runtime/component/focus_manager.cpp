/*
 * Turns key presses on a stage into clicks on buttons. pressButtonsByKey attaches one shared
 * object to the events of the stage; its keyDown finds the button and dispatches the click, and
 * its release forgets the held key. That key is the only state, and every stage passed in shares
 * it.
 */
#include "runtime/component/focus_manager.h"

#include "runtime/component/button.h"
#include "runtime/display/text_field.h"

namespace rillex {

namespace {

class KeyPresses : public Object {
public:
    static KeyPresses& instance()
    {
        static const auto presses = make<KeyPresses>();
        return *presses;
    }

    void keyDown(KeyEvent& event)
    {
        const bool isEnter = event.key == Qt::Key_Return || event.key == Qt::Key_Enter;
        if (event.isDefaultPrevented() || (!isEnter && event.key != Qt::Key_Space))
            return;
        // Noted before a button is looked for: if a click moves the focus, repeats of the same key
        // do not press the next button.
        const bool repeats = std::exchange(_heldKey, event.key) == event.key; // a key that is held presses once
        if (repeats)
            return;
        InteractiveObject* button = event.targetAs<Button>();
        if (!button && isEnter)
            button = defaultButtonAround(event.targetAs<DisplayObject>());
        if (!button || (as<Component>(button) && !as<Component>(button)->isEnabled()))
            return;
        // The click is placed in the middle of the button, at (40, 10) for one of 80 by 20.
        button->dispatch<PointerEvent>(PointerEvent::Click, button->toStage({ button->width() / 2, button->height() / 2 }));
        event.preventDefault();
    }

    void release() { _heldKey = 0; }

private:
    static InteractiveObject* defaultButtonAround(DisplayObject* object)
    {
        const auto* field = as<TextField>(object);
        if (field && field->isEditable() && field->isMultiline())
            return nullptr; // there it makes a new line
        for (; object; object = object->parent()) {
            const auto* container = dynamic_cast<const FocusContainer*>(object);
            if (InteractiveObject* button = container ? container->defaultButton() : nullptr)
                return button;
        }
        return nullptr;
    }

    int _heldKey = 0;
};

} // namespace

void pressButtonsByKey(Stage& stage)
{
    KeyPresses& presses = KeyPresses::instance();
    stage.addEventListener(KeyEvent::Down, { &presses, &KeyPresses::keyDown });
    // A key let go in another window may send no Up here, so Deactivate counts as a release too.
    for (const QString& type : { KeyEvent::Up, Event::Deactivate })
        stage.addEventListener(type, { &presses, &KeyPresses::release }, Capture::Yes);
}

} // namespace rillex
