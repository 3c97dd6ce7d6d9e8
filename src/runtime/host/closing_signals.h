#pragma once

#include "runtime/object/callback.h"

class QWindow;

namespace rillex {

// Ctrl+C in the terminal, its end and a call to end close the window as people do, so that it can ask about what isn't saved.
// `told` is called before. Where the window hangs, a later signal ends the program at once.
void closeOnSignals(QWindow& window, const Callback<>& told = {});

} // namespace rillex
