#include "suite/requests/ui_event.h"

namespace rillex::suite {

Value dataOf(const Event& event)
{
    const auto* carrier = as<DataEvent>(&event);
    return carrier ? carrier->data : Value();
}

void listenOnce(EventDispatcher& source, const QStringList& types, const EventListener& listener)
{
    source.removeEventListenersOf(listener.owner());
    for (const QString& type : types) {
        source.addEventListener(type, { listener.owner(), [&source, listener](Event& event) {
                                           source.removeEventListenersOf(listener.owner());
                                           listener(event);
                                       } });
    }
}

} // namespace rillex::suite
