#pragma once

#include "runtime/object/callback.h"
#include "runtime/storage/folder_lock.h"

#include <QFileSystemWatcher>

namespace rillex {

// How somebody started the application.
struct Invocation {
    QStringList arguments {};
    QString folder {}; // that relative paths among the arguments start from
};

// One application runs for each storage folder: it is the only one that writes there.
class RunningInstance : public Object {
public:
    // The running instance, which this process now is until it lets go of the object. Or null: one runs already and has
    // taken over the invocation. Throws an Error when that one does not answer.
    static Ref<RunningInstance> claim(const Folder& storage, const Invocation& invocation, const Callback<const Invocation&>& invoked);

private:
    RunningInstance(const Folder& storage, std::unique_ptr<FolderLock> lock, const Callback<const Invocation&>& invoked);
    void takeLetters();

    std::unique_ptr<FolderLock> _lock;
    Folder _letters;
    QFileSystemWatcher _watcher;
    Callback<const Invocation&> _invoked;
};

} // namespace rillex
