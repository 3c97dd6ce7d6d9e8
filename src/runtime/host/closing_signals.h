#pragma once

#include "runtime/object/callback.h"

class QWindow;

namespace rillex {

// Ctrl+C in the terminal, its end and a call to end close the window as people do, so that it can ask about what isn't saved.
// A program that hangs ends. `told` hears of it first.
void closeOnSignals(QWindow& window, const Callback<>& told = {});

} // namespace rillex
