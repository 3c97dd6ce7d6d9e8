#pragma once

#include "runtime/event/event_dispatcher.h"
#include "runtime/xml/xml.h"

namespace rillex::suite {

struct Reply;

// Asks the server what it accepts and where its files lie, and hands that to ManageModel. It tells
// JWEventConstants::EVENT_APPS_INFO_COMPLETE, with the reply's record when that failed.
class AppsInfoController : public EventDispatcher {
public:
    static AppsInfoController& instance();

    void init();
    QString getVersionNo(const QString& filePath) const; // of a package on the server for files; "" when it has none

    class SingletonLock;
    explicit AppsInfoController(const SingletonLock* lock);

private:
    void answered(const Reply& reply);

    Xml _versions;
};

} // namespace rillex::suite
