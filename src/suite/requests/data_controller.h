#pragma once

#include "runtime/event/event_dispatcher.h"
#include "runtime/net/form.h"

namespace rillex {
struct Asset;
}

namespace rillex::suite {

// Sends commands to the suite's server. Each is answered once, by the event JWEventConstants::EVENT_REQ_RESULT whose data
// is a record: that of ValidateResponse for XML, else { result: "Success", strResult }. A server that can't be reached is a
// result too, with the type SessionConstants::STR_MSG_CHECK_CONNECTION.
class DataController : public EventDispatcher {
public:
    inline static const QString STR_RESULT_XML = u"xml"_s;
    inline static const QString STR_RESULT_STRING = u"string"_s;
    inline static const QString STR_RESULT_BINARY = u"binary"_s;

    // Without a result type the latest one holds on; at first it is XML.
    void send(const QString& url, const Form& variables = {}, const QString& resultType = {});

private:
    void answered(const Asset& reply);

    QString _resultType = STR_RESULT_XML;
};

} // namespace rillex::suite
