#include "runtime/component/pop_up_manager.h"

#include "runtime/component/layers.h"

namespace rillex {

namespace {

// Dims what lies beneath a modal pop-up, and takes the pointer there.
class Shield : public Sprite {
public:
    explicit Shield(const Component* popup)
    {
        if (!popup)
            return;
        if (const Value alpha = popup->style(u"modalTransparency"_s); !alpha.isNone())
            _alpha = alpha.toNumber();
        if (const Value color = popup->style(u"modalTransparencyColor"_s); !color.isNone())
            _color = static_cast<quint32>(color.toInteger());
        if (const Value blur = popup->style(u"modalTransparencyBlur"_s); !blur.isNone())
            _blur = blur.toNumber();
    }

    void cover(Stage& stage)
    {
        stage.addEventListener(Event::Resize, { this, &Shield::draw });
        draw();
        if (!(_blur > 0))
            return;
        // The application beneath the layers is blurred as long as the shield stands.
        for (const Ref<DisplayObject>& child : stage.children()) {
            if (!isWithin(child) && child->filters().isEmpty()) {
                child->setFilters({ BlurFilter { _blur, _blur, 2 } });
                _blurred.append(child);
            }
        }
    }

    void uncover()
    {
        for (const Weak<DisplayObject>& object : std::as_const(_blurred)) {
            if (object)
                object->setFilters({});
        }
    }

private:
    void draw()
    {
        if (!stage())
            return;
        graphics().clear();
        graphics().beginFill(_color, _alpha);
        graphics().drawRect(0, 0, stage()->width(), stage()->height());
        graphics().endFill();
    }

    double _alpha = 0.5;
    double _blur = 0;
    quint32 _color = 0x000000;
    QList<Weak<DisplayObject>> _blurred;
};

struct PopUp {
    Weak<DisplayObject> view;
    Weak<DisplayObject> parent;
    Ref<Shield> shield;
};

class OpenPopUps : public Object {
public:
    QList<PopUp> all;

    static OpenPopUps& instance()
    {
        static const auto open = make<OpenPopUps>();
        return *open;
    }

    PopUp* find(const DisplayObject* view)
    {
        const auto found = std::find_if(all.begin(), all.end(), [view](const PopUp& popup) { return popup.view == view; });
        return found == all.end() ? nullptr : &*found;
    }

    // Presses are told from the topmost pop-up down to the first modal one, which keeps them from the others.
    void pressed(PointerEvent& event)
    {
        const auto open = all;
        for (auto popup = open.crbegin(); popup != open.crend(); ++popup) {
            const Ref<DisplayObject> view = popup->view.lock();
            if (!view || view->stage() != event.currentTarget())
                continue;
            if (!isInside(event.targetAs<DisplayObject>(), view))
                view->dispatch(Component::PressOutside);
            if (popup->shield)
                return;
        }
    }

private:
    // A pop-up that was opened from another one counts as part of it.
    static bool isInside(const DisplayObject* object, const DisplayObject* view)
    {
        while (object && object != view) {
            const auto* component = as<Component>(object);
            object = component ? component->owner() : object->parent();
        }
        return object != nullptr;
    }
};

} // namespace

namespace popups {

void add(const Ref<DisplayObject>& popup, DisplayObject* parent, Modal modal)
{
    Stage* stage = parent ? parent->stage() : nullptr;
    if (!popup || !stage || isOpen(popup))
        return;
    Sprite* layer = popUpLayer(*stage);
    auto* component = as<Component>(popup.get());
    if (component)
        component->setOwner(parent);

    PopUp entry { popup, parent, {} };
    if (modal == Modal::Yes) {
        entry.shield = make<Shield>(component);
        layer->addChild(entry.shield);
        entry.shield->cover(*stage);
    }
    OpenPopUps& open = OpenPopUps::instance();
    open.all.removeIf([](const PopUp& other) { return !other.view; });
    open.all.append(entry);
    stage->addEventListener(PointerEvent::Down, { &open, &OpenPopUps::pressed }, Capture::Yes);
    layer->addChild(popup);
}

void remove(DisplayObject* popup)
{
    PopUp* found = OpenPopUps::instance().find(popup);
    if (!popup || !found)
        return;
    const PopUp entry = *found;
    OpenPopUps::instance().all.removeIf([popup](const PopUp& other) { return other.view == popup; });
    if (entry.shield) {
        entry.shield->uncover();
        entry.shield->removeFromParent();
    }
    popup->removeFromParent();
}

void center(DisplayObject* popup)
{
    const PopUp* entry = OpenPopUps::instance().find(popup);
    if (!popup || !entry || !popup->parent())
        return;
    if (auto* component = as<Component>(popup))
        component->validateNow();
    const DisplayObject* around = entry->parent ? entry->parent.get() : popup->stage();
    const QPointF middle = around->mapTo(popup->parent(), { around->width() / 2, around->height() / 2 });
    popup->move(std::floor(middle.x() - popup->width() / 2), std::floor(middle.y() - popup->height() / 2));
}

void bringToFront(DisplayObject* popup)
{
    const PopUp* entry = OpenPopUps::instance().find(popup);
    if (!popup || !entry || !popup->parent())
        return;
    const int last = popup->parent()->childCount() - 1;
    if (entry->shield)
        popup->parent()->setChildIndex(entry->shield, last);
    popup->parent()->setChildIndex(popup, last);
}

bool isOpen(const DisplayObject* popup)
{
    return popup && OpenPopUps::instance().find(popup);
}

} // namespace popups

} // namespace rillex
