/*
 * Reads a text of drawing commands into a QPainterPath and remembers the results by text. The
 * reader goes through the text once: read() picks a command, draw() fetches its numbers through
 * number(), flag() and point(), and the helpers append to the path and move the pen. The pen, the
 * start of the subpath, the last control points and the last command carry over, since relative
 * places and smooth curves depend on them. Reading ends at the first thing that doesn't fit, and
 * the path so far is the result.
 */
#include "runtime/paint/path_data.h"

#include <QCache>
#include <QtMath>

namespace rillex {

namespace {

class PathReader {
public:
    explicit PathReader(QStringView text) : _text(text) {}

    QPainterPath read()
    {
        // Stays set between rounds, so numbers without a letter repeat the command: "M0 0 5 5 9 0"
        // is a move and two lines. Numbers before any letter meet 0, which draw() refuses.
        char16_t command = 0;
        while (skipBlanks()) {
            if (_text.at(_position).isLetter())
                command = _text.at(_position++).unicode();
            else if (command == 'M' || command == 'm')
                command = command == 'M' ? 'L' : 'l'; // further pairs of a move are lines
            else if (command == 'Z' || command == 'z')
                break; // numbers that belong to nothing
            // Each round that goes on has consumed a letter or a number, so the loop ends.
            if (!draw(command))
                break;
        }
        return _path;
    }

private:
    bool skipBlanks()
    {
        while (_position < _text.size() && (_text.at(_position).isSpace() || _text.at(_position) == u','))
            ++_position;
        return _position < _text.size();
    }

    // Takes the longest number from here and leaves the rest, as separators may be missing:
    // "1.5.5-2" gives 1.5, .5 and -2 in three calls. Without a digit it fails, and the reading
    // stops there.
    bool number(double& result)
    {
        if (!skipBlanks())
            return false;
        const qsizetype start = _position;
        const auto peek = [this] { return _position < _text.size() ? _text.at(_position).unicode() : char16_t(0); };
        const auto digits = [&] {
            const qsizetype first = _position;
            while (peek() >= '0' && peek() <= '9')
                ++_position;
            return _position > first;
        };
        if (peek() == '+' || peek() == '-')
            ++_position;
        bool any = digits();
        if (peek() == '.') {
            ++_position;
            // The digits must be read even if some came before the point, hence this order: "5."
            // and ".5" both count.
            any = digits() || any;
        }
        if (any && (peek() == 'e' || peek() == 'E')) {
            const qsizetype exponent = _position++;
            if (peek() == '+' || peek() == '-')
                ++_position;
            // An "e" without digits is no exponent. It is given back, to be read as the next
            // command.
            if (!digits())
                _position = exponent;
        }
        result = any ? _text.sliced(start, _position - start).toDouble() : 0;
        return any;
    }

    // A flag of an arc may stand right before the next number.
    bool flag(bool& result)
    {
        if (!skipBlanks() || (_text.at(_position) != u'0' && _text.at(_position) != u'1'))
            return false;
        // Takes a single character: in "0110 10" the flags are 0 and 1, and the point is (10, 10).
        result = _text.at(_position++) == u'1';
        return true;
    }

    bool point(QPointF& result, bool relative)
    {
        double x = 0;
        double y = 0;
        if (!number(x) || !number(y))
            return false;
        // The pen moves when a command is complete, so all points of a relative curve count from
        // where the curve starts.
        result = relative ? _pen + QPointF(x, y) : QPointF(x, y);
        return true;
    }

    void lineTo(QPointF to)
    {
        // A path forgets a line without any length, but round caps make a dot of it.
        const bool isDot = to == _pen && _path.elementCount() > 0 && _path.elementAt(_path.elementCount() - 1).isMoveTo();
        _path.lineTo(isDot ? to + QPointF(1e-7, 0) : to);
        // The pen keeps the exact place, without the tiny shift of a dot, or relative commands
        // would inherit it.
        _pen = to;
    }

    void cubicTo(QPointF control1, QPointF control2, QPointF to)
    {
        _path.cubicTo(control1, control2, to);
        _cubicControl = control2;
        _pen = to;
    }

    void quadTo(QPointF control, QPointF to)
    {
        _path.quadTo(control, to);
        // The path stores a quadratic curve as a cubic one, so the control that a following T
        // mirrors has to be kept here.
        _quadControl = control;
        _pen = to;
    }

    bool draw(char16_t command)
    {
        const char16_t kind = QChar::toUpper(char32_t(command));
        const bool relative = kind != command;
        // Must be read before _last is overwritten. A control point is mirrored only right after a
        // curve of the same family; otherwise the pen stands in for it.
        const bool afterCubic = _last == 'C' || _last == 'S';
        const bool afterQuad = _last == 'Q' || _last == 'T';
        _last = kind;
        QPointF one, two, to;
        double length = 0;
        switch (kind) {
        case 'M':
            if (!point(to, relative))
                return false;
            _path.moveTo(to);
            _pen = _start = to;
            return true;
        case 'L':
            if (!point(to, relative))
                return false;
            lineTo(to);
            return true;
        case 'H':
            if (!number(length))
                return false;
            lineTo({ relative ? _pen.x() + length : length, _pen.y() });
            return true;
        case 'V':
            if (!number(length))
                return false;
            lineTo({ _pen.x(), relative ? _pen.y() + length : length });
            return true;
        case 'C':
            if (!point(one, relative) || !point(two, relative) || !point(to, relative))
                return false;
            cubicTo(one, two, to);
            return true;
        case 'S':
            if (!point(two, relative) || !point(to, relative))
                return false;
            // With the pen at (10, 10) and the last control at (8, 4), the mirrored one is (12,
            // 16), which continues the curve without a corner.
            cubicTo(afterCubic ? 2 * _pen - _cubicControl : _pen, two, to);
            return true;
        case 'Q':
            if (!point(one, relative) || !point(to, relative))
                return false;
            quadTo(one, to);
            return true;
        case 'T':
            if (!point(to, relative))
                return false;
            // quadTo() stores the mirrored control in its turn, so a row of T commands keeps
            // swinging.
            quadTo(afterQuad ? 2 * _pen - _quadControl : _pen, to);
            return true;
        case 'A':
            return arc(relative);
        case 'Z':
            _path.closeSubpath();
            // What follows without a new move starts from the corner where the closed subpath
            // began.
            _pen = _start;
            return true;
        default:
            return false;
        }
    }

    // Finds the centre of the ellipse from both ends, then draws the arc as cubic curves of at
    // most a quarter turn each. All numbers are read before anything is drawn, so an incomplete
    // arc leaves no trace.
    bool arc(bool relative)
    {
        double radiusX = 0, radiusY = 0, turn = 0;
        bool large = false, clockwise = false;
        QPointF to;
        if (!number(radiusX) || !number(radiusY) || !number(turn) || !flag(large) || !flag(clockwise) || !point(to, relative))
            return false;
        radiusX = std::abs(radiusX);
        radiusY = std::abs(radiusY);
        if (to == _pen)
            return true;
        if (radiusX == 0 || radiusY == 0) {
            lineTo(to);
            return true;
        }

        // In a space where the ellipse is a circle of radius 1, its centre lies on the chord's perpendicular.
        const QTransform toCircle = QTransform().scale(1 / radiusX, 1 / radiusY).rotate(-turn);
        // Points are turned back first and then divided by the radii: the transform's last call
        // applies first.
        const QPointF from = toCircle.map(_pen);
        const QPointF end = toCircle.map(to);
        const QPointF chord = end - from;
        const double half = std::hypot(chord.x(), chord.y()) / 2;
        if (!(half > 1e-100 && half < 1e100)) { // the numbers can't tell its ends apart, or can't hold their distance
            lineTo(to);
            return true;
        }
        const double grow = std::max(1.0, half); // radii that are too small grow until they reach
        // By Pythagoras, from the chord's middle to the centre. Radius 5 and a chord of 6 give
        // half 0.6 and distance 0.8; a chord of 20 gives half 2, so grow is 2 and the distance 0:
        // a half circle around the middle.
        const double distance = std::sqrt(std::max(0.0, grow * grow - half * half));
        // Two circles pass through both ends; the flags choose the centre on one side of the chord
        // or the other.
        const double side = large == clockwise ? -1 : 1;
        const QPointF center = (from + end) / 2 + QPointF(-chord.y(), chord.x()) / (2 * half) * distance * side;
        const double start = std::atan2(from.y() - center.y(), from.x() - center.x());
        double sweep = std::atan2(end.y() - center.y(), end.x() - center.x()) - start;
        // The difference of two angles may go the wrong way round: from 170 to -170 degrees it is
        // -340, which clockwise becomes 20. Angles grow clockwise, as y points down.
        if (clockwise && sweep < 0)
            sweep += 2 * M_PI;
        else if (!clockwise && sweep > 0)
            sweep -= 2 * M_PI;

        const QTransform back = toCircle.inverted();
        // The small amount taken off keeps a rounding error in an exact quarter turn from adding a
        // piece.
        const int pieces = std::max(1, int(std::ceil(std::abs(sweep) / M_PI_2 - 1e-9)));
        const double step = sweep / pieces;
        // The usual length of a cubic's handles along a circle, about 0.55 of the radius for a
        // quarter turn. It is negative for a negative sweep, which turns the handles round too.
        const double handle = 4.0 / 3 * std::tan(step / 4) * grow;
        for (int i = 0; i < pieces; ++i) {
            const double angle = start + i * step;
            const QPointF a(std::cos(angle), std::sin(angle));
            const QPointF b(std::cos(angle + step), std::sin(angle + step));
            // The last piece ends at the very point that was asked for, so rounding leaves no gap
            // before the next command.
            _path.cubicTo(back.map(center + a * grow + QPointF(-a.y(), a.x()) * handle),
                back.map(center + b * grow - QPointF(-b.y(), b.x()) * handle), i == pieces - 1 ? to : back.map(center + b * grow));
        }
        _pen = to;
        return true;
    }

    QStringView _text;
    qsizetype _position = 0;
    QPainterPath _path;
    QPointF _pen;
    QPointF _start;
    QPointF _cubicControl;
    QPointF _quadControl;
    char16_t _last = 0;
};

} // namespace

QPainterPath parsePathData(const QString& data)
{
    static QCache<QString, QPainterPath> known(4 * 1024 * 1024); // by characters
    if (const QPainterPath* path = known.object(data))
        return *path;
    const QPainterPath path = PathReader(data).read();
    // The 64 added to each cost bounds the number of very short texts. The cache may delete an
    // entry at once if it costs too much, so the local path is returned and not the stored one.
    known.insert(data, new QPainterPath(path), int(data.size()) + 64);
    return path;
}

} // namespace rillex
