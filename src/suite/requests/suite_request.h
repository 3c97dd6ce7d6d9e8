#pragma once

#include "runtime/asset/asset_loader.h"

#include <optional>

namespace rillex::suite {

// Asks the suite's server, with a form or without. A path in the place of an address names one of the files that the
// application brings along; other files of the device can't be reached. A fault with bytes is the server's own answer, and one
// without is a lost connection.
void sendSuiteRequest(const QString& address, const std::optional<Form>& posted, const Callback<const Asset&>& answered);

// All requests that begin from here on must end within so many seconds together, until 0 takes the limit away.
void limitSuiteRequests(int seconds);

} // namespace rillex::suite
