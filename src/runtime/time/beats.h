#pragma once

#include "runtime/object/callback.h"

namespace rillex {

// Thirty beats a second, whatever the screen does: what counts its motion in frames moves with them. After each beat
// Event::EnterFrame is broadcast. A late frame of the screen makes up for the beats that it missed, and none come while
// nobody waits for one.
class Beats {
public:
    static constexpr double perSecond = 30;

    // The handler answers whether it wants the next beat too; otherwise it is forgotten, as it is when its owner goes.
    using Handler = std::function<bool()>;
    static void add(const Object* owner, const Handler& handler);

private:
    friend class Frames;
    static void run(double elapsed);
};

} // namespace rillex
