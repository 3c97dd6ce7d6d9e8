/*
 * Makes a scratch folder named after this process, and first removes those whose process no longer
 * exists, which signal 0 finds out without disturbing it.
 */
#include "runtime/storage/scratch_folder.h"

#include <cerrno>
#include <csignal>
#include <unistd.h>

namespace rillex {

// They are named "process-number".
Folder claimScratchFolder(const Folder& parent)
{
    static int claimed = 0;
    for (const QString& name : parent.folders()) {
        const int process = name.section(u'-', 0, 0).toInt();
        if (process > 0 && ::kill(process, 0) != 0 && errno == ESRCH)
            parent.remove(name);
    }
    parent.create();
    const Folder folder = parent.folder(u"%1-%2"_s.arg(::getpid()).arg(++claimed));
    // An earlier process with the same number may have left this name behind; the loop spares it,
    // as that number is alive again.
    folder.remove();
    folder.create();
    return folder;
}

} // namespace rillex
