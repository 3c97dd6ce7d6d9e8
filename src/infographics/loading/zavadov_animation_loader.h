#pragma once

#include "runtime/event/event_dispatcher.h"

namespace rillex::infographics {

// Brings each motion file into the model, once for the whole process.
class ZavadovAnimationLoader : public EventDispatcher {
public:
    static ZavadovAnimationLoader& instance();

    // Ends with a UIEvent whose type and data are the path, inside the call where the file is there. It also comes for a file that
    // can't be loaded.
    void initLoad(const QString& path);

    // Only the loader itself has a lock to construct with; without one an Error is thrown.
    class SingletonLock;
    explicit ZavadovAnimationLoader(const SingletonLock* lock);
};

} // namespace rillex::infographics
