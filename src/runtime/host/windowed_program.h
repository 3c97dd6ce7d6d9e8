#pragma once

#include "runtime/host/options.h"

#include <QGuiApplication>

namespace rillex {

using ApplicationMaker = std::unique_ptr<QGuiApplication> (*)(int& argc, char** argv);

template <typename Application>
std::unique_ptr<QGuiApplication> makeApplication(int& argc, char** argv)
{
    return std::make_unique<Application>(argc, argv);
}

// What the main() of every program with a window does first: it reads the command line, reaches the window system, and sets up
// storage and device. "run" makes the window and answers the exit status. An Error ends the program with one line.
int runWindowed(int argc, char** argv, Program program, const QString& storageName, const std::function<int(const Options&)>& run,
    ApplicationMaker make = makeApplication<QGuiApplication>);

} // namespace rillex
