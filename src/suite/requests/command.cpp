#include "suite/requests/command.h"

#include "suite/constants/manage_constants.h"
#include "suite/constants/session_constants.h"
#include "suite/model/manage_model.h"
#include "suite/requests/suite_request.h"
#include "suite/requests/validate_login.h"
#include "suite/requests/validate_response.h"

namespace rillex::suite {

Reply Reply::of(const Asset& answer)
{
    if (answer.isFault())
        return fault(answer.bytes.isEmpty() ? SessionConstants::STR_MSG_CHECK_CONNECTION : ValidateResponse::STR_SERVER_FAILURE, answer.fault);
    return { ValidateResponse::isFileResponseStatusOK(answer.text()) };
}

Reply Reply::fault(const QString& type, const QString& message)
{
    return { rillex::record({ { u"result"_s, ManageConstants::STR_FAULT }, { u"type"_s, type }, { u"message"_s, message } }) };
}

bool Reply::isSuccess() const
{
    return outcome() == ManageConstants::STR_SUCCESS;
}

bool Reply::isConnectionLost() const
{
    return record[u"type"_s].toText() == SessionConstants::STR_MSG_CHECK_CONNECTION;
}

bool Reply::isRefusal() const
{
    return !isSuccess() && xml();
}

QString commandAddress(const QString& command, const Form& query)
{
    return ManageModel::instance().appBaseURL + command + (query.isEmpty() ? QString() : u'?' + QString::fromLatin1(query.encoded()));
}

void sendCommand(const QString& command, const Form& query, const Form& body, const Callback<const Reply&>& answered)
{
    sendSuiteRequest(commandAddress(command, query), body, [answered](const Asset& answer) { answered(Reply::of(answer)); });
}

void sendCommandOf(const QString& userId, const QString& command, const Form& query, const Form& body, const Callback<const Reply&>& answered)
{
    ValidateLogin& signIn = ValidateLogin::instance();
    if (signIn.isUnderWay() && signIn.userName != ManageModel::instance().strUserName) // it might go with the next user's cookie
        signIn.whenAnswered([=] { sendCommandOf(userId, command, query, body, answered); });
    else if (userId == ManageModel::instance().strUserId())
        sendCommand(command, query, body, answered);
    else
        answered(Reply::fault(ValidateResponse::STR_SESSION_TIME_OUT, SessionConstants::STR_MSG_SESSION_TIMEOUT));
}

QString base64Lines(const QByteArray& bytes)
{
    constexpr qsizetype lineLength = 76;
    const QByteArray text = bytes.toBase64();
    QByteArray lines;
    lines.reserve(text.size() + text.size() / lineLength);
    for (qsizetype at = 0; at < text.size(); at += lineLength) {
        if (at > 0)
            lines += '\n';
        lines += QByteArrayView(text).sliced(at, std::min(lineLength, text.size() - at));
    }
    return QString::fromLatin1(lines);
}

} // namespace rillex::suite
