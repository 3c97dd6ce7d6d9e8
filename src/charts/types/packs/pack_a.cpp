#include "charts/types/packs/pack_a.h"

#include "charts/animation/poses.h"

#include <QtMath>

namespace rillex::charts::animationAPack {

namespace {

constexpr int hiddenTurn = -30;
constexpr double secondsAround = 0.9 * 0.4; // from the start of the first slice to that of one at the very end
constexpr int vennTilt = 3;

// Each coordinate follows its own half of the pivot, so only a square box turns exactly about it.
void turnAbout(DisplayObject& drawing, QPointF pivot, double degrees)
{
    const double cosine = std::cos(qDegreesToRadians(degrees)), sine = std::sin(qDegreesToRadians(degrees));
    drawing.setRotation(degrees);
    drawing.move(pivot.x() * (1 - cosine + sine), pivot.y() * (1 - cosine - sine));
}

} // namespace

// A slice that ends in the second half of the chart also sweeps open.
Moves turning(Slice& slice, int chartStartAngle, const Turn& turn)
{
    const double start = slice.startAngle(), end = slice.endAngle();
    const bool opens = slice.indexSeries() > 0 && end > chartStartAngle + turn.sweep / 2 + 1e-6;
    const double seconds = std::max(0.0, turn.seconds * (end - start) / turn.sweep);
    const double delay = std::max(0.0, secondsAround * (start - chartStartAngle) / turn.sweep);
    const Pose pose = [=, &slice](double part) {
        turnAbout(*slice.chartGraphics(), { slice.width() / 2, slice.height() * turn.pivotY }, hiddenTurn * (1 - part));
        if (opens)
            slice.setEndAngle(std::lerp(start, end, part));
    };
    return { { fading(slice.chartGraphics()), seconds / 10, delay }, { pose, seconds, delay } };
}

Moves FunnelSeriesItemTavro::moves(const Pace& pace)
{
    const QPointF aside(_indexSeries % 2 == 0 ? intMoveDistance : -intMoveDistance, 0);
    return { { fading(spChartItem), pace.seconds, pace.delay, pace.ease }, { arriving(spChartItem, aside, 1), pace.seconds, pace.delay, pace.ease } };
}

void StackedVennSeriesItemTavro::playItemAnimation(double seconds, const TweenParameters& parameters)
{
    setItemRotation(vennTilt);
    Layer::playItemAnimation(seconds, parameters);
}

void StackedVennSeriesItemTavro::drawChartItem()
{
    Layer::drawChartItem();
    setItemRotation(qRound(spChartItem->rotation()));
    if (!isValidValue())
        return;
    QPainterPath frame;
    frame.addRect(0, 0, width(), height());
    paintShape(spChartItem->graphics(), frame, { _color, lineWidth });
}

void StackedVennSeriesItemTavro::setItemRotation(int degrees)
{
    const QPointF foot(width() / 2, height());
    const QPointF corner = foot - QTransform().rotate(degrees).map(foot);
    spChartItem->setRotation(degrees);
    spChartItem->move(corner.x(), corner.y());
}

} // namespace rillex::charts::animationAPack
