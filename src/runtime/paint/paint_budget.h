#pragma once

#include <QSize>

namespace rillex {

// How much work one frame may take, in pixels that are painted or filtered. Slides that people make need a tenth of it at most.
class PaintBudget {
public:
    static constexpr qint64 tooMuch = std::numeric_limits<qint64>::max(); // for any budget

    explicit PaintBudget(QSize picture) : _left(40'000'000 + 60 * qint64(picture.width()) * picture.height()) {}

    // Nothing takes all that is left, so that a title still shows on top of endless artwork.
    bool hasRoomFor(qint64 pixels) const { return pixels <= _left / 4; }
    // False when it must be left out.
    bool take(qint64 pixels)
    {
        const bool fits = hasRoomFor(pixels);
        _left -= fits ? pixels : 0;
        _leavesOut |= !fits;
        return fits;
    }
    bool leavesOut() const { return _leavesOut; }

private:
    qint64 _left;
    bool _leavesOut = false;
};

} // namespace rillex
