#pragma once

#include "runtime/net/http.h"
#include "runtime/time/timer.h"

namespace rillex {

// Watches whether a server answers. It reports once after its start, and then at each change. An empty address is never
// available.
class AvailabilityMonitor : public Object {
public:
    AvailabilityMonitor(const QString& address, const Callback<bool>& report) : _address(address), _report(report) {}
    ~AvailabilityMonitor() override;

    void check(); // starts it; and later, looks now instead of waiting for the next time

private:
    void found(bool isAvailable);

    QString _address;
    Callback<bool> _report;
    std::optional<bool> _isAvailable;
    Ref<HttpTransfer> _probe;
    Timer _nextProbe;
};

} // namespace rillex
