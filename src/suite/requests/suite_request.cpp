#include "suite/requests/suite_request.h"

#include <QDeadlineTimer>

namespace rillex::suite {

static Asset assetOf(const HttpReply& reply)
{
    if (reply.status < 400)
        return { .bytes = reply.body, .fault = reply.fault };
    const QString fault = u"The server answered with status %1"_s.arg(reply.status);
    return { .bytes = fault.toUtf8(), .fault = fault };
}

static QDeadlineTimer limit(QDeadlineTimer::Forever);

void limitSuiteRequests(int seconds)
{
    limit = seconds > 0 ? QDeadlineTimer(seconds * 1000) : QDeadlineTimer(QDeadlineTimer::Forever);
}

static int longestSeconds()
{
    return limit.isForever() ? 0 : std::max(1, int(limit.remainingTime() / 1000));
}

void sendSuiteRequest(const QString& address, const std::optional<Form>& posted, const Callback<const Asset&>& answered)
{
    if (!address.contains(u"://"_s)) {
        loadAsset({}, address, answered);
        return;
    }
    const HttpRequest request {
        .address = address,
        .variables = posted.value_or(Form()),
        .method = posted ? HttpMethod::Post : HttpMethod::Get,
        .effect = posted ? Effect::Changes : Effect::Reads,
        .cookies = Cookies::Yes, // the session rides on them
        .longestSeconds = longestSeconds(),
    };
    sendRequest(request, [answered](const HttpReply& reply) { answered(assetOf(reply)); });
}

} // namespace rillex::suite
