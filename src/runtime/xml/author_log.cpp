/*
 * Keeps three replaceable receivers for messages about what an author wrote: one by node, one by
 * name and one for what is in sight. The tell functions use only the receiver by node, while the
 * log functions fall back on the general log when theirs isn't set. Each setAuthorLog() call
 * replaces all three, so receivers that are left out are cleared.
 */
#include "runtime/xml/author_log.h"

#include "runtime/object/log.h"

namespace rillex {

static Callback<const Xml&, const QString&>& authorLog()
{
    static Callback<const Xml&, const QString&> current;
    return current;
}

static Callback<const QString&, const QString&>& authorLogOfName()
{
    static Callback<const QString&, const QString&> current;
    return current;
}

static Callback<const QString&>& authorLogInSight()
{
    static Callback<const QString&> current;
    return current;
}

void tellAuthor(const Xml& written, const QString& line)
{
    authorLog()(written, line);
}

void tellAuthorOfReplacement(const Xml& written, const QString& fault, const QString& shown)
{
    // A fault of "n/a is no number" with 0 shown becomes: n/a is no number; "0" takes its place.
    tellAuthor(written, fault + (shown.isEmpty() ? u"; nothing takes its place"_s : u"; \"%1\" takes its place"_s.arg(shown)));
}

void logFault(const Xml& written, const QString& line)
{
    if (authorLog())
        tellAuthor(written, line);
    else
        log(line);
}

void logFaultOf(const QString& name, const QString& line)
{
    if (authorLogOfName())
        authorLogOfName()(name, line);
    else
        log(line);
}

void logFaultInSight(const QString& line)
{
    if (authorLogInSight())
        authorLogInSight()(line);
    else
        log(line);
}

void setAuthorLog(const Callback<const Xml&, const QString&>& log, const Callback<const QString&, const QString&>& logOfName,
    const Callback<const QString&>& logInSight)
{
    authorLog() = log;
    authorLogOfName() = logOfName;
    authorLogInSight() = logInSight;
}

} // namespace rillex
