#pragma once

#include "runtime/storage/running_instance.h"

namespace rillex {

// How the application was started, and started again while it ran. Invocations wait until somebody listens.
namespace invocations {

void add(const Invocation& invocation);
void setListener(const Callback<const Invocation&>& listener); // gets what has been waiting at once

} // namespace invocations

} // namespace rillex
