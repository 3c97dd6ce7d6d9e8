/*
 * Works requests off in order, one name at a time: proceed() starts a load, and the load's
 * callback clears the flag and calls proceed() again.
 */
#include "presentation/themes/request_queue.h"

#include "runtime/object/attempt.h"

#include <QScopedValueRollback>

namespace rillex::presentation {

void RequestQueue::request(const QStringList& names, const Callback<>& done)
{
    _requests.append({ names, done });
    proceed();
}

void RequestQueue::proceed()
{
    if (_isProceeding)
        return; // the loop further up goes on
    const QScopedValueRollback proceeding(_isProceeding, true);
    while (!_isLoading && !_requests.isEmpty()) {
        if (_requests.first().names.isEmpty()) {
            // The request leaves the queue before its callback runs, so the callback may add new
            // ones.
            attempt(_completionEvent, _requests.takeFirst().done);
            dispatch(_completionEvent);
            continue;
        }
        // Set before load(), which may call back at once and clear it.
        _isLoading = true;
        load(_requests.first().names.takeFirst(), { this, [this] {
                                                       _isLoading = false;
                                                       proceed();
                                                   } });
    }
}

} // namespace rillex::presentation
