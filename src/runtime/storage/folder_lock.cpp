#include "runtime/storage/folder_lock.h"

#include <QFile>

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

namespace rillex {

std::unique_ptr<FolderLock> FolderLock::take(const Folder& folder)
{
    const QByteArray path = QFile::encodeName(folder.pathOf(u"running.lock"_s));
    const int file = folder.create() ? ::open(path.constData(), O_RDWR | O_CREAT | O_CLOEXEC, 0600) : -1;
    if (file < 0)
        return nullptr;
    std::unique_ptr<FolderLock> lock(new FolderLock(file));
    return ::flock(file, LOCK_EX | LOCK_NB) == 0 ? std::move(lock) : nullptr;
}

// The file stays: who removed it could take it from somebody who has just opened it.
FolderLock::~FolderLock()
{
    ::close(_file);
}

} // namespace rillex
