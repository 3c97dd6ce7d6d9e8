#pragma once

#include "runtime/event/event_dispatcher.h"

namespace rillex {
struct Asset;
}

namespace rillex::suite {

// Loads an XML file, one at a time: a later load takes the place of one under way. The answer is the event
// JWEventConstants::EVENT_XML_LOAD_COMPLETE with a record { result: "Success" or "Fault", xmlData, type }.
class XMLLoader : public EventDispatcher {
public:
    QString type; // the caller's own mark, which comes back with the answer
    bool isIgnoreWhiteSpace = true;

    void loadXML(const QString& url);

private:
    void loaded(const Asset& file);

    int _latestLoad = 0;
};

} // namespace rillex::suite
