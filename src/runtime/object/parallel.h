#pragma once

#include <functional>

namespace rillex {

// Calls work(0) to work(count - 1) side by side, in this thread and in threads of the pool that are free. Returns when
// all are done.
void inParallel(int count, const std::function<void(int)>& work);

} // namespace rillex
