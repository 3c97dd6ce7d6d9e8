/*
 * Calls the listeners along the chain from an event's target to its outermost ancestor, and sends
 * broadcasts to the dispatchers that have joined them. dispatchEvent fixes the chain first, then
 * calls notify on each ancestor to capture, twice on the target and, if the event bubbles, on each
 * ancestor again. The entries are shared between a dispatcher's table and the copy that notify
 * walks, so that a removal reaches a walk under way. Adding and removing listeners also maintains
 * the global broadcast lists.
 */
#include "runtime/event/event_dispatcher.h"

#include "runtime/event/event_observer.h"
#include "runtime/object/log.h"

#include <vector>

namespace rillex {

namespace {

struct Broadcasts {
    // No keys are added later, so a type other than these three can't be joined. The weak
    // references keep no dispatcher alive.
    QHash<QString, QList<Weak<EventDispatcher>>> dispatchers { { Event::EnterFrame, {} }, { Event::Activate, {} }, { Event::Deactivate, {} } };
    Callback<const QString&> demand;
};

Broadcasts& broadcasts()
{
    static Broadcasts all;
    return all;
}

void joinBroadcast(const QString& type, EventDispatcher* dispatcher)
{
    const auto found = broadcasts().dispatchers.find(type);
    if (found == broadcasts().dispatchers.end())
        return;
    // Once per dispatcher, however many listeners it has, or one broadcast would reach it several
    // times.
    if (!found->contains(Weak<EventDispatcher>(dispatcher)))
        found->append(dispatcher);
    broadcasts().demand(type);
}

void leaveBroadcast(const QString& type, EventDispatcher* dispatcher)
{
    const auto found = broadcasts().dispatchers.find(type);
    if (found != broadcasts().dispatchers.end())
        found->removeIf([dispatcher](const auto& other) { return !other || other == dispatcher; });
}

} // namespace

EventDispatcher::EventDispatcher() = default;
EventDispatcher::~EventDispatcher() = default;

void EventDispatcher::addEventListener(const QString& type, const EventListener& listener, Capture capture)
{
    if (!listener)
        return;
    // Without a table, isHeard can pass this dispatcher by. Once made, the table stays, even when
    // its last entry goes.
    if (!_listeners)
        _listeners = std::make_unique<QHash<QString, Entries>>();
    Entries& entries = (*_listeners)[type];
    entries.removeIf([](const auto& entry) { return !entry->listener; });
    // The same listener can be there twice, once capturing and once not.
    for (const auto& entry : std::as_const(entries)) {
        if (entry->capture == capture && entry->listener == listener)
            return;
    }
    entries.append(std::make_shared<Entry>(Entry { listener, capture }));
    joinBroadcast(type, this);
}

void EventDispatcher::removeEventListener(const QString& type, const EventListener& listener, Capture capture)
{
    if (!_listeners)
        return;
    const auto found = _listeners->find(type);
    if (found == _listeners->end())
        return;
    found->removeIf([&](const auto& entry) {
        const bool meant = entry->capture == capture && entry->listener == listener;
        // A notify under way has this entry in its own copy of the list, and skips it by this
        // flag.
        entry->removed |= meant;
        return meant;
    });
    if (found->isEmpty()) {
        _listeners->erase(found);
        leaveBroadcast(type, this);
    }
}

void EventDispatcher::removeEventListenersOf(const Object* owner)
{
    if (!_listeners)
        return;
    for (auto entries = _listeners->begin(); entries != _listeners->end();) {
        entries->removeIf([owner](const auto& entry) {
            const bool meant = entry->listener.owner() == owner;
            entry->removed |= meant;
            return meant;
        });
        if (entries->isEmpty()) {
            // Before the erase, which destroys the key.
            leaveBroadcast(entries.key(), this);
            entries = _listeners->erase(entries);
        } else {
            ++entries;
        }
    }
}

bool EventDispatcher::hasEventListener(const QString& type) const
{
    if (!_listeners)
        return false;
    const auto found = _listeners->constFind(type);
    // An entry can outlast its listener, so a list that isn't empty doesn't prove that somebody
    // listens.
    return found != _listeners->cend() && std::any_of(found->cbegin(), found->cend(), [](const auto& entry) { return bool(entry->listener); });
}

static EventObserver& observer()
{
    static auto* const current = new EventObserver; // outlives every dispatcher
    return *current;
}

void observeEvents(const EventObserver& newObserver)
{
    observer() = newObserver;
}

void EventDispatcher::notify(Event& event, EventPhase phase, Capture capture, DispatchResult& result)
{
    // Read once per call: after stopPropagation the rest of this list still runs, and the calls
    // that follow return here.
    if (event._stopped)
        return;
    // Comes before the look at the table, so that dispatchers without listeners are observed too.
    // Leaving out the capture calls keeps it to once per dispatcher.
    if (observer() && capture == Capture::No)
        observer()(*this, event);
    if (!_listeners)
        return;
    const Entries entries = _listeners->value(event.type()); // listeners come and go while it is told
    if (entries.isEmpty())
        return;
    event._phase = phase;
    event._currentTarget = this;
    for (const auto& entry : entries) {
        if (entry->removed || entry->capture != capture)
            continue;
        try {
            entry->listener(event);
        } catch (const std::exception& error) {
            log(u"Error in a listener for \"%1\" of %2: %3"_s.arg(event.type(), className(), QString::fromUtf8(error.what())));
            result.listenerFailed = true;
        }
        if (event._stoppedAtOnce)
            return;
    }
}

// Looks for the nearest dispatcher with a table, whatever types are in it, so true means only that
// somebody may hear.
bool EventDispatcher::isHeard() const
{
    const EventDispatcher* dispatcher = this;
    while (dispatcher && !dispatcher->_listeners)
        dispatcher = dispatcher->eventParent();
    return dispatcher != nullptr || observer();
}

DispatchResult EventDispatcher::dispatchEvent(const Ref<Event>& sent)
{
    // An event that was sent before goes out again as a copy.
    const Ref<Event> event = sent->_sent ? sent->clone() : sent;
    // Set before the early return, so an event that nobody heard is also copied when it is sent
    // again.
    event->_sent = true;
    event->_target = this;

    if (!isHeard()) // as most of what happens while a tree is built
        return {};

    // The target and its ancestors stay alive, and in this order, whatever the listeners do.
    const Ref<EventDispatcher> alive = this;
    // Nearest first. For a button in a panel on a stage it holds panel, stage: read backwards to
    // capture (stage, panel) and forwards to bubble (panel, stage).
    std::vector<Ref<EventDispatcher>> ancestors;
    for (EventDispatcher* parent = eventParent(); parent; parent = parent->eventParent())
        ancestors.emplace_back(parent);

    DispatchResult result;
    for (auto ancestor = ancestors.rbegin(); ancestor != ancestors.rend(); ++ancestor)
        (*ancestor)->notify(*event, EventPhase::Capture, Capture::Yes, result);
    notify(*event, EventPhase::Target, Capture::Yes, result);
    notify(*event, EventPhase::Target, Capture::No, result);
    if (event->bubbles()) {
        for (const Ref<EventDispatcher>& ancestor : ancestors)
            ancestor->notify(*event, EventPhase::Bubble, Capture::No, result);
    }
    event->_currentTarget = nullptr;
    result.defaultPrevented = event->isDefaultPrevented();
    return result;
}

DispatchResult broadcast(const QString& type)
{
    DispatchResult result;
    // A copy, since listeners may join or leave the broadcast while it runs.
    const auto dispatchers = broadcasts().dispatchers.value(type);
    for (const Weak<EventDispatcher>& dispatcher : dispatchers) {
        if (const Ref<EventDispatcher> alive = dispatcher.lock())
            result.listenerFailed |= alive->dispatch(type).listenerFailed;
    }
    return result;
}

bool isBroadcastAwaited(const QString& type)
{
    const auto dispatchers = broadcasts().dispatchers.value(type);
    // A dispatcher stays in the list when its listeners end with their owners, so each is asked.
    return std::any_of(
        dispatchers.cbegin(), dispatchers.cend(), [&](const auto& dispatcher) { return dispatcher && dispatcher->hasEventListener(type); });
}

// Types that were joined earlier aren't reported to the new callback; isBroadcastAwaited tells
// about those.
void setBroadcastDemand(const Callback<const QString&>& demand)
{
    broadcasts().demand = demand;
}

} // namespace rillex
