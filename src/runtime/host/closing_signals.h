#pragma once

class QWindow;

namespace rillex {

// Ctrl+C in the terminal, its end and a call to end close the window as people do, so that it can ask about what isn't saved.
// A program that hangs ends.
void closeOnSignals(QWindow& window);

} // namespace rillex
