#pragma once

#include "runtime/object/join.h"
#include "runtime/time/ease.h"

namespace rillex::charts {

// One movement of an entrance. Its pose is told the eased part of the way: 0 is hidden, 1 is at rest.
struct Move {
    std::function<void(double)> pose;
    double seconds = 0;
    double delay = 0; // from the start of the whole
    Ease ease {};     // quad-out when there is none
};

using Moves = QList<Move>; // where two move the same thing, the later one takes over from the earlier

// Plays the moves of one entrance after another. A plan is only made while everything is at rest, so it may note where things stand.
class Choreography {
public:
    void hide(const Moves& moves);
    // "ended" is called once, with everything at rest; inside the call where nothing takes time.
    void play(Object& owner, const std::function<Moves()>& plan, const Callback<>& ended);
    void settle(const Object& owner); // everything is at rest now; an entrance under way ends a moment later
    void cancel();                    // nothing is moved or told any more

private:
    void rewind();
    void rest();

    Moves _moves;
    Join _end;
    bool _isSettled = false;
};

} // namespace rillex::charts
