#include "runtime/xml/author_log.h"

namespace rillex {

static Callback<const Xml&, const QString&>& authorLog()
{
    static Callback<const Xml&, const QString&> current;
    return current;
}

void tellAuthor(const Xml& written, const QString& line)
{
    authorLog()(written, line);
}

void tellAuthorOfReplacement(const Xml& written, const QString& fault, const QString& shown)
{
    tellAuthor(written, fault + (shown.isEmpty() ? u"; nothing takes its place"_s : u"; \"%1\" takes its place"_s.arg(shown)));
}

void setAuthorLog(const Callback<const Xml&, const QString&>& log)
{
    authorLog() = log;
}

} // namespace rillex
