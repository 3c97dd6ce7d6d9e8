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
        InteractiveObject* button = event.targetAs<Button>();
        if (!button && isEnter)
            button = defaultButtonAround(event.targetAs<DisplayObject>());
        if (!button || (as<Component>(button) && !as<Component>(button)->isEnabled()))
            return;
        button->dispatch<PointerEvent>(PointerEvent::Click, button->toStage({ button->width() / 2, button->height() / 2 }));
        event.preventDefault();
    }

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
};

} // namespace

void pressButtonsByKey(Stage& stage)
{
    stage.addEventListener(KeyEvent::Down, { &KeyPresses::instance(), &KeyPresses::keyDown });
}

} // namespace rillex
