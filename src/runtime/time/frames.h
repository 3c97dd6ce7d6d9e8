#pragma once

#include "runtime/object/callback.h"

namespace rillex {

// A frame passes through these steps in order. After Animate come the beats that are due; see beats.h.
enum class FrameStep {
    Animate, // tweens, effects and playheads move
    Layout,  // views that were changed settle their sizes
    Paint
};

// Frames come only while somebody asks for them, so that an idle application uses no processor time.
class Frames {
public:
    // The handler runs in every frame that comes; it ends with its owner. It gets the milliseconds since the last frame
    // or, after a rest, since this one was asked for.
    static void add(FrameStep step, const Callback<double>& handler);
    static void remove(FrameStep step, const Callback<double>& handler);

    // Asks for one more frame. Whoever moves asks again in each.
    static void request();
    static bool isRequested();

    // The host: "schedule" is called once when a frame becomes needed, and run() when it is due.
    // Without a schedule a timer of the event loop does both; a standing clock runs frames as it is moved.
    static void setSchedule(const Callback<>& schedule);
    static void run();
    // Layout and Paint alone, for a change that must show right now.
    static void runNow();
    // Forgets that a frame was asked for.
    static void reset();
};

} // namespace rillex
