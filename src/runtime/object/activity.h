#pragma once

namespace rillex {

// Work that goes on outside the clock: requests and loads. Whoever waits for the application to settle asks here.
class Activity {
public:
    Activity() { ++count(); }
    ~Activity() { --count(); }
    Activity(const Activity&) = delete;
    Activity& operator=(const Activity&) = delete;

    static bool isUnderWay() { return count() > 0; }

private:
    static int& count()
    {
        static int underWay = 0;
        return underWay;
    }
};

} // namespace rillex
