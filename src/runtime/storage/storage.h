#pragma once

#include "runtime/storage/folder.h"

namespace rillex {

// Where the application keeps its things on this device.
struct Storage {
    Folder application; // its own, which people don't look into
    Folder documents;   // what people save
    Folder user;        // their home
    Folder settings {}; // where settings.conf lies, if not in the application's own

    static const Storage& current();
    static void setCurrent(const Storage& storage);

    static Storage ofThisMachine(); // where the system wants them
    static Storage below(const Folder& base);
};

} // namespace rillex
