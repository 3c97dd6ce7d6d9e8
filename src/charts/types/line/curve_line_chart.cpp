/*
 * Draws each row's piece of a smooth line as a chain of short strokes through points sampled on a
 * cubic Bézier curve. Updating the draw area takes the samples and keeps them; drawing then uses
 * as many of them as the point count says. The entrance makes the line grow by raising that count,
 * so the curve itself isn't computed again while it plays.
 */
#include "charts/types/line/curve_line_chart.h"

namespace rillex::charts {

namespace {

// A long segment leaves and reaches its points level; a short one swings out a little beyond both.
std::pair<QPointF, QPointF> controlPointsGenerator(const QLineF& segment)
{
    constexpr int shortestLevel = 80;
    // A level segment is dealt with first, because copysign gives even zero a sign and would bend
    // a short one.
    const double width = segment.dx();
    if (segment.dy() == 0)
        return { segment.p1() - QPointF(0.2 * width, 0), segment.p2() - QPointF(0.2 * width, 0) };
    // A segment 60 wide that falls by 40 is about 72 long, so reach is (27, -6): the first control
    // point lies 6 above the start and the second 6 below the end.
    const QPointF reach(0.45 * width, segment.length() < shortestLevel ? -std::copysign(0.1 * width, segment.dy()) : 0);
    return { segment.p1() + reach, segment.p2() - reach };
}

} // namespace

void CurveLineSeriesItemTavro::setPointCount(int count)
{
    _pointCount = count;
    drawChartItem();
}

void CurveLineSeriesItemTavro::updateDrawArea()
{
    PointItem::updateDrawArea();
    sample();
    if (!arrLinePoints.isEmpty())
        showHeader();
}

// The last sample lies one step before the next point.
void CurveLineSeriesItemTavro::sample()
{
    // Cleared before the tests, so a row that has lost its value or its successor keeps no old
    // curve.
    arrLinePoints.clear();
    if (!isValidValue() || !isValidNextValue() || isLastSeries)
        return;
    const QLineF ends = segment();
    const auto [first, second] = controlPointsGenerator(ends);
    for (int step = 0; step < sampleCount; ++step) {
        const double s = double(step) / sampleCount, r = 1 - s;
        arrLinePoints.append(r * r * r * ends.p1() + 3 * r * r * s * first + 3 * r * s * s * second + s * s * s * ends.p2());
    }
}

// At the end of its segment, or on the last point.
void CurveLineSeriesItemTavro::showHeader()
{
    if (DisplayObject* head = boolHeader ? _voData->lineHeader.get() : nullptr) {
        const QPointF end = getTopLayerPosition(isLastSeries ? segment().p1() : segment().p2());
        head->move(end.x(), end.y());
        head->setAlpha(1);
    }
}

void CurveLineSeriesItemTavro::drawChartItem()
{
    if (!spChartItem)
        return;
    Graphics& graphics = spChartItem->graphics();
    graphics.clear();
    if (isFirstSeries && isLastSeries && _pointCount > 0) { // a lone row has no line to show its values
        graphics.beginFill(_color);
        graphics.drawCircle(point().x(), point().y(), 1.5 * intLineThickness);
        graphics.endFill();
    }
    // One sample makes no line. A count of 50 starts at sample 0 and adds 49 strokes.
    if (arrLinePoints.isEmpty() || _pointCount < 2)
        return;
    graphics.setLine(intLineThickness, _color);
    graphics.moveTo(arrLinePoints[0].x(), arrLinePoints[0].y());
    for (const QPointF point : arrLinePoints.mid(1, _pointCount - 1))
        graphics.lineTo(point.x(), point.y());
}

void CurveLineSeriesItemTavro::putInto(State state)
{
    // A count of 0 hides the dot of a lone row as well.
    setPointCount(state == State::Hidden ? 0 : sampleCount);
    if (DisplayObject* head = boolHeader ? _voData->lineHeader.get() : nullptr)
        head->setAlpha(state == State::Hidden ? 0 : 1);
}

void CurveLineSeriesItemTavro::enter(double, const TweenParameters&)
{
    constexpr double secondsForPixel = 0.004;
    const double unit = unitOfTime();
    // The time follows the length to keep the pen's speed even: 250 pixels take 1 second, and
    // those under 150 take 0.6. A unit of 0 gives 0 seconds.
    const double seconds = unit == 0 || arrLinePoints.isEmpty() ? 0.2 * unit : std::max(150, toInteger(segment().length())) * secondsForPixel;
    if (isLastSeries && _index == _voData->intSeriesItemsLength - 1)
        showHeader();
    showValueCallout(0.4 * seconds);
    const TweenOptions fading { .delay = 0.2 * unit, .ease = ease::linear }; // it outlasts the pen, which only waits for it at the end
    tweenSteps(this, u"texts"_s, seconds, { this, &CurveLineSeriesItemTavro::setTextsAlpha }, isLastSeries ? awaited(fading) : fading);
    // With a linear ease, half the time draws 50 samples.
    tweenSteps(this, u"pointCount"_s, seconds, { this, [this](double part) { setPointCount(toInteger(part * sampleCount)); } },
        awaited({ .ease = ease::linear }));
}

} // namespace rillex::charts
