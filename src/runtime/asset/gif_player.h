#pragma once

#include "runtime/display/bitmap.h"
#include "runtime/object/budget.h"
#include "runtime/time/timer.h"

namespace rillex {

// Plays an animated GIF at its own size, as often as the file says, while it is on a stage: after its end, anew when it is shown
// again. It holds one frame at a time.
class GifPlayer : public Bitmap {
public:
    static Ref<GifPlayer> open(const QByteArray& bytes); // null when they are no GIF that can be shown

    explicit GifPlayer(const QByteArray& bytes);
    ~GifPlayer() override;

private:
    struct Reader;

    bool showNextFrame();
    void rewind();
    void wake();
    void awaitNextFrame();
    void rest() { _timer.stop(); }

    QByteArray _bytes;
    std::unique_ptr<Reader> _reader;
    Held _held;
    int _repeats = 0;
    bool _hasEnded = false;
    Timer _timer;
};

} // namespace rillex
