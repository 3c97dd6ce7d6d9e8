/*
 * Turns angles and radii into paths for round shapes. A sector is a wedge whose apex is the
 * centre; wedges and rings bring both angles to whole degrees and walk between them with addArc.
 * That helper draws lines from wherever the path stands, so a start point has to be set before it.
 */
#include "charts/types/shapes/round_outlines.h"

#include "runtime/object/numbers.h"

#include <QtMath>

namespace rillex::charts {

namespace {

// Shares that add up to a whole degree may miss it by a hair.
int wholeDegree(double angle)
{
    // A plain floor would turn 89.9999999 into 89 and open a gap beside a neighbour that starts at
    // 90. The small addend lifts it to 90, while 89.5 still gives 89.
    return toInteger(std::floor(angle + 1e-6));
}

void addArc(QPainterPath& path, QPointF center, double radius, int first, int last, int step = 1)
{
    // Multiplying by step lets one test serve both directions. Both ends are included, and no
    // point is added where first already lies past last.
    for (int degree = first; (last - degree) * step >= 0; degree += step)
        path.lineTo(pointOnCircle(center, radius, degree));
}

// Values below 0 can give a share any size.
double cutToTurn(double start, double end)
{
    // A start of 30 and an end of 500 give 390, one full turn.
    return std::min(end, start + 360);
}

} // namespace

QPointF pointOnCircle(QPointF center, double radius, double angle)
{
    const double radians = qDegreesToRadians(angle);
    return center + radius * QPointF(std::cos(radians), std::sin(radians));
}

QPainterPath sectorOutline(QPointF center, double radius, double start, double end)
{
    return wedgeOutline(center, center, radius, start, end);
}

QPainterPath wedgeOutline(QPointF apex, QPointF center, double radius, double start, double end)
{
    // Put as a negation, the test also catches angles that are NaN.
    if (!(end > start) || radius <= 0)
        return {};
    QPainterPath path(apex);
    addArc(path, center, radius, wholeDegree(start), wholeDegree(cutToTurn(start, end)));
    path.closeSubpath();
    return path;
}

QPainterPath ringOutline(QPointF center, double innerRadius, double radius, double start, double end, int gap)
{
    if (!(end > start) || radius <= 0)
        return {};
    const int first = wholeDegree(start), last = wholeDegree(cutToTurn(start, end));
    QPainterPath path(pointOnCircle(center, innerRadius, first));
    path.lineTo(pointOnCircle(center, radius, first));
    // From 0 to 90 with a gap of 2, this arc runs from 2 to 88 and the inner one back from 88 to
    // 2.
    addArc(path, center, radius, first + gap, last - gap);
    path.lineTo(pointOnCircle(center, innerRadius, last));
    addArc(path, center, innerRadius, last - gap, first + gap, -1);
    path.closeSubpath();
    return path;
}

QPainterPath dashedCircle(QPointF center, double radius)
{
    constexpr int dash = 3;
    QPainterPath path;
    // Each pass spans 6 degrees: the first draws from 0 to 3 and leaves 3 to 6 empty.
    for (int degree = 0; degree < 360; degree += 2 * dash) {
        path.moveTo(pointOnCircle(center, radius, degree));
        addArc(path, center, radius, degree + 1, degree + dash);
    }
    return path;
}

} // namespace rillex::charts
