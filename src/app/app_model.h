#pragma once

namespace rillex::app {

// What kind of account is signed in.
class AppModel {
public:
    static AppModel& instance();

    bool isCommunityApp = false; // of a whole community, not of one household

    // Only the model itself has a lock to construct with; without one an Error is thrown.
    class SingletonLock;
    explicit AppModel(const SingletonLock* lock);
};

} // namespace rillex::app
