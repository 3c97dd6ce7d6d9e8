#pragma once

#include "runtime/event/event_dispatcher.h"
#include "runtime/net/http.h"

namespace rillex::app {

// One request to the device service, in JSON. It is answered by one of two events, both a UIEvent:
// - JWEventConstants::EVENT_REQ_RESULT with the parsed reply, which may well say that the service refused;
// - JWEventConstants::EVENT_REQ_FAULT with the raw text when that is no JSON or a listener failed over it, and without data
//   when no answer came.
// It keeps itself alive until then, so nobody has to hold it.
//
//     const auto command = deviceCommand(u"getDevices.php"_s, { { u"userID"_s, userId } });
//     command->addEventListener(JWEventConstants::EVENT_REQ_RESULT, { this, &DashBoardScreen::devicesLoaded });
//     command->addEventListener(JWEventConstants::EVENT_REQ_FAULT, { this, &DashBoardScreen::devicesFailed });
//     command->execute();
class HiveCommand : public EventDispatcher {
public:
    QString id; // the sender's own mark
    QString command;
    QString commandBase = u"/Rill/"_s; // between the service's address and the command
    Form data;
    void addParam(const QString& name, const Value& value) { data.set(name, value); }
    HttpMethod urlRequestMethod = HttpMethod::Get;
    bool resultIsJSON = true; // else XML
    int idleSeconds = 30; // that it waits for a service that stays silent
    int longestSeconds = 60; // for one that sends a byte now and then
    QString progressMessage = u"Processing.."_s; // for a sender that shows one

    void execute();
    void cancel(); // nothing comes from here on
    const Value& resultObject() const { return _resultObject; } // the latest reply that could be parsed

    inline static const QString EVENT_PROGRESS = u"progress"_s; // { bytesLoaded, bytesTotal }

private:
    void answered(const HttpReply& reply);
    void progressed(const HttpProgress& progress);
    bool parse(const QString& reply);

    Weak<HttpTransfer> _transfer;
    Value _resultObject;
};

} // namespace rillex::app
