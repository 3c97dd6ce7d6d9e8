/*
 * Sends one command over HTTP and turns what comes back into events. execute hands the request
 * over with a callback that holds the command, while the command holds its transfer only weakly,
 * so the two don't keep each other alive. Progress is told while bytes arrive; answered then
 * parses the reply and dispatches a result or a fault.
 */
#include "app/hive_command.h"

#include "presentation/model/jq_model.h"
#include "runtime/object/json.h"
#include "runtime/object/log.h"
#include "suite/constants/jw_event_constants.h"
#include "suite/requests/time_stamp.h"
#include "suite/requests/ui_event.h"

namespace rillex::app {

using suite::UIEvent;

void HiveCommand::execute()
{
    addParam(u"v"_s, suite::TimeStamp::getTimeStamp());
    // Only a command whose name begins with a small "get" counts as reading; any other is sent as
    // one that changes something.
    const HttpRequest request {
        .address = presentation::JQModel::instance().strBaseURL + commandBase + command,
        .variables = data,
        .method = urlRequestMethod,
        .effect = command.startsWith(u"get"_s) ? Effect::Reads : Effect::Changes,
        .isPatient = command == u"getDeviceCommand.php"_s, // a long list has one for each row
        .idleSeconds = idleSeconds,
        .longestSeconds = longestSeconds,
    };
    _transfer = sendRequest(request, [self = Ref(this)](const HttpReply& reply) { self->answered(reply); }, { this, &HiveCommand::progressed });
}

void HiveCommand::cancel()
{
    // The transfer may be gone already, or never have begun; then there is nothing to cancel.
    if (const Ref<HttpTransfer> transfer = _transfer.lock())
        transfer->cancel();
}

void HiveCommand::answered(const HttpReply& reply)
{
    if (reply.isFault()) {
        log(u"%1: %2"_s.arg(command, reply.fault));
        dispatch<UIEvent>(suite::JWEventConstants::EVENT_REQ_FAULT);
        return;
    }
    const QString text = reply.text();
    const bool isReadable = parse(text);
    if (!isReadable)
        log(u"%1: the reply can't be read (status %2)"_s.arg(command).arg(reply.status));
    else if (const Value status = _resultObject[u"status"_s]; !status.isNone() && status.toText() != u"0"_s)
        log(u"%1: refused. %2"_s.arg(command, _resultObject[u"message"_s].toText()).trimmed());
    // A refusal was only logged above and still goes out as a result. An unreadable reply skips
    // that event and becomes a fault at once.
    if (!isReadable || dispatch<UIEvent>(suite::JWEventConstants::EVENT_REQ_RESULT, _resultObject).listenerFailed)
        dispatch<UIEvent>(suite::JWEventConstants::EVENT_REQ_FAULT, text);
}

bool HiveCommand::parse(const QString& reply)
{
    if (!resultIsJSON) {
        const Xml xml = tryParseXml(reply);
        if (xml)
            _resultObject = xml;
        return bool(xml);
    }
    const auto json = parseJson(reply);
    // A reply that can't be parsed leaves the previous result in place.
    if (json)
        _resultObject = *json;
    return json.has_value();
}

void HiveCommand::progressed(const HttpProgress& progress)
{
    if (progress.received > 0)
        dispatch<UIEvent>(EVENT_PROGRESS, record({ { u"bytesLoaded"_s, progress.received }, { u"bytesTotal"_s, progress.toReceive } }));
}

} // namespace rillex::app
