#include "suite/requests/validate_response.h"

#include "runtime/xml/xml.h"
#include "suite/constants/manage_constants.h"
#include "suite/constants/session_constants.h"

namespace rillex::suite {

// A reply without markup is a document of one text.
static Xml parseReply(const QString& reply)
{
    if (!reply.contains(u'<'))
        return Xml::textNode(reply.trimmed());
    return parseXml(reply, { .blanks = XmlParsing::Blanks::Trim });
}

// Why the server failed; "" when it did not.
static QString failureOf(const Xml& reply)
{
    const QString status = reply.attribute(u"status"_s);
    if (status == SessionConstants::STR_RESPONSE_STATUS_CONSTRAINT_VIOLATION)
        return ValidateResponse::STR_CONSTRAINT_VIOLATION;
    if (status != SessionConstants::STR_RESPONSE_STATUS_FAILURE)
        return {};
    const QString code = reply.attribute(u"code"_s);
    if (code == SessionConstants::STR_RESPONSE_CODE_DUPLICATE_LOGIN)
        return ValidateResponse::STR_DUPLICATE_LOGIN;
    return code == SessionConstants::STR_RESPONSE_CODE_SESSION_TIMEOUT ? ValidateResponse::STR_SESSION_TIME_OUT
                                                                       : ValidateResponse::STR_SERVER_FAILURE;
}

static Ref<Record> fault(const QString& type, const QString& message)
{
    return record({ { u"result"_s, ManageConstants::STR_FAULT }, { u"type"_s, type }, { u"message"_s, message } });
}

Ref<Record> ValidateResponse::isResponseStatusOK(const QString& reply)
{
    try {
        const Xml root = parseReply(reply);
        const QString failure = failureOf(root);
        const Ref<Record> judged
            = failure.isEmpty() ? record({ { u"result"_s, ManageConstants::STR_SUCCESS } }) : fault(failure, root.attribute(u"msg"_s));
        judged->set(u"xmlResult"_s, root);
        return judged;
    } catch (const XmlError& error) {
        return fault(STR_SERVER_FAILURE, error.message());
    }
}

Ref<Record> ValidateResponse::isFileResponseStatusOK(const QString& reply)
{
    const Ref<Record> judged = isResponseStatusOK(reply);
    const bool isAccepted = judged->get(u"xmlResult"_s).toXml().attribute(u"status"_s) == SessionConstants::STR_RESPONSE_STATUS_SUCCESS;
    return isAccepted || judged->has(u"type"_s) ? judged : fault(STR_SERVER_FAILURE, u"The answer is not the server's"_s);
}

} // namespace rillex::suite
