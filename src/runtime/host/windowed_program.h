#pragma once

#include "runtime/host/options.h"

namespace rillex {

// What the main() of every program with a window does first: it reads the command line, reaches the window system, and sets up
// storage and device. "run" makes the window and answers the exit status. An Error ends the program with one line.
int runWindowed(int argc, char** argv, Program program, const QString& storageName, const std::function<int(const Options&)>& run);

} // namespace rillex
