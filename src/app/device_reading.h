#pragma once

#include "app/hive_command.h"
#include "runtime/time/timer.h"

namespace rillex {
class DisplayObject;
}

namespace rillex::app {

// Something that the device service knows, for the view that shows it. Until the service tells it, it is asked again: after
// 6 seconds, after 12, and then every 20, but not while nobody looks. It belongs to the view, and ends with it: nothing is told
// any more, and a request under way is taken back.
//
//     _state.start(this, u"getDeviceCommand.php"_s, { { u"deviceID"_s, id } }, { this, &MotorGalleryListItem::stateCame });
class DeviceReading {
public:
    DeviceReading() = default;
    ~DeviceReading() { stop(); }
    DeviceReading(const DeviceReading&) = delete;
    DeviceReading& operator=(const DeviceReading&) = delete;

    // Takes the place of what was asked before. What the service tells is a list, its "results"; an empty one is an answer too.
    // Each reply without one, and each request without a reply, is a failure.
    void start(const DisplayObject* viewer, const QString& command, const Form& parameters, const Callback<const Ref<List>&>& told,
        const Callback<>& failed = {});
    // What came may change: it is read again in five minutes, or in a while where it was not the last word.
    enum class LastWord { No, Yes };
    void askAgain(LastWord came = LastWord::No);
    void stop();

    inline static const QString FAILED_NOTE = u"The service doesn't answer. It is asked again."_s; // for people, in place of what fails to come

private:
    void ask();
    void askAfterPause();
    void answered(const Value& reply);
    void askAfterFailure();

    Weak<const DisplayObject> _viewer;
    QString _command;
    Form _parameters;
    Callback<const Ref<List>&> _told;
    Callback<> _failed;
    Ref<HiveCommand> _request;
    Timer _next;
    LastWord _came = LastWord::No;
    int _pauses = 0; // so far
};

} // namespace rillex::app
