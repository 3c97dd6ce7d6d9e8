#pragma once

#include "runtime/object/callback.h"

class QWindow;

namespace rillex {

// Ctrl+C in the terminal, its end and a call to end close the window as people do, so that it can ask about what isn't saved.
// `told` is called before. Where the window still hangs after two seconds, the next signal ends the program.
void closeOnSignals(QWindow& window, const Callback<>& told = {});

} // namespace rillex
