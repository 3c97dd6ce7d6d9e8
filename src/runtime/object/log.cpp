/*
 * Sends lines to a replaceable sink, or to standard error while none is set; trace lines go the
 * same way when they are wanted.
 */
#include "runtime/object/log.h"

#include <csignal>
#include <cstdio>

namespace rillex {

static std::function<void(const QString&)>& sink()
{
    static std::function<void(const QString&)> current;
    return current;
}

static void writeLine(const QString& line)
{
    [[maybe_unused]] static const auto former = std::signal(SIGPIPE, SIG_IGN); // who reads the log may end before the program
    std::fprintf(stderr, "%s\n", qUtf8Printable(line));
}

void log(const QString& line)
{
    sink() ? sink()(line) : writeLine(line);
}

void trace(const QString& line)
{
    // Read once, at the first trace: later changes to the environment have no effect.
    static const bool isWanted = qEnvironmentVariableIsSet("RILLEX_TRACE");
    if (isWanted)
        log(line);
}

void setLogSink(std::function<void(const QString&)> replacement)
{
    sink() = std::move(replacement);
}

} // namespace rillex
