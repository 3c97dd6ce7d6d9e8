/*
 * Cuts a path into the dashes of a pattern. dashed() checks the pattern, brings the offset into
 * one period and feeds each element to a Dasher, with curves flattened into lines first. The
 * Dasher carries its place in the pattern from line to line, so dashes run on around corners.
 */
#include "runtime/paint/dashes.h"

#include "runtime/raster/flatten.h"

#include <numeric>

namespace rillex {

namespace {

constexpr double mostRounds = 10'000; // of the pattern
constexpr double dot = 1e-7;          // a path forgets a line without any length

class Dasher {
public:
    Dasher(const QList<double>& pattern, double offset) : _pattern(pattern), _offset(offset) {}

    void moveTo(QPointF point)
    {
        _pen = point;
        _index = 0;
        // With the pattern 4, 2 and an offset of 5, this is -1 and the gap adds 2: the contour
        // starts in the gap with 1 left.
        _left = _pattern.first() - _offset;
        while (_left < 0)
            _left += _pattern.at(++_index % _pattern.size());
        if (isDash())
            path.moveTo(point);
    }

    void lineTo(QPointF to)
    {
        const double length = std::hypot(to.x() - _pen.x(), to.y() - _pen.y());
        double done = 0;
        // _left is never negative here, so a line without length skips the loop and its division
        // by length.
        while (length - done > _left) {
            done += _left;
            const QPointF turn = _pen + (to - _pen) * (done / length);
            isDash() ? path.lineTo(turn + QPointF(dot, 0)) : path.moveTo(turn);
            _left = _pattern.at(++_index % _pattern.size());
        }
        _left -= length - done;
        if (isDash())
            path.lineTo(to);
        _pen = to;
    }

    QPointF pen() const { return _pen; }
    QPainterPath path;

private:
    bool isDash() const { return _index % 2 == 0; }

    const QList<double>& _pattern;
    const double _offset;
    QPointF _pen;
    qsizetype _index = 0;
    double _left = 0; // of this dash or gap
};

} // namespace

QPainterPath dashed(const QPainterPath& path, const QList<double>& pattern, double offset, double tolerance)
{
    // An odd pattern swaps dashes and gaps on each pass: 3 alone repeats after 6.
    const double period = std::accumulate(pattern.cbegin(), pattern.cend(), 0.0) * (pattern.size() % 2 + 1);
    if (!(period > 0) || std::ranges::min(pattern) < 0 || !(path.length() / period * double(pattern.size()) < 2 * mostRounds))
        return path;
    // Also lifts a negative offset: -1 with a period of 6 becomes 5.
    Dasher dasher(pattern, offset - std::floor(offset / period) * period);
    for (int i = 0; i < path.elementCount(); ++i) {
        const QPainterPath::Element element = path.elementAt(i);
        if (element.isMoveTo()) {
            dasher.moveTo(element);
        } else if (element.isLineTo()) {
            dasher.lineTo(element);
        } else {
            flatten(dasher.pen(), element, path.elementAt(i + 1), path.elementAt(i + 2), tolerance, [&](QPointF point) { dasher.lineTo(point); });
            i += 2;
        }
    }
    return dasher.path;
}

} // namespace rillex
