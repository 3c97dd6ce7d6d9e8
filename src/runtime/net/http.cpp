/*
 * Turns a request into a transfer and hands it to the loop, which decides when it may start.
 */
#include "runtime/net/http_loop.h"

namespace rillex {

Ref<HttpTransfer> sendRequest(const HttpRequest& request, const Callback<const HttpReply&>& finished, const Callback<const HttpProgress&>& progressed)
{
    const auto transfer = make<Transfer>(request, finished, progressed);
    HttpLoop::instance().add(transfer);
    return transfer;
}

} // namespace rillex
