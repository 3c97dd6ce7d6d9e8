#include "runtime/object/log.h"

#include <cstdio>

namespace rillex {

static std::function<void(const QString&)>& sink()
{
    static std::function<void(const QString&)> current;
    return current;
}

void log(const QString& line)
{
    if (sink())
        sink()(line);
    else
        std::fprintf(stderr, "%s\n", qUtf8Printable(line));
}

void trace(const QString& line)
{
    static const bool isWanted = qEnvironmentVariableIsSet("RILLEX_TRACE");
    if (isWanted)
        log(line);
}

void setLogSink(std::function<void(const QString&)> replacement)
{
    sink() = std::move(replacement);
}

} // namespace rillex
