/*
 * Holds the one set of folders that the process works with, made from the system's standard places
 * at the first use. setCurrent overwrites it in place, so a reference that current() gave out
 * earlier shows the new folders too.
 */
#include "runtime/storage/storage.h"

#include <QStandardPaths>

namespace rillex {

static Storage& currentStorage()
{
    static Storage storage = Storage::ofThisMachine();
    return storage;
}

const Storage& Storage::current()
{
    return currentStorage();
}

void Storage::setCurrent(const Storage& storage)
{
    currentStorage() = storage;
}

Storage Storage::ofThisMachine()
{
    const auto place = [](QStandardPaths::StandardLocation location) { return Folder(QStandardPaths::writableLocation(location)); };
    return { place(QStandardPaths::AppDataLocation), place(QStandardPaths::DocumentsLocation), place(QStandardPaths::HomeLocation) };
}

Storage Storage::below(const Folder& base)
{
    return { base.folder(u"application"_s), base.folder(u"documents"_s), base.folder(u"user"_s) };
}

} // namespace rillex
