/*
 * Moves an entrance from its hidden to its resting poses with one tween per move, and calls back
 * once when all have ended. A new play first brings the former moves to rest, because the plan may
 * note where things stand.
 */
#include "charts/animation/choreography.h"

#include "runtime/time/tween.h"

namespace rillex::charts {

namespace {

QString tweenName(qsizetype move)
{
    return u"move%1"_s.arg(move);
}

} // namespace

void Choreography::hide(const Moves& moves)
{
    _end.cancel();
    _isSettled = false;
    _moves = moves;
    rewind();
}

void Choreography::play(Object& owner, const std::function<Moves()>& plan, const Callback<>& ended)
{
    rest();
    _moves = plan();
    rewind();
    _end.begin({ &owner, [this, ended] {
                    rest();
                    ended();
                } });
    // After settle() no more tweens start, and close() then ends the play. Only hide() lifts this.
    for (qsizetype i = 0; i < _moves.size() && !_isSettled; ++i) {
        const Move& move = _moves.at(i);
        const Callback<> arrived = _end.part();
        tweenSteps(&owner, tweenName(i), move.seconds, { &owner, move.pose },
            { .delay = move.delay, .ease = move.ease, .onComplete = arrived, .onLost = arrived });
    }
    _end.close();
}

void Choreography::settle(const Object& owner)
{
    _isSettled = true;
    for (qsizetype i = 0; i < _moves.size(); ++i)
        stopTweens(&owner, tweenName(i));
    rest();
}

void Choreography::cancel()
{
    _end.cancel();
    _moves.clear();
}

void Choreography::rewind()
{
    // Backwards, so that of two moves on the same thing the earlier one's hidden pose stands.
    std::for_each(_moves.crbegin(), _moves.crend(), [](const Move& move) { move.pose(0); });
}

void Choreography::rest()
{
    for (const Move& move : std::exchange(_moves, {}))
        move.pose(1);
}

} // namespace rillex::charts
