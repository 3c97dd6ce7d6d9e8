#pragma once

#include <QString>

namespace rillex {

// One line to the debugging output. Never log what a user typed, an address or a parameter: they carry passwords.
void log(const QString& line);

// Tests read the lines instead of printing them; null prints them again.
void setLogSink(std::function<void(const QString&)> sink);

} // namespace rillex
