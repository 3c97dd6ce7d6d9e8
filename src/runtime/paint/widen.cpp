/*
 * Builds the outline of a thick line. Curves are flattened into points, near repeats are dropped,
 * and each contour's points go to the widener, which follows one side, reverses the points and
 * follows the other. An open contour becomes one loop with a cap at each end, a closed one two
 * loops in opposite directions. The outline gathers over all contours, while the list of points is
 * emptied after each.
 */
#include "runtime/paint/widen.h"

#include "runtime/raster/flatten.h"

#include <numbers>

namespace rillex {
namespace {

bool isNear(QPointF one, QPointF other)
{
    return std::abs(one.x() - other.x()) + std::abs(one.y() - other.y()) < 1e-6;
}

double cross(QPointF one, QPointF other)
{
    // With y pointing down, this is positive for a clockwise turn: right, then down, gives 1.
    return one.x() * other.y() - one.y() * other.x();
}

// A piece of the line, seen in the direction in which it is followed. The outline runs along its normal's side.
struct Piece {
    // The two points must differ, since the direction is divided by the length. A piece going
    // right has its normal pointing up on the screen.
    Piece(QPointF from, QPointF to)
        : length(std::hypot(to.x() - from.x(), to.y() - from.y())), direction((to - from) / length), normal(direction.y(), -direction.x())
    {
    }

    // The order of these members matters: direction is computed from length, and normal from
    // direction.
    double length;
    QPointF direction;
    QPointF normal;
};

constexpr double finestArcStep = 0.03; // round even on lines of a thousand pixels
constexpr int mostPoints = 1'000'000;  // an outline of more has corners enough: further ones are cut off

class Widener {
public:
    // A chord over an angle strays from its arc by half the width times 1 - cos(angle / 2), and
    // this is solved for the angle. Half a width of 10 and a tolerance of 0.05 give steps of about
    // 0.2. The limit of 0.5 keeps steps at 120 degrees or less on very thin lines.
    Widener(double width, const LineStyle& style, double tolerance)
        : _half(width / 2), _style(style), _arcStep(std::max(finestArcStep, 2 * std::acos(1 - std::min(tolerance / _half, 0.5))))
    {
        _outline.setFillRule(Qt::WindingFill);
    }

    // Neighbouring points differ. The points are used up.
    void addContour(std::vector<QPointF>& points)
    {
        if (points.size() == 1)
            addDot(points.front());
        if (points.size() > 1) {
            const bool closed = points.size() > 2 && isNear(points.front(), points.back());
            // The repeated end would make a piece of no length; followSide() goes round to the
            // first point by itself.
            if (closed)
                points.pop_back();
            _startsContour = true;
            followSide(points, closed);
            if (closed) {
                _outline.closeSubpath();
                // The second side of a closed contour is a loop of its own. For an open one the
                // flag stays off, so that the other side goes on from the cap.
                _startsContour = true;
            }
            // In the opposite direction the normals point to the other side, so the same code
            // serves both.
            std::reverse(points.begin(), points.end());
            followSide(points, closed);
            _outline.closeSubpath();
        }
        points.clear();
    }

    const QPainterPath& outline() const { return _outline; }

private:
    // The outline along one side; that of an open line ends with the cap.
    void followSide(const std::vector<QPointF>& points, bool closed)
    {
        const size_t count = points.size();
        if (closed) {
            // Starts with the piece that closes the contour, so that the first point gets a joint
            // as well.
            Piece piece(points.back(), points.front());
            for (size_t i = 0; i < count; ++i) {
                const Piece next(points[i], points[(i + 1) % count]);
                addJoint(points[i], piece, next);
                piece = next;
            }
            return;
        }
        Piece piece(points[0], points[1]);
        addPoint(points[0] + piece.normal * _half);
        for (size_t i = 1; i + 1 < count; ++i) {
            const Piece next(points[i], points[i + 1]);
            addJoint(points[i], piece, next);
            piece = next;
        }
        addCap(points.back(), piece);
    }

    void addJoint(QPointF corner, const Piece& piece, const Piece& next)
    {
        const double straightness = QPointF::dotProduct(piece.direction, next.direction);
        const double turn = cross(piece.direction, next.direction);
        const QPointF end = corner + piece.normal * _half;
        const QPointF start = corner + next.normal * _half;
        // Where the two offset sides cross. At a right angle that is half the width along both
        // normals. When the line nearly doubles back the divisor nears zero, so the corner stands
        // in for it.
        const QPointF meeting = straightness > -0.9999 ? corner + (piece.normal + next.normal) * (_half / (1 + straightness)) : corner;

        if (turn < 0) {
            // On the inside the two sides meet, unless a piece is too short for that.
            const double cut = _half * -turn / (1 + straightness);
            // The crossing lies "cut" before the corner on each piece. The piece's other end may
            // need as much, hence twice: half a width of 5 at a right angle needs pieces of 10.
            if (straightness > -0.9999 && 2 * cut <= std::min(piece.length, next.length) * 1.0001) {
                addPoint(meeting);
                return;
            }
            addPoint(end);
            // Going through the corner keeps the detour within the line, where winding fills it
            // anyway.
            addPoint(corner);
            addPoint(start);
            return;
        }
        constexpr double smooth = 0.97; // corners of curves
        // The miter's length in line widths, about 1.41 at a right angle. The lower bound avoids
        // dividing by zero when the line turns back on itself.
        const double miter = std::sqrt(2 / std::max(1 + straightness, 1e-9));
        // Turns of less than about 14 degrees get a single point whatever the style, so flattened
        // curves don't show bevels.
        if (straightness > smooth || (_style.joints == LineStyle::Joints::Miter && miter <= _style.miterLimit)) {
            addPoint(meeting);
            return;
        }
        addPoint(end);
        if (_style.joints == LineStyle::Joints::Round)
            addArc(corner, piece.normal, std::atan2(turn, straightness));
        addPoint(start);
    }

    void addCap(QPointF end, const Piece& piece)
    {
        const QPointF side = piece.normal * _half;
        const QPointF ahead = _style.caps == LineStyle::Caps::Square ? piece.direction * _half : QPointF();
        // A square cap goes half a width further; the others stop level with the end.
        addPoint(end + side + ahead);
        if (_style.caps == LineStyle::Caps::Round)
            addArc(end, piece.normal, std::numbers::pi);
        addPoint(end - side + ahead);
    }

    // The points between two that are there anyway.
    void addArc(QPointF middle, QPointF normal, double angle)
    {
        // A quarter turn in steps of 0.2 makes 8 parts and so 7 points between. Past the limit
        // there is one part and no point, which leaves a straight cut.
        const int steps = _outline.elementCount() < mostPoints ? int(angle / _arcStep) + 1 : 1;
        for (int i = 1; i < steps; ++i) {
            const double sine = std::sin(angle * i / steps);
            const double cosine = std::cos(angle * i / steps);
            addPoint(middle + _half * QPointF(normal.x() * cosine - normal.y() * sine, normal.x() * sine + normal.y() * cosine));
        }
    }

    // A contour of a single point has no direction, so only its cap shape shows: a circle, an
    // upright square or nothing.
    void addDot(QPointF place)
    {
        const QRectF box(place - QPointF(_half, _half), QSizeF(2 * _half, 2 * _half));
        if (_style.caps == LineStyle::Caps::Round)
            _outline.addEllipse(box);
        else if (_style.caps == LineStyle::Caps::Square)
            _outline.addRect(box);
    }

    void addPoint(QPointF point)
    {
        // The first point after the flag is set begins a new subpath, and the flag is cleared with
        // it.
        if (std::exchange(_startsContour, false))
            _outline.moveTo(point);
        else
            _outline.lineTo(point);
    }

    double _half;
    const LineStyle& _style;
    double _arcStep;
    QPainterPath _outline;
    bool _startsContour = false;
};

} // namespace

QPainterPath widened(const QPainterPath& path, double width, const LineStyle& style, double tolerance)
{
    Widener widener(width, style, tolerance);
    std::vector<QPointF> points;
    const auto lineTo = [&points](QPointF point) {
        // Keeps neighbours apart, as pieces need. There is a point to compare with because a path
        // begins with a move.
        if (!isNear(point, points.back()))
            points.push_back(point);
    };
    for (int i = 0; i < path.elementCount(); ++i) {
        const QPainterPath::Element element = path.elementAt(i);
        if (element.isMoveTo()) {
            widener.addContour(points);
            points.push_back(element);
        } else if (element.isLineTo()) {
            lineTo(element);
        } else {
            flatten(points.back(), element, path.elementAt(i + 1), path.elementAt(i + 2), tolerance, lineTo);
            i += 2;
        }
    }
    // No move follows the last contour, so it is handed over here.
    widener.addContour(points);
    return widener.outline();
}

} // namespace rillex
