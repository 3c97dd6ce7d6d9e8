/*
 * Finds the address of the service, and makes and sends the commands to it. deviceCommand only
 * fills in a request, for callers that want to set more or listen themselves; askDeviceService
 * builds on it, adds the two listeners and executes it. A reply in which the service refuses still
 * goes to the first callback, which can tell by isAccepted.
 */
#include "app/device_service.h"

#include "runtime/object/error.h"
#include "runtime/storage/settings.h"
#include "suite/constants/jw_event_constants.h"
#include "suite/requests/ui_event.h"

namespace rillex::app {

QString deviceServiceAddress()
{
    QString address = setting(u"service"_s);
    if (address.isEmpty())
        throw Error(u"The address of the device service is missing: start with --service https://..., or set RILLEX_SERVICE"_s);
    if (!isSafeAddress(address))
        throw Error(u"The address of the device service must begin with https"_s);
    // Commands bring their own "/" in front, so all of those at the end are cut, not just one.
    while (address.endsWith(u'/'))
        address.chop(1);
    return address;
}

Ref<HiveCommand> deviceCommand(const QString& command, const Form& parameters)
{
    const auto request = make<HiveCommand>();
    request->commandBase = u"/rilldynamic/"_s;
    request->command = command;
    request->data = parameters;
    return request;
}

Ref<HiveCommand> askDeviceService(const QString& command, const Form& parameters, const Callback<const Value&>& answered, const Callback<>& failed)
{
    using suite::JWEventConstants::EVENT_REQ_FAULT;
    using suite::JWEventConstants::EVENT_REQ_RESULT;

    const auto request = deviceCommand(command, parameters);
    // The listeners capture a plain pointer: a counted one, kept inside the command's own
    // listeners, would hold the command forever.
    HiveCommand* sender = request;
    request->addEventListener(EVENT_REQ_RESULT, { sender, [sender, answered](Event& event) {
                                                     sender->removeEventListenersOf(
                                                         sender); // a listener that fails over the reply is not told of a fault as well
                                                     answered(static_cast<suite::UIEvent&>(event).data);
                                                 } });
    request->addEventListener(EVENT_REQ_FAULT, { sender, [failed](Event&) { failed(); } });
    request->execute();
    return request;
}

bool isAccepted(const Value& reply)
{
    return reply[u"status"_s].toText() == u"0"_s;
}

} // namespace rillex::app
