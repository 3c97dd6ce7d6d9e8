/*
 * Keeps at most one file question open, between the code that asks and the host that shows it.
 */
#include "runtime/host/file_dialog.h"

namespace rillex::fileDialog {

static Callback<const FileQuestion&> host;
static std::optional<FileQuestion> asked;
static Callback<const QString&> asker;

void ask(const FileQuestion& question, const Callback<const QString&>& answered)
{
    // Ends an earlier question with an empty path before its asker is replaced.
    answer({});
    asked = question;
    asker = answered;
    host(question);
}

void setHost(const Callback<const FileQuestion&>& show)
{
    host = show;
}

const FileQuestion* openQuestion()
{
    return asked ? &*asked : nullptr;
}

void answer(const QString& path)
{
    asked.reset();
    // Both are cleared before the call, so that the callback can ask again.
    std::exchange(asker, {})(path);
}

} // namespace rillex::fileDialog
