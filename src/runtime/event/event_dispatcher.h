#pragma once

#include "runtime/event/event.h"
#include "runtime/object/callback.h"

#include <memory>

namespace rillex {

using EventListener = Callback<Event&>;

enum class Capture { No, Yes };

struct DispatchResult {
    bool defaultPrevented = false;
    bool listenerFailed = false; // an error was thrown; it has been logged, and the other listeners ran
};

// Tells its listeners, and those of its parents, what happens to it.
//
//     button->addEventListener(Event::Change, { this, &Page::buttonChanged });
//
// Listeners run at once, in the order in which they were added, and end with their owner. One that is added twice
// counts once; one that is removed while an event is under way is not called any more. Those that capture run before
// all others, from the outermost ancestor down to the target itself.
class EventDispatcher : public Object {
public:
    EventDispatcher();
    ~EventDispatcher() override;

    void addEventListener(const QString& type, const EventListener& listener, Capture capture = Capture::No);
    void removeEventListener(const QString& type, const EventListener& listener, Capture capture = Capture::No);
    void removeEventListenersOf(const Object* owner);
    bool hasEventListener(const QString& type) const;

    DispatchResult dispatchEvent(const Ref<Event>& event);
    template <std::derived_from<Event> T = Event, typename... Arguments>
    DispatchResult dispatch(Arguments&&... arguments)
    {
        if (!isHeard())
            return {};
        return dispatchEvent(make<T>(std::forward<Arguments>(arguments)...));
    }

protected:
    // Where events climb to.
    virtual EventDispatcher* eventParent() const { return nullptr; }

private:
    struct Entry {
        EventListener listener;
        Capture capture;
        bool removed = false;
    };
    using Entries = QList<std::shared_ptr<Entry>>;

    bool isHeard() const; // most of what happens while a tree is built isn't
    void notify(Event& event, EventPhase phase, Capture capture, DispatchResult& result);

    std::unique_ptr<QHash<QString, Entries>> _listeners;
};

// Some events concern everybody, displayed or not: the frames, and the application's coming and going.
// Dispatchers with a listener for such a type get it directly, without phases.
DispatchResult broadcast(const QString& type);
bool isBroadcastAwaited(const QString& type);

// Called when somebody begins to listen for a broadcast; what sends frames wakes up by it.
void setBroadcastDemand(const Callback<const QString&>& demand);

} // namespace rillex
