#include "app/device_service.h"

#include "runtime/object/error.h"
#include "runtime/storage/settings.h"

namespace rillex::app {

QString deviceServiceAddress()
{
    QString address = setting(u"service"_s);
    if (address.isEmpty())
        throw Error(u"The address of the device service is missing: start with --service https://..., or set RILLEX_SERVICE"_s);
    if (!isSafeAddress(address))
        throw Error(u"The address of the device service must begin with https"_s);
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

} // namespace rillex::app
