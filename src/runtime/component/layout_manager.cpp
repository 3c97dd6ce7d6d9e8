/*
 * Collects invalidated components and brings them up to date in three passes: properties, sizes,
 * display lists. add queues a component and asks for a frame; in the layout step validate repeats
 * the passes until none finds work, and finish takes the components off the queue and reports
 * completion. Flags on each component say which passes it needs.
 */
#include "runtime/component/layout_manager.h"

#include "runtime/object/log.h"
#include "runtime/time/frames.h"

namespace rillex {

// Components that change each other's size settle within a few rounds. More than this means that they never will.
static constexpr int mostRounds = 100;

LayoutManager& LayoutManager::instance()
{
    static LayoutManager manager;
    return manager;
}

LayoutManager::LayoutManager() : _frames(make<Object>())
{
    Frames::add(FrameStep::Layout, { _frames.get(), [this](double) { validate(); } });
}

void LayoutManager::add(Component* component)
{
    // The mark on the component mirrors its place in the list, so it is queued once however often
    // it is invalidated.
    if (!std::exchange(component->_pending, true))
        _pending.append(component);
    Frames::request();
}

QList<Ref<Component>> LayoutManager::invalidComponents(bool Component::* flag, bool outermostFirst, const Component* within)
{
    QList<std::pair<int, Ref<Component>>> found;
    for (const Weak<Component>& pending : std::as_const(_pending)) {
        Component* component = pending.get();
        if (component && component->*flag && component->_initialized && (!within || component->isWithin(within)))
            found.append({ component->depth(), component });
    }
    // Depths 3, 1, 2 become 1, 2, 3 for properties and display lists, and 3, 2, 1 for measuring,
    // where a parent needs the sizes of its children first.
    std::stable_sort(found.begin(), found.end(),
        [outermostFirst](const auto& one, const auto& other) { return outermostFirst ? one.first < other.first : one.first > other.first; });
    QList<Ref<Component>> components;
    for (const auto& [depth, component] : std::as_const(found))
        components.append(component);
    return components;
}

bool LayoutManager::commitProperties(const Component* within)
{
    const auto components = invalidComponents(&Component::_propertiesInvalid, true, within);
    for (const Ref<Component>& component : components) {
        // Cleared before the call, so that a component that invalidates itself inside is found in
        // the next round. Tested again because an earlier call in this loop may have validated it
        // already.
        if (std::exchange(component->_propertiesInvalid, false))
            component->commitProperties();
    }
    return !components.isEmpty();
}

bool LayoutManager::measure(const Component* within)
{
    const auto components = invalidComponents(&Component::_sizeInvalid, false, within);
    for (const Ref<Component>& component : components) {
        if (!std::exchange(component->_sizeInvalid, false))
            continue;
        const QSizeF former(component->preferredWidth(), component->preferredHeight());
        component->measure();
        const QSizeF preferred(component->preferredWidth(), component->preferredHeight());
        if (!component->_sizedByParent)
            component->resizeTo(preferred.width(), preferred.height());
        // Only a changed preferred size goes up, so the climb ends at the first level that stays
        // the same.
        if (preferred != former)
            component->invalidateParent();
    }
    return !components.isEmpty();
}

bool LayoutManager::updateDisplayLists(const Component* within)
{
    const auto components = invalidComponents(&Component::_displayListInvalid, true, within);
    for (const Ref<Component>& component : components) {
        if (std::exchange(component->_displayListInvalid, false))
            component->updateDisplayList(component->width(), component->height());
    }
    return !components.isEmpty();
}

void LayoutManager::validate(Component* within)
{
    if (_pending.isEmpty())
        return;
    // Holds the component while callbacks run, which may remove it from its parent.
    const Ref<Component> alive = within;
    // The chain stops at the first pass that had work. New sizes thus lead back to
    // commitProperties, and display lists wait until no properties or sizes are left to do.
    for (int round = 0; commitProperties(within) || measure(within) || updateDisplayLists(within); ++round) {
        if (round == mostRounds) {
            log(u"The layout does not settle"_s);
            break;
        }
    }
    finish(within);
}

void LayoutManager::finish(const Component* within)
{
    QList<Ref<Component>> done;
    _pending.removeIf([&](const Weak<Component>& pending) {
        Component* component = pending.get();
        if (!component)
            return true;
        if (!component->_initialized || (within && !component->isWithin(within)))
            return false;
        component->_pending = false;
        done.append(component);
        return true;
    });
    // Sent after removeIf has ended and the marks are cleared, so that listeners can invalidate
    // components and queue them again.
    for (const Ref<Component>& component : done) {
        if (!std::exchange(component->_complete, true))
            component->dispatch(Component::CreationComplete);
        component->dispatch(Component::UpdateComplete);
    }
}

} // namespace rillex
