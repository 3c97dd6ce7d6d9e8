#include "fxg/elements/next_frame.h"

#include "runtime/object/attempt.h"
#include "runtime/time/frames.h"

namespace rillex::fxg {

namespace {

struct Waiting {
    Ref<Object> object;
    void (*call)(Object&);
};

std::vector<Waiting>& allWaiting()
{
    static auto& all = *new std::vector<Waiting>; // outlives whoever waits
    return all;
}

void callAll(double)
{
    const auto waiting = std::exchange(allWaiting(), {}); // they may ask again, for the frame after this one
    for (const auto& [object, call] : waiting)
        attempt(u"artwork"_s, [&] { call(*object); });
}

} // namespace

void inNextFrame(Object* object, void (*call)(Object&))
{
    [[maybe_unused]] static const bool isListening = [] {
        Frames::add(FrameStep::Layout, callAll);
        return true;
    }();
    allWaiting().push_back({ object, call });
    Frames::request();
}

} // namespace rillex::fxg
