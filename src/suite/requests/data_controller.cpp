#include "suite/requests/data_controller.h"

#include "suite/constants/jw_event_constants.h"
#include "suite/constants/manage_constants.h"
#include "suite/constants/session_constants.h"
#include "suite/requests/suite_request.h"
#include "suite/requests/ui_event.h"
#include "suite/requests/validate_response.h"

namespace rillex::suite {

void DataController::send(const QString& url, const Form& variables, const QString& resultType)
{
    if (!resultType.isEmpty())
        _resultType = resultType;
    sendSuiteRequest(url, variables, [self = Ref(this)](const Asset& reply) { self->answered(reply); });
}

void DataController::answered(const Asset& reply)
{
    Ref<Record> result;
    if (reply.isFault()) {
        result = record({ { u"result"_s, ManageConstants::STR_FAULT }, { u"type"_s, SessionConstants::STR_MSG_CHECK_CONNECTION },
            { u"message"_s, reply.fault } });
    } else if (_resultType == STR_RESULT_XML) {
        result = ValidateResponse::isResponseStatusOK(reply.text());
    } else {
        result = record({ { u"result"_s, ManageConstants::STR_SUCCESS }, { u"strResult"_s, reply.text() } });
    }
    dispatch<UIEvent>(JWEventConstants::EVENT_REQ_RESULT, result, Bubbles::Yes);
}

} // namespace rillex::suite
