#pragma once

#include <QtGlobal>

namespace rillex::strain {

// What this process holds.
struct Census {
    qint64 objects = 0; // born by "new", as every Object is, and not yet deleted
    qint64 heap = 0;     // bytes in use
    qint64 resident = 0; // bytes; large images lie outside the heap

    static Census now();
};

} // namespace rillex::strain
