#pragma once

#include <QString>

namespace rillex {

// One line to the debugging output. Never log what a user typed, an address or a parameter: they carry passwords.
void log(const QString& line);
// A line that tells of no fault, only of what goes on: it is logged where RILLEX_TRACE is set.
void trace(const QString& line);

// Tests read the lines instead of printing them; null prints them again.
void setLogSink(std::function<void(const QString&)> sink);

} // namespace rillex
