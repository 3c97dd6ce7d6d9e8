#include "app/device_reading.h"

#include "app/device_service.h"
#include "runtime/display/stage.h"
#include "suite/constants/jw_event_constants.h"
#include "suite/requests/ui_event.h"

namespace rillex::app {

static constexpr std::array pauses { 6000.0, 12'000.0, 20'000.0 }; // the last one again and again
static constexpr double pauseAfterLastWord = 300'000; // also when the next request fails: a community has hundreds of motors

void DeviceReading::start(
    const DisplayObject* viewer, const QString& command, const Form& parameters, const Callback<const Ref<List>&>& told, const Callback<>& failed)
{
    stop();
    _viewer = viewer;
    _command = command;
    _parameters = parameters;
    _told = told;
    _failed = failed;
    _came = LastWord::No;
    _pauses = 0;
    ask();
}

void DeviceReading::stop()
{
    _next.stop();
    if (const Ref<HiveCommand> request = std::exchange(_request, {})) {
        request->removeEventListenersOf(request);
        request->cancel();
    }
}

void DeviceReading::ask()
{
    using suite::JWEventConstants::EVENT_REQ_FAULT;
    using suite::JWEventConstants::EVENT_REQ_RESULT;

    stop();
    _request = deviceCommand(_command, _parameters);
    _request->longestSeconds = 600; // a month of a whole community, on a slow line
    HiveCommand* request = _request;
    request->addEventListener(EVENT_REQ_RESULT, { request, [this](Event& event) { answered(static_cast<suite::UIEvent&>(event).data); } });
    request->addEventListener(EVENT_REQ_FAULT, { request, [this](Event&) { askAfterFailure(); } });
    request->execute();
}

// The view may be gone after each call of one of its methods, and this reading with it.
void DeviceReading::answered(const Value& reply)
{
    const Ref<List> results = reply[u"results"_s].as<List>();
    const bool isRefused = !reply[u"status"_s].isNone() && !isAccepted(reply);
    if (!results || isRefused)
        return askAfterFailure();
    const auto told = _told;
    told(results);
}

void DeviceReading::askAfterFailure()
{
    askAfterPause();
    const auto failed = _failed;
    failed();
}

void DeviceReading::askAgain(LastWord came)
{
    _came = came;
    askAfterPause();
}

void DeviceReading::askAfterPause()
{
    const double pause = _came == LastWord::Yes ? pauseAfterLastWord : pauses[std::min<size_t>(_pauses++, pauses.size() - 1)];
    _next.start(pause, [this] {
        const bool isSeen = !_viewer || !_viewer->stage() || !_viewer->stage()->isHidden;
        isSeen ? ask() : askAfterPause();
    });
}

} // namespace rillex::app
