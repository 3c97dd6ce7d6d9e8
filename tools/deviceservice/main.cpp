// A stand-in for the device service, on this machine only: it speaks the application's commands over HTTP and invents the
// devices behind them.

#include "household.h"

#include "runtime/object/json.h"
#include "standin/server.h"

#include <QCoreApplication>

using namespace rillex;

namespace {

// Answers requests out of one household, which is created with the service and so keeps what
// changes in it from one request to the next.
class DeviceService : public Service {
public:
    explicit DeviceService(const QString& folder) : _household(folder) {}

    Response answer(const Request& request) override
    {
        if (request.path == u"/contact/"_s)
            return { "This is the sample household; a real service has its contact page here.", "text/plain" };
        // The whole path has to be "/rilldynamic/" and the command's name. Any other path gets the
        // 404 below without the household being asked, and an empty reply from the household ends
        // in the same 404.
        const bool isKnown = request.path == u"/rilldynamic/"_s + request.command;
        const std::optional<Value> reply = isKnown ? _household.answer(request.command, request.parameters) : std::nullopt;
        return reply ? json(*reply) : Response { "Unknown command", "text/plain", 404 };
    }

    Response refusal(const QString&) const override
    {
        // The refusal is told in the body, by status 1 and success 0; unlike the 404 above, no
        // HTTP status is set here.
        return json(record({ { u"status"_s, 1 }, { u"success"_s, 0 }, { u"message"_s, u"Refused for a test"_s } }));
    }

private:
    static Response json(const Value& reply) { return { toJson(reply).toUtf8(), "application/json" }; }

    Household _household;
};

} // namespace

int main(int argc, char** argv)
{
    const QCoreApplication application(argc, argv);
    return Server::run(u"Stands in for the device service, on this machine only."_s,
        [](const QString& folder, const Server&) { return std::make_unique<DeviceService>(folder); });
}
