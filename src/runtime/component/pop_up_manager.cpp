/*
 * Keeps the list of open pop-ups and puts them, with a shield beneath each modal one, on the
 * stage's pop-up layer. popups::add() sets the owner, lays the shield, registers the entry and
 * then shows the view. Closing by popups::remove(), or by taking the view off its parent, ends in
 * forget(), which drops the shield and hands the focus back. Tab scope and blur are worked out
 * from the whole list whenever an entry comes or goes. One list serves all stages, so its users
 * compare stages before they act.
 */
#include "runtime/component/pop_up_manager.h"

#include "runtime/component/layers.h"

namespace rillex {

namespace {

// Dims what lies beneath a modal pop-up, and takes the pointer there.
class Shield : public Sprite {
public:
    // The styles are read once, here; a style that isn't set leaves the default below. A view that
    // isn't a Component comes as null and gets the defaults.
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

    double blur() const { return _blur; }

    // Call it once the shield is on the stage, as draw() takes its size from there.
    void cover(Stage& stage)
    {
        stage.addEventListener(Event::Resize, { this, &Shield::draw });
        draw();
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
};

struct PopUp {
    Weak<DisplayObject> view;
    Weak<DisplayObject> parent;
    Ref<Shield> shield {};                  // of a modal one
    Weak<InteractiveObject> formerFocus {}; // it gets the keyboard back
};

class OpenPopUps : public Object {
public:
    QList<PopUp> all; // from back to front

    static OpenPopUps& instance()
    {
        static const auto open = make<OpenPopUps>();
        return *open;
    }

    // The pointer leads into the list, so it holds only until an entry is added or removed.
    PopUp* find(const DisplayObject* view)
    {
        const auto found = std::find_if(all.begin(), all.end(), [view](const PopUp& popup) { return popup.view == view; });
        return found == all.end() ? nullptr : &*found;
    }

    void add(PopUp popup, Stage& stage)
    {
        popup.view->addEventListener(Event::Removed, { this, &OpenPopUps::left });
        // A modal pop-up takes the keyboard from whatever had it. The former holder is noted
        // first, because setFocus(nullptr) wipes it out.
        if (popup.shield && stage.focus()) {
            popup.formerFocus = stage.focus();
            stage.setFocus(nullptr);
        }
        all.append(popup);
        coverApplication(stage);
    }

    void forget(const DisplayObject* view)
    {
        const PopUp* found = find(view);
        if (!found)
            return;
        // A copy, since removeIf() would leave the found pointer dangling. With the entry gone
        // first, a second call for the same view finds nothing and returns.
        const PopUp popup = *found;
        all.removeIf([view](const PopUp& other) { return other.view == view; });
        Stage* stage = view->stage();
        if (!popup.shield || !stage)
            return;
        popup.shield->removeFromParent();
        coverApplication(*stage);
        const InteractiveObject* focus = stage->focus();
        // The focus goes back only if its former holder is still on this stage and nobody outside
        // the closing view has taken it meanwhile.
        if (popup.formerFocus && popup.formerFocus->stage() == stage && (!focus || focus->isWithin(view)))
            stage->setFocus(popup.formerFocus.get());
    }

    // Presses are told from the topmost pop-up down to the first modal one, which keeps them from the others.
    void pressed(PointerEvent& event)
    {
        // Walks a copy, because a listener may close pop-ups while it is told. Those that have
        // gone fail the stage check below and are passed over. With a menu over a modal dialog
        // over a panel, a press in the dialog tells the menu, and the panel hears nothing.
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

    // The topmost modal pop-up keeps the tab key to itself; the strongest blur that any of them wants is what shows.
    void coverApplication(Stage& stage)
    {
        double blur = 0;
        Sprite* top = nullptr;
        for (const PopUp& popup : std::as_const(all)) {
            if (!popup.shield || popup.shield->stage() != &stage)
                continue;
            blur = std::max(blur, popup.shield->blur());
            // The list runs from back to front, so the last match is the topmost. Blurs of 3 and 5
            // show as 5, and go back to 3 when the second pop-up closes.
            top = as<Sprite>(popup.view.get());
        }
        stage.setTabScope(top);

        // Former blurs are taken off before new ones are put on; otherwise the children would
        // still have filters and be skipped below.
        for (const Weak<DisplayObject>& object : std::exchange(_blurred, {})) {
            if (object)
                object->setFilters({});
        }
        if (!(blur > 0))
            return;
        const Sprite* layers[] = { popUpLayer(stage), topLayer(stage) };
        for (const Ref<DisplayObject>& child : stage.children()) {
            // The pop-ups themselves must stay sharp. A child with filters of its own is left
            // alone, because taking the blur off clears the whole filter list.
            if (child == layers[0] || child == layers[1] || !child->filters().isEmpty())
                continue;
            child->setFilters({ BlurFilter { blur, blur, 2 } });
            _blurred.append(child);
        }
    }

private:
    // However a pop-up goes, its shield must not stay behind.
    void left(Event& event)
    {
        // Removed events from things inside the pop-up have another target and don't close it.
        if (event.target() == event.currentTarget())
            forget(event.targetAs<DisplayObject>());
    }

    // A pop-up that was opened from another one counts as part of it.
    static bool isInside(const DisplayObject* object, const DisplayObject* view)
    {
        // Climbs by owner() where it can, because popups::add() makes the opener the owner. By
        // parent() alone, the way from a nested pop-up would lead to the layer and miss the
        // opener.
        while (object && object != view) {
            const auto* component = as<Component>(object);
            object = component ? component->owner() : object->parent();
        }
        return object != nullptr;
    }

    QList<Weak<DisplayObject>> _blurred;
};

} // namespace

namespace popups {

void add(const Ref<DisplayObject>& popup, DisplayObject* parent, Modal modal)
{
    Stage* stage = parent ? parent->stage() : nullptr;
    if (!popup || !stage || isOpen(popup))
        return;
    // Must come before the entry is registered, or the Removed event would forget the pop-up at
    // once.
    popup->removeFromParent();
    Sprite* layer = popUpLayer(*stage);
    auto* component = as<Component>(popup.get());
    if (component)
        component->setOwner(parent);

    PopUp entry { popup, parent };
    if (modal == Modal::Yes) {
        entry.shield = make<Shield>(component);
        // The shield goes on the layer before the pop-up and so lies beneath it. It must also be
        // on the stage before open.add(), which counts only shields found there.
        layer->addChild(entry.shield);
        entry.shield->cover(*stage);
    }
    OpenPopUps& open = OpenPopUps::instance();
    stage->addEventListener(PointerEvent::Down, { &open, &OpenPopUps::pressed }, Capture::Yes);
    open.add(entry, *stage);
    layer->addChild(popup);
}

void remove(DisplayObject* popup)
{
    if (!isOpen(popup))
        return;
    // The layer may hold the last reference, and the view is still needed after forget().
    const Ref<DisplayObject> alive = popup;
    // Runs while the view is still on the stage, which forget() needs to restore the focus and the
    // blur. The Removed event that follows finds no entry.
    OpenPopUps::instance().forget(popup);
    popup->removeFromParent();
}

void center(DisplayObject* popup)
{
    if (auto* component = as<Component>(popup))
        component->validateNow(); // popups may open and close meanwhile
    // Looked up after validation, which may have changed the list and moved its entries.
    const PopUp* entry = OpenPopUps::instance().find(popup);
    if (!popup || !entry || !popup->parent())
        return;
    const DisplayObject* around = entry->parent ? entry->parent.get() : popup->stage();
    const QPointF middle = around->mapTo(popup->parent(), { around->width() / 2, around->height() / 2 });
    // Whole pixels keep edges sharp: a view 301 wide around a middle of 400 goes to floor(249.5) =
    // 249.
    popup->move(std::floor(middle.x() - popup->width() / 2), std::floor(middle.y() - popup->height() / 2));
}

bool isOpen(const DisplayObject* popup)
{
    return popup && OpenPopUps::instance().find(popup);
}

} // namespace popups

} // namespace rillex
