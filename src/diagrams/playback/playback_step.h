#pragma once

#include "runtime/event/event_dispatcher.h"
#include "runtime/object/join.h"

namespace rillex::diagrams {

// All that a step of playback still waits for, and how each of these things is brought to its end at once. A step may run
// in several rounds: the end of one begins the next.
class PlaybackStep {
public:
    struct Ending {
        Callback<> finish {}; // without it there is nothing for it but to wait
        Callback<> then {}; // what follows, in the same round
    };

    PlaybackStep();
    ~PlaybackStep();

    void begin(const Callback<>& ended);
    void close(); // a round that has started nothing ends with the next frame
    bool isRunning() const { return _join.isWaiting(); }

    Callback<> await(const Ending& ending); // the answer is to be called at the thing's end
    void await(EventDispatcher& source, const QString& type, const Ending& ending);

    void hurry(); // through all rounds, as far as things can be finished
    void abandon(); // finishes what is under way; nothing follows, and no end is told

private:
    struct Wait;
    Wait& add(const Ending& ending);
    void end(Wait& wait);

    Join _join;
    QList<Ref<Wait>> _waits;
};

} // namespace rillex::diagrams
