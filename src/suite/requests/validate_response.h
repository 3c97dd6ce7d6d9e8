#pragma once

#include "runtime/object/value.h"

namespace rillex::suite {

// Judges the XML replies of the suite's server.
class ValidateResponse {
public:
    // { result: "Success", xmlResult }, or { result: "Fault", type, message, xmlResult } with one of the types below. A
    // reply that can't be parsed has no xmlResult.
    static Ref<Record> isResponseStatusOK(const QString& reply);
    // The same, where much depends on it: only the status "0" is a success, not an empty reply or a proxy's page.
    static Ref<Record> isFileResponseStatusOK(const QString& reply);

    inline static const QString STR_DUPLICATE_LOGIN = u"duplicateLogin"_s;
    inline static const QString STR_SESSION_TIME_OUT = u"sessionTimeOut"_s;
    inline static const QString STR_SERVER_FAILURE = u"serverFailure"_s;
    inline static const QString STR_CONSTRAINT_VIOLATION = u"constraintViolation"_s;
    inline static const QString STR_LOCAL_FAILURE = u"localFailure"_s; // not the server's: a file of the device
};

} // namespace rillex::suite
