#pragma once

#include "runtime/event/event_dispatcher.h"
#include "suite/requests/ui_event.h"

namespace rillex::suite {

// Shows the save dialog of a store build, whose sandbox keeps the application from opening one itself. Such a build
// registers its own class as SaveDataMac::extensionId. It reports by StatusEvent, a UIEvent with { code, path }.
class SaveExtension : public EventDispatcher {
public:
    virtual Value call(const QString& function, const QString& argument) = 0;

    inline static const QString StatusEvent = u"status"_s;
};

// Asks for one file at a time, and passes on the status that tells which one was chosen.
class SaveDataMac : public EventDispatcher {
public:
    SaveDataMac();
    ~SaveDataMac() override;

    Value saveFileBa(const QString& fileExtension);

    inline static const QString extensionId = u"com.tavro.save"_s;

private:
    void openContext();
    void statusChanged(UIEvent& status);

    Ref<SaveExtension> _context; // null once a file was chosen
};

} // namespace rillex::suite
