/*
 * Sends one request after another to the same address: found() sets the timer for the next check,
 * and reports when the result differs from the last.
 */
#include "runtime/net/availability_monitor.h"

namespace rillex {

static constexpr double pauseWhileAvailable = 30'000;
static constexpr double pauseWhileAway = 5000;
static constexpr int patience = 5; // seconds

AvailabilityMonitor::~AvailabilityMonitor()
{
    if (_probe)
        _probe->cancel();
}

void AvailabilityMonitor::check()
{
    if (_address.isEmpty())
        return found(false);
    if (_probe && _probe->isUnderWay())
        return;
    // Each status below 500 counts, even a 404: the server has answered.
    _probe = sendRequest({ .address = _address, .effect = Effect::Reads, .longestSeconds = patience },
        { this, [this](const HttpReply& reply) { found(!reply.isFault() && reply.status < 500); } });
}

void AvailabilityMonitor::found(bool isAvailable)
{
    if (!_address.isEmpty())
        _nextProbe.start(isAvailable ? pauseWhileAvailable : pauseWhileAway, { this, &AvailabilityMonitor::check });
    // Empty before the first result, which therefore always counts as a change.
    if (std::exchange(_isAvailable, isAvailable) != isAvailable)
        _report(isAvailable);
}

} // namespace rillex
