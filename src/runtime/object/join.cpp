/*
 * Tracks a round's open parts as a set of numbers and calls done when the last one leaves.
 */
#include "runtime/object/join.h"

namespace rillex {

static constexpr int handingOut = 0; // the part that close() ends

void Join::begin(const Callback<>& done)
{
    _round = make<Round>();
    _round->done = done;
    // Keeps parts that end early from finishing the round.
    _round->open.insert(handingOut);
}

void Join::close()
{
    if (const Ref<Round> round = _round)
        round->end(handingOut);
}

void Join::Round::end(int part)
{
    if (!open.remove(part) || !open.isEmpty())
        return;
    isOver = true;
    std::exchange(done, {})();
}

} // namespace rillex
