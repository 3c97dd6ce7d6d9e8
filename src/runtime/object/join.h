#pragma once

#include "runtime/object/callback.h"

namespace rillex {

// Waits for several things and tells once that all have ended. It belongs to whoever waits.
//
//     _drawn.begin({ this, &Page::drawn });
//     for (Control* control : controls)
//         control->draw(_drawn.part());
//     _drawn.close();
//
// Each part counts once, however often it is called. Parts of an earlier round, or of a join that is gone, do nothing.
class Join {
public:
    Join() = default;
    Join(const Join&) = delete;
    Join& operator=(const Join&) = delete;

    void begin(const Callback<>& done); // gives up the round under way
    void close();                       // all parts are handed out: tells inside the call when none is open
    void cancel() { _round = nullptr; }
    bool isWaiting() const { return _round && !_round->isOver; }

    // One more thing to wait for; also after close(), while others are still open. It ignores its arguments, so that
    // part<Event&>() serves as a listener and part<const Asset&>() as the answer to a load.
    template <typename... Arguments>
    Callback<Arguments...> part()
    {
        if (!isWaiting())
            return {};
        const int number = ++_round->parts;
        _round->open.insert(number);
        return { _round.get(), [round = _round.get(), number](Arguments...) { round->end(number); } };
    }

private:
    struct Round : Object {
        void end(int part);

        Callback<> done;
        QSet<int> open;
        int parts = 0;
        bool isOver = false;
    };

    Ref<Round> _round;
};

} // namespace rillex
